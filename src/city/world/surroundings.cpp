/*
 * Answers what lies in or around a building's footprint: water, roads, track and city services.
 * The neighbour tests pass a condition to anyTile(), which scans the footprint with or without a
 * ring one tile wide. Service counts instead scan a wider area for working services and keep those
 * whose reach touches the footprint. Everything is worked out afresh from the map on each call.
 */
#include "city/world/surroundings.hpp"

#include "base/numbers.hpp"
#include "city/world/city_map.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace bm {
namespace {

/// A service further than this from a footprint is not counted, whatever its radius.
constexpr int serviceSearchDistance = 25;

template <class Test>
bool anyTile(TileRect area, const Test& test) {
    // Clipping lets callers pass areas that stick out over the map's edge. The tiles outside are
    // skipped and match nothing.
    for (const TilePos at : area.clippedTo(mapTiles)) {
        if (test(at)) return true;
    }
    return false;
}

// The ring includes the diagonal corners and the footprint itself.
TileRect withRing(TilePos anchor, int size) {
    return footprint(anchor, size).grownBy(1);
}

bool givesRoadAccess(const CityMap& map, TilePos at) {
    const Tile& tile = map[at];
    if (tile.isRoad() || tile.isOverpass() || tile.isSubway()) return true;
    const TileStats& stats = map.getTileStats(at);
    // Tunnels and car parks give access too, though the tile has no road of its own.
    return stats.transport.isTunnel || (stats.occupancy.building && stats.occupancy.building->isCarpark());
}

/// A service covers the square of its reach without the four corner tiles.
bool reaches(TilePos service, int reach, TileRect area) {
    // Clamping finds the column of the area nearest to the service. For columns 10 to 12 and a
    // service at 15 it is 12, so the distance is 3; inside the columns it is 0.
    const int across = std::abs(std::clamp(service.x, area.first.x, area.last.x) - service.x);
    const int along = std::abs(std::clamp(service.y, area.first.y, area.last.y) - service.y);
    // The sum drops the corners: with a reach of 2, offsets 2 and 1 pass, but 2 and 2 add up to 4
    // and fail. A reach of 0 covers nothing.
    return across <= reach && along <= reach && across + along < 2 * reach;
}

} // namespace

bool isNextToWater(const CityMap& map, TilePos anchor, int size) {
    return anyTile(withRing(anchor, size), [&](TilePos at) { return map[at].isWater; });
}

bool isOnWater(const CityMap& map, TilePos anchor, int size) {
    // Asks for a dry tile and negates the answer, so one dry tile is enough to fail.
    return !anyTile(footprint(anchor, size), [&](TilePos at) { return !map[at].isWater; });
}

bool isNextToRoad(const CityMap& map, TilePos anchor, int size) {
    return anyTile(withRing(anchor, size), [&](TilePos at) { return givesRoadAccess(map, at); });
}

bool isNextToTransport(const CityMap& map, TilePos anchor, int size) {
    return anyTile(withRing(anchor, size),
                   [&](TilePos at) { return map[at].hasSurfaceTransport() || givesRoadAccess(map, at); });
}

bool isNextToRailway(const CityMap& map, TilePos anchor, int size, RailTrack track) {
    const TileRect covered = footprint(anchor, size);
    return anyTile(withRing(anchor, size), [&](TilePos at) {
        const bool inItsColumns = at.x >= covered.first.x && at.x <= covered.last.x;
        const bool inItsRows = at.y >= covered.first.y && at.y <= covered.last.y;
        // Both are true inside the footprint and both false at a diagonal corner. Only tiles that
        // share an edge with the building are left.
        if (inItsColumns == inItsRows) return false;

        const Piece piece = map[at].indexRailway();
        return track == RailTrack::Any ? map[at].isRailway()
                                       : platformTrackAlongY.contains(piece) || platformTrackAlongX.contains(piece);
    });
}

bool isWorkingService(const CityMap& map, TilePos anchor) {
    const Building& building = map[anchor].building;
    if (!building || !building->isCityService()) return false;
    // Any surface transport will do here, even a path, despite the name of the flag.
    return !building->needsRoad || isNextToTransport(map, anchor, building->size);
}

EnumArray<CityService, int> getCountOfCityServicesForBuilding(const CityMap& map, TilePos anchor, int size) {
    const TileRect covered = footprint(anchor, size);
    EnumArray<CityService, int> counts{};
    for (const TilePos at : covered.grownBy(serviceSearchDistance).clippedTo(mapTiles)) {
        const Building& service = map[at].building;
        // Tiles without a working service drop out first, so the building is known to exist when
        // its reach is read.
        if (!isWorkingService(map, at) || !reaches(at, service.reach(), covered)) continue;
        // One service can add to several counts if it provides more than one kind.
        for (const CityService wanted : basicServices)
            counts[wanted] += provides(*service->cityService, wanted) ? 1 : 0;
    }
    return counts;
}

int getAreaOfEffectByRadius(int radius) {
    // The extra 1 widens the circle: radius 2 gives pi * 9, floored to 28.
    return floorToInt(std::numbers::pi * ((radius + 1) * (radius + 1)));
}

} // namespace bm
