/*
 * Checks the move rules against known counts, and the tests for mating material and for valid
 * diagrams against small examples. The counts come from walking the whole tree of moves on a
 * single board, so they test doing and undoing moves as much as listing them.
 */
#include "view/minigame/chess/engine/rules.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

namespace bm::chess {
namespace {

// The depth must be at least 1. The last level counts the list without playing it, so the start
// gives 20 at depth 1 and 20 times 20 at depth 2. A position without moves adds nothing, and the
// board ends as it began.
long countSequences(Board& board, int depth) {
    const std::vector<Move> moves = legalMoves(board);
    if (depth == 1) return static_cast<long>(moves.size());
    long count = 0;
    for (const Move& move : moves) {
        board.doMove(move);
        count += countSequences(board, depth - 1);
        board.undoMove();
    }
    return count;
}

TEST(ChessRules, CountsTheKnownNumbersOfMoveSequences) {
    const struct {
        std::string_view diagram;
        std::vector<long> counts;
    } cases[] = {
        {startPosition, {20, 400, 8902, 197281}},
        {"r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R", {48, 2039, 97862, 4085603}},
        {"8/2p5/3p4/KP5r/1R3p1k/8/4P1P1/8", {14, 191, 2812, 43238}},
        {"r3k2r/Pppp1ppp/1b3nbN/nP6/BBP1P3/q4N2/Pp1P2PP/R2Q1RK1", {6, 264, 9467, 422333}},
    };
    for (const auto& [diagram, counts] : cases) {
        SCOPED_TRACE(diagram);
        Board board(diagram);
        int depth = 0;
        for (long count : counts) EXPECT_EQ(countSequences(board, ++depth), count);

        // Running sums such as the material could drift while the counts stay right, so they are
        // compared with a fresh board.
        const Board untouched(diagram);
        EXPECT_EQ(lettersOf(board), lettersOf(untouched));
        for (Side side : bothSides) {
            EXPECT_EQ(board.army(side).totalMaterial, untouched.army(side).totalMaterial);
            EXPECT_EQ(board.army(side).pawnMaterial, untouched.army(side).pawnMaterial);
            EXPECT_EQ(board.army(side).pawnsPerFile, untouched.army(side).pawnsPerFile);
        }
    }
}

TEST(ChessRules, OneMinorPieceCannotMate) {
    for (auto diagram : {"k7/8/8/8/8/8/8/K7", "k7/8/8/8/8/8/8/KB6", "kn6/8/8/8/8/8/8/K7"}) {
        EXPECT_FALSE(hasMatingMaterial(Board(diagram))) << diagram;
    }
    // A knight each is enough, since mate is then possible, even if it cannot be forced.
    for (auto diagram : {"k7/p7/8/8/8/8/8/K7", "k7/8/8/8/8/8/8/KR6", "kn6/8/8/8/8/8/8/KN6"}) {
        EXPECT_TRUE(hasMatingMaterial(Board(diagram))) << diagram;
    }
}

TEST(ChessRules, RefusesADiagramThatIsNoPosition) {
    // In turn: nothing at all, no black king, a row of nine squares, an unknown letter, and a pawn
    // on the last rank.
    for (auto diagram : {"", "8/8/8/8/8/8/8/K7", "k7/8/8/8/8/8/8/K7R", "k7/8/8/8/8/8/8/KX6", "kP6/8/8/8/8/8/8/K7"}) {
        EXPECT_THROW(Board{diagram}, std::invalid_argument) << diagram;
    }
}

} // namespace
} // namespace bm::chess
