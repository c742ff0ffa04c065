/// The ghost pieces that show how far a line could be carried on from the piece just laid.
#pragma once

#include "city/world/pieces.hpp"

#include <vector>

namespace bm {

class CityMap;

struct GuidePiece {
    TilePos at;
    Piece piece = 0;
    int step = 0; ///< 1 next to the piece that was laid.
    bool isDiagonal = false;
    bool isSpan = false; ///< It would be part of a bridge.
};

/// Line by line, each from `from` outwards. Only straights and diagonals have guides.
std::vector<GuidePiece> findGuides(const CityMap& map, Network network, Piece laid, TilePos from);

} // namespace bm
