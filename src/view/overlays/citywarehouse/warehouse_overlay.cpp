#include "view/overlays/citywarehouse/warehouse_overlay.hpp"

#include "base/text.hpp"
#include "city/online/online.hpp"
#include "city/world/city.hpp"
#include "view/overlays/shared/strip_items.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr Vec2 placeSize{tileW, 70};
constexpr double placeWidth = tileW + stripItemGap;

double stripScale(const BuildingSpec& kind) {
    constexpr double tallestPicture = 350;
    const double scale = kind.size == 1 ? 1 : (120.0 + (kind.size - 1) * 10) / kind.width;
    return std::min(scale, tallestPicture / kind.height);
}

double stripWidth(const BuildingSpec& kind) {
    return kind.width * stripScale(kind) + stripItemGap;
}

void addPlot(const Ui& ui, const Group& item, double shade) {
    const double height = tileH * ui.gameStats.settings.yScaleOffset;
    item.addPolygon({.points = {{0, 0}, {-tileW / 2, -height / 2}, {0, -height}, {tileW / 2, -height / 2}},
                     .color = Color::grey(shade, 0.6),
                     .stroke = {1, uiColour2.withAlpha(0.6)}});
}

StripItem emptyPlace(const Ui& ui) {
    return {placeWidth, [&ui](const Group& item) {
                addPlot(ui, item, 0.5);
                addStripName(ui, item, ui.translate("empty"), tileW);
            }};
}

} // namespace

WarehouseOverlay::WarehouseOverlay(const SceneSetup& setup, const screens::CityWarehouse& request)
    : Overlay(setup), scene_(cityScene(ui)),
      strip_(ui, root, {.shortestGlideMs = 150, .longestGlideMs = 2500, .slideOutMs = 100}),
      header_(scene_, root, [this] { slideToSlots(); }) {
    addStripTopBar(ui, root);
    setHeading(ui.translate("your warehouse"));
    addCloseButton();
    showWarehouseSlots(request.building ? 0 : ui.memory.lastWarehouseX);

    const std::vector<StockedSlot> slots = takeStock(scene_.city).slots;
    const BuildingSpec* wanted = scene_.city.catalogue.getBuilding(trim(request.building.value_or("")));
    if (const auto found = std::ranges::find(slots, wanted, &StockedSlot::kind); found != slots.end()) {
        strip_.scrollToItem(static_cast<std::size_t>(found - slots.begin()), 80);
    }
}

void WarehouseOverlay::exitScene() {
    ui.memory.lastWarehouseX = slotListOffset_.value_or(strip_.offset());
}

// The two views.

void WarehouseOverlay::showWarehouseSlots(double offset) {
    const int capacity = ui.gameStats.warehouse.capacity();
    std::vector<StripItem> items;
    for (const StockedSlot& slot : takeStock(scene_.city, header_.filter()).slots) {
        const bool isStack = slot.levels.size() > 1;
        items.push_back(isStack ? stackItem(slot) : copyItem({slot.kind, slot.levels.front(), slot.slot}));
    }
    while (std::ssize(items) < capacity) items.push_back(emptyPlace(ui));
    if (capacity < maxWarehouseSpace) items.push_back(unlockPlace());

    slotListOffset_.reset();
    strip_.show(std::move(items), offset);
    header_.refresh();
}

void WarehouseOverlay::showSlotCopies(const StockedSlot& slot, double offset) {
    std::vector items{backPlace()};
    for (int i = 0; i < std::ssize(slot.levels); ++i)
        items.push_back(copyItem({slot.kind, slot.levels[i], slot.slot, i}));
    strip_.show(std::move(items), offset);
    header_.refresh();
}

void WarehouseOverlay::openSlot(const StockedSlot& slot) {
    slotListOffset_ = strip_.offset();
    strip_.slide([this, slot] { showSlotCopies(slot, 0); });
}

void WarehouseOverlay::slideToSlots() {
    strip_.slide([this] { showWarehouseSlots(slotListOffset_.value_or(0)); });
}

