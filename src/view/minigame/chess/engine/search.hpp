/// Looks ahead to rank the engine's moves: alpha-beta, deepened step by step inside a window around the last score.
#pragma once

#include "view/minigame/chess/engine/move_generator.hpp"
#include "view/minigame/chess/engine/square_tables.hpp"

#include <array>
#include <cstddef>
#include <functional>
#include <vector>

namespace bm::chess {

/// Seconds, counted from any fixed moment.
using SearchClock = std::function<double()>;
constexpr double searchLimitSeconds = 5;

/// The score of a move at `ply` (the root is ply 1) that mates.
constexpr Score mateScoreAt(int ply) {
    return 9999 - ply;
}
/// The score of a move at `ply` that leaves its own king to be taken.
constexpr Score illegalScoreAt(int ply) {
    return ply - 10000;
}
/// False for a root move that the search did not come to.
constexpr bool wasSearched(const TreeMove& move) {
    return move.score >= illegalScoreAt(1);
}

/// One serves a whole game, and remembers a little from move to move.
class Search {
public:
    Search(Board& board, SearchClock clock);

    /// Ranks the moves of the side to move, best first; illegal ones are among them. Leaves the position as it was.
    std::vector<TreeMove> searchRoot();

    /// Brings the square tables up to date with the board.
    void preparePosition();

private:
    /// Deeper than the horizon lets any line go.
    static constexpr int maxPlies = 17;
    using Line = std::array<PackedMove, maxPlies + 1>;

    struct Window {
        Score alpha;
        Score beta;
    };

    /// How the search came to a position.
    struct Node {
        int ply;
        int depth; ///< Plies of full-width search left; at 0 only captures are tried.
        Window window;
        Score gain = 0; ///< What `Board::doMove` said of the move that led here.
        PackedMove expectedReply = 0;
    };

    /// The position as it stands, before any move is tried.
    struct Standing {
        Score score = 0;
        bool isInCheck = false;
        bool isBareKingEndgame = false;
        int hangingPieceCount = 0;
    };

    struct Outcome {
        Score score = 0;
        int repetitions = 0;
        bool isInCheck = false;
    };

    /// What is known of the line being searched, at one ply.
    struct PlyState {
        bool isCapture = false;
        bool isPawnThreat = false;
        int checkMarker = 0; ///< The list index of the piece that moved, if it gave check.
        Score priorMoveScore = 0;
        Score positionalScore = 0;
    };

    /// Moves that did well at one ply, and so are worth trying early in its other positions.
    struct Killers {
        PackedMove bestMove = 0;
        PackedMove newestKillerMove = 0;
        PackedMove olderKillerMove = 0;
        PackedMove bestMoveWithoutCutoff = 0;
    };

    Window startSearch();
    void searchIteration(Window window);
    Score searchFromRoot(Window window);
    Outcome searchNode(Node node, Line& line);
    Standing evaluateNode(const Node& node);
    bool deservesFullEvaluation(const Node& node, Score quickScore) const;
    int extendedDepth(const Node& node, const Standing& standing) const;
    bool isBeyondHorizon(int ply) const;
    OrderingHints hintsFor(const Node& node) const;
    Score searchMoves(Node node, const Standing& standing, std::size_t first, Line& line);
    TreeMove searchMove(TreeMove move, const Node& node, Line& replyLine);
    bool isDrawnByRule(const Outcome& reply) const;
    Score verdictOn(const Outcome& reply, int ply) const;
    void rememberBestMove(const Node& node, const Move& move, Score score);
    void pickBestMove(std::size_t first);
    void sortRootMoves(std::size_t first);
    int countRepetitions() const;

    Board& board_;
    SearchClock clock_;
    PositionTables tables_;
    /// The moves of every open node, the root's first; the deepest node's run to the end.
    std::vector<TreeMove> moveTree_;
    std::array<PlyState, maxPlies> plies_{};
    std::array<Killers, maxPlies> killers_{};
    MoveHistory moveHistory_;
    Line principalLine_{};
    int iterationDepth_ = 0;
    double searchStartTime_ = 0;
    bool timeout_ = false;
};

} // namespace bm::chess
