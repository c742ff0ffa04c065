/// Chess against the computer. The player has White, and taps a piece and then one of the squares shown for it.
#pragma once

#include "view/minigame/chess/board_view.hpp"
#include "view/minigame/chess/engine/chess_engine.hpp"
#include "view/minigame/chess/score_sheet.hpp"
#include "view/minigame/mini_game.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm::chess {

class ChessScene : public MiniGame, private ChessListener {
public:
    explicit ChessScene(const SceneSetup& setup);

    /// Drops the game in progress, with all that it had yet to do.
    void newGame(const Board& start = Board());
    void exitScene() override;

private:
    ChessServices engineServices();
    void layOut();
    void showLevelSelect();
    void showGameOver();
    /// Across the screen, in place of the last one.
    Group showBanner(const std::string& text, const Color& color);
    void flashBanner(const std::string& text, const Color& color);

    void onSquareTapped(Square square);
    void select(Square square);
    void clearSelection();
    void askForPromotion(Move move);
    void makeMove(const Move& move, std::string_view promotionLetter = "");

    void drawPieces(const BoardLetters& letters) override;
    void updateMoveList(const std::string& text, const std::string& from, const std::string& to) override;
    void updateGameState(const std::string& state) override;

    BoardView board_;
    ScoreSheet scoreSheet_;
    Image closeButton_;
    Group bannerLayer_;
    Popup gameOverPopup_;

    ChessEngine engine_;
    Difficulty level_ = Difficulty::Medium;
    bool isInputOn_ = false;
    bool isGameOver_ = false;
    std::optional<Square> selected_;
    std::vector<Move> offeredMoves_;
    Task slide_;
    /// Owns the timers of one game, the engine's among them.
    Scope game_;
};

} // namespace bm::chess
