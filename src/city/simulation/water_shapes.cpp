/// The water as boats and ships see it.
#include "city/simulation/rebuilds.hpp"
#include "city/world/city.hpp"
#include "city/world/neighbour_mask.hpp"

namespace bm {
namespace {

/// By the bits of the mask of open neighbours: dead ends are 1 to 4, corners 5 to 8, and the rest is navigable.
constexpr int shapeByMask[] = {0, 1, 3, 13, 4, 5, 8, 11, 2, 6, 7, 9, 14, 12, 10, 15};
constexpr int firstCornerShape = 5;
constexpr int firstNavigableShape = 9;

struct Dock {
    std::string_view port;
    TilePos offset; ///< From the anchor; mirroring the port swaps x and y.
};

constexpr Dock docks[] = {
    {"m92", {-1, -3}}, {"m93", {-3, -1}},  {"m94", {-1, 1}}, {"m95", {1, -1}},
    {"m104", {-3, 0}}, {"m104", {-3, -2}}, {"m105", {1, 0}}, {"m105", {1, -2}},
};

bool isOpenWater(const CityMap& map, TilePos at) {
    const Tile& tile = map[at];
    return isOnMap(at) && tile.isWater && (!tile.isRoad() || tile.isBridge()) && !map.isTileABuilding(at);
}

int waterShape(const CityMap& map, TilePos at) {
    if (!isOpenWater(map, at)) return 0;

    NeighbourMask open;
    for (const Side side : allSides) {
        if (isOpenWater(map, neighbour(at, side))) open.add(side);
    }
    return shapeByMask[open.bits()];
}

/// A ship may berth in a corner, which it could not otherwise enter.
void openDocks(CityMap& map, TilePos anchor) {
    const Building& port = map[anchor].building;
    for (const auto& [name, offset] : docks) {
        const TilePos at = anchor + (port.mirrorBuilding ? TilePos{offset.y, offset.x} : offset);
        if (name != port.name() || !isOnMap(at)) continue;

        TileStats& stats = map.editTileStats(at);
        stats.canShipBeHere = stats.waterTile >= firstCornerShape;
    }
}

} // namespace

void rebuildWater(City& city) {
    CityMap& map = city.map;
    for (const TilePos at : mapTiles) {
        TileStats& stats = map.editTileStats(at);
        stats.waterTile = waterShape(map, at);
        stats.canShipBeHere = stats.waterTile >= firstNavigableShape;
    }
    for (const TilePos at : mapTiles) {
        if (map.isTileABuilding(at) && isBuildingAPort(map[at].building.name())) openDocks(map, at);
    }
}

} // namespace bm
