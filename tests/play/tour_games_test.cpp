/// The tour of the two mini-games.
#include "play/grand_tour.hpp"

#include "view/minigame/chess/chess_scene.hpp"
#include "view/minigame/rings/board/solver.hpp"
#include "view/minigame/rings/ring_puzzle.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

template <typename Made>
Made& overlayOf(Game& game) {
    return dynamic_cast<Made&>(*game.ui.scenes.getScene(game.overlayName()));
}

std::string ringAt(rings::Cell cell) {
    return fmt::format("#ring{},{}", cell.row, cell.column);
}

TEST_F(GrandTour, Chess) {
    startInTown();
    select(stand("d00", {93, 106}));
    stop("levels", {"#play"}, "SELECT LEVEL");
    press({"PLAY", "#e2", "#e4"});
    drive().wait(2000);
    stop("opening", {"#g1"}, "#target");

    overlayOf<chess::ChessScene>(game()).newGame(chess::Board("7k/1P4pp/8/8/8/8/5PPP/6K1"));
    stop("promotion", {"#b7", "#b8"}, "#promoteToQ");
    press({"#promoteToQ"});
    pictureAfter(2000, "mate");
    stop("again", {}, "play again?");
    leave("NO");
}

TEST_F(GrandTour, Rings) {
    startInTown();
    const TilePos arcade = stand("d0", {106, 93});
    select(arcade);
    stop("lesson", {"#play"}, "#pointer");
    drive().wait(2500);
    stop("won", {ringAt({4, 3})}, "completed");
    leave("CLOSE");

    constexpr int number = 11;
    stats().progress.miniGameLevel = number;
    select(arcade);
    press({"#play"});
    pictureAfter(2500, "board");
    stop("hint", {"=?"}, "need a hint?");
    visitTabs({"#mg_yes"});

    const rings::RingLevel level = rings::loadLevel(drive().files, number).value();
    rings::Layout layout = level.layout;
    for (int moves = level.moves; moves > 0; --moves) {
        const auto* blunder = std::ranges::find_if(rings::allCells, [&](rings::Cell cell) {
            return layout[cell] > 0 && !rings::Solver().solveFrom(layout, moves, cell);
        });
        ASSERT_NE(blunder, rings::allCells.end());
        press({ringAt(*blunder)});
        drive().wait(8000);
        layout = rings::afterTap(layout, *blunder);
    }
    stop("lost", {}, "retry?");

    // No control leads to the two lists of levels.
    press({"YES"});
    overlayOf<rings::RingPuzzle>(game()).showLevelSelect();
    pictureAfter(3000, "select");
    game().ui.scenes.hideOverlay();
    game().ui.scenes.showOverlay(screens::RingLevels{});
    pictureAfter(1000, "list");
}

} // namespace
} // namespace bm
