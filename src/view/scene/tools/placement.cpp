#include "view/scene/tools/placement.hpp"

#include "city/actions/warehouse_stock.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double fadeMs = 150;

/// The buttons' offsets from the building.
struct ButtonLayout {
    std::optional<Vec2> confirm;
    Vec2 cancel;
    Vec2 mirror;
    std::optional<Vec2> warehouse;
};

constexpr ButtonLayout normalLayout{Vec2{0, 85}, {100, 40}, {-100, 40}, {}};
constexpr ButtonLayout storableLayout{Vec2{-75, 80}, {75, 80}, {-130, 30}, Vec2{130, 30}};
constexpr ButtonLayout previewLayout{{}, {60, 50}, {-60, 50}, {}};

} // namespace

bool Placement::isActive() const {
    return scene_.city.screen.uiMoveObject.has_value();
}

void Placement::startBuildingPlacement(const PlacementOrder& order, std::optional<Vec2> draggedTo) {
    if (!order.spec) return;
    scene_.tools->hideOverlays();
    start(order, draggedTo);
}

bool Placement::start(const PlacementOrder& order, std::optional<Vec2> draggedTo) {
    City& city = scene_.city;
    const std::optional<TilePos> first =
        draggedTo ? holdingTile : findFirstTile(city, order, order.from.value_or(scene_.camera.centreTile()));
    if (!first) {
        reportNoSpace(*order.spec);
        return false;
    }
    if (!draggedTo) scene_.camera.centreOn(*first);

    order_ = order;
    charge_ = quotePlacement(city, order);
    beginPlacement(city, order, *first);
    scene_.tools->showToolBanner().addButton("recentre", "recentre", [this] { recentre(); });
    if (order.showPrice) showPrice();
    addMoveOverlay();

    if (draggedTo) {
        moveTo(scene_.camera.tileAt(*draggedTo));
        if (const auto finger = scene_.ui.display.input().nearestTouch(*draggedTo)) grab(*finger);
    }
    return true;
}

void Placement::startMove(TilePos anchor, const Touch& touch) {
    scene_.tools->hideOverlays();
    order_ = {};
    charge_ = {};
    beginMove(scene_.city, anchor);
    addMoveOverlay();
    addRecentreControl();
    scene_.tools->hideBars();
    grab(touch.id, gripOf(touch));
}

void Placement::reportNoSpace(const BuildingSpec& spec) {
    scene_.tools->close();
    const std::string_view need = placementNote(spec);
    // translatable
    msgbox(scene_.ui, scope_,
           {.title = std::string(need.empty() ? "no space" : need),
            .message = "there is insufficient space to place your building.\n\n"
                       "you need to expand your city or make room for the building to continue.",
            .titleColor = need.empty() ? uiColour3 : Color{0.8, 0, 0}});
}

void Placement::showPrice() const {
    const Ui& ui = scene_.ui;
    std::string price = ui.translate("free");
    if (charge_.money > 0) price = moneyText(ui.language, charge_.money);
    if (charge_.gold > 0) price = currencyText(ui.language, charge_.gold, Currency::Gold);
    scene_.tools->banner()->showCost(price, uiColour1);
}

void Placement::addMoveOverlay() {
    const MoveObject& held = *scene_.city.screen.uiMoveObject;
    const bool isNew = scene_.city.screen.uiMode.tool == Tool::Building;

    controls_ = scene_.mapControls->open(held.start);
    handle_ = controls_.addGroup();
    handle_.onTouch([this](const Touch& touch) { return onDrag(touch); });
    getMoveArrows(scene_.ui, controls_, held.spec->size);
    outline_ = addBorder(scene_.map, controls_, held.start);
    if (isNew || scene_.gameStats.settings.showAoE) {
        using enum Highlights::Entrance;
        scene_.highlights->showServiceCircles(held.start, controls_, isNew ? Growing : AtOnce);
    }
    addButtons();
    followBuilding();

    scene_.tools->showGrid(0.25);
}

void Placement::addButtons() {
    const bool canStore =
        scene_.city.screen.uiMode.tool == Tool::Move && scene_.gameStats.progress.level >= warehouseLevel;
    const ButtonLayout& layout = order_.isPreview ? previewLayout : canStore ? storableLayout : normalLayout;

    MapControls& controls = *scene_.mapControls;
    if (layout.confirm) {
        yesButton_ = controls.addButton("confirm", HudIcon::Confirm, *layout.confirm, [this] { confirm(); });
        yesButton_.countEveryClick(); // In a chain the next building brings its own.
    }
    controls.addButton("cancel", HudIcon::Cancel, layout.cancel, [this] { cancel(); });
    controls.addButton("mirror", HudIcon::Mirror, layout.mirror, [this] { mirror(); }).countEveryClick();
    if (layout.warehouse) {
        controls.addButton("store", HudIcon::Warehouse, *layout.warehouse, [this] { sendToWarehouse(); });
    }
}

