// Which railway tiles are a station's platform.
#include "city/world/networks.hpp"

#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "city/world/water.hpp"

namespace bm {
namespace {

/// Whether a station covers the neighbour on this side or on the one opposite.
bool hasStationAcross(const CityMap& map, TilePos at, Side side) {
    const auto isStation = [&](Side where) {
        return isBuildingARailStation(map.getTileStats(neighbour(at, where)).occupancy.name());
    };
    return isStation(side) || isStation(opposite(side));
}

// Track along y needs a station to its left or right, and track along x one above or below. Other
// pieces, such as curves, are never platforms.
bool runsPastStation(const CityMap& map, TilePos at) {
    const Piece piece = map[at].indexRailway();
    return (platformTrackAlongY.contains(piece) && hasStationAcross(map, at, Side::Left)) ||
           (platformTrackAlongX.contains(piece) && hasStationAcross(map, at, Side::Up));
}

void buildPlatform(City& city, TilePos at) {
    Tile& tile = city.map.edit(at);
    // Has to come before the edits below, because it reads whether the tile still holds water or a
    // tree.
    if (tile.isWater || tile.building.isTree()) recordMove(city, at, {.added = tile.isWater});
    tile.isWater = false;
    removeTree(city, at);
    city.map.editTileStats(at).isStation = true;
    city.listener->groundChanged(at);
}

} // namespace

void checkTrainStations(City& city) {
    const CityMap& map = city.map;
    const bool isOwnCity = city.gameStats.gates.myMap;
    std::vector<TilePos> filledIn;
    for (const TilePos at : mapTiles) {
        TileStats& stats = city.map.editTileStats(at);
        // In the player's own city a locked tile keeps whatever flag it has.
        if (isOwnCity && stats.isLocked) continue;

        const bool isPlatform = map[at].isRailway() && runsPastStation(map, at);
        // Only a change of state is acted on, so running this again on an unchanged map notifies
        // nobody.
        if (stats.isStation && !isPlatform) {
            stats.isStation = false;
            city.listener->groundChanged(at);
        } else if (!stats.isStation && isPlatform) {
            // Must be read before buildPlatform(), which clears the water.
            if (map[at].isWater) filledIn.push_back(at);
            buildPlatform(city, at);
        }
    }
    // Waits for the end of the scan, so that all the filled tiles are land before any water is
    // redrawn.
    for (const TilePos at : filledIn) redrawWater(city, at);
}

} // namespace bm
