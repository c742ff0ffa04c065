/// Where plain roads, highways, ramps and tunnels meet: the part of the choice of pieces that only roads have.
#pragma once

#include "city/world/neighbour_mask.hpp"
#include "city/world/networks.hpp"

#include <optional>

namespace bm {

struct Tile;

/// Whether a road tile connects to the neighbour on that side. A highway connects to highways only.
bool roadConnects(const Tile& tile, Side side, const Tile& other);

/// The piece for a highway that connects on the sides in `mask`, with any plain roads that join it.
std::optional<Piece> chooseHighwayPiece(const CityMap& map, TilePos at, NeighbourMask mask, Pass pass);

/// The transition that a straight or a dead end turns into where a plain road and a highway meet end to end.
std::optional<Piece> chooseTransition(const CityMap& map, TilePos at);

} // namespace bm
