/// Road bridges and footbridges, which are built and removed a whole span at a time. `addPiece` calls on these.
#pragma once

#include "city/world/pieces.hpp"

namespace bm {

struct City;

struct BridgeKind {
    Network network;
    StraightPieces startedBy; ///< Laid on water, these grow into the bridge; laid on the bridge, they take it down.
    SpanPieces spans;
    TurnedPieces landings;
};

inline constexpr BridgeKind bridgeKinds[] = {
    {Network::Road, straights, roadSpans, deadEnds},
    {Network::Road, highwayStraights, highwaySpans, highwayDeadEnds},
    {Network::Path, straights, footbridgeSpans, deadEnds},
};

/// The other networks simply lie on the water, or pass over or under it.
constexpr bool canBridge(Network network) {
    return network == Network::Road || network == Network::Path;
}

/// If the piece is a straight on water that carries on from a road or path, bridges the water and lands on the far
/// shore. Returns whether it did; where the water cannot be crossed, the player is told so.
bool buildBridge(City& city, Network network, TilePos at, Piece piece);

/// Removes the span that the tile is part of, and any of the same kind that touches it end to end.
void removeBridge(City& city, Network network, TilePos at);

} // namespace bm
