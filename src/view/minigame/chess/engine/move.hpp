/// A move, alone and as a candidate in the search tree.
#pragma once

#include "view/minigame/chess/engine/pieces.hpp"

#include <cstdint>

namespace bm::chess {

/// from * 256 + to; 0 is no move.
using PackedMove = std::uint16_t;

struct Move {
    Square fromSquare = 0; ///< In castling, the king's.
    Square toSquare = 0;
    Piece promotion = Piece::None;
    bool isCapture = false; ///< En passant included.
    bool isEnPassant = false;
    bool isCastling = false;
    bool isPawnThreat = false; ///< A pawn reaches its seventh rank.

    constexpr PackedMove packed() const { return static_cast<PackedMove>(fromSquare << 8 | toSquare); }
};

struct TreeMove : Move {
    Score score = 0;            ///< A guess for ordering, until the search replaces it with its verdict.
    PackedMove bestReply = 0;   ///< From the last search of this move.
    bool hasExactScore = false; ///< A mate or a draw: searching again would tell nothing new.
};

} // namespace bm::chess
