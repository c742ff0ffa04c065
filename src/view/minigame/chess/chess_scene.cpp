/*
 * Joins the chess engine to the board, the score sheet and the popups. A tap selects a piece or
 * picks one of its offered moves, `makeMove` hands that to the engine, and the engine reports back
 * through `drawPieces`, `updateMoveList` and `updateGameState`, which change the screen and open
 * or close the board to input. The reply, the engine's own timers and the end-of-game steps belong
 * to `game_`, so resetting it ends whatever a former game still had waiting.
 */
#include "view/minigame/chess/chess_scene.hpp"

#include "base/random.hpp"
#include "view/minigame/chess/engine/rules.hpp"

namespace bm::chess {
namespace {

constexpr double replyDelayMs = 1000;
constexpr double gameOverDelayMs = 5000;
constexpr Color alarmRed{0.8, 0, 0, 0.8};
constexpr Color promptOrange{0.8, 0.4, 0.2, 0.8};

/// One move for each square that the piece may go to.
std::vector<Move> movesFrom(const Board& board, Square from) {
    std::vector<Move> moves = legalMoves(board);
    // The queen stands for every promotion, since the others would put more markers on the same
    // square. `askForPromotion` finds out the real choice later.
    std::erase_if(moves, [from](const Move& move) {
        return move.fromSquare != from || (move.promotion != Piece::None && move.promotion != Piece::Queen);
    });
    return moves;
}
/// Above the popups, which would hide its words.
constexpr Vec2 bannerOffset{0, -145};

} // namespace

ChessScene::ChessScene(const SceneSetup& setup)
    : MiniGame(setup), board_(ui, view, [this](Square square) { onSquareTapped(square); }), scoreSheet_(ui, view),
      closeButton_(addIconButton(ui, view, "close", {.size = Vec2{50, 50}}, [this] { showGameOver(); })),
      bannerLayer_(view.addGroup(ui.screen().centre() + bannerOffset)), engine_(*this, engineServices()) {
    createScreenLock(ui, view, 0.2).toBack();
    keepLaidOut([this] { layOut(); });
    flashBanner(ui.translate("your move..."), promptOrange);
    // No game runs yet: the engine is started by `newGame`, once PLAY is released in this popup.
    showLevelSelect();
}

ChessServices ChessScene::engineServices() {
    // The engine is timed by the processor, so that moments when the game's thread was not running
    // do not count as thinking.
    return {.seconds = [&clock = ui.loop.clock()] { return clock.processorMs() / 1000; },
            .randomBetween = [this](int lowest, int highest) { return ui.random.between(lowest, highest); },
            .after = [this](int ms, std::function<void()> action) { ui.loop.after(game_, ms, std::move(action)); }};
}

void ChessScene::exitScene() {
    engine_.stopGame();
    // Ends the pending reply, result banner and engine callbacks, which would otherwise still act
    // on a scene that is being left.
    game_.reset();
}

void ChessScene::layOut() {
    constexpr double gap = 12;
    constexpr double closeButtonRoom = 60;
    const Screen& screen = ui.screen();
    const double roomForBoard = screen.width - ScoreSheet::width - 4 * gap;
    // The board is 500 units at the reference height and grows in proportion, so twice the height
    // gives 1000. On a narrow screen it takes what the score sheet and four gaps leave.
    const double boardSize = std::min(BoardView::outerSize * screen.height / Screen::reference.y, roomForBoard);
    // Board and sheet are centred together as one table, which puts the board itself left of the
    // middle.
    const Rect table = Rect::around(screen.centre(), {boardSize + gap + ScoreSheet::width, boardSize});

    board_.group().setScale(boardSize / BoardView::outerSize);
    board_.group().setPosition({table.xMin + boardSize / 2, table.centre().y});
    closeButton_.setPosition({screen.right() - 30, screen.top + 30});

    // The sheet stands at the table's right edge and may reach under the close button. Then only
    // its top moves down, to at least 60 below the screen's, and it gets shorter by as much; the
    // board stays where it is.
    const bool isUnderCloseButton = table.xMax > screen.right() - closeButtonRoom;
    const double top = isUnderCloseButton ? std::max(table.yMin, screen.top + closeButtonRoom) : table.yMin;
    scoreSheet_.layOut({table.xMax - ScoreSheet::width / 2, (top + table.yMax) / 2}, table.yMax - top);
}

void ChessScene::showLevelSelect() {
    const Popup popup = openPopup(ui.translate("SELECT LEVEL"), 550);
    std::vector<Checkbox> boxes;
    double x = -205;
    for (const std::string& name : {ui.translate("easy"), ui.translate("medium"), ui.translate("hard")}) {
        boxes.push_back(
            {ui, popup, {.text = name, .at = {x, 5}, .fontSize = 20, .textColor = uiColour3, .textWidth = 105}});
        x += 165;
    }
    // The index of a box is used as the enum's value, so the boxes must stand in the order of
    // `Difficulty`.
    makeRadioGroup(boxes, static_cast<int>(level_), [this](int index) { level_ = static_cast<Difficulty>(index); });
    popup.addPurchaseButton(ui.translate("PLAY")).onRelease([this, popup] {
        popup.close([this] { newGame(); }, popupFadeMs);
    });
}

void ChessScene::showGameOver() {
    // The close button and the end-of-game timer both come here, and the test keeps the later one
    // from opening a second popup over the first.
    if (!gameOverPopup_) gameOverPopup_ = askAfterGameOver(ui.translate("play again?"), 500, [this] { newGame(); });
}

void ChessScene::newGame(const Board& start) {
    // Comes first, so that no reply or popup of the former game reaches the new one. It also makes
    // `slide_` inactive, since its owner has ended, and an unfinished slide cannot hold back the
    // first drawing.
    game_.reset();
    // Lowered before the engine starts, because `drawPieces` opens input only when this is false.
    isGameOver_ = false;
    board_.clearMarkers();
    scoreSheet_.clear();
    engine_.initGame(level_, start);
    flashBanner(ui.translate("your move..."), promptOrange);
}

Group ChessScene::showBanner(const std::string& text, const Color& color) {
    // There is one banner at a time, and a new one replaces the old. It stays until then, unless
    // `flashBanner` has it fade.
    bannerLayer_.clear();
    Group banner = bannerLayer_.addGroup();
    banner.addRect({.size = {ui.screen().width * 3, 40}, .color = color});
    addText(ui, banner, {.text = text, .size = 22});
    banner.setAlpha(0);
    banner.fadeIn(500);
    return banner;
}

void ChessScene::flashBanner(const std::string& text, const Color& color) {
    const Group banner = showBanner(text, color);
    banner.after(1500, [banner] { banner.fadeAway(2000); });
}

// The player's move.

void ChessScene::onSquareTapped(Square square) {
    if (const auto offered = std::ranges::find(offeredMoves_, square, &Move::toSquare);
        offered != offeredMoves_.end()) {
        // Copied, because clearing the selection empties the vector that `offered` points into.
        const Move move = *offered;
        clearSelection();
        return move.promotion == Piece::None ? makeMove(move) : askForPromotion(move);
    }
    // Noted before the selection is cleared, so that a second tap on the same piece puts it down
    // instead of picking it up again.
    const bool wasSelected = selected_ == square;
    clearSelection();
    if (isInputOn_ && !wasSelected && engine_.board().holds(square, Side::White)) select(square);
}

void ChessScene::select(Square square) {
    selected_ = square;
    offeredMoves_ = movesFrom(engine_.board(), square);
    board_.showSelection(square, offeredMoves_);
}

void ChessScene::clearSelection() {
    selected_.reset();
    offeredMoves_.clear();
    board_.clearSelection();
}

void ChessScene::askForPromotion(Move move) {
    // Without a close icon the player has to choose a piece, and the engine hears of the move only
    // then.
    const Popup dialog(ui, {.size = {550, 220}, .hasCloseIcon = false, .parent = view});
    dialog.addMessage(ui.translate("what do you want to promote your pawn to?"), -70, 50);
    const ChessSet set(ui.display.textures());
    double x = -180;
    for (const std::string letter : {"Q", "R", "B", "N"}) {
        const Image choice = dialog.addImage(set.piece(letter[0]), {.at = {x, 28}, .scale = 0.6});
        choice.setName("promoteTo" + letter);
        onClick(choice, [this, dialog, move, letter] {
            // Only the tap for which `close` returns true makes the move, so a second one cannot
            // enter it twice. The letter goes along separately, and the queen named in `move` is
            // not used.
            if (dialog.close()) makeMove(move, letter);
        });
        x += 120;
    }
}

void ChessScene::makeMove(const Move& move, std::string_view promotionLetter) {
    // A move that the engine refuses leaves input as it was, and no reply is scheduled.
    if (!engine_.enterMove(squareName(move.fromSquare), squareName(move.toSquare), promotionLetter)) return;
    // Set after `enterMove`, since a `drawPieces` call made from within it would open input again.
    isInputOn_ = false;
    ui.loop.after(game_, replyDelayMs, [this] {
        clearSelection();
        // The player's move may itself have ended the game, and then there is no reply to make.
        if (!isGameOver_) engine_.engineToMove();
    });
}

// The engine's reports.

void ChessScene::drawPieces(const BoardLetters& letters) {
    // Redrawing would replace the images that are still moving. A call during a slide is dropped,
    // not put off, so the position and the input switch wait for a later one.
    if (slide_.active()) return;
    clearSelection();
    board_.drawPieces(letters);
    board_.showThreats(engine_.board());
    scoreSheet_.showLosses(letters);
    // Input opens here, once the position is on the screen, and stays closed after the end of a
    // game.
    isInputOn_ = !isGameOver_;
}

void ChessScene::updateMoveList(const std::string& text, const std::string& fromName, const std::string& toName) {
    scoreSheet_.addMove(text);
    // Both names must be squares, such as "e2", since `value` throws when there is none.
    const Square from = squareNamed(fromName).value();
    const Square to = squareNamed(toName).value();
    // Castling moves the rook as well. For e1 to g1 it goes from the h-file to the square midway,
    // f1; for e1 to c1, from the a-file to d1. The search finds "O-O-O" too, and the midpoint
    // relies on the squares of a rank being numbered in a row.
    if (text.find("O-O") != text.npos) board_.slide(squareAt(rankOf(from), to > from ? FileH : FileA), (from + to) / 2);
    // The timer does nothing when it fires. It lasts as long as the slide and keeps `slide_`
    // active, which is what `drawPieces` asks about.
    slide_ = ui.loop.after(game_, board_.slide(from, to), [] {});
    // White is to move once Black has moved, so only the engine's moves are marked.
    if (engine_.board().sideToMove() == Side::White) board_.showLastMove(from, to);
}

void ChessScene::updateGameState(const std::string& state) {
    // A check is passing news and play goes on, while any other state ends the game.
    if (state == "check") return flashBanner(ui.translate("check"), alarmRed);

    isGameOver_ = true;
    isInputOn_ = false;
    scoreSheet_.unlock();
    // A mate is reported as a check first, which gets its moment before the result takes the same place.
    const double delayMs = engine_.board().isKingAttacked(Side::White) ? 1000 : 0;
    ui.loop.after(game_, delayMs, [this, state] { showBanner(ui.translate(state), alarmRed); });
    // Counted from now and not from the banner: a result held back by 1000 ms is up for 4000
    // before the popup, and any other for the full 5000.
    ui.loop.after(game_, gameOverDelayMs, [this] { showGameOver(); });
}

} // namespace bm::chess
