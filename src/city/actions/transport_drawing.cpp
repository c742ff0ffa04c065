#include "city/actions/transport_drawing.hpp"

#include "city/simulation/rebuilds.hpp"
#include "city/world/bridges.hpp"
#include "city/world/city.hpp"
#include "city/world/networks.hpp"
#include "city/world/piece_choice.hpp"

namespace bm {
namespace {

/// Whether it is the straight that the tile's bridge was built with, which takes the bridge down again.
bool liftsBridge(const Tile& tile, Network network, Piece piece) {
    const Piece span = tile.piece(network);
    for (const BridgeKind& kind : bridgeKinds) {
        for (const Side side : {Side::Up, Side::Left}) {
            if (kind.network != network || piece != kind.startedBy.along(side)) continue;
            return kind.spans.runsAlong(side, span) ||
                   (network == Network::Path && span == shortFootbridges.along(side));
        }
    }
    return false;
}

/// Whether the network's piece on the tile stands in water, and is not over or under it.
bool standsInWater(const Tile& tile, Network network) {
    return tile.isWater && network != Network::Overpass && network != Network::Subway;
}

/// An exit needs dry ground of its own, and must not open on the edge of the map.
bool hasRoomForExit(const Tile& tile, Network network, TilePos at, Side runs) {
    const bool isShared = network == Network::Road ? tile.isOverpass() || tile.isRailway() : tile.isRoad();
    return !isShared && !tile.isWater && !tile.isPath() && isOnMap(neighbour(at, opposite(runs)));
}

bool canLay(const CityMap& map, Network network, TilePos at, Piece piece) {
    if (network == Network::Subway) return true;

    const Tile& tile = map[at];
    const bool wantsRoad = network == Network::Road && tile.building && tile.building->onRoad;
    if ((map.isTileBuiltOn(at) && !wantsRoad) || tile.isTunnelExit()) return false;
    if (tile.isBridge()) return liftsBridge(tile, network, piece);
    if (const auto runs = tunnelDirection(network, piece); runs && !hasRoomForExit(tile, network, at, *runs)) {
        return false;
    }

    switch (network) {
    case Network::Road: return tile.indexRoad() == 0 || isHighway(tile.indexRoad()) == isHighway(piece);
    case Network::Railway: return !tile.isOverpass() && !doesRailwayFormAnInvalidConnection(map, at, piece);
    case Network::Overpass: return !tile.isRailway();
    default: return true;
    }
}

// translatable
std::string_view refusalOf(Network network, Piece piece) {
    if (tunnelDirection(network, piece)) return "can't build a tunnel here";
    if (network == Network::Railway) return "can't build hyperloop here";
    if (network == Network::Overpass) return "can't build overpass here";
    if (network == Network::Path) return "can't build a path here";
    return isHighway(piece) ? "can't build highway here" : "can't build a road here";
}

} // namespace

TransportDrawing::TransportDrawing(City& city, Network network, Piece piece)
    : EditSession(city, {toolFor(network), piece}), network_(network) {
    if (network == Network::Path) {
        city.traffic->stopPeople();
    } else if (network == Network::Railway) {
        city.traffic->stopTrains();
    } else if (network == Network::Subway) {
        city.traffic->disableAllAnimations();
        city.traffic->enableSubway();
    } else {
        city.traffic->stopCars();
    }
}

Piece TransportDrawing::piece() const {
    return city_.screen.uiMode.piece;
}

void TransportDrawing::choose(Piece piece) {
    city_.screen.uiMode.piece = piece;
    forgetAnchor();
    // A tunnel's guide stays while the player looks for the other exit.
    if (!tunnelDirection(network_, piece)) clearGuides();
}

void TransportDrawing::clearGuides() {
    guides_.clear();
    tunnelGuide_.clear();
}

EditSession::Anchor TransportDrawing::apply(TilePos at) {
    const auto guide = std::ranges::find(guides_, at, &GuidePiece::at);
    if (guide != guides_.end() && blockTo(at)) {
        layRun(*guide);
        clearGuides();
        return at;
    }

    clearGuides();
    if (piece() == 0 || piece() == city_.map[at].piece(network_)) {
        addPiece(city_, network_, at, piece());
        joinUp(at);
    } else if (canLay(city_.map, network_, at, piece())) {
        layPiece(at, piece());
    } else {
        refuse(at, refusalOf(network_, piece()));
    }
    return at;
}

void TransportDrawing::layPiece(TilePos at, Piece piece) {
    const Tile& tile = city_.map[at];
    const std::optional<Side> ramp = network_ == Network::Overpass ? ramps.sideOf(piece) : std::nullopt;

    // Each call toggles. A ramp or a bridge's own straight only lifts what is there; any other piece replaces it.
    const bool onlyLifts = ramp || liftsBridge(tile, network_, piece);
    if (tile.has(network_) && !onlyLifts) addPiece(city_, network_, at, piece);
    addPiece(city_, network_, at, piece);

    if (tile.has(network_) && !standsInWater(tile, network_)) {
        guides_ = findGuides(city_.map, network_, piece, at);
        tunnelGuide_ = findTunnelGuide(city_.map, network_, piece, at);
    }

    if (ramp) {
        redrawSurrounding(city_, Network::Road, at);
        city_.screen.uiMode.piece = straights.along(*ramp) + overpassOffset;
    } else {
        city_.screen.uiMode.piece = matchingExit(network_, piece).value_or(piece);
    }
    joinUp(at);
}

void TransportDrawing::joinUp(TilePos at) {
    redrawSurrounding(city_, network_, at);
    if (network_ == Network::Railway) checkTrainStations(city_);
}

void TransportDrawing::layRun(GuidePiece end) {
    const TilePos start = *anchor();
    const TileRect run = *blockTo(end.at);

    // The guides lead outwards from the anchor, which is the order that a bridge needs.
    if (!end.isDiagonal) layStraight(start, end.piece);
    for (const GuidePiece& guide : guides_) {
        if (!run.contains(guide.at)) continue;
        if (!end.isDiagonal) {
            layStraight(guide.at, guide.piece);
        } else if (!city_.map[guide.at].has(network_)) {
            addPiece(city_, network_, guide.at, guide.piece);
        }
    }

    const auto retileEnds = [&](Network network) {
        for (const TilePos at : {end.at, start}) {
            redrawPiece(city_, network, at);
            redrawSurrounding(city_, network, at);
        }
    };
    retileEnds(network_);
    if (network_ == Network::Overpass) retileEnds(Network::Road);

    joinTappedTiles();
    if (network_ == Network::Road) {
        checkRoads(city_);
    } else {
        checkNetwork(city_, network_);
    }
    city_.screen.uiMode.piece = end.piece;
}

void TransportDrawing::layStraight(TilePos at, Piece piece) {
    const Tile& tile = city_.map[at];
    if (!tile.has(network_)) {
        addPiece(city_, network_, at, piece);
    } else if (!standsInWater(tile, network_)) {
        recordMove(city_, at, {.added = true});
        city_.map.edit(at).setPiece(network_, piece);
        city_.listener->groundChanged(at);
    }
}

void TransportDrawing::joinTappedTiles() {
    if (city_.gameStats.settings.manualMode) return;
    const std::vector<Move>& moves = city_.uiMoves.entries();
    for (std::size_t i = 0; i < moves.size(); ++i) {
        const TilePos at = moves[i].at;
        const Tile& tile = city_.map[at];
        // A bridge may still lack its landing.
        if (tile.isWater && canBridge(network_)) continue;

        // A highway or an overpass could turn to a lone tile, and away from the road in which it ends.
        const bool mayTurnOthers = network_ != Network::Overpass && !isHighway(tile.piece(network_));
        if (choosePiece(city_.map, network_, at, Pass::Full) != 0) {
            redrawPiece(city_, network_, at, Pass::Full);
        } else if (mayTurnOthers) {
            joinFromAnySide(city_, network_, at);
        }
    }
}

void TransportDrawing::bringTreesBack() {
    for (const Move& move : city_.uiMoves.entries()) {
        const Tile& tile = city_.map[move.at];
        if (!move.restore.building.isTree() || move.restore.hasSurfaceTransport()) continue;
        if (tile.building || tile.hasSurfaceTransport()) continue;
        city_.map.edit(move.at).building = move.restore.building;
        city_.listener->buildingChanged(move.at);
    }
}

bool TransportDrawing::keep() {
    Counters& counters = city_.gameStats.counters;
    std::int64_t& placed = network_ == Network::Railway  ? counters.totalRailwayPlaced
                           : network_ == Network::Subway ? counters.totalSubwayPlaced
                                                         : counters.totalRoadsPlaced;
    placed += countAdded();

    joinTappedTiles();
    const bool changed = !city_.uiMoves.empty() || network_ == Network::Subway;
    if (changed) rebuildTransportation(city_);
    bringTreesBack();
    return changed;
}

void TransportDrawing::tidyUp(bool wasKept) {
    clearGuides();
    // Platforms and subway lines are marked in the tile statistics while they are drawn, which no cancel restores.
    if (!wasKept && (network_ == Network::Railway || network_ == Network::Subway)) rebuildTransportation(city_);

    if (network_ == Network::Path) {
        city_.traffic->startPeople();
    } else if (network_ == Network::Railway) {
        city_.traffic->startTrains();
    } else if (network_ == Network::Subway) {
        city_.traffic->disableSubway();
        city_.traffic->enableAllAnimations();
    } else {
        city_.traffic->startCars();
    }
}

} // namespace bm
