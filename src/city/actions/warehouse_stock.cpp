#include "city/actions/warehouse_stock.hpp"

#include "base/numbers.hpp"
#include "city/simulation/achievement_evaluation.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/world/city.hpp"

namespace bm {

WarehouseStock takeStock(const City& city, std::optional<BuildingType> type) {
    WarehouseStock stock;
    const std::vector<WarehouseSlot>& slots = city.gameStats.warehouse.getBuildings();
    for (int i = 0; i < std::ssize(slots); ++i) {
        const BuildingSpec* kind = city.catalogue.getBuilding(slots[i].building);
        if (!kind || (type && kind->type != type)) continue;
        stock.slots.push_back({i, kind, slots[i].values});
        stock.buildings += slots[i].count();
        for (const int level : slots[i].values) stock.value += storedValue(*kind, level);
    }
    return stock;
}

std::int64_t storedValue(const BuildingSpec& kind, int level) {
    return floorToInt64(buildingValue({.spec = &kind, .upgrade = level}));
}

bool buyWarehouseSpace(City& city) {
    GameStats& gameStats = city.gameStats;
    Warehouse& warehouse = gameStats.warehouse;
    if (gameStats.wallet.getGold() < goldPerWarehouseSpace || warehouse.capacity() >= maxWarehouseSpace) return false;

    gameStats.wallet.add(Currency::Gold, -goldPerWarehouseSpace);
    gameStats.counters.totalGoldSpent += goldPerWarehouseSpace;
    ++gameStats.counters.otherDeeds;
    warehouse.setCapacity(warehouse.capacity() + 1);
    recalculateAchievements(city);
    return true;
}

} // namespace bm
