// Water, clouds and lightning, and the fence round land that is still for sale.
#include "core/painting.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

/// As stored in a picture, not linear.
constexpr Colour stored(Hex hex) {
    return Colour{hex >> 16 & 255, hex >> 8 & 255, hex & 255} * (1 / 255.0);
}

/// Repeats in both directions. Ripples are longer than high, as they look from the map's camera.
Paint sea(Vec3 at) {
    const auto layer = [&](int cells, int seed) {
        return noise((at.x + at.y) * cells, (at.y * 2 - at.x) * cells, cells, seed);
    };
    const double swell = 0.5 * layer(4, 1) + 0.3 * layer(9, 2) + 0.2 * layer(22, 3);
    const double crest = smoothStep(0.06, 0, std::abs(0.65 * layer(11, 4) + 0.35 * layer(26, 5) - 0.5)) *
                         smoothStep(0.35, 0.8, layer(7, 6));
    const double sparkle = smoothStep(0.86, 0.97, layer(60, 8)) * crest;
    return {mix(mix(stored(0x1f8ccc), stored(0x30a4dc), swell), stored(0xc8f0fc), 0.24 * crest + 0.6 * sparkle)};
}

Paint waterTile(Vec3 at) {
    return {sea(at * 0.4).colour, std::abs(at.x - 0.5) + std::abs(at.y - 0.5) < 0.5 ? 1.0 : 0.0};
}

Paint glint(Vec3 at) {
    const double glow = smoothStep(0.5, 0, std::hypot(at.x - 0.5, at.y - 0.5));
    return {stored(0xe0f8ff), 0.42 * glow * glow};
}

void cloud(Model& model) {
    const double length = model.random(4.2, 5.6);
    for (int i = 0; i < 70; ++i) {
        const double along = model.random(-1, 1), bulk = 1 - along * along, depth = model.random(-1.5, 1.5) * bulk;
        const Vec3 centre = polar(along * length, -45) + polar(depth, 45, model.random(0, 1.5) * bulk - 0.6);
        ball(model, centre, model.random(0.7, 1.1) + bulk * model.random(0, 0.9), {0xffffff, Pattern::Steam, 0.6});
    }
}

/// Adds the strokes of a jagged line, and of the thinner branches that leave it. Each point's z is its strength.
void fork(std::vector<Points>& strokes, Model& dice, Vec3 from, double drift, int steps) {
    Points stroke{from};
    for (int i = 0; i < steps; ++i) {
        const Vec3 last = stroke.back();
        stroke.push_back({last.x + dice.random(-13, 13) + drift - (last.x - 128) * 0.06, last.y + dice.random(10, 24),
                          drift == 0 ? last.z : last.z * 0.88});
        if (drift == 0 && i < steps - 8 && dice.chance(0.2))
            fork(strokes, dice, stroke.back() * Vec3{1, 1, 0.6}, dice.pick({-9, 9}), 8);
    }
    strokes.push_back(stroke);
}

Image lightning(const Quality& quality) {
    constexpr int width = 256, height = 720;
    Model dice("lightning");
    std::vector<Points> strokes;
    fork(strokes, dice, {width / 2, -5, 1}, 0, 44);
    const auto painter = [&](Vec3 at) {
        const Vec3 pixel{at.x * width, at.y * height};
        double glow = 0;
        for (const Points& stroke : strokes) {
            for (std::size_t i = 1; i < stroke.size(); ++i) {
                if (std::abs(stroke[i].y - pixel.y) > 60) continue;
                const Vec3 from{stroke[i - 1].x, stroke[i - 1].y}, along = Vec3{stroke[i].x, stroke[i].y} - from;
                const double distance =
                    length(pixel - from - along * saturate(dot(pixel - from, along) / dot(along, along))) / stroke[i].z;
                glow = std::max(glow, smoothStep(3, 1, distance) +
                                          0.5 * stroke[i].z * std::pow(smoothStep(34, 0, distance), 3));
            }
        }
        return Paint{mix(stored(0x8ca0ff), {1, 1, 1}, saturate(glow)), saturate(glow) * smoothStep(1, 0.93, at.y)};
    };
    return paintedTexture(width, height, painter)(quality);
}

/// A shaded area with a dashed border and a golden padlock standing in its middle.
void padlock(Model& model) {
    const double extent = model.extent();
    const Material shade = model.paint([extent](Vec3 point) {
        const double toEdgeX = std::min(point.x, extent - point.x), toEdgeY = std::min(point.y, extent - point.y);
        const double toEdge = std::min(toEdgeX, toEdgeY), along = toEdgeX < toEdgeY ? point.y : point.x;
        const bool isDash = toEdge > 0.35 && toEdge < 0.65 && std::abs(fraction(along / 2.5) - 0.5) < 0.3;
        return isDash ? Paint{white.colour, 0.6} : Paint{{0.004, 0.008, 0.02}, 0.22};
    });
    polygon(model, outlineOf(lotArea(model)), shade);
    const auto frame = model.at({extent / 2 + 3, extent / 2 + 3, 0.3}, -32, 1.25);
    const Material brass(0xf0b838, Pattern::Plain, 0.7);
    Points shackle{{1.55, 0, 3.5}};
    for (const Vec3& point : arc({}, 1.55, 0, 180)) shackle.push_back({point.x, 0, 5.2 + point.y});
    shackle.push_back({-1.55, 0, 3.5});
    pipe(model, shackle, 0.42, chrome);
    const auto upright = model.rolled({0, -0.8, 0}, -90);
    prism(model, roundedOutline({-2.5, -4, 5, 4}, 0.7), 1.6, brass.shaded(0.8), brass);
    cylinder(model, {0, -2.4, 1.6}, 0.55, 0.03, dark);
    box(model, {-0.24, -2.3, 1.6, 0.48, 1.4, 0.025}, dark);
}

} // namespace

void addElements(Family& family) {
    family.picture("images/assets/textures/waternormalmap.png", paintedTexture(512, 256, sea));
    family.picture("images/assets/textures/watertile.png", paintedTexture(220, 110, waterTile));
    family.picture("images/assets/textures/waterglint.png", paintedTexture(480, 270, glint), Colours::Full);
    family.picture("images/lightningstrike.png", lightning, Colours::Full);
    SheetRecipe& clouds = family.sheet("images/assets/cloud.png", {.columns = 2, .colours = Colours::Full});
    for (int i = 1; i <= 8; ++i)
        clouds.add(std::to_string(i), traced("cloud" + std::to_string(i), Canvas::centred(216, 108), cloud));
    family.building("padlock", padlock).height(250);
}

} // namespace bm::baker
