#include "city/actions/building_removal.hpp"

#include "base/log.hpp"
#include "city/actions/building_placement.hpp"
#include "city/simulation/building_search.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "city/world/map_rebuild.hpp"

namespace bm {
namespace {

void takeOffMap(City& city, std::span<const TilePos> anchors) {
    city.screen.uiMode = {};
    city.gameStats.settings.manualMode = false; // Or the subway would not close up where a station stood.
    city.uiMoves.clear();

    StaleLayers stale{.transport = true};
    for (const TilePos at : anchors) {
        const Building& building = city.map[at].building;
        stale.coverage |= building && building->isCityService();
        removeBuilding(city, at);
    }
    rebuildBuildings(city);
    countBuildings(city.map);
    rebuildStaleLayers(city, stale);
}

} // namespace

bool canRemove(const City& city, TilePos anchor) {
    return city.map[anchor].building.isBuilt() && !city.map.isTileLocked(anchor);
}

void deleteBuildings(City& city, std::span<const TilePos> anchors) {
    for (const TilePos at : anchors) city.listener->animate(at, TileEffect::Destroy, 0);
    city.gameStats.counters.totalBuildingsDestroyed += std::ssize(anchors);
    takeOffMap(city, anchors);
    city.feedback->play(Sound::Remove);
}

bool storeBuildings(City& city, std::span<const TilePos> anchors) {
    Warehouse& warehouse = city.gameStats.warehouse;
    warehouse.beginMove();
    std::size_t added = 0;
    for (const TilePos at : anchors) {
        const Building& building = city.map[at].building;
        added += warehouse.addBuildingToWarehouse(building.name(), building.upgrade) ? 1 : 0;
    }
    warehouse.endMove(added == anchors.size());
    if (added < anchors.size()) {
        logLine("WARNING: selected = {}, added = {}, can't add = {}", anchors.size(), added, anchors.size() - added);
        return false;
    }

    city.gameStats.counters.otherDeeds += std::ssize(anchors);
    takeOffMap(city, anchors);
    city.feedback->play(Sound::Place);
    return true;
}

} // namespace bm
