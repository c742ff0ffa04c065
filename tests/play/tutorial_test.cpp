#include "play/play_test.hpp"

#include "view/scene/hud/tutorial_guide.hpp"
#include "view/ui/scenes/overlay_result.hpp"

namespace bm {
namespace {

class TutorialTest : public PlayTest {
protected:
    void begin() {
        drive().until("important");
        drive().wait(300);
        drive().tapText("ACCEPT");
        drive().until("welcome, mayor");
        drive().wait(1100);
    }

    /// At the first task, just after BUILD.
    void pickUpAHouse() {
        begin();
        tutorial().step = 3;
        scene().tutorial->showTutorialStep();
        drive().wait(1000);
        drive().tapNamed("addBuilding");
        drive().wait(500);
        game().ui.scenes.hideOverlay(results::PlaceBuilding{"r1"});
    }

    Tutorial& tutorial() { return game().gameStats.tutorial; }

    int buttonsShown() {
        constexpr std::string_view names[] = {"addBuilding", "addTransport", "tools",      "eyeTool",
                                              "heatMap",     "help",         "advisor",    "statistics",
                                              "warehouse",   "more",         "leaderboard"};
        return static_cast<int>(std::ranges::count_if(
            drive().screen().targets, [&](const auto& target) { return std::ranges::count(names, target.text) > 0; }));
    }
};

TEST_F(TutorialTest, LeadsThroughFourTasksToTheCitysName) {
    begin();
    for (const int task : {3, 6, 9, 12}) {
        for (int page = 0; page < 2; ++page) {
            drive().tap({480, 200});
            drive().tap({480, 200}); // A double tap turns one page.
            drive().wait(1500);
        }
        ASSERT_EQ(tutorial().step, task);
        EXPECT_TRUE(drive().shows(task == 9 ? "tap here to add transportation" : "tap here to add buildings"));
        EXPECT_EQ(buttonsShown(), task < 9 ? 1 : 2);
        drive().tap({290, 515}); // on the words, with a building behind them
        EXPECT_FALSE(showsControl("info"));
        scene().tutorial->completeTask(500);
        drive().wait(2500);
    }
    drive().tapText("RENAME");
    drive().until("city name");
    drive().wait(500);
    drive().type("Little Brindle");
    drive().key("return");
    drive().wait(2000);
    EXPECT_EQ(buttonsShown(), 11);

    relaunch();
    drive().until([&] { return game().gameStats.gates.loaded; }, "the city");
    EXPECT_FALSE(tutorial().firstLoad);
    EXPECT_EQ(game().gameStats.identity.cityName, "little brindle");
}

TEST_F(TutorialTest, ThePointerReturnsToAPlayerWhoStraysFromTheTask) {
    pickUpAHouse();
    drive().wait(500);
    EXPECT_FALSE(drive().shows("tap here"));
    drive().suspend();
    drive().resume();
    drive().wait(1000);
    EXPECT_TRUE(drive().shows("tap here to add buildings"));
}

TEST_F(TutorialTest, ThePointerReturnsAfterAQuickCancel) {
    pickUpAHouse();
    drive().runFrame();
    drive().tapNamed("cancel");
    drive().wait(1000);
    EXPECT_TRUE(drive().shows("tap here to add buildings"));
}

TEST_F(TutorialTest, TheNextPageWaitsForABuildingThatWasPickedUpBeforeIt) {
    pickUpAHouse();
    drive().wait(500);
    const TilePos house = game().city.screen.uiMoveObject->target;
    drive().tapNamed("confirm");
    drive().wait(200);
    drive().tapTile(house);
    drive().tapTile(house);
    drive().wait(1500);
    ASSERT_EQ(game().city.screen.uiMode.tool, Tool::Move);
    drive().tapNamed("cancel");
    drive().wait(1500);
    EXPECT_EQ(tutorial().step, 4);
    EXPECT_TRUE(drive().shows("skip the tutorial"));
}

TEST_F(TutorialTest, APageClosesThePopUpBeneathIt) {
    begin();
    tutorial().step = 3;
    scene().tutorial->showTutorialStep();
    drive().wait(1000);
    drive().tap({588, 296});
    drive().wait(300);
    ASSERT_TRUE(drive().shows("bakery"));
    scene().tutorial->completeTask(500);
    drive().wait(1500);
    EXPECT_FALSE(drive().shows("bakery"));
}

TEST_F(TutorialTest, ThePageFollowsAChangeOfLanguage) {
    begin();
    drive().tapText("played before?");
    drive().wait(500);
    stats().settings.language = game().ui.language.setLanguage("de");
    drive().key("escape");
    drive().wait(1500);
    EXPECT_TRUE(drive().shows(game().ui.translate("skip the tutorial")));
}

TEST_F(TutorialTest, TheLastPointerStaysUntilItsButtonIsPressed) {
    begin();
    drive().tapText("skip the tutorial");
    drive().wait(10'000);
    EXPECT_TRUE(drive().shows("tap here to add buildings"));

    drive().tapNamed("addBuilding");
    drive().wait(1000);
    EXPECT_EQ(game().overlayName(), "addbuilding");
    drive().key("escape");
    drive().wait(500);
    EXPECT_FALSE(drive().shows("tap here to add buildings"));
}

TEST_F(TutorialTest, SkippingAsksForNoName) {
    begin();
    drive().tapText("skip the tutorial");
    drive().wait(2000);
    EXPECT_FALSE(tutorial().firstLoad);
    EXPECT_FALSE(drive().shows("city name"));
    EXPECT_FALSE(drive().shows("welcome, mayor"));
    EXPECT_EQ(buttonsShown(), 11);
}

} // namespace
} // namespace bm
