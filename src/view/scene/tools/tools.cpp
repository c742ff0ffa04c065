#include "view/scene/tools/tools.hpp"

#include "city/actions/building_removal.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/scene/scene_context.hpp"
#include "view/scene/tools/building_taps.hpp"
#include "view/scene/tools/bulldoze_tool.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/forest_tool.hpp"
#include "view/scene/tools/ground_tools.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/land_offer.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/removal_tools.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/transport_tool.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr double fadeMs = 150;

} // namespace

Tools::Tools(SceneContext& scene) : scene_(scene) {
    scene.map.buildingTouched.connect(
        scope_, [this](TilePos at, const Touch& touch) { return takesTouches() && onBuildingTouch(at, touch); });
    scene.map.diamondTouched.connect(
        scope_, [this](TilePos at, const Touch& touch) { return takesTouches() && onDiamondTouch(at, touch); });
    // It never consumes a touch, so that the camera always hears its gesture end.
    scene.layers.master.onTouch([this](const Touch& touch) {
        if (touch.ended() && takesTouches()) onMapTap(scene_.camera.tileAt(touch.at));
        return false;
    });
}

Tools::~Tools() = default;

template <typename Kind, typename... Options>
void Tools::open(Options... options) {
    hideOverlays();
    tool_ = std::make_shared<Kind>(scene_, options...);
}

void Tools::openTransport(results::AddRoad::Kind kind) {
    if (kind == results::AddRoad::Kind::Subway) scene_.eyeTool->turnOff();
    open<TransportTool>(kitOf(kind));
}

void Tools::openWater() {
    open<WaterTool>();
}

void Tools::openTextures() {
    open<TextureTool>();
}

void Tools::openForest() {
    open<ForestTool>();
}

void Tools::openBulldozer() {
    open<BulldozeTool>();
}

void Tools::openDelete(TilePos first) {
    open<DeleteTool>(first);
}

void Tools::openStore(TilePos first) {
    open<StoreTool>(first);
}

void Tools::deleteBuilding(TilePos anchor) {
    if (!canRemove(scene_.city, anchor)) return close();
    deleteSelectedBuildings(scene_, {&anchor, 1});
}

void Tools::hideOverlays() {
    if (tool_) tool_->cancel();
    scene_.placement->cancelPlacement();
    takeDownOverlays();
}

void Tools::takeDownOverlays() {
    banner_.reset();
    scene_.mapControls->close();
    scene_.highlights->clear();
    scene_.cameraControl->resetTouch();
}

ToolBanner& Tools::showToolBanner() {
    banner_ = std::make_unique<ToolBanner>(scene_);
    scene_.hud->fadeBottomBar(0);
    scene_.hud->fadeTopBar(0, fadeMs);
    return *banner_;
}

void Tools::showGrid(double alpha) const {
    if (scene_.gameStats.settings.gridTool) return;
    scene_.layers.grid.cancelTweens();
    scene_.layers.grid.tweenTo({.alpha = alpha}, {.time = fadeMs, .easing = easing::outQuad});
}

void Tools::close() {
    if (tool_) {
        scene_.map.setBuildingTransparency(1);
        // The tool itself is calling, so it is kept until the next frame.
        scene_.ui.loop.after(scope_, 0, [retired = std::move(tool_)] {});
    }
    takeDownOverlays();
    showGrid(0);
    scene_.hud->fadeBars(1, fadeMs);
}

bool Tools::takesTouches() const {
    return scene_.gameStats.gates.loaded && !scene_.cameraControl->isMoving() && !scene_.ui.scenes.isCovered();
}

bool Tools::onBuildingTouch(TilePos anchor, const Touch& touch) {
    const ScreenState& screen = scene_.city.screen;
    if (screen.uiMode.isIdle()) return onIdleBuildingTouch(anchor, touch);
    if (screen.uiMoveObject) return anchor == screen.uiMoveObject->start && scene_.placement->onBuildingTouch(touch);
    if (!touch.ended()) return false;
    if (tool_) return tool_->tapBuilding(anchor);

    showHeatValue(scene_, anchor);
    return true;
}

bool Tools::onIdleBuildingTouch(TilePos anchor, const Touch& touch) {
    const bool isOwn = scene_.gameStats.gates.myMap;
    if (touch.began() && isOwn && isSelected(anchor)) {
        scene_.placement->startMove(anchor, touch);
        return true;
    }
    if (!touch.ended()) return false;

    if (!isOwn && scene_.city.map[anchor].building.isOnFire) {
        fightFire(scene_, anchor);
    } else if (!isSelected(anchor)) {
        select(anchor);
    }
    scene_.cameraControl->resetTouch();
    return true;
}

bool Tools::onDiamondTouch(TilePos anchor, const Touch& touch) {
    if (!touch.ended() || !scene_.city.screen.uiMode.isIdle()) return false;
    takeDownOverlays();
    scene_.ui.scenes.showOverlay(screens::BuildingInfo{.tile = anchor});
    return true;
}

void Tools::onMapTap(TilePos tile) {
    if (!isOnMap(tile)) return;
    if (tool_) return tool_->tap(tile);
    if (scene_.placement->isActive()) return scene_.placement->moveTo(tile);
    if (!scene_.city.screen.uiMode.isIdle()) return scene_.mapControls->close();

    scene_.mapControls->close();
    scene_.highlights->clear();
    const CityMap& map = scene_.city.map;
    if (map[tile].isTunnelExit()) scene_.highlights->showTunnelHighlight();
    if (map.isTileLocked(tile) && scene_.gameStats.gates.myMap) offerLandExpansion(scene_, LandArea::of(tile));
}

void Tools::select(TilePos anchor) {
    takeDownOverlays();
    scene_.buildingPopup->addInfoOverlay(anchor);
    selected_ = anchor;
    selection_ = scene_.mapControls->group();
}

bool Tools::isSelected(TilePos anchor) const {
    return selection_.alive() && selected_ == anchor;
}

} // namespace bm
