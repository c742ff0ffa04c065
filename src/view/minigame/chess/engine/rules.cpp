#include "view/minigame/chess/engine/rules.hpp"

#include "view/minigame/chess/engine/move_generator.hpp"

namespace bm::chess {
namespace {

/// All that makes two positions the same one.
struct PositionKey {
    BoardLetters letters{};
    std::array<bool, 4> castlingRights{};
    Square enPassantSquare = noSquare;
    Side sideToMove = Side::White;

    bool operator==(const PositionKey&) const = default;
};

PositionKey keyOf(const Board& board) {
    PositionKey key{.letters = lettersOf(board), .sideToMove = board.sideToMove()};
    auto right = key.castlingRights.begin();
    for (Side side : bothSides) {
        for (int kingStep : {2, -2}) *right++ = board.hasCastlingRight(side, kingStartSquare[side] + kingStep);
    }
    // A double step gives a right only if a pawn can really take.
    if (board.enPassantSquare() != noSquare && std::ranges::any_of(legalMoves(board), &Move::isEnPassant)) {
        key.enPassantSquare = board.enPassantSquare();
    }
    return key;
}

} // namespace

std::vector<Move> legalMoves(Board board) {
    const Side side = board.sideToMove();
    std::vector<TreeMove> candidates;
    generateMoves(board, {}, candidates);

    std::vector<Move> legal;
    for (const Move& move : candidates) {
        board.doMove(move);
        if (!board.isKingAttacked(side)) legal.push_back(move);
        board.undoMove();
    }
    return legal;
}

bool hasMatingMaterial(const Board& board) {
    const Army& white = board.army(Side::White);
    const Army& black = board.army(Side::Black);
    return white.pawnMaterial + black.pawnMaterial > 0 ||
           white.nonPawnMaterial() + black.nonPawnMaterial() > bishopValue;
}

bool isThreefoldRepetition(Board board) {
    const PositionKey present = keyOf(board);
    // The mark starts at 1, so the position before it must be looked at too.
    const int earliest = board.fiftyMoveMark() - 1;
    int occurrences = 1;
    while (board.halfMovesPlayed() > earliest) {
        board.undoMove();
        occurrences += keyOf(board) == present;
    }
    return occurrences >= 3;
}

} // namespace bm::chess
