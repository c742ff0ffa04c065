#include "city/actions/transport_drawing.hpp"

#include "city/simulation/rebuilds.hpp"
#include "city/world/city.hpp"
#include "city/world/networks.hpp"

namespace bm {
namespace {

/// Whether it is the straight that the tile's bridge was built with, which takes the bridge down again.
bool liftsBridge(const Tile& tile, Network network, Piece piece) {
    const Piece span = tile.piece(network);
    for (const Side side : {Side::up, Side::left}) {
        const bool isStraight = piece == straights.along(side);
        if (network == Network::road && isStraight && roadSpans.runsAlong(side, span)) return true;
        if (network == Network::road && piece == highwayStraights.along(side) && highwaySpans.runsAlong(side, span)) {
            return true;
        }
        const bool isFootbridge = footbridgeSpans.runsAlong(side, span) || span == shortFootbridges.along(side);
        if (network == Network::path && isStraight && isFootbridge) return true;
    }
    return false;
}

/// An exit needs dry ground of its own, and must not open on the edge of the map.
bool hasRoomForExit(const Tile& tile, Network network, TilePos at, Side runs) {
    const bool isShared = network == Network::road ? tile.isOverpass() || tile.isRailway() : tile.isRoad();
    return !isShared && !tile.isWater && !tile.isPath() && isOnMap(neighbour(at, opposite(runs)));
}

bool canLay(const CityMap& map, Network network, TilePos at, Piece piece) {
    if (network == Network::subway) return true;

    const Tile& tile = map[at];
    const bool wantsRoad = network == Network::road && tile.building && tile.building->onRoad;
    if ((map.isTileBuiltOn(at) && !wantsRoad) || tile.isTunnelExit()) return false;
    if (tile.isBridge()) return liftsBridge(tile, network, piece);
    if (const auto runs = tunnelDirection(network, piece); runs && !hasRoomForExit(tile, network, at, *runs)) {
        return false;
    }

    switch (network) {
    case Network::road: return tile.indexRoad() == 0 || isHighway(tile.indexRoad()) == isHighway(piece);
    case Network::railway: return !tile.isOverpass() && !doesRailwayFormAnInvalidConnection(map, at, piece);
    case Network::overpass: return !tile.isRailway();
    default: return true;
    }
}

// translatable
std::string_view refusalOf(Network network, Piece piece) {
    if (tunnelDirection(network, piece)) return "can't build a tunnel here";
    if (network == Network::railway) return "can't build hyperloop here";
    if (network == Network::overpass) return "can't build overpass here";
    if (network == Network::path) return "can't build a path here";
    return isHighway(piece) ? "can't build highway here" : "can't build a road here";
}

} // namespace

TransportDrawing::TransportDrawing(City& city, Network network, Piece piece)
    : EditSession(city, {toolFor(network), piece}), network_(network) {
    if (network == Network::path) {
        city.traffic->stopPeople();
    } else if (network == Network::railway) {
        city.traffic->stopTrains();
    } else if (network == Network::subway) {
        city.traffic->disableAllAnimations();
        city.gameStats.gates.canAnimate = true;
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
    const std::optional<Side> ramp = network_ == Network::overpass ? ramps.sideOf(piece) : std::nullopt;

    // Each call toggles. A ramp or a bridge's own straight only lifts what is there; any other piece replaces it.
    const bool onlyLifts = ramp || (tile.isBridge() && network_ != Network::subway);
    if (tile.has(network_) && !onlyLifts) addPiece(city_, network_, at, piece);
    addPiece(city_, network_, at, piece);

    const bool leadsOn = !tile.isWater || network_ == Network::overpass || network_ == Network::subway;
    if (tile.has(network_) && leadsOn) {
        guides_ = findGuides(city_.map, network_, piece, at);
        tunnelGuide_ = findTunnelGuide(city_.map, network_, piece, at);
    }

    if (ramp) {
        redrawSurrounding(city_, Network::road, at);
        city_.screen.uiMode.piece = straights.along(*ramp) + overpassOffset;
    } else {
        city_.screen.uiMode.piece = matchingExit(network_, piece).value_or(piece);
    }
    joinUp(at);
}

void TransportDrawing::joinUp(TilePos at) {
    redrawSurrounding(city_, network_, at);
    if (network_ == Network::railway) checkTrainStations(city_);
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
    if (network_ == Network::overpass) retileEnds(Network::road);

    if (network_ == Network::road) {
        checkRoads(city_);
    } else {
        checkNetwork(city_, network_);
    }
    if (network_ == Network::railway) checkTrainStations(city_);
    city_.screen.uiMode.piece = end.piece;
}

void TransportDrawing::layStraight(TilePos at, Piece piece) {
    const Tile& tile = city_.map[at];
    if (!tile.has(network_)) {
        addPiece(city_, network_, at, piece);
    } else if (!tile.isWater || network_ == Network::overpass || network_ == Network::subway) {
        recordMove(city_, at, true);
        city_.map.edit(at).setPiece(network_, piece);
        city_.listener->groundChanged(at);
    }
}

bool TransportDrawing::keep() {
    Counters& counters = city_.gameStats.counters;
    std::int64_t& placed = network_ == Network::railway  ? counters.totalRailwayPlaced
                           : network_ == Network::subway ? counters.totalSubwayPlaced
                                                         : counters.totalRoadsPlaced;
    placed += countAdded();

    const bool changed = !city_.uiMoves.empty() || network_ == Network::subway;
    if (changed) rebuildTransportation(city_);
    return changed;
}

void TransportDrawing::tidyUp(bool wasKept) {
    clearGuides();
    // Platforms and subway lines are marked in the tile statistics while they are drawn, which no cancel restores.
    if (!wasKept && (network_ == Network::railway || network_ == Network::subway)) rebuildTransportation(city_);

    if (network_ == Network::path) {
        city_.traffic->startPeople();
    } else if (network_ == Network::railway) {
        city_.traffic->startTrains();
    } else if (network_ == Network::subway) {
        city_.traffic->disableSubway();
        city_.traffic->enableAllAnimations();
    } else {
        city_.traffic->startCars();
    }
}

} // namespace bm
