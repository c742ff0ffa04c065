/// What a building can lack.
#pragma once

#include "base/tile_pos.hpp"
#include "city/catalogue/building_kinds.hpp"

#include <optional>

namespace bm {

struct Building;
class CityMap;

/// In the order in which they are warned of. `FreshWater` is a shore to stand beside, or water to stand on.
enum class Need { Road, Railway, FreshWater, Power, Water, Food, Trash, Count };

constexpr Need needFor(Resource resource) {
    return static_cast<Need>(static_cast<int>(Need::Power) + static_cast<int>(resource));
}

/// As of the last recalculation. A tile without a building lacks nothing.
bool lacks(const Building& building, Need need);
// The two halves of `Need::Road`.
bool lacksRoadAccess(const Building& building);
bool lacksRoadBeneath(const Building& building);
// The two halves of `Need::FreshWater`.
bool lacksShore(const Building& building);
bool lacksWaterBeneath(const Building& building);
std::optional<Need> firstUnmetNeed(const Building& building);
/// The need that a warning icon shows. There is no icon for having lost the road to stand on.
std::optional<Need> warnedNeed(const Building& building);

/// The first in grid order.
std::optional<TilePos> findBuildingLacking(const CityMap& map, Need need);

} // namespace bm
