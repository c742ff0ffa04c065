/*
 * Lays the roads, paths, railway and subway of the metropolis straight onto the map, from the
 * blocks and fixed lines of the town plan. layNetworks is the way in, and its order matters:
 * bridges reach out to streets that are already there, highways overwrite the streets they cross,
 * flyovers look for a street on both sides, and paths leave roads alone. Most tiles first get a
 * provisional piece, so checkNetwork runs at the end, once the neighbours of each tile are in
 * place.
 */
#include "support/metropolis/networks.hpp"

#include "city/world/city.hpp"
#include "city/world/networks.hpp"
#include "support/metropolis.hpp"

namespace bm::metropolis {
namespace {

// Pieces that connect on every side, for the full passes to turn into the right ones.
constexpr Piece anyPiece = deadEnds.first;
constexpr Piece anyHighway = highwayDeadEnds.first;
constexpr Piece anyOverpass = 139;

// With streets five columns apart, this allows a road bridge at every fifteenth column.
constexpr int streetsPerBridge = 3;
constexpr int streetsPerJunction = 3;
// None is a multiple of blockPitchX, so a footbridge never shares its column with a street.
constexpr int footbridgeColumns[] = {37, 82, 98, 127};

void lay(City& city, Network network, TileRect line, Piece piece = anyPiece) {
    for (const TilePos at : line) city.map.edit(at).setPiece(network, piece);
}

void layLoop(City& city, Network network, TileRect loop) {
    for (const TilePos at : loop) {
        if (!loop.grownBy(-1).contains(at)) lay(city, network, {at, at});
    }
}

// Neighbouring blocks share the street between them, which is simply laid twice. Piece 0 then
// clears the streets inside open ground: the park in columns 106 to 119 loses columns 110 and 115
// but keeps its border at 105 and 120.
void layStreets(City& city, std::span<const Block> blocks) {
    for (const Block& block : blocks) layLoop(city, Network::Road, block.lots.grownBy(1));
    for (const TilePos at : mapTiles) {
        if (isOpenGround(at)) lay(city, Network::Road, {at, at}, 0);
    }
}

/// Lays a line along y from dry land to dry land, with a bridge wherever it meets water.
void layAcrossRiver(City& city, Network network, TileRect line, Piece onLand, Piece onWater) {
    for (const TilePos at : line) {
        if (!city.map[at].isWater) {
            lay(city, network, {at, at}, onLand);
        } else if (!city.map[at].has(network)) {
            // Water that already carries the network keeps the piece it has.
            addPiece(city, network, at, onWater);
        }
    }
}

/// From the last street before the river to the first one after it.
TileRect gapInStreet(const CityMap& map, int x) {
    // Starts on the dry bank and the first row of water, then moves each end outwards until it
    // stands on a road.
    TileRect gap{{x, riverBank(x)}, {x, riverBank(x) + 1}};
    while (isOnMap(gap.first) && !map[gap.first].isRoad()) --gap.first.y;
    while (isOnMap(gap.last) && !map[gap.last].isRoad()) ++gap.last.y;
    return gap;
}

void layBridges(City& city) {
    constexpr int spacing = streetsPerBridge * blockPitchX;
    for (int x = spacing; x < quay.first.x; x += spacing) {
        // The highway makes its own crossing in this column.
        if (x != interchange.x)
            layAcrossRiver(city, Network::Road, gapInStreet(city.map, x), anyPiece, straights.alongY);
    }
}

/// The street that crosses here goes over the highway.
void layFlyover(City& city, TilePos crossing, Side street) {
    // Both feet, two tiles from the crossing, must be street on land. Otherwise nothing is changed
    // and the street meets the highway on the level.
    for (const Side side : {street, opposite(street)}) {
        const Tile& foot = city.map[neighbour(crossing, side, 2)];
        if (!foot.isRoad() || foot.isBridge()) return;
    }
    for (const int step : {-1, 0, 1}) {
        const TilePos at = neighbour(crossing, street, step);
        lay(city, Network::Overpass, {at, at}, anyOverpass);
        // The ramps on either side give up their road, while the middle tile keeps the highway
        // beneath the overpass.
        if (step != 0) lay(city, Network::Road, {at, at}, 0);
    }
}

void layHighways(City& city) {
    const TileRect alongX{{2, interchange.y}, {quay.first.x - 3, interchange.y}};
    const TileRect alongY{{interchange.x, 2}, {interchange.x, maxTilesY - 1}};
    lay(city, Network::Road, alongX, anyHighway);
    layAcrossRiver(city, Network::Road, alongY, anyHighway, highwayStraights.alongY);

    const auto fliesOver = [](int distance, int pitch) {
        // Counted from the interchange with a pitch of 5, streets at distances 5 and 10 fly over
        // and the one at 15 joins. Distance 0, the interchange itself, never gets a flyover.
        return distance % pitch == 0 && distance / pitch % streetsPerJunction != 0;
    };
    for (const TilePos at : alongX) {
        if (fliesOver(at.x - interchange.x, blockPitchX)) layFlyover(city, at, Side::Down);
    }
    for (const TilePos at : alongY) {
        if (fliesOver(at.y - interchange.y, blockPitchY)) layFlyover(city, at, Side::Right);
    }
}

void layPaths(City& city) {
    for (const TileRect park : parks) {
        const TilePos middle{(park.first.x + park.last.x) / 2, (park.first.y + park.last.y) / 2};
        lay(city, Network::Path, {{park.first.x, middle.y}, {park.last.x, middle.y}});
        lay(city, Network::Path, {{middle.x, park.first.y}, {middle.x, park.last.y}});
        if (park.contains(centralPark)) layLoop(city, Network::Path, park.grownBy(-1));
    }

    // The promenade keeps one tile from the water.
    for (int x = 2 * blockPitchX; x < quay.first.x - blockPitchX; ++x) {
        // Covers the rows between the previous column's path and this one's, so the path stays
        // joined where the bank steps. If the bank goes from 124 to 125, this column gets rows 123
        // and 124. The braces matter: they make minmax return values, not references to
        // temporaries.
        const auto [fromY, toY] = std::minmax({riverBank(x - 1) - 1, riverBank(x) - 1});
        for (const TilePos at : TileRect{{x, fromY}, {x, toY}}) {
            if (!city.map[at].isRoad()) lay(city, Network::Path, {at, at});
        }
    }
    for (const int x : footbridgeColumns) {
        const TileRect gap = gapInStreet(city.map, x);
        // Leaves out the street tiles at both ends, which stay free of path.
        const TileRect betweenStreets{neighbour(gap.first, Side::Down), neighbour(gap.last, Side::Up)};
        layAcrossRiver(city, Network::Path, betweenStreets, anyPiece, straights.alongY);
    }
}

} // namespace

void layNetworks(City& city, std::span<const Block> blocks) {
    layStreets(city, blocks);
    layBridges(city);
    layHighways(city);
    layPaths(city);
    layLoop(city, Network::Railway, railLoop);
    layLoop(city, Network::Subway, subwayLoop);
    lay(city, Network::Subway, subwayLine);
    for (const Network network : allNetworks) checkNetwork(city, network);
}

} // namespace bm::metropolis
