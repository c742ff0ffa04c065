/// What the warehouse holds and is worth, and buying it more room.
#pragma once

#include "city/catalogue/building_kinds.hpp"

#include <cstdint>
#include <optional>
#include <vector>

namespace bm {

struct BuildingSpec;
struct City;

/// The level from which buildings can be stored.
inline constexpr int warehouseLevel = 10;

inline constexpr int goldPerWarehouseSpace = 10;

struct StockedSlot {
    int slot = 0; ///< its position in the store
    const BuildingSpec* kind = nullptr;
    std::vector<int> levels;
};

struct WarehouseStock {
    std::vector<StockedSlot> slots;
    int buildings = 0;
    std::int64_t value = 0;
};

/// Of one type of building, or of all. Kinds that the catalogue does not know are left out.
WarehouseStock takeStock(const City& city, std::optional<BuildingType> type = {});
std::int64_t storedValue(const BuildingSpec& kind, int level);

/// False, and nothing changes, without the gold or at the largest size.
bool buyWarehouseSpace(City& city);

} // namespace bm
