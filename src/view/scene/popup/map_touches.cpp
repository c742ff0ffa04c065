#include "view/scene/popup/map_touches.hpp"

#include "base/numbers.hpp"
#include "city/actions/fire_fighting.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/scene/popup/land_offer.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/map_tool.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {

namespace {

/// Outlines the building in its heat-map colour; in advanced mode, some layers add its value.
void showHeatValue(SceneContext& scene, TilePos anchor) {
    scene.buildingPopup->addInfoOverlay(anchor, BuildingPopup::Form::OutlineOnly);

    const HeatCell cell = scene.map.heatAt(anchor);
    if (!scene.gameStats.settings.advancedMode || !cell.addBar) return;
    if (!scene.heatMap->showsPercentages()) return;

    const double lift = (scene.city.map[anchor].building.size() - 1) * tileH / 2;
    const Group label = scene.layers.message.addGroup(gridToScreenXY(anchor) - Vec2{0, lift});
    label.addRect({.size = {70, 30}, .cornerRadius = 6, .color = Color::grey(0.3), .alpha = 0.9});
    const int percent = std::clamp(floorToInt(cell.value * 100), -100, 100);
    addText(scene.ui, label, {.text = percentText(percent), .size = 16});
    label.setScale(1 / scene.camera.zoom());
    label.setAlpha(0);
    label.fadeIn(100);
    scene.mapControls->group().onRemoved(label, [label] { label.remove(); });
}

/// Puts out the fire, and shows the reward.
void fightFire(SceneContext& scene, TilePos anchor) {
    const Ui& ui = scene.ui;
    const Income reward = extinguishFire(scene.city, anchor);
    scene.map.putOutFire(anchor);
    const std::string text = reward.gold > 0 ? currencyText(ui.language, reward.gold, Currency::Gold)
                                             : "$" + ui.comma_value(reward.money, Digits::Exact);
    scene.floatingTexts.animateText(clampToMap(anchor - TilePos{1, 1}), text, 1000);
}

} // namespace

MapTouches::MapTouches(SceneContext& scene) : scene_(scene) {
    scene.map.buildingTouched.connect(
        scope_, [this](TilePos at, const Touch& touch) { return takes(touch) && onBuildingTouch(at, touch); });
    scene.map.diamondTouched.connect(
        scope_, [this](TilePos at, const Touch& touch) { return takes(touch) && onDiamondTouch(at, touch); });
    scene.layers.master.countEveryClick();
    // It never consumes a touch, so that the camera always hears its gesture end.
    scene.layers.master.onTouch([this](const Touch& touch) {
        if (touch.ended() && takes(touch)) onMapTap(scene_.camera.tileAt(touch.at));
        return false;
    });
}

/// A finger that came down on a text or a bar above the map and slid off it means nothing here.
bool MapTouches::takes(const Touch& touch) const {
    return scene_.gameStats.gates.loaded && !scene_.cameraControl->isMoving() && !scene_.ui.scenes.isCovered() &&
           !scene_.ui.display.input().isKept(touch.id);
}

bool MapTouches::onBuildingTouch(TilePos anchor, const Touch& touch) {
    const ScreenState& screen = scene_.city.screen;
    if (screen.uiMode.isIdle()) return onIdleBuildingTouch(anchor, touch);
    if (screen.uiMoveObject) return anchor == screen.uiMoveObject->start && scene_.placement->onBuildingTouch(touch);
    if (!touch.ended()) return false;
    if (MapTool* tool = scene_.tools->inHand()) return tool->tapBuilding(anchor);

    showHeatValue(scene_, anchor);
    return true;
}

bool MapTouches::onIdleBuildingTouch(TilePos anchor, const Touch& touch) {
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

bool MapTouches::onDiamondTouch(TilePos anchor, const Touch& touch) {
    if (!touch.ended() || !scene_.city.screen.uiMode.isIdle()) return false;
    scene_.ui.scenes.showOverlay(screens::BuildingInfo{.tile = anchor});
    return true;
}

void MapTouches::onMapTap(TilePos tile) {
    if (!isOnMap(tile)) return;
    if (MapTool* tool = scene_.tools->inHand()) return tool->tap(tile);
    if (scene_.placement->isActive()) return scene_.placement->moveTo(tile);
    if (!scene_.city.screen.uiMode.isIdle()) return scene_.mapControls->close();

    scene_.mapControls->close();
    scene_.highlights->clear();
    const CityMap& map = scene_.city.map;
    if (map[tile].isTunnelExit()) scene_.highlights->showTunnelHighlight();
    if (map.isTileLocked(tile) && scene_.gameStats.gates.myMap) offerLandExpansion(scene_, LandArea::of(tile));
}

void MapTouches::select(TilePos anchor) {
    scene_.tools->hideOverlays();
    scene_.buildingPopup->addInfoOverlay(anchor);
    selected_ = anchor;
    selection_ = scene_.mapControls->group();
}

bool MapTouches::isSelected(TilePos anchor) const {
    return selection_.alive() && selected_ == anchor;
}

} // namespace bm
