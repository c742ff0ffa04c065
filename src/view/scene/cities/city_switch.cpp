#include "view/scene/cities/city_switch.hpp"

#include "base/log.hpp"
#include "city/actions/visit_fires.hpp"
#include "city/online/online.hpp"
#include "city/simulation/achievement_evaluation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/render/map_art.hpp"
#include "view/scene/cities/loading_card.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr TilePos middleOfMap{maxTilesX / 2, maxTilesY / 2};
constexpr double introZoomMs = 750;
/// The player looks around this long before the money starts to come in.
constexpr double incomeDelayMs = 2500;

std::string syncingText(const Ui& ui, LinkChannel channel) {
    switch (channel) {
    case LinkChannel::Google: return ui.translate("syncing with google, please wait...");
    case LinkChannel::Apple: return ui.translate("syncing with apple, please wait...");
    default: return ui.translate("syncing with email, please wait...");
    }
}

} // namespace

/// At first there is no city.
CitySwitch::CitySwitch(SceneContext& scene)
    : scene_(scene), play_(scene.holds.take({Held::Play, Held::Income, Held::Camera, Held::Traffic, Held::Bars})) {}

void CitySwitch::hideCity(const CityCard& coming, std::function<void()> onLeave) {
    stopPlay();
    scene_.gameStats.gates.canRecalculate.set(false);
    behindCard_ = scene_.holds.take({Held::Map, Held::Traffic});
    scene_.art.textureBuffer.destroy();

    card_.remove();
    card_ = addLoadingCard(scene_.ui, scene_.ui.display.stage(), coming);
    card_.setAlpha(0);
    card_.setHitTestable(true);
    scene_.ui.scenes.holdInput(card_, std::move(onLeave));
    card_.tweenTo({.alpha = 1}, {.time = 150, .delay = 50});
}

void CitySwitch::startAccountSync(LinkChannel channel, const std::string& cityId) {
    scene_.eyeTool->turnOff();
    givenUp.emit();
    stopPlay();
    scene_.ui.loadingScreen.showCard(syncingText(scene_.ui, channel));
    scene_.ui.loop.after(change_, 250, [this, channel, cityId] { scene_.storage.syncToExistingMap(cityId, channel); });
}

void CitySwitch::abandonAccountSync() {
    callOffChange();
    scene_.ui.loadingScreen.fadeAway(250);
    play_.letGo();
}

void CitySwitch::coverForReset() {
    stopPlay();
    scene_.ui.loadingScreen.showCurtain(scene_.ui.translate("calculating, please wait..."));
    fadeMapOut();
}

void CitySwitch::fadeMapOut() {
    scene_.layers.master.fadeOut(250);
}

void CitySwitch::stopPlay() {
    callOffChange();
    scene_.heatMap->close();
    scene_.tools->hideOverlays();
    play_ = scene_.holds.take({Held::Play, Held::Income, Held::Camera, Held::Bars}, 250);
}

void CitySwitch::callOffChange() {
    change_.reset();
    scene_.layers.master.cancelTweens();
}

void CitySwitch::playGameNow(MapArrival arrival) {
    callOffChange();
    Gates& gates = scene_.gameStats.gates;
    gates.canRecalculate.set(gates.myMap);
    if (!gates.myMap) startFiresInCityBeingVisited(scene_.city);
    scene_.storage.putMapInPlay();
    scene_.ui.loadingScreen.isUp() ? leaveLoadingScreen(arrival) : leaveLoadingCard(500);
}

void CitySwitch::resumeVisit() {
    callOffChange();
    scene_.storage.putMapInPlay();
    leaveLoadingCard(150);
}

void CitySwitch::leaveLoadingScreen(MapArrival arrival) {
    scene_.ui.loadingScreen.fadeAway();
    scene_.ui.sfx.startMusic();
    scene_.layers.ui.fadeIn(introZoomMs);
    startPlay(250);
    arrived.emit(arrival);
    recalculateAchievements(scene_.city);
    logLine("time to start = {:.1f} ms", scene_.ui.loop.nowMs());
}

void CitySwitch::leaveLoadingCard(double barsMs) {
    scene_.layers.ui.setAlpha(1);
    startPlay(barsMs);
    scene_.ui.loop.after(change_, 100, [this] {
        showCity();
        if (scene_.gameStats.gates.myMap) recalculateAchievements(scene_.city);
    });
}

void CitySwitch::showCity() {
    behindCard_.letGo();
    card_.cancelTweens();
    std::exchange(card_, {}).fadeAway(150);
}

void CitySwitch::startPlay(double barsMs) {
    GameStats& stats = scene_.gameStats;
    stats.view.avgFPS = 30;
    std::exchange(play_, scene_.holds.take({Held::Income, Held::Camera, Held::Traffic})).letGo(barsMs);
    scene_.layers.grid.setAlpha(stats.settings.gridTool ? LayerStack::gridToolAlpha : 0);
    scene_.layers.master.setAlpha(1);
    zoomIn();
}

void CitySwitch::zoomIn() {
    const auto look = [this](double share) {
        scene_.camera.setZoom(std::lerp(zoomLevelForWater, defaultZoom, share));
        scene_.camera.setPan(scene_.ui.screen().centre() - gridToScreenXY(middleOfMap));
    };
    look(0);
    scene_.ui.display.tweens().run(
        change_, {.time = introZoomMs, .easing = easing::inSine, .onComplete = [this] { handOver(); }}, look);
}

void CitySwitch::handOver() {
    play_ = scene_.holds.take({Held::Income});
    scene_.city.traffic->addClouds();
    scene_.ui.loop.after(change_, incomeDelayMs, [this] { play_.letGo(); });
    if (!scene_.gameStats.tutorial.firstLoad) scene_.online.ads.init();
    // The buffers fill as the city is drawn.
    scene_.art.groundBuffer.debug();
    scene_.art.textureBuffer.debug();
    logLine("ready to play");
}

} // namespace bm
