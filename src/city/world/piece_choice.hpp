/// Which piece suits a tile, given its neighbours. This only looks; `redrawPiece` acts on the answer.
#pragma once

#include "city/world/neighbour_mask.hpp"
#include "city/world/networks.hpp"

#include <optional>

namespace bm {

/// Nothing when the tile should keep its piece: it has none, it is a bridge or a tunnel exit, it is a variant that
/// still fits, or it is a loose end outside a full pass.
std::optional<Piece> choosePiece(const CityMap& map, Network network, TilePos at, Pass pass);

/// The usual piece of railway or subway that is open on just these sides; 0 for none.
Piece plainTrackPiece(NeighbourMask mask);

} // namespace bm
