#include "view/scene/city_scene.hpp"

#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/system/settings.hpp"
#include "view/render/debug_panels.hpp"
#include "view/scene/cities/version_notices.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/core/play_gate.hpp"
#include "view/scene/result_dispatcher.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {
namespace {

constexpr Color beyondTheMap = Color::hex(0x0F2F4A);

constexpr double dataPollMs = 250;
constexpr double firstHousekeepingMs = 10'000;
constexpr double housekeepingIntervalMs = 60'000;

/// The bars would show through an overlay's heading, or lie half under its card.
constexpr double barFadeMs = 100;
/// By then a pressed button has sprung back.
constexpr double freezeDelayMs = 20;

/// Long enough for the message about the save to be drawn.
constexpr double lastSaveDelayMs = 200;
constexpr double quitDelayMs = 250;

/// The city map draws the whole city, out of sight behind its picture. A mini-game wants every frame for itself.
std::vector<Held> neededBy(std::string_view overlay, const Gates& gates) {
    if (overlay == screens::CityMap::name) return {Held::Tools, Held::Map, Held::Traffic, Held::Camera, Held::Bars};
    if (gates.minigameRunning) return {Held::Tools, Held::Traffic, Held::Camera, Held::Bars};
    return {Held::Tools, Held::Camera, Held::Bars};
}

} // namespace

CityScene::CityScene(const SceneSetup& setup, const SceneServices& services) : Scene(setup), parts(services, view) {
    ui.display.setBackground(beyondTheMap);
    if (parts.settings.debug) addDebugAids();
}

void CityScene::addDebugAids() const {
    const Group banner = parts.layers.ui.addGroup();
    followScreen(ui, banner, [banner, &screen = ui.screen()] {
        banner.setPosition({screen.centre().x, screen.top + 20});
    });
    banner.toBack();
    addFadedBar(banner, {.size = {1200, 40}, .color = {1, 0, 0}});
    addText(ui, banner, {.text = parts.settings.customerDebug ? "CUSTOMER DEBUG BUILD" : "DEBUG BUILD", .width = 400});
    if (parts.settings.fps) addFrameRatePanel(parts.layers.ui, parts.layers, ui.device, ui.language);
    if (parts.settings.profile) {
        ProfilerPanel(parts.layers.ui, ui.device, {.alpha = 0.8, .hideGraph = true}).setVisible(false);
    }
}

void CityScene::enterScene() {
    parts.simulation.startClock();
    waitForCityData();
    checkVersion();
    parts.rewards->payOwedAdGold();
    ui.loop.after(scope, firstHousekeepingMs, [this] { startHousekeeping(); });
}

void CityScene::waitForCityData() {
    if (!parts.gameStats.gates.gotData) {
        ui.loop.after(scope, dataPollMs, [this] { waitForCityData(); });
        return;
    }
    parts.online.community.getMyStats();
    parts.storage.getMyMap();
}

void CityScene::checkVersion() {
    const double savedBy = parts.gameStats.identity.currentVersion;
    if (savedBy < runningVersion()) parts.versionNotices->showGameUpdatedNotice();
    if (savedBy > runningVersion()) parts.versionNotices->showOldVersionNotice();
}

void CityScene::startHousekeeping() {
    parts.rewards->housekeeping();
    ui.loop.every(scope, housekeepingIntervalMs, [this] {
        parts.rewards->housekeeping();
        parts.storage.watchServerCopy();
    });
}

void CityScene::overlayBegan(std::string_view sceneName) {
    parts.city.screen.overlayUp = true;
    overlay_ = parts.holds.take(neededBy(sceneName, parts.gameStats.gates), barFadeMs);
    freezing_ = ui.loop.after(scope, freezeDelayMs, [this] { behindOverlay_ = parts.holds.take({Held::Map}); });
}

void CityScene::overlayEnded(std::string_view /*sceneName*/, const OverlayResult& result) {
    parts.city.screen.overlayUp = false;
    freezing_.cancel();
    behindOverlay_.letGo();
    overlay_.letGo();
    parts.playGate->blockButtons();
    actOnResult(parts, result);
}

void CityScene::saveAndClose() {
    if (std::exchange(isClosing_, true)) return;
    ui.loop.stayAwake();
    parts.placement->cancelPlacement();
    end_ = parts.holds.take({Held::Play, Held::Camera});
    parts.simulation.stopClock();
    ui.scenes.holdInput(createScreenLock(ui, ui.display.stage(), 0));

    const auto quitSoon = [this] { ui.loop.after(scope, quitDelayMs, [this] { ui.loop.quit(); }); };
    const Gates& gates = parts.gameStats.gates;
    if (!gates.loaded || gates.savesBlocked) {
        parts.storage.saveData(); // what a visit has earned
        return quitSoon();
    }

    parts.messageBar->addMessage({.text = ui.translate("saving your city to the internet. please wait...")});
    ui.loop.after(scope, lastSaveDelayMs,
                  [this, quitSoon] { parts.storage.saveMap(saveAndUploadNow, scope, quitSoon); });
}

CityScene* findCityScene(const Ui& ui) {
    return dynamic_cast<CityScene*>(ui.scenes.getScene(screens::Level::name));
}

SceneContext& cityScene(const Ui& ui) {
    CityScene* scene = findCityScene(ui);
    if (!scene) throw std::logic_error("there is no city scene yet");
    return scene->parts;
}

} // namespace bm
