/// How far police, fire, health and education reach.
#include "city/simulation/building_figures.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/world/city.hpp"
#include "city/world/surroundings.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

/// Full on the anchor, and falling evenly to nothing at the corners of the square of its reach.
void areaOfEffect(CityMap& map, TilePos anchor, int reach, CityService service) {
    const double span = 2 * reach;
    for (const TilePos at : tilesAround(anchor, reach).clippedTo(mapTiles)) {
        const int distance = std::abs(at.x - anchor.x) + std::abs(at.y - anchor.y);
        double& coverage = map.editTileStats(at).coverage[service];
        coverage = distance == 0 ? 1 : coverage + (span - distance) / span;
    }
}

void spreadServicesOf(CityMap& map, TilePos anchor) {
    const Building& building = map[anchor].building;
    for (const CityService service : basicServices) {
        if (provides(*building->cityService, service)) areaOfEffect(map, anchor, building.reach(), service);
    }
}

/// A large building is served as well as its best-served tile.
void levelOverFootprint(CityMap& map, TilePos anchor) {
    const TileRect covered = footprint(anchor, map[anchor].building.size()).clippedTo(mapTiles);
    EnumArray<CityService, double> best{};
    for (const TilePos at : covered) {
        for (const CityService service : basicServices) {
            best[service] = std::max(best[service], std::min(map.getTileStats(at).coverage[service], 1.0));
        }
    }
    for (const TilePos at : covered) map.editTileStats(at).coverage = best;
}

} // namespace

void rebuildTileStats(City& city) {
    CityMap& map = city.map;
    for (const TilePos at : gridTiles) map.editTileStats(at).coverage = {};

    std::vector<TilePos> buildings;
    for (const TilePos at : mapTiles) {
        if (!map[at].building.isBuilt()) continue;
        if (isWorkingService(map, at)) spreadServicesOf(map, at);
        buildings.push_back(at);
    }
    for (const TilePos anchor : buildings) {
        if (map[anchor].building.size() > 1) levelOverFootprint(map, anchor);
        // At once, or the screens would put what a new service adds down to ecology.
        followSurroundings(map, anchor);
    }
}

} // namespace bm
