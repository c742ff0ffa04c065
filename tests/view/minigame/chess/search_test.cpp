/*
 * Checks the evaluation of still positions first, then the search that ranks moves by it. The
 * helpers take a board, run the search under a clock that stands still, and look moves up by names
 * such as "e2e4". Scores are seen from the side to move, so a mirrored position with the other
 * side to move must score the same. The last test alone lets time pass, to see the search stop.
 */
#include "view/minigame/chess/engine/search.hpp"

#include "view/minigame/chess/engine/bare_king.hpp"
#include "view/minigame/chess/engine/evaluation.hpp"
#include "view/minigame/chess/engine/stage_weights.hpp"

#include <gtest/gtest.h>

#include <initializer_list>
#include <utility>

namespace bm::chess {
namespace {

constexpr std::string_view middleGame = "r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R";

// The best move comes first. The clock stays at 0, so the time limit cannot cut the search short
// and the result does not depend on the machine.
std::vector<TreeMove> rankMoves(Board board) {
    return Search(board, [] { return 0.0; }).searchRoot();
}
// Leaves the promotion out, so moves that differ only in that share a name.
std::string nameOf(const Move& move) {
    return squareName(move.fromSquare) + squareName(move.toSquare);
}

Score scoreOf(const Board& board, std::string_view moveName) {
    const std::vector<TreeMove> moves = rankMoves(board);
    // If no move has that name, the index equals the size and `at` throws.
    return moves.at(std::ranges::find(moves, moveName, nameOf) - moves.begin()).score;
}

void play(Board& board, std::initializer_list<std::string_view> quietMoves) {
    for (auto name : quietMoves) board.playMove({*squareNamed(name.substr(0, 2)), *squareNamed(name.substr(2))});
}

// The tables are filled for this very position before the scoring reads them.
Score evaluate(Board board) {
    PositionTables tables;
    preparePositionTables(board, tables);
    return scorePosition(board, tables, buildAttackMaps(board)).score;
}

TEST(ChessEvaluation, FavoursNeitherColour) {
    // Both armies stand alike here, so all but these 10 points cancel out.
    EXPECT_NEAR(evaluate(Board()), 10, 1e-9);
    EXPECT_NEAR(evaluate(Board(middleGame)),
                evaluate(Board("r3k2r/pppbbppp/2n2q1P/1P2p3/3pn3/BN2PNP1/P1PPQPB1/R3K2R", Side::Black)), 1e-9);
    EXPECT_NEAR(evaluate(Board("8/2p5/3p4/KP5r/1R3p1k/8/4P1P1/8")),
                evaluate(Board("8/4p1p1/8/1r3P1K/kp5R/3P4/2P5/8", Side::Black)), 1e-9);
}

TEST(ChessEvaluation, TheStageFollowsTheMaterial) {
    EXPECT_EQ(StageWeights(Board()).kingSafetyWeight, 16);
    EXPECT_EQ(StageWeights(4000).gameStage, 5);
    EXPECT_EQ(StageWeights(4000).lateGameStage, 0);
    // About 2.73: this stage is not rounded to a whole number.
    EXPECT_EQ(StageWeights(3000).lateGameStage, 600 / 220.0);
    EXPECT_EQ(StageWeights(1399).gameStage, 10);
}

TEST(ChessEvaluation, ScoresEndgamesAgainstALoneKing) {
    const std::pair<std::string_view, Score> cases[] = {
        {"k7/8/1K6/8/8/8/8/7R", 500 + 550 - 0 - 4},        {"k7/8/1K6/8/8/8/8/6N1", 0},
        {"8/8/P7/8/8/8/8/K6k", 500 + 50 * 5 + 8 * 14 - 7}, {"7k/8/8/8/8/8/8/KNB5", 405 + 99 - 14 - 7 - 7},
        {"7k/8/8/8/8/8/8/KBN5", 405 + 40 - 14 - 7 - 7},
    };
    for (const auto& [diagram, score] : cases) {
        EXPECT_EQ(scoreBareKing(Board(diagram)), score) << diagram;
        // The same pieces with Black to move, so the sign turns.
        EXPECT_EQ(scoreBareKing(Board(diagram, Side::Black)), -score) << diagram;
    }
    // Black has a lone king here too, yet with a queen and a pawn against it the position is not
    // handled this way.
    EXPECT_FALSE(isBareKingEndgame(Board("Q7/8/8/7k/8/8/P7/K7")));
}

TEST(ChessSearch, FindsTactics) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"r3k3/pp3ppp/8/3N4/8/8/PP3PPP/6K1", "d5c7"},                // a fork
        {"2r3k1/5ppp/8/8/8/8/2R2PPP/2R3K1", "c2c8"},                 // the back rank
        {"r1b2k1r/ppp1bppp/8/1B1Q4/5q2/2P5/PPP2PPP/R3R1K1", "d5d8"}, // a queen given for mate in two
    };
    for (const auto& [diagram, best] : cases) EXPECT_EQ(nameOf(rankMoves(Board(diagram)).front()), best) << diagram;
}

TEST(ChessSearch, TellsMateFromStalemate) {
    EXPECT_EQ(rankMoves(Board("kb6/p1K5/P7/8/8/8/8/8", Side::White)).back().score, -9999);
    // Mate by the move itself scores 9998, while the stalemate in the next line scores 0.
    EXPECT_EQ(scoreOf(Board("k7/8/1K6/8/8/8/8/2Q5"), "c1c8"), 9998);
    EXPECT_EQ(scoreOf(Board("k7/8/8/1Q6/8/8/8/7K"), "b5b6"), 0);
    EXPECT_EQ(scoreOf(Board("k1K4R/p7/8/8/8/8/8/8"), "c8c7"), 9998) << "the king uncovers the mate";
}

TEST(ChessSearch, MateOutranksTheFiftyMoveRule) {
    Board board("7k/8/6K1/8/8/8/8/R7");
    // This makes 104 half moves without a capture or a pawn move, past the hundred of the rule,
    // and ends where it began.
    for (int i = 0; i < 26; ++i) play(board, {"a1b1", "h8g8", "b1a1", "g8h8"});
    EXPECT_EQ(scoreOf(board, "a1a8"), 9998);
}

TEST(ChessSearch, ShunsRepeatingItselfInTheOpening) {
    Board board;
    play(board, {"e2e3", "e7e6", "g1f3", "g8f6", "f3g1"});
    // Going back to g8 repeats the position after e7e6 for the second time only, so this is a
    // penalty and not yet a draw.
    EXPECT_NEAR(scoreOf(board, "f6g8"), -50, 3);
}

TEST(ChessSearch, StopsAtTheFirstLookAtTheClockPastItsLimit) {
    Board board(middleGame);
    double now = 0;
    const auto moves = Search(board, [&] { return now += 0.25; }).searchRoot();
    // The first reading, 0.25, starts the count. A reading exactly at the limit still lets the
    // search go on, the next one ends it, and the clock is not read again.
    EXPECT_EQ(now, 0.25 + searchLimitSeconds + 0.25);
    // Every legal move is still in the list, and the board is put back, although the search broke
    // off midway.
    EXPECT_EQ(moves.size(), 48u);
    EXPECT_EQ(lettersOf(board), lettersOf(Board(middleGame)));
}

} // namespace
} // namespace bm::chess
