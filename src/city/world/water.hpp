/// Water and its shores. A shore piece is never stored: it follows from the eight tiles around.
#pragma once

#include "city/world/pieces.hpp"

#include <array>
#include <cstddef>
#include <cstdint>

namespace bm {

struct City;
class CityMap;

/// The frame of a ground sheet that shows dry land. No water tile gets it.
inline constexpr Piece landPiece = 32;

/// The eight neighbours, in the order of their bits in `shorePiece`'s argument.
inline constexpr std::array<TilePos, 8> shoreNeighbours{
    {{0, -1}, {1, 0}, {0, 1}, {-1, 0}, {-1, -1}, {1, -1}, {1, 1}, {-1, 1}}};

/// The piece, 0 to 48, of a water tile that has land on these of its `shoreNeighbours`. 0 is open water.
Piece shorePiece(std::uint8_t landNeighbours);

/// The shore piece on any grid, such as a preview's. `isWater` takes a `TilePos`.
template <class IsWater>
Piece shorePieceAt(TilePos at, const IsWater& isWater) {
    unsigned land = 0;
    for (std::size_t i = 0; i < shoreNeighbours.size(); ++i) land |= isWater(at + shoreNeighbours[i]) ? 0 : 1U << i;
    return shorePiece(static_cast<std::uint8_t>(land));
}

/// The shore piece of a tile; 0 on land and off the map.
Piece getWaterTileIndex(const CityMap& map, TilePos at);

enum class Redraw { Now, Later };

/// Turns land into water, drowning a tree, or water into land. Returns whether the tile is water now.
bool addWater(City& city, TilePos at, Redraw redraw = Redraw::Now);

/// Records the water tiles in the 3 x 3 block around a changed tile and has their shores redrawn.
/// Nothing happens while the map is still being made.
void redrawWater(City& city, TilePos at);

} // namespace bm
