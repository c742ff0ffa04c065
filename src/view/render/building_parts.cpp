#include "view/render/building_parts.hpp"

#include "city/catalogue/building_spec.hpp"
#include "view/render/map_art.hpp"

namespace bm {

namespace {

Sprite addTurbineBlades(MapArt& art, const Group& parent, bool mirror) {
    SpriteSequence turn = SpriteSequence::run(1, 20, 1200);
    // Mirrored blades would be seen to turn the other way.
    if (mirror) std::reverse(turn.frames.begin(), turn.frames.end());
    return parent.addSprite(art.turbine, std::move(turn), {.at = {3, -95}, .scale = artScale});
}

Sprite addLandingLights(MapArt& art, const Group& parent, bool facesOtherWay) {
    constexpr double scale = 0.833;
    constexpr std::pair<int, int> framesAndRepeats[] = {{1, 32}, {2, 1}, {4, 1}, {6, 1}, {8, 1},  {10, 1}, {12, 6},
                                                        {10, 1}, {8, 1}, {6, 1}, {8, 1}, {10, 1}, {12, 6}, {10, 1},
                                                        {8, 1},  {6, 1}, {4, 1}, {2, 1}, {1, 9}};
    SpriteSequence doubleFlash{.time = 1000};
    for (const auto& [frame, repeats] : framesAndRepeats) {
        doubleFlash.frames.insert(doubleFlash.frames.end(), static_cast<std::size_t>(repeats), frame);
    }
    Sprite lights = parent.addSprite(art.landingLights, std::move(doubleFlash), {.at = {0, -12}});
    lights.setScale({facesOtherWay ? -scale : scale, scale});
    lights.setBlendMode(BlendMode::Add);
    return lights;
}

} // namespace

Vec2 pictureSize(const BuildingSpec& kind) {
    return {1.0 * kind.width, 1.0 * kind.height};
}

Sprite getBuildingAnimation(MapArt& art, const Group& parent, const BuildingSpec& kind, bool mirror) {
    if (isBuildingATurbine(kind.name)) return addTurbineBlades(art, parent, mirror);
    const bool facesOtherWay = isOneOf(kind.name, {"rw21", "rw43", "rw83"});
    const bool hasLights = facesOtherWay || isOneOf(kind.name, {"rw20", "rw41", "rw84"});
    return hasLights ? addLandingLights(art, parent, facesOtherWay) : Sprite();
}

Emitter getBuildingEmitter(const Group& parent, const BuildingSpec& kind, bool mirror) {
    if (kind.emitter.empty()) return {};
    Emitter emitter = parent.addEmitter(effectFile(kind.emitter));
    if (emitter.y() == 0) emitter.setPosition({kind.emitterX, kind.emitterY});
    const bool orbits = isOneOf(kind.emitter, {"redorb", "blueorb"});
    emitter.setScale({mirror ? -1.0 : 1.0, orbits ? 0.4 : 1.0});
    return emitter;
}

std::string effectFile(std::string_view name) {
    return "effects/" + std::string(name) + ".json";
}

void scaleParticles(const Emitter& emitter, double factor) {
    EmitterSettings& settings = emitter.settings();
    settings.startParticleSize *= factor;
    settings.startParticleSizeVariance *= factor;
    settings.finishParticleSize *= factor;
    settings.finishParticleSizeVariance *= factor;
}

} // namespace bm
