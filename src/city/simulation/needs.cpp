#include "city/simulation/needs.hpp"

#include "city/world/city_map.hpp"

namespace bm {
namespace {

bool lacksSupply(const Building& building, Resource resource) {
    return building->needs(resource) && !building.has[resource];
}

} // namespace

bool lacks(const Building& building, Need need) {
    if (!building) return false;

    switch (need) {
    case Need::road: return (building->needsRoad && !building.hasRoad) || (building->onRoad && !building.isOnRoad);
    case Need::railway: return building->needsRailway && !building.hasRailway;
    case Need::freshWater:
        return (building->nextToWater && !building.has[Resource::water]) || (building->onWater && !building.isOnWater);
    case Need::power: return lacksSupply(building, Resource::power);
    case Need::water: return lacksSupply(building, Resource::water);
    case Need::food: return lacksSupply(building, Resource::food);
    case Need::trash: return lacksSupply(building, Resource::trash);
    case Need::count: break;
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

std::optional<TilePos> findBuildingLacking(const CityMap& map, Need need) {
    for (const TilePos at : mapTiles) {
        if (lacks(map[at].building, need)) return at;
    }
    return std::nullopt;
}

} // namespace bm
