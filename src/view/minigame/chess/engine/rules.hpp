/// What the laws of chess say about a position: which moves are legal, and when a game is drawn.
#pragma once

#include "view/minigame/chess/engine/board.hpp"

#include <vector>

namespace bm::chess {

/// Every move that the side to move may make. A promotion is listed once for each piece, the queen first.
std::vector<Move> legalMoves(Board board);

/// False when the kings are alone, or have one knight or bishop between them.
bool hasMatingMaterial(const Board& board);

/// Whether the same pieces, side to move, castling rights and en passant right stand for the third time.
bool isThreefoldRepetition(Board board);

} // namespace bm::chess
