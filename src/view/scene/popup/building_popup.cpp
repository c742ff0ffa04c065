#include "view/scene/popup/building_popup.hpp"

#include "base/text.hpp"
#include "city/simulation/needs.hpp"
#include "city/world/city.hpp"
#include "city/world/prices.hpp"
#include "view/render/building_effects.hpp"
#include "view/render/building_outline.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/controls/mini_games.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/popup/building_insight.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/icons.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {
namespace {

/// Upgrade, play or animate stands here.
constexpr Vec2 secondSlot{-75, 80};

double nameSize(std::string_view name, bool isEnglish) {
    const int stepsDown = (name.size() >= 13) + (name.size() >= 18) + (name.size() >= 23) + !isEnglish;
    return 22 - stepsDown;
}

std::string detailsOf(const Ui& ui, const Building& building) {
    std::string details;
    const auto addLine = [&](const std::string& line) { details += (details.empty() ? "" : "\n") + line; };
    if (building.rt.residential > 0) addLine(ui.translate("residents") + " " + ui.comma_value(building.rt.residential));
    if (building.rt.jobs > 0) addLine(ui.translate("employs") + " " + ui.comma_value(building.rt.jobs));
    if (building.upgrade > 0) addLine(ui.translate("level <>", building.upgrade));
    return details;
}

bool isUpgradeBlocked(const Building& building, std::int64_t gameTime) {
    return building.upgrade >= maxUpgrade || firstUnmetNeed(building) || building.timeLastYield > gameTime;
}

} // namespace

void BuildingPopup::addInfoOverlay(TilePos at, Form form) {
    scene_.city.uiMoves.clear();
    scene_.layers.aoe.clear();
    scene_.mapControls->close();
    const Building& building = scene_.city.map[at].building;
    if (!building) return;

    const Group popup = scene_.mapControls->open(at);
    scene_.map.setAnimationHidden(at, true);
    popup.onRemoved(scope_, [this, at] { scene_.map.setAnimationHidden(at, false); });

    const bool isFull = form == Form::Full;
    const bool isOwn = scene_.gameStats.gates.myMap;
    if (isFull && isOwn) getMoveArrows(scene_.ui, popup, building.size());
    addBorder(scene_.map, popup, at);
    if (isFull) {
        addLabel(building);
        if (isOwn) addButtons(at);
        if (scene_.gameStats.settings.advancedMode) addBuildingInsight(scene_, at);
        Highlights& highlights = *scene_.highlights;
        if (isOwn && scene_.gameStats.settings.showAoE) highlights.showServiceCircles(at);
        if (building->isRunway || building->isTaxiway) highlights.showRunwayHighlight();
        if (scene_.city.map[at].isTunnelExit()) highlights.showTunnelHighlight();
    }
    scene_.cameraControl->resetTouch();
}

void BuildingPopup::findBuildingInMyCity(TilePos at) const {
    const Building& building = scene_.city.map[at].building;
    if (!building) return;
    scene_.mapControls->close();
    scene_.camera.centreOn(at, building.size() * tileH / 2);
    scene_.map.preRender();

    const Vec2 point = scene_.camera.toScreen(gridToScreenXY(at));
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        scene_.map.buildingTouched.offer(at, {.phase = phase, .at = point, .start = point});
    }
}

void BuildingPopup::addLabel(const Building& building) const {
    const Ui& ui = scene_.ui;
    const Group label = scene_.mapControls->group().addGroup();
    scene_.mapControls->pin(label, {0, 30});

    const std::string name = ui.translate(building->nameKey());
    const double size = nameSize(name, scene_.gameStats.settings.language == "en");
    addText(ui, label,
            {.text = name, .size = size, .color = uiColour3, .width = 190, .font = Font::Heading, .oneLine = true});

    constexpr double top = -16;
    constexpr double detailsY = 12;
    double height = -2 * top;
    if (const std::string details = detailsOf(ui, building); !details.empty()) {
        const Label lines = addText(ui, label,
                                    {.text = details,
                                     .at = {0, detailsY},
                                     .size = 11,
                                     .color = {0.4, 0.4, 0.6},
                                     .width = 200,
                                     .anchor = TextAnchor::Top});
        height = detailsY - top + lines.height() + 5;
    }

    // A tall plate narrows towards its foot, to leave room for the buttons.
    const bool isTall = height > 40;
    const Image plate =
        label.addImage(ui.display.textures().picture("images/buildingpopup.png"),
                       {.at = {0, top}, .size = Vec2{isTall ? 300.0 : 230.0, height}, .anchor = anchors::top});
    if (isTall) plate.setCornerOffsets({Vec2{}, Vec2{}, Vec2{-50, 0}, Vec2{50, 0}});
    plate.toBack();
    scene_.cameraControl->letDragFrom(plate);
}

void BuildingPopup::addButtons(TilePos at) {
    MapControls& controls = *scene_.mapControls;
    controls.addButton("info", HudIcon::Info, {-130, 30},
                       [this, at] { scene_.ui.scenes.showOverlay(screens::BuildingInfo{.tile = at}); });
    addSecondButton(at);
    controls.addButton("delete", HudIcon::Remove, {75, 80}, [this, at] { scene_.tools->openDelete(at); });
    controls.addButton("copy", HudIcon::Copy, {130, 30}, [this, at] { copy(at); });
}

void BuildingPopup::addSecondButton(TilePos at) {
    MapControls& controls = *scene_.mapControls;
    const Building& building = scene_.city.map[at].building;
    const GameStats& stats = scene_.gameStats;

    if (holdsMiniGame(building.name())) {
        controls.addButton("play", HudIcon::Play, secondSlot,
                           [this, name = building.name()] { enterMiniGame(scene_, name); });
    } else if (stats.settings.detail == Detail::Off || !BuildingEffects::canRun(building.name()) ||
               scene_.map.isAnimating(at)) {
        addUpgradeButton(at);
    } else if (stats.view.eyeToolView || stats.view.gridView) {
        setGreyed(controls.addButton("animate", HudIcon::Play, secondSlot, {}), true);
    } else {
        controls.addButton("animate", HudIcon::Play, secondSlot, [this, at] {
            scene_.tools->hideOverlays();
            scene_.map.runEmitter(at);
        });
    }
}

void BuildingPopup::addUpgradeButton(TilePos at) {
    const Building& building = scene_.city.map[at].building;
    const bool isBlocked = isUpgradeBlocked(building, scene_.gameStats.gameTime);
    const bool isAffordable = scene_.gameStats.wallet.getMoney() >= getUpgradeCost(building);

    const std::function<void()> upgrade = [this, at, isAffordable] {
        SceneManager& scenes = scene_.ui.scenes;
        if (!isAffordable) return scenes.showOverlay(screens::CityExchange{});
        scenes.showOverlay(screens::BuildingInfo{.tile = at, .mode = screens::BuildingInfo::Mode::Upgrade});
    };
    const Image button =
        scene_.mapControls->addButton("upgrade", HudIcon::Upgrade, secondSlot, isBlocked ? nullptr : upgrade);
    setGreyed(button, isBlocked || !isAffordable);
}

void BuildingPopup::copy(TilePos at) {
    const Building& building = scene_.city.map[at].building;
    if (!building) return;
    if (!canAffordAnother(scene_.city, *building.spec)) {
        const bool isGold = getBuildPrice(scene_.city, *building.spec).isGold;
        return scene_.ui.scenes.showOverlay(screens::CityExchange{isGold ? Currency::Gold : Currency::Money});
    }
    scene_.placement->startBuildingPlacement({.spec = building.spec, .showPrice = true, .from = at});
}

} // namespace bm
