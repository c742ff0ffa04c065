/// What a player meets who does not wait for a fade to end.
#include "city/actions/daily_bonus.hpp"
#include "city/catalogue/levels.hpp"
#include "city/simulation/building_search.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/map_rebuild.hpp"
#include "play/play_test.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/scenes/overlay_result.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

class Collisions : public PlayTest {
protected:
    void SetUp() override {
        enterCity();
        drive().until([&] { return stats().gates.canCollectIncome; }, "income");
    }

    /// A name after "#", or else a text.
    void press(std::string_view control, double thenWaitMs = 400) {
        control.starts_with('#') ? drive().tapNamed(control.substr(1)) : drive().tapText(control);
        drive().wait(thenWaitMs);
    }
    Vec2 placeOf(std::string_view name) { return drive().boundsOfNamed(name).centre(); }
    void earnALevel() { stats().progress.xp = xpToLeaveLevel(stats().progress.level); }
    void offerDailyBonus() {
        stats().bonuses.timeLastDailyBonus = 0;
        drive().until([&] { return showsControl("dailyBonus"); }, "the daily bonus", 90'000);
        drive().wait(500);
    }
    const BuildingSpec& aGoldBuilding() {
        return *std::ranges::find_if(game().catalogue.buildings(),
                                     [](const BuildingSpec& kind) { return kind.gold > 0; });
    }
};

TEST_F(Collisions, ALevelUpEndsThePressBeneathIt) {
    const Vec2 button = placeOf("addBuilding");
    drive().touch(0, TouchPhase::Began, button);
    earnALevel();
    drive().until("LEVEL 2");
    drive().touch(0, TouchPhase::Ended, button);
    drive().wait(500);
    EXPECT_EQ(game().overlayName(), "");
    EXPECT_TRUE(drive().shows("LEVEL 2"));
}

TEST_F(Collisions, APressDuringWhichTheWindowIsMinimisedIsNoClick) {
    drive().touch(0, TouchPhase::Began, placeOf("addBuilding"));
    drive().suspend();
    drive().resume();
    drive().wait(500);
    EXPECT_EQ(game().overlayName(), "");
}

TEST_F(Collisions, ALevelUpWaitsForAMessageBoxAndForTheQuestionWhetherToQuit) {
    for (const bool isQuitting : {false, true}) {
        const int level = stats().progress.level;
        isQuitting ? drive().key("escape") : press("#warehouse");
        earnALevel();
        drive().wait(3000);
        EXPECT_EQ(stats().progress.level, level);

        drive().key("escape");
        drive().until("as a reward");
        drive().key("escape");
        drive().wait(1000);
    }
}

TEST_F(Collisions, EscapeClosesAScreenThatWasOpenedRightAfterALevelUp) {
    earnALevel();
    drive().until("LEVEL 2");
    drive().wait(300);
    press("#close", 200);
    press("#advisor", 200);
    ASSERT_EQ(game().overlayName(), "cityadvisor");
    drive().key("escape");
    EXPECT_EQ(game().overlayName(), "");
}

TEST_F(Collisions, EscapeClosesAToolsHelpAndPressesNoButtonThatIsHeld) {
    scene().tools->openWater();
    drive().wait(300);
    press("#toolHelp");
    drive().key("escape");
    drive().wait(300);
    EXPECT_FALSE(showsControl("lock") || drive().shows("Quit your game?"));

    drive().touch(0, TouchPhase::Began, placeOf("cancel"));
    drive().key("escape");
    EXPECT_TRUE(drive().shows("Quit your game?"));
    EXPECT_FALSE(game().city.screen.uiMode.isIdle());
}

TEST_F(Collisions, TheBarsAreDeafOnceAScreenHasBeenAskedFor) {
    const Vec2 warehouse = placeOf("warehouse");
    game().ui.scenes.showOverlay(screens::CityAdvisor{});
    drive().touch(0, TouchPhase::Began, warehouse);
    drive().touch(0, TouchPhase::Ended, warehouse);
    drive().wait(400);
    EXPECT_FALSE(drive().shows("your warehouse is unlocked"));
}

TEST_F(Collisions, AnAchievementBeneathTheQuestionForARatingDoesNotBringItBack) {
    const std::string question = "do you enjoy playing Brindlemark 3?";
    stats().progress.level = 16;
    stats().counters.citiesVisited = 2;
    recalculateAchievements(game().city);
    drive().until(question);
    const std::int64_t money = stats().wallet.getMoney();
    stats().counters.citiesLiked = 2;
    recalculateAchievements(game().city);
    drive().wait(20'000);
    EXPECT_GT(stats().wallet.getMoney(), money);
    drive().key("escape");
    drive().wait(3000);
    EXPECT_FALSE(drive().shows(question));
}

TEST_F(Collisions, TheWheelIsNotOfferedAgainWhileItCloses) {
    offerDailyBonus();
    press("#dailyBonus");
    press("#spin", 6000);
    press("#close", 50);
    scene().rewards->housekeeping();
    drive().wait(600);
    EXPECT_FALSE(isDailyBonusDue(stats()));
    EXPECT_FALSE(showsControl("dailyBonus"));
}

TEST_F(Collisions, TheWheelsButtonAsksWhetherABonusIsDue) {
    offerDailyBonus();
    stats().bonuses.timeLastDailyBonus = stats().gameTime;
    press("#dailyBonus");
    EXPECT_FALSE(showsControl("spin"));
}

TEST_F(Collisions, TheWheelsButtonGoesWithAHardReset) {
    offerDailyBonus();
    press("#advisor");
    game().ui.scenes.hideOverlay(results::Reset{.mode = ResetMode::Hard});
    drive().wait(1000);
    drive().until([&] { return stats().gates.isLive(); }, "the new city");
    drive().wait(1500);
    EXPECT_FALSE(showsControl("dailyBonus"));
}

TEST_F(Collisions, AStoredCopyCannotBeBuiltBetweenYesAndItsDeletion) {
    const std::string& name = aGoldBuilding().name;
    stats().warehouse.addBuildingToWarehouse(name, 0);
    game().ui.scenes.showOverlay(screens::CityWarehouse{});
    drive().wait(400);
    press("#" + name);
    press("DELETE");
    press("YES", 170);
    const Vec2 build = drive().boundsOfText("BUILD").centre();
    drive().touch(0, TouchPhase::Began, build);
    drive().touch(0, TouchPhase::Ended, build);
    drive().wait(400);
    EXPECT_TRUE(game().city.screen.uiMode.isIdle());
    EXPECT_EQ(stats().warehouse.getCountOfBuildings(), 0);
}

TEST_F(Collisions, AClickJustAfterYesDoesNotDropTheDeletion) {
    constexpr TilePos home{100, 100};
    putBuilding(game().city, home, aGoldBuilding());
    rebuildBuildings(game().city);
    countBuildings(game().city.map);
    scene().tools->openDelete(home);
    drive().wait(300);
    const Vec2 cancel = placeOf("cancel");
    press("#confirm");
    press("YES", 170);
    drive().touch(0, TouchPhase::Began, cancel);
    drive().touch(0, TouchPhase::Ended, cancel);
    drive().wait(400);
    EXPECT_FALSE(game().city.map[home].building);
}

} // namespace
} // namespace bm
