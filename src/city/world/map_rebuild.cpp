#include "city/world/map_rebuild.hpp"

#include "base/coordinates.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

void markFootprint(CityMap& map, TilePos anchor, const BuildingSpec& spec) {
    Occupancy mark{.building = &spec,
                   .anchor = anchor,
                   .isTree = spec.isTree(),
                   .isLandscape = spec.isLandscape(),
                   .buildingZ = depthKey(anchor, spec.size),
                   .buildingHeight = spec.height - spec.size * tileH};
    for (const TilePos at : footprint(anchor, spec.size).clippedTo(mapTiles)) {
        Occupancy& occupancy = map.editTileStats(at).occupancy;
        // Landscapes may overlap, and an anchor stays one under another's footprint.
        mark.isBaseTile = at == anchor || occupancy.isBaseTile;
        occupancy = mark;
    }
}

} // namespace

void clearMap(City& city) {
    city.map.reset();
    city.uiMoves.clear();
    rebuildIsTileLocked(city);
    city.listener->mapCleared();
}

void rebuildIsTileLocked(City& city) {
    const UnlockedAreas& areas = city.gameStats.progress.unlockedAreas;
    for (const TilePos at : mapTiles) city.map.editTileStats(at).isLocked = !areas.isTileUnlocked(at.x, at.y);
}

void rebuildBuildings(City& city) {
    // One sweep is enough: a footprint lies at or before its anchor, so no later tile wipes it.
    for (const TilePos at : mapTiles) {
        city.map.editTileStats(at).occupancy = {};
        const Building& building = city.map[at].building;
        if (building.isBuilt()) markFootprint(city.map, at, *building.spec);
    }
    city.listener->buildingsRebuilt();
}

double depthKey(TilePos anchor, int size) {
    const Vec2 point = gridToScreenXY(anchor);
    return point.y - (size - 1) * tileH / 2 + point.x * buildingOffsetX;
}

} // namespace bm
