#include "view/scene/hud/shared_buttons.hpp"

#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/core/play_gate.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

bool canLeaveCity(const SceneContext& scene) {
    return !scene.gameStats.tutorial.firstLoad && !scene.gameStats.view.gridView && !scene.ui.scenes.isCovered();
}

} // namespace

bool canUseButtons(const SceneContext& scene) {
    return scene.gameStats.gates.myMap && scene.isIdle() && scene.playGate->buttonsReady();
}

std::function<void()> gated(SceneContext& scene, std::function<void()> action) {
    return [&scene, action = std::move(action)] {
        if (!canUseButtons(scene) || scene.gameStats.tutorial.firstLoad) return;
        scene.tools->hideOverlays();
        action();
    };
}

void openLeaderboard(SceneContext& scene) {
    if (!canLeaveCity(scene)) return;
    if (scene.gameStats.gates.myMap) scene.storage.saveMap(saveAndUploadNow);
    if (!scene.online.link.testConnection()) {
        return msgbox(scene.ui, "no connection", "you must be connected to the internet to view the leaderboards");
    }
    scene.ui.scenes.showOverlay(screens::CityLeaderboard{});
}

void openCityMap(SceneContext& scene) {
    if (!canLeaveCity(scene)) return;
    Ui& ui = scene.ui;
    ui.scenes.showOverlay(screens::CityMap{});

    // On the frozen city, which stands there for as long as the whole map is being drawn.
    const Group notice = scene.layers.screenCapture.addGroup({ui.screen().centre().x, ui.screen().bottom() - 100});
    addFadedBar(notice, {.size = {ui.screen().width, 40}, .alpha = 0.7});
    addText(ui, notice, {.text = ui.translate("loading, please wait..."), .size = 24, .font = Font::Heading});
}

} // namespace bm
