/*
 * Runs a game between the player and the computer and tells the listener what happened.
 * `enterMove` plays the player's move if it is legal, and `engineToMove` then searches for a reply
 * and plays it. Both work on the board and search held in `Game`, which `initGame` replaces as a
 * whole. Moves and results are reported at once, while the full redraw follows after a delay. A
 * mate or stalemate by the player's move is noticed when `engineToMove` finds no legal move.
 */
#include "view/minigame/chess/engine/chess_engine.hpp"

#include "view/minigame/chess/engine/rules.hpp"
#include "view/minigame/chess/engine/search.hpp"

#include <fmt/core.h>

#include <utility>

namespace bm::chess {
namespace {

/// A game still undecided after this many half-moves is called a draw.
constexpr int halfMoveLimit = 500;

constexpr std::string_view gameGoesOn;
// translatable
constexpr std::string_view drawText = "draw 1/2-1/2";
// translatable
constexpr std::string_view stalemateText = "stalemate 1/2-1/2";
// translatable
constexpr PerSide<std::string_view> matedText{{"checkmate  0-1", "checkmate  1-0"}};

bool isInCheck(const Board& board) {
    return board.isKingAttacked(board.sideToMove());
}

/// How the game ends when the side to move has no legal move.
std::string_view noMoveText(const Board& board) {
    // Indexed by the side to move, which is the loser: White without a move in check gives 0-1.
    return isInCheck(board) ? matedText[board.sideToMove()] : stalemateText;
}

Piece promotionNamed(std::string_view letter) {
    for (Piece piece : {Piece::Knight, Piece::Bishop, Piece::Rook, Piece::Queen}) {
        if (letter.size() == 1 && letter[0] == letterOf(piece)) return piece;
    }
    return Piece::None;
}

/// The entry in the move list for the move just played, up to its mark: " 4.Bb5xc6".
std::string lastMoveText(const Board& board, bool namesPromotion) {
    // The move must already be played: Black to move means that White just moved, and only White's
    // moves carry a number. After 7 half-moves that is (7 + 1) / 2 = 4.
    const Move& move = board.gameHistory().back().move;
    std::string text = board.sideToMove() == Side::Black ? fmt::format("{:2}.", board.fullMoveNumber()) : "";
    if (move.isCastling) return text + (move.toSquare > move.fromSquare ? "O-O" : "O-O-O");

    const bool promotes = move.promotion != Piece::None;
    // The promoted piece already stands on the destination, so the pawn has to be named here.
    const Piece piece = promotes ? Piece::Pawn : board.pieceOn(move.toSquare);
    if (piece != Piece::Pawn) text += letterOf(piece);
    text += fmt::format("{}{}{}", squareName(move.fromSquare), move.isCapture ? 'x' : '-', squareName(move.toSquare));
    if (promotes && namesPromotion) text += fmt::format("={}", letterOf(move.promotion));
    return text;
}

struct MoveTextOptions {
    bool namesPromotion = true;
    bool leavesNoMove = false;
    bool isDrawn = false;
};

std::string writeMoveText(const Board& board, MoveTextOptions options) {
    const char* checkMark = options.leavesNoMove ? "#" : "+";
    const char* quietMark = options.isDrawn ? "=" : "";
    // Check outranks a draw mark, and a stalemate gets no "#" because the king is not attacked.
    return fmt::format("{}{} ", lastMoveText(board, options.namesPromotion), isInCheck(board) ? checkMark : quietMark);
}

} // namespace

// The search works on the board beside it, so the board is declared first and the two are built
// and dropped together.
struct ChessEngine::Game {
    Game(const Board& start, const SearchClock& clock) : search(board, clock) {
        board = start; // Assigned, to keep the room that a new board has for its history.
    }