// Their items.

StripItem WarehouseOverlay::copyItem(const StoredCopy& copy) {
    return {stripWidth(*copy.kind), [this, copy](const Group& item) {
                addStripBuilding(scene_.art, item, *copy.kind,
                                 {.scale = stripScale(*copy.kind),
                                  .onChosen = [this, copy] { showStoredBuilding(copy); },
                                  .onDraggedOut = [this, copy](Vec2 at) { takeBuildingBack(copy, at); }});
                if (copy.level > 0) addStripNote(ui, item, ui.translate("level <>", copy.level));
            }};
}

StripItem WarehouseOverlay::stackItem(const StockedSlot& slot) {
    const double width = stripWidth(*slot.kind);
    return {
        width, [this, slot, width](const Group& item) {
            addStripBuilding(scene_.art, item, *slot.kind,
                             {.scale = stripScale(*slot.kind), .onChosen = [this, slot] { openSlot(slot); }});
            addBadge(ui, item, {width / 2 - 22, -48}, static_cast<int>(slot.levels.size()), warningRed).setScale(1.3);
        }};
}

StripItem WarehouseOverlay::unlockPlace() {
    return {placeWidth, [this](const Group& item) {
                const bool isAffordable = ui.gameStats.wallet.getGold() >= goldPerWarehouseSpace;
                addPlot(ui, item, 0.25);
                ui.assets.getImage(item, "padlock", {.at = {0, -36}, .scale = 0.8});
                addStripName(ui, item, ui.translate("unlock"), tileW);
                addStripNote(ui, item, goldText(ui.language, goldPerWarehouseSpace),
                             isAffordable ? uiColour2 : warningRed);
                onClick(addStripTouchArea(item, placeSize, "unlock"), [this] { buySpace(); });
            }};
}

StripItem WarehouseOverlay::backPlace() {
    return {placeWidth, [this](const Group& item) {
                ui.assets.getImage(item, "goback", {.at = {0, -32}});
                addStripName(ui, item, ui.translate("back"), tileW);
                onClick(addStripTouchArea(item, placeSize, "back"), [this] { slideToSlots(); });
            }};
}

// What the player does with them.

void WarehouseOverlay::buySpace() {
    if (!buyWarehouseSpace(scene_.city)) return handOver(screens::CityExchange{Currency::Gold});
    showWarehouseSlots(strip_.offset());
    if (ui.gameStats.warehouse.capacity() < maxWarehouseSpace) strip_.glideToEnd();
}

void WarehouseOverlay::showStoredBuilding(const StoredCopy& copy) {
    strip_.setChevronsShown(false);
    const Group card = showStoredBuildingCard(scene_, view, copy,
                                              {.build = [this, copy] { takeBuildingBack(copy, std::nullopt); },
                                               .remove = [this, copy] { deleteStoredCopy(copy); }});
    card.onRemoved(scope, [this] { strip_.setChevronsShown(true); });
}

void WarehouseOverlay::takeBuildingBack(const StoredCopy& copy, std::optional<Vec2> draggedTo) {
    close(results::AddFromWarehouse{copy.kind->name, copy.level, copy.slot, copy.index, draggedTo},
          OverlayRemoval::Delayed);
}

void WarehouseOverlay::deleteStoredCopy(const StoredCopy& copy) {
    scene_.online.log.logBuilding("-" + copy.kind->name, 0, 0);
    ui.gameStats.warehouse.removeBuildingFromWarehouse(copy.kind->name, copy.slot, copy.index.value_or(0));
    ++ui.gameStats.counters.otherDeeds;
    if (!slotListOffset_) return showWarehouseSlots(strip_.offset());

    for (const StockedSlot& slot : takeStock(scene_.city).slots) {
        if (slot.slot == copy.slot && slot.kind == copy.kind) return showSlotCopies(slot, strip_.offset());
    }
    slideToSlots();
}

} // namespace bm
