/// Which piece suits a tile, given its neighbours. This only looks; `redrawPiece` acts on the answer.
#pragma once

#include "city/world/networks.hpp"

namespace bm {

/// Nothing when the tile should keep its piece: it has none, it is a bridge or a tunnel exit, it is a variant that
/// still fits, or it is a loose end outside a full pass.
std::optional<Piece> choosePiece(const CityMap& map, Network network, TilePos at, Pass pass);

} // namespace bm
