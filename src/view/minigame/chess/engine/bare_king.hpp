/// Endgames against a lone king, where all that counts is to promote a pawn or to drive the king to the edge.
#pragma once

#include "view/minigame/chess/engine/board.hpp"

namespace bm::chess {

/// One side has only its king, and the other either no pawns or nothing but pawns.
bool isBareKingEndgame(const Board& board);

/// The score of such an endgame for the side to move.
Score scoreBareKing(const Board& board);

/// Whether the enemy king is near enough to stop the pawn before it promotes.
bool kingCatchesPawn(const Board& board, Square pawn);

} // namespace bm::chess
