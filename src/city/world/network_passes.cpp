// The full passes over each network. They work in place, column by column, and the order shows in the result.
#include "city/world/networks.hpp"

#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

template <class Visit>
void forEachTileOf(const City& city, Network network, const Visit& visit) {
    for (const TilePos at : mapTiles) {
        if (city.map[at].has(network)) visit(at);
    }
}

void retileAll(City& city, Network network) {
    forEachTileOf(city, network, [&](TilePos at) { redrawPiece(city, network, at, Pass::Full); });
}

/// Takes a second look around the tiles of the session, and around those that this itself adds to them.
void retileAroundMoves(City& city, Network network) {
    const std::vector<Move>& moves = city.uiMoves.entries();
    // Twice, as a tile can turn towards a dead end that has had its look, and must now open too.
    for (int round = 0; round < 2; ++round) {
        for (std::size_t i = 0; i < moves.size(); ++i) redrawSurrounding(city, network, moves[i].at, Pass::Full);
    }
}

/// Writes a piece whatever the mode.
void forcePiece(City& city, Network network, TilePos at, Piece piece, MoveNote note) {
    recordMove(city, at, note);
    if (piece > 0 && !city.map[at].has(network)) removeTree(city, at);
    city.map.edit(at).setPiece(network, piece);
    city.listener->groundChanged(at);
}

/// Whether the land is owned does not matter to a stub.
bool hasRoomFor(const CityMap& map, Network network, TilePos at) {
    const Tile& tile = map[at];
    return !map.isTileBuiltOn(at) && !tile.has(network) && !tile.isOverpassExit() && !tile.isTunnelExit();
}

/// Lays a short straight on the given side of a bridge end or tunnel exit, if there is free land for it.
bool layStub(City& city, Network network, TilePos from, Side side, StraightPieces stubs = straights) {
    const TilePos at = neighbour(from, side);
    if (!isOnMap(at) || city.map[at].isWater || !hasRoomFor(city.map, network, at)) return false;
    forcePiece(city, network, at, stubs.along(side), {.added = true});
    redrawSurrounding(city, network, at);
    return true;
}

void mendBridgeEnd(City& city, Network network, TilePos at, SpanPieces spans, StraightPieces stubs) {
    for (const Side side : allSides) {
        if (city.map[at].piece(network) == spans.endTowards(side)) layStub(city, network, at, side, stubs);
    }
}

/// Laying both stubs needs a shore on both sides.
void mendShortFootbridge(City& city, TilePos at) {
    for (const Side side : {Side::Up, Side::Left}) {
        if (city.map[at].indexPath() != shortFootbridges.along(side)) continue;
        if (!isOnMap(neighbour(at, side)) || !isOnMap(neighbour(at, opposite(side)))) return;
        layStub(city, Network::Path, at, side);
        layStub(city, Network::Path, at, opposite(side));
        return;
    }
}

bool roadLeadsOn(const Tile& ahead, Side side) {
    if (ahead.isBridge() && ahead.indexRoad() != roadSpans.endTowards(opposite(side))) return false;
    return ahead.isRoad() || ahead.indexOverpass() == ramps.towards(side);
}

bool highwayLeadsOn(const Tile& ahead, Side side) {
    if (ahead.isBridge() && ahead.indexRoad() != highwaySpans.endTowards(opposite(side))) return false;
    return isHighway(ahead.indexRoad()) || (ahead.isOverpass() && !ahead.isRoad());
}

bool railwayLeadsOn(const Tile& ahead, Side) {
    return ahead.isRailway();
}

struct TunnelKind {
    Network network;
    TurnedPieces exits;
    StraightPieces stubs;
    /// Whether traffic that comes out towards that side can carry on over the tile ahead.
    bool (*leadsOn)(const Tile& ahead, Side side);
};

constexpr TunnelKind roadTunnels{Network::Road, roadExits, straights, roadLeadsOn};
constexpr TunnelKind highwayTunnels{Network::Road, highwayExits, highwayStraights, highwayLeadsOn};
constexpr TunnelKind railwayTunnels{Network::Railway, railwayExits, straights, railwayLeadsOn};

