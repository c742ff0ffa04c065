/// The warehouse: the buildings in store, to put back on the map or to delete, and more room to buy.
#pragma once

#include "city/actions/warehouse_stock.hpp"
#include "view/overlays/citywarehouse/stored_building_card.hpp"
#include "view/overlays/citywarehouse/warehouse_header.hpp"
#include "view/overlays/shared/building_strip.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <optional>

namespace bm {

struct SceneContext;

class WarehouseOverlay : public Overlay {
public:
    WarehouseOverlay(const SceneSetup& setup, const screens::CityWarehouse& request);

    void exitScene() override;

private:
    // The two views.
    void showWarehouseSlots(double offset);
    void showSlotCopies(const StockedSlot& slot, double offset);
    void openSlot(const StockedSlot& slot);
    void slideToSlots();

    // Their items.
    StripItem copyItem(const StoredCopy& copy);
    StripItem stackItem(const StockedSlot& slot);
    StripItem unlockPlace();
    StripItem backPlace();

    void buySpace();
    void showStoredBuilding(const StoredCopy& copy);
    void takeBuildingBack(const StoredCopy& copy, std::optional<Vec2> draggedTo);
    void deleteStoredCopy(const StoredCopy& copy);

    SceneContext& scene_;
    BuildingStrip strip_;
    WarehouseHeader header_;
    /// Where the slot list was left, while the copies of one slot are on show.
    std::optional<double> slotListOffset_;
};

} // namespace bm
