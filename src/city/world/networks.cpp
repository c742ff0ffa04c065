#include "city/world/networks.hpp"

#include "city/world/bridges.hpp"
#include "city/world/city.hpp"
#include "city/world/edge_trees.hpp"
#include "city/world/piece_choice.hpp"
#include "city/world/road_junctions.hpp"

namespace bm {
namespace {

/// Writes a piece on a tile that has been recorded already.
void changePiece(City& city, Network network, TilePos at, Piece piece) {
    city.map.edit(at).setPiece(network, piece);
    if (network == Network::Subway) {
        city.listener->subwayChanged(at);
    } else {
        city.listener->groundChanged(at);
    }
}

/// Likewise, and a tree on the tile follows.
void turnPiece(City& city, Network network, TilePos at, Piece piece) {
    changePiece(city, network, at, piece);
    if (network != Network::Subway) refitTree(city, at);
}

/// Lays a piece that is not a bridge, or with 0 takes one off.
void setPlainPiece(City& city, Network network, TilePos at, Piece piece) {
    const bool laying = piece > 0;
    addMoveToCache(city, at, {.added = laying});

    TileStats& stats = city.map.editTileStats(at);
    if (network == Network::Subway) stats.transport.subwayTile = piece;
    if (network == Network::Railway && !laying) stats.isStation = false;
    if (canBridge(network)) city.map.edit(at).indexBridge = 0;

    changePiece(city, network, at, piece);
    if (laying && network != Network::Subway) refitTree(city, at);
    city.feedback->play(Sound::Place);
}

/// Neighbours in line with the tile go first, so that a line being drawn carries on before it branches.
std::array<Side, 4> visitingOrder(Network network, Piece piece) {
    const auto axis = axisOf(network == Network::Overpass ? piece - overpassOffset : piece);
    if (!axis) return allSides;
    return isAlongY(*axis) ? std::array{Side::Up, Side::Down, Side::Left, Side::Right}
                           : std::array{Side::Left, Side::Right, Side::Up, Side::Down};
}

/// A transition is not a matter of taste, so it is made in manual mode too.
void joinRoadAndHighway(City& city, TilePos at, Pass pass) {
    const auto transition = chooseTransition(city.map, at);
    if (!transition) return;
    recordMove(city, at, {.added = false});
    changePiece(city, Network::Road, at, *transition);
    redrawSurrounding(city, Network::Road, at, pass);
}

} // namespace

bool addPiece(City& city, Network network, TilePos at, Piece piece) {
    const Tile& tile = city.map[at];
    if (!isOnMap(at) || (network == Network::Subway && tile.building.hasSubway())) return false;

    if (!tile.has(network)) {
        const bool bridged = canBridge(network) && buildBridge(city, network, at, piece);
        if (!bridged && piece > 0) setPlainPiece(city, network, at, piece);
    } else if (canBridge(network) && tile.isBridge()) {
        removeBridge(city, network, at);
    } else {
        setPlainPiece(city, network, at, 0);
    }
    return true;
}

std::optional<Piece> redrawPiece(City& city, Network network, TilePos at, Pass pass) {
    const auto chosen = choosePiece(city.map, network, at, pass);
    if (chosen && *chosen != city.map[at].piece(network) && !city.gameStats.settings.manualMode) {
        recordMove(city, at, {.added = true});
        turnPiece(city, network, at, *chosen);
    }
    return chosen;
}

void redrawSurrounding(City& city, Network network, TilePos at, Pass pass) {
    const auto order = visitingOrder(network, city.map[at].piece(network));
    // Twice, so that a neighbour's change can reach those visited before it.
    for (int round = 0; round < 2; ++round) {
        for (const Side side : order) {
            const TilePos other = neighbour(at, side);
            if (city.map[other].has(network)) redrawPiece(city, network, other, pass);
        }
    }
    if (network == Network::Road) joinRoadAndHighway(city, at, pass);
}

void joinFromAnySide(City& city, Network network, TilePos at) {
    turnPiece(city, network, at, deadEnds.first);
    redrawSurrounding(city, network, at);
}

} // namespace bm
