#include "engine/display/emitter_files.hpp"

#include "engine/display/texture_cache.hpp"
#include "engine/system/files.hpp"

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include <exception>
#include <iterator>
#include <stdexcept>
#include <variant>

namespace bm {

namespace {

using Json = nlohmann::json;
using Settings = EmitterSettings;
using Field = std::variant<double Settings::*, int Settings::*, bool Settings::*, Vec2 Settings::*, Color Settings::*,
                           BlendMode Settings::*>;

constexpr std::pair<std::string_view, Field> fields[] = {
    {"blend", &Settings::blend},
    {"maxParticles", &Settings::maxParticles},
    {"emissionRate", &Settings::emissionRate},
    {"duration", &Settings::duration},
    {"particleLifespan", &Settings::particleLifespan},
    {"particleLifespanVariance", &Settings::particleLifespanVariance},
    {"position", &Settings::position},
    {"sourcePositionVariance", &Settings::sourcePositionVariance},
    {"angle", &Settings::angle},
    {"angleVariance", &Settings::angleVariance},
    {"speed", &Settings::speed},
    {"speedVariance", &Settings::speedVariance},
    {"gravity", &Settings::gravity},
    {"drag", &Settings::drag},
    {"radialAcceleration", &Settings::radialAcceleration},
    {"tangentialAcceleration", &Settings::tangentialAcceleration},
    {"startParticleSize", &Settings::startParticleSize},
    {"startParticleSizeVariance", &Settings::startParticleSizeVariance},
    {"finishParticleSize", &Settings::finishParticleSize},
    {"finishParticleSizeVariance", &Settings::finishParticleSizeVariance},
    {"rotationStart", &Settings::rotationStart},
    {"rotationStartVariance", &Settings::rotationStartVariance},
    {"spin", &Settings::spin},
    {"spinVariance", &Settings::spinVariance},
    {"alignToMotion", &Settings::alignToMotion},
    {"startColor", &Settings::startColor},
    {"startColorVariance", &Settings::startColorVariance},
    {"finishColor", &Settings::finishColor},
    {"finishColorVariance", &Settings::finishColorVariance},
    {"fadeIn", &Settings::fadeIn},
};

template <typename Plain>
void read(const Json& json, Plain& value) {
    value = json.get<Plain>();
}
void read(const Json& json, Vec2& pair) {
    pair = {json.at(0), json.at(1)};
}
void read(const Json& json, Color& color) {
    color = {json.at(0), json.at(1), json.at(2), json.at(3)};
}
void read(const Json& json, BlendMode& mode) {
    const std::map<std::string, BlendMode> modes{
        {"normal", BlendMode::Normal}, {"add", BlendMode::Add}, {"screen", BlendMode::Screen}};
    mode = modes.at(json.get<std::string>());
}

void readField(Settings& settings, const std::string& key, const Json& value) {
    const auto* row = std::find_if(std::begin(fields), std::end(fields), [&](const auto& f) { return f.first == key; });
    if (row == std::end(fields)) throw std::runtime_error(fmt::format("unknown key \"{}\"", key));
    std::visit([&](auto field) { read(value, settings.*field); }, row->second);
}

/// 1 up to `inner`, falling smoothly to 0 at `outer`.
double falloff(double value, double inner, double outer) {
    const double t = std::clamp((outer - value) / (outer - inner), 0.0, 1.0);
    return t * t * (3 - 2 * t);
}

double puff(Vec2 p) {
    constexpr Vec2 billows[] = {{0, 0}, {0.36, -0.16}, {-0.3, -0.27}, {-0.3, 0.27}, {0.2, 0.35}, {0.04, -0.4}};
    double clear = 1;
    for (Vec2 centre : billows) clear *= 1 - 0.6 * falloff((p - centre).length(), 0.05, 0.58);
    return 1 - clear;
}

double star(Vec2 p) {
    const auto ray = [](double along, double across) {
        return falloff(std::abs(across), 0, 0.02 + 0.16 * falloff(std::abs(along), 0, 1)) *
               falloff(std::abs(along), 0.2, 1);
    };
    return std::max({ray(p.x, p.y), ray(p.y, p.x), falloff(p.length(), 0.05, 0.42)});
}

/// The opacity of each built-in shape over the square from -1 to 1.
constexpr std::pair<std::string_view, double (*)(Vec2)> shapes[] = {
    {"glow", [](Vec2 p) { return std::pow(falloff(p.length(), 0, 1), 1.5); }},
    {"disc", [](Vec2 p) { return falloff(p.length(), 0.8, 0.97); }},
    {"ring", [](Vec2 p) { return falloff(std::abs(p.length() - 0.8), 0.03, 0.17); }},
    {"streak", [](Vec2 p) { return falloff(std::abs(p.y), 0.01, 0.07) * falloff(std::abs(p.x), 0.2, 1); }},
    {"square", [](Vec2 p) { return falloff(std::max(std::abs(p.x), std::abs(p.y)), 0.84, 0.94); }},
    {"puff", puff},
    {"star", star},
};

Bitmap paintShape(double (*opacity)(Vec2)) {
    constexpr int side = 64;
    Bitmap bitmap({side, side});
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            bitmap.setPixel(x, y, white.withAlpha(opacity(Vec2{x + 0.5, y + 0.5} * (2.0 / side) - Vec2{1, 1})));
    return bitmap;
}

} // namespace

const EmitterSettings& EmitterFiles::load(std::string_view file) {
    if (const auto found = loaded_.find(file); found != loaded_.end()) return found->second;
    const auto text = files_.read(Folder::Resources, file);
    if (!text) throw std::runtime_error(fmt::format("could not find emitter {}", file));

    Settings settings;
    try {
        const Json json = Json::parse(*text);
        settings.picture = picture(json.value("texture", "glow"));
        for (const auto& [key, value] : json.items())
            if (key != "texture") readField(settings, key, value);
    } catch (const std::exception& error) {
        throw std::runtime_error(fmt::format("emitter {}: {}", file, error.what()));
    }
    return loaded_.emplace(file, std::move(settings)).first->second;
}

Picture EmitterFiles::picture(const std::string& name) {
    for (const auto& [shapeName, opacity] : shapes) {
        if (shapeName != name) continue;
        Picture& shape = shapes_[name];
        if (!shape) shape = textures_.fromBitmap(paintShape(opacity));
        return shape;
    }
    return textures_.picture(name);
}

} // namespace bm
