#include "view/render/warmup.hpp"

#include "city/world/city.hpp"
#include "engine/display/effect_warmup.hpp"
#include "view/render/map_art.hpp"

#include <limits>
#include <set>

namespace bm {

namespace {

/// Each kind on the map once, those that come nearest to its middle first.
std::vector<const BuildingSpec*> kindsFromTheMiddle(const City& city) {
    constexpr TilePos middle{maxTilesX / 2, maxTilesY / 2};
    constexpr int nowhere = std::numeric_limits<int>::max();
    std::vector<int> distances(city.catalogue.buildings().size(), nowhere);
    std::vector<const BuildingSpec*> kinds;
    for (const TilePos at : mapTiles) {
        const BuildingSpec* kind = city.map[at].building.spec;
        if (!kind) continue;
        int& distance = distances[kind->index];
        if (distance == nowhere) kinds.push_back(kind);
        const TilePos offset = at - middle;
        distance = std::min(distance, offset.x * offset.x + offset.y * offset.y);
    }
    std::ranges::stable_sort(kinds, {}, [&](const BuildingSpec* kind) { return distances[kind->index]; });
    return kinds;
}

std::set<int> groundTypesOn(const CityMap& map) {
    std::set<int> types;
    for (const TilePos at : mapTiles) types.insert(map[at].groundType);
    return types;
}

bool hasTile(const CityMap& map, bool (Tile::*test)() const) {
    for (const TilePos at : mapTiles)
        if ((map[at].*test)()) return true;
    return false;
}

} // namespace

void preloadCommonArt(MapArt& art) {
    for (const Sheet& sheet :
         {art.groundBuffer.getTexture(), art.roads, art.roadLights, art.trafficLights, art.foam, art.paths, art.cars}) {
        sheet.preload();
    }
}

void precompileToolEffects(Display& display) {
    for (const char* effect : {"colouriseflat", "explode"}) precompileEffect(display, effect);
}

void buildWarmupQueue(MapArt& art) {
    for (const int type : groundTypesOn(art.city.map)) art.groundBuffer.getTexture(type).preload();
    preloadCommonArt(art);
    art.turbine.preload();
    // Other sheets are brought in when something first shows them.
    if (hasTile(art.city.map, &Tile::isBridge)) art.bridges.preload();
    if (hasTile(art.city.map, &Tile::isRailway)) {
        art.railway.preload();
        art.railwayTunnels.preload();
    }
    for (const BuildingSpec* kind : kindsFromTheMiddle(art.city)) art.textureBuffer.queuePrewarm(*kind);
}

} // namespace bm
