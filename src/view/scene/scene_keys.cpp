#include "view/scene/scene_keys.hpp"

#include "city/state/game_stats.hpp"
#include "engine/display/alert.hpp"
#include "engine/display/input.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/screenshot.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/ui/ui.hpp"

namespace bm {

SceneKeys::SceneKeys(SceneContext& scene, std::function<void()> quit) : scene_(scene), quit_(std::move(quit)) {
    scene.ui.display.input().keyPressed.connect(scope_, [this](const Key& key) { return onKey(key); });
}

bool SceneKeys::onKey(const Key& key) {
    CameraControl& camera = *scene_.cameraControl;
    if (!key.down) camera.setKeyZoom(0);
    if (scene_.ui.display.input().wantsTyping() || scene_.gameStats.gates.minigameRunning) return false;

    if (key.name == "escape" || key.name == "back") {
        if (key.isRepeat) return true;
        if (std::exchange(isEscapeDown_, key.down) && !key.down) goBack();
        return true;
    }
    if (key.name == "space" && !key.down) {
        takeScreenshot(scene_);
        return true;
    }
    if (key.down && key.name == "up") camera.setKeyZoom(1);
    if (key.down && key.name == "down") camera.setKeyZoom(-1);
    return false;
}

void SceneKeys::goBack() {
    if (scene_.ui.scenes.isUserInput()) return; // It came up while the key was down.
    if (scene_.ui.scenes.isOverlay()) return scene_.ui.scenes.hideOverlay();
    if (scene_.hud->bottom.hideUIMenus()) return;
    if (scene_.gameStats.gates.canOnFrame) askToQuit();
}

void SceneKeys::askToQuit() {
    Ui& ui = scene_.ui;
    const DisplayObject question = showAlert(ui.display, scope_,
                                             {.title = std::string(gameTitle),
                                              .message = ui.translate("Quit your game?"),
                                              .buttons = {ui.translate("YES"), ui.translate("NO")},
                                              .onClose = [this](std::optional<int> button) {
                                                  if (button == 0) quit_();
                                              }});
    ui.scenes.holdInput(question);
}

} // namespace bm
