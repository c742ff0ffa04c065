#include "view/ui/scenes/scene_effects.hpp"

#include "engine/display/screen.hpp"

#include <stdexcept>

namespace bm {
namespace {

constexpr double tiny = 0.001;

constexpr ScenePose faded(ScenePose pose = {}) {
    pose.alpha = 0;
    return pose;
}

constexpr ScenePose spun(ScenePose pose) {
    pose.rotation = -360;
    return pose;
}

constexpr ScenePose shrunk{.at = {0.5, 0.5}, .scale = {tiny, tiny}};
constexpr ScenePose swollen{.at = {-0.5, -0.5}, .scale = {2, 2}};
constexpr ScenePose edgeOn{.at = {0.5, 0}, .scale = {tiny, 1}};
constexpr ScenePose swollenInCorner{.at = {0.5, 0.5}, .scale = {2, 2}};

constexpr SceneEffect zoom(std::string_view name, ScenePose out, ScenePose in) {
    return {.name = name, .out = out, .in = in, .hideOnOut = true};
}

constexpr SceneEffect slide(std::string_view name, Vec2 oldTo, Vec2 newFrom) {
    return {.name = name,
            .out = {oldTo},
            .in = {newFrom},
            .concurrent = true,
            .sceneAbove = true,
            .easing = easing::outQuad};
}

constexpr SceneEffect effectList[] = {
    {.name = "fade", .out = faded(), .in = faded()},
    {.name = "crossFade", .out = faded(), .in = faded(), .concurrent = true},
    {.name = "flip", .out = edgeOn, .in = edgeOn},
    {.name = "flipFadeOutIn", .out = faded(edgeOn), .in = faded(edgeOn)},
    zoom("zoomOutIn", shrunk, shrunk),
    zoom("zoomOutInFade", faded(shrunk), faded(shrunk)),
    zoom("zoomInOut", swollen, swollen),
    zoom("zoomInOutFade", faded(swollen), faded(swollen)),
    zoom("zoomOutInRotate", spun(shrunk), spun(shrunk)),
    zoom("zoomOutInFadeRotate", faded(spun(shrunk)), faded(spun(shrunk))),
    zoom("zoomInOutRotate", spun(swollenInCorner), spun(swollenInCorner)),
    zoom("zoomInOutFadeRotate", faded(spun(swollenInCorner)), faded(spun(swollenInCorner))),
    slide("fromRight", {}, {1, 0}),
    slide("fromLeft", {}, {-1, 0}),
    slide("fromTop", {}, {0, -1}),
    slide("fromBottom", {}, {0, 1}),
    slide("slideLeft", {-1, 0}, {1, 0}),
    slide("slideRight", {1, 0}, {-1, 0}),
    slide("slideDown", {0, 1}, {0, -1}),
    slide("slideUp", {0, -1}, {0, 1}),
};

Vec2 inUnits(Vec2 screens) {
    return {screens.x * Screen::reference.x, screens.y * Screen::reference.y};
}

} // namespace

TweenGoal ScenePose::goal() const {
    const Vec2 place = inUnits(at);
    return {.x = place.x, .y = place.y, .alpha = alpha, .xScale = scale.x, .yScale = scale.y, .rotation = rotation};
}

void ScenePose::applyTo(const Group& view) const {
    view.setPosition(inUnits(at));
    view.setScale(scale);
    view.setRotation(rotation);
    view.setAlpha(alpha);
}

const SceneEffect& sceneEffect(std::string_view name) {
    for (const SceneEffect& effect : effectList) {
        if (effect.name == name) return effect;
    }
    throw std::invalid_argument("no scene effect is called " + std::string(name));
}

} // namespace bm