void mendTunnelExit(City& city, TilePos at, const TunnelKind& kind) {
    const auto side = kind.exits.sideOf(city.map[at].piece(kind.network));
    if (!side || !isOnMap(neighbour(at, *side)) || layStub(city, kind.network, at, *side, kind.stubs)) return;

    const Tile& ahead = city.map[neighbour(at, *side)];
    const bool facesAway = ahead.isTunnelExit() && ahead.piece(kind.network) != kind.exits.towards(opposite(*side));
    if (facesAway || !kind.leadsOn(ahead, *side)) forcePiece(city, kind.network, at, 0, {.added = false});
}

/// Unlike a stub, this road is laid on water too.
void layRoadAtRampFoot(City& city, TilePos at, Side along) {
    if (hasRoomFor(city.map, Network::Road, at)) {
        forcePiece(city, Network::Road, at, straights.along(along), {.added = true});
    } else if (highwayDeadEnds.contains(city.map[at].indexRoad())) {
        forcePiece(city, Network::Road, at, straights.along(along), {.added = false});
    }
    redrawPiece(city, Network::Road, at, Pass::Full);
}

void mendRamp(City& city, TilePos at) {
    const auto raisedSide = ramps.sideOf(city.map[at].indexOverpass());
    if (!raisedSide) return;
    const Side footSide = opposite(*raisedSide);

    if (!isOnMap(neighbour(at, footSide))) {
        // It would come down beyond the map, so it comes down a tile sooner.
        forcePiece(city, Network::Overpass, at, 0, {.added = true});
        redrawSurrounding(city, Network::Overpass, at, Pass::Full);
        layRoadAtRampFoot(city, at, footSide);
        return;
    }
    layRoadAtRampFoot(city, neighbour(at, footSide), footSide);

    const Piece underneath = city.map[at].indexRoad();
    if (underneath == deadEnds.towards(footSide) || underneath == highwayDeadEnds.towards(footSide)) {
        forcePiece(city, Network::Road, at, 0, {.added = true});
    }
}

} // namespace

void checkRoads(City& city) {
    forEachTileOf(city, Network::Road, [&](TilePos at) {
        mendTunnelExit(city, at, roadTunnels);
        mendTunnelExit(city, at, highwayTunnels);
        if (!city.map[at].isBridgeExit()) return;
        mendBridgeEnd(city, Network::Road, at, roadSpans, straights);
        mendBridgeEnd(city, Network::Road, at, highwaySpans, highwayStraights);
    });
    retileAll(city, Network::Road);
    retileAroundMoves(city, Network::Road);
}

void checkPaths(City& city) {
    forEachTileOf(city, Network::Path, [&](TilePos at) {
        if (!city.map[at].isBridgeExit()) return;
        mendBridgeEnd(city, Network::Path, at, footbridgeSpans, straights);
        mendShortFootbridge(city, at);
    });
    retileAll(city, Network::Path);
    retileAroundMoves(city, Network::Path);
}

void checkRailway(City& city) {
    forEachTileOf(city, Network::Railway, [&](TilePos at) { mendTunnelExit(city, at, railwayTunnels); });
    retileAll(city, Network::Railway);
    retileAroundMoves(city, Network::Railway);
}

void checkOverpass(City& city) {
    retileAll(city, Network::Overpass);
    forEachTileOf(city, Network::Overpass, [&](TilePos at) { mendRamp(city, at); });
}

void checkSubway(City& city) {
    retileAll(city, Network::Subway);
    retileAroundMoves(city, Network::Subway);
}

void checkNetwork(City& city, Network network) {
    switch (network) {
    case Network::Path: return checkPaths(city);
    case Network::Railway: checkRailway(city); return checkTrainStations(city);
    case Network::Subway: return checkSubway(city);
    default: checkOverpass(city); return checkRoads(city);
    }
}

} // namespace bm
