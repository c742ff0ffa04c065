#include "city/simulation/needs.hpp"

#include "city/world/city_map.hpp"

namespace bm {
namespace {

bool lacksSupply(const Building& building, Resource resource) {
    return building->needs(resource) && !building.has[resource];
}

} // namespace

bool lacksRoadAccess(const Building& building) {
    return building && building->needsRoad && !building.hasRoad;
}

bool lacksRoadBeneath(const Building& building) {
    return building && building->onRoad && !building.isOnRoad;
}

bool lacksShore(const Building& building) {
    return building && building->nextToWater && !building.hasShore;
}

bool lacksWaterBeneath(const Building& building) {
    return building && building->onWater && !building.isOnWater;
}

bool lacks(const Building& building, Need need) {
    if (!building) return false;

    switch (need) {
    case Need::Road: return lacksRoadAccess(building) || lacksRoadBeneath(building);
    case Need::Railway: return building->needsRailway && !building.hasRailway;
    case Need::FreshWater: return lacksShore(building) || lacksWaterBeneath(building);
    case Need::Power: return lacksSupply(building, Resource::Power);
    case Need::Water: return lacksSupply(building, Resource::Water);
    case Need::Food: return lacksSupply(building, Resource::Food);
    case Need::Trash: return lacksSupply(building, Resource::Trash);
    case Need::Count: break;
    }
    return false;
}

std::optional<Need> firstUnmetNeed(const Building& building) {
    constexpr auto allNeeds = enumValues<Need>();
    for (const Need need : allNeeds) {
        if (lacks(building, need)) return need;
    }
    return std::nullopt;
}

std::optional<Need> warnedNeed(const Building& building) {
    constexpr auto allNeeds = enumValues<Need>();
    for (const Need need : allNeeds) {
        if (lacks(building, need) && (need != Need::Road || lacksRoadAccess(building))) return need;
    }
    return std::nullopt;
}

std::optional<TilePos> findBuildingLacking(const CityMap& map, Need need) {
    for (const TilePos at : mapTiles) {
        if (lacks(map[at].building, need)) return at;
    }
    return std::nullopt;
}

} // namespace bm
