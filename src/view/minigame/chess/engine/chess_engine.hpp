/// One game of chess against the computer, as the chess scene sees it.
#pragma once

#include "view/minigame/chess/engine/board.hpp"
#include "view/minigame/chess/engine/difficulty.hpp"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace bm::chess {

/// Told of everything that happens in the game.
struct ChessListener {
    virtual ~ChessListener() = default;
    /// At once for a new game or an undo, and `redrawDelayMs` after each move.
    virtual void drawPieces(const BoardLetters& board) = 0;
    /// A half-move was played: " 2.Ng1-f3 ", "O-O-O+ ". The squares are named like "e1"; in castling, the king's.
    virtual void updateMoveList(const std::string& text, const std::string& from, const std::string& to) = 0;
    /// "check" when White is in check. Any other text ends the game: "checkmate  1-0", "checkmate  0-1",
    /// "stalemate 1/2-1/2" or "draw 1/2-1/2".
    virtual void updateGameState(const std::string& state) = 0;
};

/// What the engine needs of the world.
struct ChessServices {
    /// Processor time in seconds, from any fixed moment. It is read very often during a search.
    std::function<double()> seconds;
    /// A whole number drawn evenly from the range, both ends included.
    std::function<int(int lowest, int highest)> randomBetween;
    /// Runs the action later. The timer must end with the engine: give both the same owner.
    std::function<void(int delayMs, std::function<void()> action)> after;
};

constexpr int redrawDelayMs = 500;

/// Has no colour of its own: `enterMove` and `engineToMove` both play for the side to move.
class ChessEngine {
public:
    ChessEngine(ChessListener& listener, ChessServices services);
    ChessEngine(const ChessEngine&) = delete;
    ChessEngine& operator=(const ChessEngine&) = delete;
    ~ChessEngine();

    /// Drops any game in progress and starts another.
    void initGame(Difficulty difficulty, const Board& start = Board());

    /// Plays the player's move if it is legal. `promotionLetter` is "Q", "R", "B" or "N"; anything else gives a queen.
    /// A draw is reported here, before the move; a mate or stalemate by the next `engineToMove`.
    bool enterMove(std::string_view from, std::string_view to, std::string_view promotionLetter = "");

    /// Searches and plays, then reports the move, a check and the end of the game, in that order.
    void engineToMove();

    /// Takes back the last half-move.
    void undoToMove();

    /// The listener hears nothing more until the next `initGame`.
    void stopGame() { attached_ = false; }

    /// The present position. `legalMoves(engine.board())` are exactly the moves that `enterMove` accepts.
    const Board& board() const;

private:
    struct Game;

    Move pickRootMove(const std::vector<Move>& legal);
    void reportMove(const std::string& text, const Move& move);
    void reportGameState(std::string_view endText);
    void drawPieces();
    void drawPiecesLater();

    ChessListener& listener_;
    ChessServices services_;
    std::unique_ptr<Game> game_;
    Difficulty difficulty_ = Difficulty::Easy;
    bool attached_ = false;
};

} // namespace bm::chess
