/*
 * Scores an endgame against a lone king from distances, tables and material, without any search.
 * `isBareKingEndgame` has to hold first, because the pawn branch takes everything but the winner's
 * king for a pawn. The sums are worked out as the winner sees them, and `scoreBareKing` turns the
 * sign when the other side is to move.
 */
#include "view/minigame/chess/engine/bare_king.hpp"

#include "view/minigame/chess/engine/square_tables.hpp"

namespace bm::chess {
namespace {

constexpr int wonEndgameBonus = 500;
constexpr QuarterBoard loneKingCentralityTable = {{0, 8, 16, 24}, {8, 32, 40, 48}, {16, 40, 56, 64}, {24, 48, 64, 72}};

/// Leads the lone king to the corners that a dark-squared bishop can reach. Rank 1 comes first.
constexpr PerSquare<int> bishopKnightMateTable = {
    99, 90, 80, 70, 60, 50, 40, 40, //
    90, 80, 60, 50, 40, 30, 20, 40, //
    80, 60, 40, 30, 20, 10, 30, 50, //
    70, 50, 30, 10, 0,  20, 40, 60, //
    60, 40, 20, 0,  10, 30, 50, 70, //
    50, 30, 10, 20, 30, 40, 60, 80, //
    40, 20, 30, 40, 50, 60, 80, 90, //
    40, 40, 50, 60, 70, 80, 90, 99,
};

// A white pawn on e5 has rank 4, counted from 0. If it cannot be caught it starts at 500 + 50 * 4
// = 700; a single pawn that can be caught starts at 50 + 10 * 4 = 90.
int scorePawnRace(const Board& board, Square pawn, Square loneKing) {
    const Side winner = board.sideOn(pawn);
    const Army& army = board.army(winner);
    const int rank = rankFor(winner, pawn);
    const int base = army.nonKingPieceCount == 1 ? 50 : 120;
    const int race = kingCatchesPawn(board, pawn) ? base + 10 * rank : wonEndgameBonus + 50 * rank;
    const Square front = frontSquareOf(winner, pawn);
    return race + 8 * taxicabDistance(loneKing, front) - taxicabDistance(army.king(), front);
}

int scoreBishopKnightMate(const Board& board, const Army& army, Square loneKing) {
    int score = army.nonPawnMaterial() - 300 - taxicabDistance(army.king(), loneKing);
    for (Square square : army.squares().subspan(1)) {
        score -= kingDistance(square, loneKing);
        if (board.pieceOn(square) != Piece::Bishop) continue;
        // On a1 both are 0, so it is dark. For a light-squared bishop the files are mirrored: a
        // lone king on h1 then reads the 99 of a1.
        const bool isDark = rankOf(square) % 2 == fileOf(square) % 2;
        score += bishopKnightMateTable[isDark ? loneKing : squareAt(rankOf(loneKing), FileH - fileOf(loneKing))];
    }
    return score;
}

int scoreForWinner(const Board& board, Side winner) {
    const Army& army = board.army(winner);
    const Square loneKing = board.army(opponentOf(winner)).king();
    if (army.pawnMaterial > 0) {
        int sum = 0;
        for (Square pawn : army.squares().subspan(1)) sum += scorePawnRace(board, pawn, loneKing);
        return sum;
    }
    if (army.nonPawnMaterial() == bishopValue + knightValue) return scoreBishopKnightMate(board, army, loneKing);
    // Two bare kings end here as well, with Black as the winner in name only.
    if (army.nonPawnMaterial() <= bishopValue) return 0;
    return wonEndgameBonus + army.nonPawnMaterial() - mirroredEntry(loneKingCentralityTable, loneKing) -
           2 * kingDistance(army.king(), loneKing);
}

} // namespace

bool isBareKingEndgame(const Board& board) {
    return std::ranges::any_of(bothSides, [&](Side side) {
        const Army& other = board.army(opponentOf(side));
        return board.army(side).isBareKing() && (other.pawnMaterial == 0 || other.nonPawnMaterial() == 0);
    });
}

Score scoreBareKing(const Board& board) {
    const Side winner = board.materialLead(Side::White) > 0 ? Side::White : Side::Black;
    const int score = scoreForWinner(board, winner);
    return board.sideToMove() == winner ? score : -score;
}

bool kingCatchesPawn(const Board& board, Square pawn) {
    const Side side = board.sideOn(pawn);
    const Square king = board.army(opponentOf(side)).king();
    // With White to move, a pawn on e5 is caught from at most 3 king steps away; with Black to
    // move, from 4.
    const int rank = rankFor(side, pawn) - (board.sideToMove() == side ? 0 : 1);
    return rankFor(side, king) >= rank && kingDistance(pawn, king) < 8 - rank;
}

} // namespace bm::chess
