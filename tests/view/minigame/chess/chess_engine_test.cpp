/*
 * Plays scripted and random games through the engine's public calls, and checks the reports,
 * drawings and boards that come back. The fixture is itself the engine's listener, and hands it a
 * clock, random numbers and timers that the test controls, so nothing waits for real time. Moves
 * are reported as text at once, while their redraws stay queued until `runTimers`. `start` must
 * come first in a test: it gives the engine its board and clears the last game's reports and
 * result, though not its drawings or timers.
 */
#include "view/minigame/chess/engine/chess_engine.hpp"

#include "view/minigame/chess/engine/rules.hpp"

#include <gmock/gmock.h>

#include <initializer_list>
#include <random>
#include <utility>

namespace bm::chess {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ChessGame : public testing::Test, public ChessListener {
public:
    void drawPieces(const BoardLetters& board) override { drawn.push_back(board); }
    void updateMoveList(const std::string& text, const std::string&, const std::string&) override {
        reports.push_back(text);
        // Lets a test tell whether a redraw was already queued when the move was reported.
        timersAtLastMove = timers.size();
    }
    void updateGameState(const std::string& state) override {
        reports.push_back(state);
        // A check does not end the game, so `result` stays empty until a state that does, and the
        // random games run until then.
        if (state != "check") result = state;
    }

    void start(std::string_view diagram = startPosition, Side side = Side::White, Difficulty level = Difficulty::Hard) {
        reports.clear();
        result.clear();
        engine.initGame(level, Board(diagram, side));
    }

    /// Moves are written like "e2e4" or "a7a8N".
    void enter(std::initializer_list<std::string_view> moves) {
        // For "e2e4" the last part is empty, as `substr` may start right at the end; "a7a8N" gives
        // "N". A text of fewer than four characters would throw.
        for (auto move : moves)
            ASSERT_TRUE(engine.enterMove(move.substr(0, 2), move.substr(2, 2), move.substr(4))) << move;
    }

    void enter(const Move& move) {
        ASSERT_TRUE(engine.enterMove(squareName(move.fromSquare), squareName(move.toSquare),
                                     std::string{letterOf(move.promotion)}));
    }

    void runTimers() {
        // The list is emptied before the actions run, so one that sets a new timer cannot disturb
        // the loop, and its timer waits for the next call.
        for (const auto& action : std::exchange(timers, {})) action();
    }

    // Both ends are included: 3 to 5 takes the remainder by 3, so 0, 1 or 2 is added to 3. The
    // standard fixes the numbers of `mt19937`, so a seed gives the same picks with any library.
    int randomBetween(int lowest, int highest) { return lowest + static_cast<int>(random() % (highest - lowest + 1)); }
    // The list must not be empty, for a remainder by zero is undefined.
    Move anyOf(const std::vector<Move>& moves) { return moves.at(random() % moves.size()); }

    void playAgainstRandomMover() {
        while (result.empty()) {
            ASSERT_NO_FATAL_FAILURE(enter(anyOf(legalMoves(engine.board()))));
            if (!result.empty()) return;
            // Taken before the engine moves, because afterwards it is White's turn. If it is
            // empty, the engine's turn can only report how the game ended, and there is no move to
            // check.
            const std::vector<Move> legal = legalMoves(engine.board());
            engine.engineToMove();
            if (legal.empty()) return;
            ASSERT_EQ(engine.board().sideToMove(), Side::White);
            ASSERT_GT(std::ranges::count(legal, engine.board().gameHistory().back().move.packed(), &Move::packed), 0);
        }
    }

    // Works the ending out from the board alone, to compare with what the engine reported.
    std::string trueResult() const {
        const Board& board = engine.board();
        const bool hasNoMove = legalMoves(board).empty();
        if (hasNoMove && board.isKingAttacked(Side::White)) return "checkmate  0-1";
        if (hasNoMove && board.isKingAttacked(Side::Black)) return "checkmate  1-0";
        // When Black is stuck and nobody has the material to mate, the draw was already reported
        // with White's move, so that case falls through to the draw below. When White is stuck,
        // stalemate goes first.
        if (hasNoMove && (hasMatingMaterial(board) || board.sideToMove() == Side::White)) return "stalemate 1/2-1/2";
        const bool isDrawn = !hasMatingMaterial(board) || isThreefoldRepetition(board) || board.halfMovesPlayed() > 500;
        // No report reads "undecided", so a game that stopped without a true ending fails the
        // comparison.
        return isDrawn ? "draw 1/2-1/2" : "undecided";
    }

