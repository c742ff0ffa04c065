#include "view/scene/core/backdrop.hpp"

#include "city/state/game_stats.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

/// It is blurred anyway, so it is this coarse on a screen of any size.
constexpr double pixelsPerUnit = 0.5;
constexpr int blurRadius = 2;

/// The map and its weather, without what lies above them.
Bitmap pictureOfMap(const SceneContext& scene) {
    const LayerStack& layers = scene.layers;
    const Group above[] = {layers.screenCapture, layers.ui, layers.tutorial, layers.popup};
    for (const Group& layer : above) layer.setVisible(false);
    layers.master.setAlpha(1);
    Bitmap bitmap = scene.ui.display.capture(layers.master.parent(), scene.ui.display.screen().bounds(), pixelsPerUnit);
    for (const Group& layer : above) layer.setVisible(true);
    return bitmap;
}

} // namespace

Backdrop::Backdrop(SceneContext& scene) : scene_(scene) {
    scene.holds.changed[Held::Map].connect(
        scope_, [this](bool isHeld, double) { isHeld ? setScreenCapture() : removeScreenCapture(); });
    scene.ui.display.resized.connect(scope_, [this] { fitToScreen(); });
}

void Backdrop::setScreenCapture() {
    const LayerStack& layers = scene_.layers;
    layers.message.clear();
    layers.screenCapture.clear();
    scene_.map.preRender();

    const Picture blurred = scene_.ui.display.textures().fromBitmap(pictureOfMap(scene_).blurred(blurRadius));
    picture_ = layers.screenCapture.addImage(blurred);
    picture_.setName("backdrop");
    scene_.ui.scenes.freezeBehind(picture_);
    fitToScreen();

    const bool isMiniGame = scene_.gameStats.gates.minigameRunning;
    if (isMiniGame) {
        picture_.setEffect("colourise");
        layers.weather.setAlpha(0);
    }
    layers.screenCapture.setAlpha(1);
    layers.ui.setAlpha(isMiniGame ? 0 : 1);
    layers.master.setAlpha(0);
}

void Backdrop::removeScreenCapture() {
    const LayerStack& layers = scene_.layers;
    layers.master.setAlpha(1);
    layers.screenCapture.setAlpha(0);
    layers.screenCapture.clear();
}

void Backdrop::fitToScreen() const {
    if (!picture_) return;
    const Screen& screen = scene_.ui.display.screen();
    picture_.setPosition(screen.centre());
    picture_.setScale(std::max(screen.width / picture_.width(), screen.height / picture_.height()));
}

} // namespace bm
