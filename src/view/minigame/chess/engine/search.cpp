/*
 * Ranks the moves of the side to move by an alpha-beta search that is repeated one ply deeper each
 * time. searchRoot runs the iterations; below it searchNode, searchMoves and searchMove call one
 * another down the tree, and each reply's score is negated on the way up. The nodes share the
 * board, the arrays indexed by ply and one move list used as a stack, so a node must undo its
 * moves and cut the list back before it returns. Once timeout_ is set, the levels above give up
 * one after another.
 */
#include "view/minigame/chess/engine/search.hpp"

#include "view/minigame/chess/engine/bare_king.hpp"
#include "view/minigame/chess/engine/evaluation.hpp"
#include "view/minigame/chess/engine/rules.hpp"

#include <cmath>
#include <utility>

namespace bm::chess {
namespace {

constexpr int depthSetting = 4;
constexpr int maxIterations = depthSetting - 1;
constexpr int rootPly = 1;
constexpr std::size_t moveTreeCapacity = 16 * 256;

constexpr Score infinity = 12000;
// Scores beyond this, on either side of zero, stand for mate or a lost king; mateScoreAt and
// illegalScoreAt stay outside it at every ply the search reaches.
constexpr Score mateThreshold = 9000;
constexpr Score drawScore = 0;
constexpr Score windowMargin = 90;
constexpr Score fullEvaluationMargin = 90;
constexpr Score deepEvaluationMargin = 25;

/// Repeating a position this early hands the opponent a bonus, so that the engine gets on with its opening.
constexpr int openingMoves = 11;
constexpr Score openingRepetitionScore = 100;
constexpr int quietHalfMoveLimit = 99;

} // namespace

Search::Search(Board& board, SearchClock clock) : board_(board), clock_(std::move(clock)) {
    moveTree_.reserve(moveTreeCapacity);
    // Entry 0 acts as the parent of the root, which is ply 1 and reads the entry before its own
    // like any other node.
    plies_[0] = {.priorMoveScore = infinity, .positionalScore = infinity};
}

void Search::preparePosition() {
    board_.countKinds();
    preparePositionTables(board_, tables_);
}

std::vector<TreeMove> Search::searchRoot() {
    Window window = startSearch();
    if (moveTree_.empty()) return {};

    Score averageIterationScore = 0;
    for (iterationDepth_ = 1; iterationDepth_ <= maxIterations; ++iterationDepth_) {
        searchIteration(window);
        // The moves are sorted by now, so if the second one loses the king or gets mated, there is
        // nothing left to choose between.
        const bool hasNoChoice = moveTree_.size() == 1 || moveTree_[1].score < -mateThreshold;
        if (timeout_ || moveTree_[0].hasExactScore || hasNoChoice) break;

        const Score score = moveTree_[0].score;
        plies_[0].priorMoveScore = score;
        averageIterationScore = averageIterationScore == 0 ? score : (averageIterationScore + score) / 2;
        const Score extraLowerMargin = 20 + std::abs(averageIterationScore) / 12;
        // The lower side is wider. After a first score of 60 the average is 60 and the extra
        // margin 20 + 5, so the next window runs from -55 to 150.
        window = {std::min(averageIterationScore, score) - windowMargin - extraLowerMargin, score + windowMargin};
    }

    std::vector<TreeMove> rankedRootMoves = moveTree_;
    // The sort is stable, so moves with equal scores keep the order in which the search left them.
    std::ranges::stable_sort(rankedRootMoves, std::greater{}, &TreeMove::score);
    return rankedRootMoves;
}

/// Lists the root moves and returns the first window.
Search::Window Search::startSearch() {
    searchStartTime_ = clock_();
    timeout_ = false;
    // This has to come before scorePosition, which reads the tables filled here.
    preparePosition();
    const Score staticScore = scorePosition(board_, tables_, buildAttackMaps(board_)).score;

    moveHistory_ = {};
    // Only plies 0 to 3 are cleared; killers from deeper plies carry over from the previous
    // search.
    std::fill_n(principalLine_.begin(), depthSetting, 0);
    std::fill_n(killers_.begin(), depthSetting, Killers{});
    moveTree_.clear();
    generateMoves(board_, {}, moveTree_);
    sortRootMoves(0);
    return {staticScore - windowMargin, staticScore + windowMargin};
}

void Search::searchIteration(Window window) {
    const auto rememberPrincipalLine = [this] {
        // rememberBestMove clears bestMove unless the score is a mate, so the principal line is
        // put back after a pass for the next one to try early.
        for (int ply = rootPly; ply <= iterationDepth_; ++ply) killers_[ply].bestMove = principalLine_[ply];
    };
    Score score = searchFromRoot(window);
    rememberPrincipalLine();
    // A score outside the window is only a bound, so the root is searched again with that side
    // opened up: a result of -80 under an alpha of -55 leads to the window -9000 to -80.
    if (!timeout_ && score < window.alpha) score = searchFromRoot({-mateThreshold, score});
    if (!timeout_ && score > window.beta && !moveTree_[0].hasExactScore) searchFromRoot({score, mateThreshold});
    // searchMoves has already brought the best move to the front, so only the moves behind it are
    // sorted.
    sortRootMoves(1);
    rememberPrincipalLine();
}

Score Search::searchFromRoot(Window window) {
    return searchNode({rootPly, iterationDepth_, window}, principalLine_).score;
}

Search::Outcome Search::searchNode(Node node, Line& line) {
    const int repetitions = node.ply <= iterationDepth_ + 3 ? countRepetitions() : 0;
    if (repetitions == 1 && node.ply > rootPly) {
        // Plies below the root are taken off, so the number is that of the game and not of the
        // searched line. With 22 half moves played at ply 3 it is (22 - 2 + 1) / 2 = 10, which
        // still counts as opening: the node returns 100, and verdictOn makes that -50 for the move
        // that repeated.
        const int gameMoveNumber = (board_.halfMovesPlayed() - (node.ply - rootPly) + 1) / 2;
        return {gameMoveNumber <= openingMoves ? openingRepetitionScore : drawScore, repetitions};
    }

    const Standing standing = evaluateNode(node);
    Outcome outcome{standing.score, repetitions, standing.isInCheck};
    if (standing.score > mateThreshold && node.ply > rootPly) return outcome;
    // Extensions come before the test for depth 0, so that a position in check is not dropped as
    // quiet just because its static score beats beta.
    node.depth = extendedDepth(node, standing);
    if (isBeyondHorizon(node.ply) || (node.depth == 0 && standing.score > node.window.beta)) return outcome;

    // The root's moves already lie in the list from index 0 and must survive the pass, so they are
    // neither generated nor cut off here.
    if (node.ply == rootPly) {
        outcome.score = searchMoves(node, standing, 0, line);
        return outcome;
    }
    // This node's moves go on top of those of its ancestors, and the resize below removes them
    // again.
    const std::size_t first = moveTree_.size();
    if (node.depth > 0) {
        generateMoves(board_, hintsFor(node), moveTree_);
    } else {
        generateCaptures(board_, moveTree_);
    }
    if (moveTree_.size() > first) outcome.score = searchMoves(node, standing, first, line);
    moveTree_.resize(first);
    return outcome;
}

/// Far from the window it is enough to carry the parent's positional score forward.
Search::Standing Search::evaluateNode(const Node& node) {
    const Side side = board_.sideToMove();
    // The move just made left its own king open to capture. At ply 2 this returns 9999, which the
    // parent negates to -9999, the value of illegalScoreAt(1).
    if (board_.isKingAttacked(opponentOf(side))) return {.score = -illegalScoreAt(node.ply - 1)};

    PlyState& parent = plies_[node.ply - 1];
    Standing standing{.score = -parent.positionalScore + board_.materialLead(side) - node.gain,
                      .isInCheck = board_.isKingAttacked(side),
                      .isBareKingEndgame = isBareKingEndgame(board_)};
    if (standing.isBareKingEndgame) {
        standing.score = scoreBareKing(board_);
    } else if (deservesFullEvaluation(node, standing.score)) {
        const Evaluation evaluation = scorePosition(board_, tables_, buildAttackMaps(board_));
        standing.score = evaluation.score;
        standing.hangingPieceCount = evaluation.hangingPieceCount;
    }
    // Material is taken off because a child adds the material lead of its own position to what it
    // carries forward.
    plies_[node.ply].positionalScore = standing.score - board_.materialLead(side);
    // The marker goes into the parent's entry, since it was the parent's move that gave check; 0
    // means no check.
    parent.checkMarker =
        standing.isInCheck && node.ply > rootPly ? board_.listIndexOf(board_.lastMoveDestination()) : 0;
    return standing;
}

bool Search::deservesFullEvaluation(const Node& node, Score quickScore) const {
    const auto [alpha, beta] = node.window;
    // In an iteration of depth 3, plies 1 and 2 are evaluated in full and ply 3 is not. Plies 4
    // and 5 are if the quick score lies within 90 points of the window, and deeper ones if within
    // 25.
    if (node.ply == rootPly || node.ply < iterationDepth_) return true;
    if (node.ply == iterationDepth_) return false;
    if (node.ply <= iterationDepth_ + 2) {
        return alpha - fullEvaluationMargin < quickScore && quickScore < beta + fullEvaluationMargin;
    }
    return alpha - deepEvaluationMargin <= quickScore && quickScore <= beta + deepEvaluationMargin;
}

/// Checks, exchanges and pawns about to promote are followed further than quiet play.
int Search::extendedDepth(const Node& node, const Standing& standing) const {
    const int ply = node.ply;
    const auto [alpha, beta] = node.window;
    const bool facesPawnThreat = plies_[ply - 1].isPawnThreat;
    if (node.depth > 0) {
        if (standing.isInCheck) return std::max(node.depth, 2);
        const bool followsRecapture = ply > 2 && plies_[ply - 1].isCapture && plies_[ply - 2].isCapture;
        const bool isInWindow = alpha < standing.score && standing.score < beta;
        return facesPawnThreat || (followsRecapture && isInWindow) ? node.depth + 1 : node.depth;
    }
    if (standing.score >= alpha) {
        // Just past the nominal depth, more than one hanging piece earns a full-width ply, because
        // a single move may not save them all.
        const bool isForked = ply == iterationDepth_ + 1 && standing.hangingPieceCount > 1;
        if (standing.isInCheck || facesPawnThreat || isForked) return 1;
    }
    // Stopping at ply 4 also keeps the index ply - 4 below at 1 or more.
    if (standing.score > beta || ply <= 4 || ply >= iterationDepth_ + 4) return 0;
    const int lastChecker = plies_[ply - 2].checkMarker;
    const int earlierChecker = plies_[ply - 4].checkMarker;
    // Both markers belong to the side to move here: it gave check with its last two moves, using
    // different pieces, and that earns one more full-width ply.
    return lastChecker != 0 && earlierChecker != 0 && lastChecker != earlierChecker ? 1 : 0;
}

bool Search::isBeyondHorizon(int ply) const {
    // In iteration 3 a node at ply 15 is evaluated but tries no moves, which keeps every index by
    // ply below maxPlies. Raising these limits or the number of iterations means raising maxPlies
    // too.
    return ply > iterationDepth_ + (iterationDepth_ == 1 ? 7 : 11);
}

OrderingHints Search::hintsFor(const Node& node) const {
    const Killers& killers = killers_[node.ply];
    // The reply found when this same move was last searched is a better guess than a move that was
    // merely good elsewhere at this ply.
    const PackedMove expectedMove = node.expectedReply != 0 ? node.expectedReply : killers.bestMove;
    const PackedMove earlierPlyKiller = node.ply > 2 ? killers_[node.ply - 2].newestKillerMove : 0;
    return {.moves = {expectedMove, killers.newestKillerMove, killers.olderKillerMove, killers.bestMoveWithoutCutoff,
                      earlierPlyKiller},
            .recaptureSquare = board_.lastMoveDestination(),
            .history = &moveHistory_};
}

/// Tries the moves from `first` to the end of the tree, and returns the best score.
Score Search::searchMoves(Node node, const Standing& standing, std::size_t first, Line& line) {
    const int ply = node.ply;
    const bool isFullWidth = node.depth > 0;
    const bool skipsFutileCaptures =
        !isFullWidth && ply > iterationDepth_ + 1 && plies_[ply - 2].checkMarker == 0 && !standing.isBareKingEndgame;
    Score& alpha = node.window.alpha;
    // With captures only, the side may decline them all, so the static score is a floor. At full
    // width some move must be played, and starting from the bottom lets a mate show itself.
    Score best = isFullWidth ? -infinity : standing.score;
    alpha = std::max(alpha, best);
    Move bestMove = moveTree_[first];

    for (std::size_t i = first; i < moveTree_.size() && best <= node.window.beta; ++i) {
        if (ply > rootPly) pickBestMove(i);
        // pickBestMove has put the highest score at i, so if even that cannot lift the static
        // score to alpha, the remaining captures cannot either.
        if (skipsFutileCaptures && standing.score + moveTree_[i].score < alpha) break;

        Line replyLine{};
        if (!moveTree_[i].hasExactScore) moveTree_[i] = searchMove(moveTree_[i], node, replyLine);
        // The value handed back is the negated score that the parent's move had before, so after
        // negation an unfinished search leaves that move with its old score.
        if (timeout_) return -plies_[ply - 1].priorMoveScore;

        // The reference is taken only now, because the child search appends to the same vector and
        // may reallocate it.
        TreeMove& move = moveTree_[i];
        if (move.score <= best) continue;
        // A move that raises alpha gains its depth in points, so a later one must beat it clearly:
        // 50 at depth 3 becomes 53, and a following 52 is passed over. Exact scores stay untouched
        // because verdictOn compares them for equality.
        if (move.score > alpha && !move.hasExactScore) move.score += node.depth;
        best = move.score;
        bestMove = move;
        alpha = std::max(alpha, best);
        line = replyLine;
        line[ply] = move.packed();
        if (ply == rootPly && moveTree_[0].score < best) {
            // Only moves already tried shift back by one, so the loop skips none. The reference
            // above now names another move and must not be used after this.
            std::rotate(moveTree_.begin(), moveTree_.begin() + i, moveTree_.begin() + i + 1);
        }
    }

    if (isFullWidth) rememberBestMove(node, bestMove, best);
    // A level that gives up returns before this line, so the flag stays set all the way to the
    // root.
    timeout_ = clock_() - searchStartTime_ > searchLimitSeconds;
    return best;
}

/// Returns the move with the search's verdict on it.
TreeMove Search::searchMove(TreeMove move, const Node& node, Line& replyLine) {
    PlyState& state = plies_[node.ply];
    // The child reads these fields through the entry of the ply before its own, so they must be
    // set before it is searched.
    state.isCapture = move.isCapture;
    state.isPawnThreat = move.isPawnThreat;
    state.priorMoveScore = move.score;

    const Score gain = board_.doMove(move);
    const Outcome reply = searchNode({.ply = node.ply + 1,
                                      .depth = std::max(node.depth - 1, 0),
                                      .window = {-node.window.beta, -node.window.alpha},
                                      .gain = gain,
                                      .expectedReply = move.bestReply},
                                     replyLine);
    // The verdict and the draw test both look at the position after the move, so they must come
    // before undoMove.
    move.score = verdictOn(reply, node.ply);
    move.hasExactScore = std::abs(reply.score) > mateThreshold || isDrawnByRule(reply);
    move.bestReply = replyLine[node.ply + 1];
    board_.undoMove();
    return move;
}

bool Search::isDrawnByRule(const Outcome& reply) const {
    return reply.repetitions >= 2 || board_.halfMovesPlayed() - board_.fiftyMoveMark() > quietHalfMoveLimit;
}

/// The score of the move just tried at `ply`, which is still on the board.
Score Search::verdictOn(const Outcome& reply, int ply) const {
    const Score score = -reply.score;
    if (score == illegalScoreAt(ply)) return score;
    // If every reply loses the king, the best of them scores illegalScoreAt(ply + 1), and its
    // negation is mateScoreAt(ply): at ply 1, -9998 turns into 9998. Without a check the same
    // result is stalemate.
    if (score == mateScoreAt(ply)) return reply.isInCheck ? score : drawScore;
    // A draw is final, so a mate that a shallow search has overlooked must be found now.
    if (isDrawnByRule(reply)) return reply.isInCheck && legalMoves(board_).empty() ? mateScoreAt(ply) : drawScore;
    return reply.repetitions == 1 && std::abs(score) <= mateThreshold ? score / 2 : score;
}

void Search::rememberBestMove(const Node& node, const Move& move, Score score) {
    moveHistory_.reward(board_.sideToMove(), move, node.depth);
    Killers& killers = killers_[node.ply];
    killers.bestMove = score > mateThreshold ? move.packed() : 0;
    // A recapture is good only here, and is tried early anyway.
    if (move.toSquare == board_.lastMoveDestination()) return;
    if (score <= node.window.beta) {
        killers.bestMoveWithoutCutoff = move.packed();
    } else if (move.packed() != killers.newestKillerMove) {
        killers.olderKillerMove = killers.newestKillerMove;
        killers.newestKillerMove = move.packed();
    }
}

/// Sorts lazily: most nodes are cut off after a move or two.
void Search::pickBestMove(std::size_t first) {
    const auto remaining = std::span(moveTree_).subspan(first);
    // This is one step of a selection sort. The range must not be empty, and the first of several
    // equal scores wins.
    std::iter_swap(remaining.begin(), std::ranges::max_element(remaining, {}, &TreeMove::score));
}

void Search::sortRootMoves(std::size_t first) {
    for (std::size_t i = first; i < moveTree_.size(); ++i) pickBestMove(i);
}

/// A quick estimate that only steers the search: how often the same squares were occupied before.
int Search::countRepetitions() const {
    // It takes at least four half moves for both sides to go out and back again.
    if (board_.halfMovesPlayed() <= board_.fiftyMoveMark() + 3) return 0;
    PerSquare<std::int8_t> balance{};
    int unbalancedSquares = 0;
    int count = 0;
    for (int i = board_.halfMovesPlayed() - 1; i >= board_.fiftyMoveMark(); --i) {
        const Move& move = board_.gameHistory()[i].move;
        // Going backwards, each departure adds one to its square and each arrival takes one off.
        // After Ng1-f3, Ng8-f6, Nf3-g1, Nf6-g8 the count of unbalanced squares runs 2, 4, 2, 0,
        // and the 0 marks a repetition.
        unbalancedSquares += ++balance[move.fromSquare] == 0 ? -1 : 1;
        unbalancedSquares += --balance[move.toSquare] == 0 ? -1 : 1;
        if (unbalancedSquares == 0) ++count;
    }
    return count;
}

} // namespace bm::chess
