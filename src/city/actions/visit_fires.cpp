#include "city/actions/visit_fires.hpp"

#include "city/world/city.hpp"
#include "city/world/map_rebuild.hpp"

namespace bm {
namespace {

constexpr int firesPerVisit = 5;

bool canBurn(const Building& building) {
    return building.isBuilt() && building->type != BuildingType::Decorations && !building->isRunway &&
           !building->isTaxiway && !building->onRoad && building->emitter.empty();
}

} // namespace

void startFiresInCityBeingVisited(City& city) {
    std::vector<TilePos> candidates;
    for (const TilePos tile : mapTiles) {
        if (canBurn(city.map[tile].building)) candidates.push_back(tile);
    }
    if (!candidates.empty() && city.gameStats.counters.otherCityFiresToday < maxFiresPerDay) {
        for (int i = 0; i < firesPerVisit; ++i) city.map.edit(city.random.pick(candidates)).building.isOnFire = true;
    }
    rebuildBuildings(city);
}

} // namespace bm
