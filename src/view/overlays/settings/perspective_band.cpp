#include "view/overlays/settings/perspective_band.hpp"

#include "city/world/city.hpp"
#include "view/scene/core/backdrop.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double fadeMs = 150;
/// The slider's positions to one whole unit of perspective.
constexpr double sliderScale = 500;

/// What a touch on the slider works with. Meanwhile the camera looks at the middle of the map.
struct PerspectiveDrag {
    SceneContext& scene;
    Group screen;
    Group home;
    Group band;
    Group look; ///< When it goes, as it does with the whole screen, the camera returns.

    void follow(const SliderEvent& event) {
        if (event.phase == TouchPhase::Began) {
            screen.cancelTweens();
            screen.setAlpha(isLifted() ? 0 : 1);
            return lookAtMiddle();
        }
        if (!event.isOver() && !isLifted()) lift();
        scene.gameStats.settings.yScaleOffset = perspectiveAt(event.value, !event.isOver());
        scene.camera.setZoom(scene.camera.zoom());
        if (!event.isOver()) return;
        ++scene.gameStats.counters.otherDeeds;
        screen.cancelTweens();
        screen.tweenTo({.alpha = 1}, {.time = fadeMs, .onComplete = [drag = *this] { drag.putBack(); }});
    }

    bool isLifted() const { return band.parent() != home; }

    void lookAtMiddle() {
        if (look) return;
        look = band.addGroup();
        // A copy of the camera, for at the end of the game the scene goes before the screen does.
        look.onRemoved(scene.city.map.scope(),
                       [camera = scene.camera, tile = scene.camera.centreTile()] { camera.centreOn(tile); });
        scene.camera.setPan(scene.ui.screen().centre());
    }

    void lift() const {
        const Vec2 place = band.toScreen({});
        screen.parent().insert(band);
        band.setPosition(band.parent().toLocal(place));
        screen.fadeOut(fadeMs);
        scene.backdrop->removeScreenCapture();
    }

    void putBack() const {
        home ? home.insert(band) : band.remove();
        band.setPosition({});
        look.remove();
        scene.backdrop->setScreenCapture();
    }
};

} // namespace

double sliderPositionOf(double perspective) {
    return mclamp((1 - perspective) * sliderScale, 0, 100);
}

double perspectiveAt(double sliderPosition, bool isHeld) {
    const double steps = isHeld ? 1000 : 100;
    const double perspective = std::floor((sliderScale - sliderPosition) * steps / sliderScale) / steps;
    return mclamp(perspective, PlayerSettings::minYScaleOffset, PlayerSettings::maxYScaleOffset);
}

void addPerspectiveBand(SceneContext& scene, const Group& parent, const Group& screen, Vec2 at, double width) {
    const Ui& ui = scene.ui;
    const Group home = parent.addGroup(at);
    const Group band = home.addGroup();
    band.addRect({.size = {width, 90}, .cornerRadius = 8, .color = Color::grey(0.1, 0.6)});

    const double sliderWidth = width - 140;
    const std::pair<std::string, double> marks[] = {
        {ui.translate("minimum"), -1}, {ui.translate("normal"), 0}, {ui.translate("maximum"), 1}};
    for (const auto& [text, side] : marks) {
        addText(ui, band,
                {.text = text, .at = {side * (sliderWidth / 2 - 16), -25}, .size = 16, .width = 150, .oneLine = true});
    }

    PerspectiveDrag drag{scene, screen, home, band};
    const double position = sliderPositionOf(scene.gameStats.settings.yScaleOffset);
    newSlider(ui, band, {.at = {0, 14}, .width = sliderWidth, .value = position, .enabled = true})
        .onChange([drag](const SliderEvent& event) mutable { drag.follow(event); });
}

} // namespace bm