    Board board;
    Search search;
    // Set once there is no legal move or the half-move limit is passed, and cleared by an undo. A
    // draw by repetition or for want of material is reported without setting it.
    bool engineHasStopped = false;
};

ChessEngine::ChessEngine(ChessListener& listener, ChessServices services)
    : listener_(listener), services_(std::move(services)), game_(std::make_unique<Game>(Board(), services_.seconds)) {}

// Defined here because `unique_ptr` needs the complete `Game` to delete it.
ChessEngine::~ChessEngine() = default;

const Board& ChessEngine::board() const {
    return game_->board;
}

void ChessEngine::initGame(Difficulty difficulty, const Board& start) {
    game_ = std::make_unique<Game>(start, services_.seconds);
    difficulty_ = difficulty;
    attached_ = true;
    drawPieces();
}

// Finds the move by its two squares alone; the letter then replaces the promotion piece. With no
// usable letter the generated piece stays, and the move list does not name it. An illegal move
// returns false and changes nothing.
bool ChessEngine::enterMove(std::string_view from, std::string_view to, std::string_view promotionLetter) {
    const std::vector<Move> legal = legalMoves(board());
    const auto found = std::ranges::find_if(legal, [&](const Move& move) {
        return move.fromSquare == squareNamed(from) && move.toSquare == squareNamed(to);
    });
    if (found == legal.end()) return false;

    Move move = *found;
    const Piece chosenPromotionPiece = promotionNamed(promotionLetter);
    const bool namesPromotion = move.promotion != Piece::None && chosenPromotionPiece != Piece::None;
    if (namesPromotion) move.promotion = chosenPromotionPiece;
    game_->board.playMove(move);
    game_->search.preparePosition();

    const bool isDrawn = !hasMatingMaterial(board()) || isThreefoldRepetition(board());
    const std::string text = writeMoveText(board(), {.namesPromotion = namesPromotion, .isDrawn = isDrawn});
    drawPiecesLater();
    reportGameState(isDrawn ? drawText : gameGoesOn);
    reportMove(text, move);
    return true;
}

void ChessEngine::engineToMove() {
    if (game_->engineHasStopped) return;
    const std::vector<Move> legal = legalMoves(board());
    if (legal.empty()) {
        game_->engineHasStopped = true;
        reportGameState(noMoveText(board()));
        return drawPiecesLater();
    }

    const Move move = pickRootMove(legal);
    game_->board.playMove(move);
    const bool leavesNoMove = legalMoves(board()).empty();
    // The 501st half-move is the first one over the limit.
    const bool isOverLimit = board().halfMovesPlayed() > halfMoveLimit;
    const bool isDrawn = isOverLimit || isThreefoldRepetition(board());
    game_->engineHasStopped = leavesNoMove || isOverLimit;

    std::string_view endText = isDrawn || !hasMatingMaterial(board()) ? drawText : gameGoesOn;
    // Comes last so that a mate counts as a mate even when the same move would also make a draw.
    if (leavesNoMove) endText = noMoveText(board());
    reportMove(writeMoveText(board(), {.leavesNoMove = leavesNoMove, .isDrawn = isDrawn}), move);
    reportGameState(endText);
    drawPiecesLater(); // The search may have taken longer than the delay, which is for the piece to slide.
}

Move ChessEngine::pickRootMove(const std::vector<Move>& legal) {
    const auto isLegal = [&](const Move& move) { return std::ranges::count(legal, move.packed(), &Move::packed) > 0; };
    const std::vector<TreeMove> rankedRootMoves = game_->search.searchRoot();

    // In check, every level does its best.
    const Difficulty difficulty = isInCheck(board()) ? Difficulty::Hard : difficulty_;
    const PickRange range = pickRangeFor(difficulty, static_cast<int>(rankedRootMoves.size()));
    // Ranks count from 1 and the list from 0, so rank 1, the first in the list, is index 0.
    const TreeMove& picked = rankedRootMoves.at(services_.randomBetween(range.lowest, range.highest) - 1);
    if (wasSearched(picked) && isLegal(picked)) return picked;
    // The random pick may be unsearched or illegal; the first legal move in ranked order then
    // takes its place. There has to be one, which is why `engineToMove` deals with an empty
    // `legal` beforehand.
    return *std::ranges::find_if(rankedRootMoves, isLegal);
}

// Takes back one half-move, not a pair, and redraws without the delay.
void ChessEngine::undoToMove() {
    if (board().halfMovesPlayed() == 0) return;
    game_->board.takeBackLastMove();
    game_->engineHasStopped = false;
    drawPieces();
}

void ChessEngine::reportMove(const std::string& text, const Move& move) {
    if (attached_) listener_.updateMoveList(text, squareName(move.fromSquare), squareName(move.toSquare));
}

void ChessEngine::reportGameState(std::string_view endText) {
    // Only the player's king is announced. When White is mated the listener gets two calls,
    // "check" and then the result.
    if (attached_ && board().isKingAttacked(Side::White)) listener_.updateGameState("check");
    if (attached_ && endText != gameGoesOn) listener_.updateGameState(std::string(endText));
}

void ChessEngine::drawPieces() {
    if (attached_) listener_.drawPieces(lettersOf(board()));
}

void ChessEngine::drawPiecesLater() {
    // Draws the board as it is when the timer fires, not as it was when set. The callback holds
    // `this`, so the timer must not outlive the engine.
    services_.after(redrawDelayMs, [this] { drawPieces(); });
}

} // namespace bm::chess
