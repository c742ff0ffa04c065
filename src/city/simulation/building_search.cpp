#include "city/simulation/building_search.hpp"

#include "city/world/city_map.hpp"

#include <cmath>
#include <cstdlib>
#include <limits>

namespace bm {
namespace {

constexpr int tileCount = maxTilesX * maxTilesY;

bool anchors(const CityMap& map, TilePos at, std::string_view name) {
    return map[at].building && map[at].building.name() == name;
}

std::optional<TilePos> walkGrid(const CityMap& map, TilePos from, std::string_view name, int step) {
    const TilePos start = clampToMap(from);
    int index = (start.x - 1) * maxTilesY + start.y - 1;
    for (int taken = 0; taken < tileCount; ++taken) {
        index = (index + step + tileCount) % tileCount;
        const TilePos at{index / maxTilesY + 1, index % maxTilesY + 1};
        if (anchors(map, at, name)) return at;
    }
    return std::nullopt;
}

} // namespace

std::optional<TilePos> findNearestBuilding(const CityMap& map, TilePos centre, std::string_view name) {
    constexpr int lastResort = std::numeric_limits<int>::max();
    std::optional<TilePos> nearest;
    int nearestRing = 0;
    for (const TilePos at : mapTiles) {
        if (!anchors(map, at, name) || map.isTileLocked(at)) continue;

        const int ring = at == centre ? lastResort : std::max(std::abs(at.x - centre.x), std::abs(at.y - centre.y));
        if (!nearest || ring < nearestRing) {
            nearest = at;
            nearestRing = ring;
        }
    }
    return nearest;
}

std::optional<TilePos> getNextBuilding(const CityMap& map, TilePos from, std::string_view name) {
    return walkGrid(map, from, name, 1);
}

std::optional<TilePos> getPreviousBuilding(const CityMap& map, TilePos from, std::string_view name) {
    return walkGrid(map, from, name, -1);
}

CopyCount getCountOfBuildings(const CityMap& map, std::string_view name) {
    CopyCount count;
    for (const TilePos at : mapTiles) {
        if (!anchors(map, at, name)) continue;
        ++count.placed;
        if (map[at].building.upgrade == maxUpgrade) ++count.fullyUpgraded;
    }
    return count;
}

void countBuildings(CityMap& map) {
    map.buildingsPlaced.clear();
    for (const TilePos at : mapTiles) {
        const Building& building = map[at].building;
        if (building.isBuilt()) map.buildingsPlaced.add(*building.spec);
    }
}

} // namespace bm
