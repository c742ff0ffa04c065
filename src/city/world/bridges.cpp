#include "city/world/bridges.hpp"

#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "city/world/networks.hpp"

#include <span>

namespace bm {
namespace {

/// A decorated bridge repeats every `period` tiles. Its frames follow the `base` frames of the shorter ones.
struct SpanArt {
    int period;
    int base;
};

// The first period that divides a span's length is taken; if none does, the span stays bare.
constexpr SpanArt roadArt[] = {{9, 30}, {8, 22}, {7, 15}, {6, 9}, {5, 4}, {4, 0}};
constexpr SpanArt footbridgeArt[] = {{5, 9}, {4, 5}, {3, 2}, {2, 0}};

/// A bare span's `indexBridge` is numbered as its pieces are.
constexpr SpanPieces bareSpans{1};

/// The two ways along each axis, the one towards the larger coordinate first.
constexpr Side axes[] = {Side::Down, Side::Right};

/// The water between a road's or path's end and the far shore.
struct Crossing {
    TilePos start;
    Side heading;
    int length = 0;
    bool reachesShore = false;

    TilePos tile(int steps) const { return neighbour(start, heading, steps); }
    TilePos nearLanding() const { return tile(-1); }
    TilePos farLanding() const { return tile(length); }
};

bool isOnTheGround(const Tile& tile, Network network) {
    return tile.has(network) && !tile.isBridge();
}

/// Away from the road or path that the bridge would carry on. Between two roads there is no telling which.
std::optional<Side> headingFrom(const CityMap& map, Network network, TilePos at, Side forward) {
    const TileRect shores = network == Network::Path ? mapTiles.grownBy(-1) : mapTiles;
    const auto comesFrom = [&](Side side) {
        return shores.contains(neighbour(at, side)) && isOnTheGround(map[neighbour(at, side)], network);
    };
    const bool ahead = comesFrom(forward);
    if (comesFrom(opposite(forward))) return ahead && network == Network::Road ? std::nullopt : std::optional(forward);
    return ahead ? std::optional(opposite(forward)) : std::nullopt;
}

Crossing survey(const CityMap& map, Network network, TilePos start, Side heading) {
    for (Crossing crossing{start, heading};; ++crossing.length) {
        const TilePos at = crossing.tile(crossing.length);
        crossing.reachesShore = !map[at].isWater || isOnTheGround(map[at], network);
        const bool blocked = map[at].hasSurfaceTransport() || map.isTileLocked(at) || map.isTileBuiltOn(at);
        if (crossing.reachesShore || blocked || !isOnMap(neighbour(at, heading))) return crossing;
    }
}

/// Puts one tile of a bridge in place, or with piece 0 takes it away.
void setDeck(City& city, Network network, TilePos at, Piece piece, int indexBridge) {
    Tile& tile = city.map.edit(at);
    tile.setPiece(network, piece);
    tile.indexBridge = static_cast<std::uint8_t>(indexBridge);
    city.listener->groundChanged(at);
    city.feedback->play(Sound::Place);
}

void layDeck(City& city, Network network, TilePos at, Piece piece, int indexBridge) {
    recordMove(city, at, {.added = true});
    removeTree(city, at);
    setDeck(city, network, at, piece, indexBridge);
}

/// `position` counts from the end with the larger coordinate.
Piece pieceAt(SpanPieces pieces, Side forward, int position, int length) {
    if (position == 0) return pieces.endTowards(forward);
    return position == length - 1 ? pieces.endTowards(opposite(forward)) : pieces.middle(forward);
}

int indexBridgeAt(const BridgeKind& kind, Side forward, int position, int length) {
    const auto styles = kind.network == Network::Path ? std::span<const SpanArt>(footbridgeArt) : roadArt;
    for (const SpanArt& art : styles) {
        if (length % art.period == 0) return firstSpanArt + art.base + position % art.period;
    }
    return pieceAt(bareSpans, forward, position, length);
}

void laySpan(City& city, const BridgeKind& kind, const Crossing& crossing, Side forward) {
    const int length = crossing.length;
    for (int position = 0; position < length; ++position) {
        const TilePos at = crossing.tile(crossing.heading == forward ? length - 1 - position : position);
        layDeck(city, kind.network, at, pieceAt(kind.spans, forward, position, length),
                indexBridgeAt(kind, forward, position, length));
    }
}

void joinLanding(City& city, Network network, TilePos at) {
    redrawSurrounding(city, network, at);
    redrawPiece(city, network, at, Pass::Full);
}

void landOnFarShore(City& city, const BridgeKind& kind, const Crossing& crossing) {
    const TilePos at = crossing.farLanding();
    const Tile& tile = city.map[at];
    if (tile.has(kind.network) || city.map.isTileLocked(at) || city.map.isTileBuiltOn(at) || tile.isOverpassExit() ||
        tile.isTunnelExit()) {
        redrawPiece(city, kind.network, at, Pass::Full);
        return;
    }
    const Piece landing = city.gameStats.settings.manualMode ? kind.startedBy.along(crossing.heading)
                                                             : kind.landings.towards(opposite(crossing.heading));
    layDeck(city, kind.network, at, landing, 0);
    joinLanding(city, kind.network, at);
}

bool bridgeAlong(City& city, const BridgeKind& kind, TilePos at, Side forward) {
    const auto heading = headingFrom(city.map, kind.network, at, forward);
    if (!heading) return false;

    const Crossing crossing = survey(city.map, kind.network, at, *heading);
    if (crossing.reachesShore && crossing.length >= 2) {
        laySpan(city, kind, crossing, forward);
        joinLanding(city, kind.network, crossing.nearLanding());
        landOnFarShore(city, kind, crossing);
        return true;
    }
    if (crossing.reachesShore && crossing.length == 1 && kind.network == Network::Path) {
        layDeck(city, kind.network, at, shortFootbridges.along(forward), 0);
        return true;
    }
    if (crossing.length > 0) city.feedback->animateText(at, city.language.translate("can't build a bridge here"));
    return false;
}

void demolish(City& city, const BridgeKind& kind, TilePos at, Side heading) {
    for (; kind.spans.runsAlong(heading, city.map[at].piece(kind.network)); at = neighbour(at, heading)) {
        addMoveToCache(city, at, {.added = false});
        if (city.map[at].indexBridge >= firstSpanArt) city.listener->animate(at, TileEffect::Destroy, 0);
        setDeck(city, kind.network, at, 0, 0);
    }
    redrawPiece(city, kind.network, at, Pass::Full);
}

} // namespace

bool buildBridge(City& city, Network network, TilePos at, Piece piece) {
    for (const BridgeKind& kind : bridgeKinds) {
        for (const Side forward : axes) {
            if (kind.network != network || kind.startedBy.along(forward) != piece) continue;
            return bridgeAlong(city, kind, at, forward);
        }
    }
    return false;
}

void removeBridge(City& city, Network network, TilePos at) {
    const Piece piece = city.map[at].piece(network);
    for (const BridgeKind& kind : bridgeKinds) {
        for (const Side forward : axes) {
            if (kind.network != network || !kind.spans.runsAlong(forward, piece)) continue;
            demolish(city, kind, at, forward);
            demolish(city, kind, neighbour(at, opposite(forward)), opposite(forward));
        }
    }
}

} // namespace bm
