/// What each square is worth to each kind of piece, worked out once before a search so that the search only reads.
#pragma once

#include "view/minigame/chess/engine/board.hpp"

#include <algorithm>

namespace bm::chess {

struct SquareTables {
    PerSquare<Score> pawnSquareScores{};
    PerSquare<Score> knightSquareScores{};
    PerSquare<Score> bishopSquareScores{};
    PerSquare<Score> kingSquareScores{};
    PerSquare<Score> enemyKingZoneBonus{}; ///< For bearing on a square next to the enemy king.
    bool hasDeveloped = false; ///< The knights and bishops have left home. Stays set for the rest of the game.
};
using PositionTables = PerSide<SquareTables>;

void preparePositionTables(const Board& board, PositionTables& tables);

/// Ranks 1 to 4 by files a to d; the rest of the board mirrors it.
using QuarterBoard = int[4][4];

constexpr int mirroredEntry(const QuarterBoard& table, Square square) {
    return table[std::min(rankOf(square), lastRank - rankOf(square))][std::min(fileOf(square), FileH - fileOf(square))];
}

/// The square that the kings fight for when a pawn runs: two ranks ahead of it, or where it promotes.
constexpr Square frontSquareOf(Side side, Square pawn) {
    return pawn + forwardStep(side) * (rankFor(side, pawn) == seventhRank ? 1 : 2);
}

} // namespace bm::chess