void Placement::addRecentreControl() {
    const Image control = addHudIcon(scene_.ui, scene_.layers.ui, HudIcon::Recentre);
    const auto followScreen = [control, &screen = scene_.ui.screen()] {
        control.setPosition({screen.right() - 50, screen.bottom() - barLift});
    };
    followScreen();
    scene_.ui.display.resized.connect(control, followScreen);
    control.setAlpha(0);
    control.setName("recentre");
    control.fadeIn(fadeMs);
    onClick(control, [this] { recentre(); });
    controls_.onRemoved(control, [control] { control.remove(); });
}

void Placement::recentre() const {
    if (const auto& held = scene_.city.screen.uiMoveObject) {
        scene_.camera.centreOn(held->dragged, held->spec->size * tileH / 2);
    }
}

bool Placement::onBuildingTouch(const Touch& touch) {
    if (!touch.began() || scene_.ui.display.input().focus(finger_.value_or(touch.id)) == handle_) return false;
    grab(touch.id, gripOf(touch));
    return true;
}

Vec2 Placement::gripOf(const Touch& touch) const {
    return gridToScreenXY(scene_.city.screen.uiMoveObject->dragged) - scene_.camera.toMap(touch.at);
}

void Placement::grab(int touchId, Vec2 grip) {
    finger_ = touchId;
    grip_ = grip;
    scene_.ui.display.input().setFocus(touchId, handle_);
    scene_.cameraControl->resetTouch();
    scene_.cameraControl->touchHasSelection = true;
}

bool Placement::onDrag(const Touch& touch) {
    if (touch.isOver()) {
        finger_.reset();
        scene_.cameraControl->resetTouch();
        dropBuilding(scene_.city);
    } else {
        dragBuildingTo(scene_.city, worldXYToGrid(scene_.camera.toMap(touch.at) + grip_));
        followBuilding();
    }
    return true;
}

void Placement::moveTo(TilePos tile) {
    dragBuildingTo(scene_.city, tile);
    dropBuilding(scene_.city);
    followBuilding();
}

void Placement::followBuilding() const {
    const std::optional<MoveObject>& held = scene_.city.screen.uiMoveObject;
    if (!held) return;
    controls_.setPosition(gridToScreenXY(held->dragged));
    outline_.setValid(held->isValid);
    outline_.setMirrored(held->mirrored);
    setGreyed(yesButton_, !held->isValid);
}

void Placement::mirror() {
    mirrorHeldBuilding(scene_.city);
    followBuilding();
}

void Placement::confirm() {
    City& city = scene_.city;
    const bool isNew = city.screen.uiMode.tool == Tool::Building;
    const std::optional<PlacementOutcome> outcome = isNew ? commitPlacement(city, order_, charge_) : commitMove(city);
    if (!outcome) return;

    if (isNew && !order_.warehouse) reportPurchase(*outcome);
    if (outcome->startsChain) return continueChain(outcome->at);

    scene_.tools->close();
    saveAndRecalculate();
    if (isNew) scene_.tools->done.emit(Tool::Building, true);
}

void Placement::reportPurchase(const PlacementOutcome& outcome) const {
    ServerLog& log = scene_.online.log;
    log.logBuilding(order_.spec->name, static_cast<double>(charge_.money), static_cast<double>(charge_.gold));
    if (outcome.completesBonus) log.logEvent("Bonus building " + order_.spec->name + " was built");
}

void Placement::continueChain(TilePos from) {
    isChainRunning_ = true;
    if (!start({.spec = order_.spec, .showPrice = true, .from = from}, std::nullopt)) saveAndRecalculate();
}

void Placement::saveAndRecalculate() {
    if (std::exchange(isChainRunning_, false)) rebuildStaleLayers(scene_.city, StaleLayers::all());
    scene_.simulation.reCalculateStats();
    scene_.storage.saveMap(saveAndUploadNow);
}

void Placement::cancelPlacement() {
    if (!abandonPlacement(scene_.city)) return;
    scene_.tools->close();
    if (isChainRunning_) saveAndRecalculate();
}

void Placement::cancel() {
    // With rapid building on, every cancel counts as the end of a chain.
    isChainRunning_ = isChainRunning_ || scene_.gameStats.settings.rapidBuild;
    cancelPlacement();
}

void Placement::sendToWarehouse() {
    const MoveObject held = *scene_.city.screen.uiMoveObject;
    cancelPlacement();
    if (held.dragged != held.start) scene_.camera.centreOn(held.start);
    scene_.tools->openStore(held.start);
}

} // namespace bm
