/// Where each piece can go from each square, as chains that spare every walk the test for the board's edge.
#pragma once

#include "view/minigame/chess/engine/pieces.hpp"

#include <array>
#include <cstdint>

namespace bm::chess {

/// The squares that one piece on one square can reach. Start at that square; every chain ends by returning to it.
struct Rays {
    /// Where to go after an empty square: along the ray, then to the next ray. For a pawn, its pushes.
    PerSquare<std::uint8_t> nextSquare{};
    /// Where to go after an occupied square: the start of the next ray. For a pawn, its captures.
    PerSquare<std::uint8_t> nextRay{};
};

/// The pieces' own codes, and one more for Black's pawns, which alone move differently from White's.
constexpr int blackPawnRayType = 7;
using RayTables = std::array<PerSquare<Rays>, blackPawnRayType + 1>;
extern const RayTables rayTables;

inline const Rays& raysOf(Piece piece, Side side, Square from) {
    return rayTables[piece == Piece::Pawn && side == Side::Black ? blackPawnRayType : codeOf(piece)][from];
}

} // namespace bm::chess
