#include "city/world/building_edits.hpp"

#include "city/world/city.hpp"
#include "city/world/networks.hpp"
#include "city/world/surroundings.hpp"

namespace bm {
namespace {

void anchor(City& city, TilePos at, const Building& building) {
    city.map.edit(at).setBuilding(building);
    city.listener->buildingChanged(at);
    if (building.hasSubway()) city.listener->subwayChanged(at);
}

/// Clears the tile and hands over what stood on it.
Building takeBuilding(City& city, TilePos at) {
    const Building taken = std::exchange(city.map.edit(at).building, {});
    if (taken) city.listener->buildingChanged(at);
    if (taken.hasSubway()) city.listener->subwayChanged(at);
    return taken;
}

/// Lays subway where a station stood, if a line leads there. Returns whether one does.
bool fillSubwayGap(City& city, TilePos at) {
    const auto hasLine = [&](Side side) { return city.map[neighbour(at, side)].isSubway(); };
    if (std::none_of(allSides.begin(), allSides.end(), hasLine)) return false;

    // A dead end joins the line from any side.
    city.map.edit(at).setPiece(Network::Subway, deadEnds.first);
    city.listener->subwayChanged(at);
    redrawPiece(city, Network::Subway, at);
    return true;
}

void rejoinSubway(City& city, TilePos at) {
    redrawSurrounding(city, Network::Subway, at);
    checkSubway(city);
}

} // namespace

void putBuilding(City& city, TilePos at, const BuildingSpec& spec, int upgrade) {
    Building building;
    building.spec = &spec;
    building.upgrade = upgrade;

    building.has.fill(true);
    building.hasRoad = true;
    building.hasRailway = true;
    building.hasShore = spec.nextToWater && isNextToWater(city.map, at, spec.size);
    building.isOnWater = spec.onWater && isOnWater(city.map, at, spec.size);
    building.isOnRoad = spec.onRoad && city.map[at].isOnRoad();

    building.canYield = building.hasYield();
    building.timeLastYield = building.hasYield() ? city.gameStats.gameTime - 1 : 0;
    building.timeLastXP = building.timeLastYield;
    anchor(city, at, building);
}

void moveBuildingFrom(City& city, TilePos to, TilePos from) {
    if (to == from) return;

    const Building old = takeBuilding(city, from);
    Building moved;
    moved.spec = old.spec;
    moved.timeLastYield = old.timeLastYield;
    moved.timeLastXP = old.timeLastXP;
    moved.upgrade = old.upgrade;
    moved.mirrorBuilding = old.mirrorBuilding;
    moved.has = old.has;
    moved.canYield = old.canYield;
    moved.hasRoad = isNextToRoad(city.map, to, old.size());
    moved.hasRailway = isNextToRailway(city.map, to, old.size());
    moved.hasShore = isNextToWater(city.map, to, old.size());
    moved.isOnWater = isOnWater(city.map, to, old.size());
    moved.isOnRoad = city.map[to].isRoad();
    anchor(city, to, moved);

    if (!old.hasSubway() || !isOnMap(from)) return;
    if (fillSubwayGap(city, from)) rejoinSubway(city, from);
    redrawSurrounding(city, Network::Subway, to);
}

void removeBuilding(City& city, TilePos at) {
    if (!takeBuilding(city, at).hasSubway() || !isOnMap(at)) return;
    fillSubwayGap(city, at);
    rejoinSubway(city, at);
}

void removeTree(City& city, TilePos at) {
    if (city.map[at].building.isTree()) takeBuilding(city, at);
}

} // namespace bm
