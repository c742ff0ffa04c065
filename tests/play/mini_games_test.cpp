#include "city/world/building_edits.hpp"
#include "city/world/map_rebuild.hpp"
#include "city/world/placement.hpp"
#include "play/play_test.hpp"
#include "support/driver/invariants.hpp"
#include "view/minigame/chess/chess_scene.hpp"
#include "view/minigame/rings/board/solver.hpp"
#include "view/minigame/rings/playfield.hpp"
#include "view/minigame/rings/ring_puzzle.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/ui/scenes/screens.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

class MiniGameTest : public PlayTest {
protected:
    void SetUp() override { drive().enterCity(); }

    /// Builds it, selects it and taps its play button.
    void playOn(std::string_view building) {
        City& city = game().city;
        const BuildingSpec& spec = game().catalogue.at(building);
        const TilePos tile = getFreeTile(city, {100, 100}, {spec}).value();
        putBuilding(city, tile, spec);
        rebuildBuildings(city);
        cityScene(game().ui).buildingPopup->findBuildingInMyCity(tile);
        drive().wait(1500);
        drive().tapNamed("play");
        drive().wait(1000);
    }

    /// Waits for the text, and for its popup to fade in.
    void answer(std::string_view text, std::string_view button) {
        drive().until(text);
        drive().wait(300);
        drive().tapText(button);
        drive().wait(1000);
    }

    int count(std::string_view name) {
        return static_cast<int>(std::ranges::count(drive().screen().targets, name, &SeenObject::text));
    }

    template <typename Made>
    Made& overlay() {
        return dynamic_cast<Made&>(*game().ui.scenes.getScene(game().overlayName()));
    }
};

class RingPuzzleTest : public MiniGameTest {
protected:
    Progress& progress() { return game().gameStats.progress; }

    void tapRing(rings::Cell cell) {
        drive().tapNamed(fmt::format("ring{},{}", cell.row, cell.column));
        const auto isDecided = [this] { return drive().shows("completed") || drive().shows("GAME OVER"); };
        for (int second = 0; second < 10 && !isDecided(); ++second) drive().wait(1000);
    }

    void win(int number) {
        const rings::RingLevel level = rings::loadLevel(drive().files, number).value();
        const rings::Taps taps = rings::Solver().solve(level.layout, level.moves).value();
        for (const rings::Cell cell : taps) tapRing(cell);
    }

    void lose(int number) {
        const rings::RingLevel level = rings::loadLevel(drive().files, number).value();
        rings::Layout layout = level.layout;
        for (int moves = level.moves; moves > 0; --moves) {
            const auto cell = std::ranges::find_if(rings::allCells, [&](rings::Cell tried) {
                return layout[tried] > 0 && !rings::Solver().solveFrom(layout, moves, tried);
            });
            ASSERT_NE(cell, rings::allCells.end());
            tapRing(*cell);
            layout = rings::afterTap(layout, *cell);
        }
    }
};

