/// Finding and counting the buildings of one kind.
#pragma once

#include "base/tile_pos.hpp"

#include <optional>
#include <string_view>

namespace bm {

class CityMap;

/// The anchor of the copy on unlocked land that is nearest to `centre`. One on `centre` itself comes last, so that
/// asking again leads to another.
std::optional<TilePos> findNearestBuilding(const CityMap& map, TilePos centre, std::string_view name);

/// In grid order, wrapping round; `from` itself when it holds the only copy.
std::optional<TilePos> getNextBuilding(const CityMap& map, TilePos from, std::string_view name);
std::optional<TilePos> getPreviousBuilding(const CityMap& map, TilePos from, std::string_view name);

struct CopyCount {
    int placed = 0;
    int fullyUpgraded = 0;
};

/// Counts now; `map.buildingsPlaced` is as of the last recalculation.
CopyCount getCountOfBuildings(const CityMap& map, std::string_view name);
/// Brings `map.buildingsPlaced` up to date.
void countBuildings(CityMap& map);

} // namespace bm