    std::vector<std::string> reports;
    std::string result;
    std::vector<BoardLetters> drawn;
    // Actions in the order they were asked for; their delays are dropped.
    std::vector<std::function<void()>> timers;
    std::size_t timersAtLastMove = 0;
    std::mt19937 random{1};
    double now = 0;
    // Seconds that pass at each reading. At 0 time stands still, so the search never runs out of
    // it.
    double clockStep = 0;
    // Declared last, so that the fields its callbacks use are made before it and destroyed after
    // it.
    ChessEngine engine{*this,
                       {.seconds = [this] { return now += clockStep; },
                        .randomBetween = [this](int lowest, int highest) { return randomBetween(lowest, highest); },
                        .after = [this](int, std::function<void()> action) { timers.push_back(std::move(action)); }}};
};

TEST_F(ChessGame, WritesTheMoveList) {
    start();
    // The Q after g1f3 is ignored, since no pawn is promoted. Bxc6+ adds no "check" to the
    // reports, because that state is told only when White's king is attacked, as by the castling
    // rook below.
    enter({"e2e4", "e7e5", "g1f3Q", "b8c6", "f1b5", "d7d6", "b5c6", "b7c6", "e1g1"});
    EXPECT_THAT(reports, ElementsAre(" 1.e2-e4 ", "e7-e5 ", " 2.Ng1-f3 ", "Nb8-c6 ", " 3.Bf1-b5 ", "d7-d6 ",
                                     " 4.Bb5xc6+ ", "b7xc6 ", " 5.O-O "));
    start("r3k3/7P/8/8/8/8/6p1/3K4");
    // A promotion without a letter makes a queen, but its text then has no "=Q".
    enter({"h7h8N", "e8c8", "d1c2", "g2g1"});
    EXPECT_THAT(reports, ElementsAre(" 1.h7-h8=N ", "check", "O-O-O+ ", " 2.Kd1-c2 ", "g2-g1 "));
    EXPECT_EQ(lettersOf(engine.board())[*squareNamed("h8")], 'N');
    EXPECT_EQ(lettersOf(engine.board())[*squareNamed("g1")], 'q');
}

TEST_F(ChessGame, ARefusedMoveChangesNothing) {
    start("4r1k1/3p4/8/2P5/8/8/4N3/4K3", Side::Black);
    enter({"d7d5"});
    reports.clear();
    // In turn: a knight pinned by the rook on e8, a piece of the side not to move, a double step
    // from the fifth rank, and two that name no square.
    const std::pair<const char*, const char*> refused[] = {
        {"e2", "c3"}, {"d5", "d4"}, {"c5", "c7"}, {"Ne", "c3"}, {"", "z9"}};
    for (const auto& [from, to] : refused) EXPECT_FALSE(engine.enterMove(from, to)) << from << to;
    EXPECT_THAT(reports, IsEmpty());
    // Taking in passing is allowed only right after the double step, so this also shows that the
    // refused moves did not use that right up.
    enter({"c5d6"});
    EXPECT_THAT(reports, ElementsAre(" 1.c5xd6 "));
}

TEST_F(ChessGame, RedrawsLaterUnlessStopped) {
    start();
    enter({"e2e4"});
    EXPECT_THAT(drawn, ElementsAre(lettersOf(Board())));
    runTimers();
    EXPECT_THAT(drawn, ElementsAre(lettersOf(Board()), lettersOf(engine.board())));

    // This move's redraw is still queued when the game stops, so running it must draw nothing, and
    // the engine must not answer.
    enter({"e7e5"});
    engine.stopGame();
    engine.engineToMove();
    runTimers();
    EXPECT_EQ(drawn.size(), 2u);
    EXPECT_EQ(reports.size(), 2u);
}

/// A slow search would use the delay up, and the scene passes over a redraw that comes while the piece still slides.
TEST_F(ChessGame, TheRedrawsDelayBeginsAfterTheSearch) {
    start();
    enter({"e2e4"});
    runTimers();
    engine.engineToMove();
    // The list was empty when the move was reported, which is after the search, so the one timer
    // counted next was set later still.
    EXPECT_EQ(timersAtLastMove, 0u);
    EXPECT_EQ(timers.size(), 1u);
}

TEST_F(ChessGame, ReportsTheEnginesMate) {
    start();
    enter({"f2f3", "e7e5", "g2g4"});
    reports.clear();
    engine.engineToMove();
    // The first call already reports the mate, and another one after the end adds nothing.
    engine.engineToMove();
    EXPECT_THAT(reports, ElementsAre("Qd8-h4# ", "check", "checkmate  0-1"));
}

TEST_F(ChessGame, ReportsThePlayersMateAndStalemateOnTheEnginesTurn) {
    start("k7/8/1K6/8/8/8/8/2Q5");
    enter({"c1c8"});
    engine.engineToMove();
    // Takes the mating move back, so the game goes on and the next move is again number 1.
    engine.undoToMove();
    enter({"c1c7"});
    engine.engineToMove();
    EXPECT_THAT(reports, ElementsAre(" 1.Qc1-c8+ ", "checkmate  1-0", " 1.Qc1-c7 ", "stalemate 1/2-1/2"));
}

TEST_F(ChessGame, ReportsThatTheEngineStalematedThePlayer) {
    // The only way out of check leaves White without a move.
    start("kQ6/8/8/8/8/8/5q2/7K", Side::Black);
    engine.engineToMove();
    EXPECT_THAT(reports, ElementsAre("Ka8xb8 ", "stalemate 1/2-1/2"));
}

TEST_F(ChessGame, ADrawByMaterialComesBeforeThePlayersMove) {
    start("7k/8/8/8/8/8/2p5/KB6");
    enter({"b1c2"});
    // For a move that is entered, the state comes before the text; for the engine's own moves it
    // is the other way round.
    EXPECT_THAT(reports, ElementsAre("draw 1/2-1/2", " 1.Bb1xc2= "));
}

TEST_F(ChessGame, TheThirdOccurrenceOfAPositionDraws) {
    start();
    // The starting position counts as the first occurrence, and comes back after four and after
    // eight half moves.
    enter({"g1f3", "g8f6", "f3g1", "f6g8", "g1f3", "g8f6", "f3g1"});
    EXPECT_EQ(result, "");
    enter({"f6g8"});
    EXPECT_EQ(result, "draw 1/2-1/2");

    start("4k3/8/8/8/8/8/8/4K2R");
    for (int i = 0; i < 2; ++i) enter({"h1h2", "e8d8", "h2h1", "d8e8"});
    EXPECT_EQ(result, "") << "White could still castle the first time";
}

TEST_F(ChessGame, AnEndlessGameIsCalledADraw) {
    start();
    // These 500 half moves are still within the limit, and e2e4 is the 501st. It also makes a new
    // position, so the draw cannot come from repetition. Moves are still accepted after the
    // earlier draw reports.
    for (int i = 0; i < 125; ++i) enter({"g1f3", "g8f6", "f3g1", "f6g8"});
    enter({"e2e4"});
    result.clear();
    engine.engineToMove();
    EXPECT_EQ(result, "draw 1/2-1/2");
}

TEST_F(ChessGame, UndoRestoresEverySpecialMove) {
    constexpr std::string_view diagram = "7k/P2p4/8/4P3/8/8/8/4K2R";
    start(diagram, Side::Black);
    // Castling, taking in passing and promotion to a rook, each of which changes more than one
    // piece's square.
    enter({"h8g7", "e1g1", "d7d5", "e5d6", "g7g6", "a7a8R", "g6g5", "a8a7", "g5g6", "a7a8"});
    engine.undoToMove();
    EXPECT_EQ(engine.board().pieceOn(*squareNamed("a7")), Piece::Rook);
    // Nine moves are left, so the last three calls find nothing to undo and must leave the board
    // alone.
    for (int i = 0; i < 12; ++i) engine.undoToMove();
    EXPECT_EQ(drawn.back(), lettersOf(Board(diagram)));
    EXPECT_EQ(engine.board().fiftyMoveMark(), 1);
    // Castling is accepted again only if undoing gave the right to it back.
    enter({"h8g7", "e1g1"});
}

TEST(ChessDifficulty, EasierLevelsPickFurtherDown) {
    EXPECT_EQ(pickRangeFor(Difficulty::Hard, 30), (PickRange{1, 1}));
    EXPECT_EQ(pickRangeFor(Difficulty::Medium, 30), (PickRange{1, 3}));
    EXPECT_EQ(pickRangeFor(Difficulty::Medium, 2), (PickRange{1, 2}));
    // In these examples Easy picks from the third place down to a quarter of the count: 12 gives 3
    // and 16 gives 4. A quarter of 11 would end before the third place, so there every move may be
    // picked.
    EXPECT_EQ(pickRangeFor(Difficulty::Easy, 11), (PickRange{1, 11}));
    EXPECT_EQ(pickRangeFor(Difficulty::Easy, 12), (PickRange{3, 3}));
    EXPECT_EQ(pickRangeFor(Difficulty::Easy, 16), (PickRange{3, 4}));
}

TEST_F(ChessGame, APickThatWasNeverSearchedGivesWayToTheBestMove) {
    // Taking the rook mates, is tried first and ends the search.
    start("3r2k1/5ppp/8/8/8/8/5PPP/3R2K1", Side::Black, Difficulty::Easy);
    engine.engineToMove();
    EXPECT_THAT(reports, ElementsAre("Rd8xd1# ", "check", "checkmate  0-1"));
}

TEST_F(ChessGame, WholeGamesAreLegalAndEndTruly) {
    constexpr int gamesPerLevel = 10;
    for (Difficulty level : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
        int wins = 0;
        for (int seed = 0; seed < gamesPerLevel; ++seed) {
            SCOPED_TRACE(testing::Message() << "level " << static_cast<int>(level) << ", seed " << seed);
            // The random mover and the engine's picks draw from this one generator, so the seed
            // fixes the whole game.
            random.seed(seed);
            clockStep = seed == 0 ? 3 : 0.005; // The first game leaves hardly any time to think.
            start(startPosition, Side::White, level);
            ASSERT_NO_FATAL_FAILURE(playAgainstRandomMover());
            EXPECT_EQ(result, trueResult());
            wins += result == "checkmate  0-1";
        }
        if (level == Difficulty::Hard) {
            // One game in ten may end otherwise, as the first has so little time.
            EXPECT_GE(wins, gamesPerLevel - 1);
        }
    }
}

} // namespace
} // namespace bm::chess