TEST_F(RingPuzzleTest, OneTrackPlaysAfterMinimisingInTheCityAndInThePuzzle) {
    const auto tracksAfterMinimising = [this] {
        drive().loop.suspend();
        drive().wait(130'000);
        EXPECT_EQ(tracksPlaying(drive().audio).size(), 0U);
        drive().loop.resume();
        drive().wait(6000);
        return static_cast<int>(tracksPlaying(drive().audio).size());
    };
    drive().wait(3000);
    EXPECT_EQ(tracksAfterMinimising(), 1);
    playOn("d0");
    EXPECT_EQ(tracksAfterMinimising(), 1);
}

TEST_F(RingPuzzleTest, EveryLevelIsWonByTheSameTapsInEveryShapeOfWindow) {
    const Group table = drive().display.stage().addGroup();
    std::map<int, std::pair<rings::RingLevel, rings::Taps>> levels;
    for (int number = 1; number <= rings::lastLevel; ++number) {
        const rings::RingLevel level = rings::loadLevel(drive().files, number).value();
        levels[number] = {level, rings::Solver().solve(level.layout, level.moves).value()};
    }
    for (const PixelSize window : {PixelSize{1080, 1920}, {400, 2000}, {900, 900}, {1024, 768}, {3840, 600}}) {
        drive().resize(window);
        for (const auto& [number, solved] : levels) {
            const auto& [level, taps] = solved;
            rings::Playfield field(game().ui, table, level, [](rings::Cell) {});
            for (const rings::Cell cell : taps) {
                field.tap(cell);
                while (field.board().state() == rings::BoardState::Resolving) field.step();
            }
            EXPECT_EQ(field.board().state(), rings::BoardState::Won)
                << "level " << number << " at " << window.width << " x " << window.height;
        }
    }
}

TEST_F(RingPuzzleTest, LevelsFollowOneAnotherAndTheOneReachedIsKept) {
    playOn("d0");
    EXPECT_TRUE(drive().shows("level 1") && drive().shows("complete in 1 move"));
    EXPECT_EQ(count("pointer"), 1);
    EXPECT_FALSE(drive().shows("?"));
    drive().key("escape");
    drive().tap({120, 90}); // An empty cell costs no move.
    drive().wait(3000);
    tapRing({4, 3});

    drive().key("escape");
    drive().tapText("PLAY");
    drive().wait(110);
    drive().tap({600, 370}); // PLAY again, as it fades.
    drive().wait(1000);
    EXPECT_TRUE(drive().shows("level 2"));
    tapRing({4, 4});
    answer("completed", "CLOSE");
    EXPECT_EQ(game().overlayName(), "");

    relaunch();
    drive().enterCity();
    playOn("d0");
    EXPECT_TRUE(drive().shows("level 3"));
}

TEST_F(RingPuzzleTest, AHintIsPaidForOnceWhenItsLevelIsWon) {
    progress().miniGameLevel = 11;
    playOn("d0");
    drive().tapText("?");
    drive().wait(300);
    EXPECT_TRUE(drive().shows("need a hint?") && drive().shows("you have 20 remaining..."));
    drive().tapNamed("mg_yes");
    lose(11);
    EXPECT_FALSE(drive().shows("need a hint?"));
    EXPECT_EQ(progress().miniGameHintsRemaining, 20);

    answer("retry?", "YES");
    win(11);
    EXPECT_TRUE(drive().shows("completed"));
    EXPECT_EQ(progress().miniGameHintsRemaining, 19);
    EXPECT_EQ(progress().miniGameLevel, 12);
}

TEST_F(RingPuzzleTest, TheLastLevelIsTheEnd) {
    progress().miniGameLevel = 5000;
    progress().miniGameHintsRemaining = 0;
    playOn("d0");
    EXPECT_TRUE(drive().shows("level 100"));
    EXPECT_FALSE(drive().shows("?"));
    win(100);
    EXPECT_TRUE(drive().shows("completed"));
    EXPECT_FALSE(drive().shows("PLAY"));
    EXPECT_EQ(progress().miniGameLevel, 100);
}

TEST_F(RingPuzzleTest, BothListsOfLevelsOfferOnlyThoseReached) {
    progress().miniGameLevel = 14;
    int chosen = 0;
    game().ui.scenes.showOverlay(screens::RingLevels{.onChoice = [&](int level) { chosen = level; }});
    drive().wait(1000);
    drive().tapText("15");
    drive().tapText("7");
    drive().wait(1000);
    EXPECT_EQ(chosen, 7);

    playOn("d0");
    overlay<rings::RingPuzzle>().showLevelSelect();
    drive().wait(3000);
    drive().tapText("15");
    answer("12", "12");
    EXPECT_TRUE(drive().shows("level 12"));
}

class ChessTest : public MiniGameTest {
protected:
    void begin(std::string_view diagram = chess::startPosition) {
        playOn("d00");
        answer("SELECT LEVEL", "PLAY");
        if (diagram != chess::startPosition) overlay<chess::ChessScene>().newGame(chess::Board(diagram));
    }

    void move(std::string_view from, std::string_view to) {
        drive().tapNamed(from);
        drive().tapNamed(to);
    }
};

TEST_F(ChessTest, AMoveIsListedAndAnsweredASecondLater) {
    begin();
    EXPECT_TRUE(drive().shows("your move..."));
    drive().tapNamed("e2");
    EXPECT_EQ(count("target"), 2);
    drive().tapNamed("e4");
    EXPECT_TRUE(drive().shows(" 1.e2-e4"));

    drive().wait(700);
    move("d2", "d4"); // It is Black's turn.
    EXPECT_EQ(count("lastMove"), 0);
    drive().wait(1000);
    EXPECT_EQ(count("lastMove"), 2);
    EXPECT_FALSE(drive().shows("d2-d4"));
}

TEST_F(ChessTest, CastlingAndPromotion) {
    begin("8/1P6/7k/p7/8/8/8/4K2R");
    move("e1", "g1");
    EXPECT_TRUE(drive().shows("O-O"));
    drive().wait(2000);

    move("b7", "b8");
    drive().until("what do you want to promote your pawn to?");
    drive().wait(300);
    move("g1", "g2"); // The dialog shields the board.
    drive().tapNamed("promoteToN");
    EXPECT_TRUE(drive().shows("b7-b8=N"));
}

TEST_F(ChessTest, BeingMatedEndsInTheCityWithItsMusic) {
    playOn("d00");
    drive().tapText("hard");
    answer("SELECT LEVEL", "PLAY");
    overlay<chess::ChessScene>().newGame(chess::Board("4r1k1/5ppp/8/8/8/8/P4PPP/6K1"));
    move("a2", "a3");
    drive().until("check");
    EXPECT_FALSE(drive().shows("checkmate"));
    drive().until("checkmate  0-1");
    drive().wait(3500);
    EXPECT_EQ(count("threat"), 1);
    EXPECT_FALSE(drive().shows("GAME OVER"));

    answer("play again?", "NO");
    EXPECT_EQ(game().overlayName(), "");
    EXPECT_THAT(std::string(drive().audio.streamName(2)) + std::string(drive().audio.streamName(3)),
                testing::HasSubstr("music"));
}

TEST_F(ChessTest, ANewGameDropsWhatTheLastHadYetToDo) {
    begin();
    const auto restart = [this] {
        drive().tapNamed("close");
        answer("play again?", "YES");
        drive().wait(6000);
    };
    move("e2", "e4");
    restart();
    EXPECT_EQ(count("lastMove"), 0) << "the reply came after all";

    overlay<chess::ChessScene>().newGame(chess::Board("7k/8/8/8/8/8/p7/K7"));
    move("a1", "a2");
    drive().until("draw 1/2-1/2");
    restart();
    EXPECT_FALSE(drive().shows("GAME OVER"));
}

TEST_F(ChessTest, APawnThatGivesCheckCanBeTakenInPassing) {
    begin();
    chess::Board board("7k/3p4/8/4P3/4K3/8/8/8", chess::Side::Black);
    board.playMove({.fromSquare = *chess::squareNamed("d7"), .toSquare = *chess::squareNamed("d5")});
    overlay<chess::ChessScene>().newGame(board);
    drive().tapNamed("e5");
    EXPECT_EQ(count("capture"), 1);
    EXPECT_EQ(count("target"), 0);
}

TEST(ChessTrays, APromotedPawnCountsAsLost) {
    const chess::BoardLetters letters = lettersOf(chess::Board("QQ5k/8/8/8/8/8/PPPPPP2/RN2K3"));
    EXPECT_EQ(chess::lostPieces(letters, chess::Side::White), "RBBNPP");
}

} // namespace
} // namespace bm
