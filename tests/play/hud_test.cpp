#include "city/actions/daily_bonus.hpp"
#include "city/catalogue/levels.hpp"
#include "city/state/deeds.hpp"
#include "city/storage/city_storage.hpp"
#include "engine/system/calendar.hpp"
#include "play/play_test.hpp"
#include "support/local_server.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/cities/other_device.hpp"
#include "view/scene/cities/version_notices.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/ui/scenes/screens.hpp"

#include <ctime>

namespace bm {
namespace {

using namespace testing;

class HudTest : public PlayTest {
protected:
    /// Waits for the control, taps it, and lets the screen settle.
    void press(std::string_view name) {
        drive().until([&] { return showsControl(name); }, name, 90'000);
        drive().wait(100);
        drive().tapNamed(name);
        drive().wait(400);
    }
    void enterOnline() {
        options.settings.server = server_.emplace().serverBaseUrl();
        options.now = std::time(nullptr);
        enterCity();
    }

    std::optional<test::LocalServer> server_;
};

TEST_F(HudTest, MenusCloseFromOutsideAndTheWarehouseWaitsForLevelTen) {
    enterCity();
    drive().until("2,000,000");
    press("tools");
    EXPECT_TRUE(showsControl("bulldoze"));
    drive().tap({480, 270});
    EXPECT_FALSE(showsControl("bulldoze"));
    press("tools");
    drive().key("escape");
    EXPECT_FALSE(showsControl("bulldoze"));
    EXPECT_FALSE(drive().shows("Quit your game?"));

    press("warehouse");
    EXPECT_TRUE(drive().shows("your warehouse is unlocked when you have reached level 10"));
}

TEST_F(HudTest, HelpOpensAPageThatTheServerHas) {
    enterCity();
    press("help");
    ASSERT_EQ(drive().device.openedUrls.size(), 1u);
    EXPECT_EQ(drive().device.openedUrls.front(), drive().settings.websiteBaseUrl + "games/brindlemark3/help.htm");
}

TEST_F(HudTest, TheBarsMakeWayForAScreenAndComeBack) {
    enterCity();
    press("advisor");
    EXPECT_FALSE(showsControl("levelRing"));
    press("close");
    EXPECT_TRUE(showsControl("levelRing"));
}

TEST_F(HudTest, AHiddenHudComesBackAtTheEdgesOfAResizedScreen) {
    const Hud& hud = *enterCity().hud;
    press("more");
    press("hideHud");
    EXPECT_FALSE(showsControl("addBuilding"));
    game().ui.scenes.showOverlay(screens::CityAdvisor{});
    drive().wait(1000);
    EXPECT_EQ(std::ranges::count(drive().screen().targets, "close", &SeenObject::text), 1);
    press("close");
    drive().resize({1024, 768});
    press("close");
    EXPECT_EQ(hud.bottom.positionOf(HudButton::AddBuilding), (Vec2{60, 630 - 35}));
    EXPECT_EQ(scene().gold.toScreen({}), (Vec2{700, -90 + 24}));
    EXPECT_TRUE(showsControl("addBuilding"));
}

TEST_F(HudTest, AWarningLeadsToTheBuildingThatItIsAbout) {
    SceneContext& scene = enterCity();
    const TilePos house{110, 90};
    const auto needsPower = [](const BuildingSpec& kind) { return kind.needs(Resource::Power); };
    scene.city.map.edit(house).building.spec = &*std::ranges::find_if(scene.city.catalogue.buildings(), needsPower);
    scene.messageBar->addMessage({.text = "first", .icon = SuggestedBuilding{"r5"}});
    scene.messageBar->addMessage({.text = "no power", .icon = Need::Power});
    EXPECT_FALSE(drive().shows("first"));

    scene.mapControls->open(scene.camera.tileAt({480, 440}));
    bool isPressed = false;
    scene.mapControls->addButton("beneath", HudIcon::Confirm, {}, [&] { isPressed = true; });
    drive().tapText("no power");
    EXPECT_FALSE(isPressed);
    EXPECT_EQ(scene.camera.centreTile(), house);
    EXPECT_FALSE(drive().shows("no power"));
}

TEST_F(HudTest, AMessageWaitsUntilTheCityCanBeSeen) {
    SceneContext& scene = enterCity();
    press("advisor");
    scene.messageBar->addMessage({.text = "resources sold"});
    drive().wait(10'000);
    EXPECT_FALSE(drive().shows("resources sold"));
    press("close");
    EXPECT_TRUE(drive().shows("resources sold"));
}

TEST_F(HudTest, TheEyeToolsLabelMakesWayForAMessage) {
    SceneContext& scene = enterCity();
    stats().settings.enhancedEyeTool = true;
    scene.hud->followCity();
    for (int click = 0; click < 3; ++click) {
        drive().tapNamed("eyeTool");
        drive().wait(150);
    }
    EXPECT_TRUE(drive().shows("commercial"));
    const Rect usual = drive().boundsOfNamed("eyeToolLabel");
    scene.messageBar->addMessage({.text = "you do not have enough power", .icon = Need::Power});
    EXPECT_LE(drive().boundsOfNamed("eyeToolLabel").yMax, drive().boundsOfNamed("messageBar").yMin);
    drive().wait(7000);
    EXPECT_EQ(drive().boundsOfNamed("eyeToolLabel"), usual);
}

TEST_F(HudTest, WhoeverOnlyLooksAroundHasNotPlayed) {
    enterOnline();
    const std::int64_t deeds = countDeeds(stats());
    for (const char* screen : {"addbuilding", "addroad", "citywarehouse", "cityexchange", "citystats", "cityadvisor",
                               "cityinfo", "cityleaderboard", "citymap", "cityachievements", "settings",
                               "systemnotifications", "minigame.play", "minigame.chess"}) {
        game().ui.scenes.showOverlay(screen);
        drive().wait(2000);
        EXPECT_EQ(game().ui.scenes.activeScene(), screen);
        game().ui.scenes.hideOverlay();
        drive().wait(1000);
        EXPECT_EQ(countDeeds(stats()), deeds) << screen;
    }
}

TEST_F(HudTest, TheLastLevelIsAStar) {
    enterCity();
    const auto showsLevel = [this] {
        return std::ranges::any_of(drive().screen().texts, [](const SeenObject& seen) {
            return Rect{0, 0, 80, 90}.contains(seen.bounds.centre());
        });
    };
    EXPECT_TRUE(showsLevel());
    stats().progress.level = maxLevel;
    drive().wait(1500);
    EXPECT_FALSE(showsLevel());
}

TEST_F(HudTest, OnlyAVolcanoThatEruptsHasAPlayButton) {
    SceneContext& scene = enterCity();
    const TilePos at{110, 90};
    for (const auto& [kind, button] : {std::pair{"l240", "animate"}, std::pair{"l241", "upgrade"}}) {
        scene.city.map.edit(at).building.spec = &scene.city.catalogue.at(kind);
        scene.camera.centreOn(at);
        scene.buildingPopup->addInfoOverlay(at);
        drive().wait(200);
        EXPECT_TRUE(showsControl(button)) << kind;
    }
}

TEST_F(HudTest, LevelTenPaysAndTakesTheHelpButtonAway) {
    enterCity();
    EXPECT_TRUE(showsControl("help"));
    stats().progress.level = 9;
    stats().progress.xp = xpToLeaveLevel(9);
    drive().until("LEVEL 10");
    EXPECT_TRUE(drive().shows("as a reward you've gained $100k, 1 gold"));
    press("close");
    drive().until([&] { return stats().gates.canOnFrame; }, "play");
    EXPECT_FALSE(showsControl("help"));
    EXPECT_TRUE(showsControl("addBuilding"));
}

TEST_F(HudTest, TheWheelPaysThePrizeUnderThePointerOnce) {
    enterCity();
    stats().bonuses.timeLastDailyBonus = 0;
    stats().progress.daysPlayed = 7;
    drive().until("your daily bonus is ready — spin the wheel!");
    drive().wait(60'000);
    EXPECT_EQ(std::ranges::count(stats().messageLog.entries(), "your daily bonus is ready — spin the wheel!",
                                 &ActivityLogEntry::message),
              1);
    press("dailyBonus");
    press("spin");
    drive().wait(5000);
    EXPECT_FALSE(showsControl("close"));
    drive().wait(500);

    std::int64_t shown = 0;
    for (const auto& text : drive().screen().texts) {
        const Vec2 fromHub = text.bounds.centre() - Vec2{305, 360};
        if (std::abs(fromHub.x) < 10 && fromHub.y < 0 && fromHub.y > -170) shown = std::stoi(text.text);
    }
    const std::int64_t before = stats().wallet.getGold();
    drive().tap({730, 330});
    drive().wait(100);
    drive().tap({730, 330});
    drive().wait(400);
    EXPECT_GT(shown, 0);
    EXPECT_EQ(stats().wallet.getGold(), before + shown);
    EXPECT_EQ(stats().progress.daysPlayed, 8);
    EXPECT_FALSE(isDailyBonusDue(stats()));
}

TEST_F(HudTest, ABonusBuildingIsAnnouncedOnceAndOnlyBesideItsButton) {
    enterCity();
    const auto isAnnounced = [this](int secondsToGo) {
        stats().bonuses.timeLastBonusBuilding = stats().gameTime - Bonuses::buildingInterval + secondsToGo;
        drive().wait(3000);
        const bool isShown = drive().shows("your bonus building is ready");
        drive().wait(7000);
        return isShown;
    };
    drive().wait(2000);
    EXPECT_TRUE(isAnnounced(3));
    EXPECT_FALSE(isAnnounced(0));
    stats().bonuses.bonusBuildingsCollected.assign(bonusBuildingCount, {.building = "b1", .built = true});
    EXPECT_FALSE(isAnnounced(3));
    stats().bonuses.bonusBuildingsCollected.clear();
    scene().storage.leaveHome();
    EXPECT_FALSE(isAnnounced(3)) << "it cannot be collected on a visit";
}

TEST_F(HudTest, ABonusBuildingIsFreeAndTheNextTakesTwelveHours) {
    enterCity();
    stats().bonuses.timeLastBonusBuilding = 0;
    // High enough for the building's experience to bring no new level.
    stats().progress.level = 200;
    press("bonusBuilding");
    EXPECT_TRUE(drive().shows("10 remaining"));
    press("spin");

    const Wallet before = stats().wallet;
    press("confirm");
    press("confirm");
    EXPECT_GE(stats().wallet.getMoney(), before.getMoney());
    EXPECT_GE(stats().wallet.getGold(), before.getGold());
    EXPECT_THAT(stats().bonuses.bonusBuildingsCollected, ElementsAre(Field(&BonusBuilding::built, true)));

    press("bonusBuilding");
    EXPECT_TRUE(drive().shows("bonus building in"));
    drive().wait(2000);
    EXPECT_TRUE(drive().shows("11 : 59 : 5"));
    EXPECT_FALSE(showsControl("spin"));
}

TEST_F(HudTest, ATenthAwardThatWasNotBuiltSurvivesARestart) {
    enterCity();
    stats().bonuses.bonusBuildingsCollected.assign(10, {"r1", 0, true});
    stats().bonuses.bonusBuildingsCollected.back().built = false;
    scene().storage.saveMap({.immediate = true});
    relaunch();
    enterCity();
    press("bonusBuilding");
    EXPECT_TRUE(drive().shows("1 remaining"));
}

TEST_F(HudTest, AnUnlockThatFoundNoAdDoesNotSwallowTheNextGold) {
    enterOnline();
    stats().counters.adsShownToday = maxAdsPerDay;
    EXPECT_FALSE(scene().rewards->playAdToUnlock(LandArea{3, 2}));
    drive().until("sorry an ad is not available at this time");
    drive().wait(300);
    drive().key("escape");
    drive().wait(3000);

    stats().counters.adsShownToday = 0;
    press("freeGold");
    drive().until("you have been credited 1 gold");
    EXPECT_EQ(stats().counters.rewardGold, 1);
    EXPECT_TRUE(scene().city.map.isTileLocked({11, 6}));
}

TEST_F(HudTest, AnAdIsPaidThoughTheWindowClosesAtOnce) {
    enterOnline();
    press("freeGold");
    drive().close();
    relaunch();
    enterCity();
    EXPECT_EQ(stats().counters.rewardGold, 1);
}

TEST_F(HudTest, LandUnlockedByAnAdIsSaved) {
    enterOnline();
    EXPECT_TRUE(scene().rewards->playAdToUnlock(LandArea{3, 2}));
    drive().wait(4000);
    relaunch();
    EXPECT_FALSE(enterCity().city.map.isTileLocked({11, 6}));
    EXPECT_EQ(stats().counters.adsShownToUnlockLand, 1);
}

TEST_F(HudTest, APresentPaysOnce) {
    options.now = utcSeconds({2026, 12, 27});
    SceneContext& scene = enterCity();
    stats().bonuses.timeLastPresentBonus = 0;
    scene.rewards->housekeeping();
    drive().wait(600);
    for (const DisplayObject& graphic : scene.layers.building.children()) {
        const auto parts = Group::from(graphic).children();
        if (!parts.empty() && parts.back().name() == "present")
            scene.camera.centreOn(worldXYToGrid(graphic.position()));
    }
    const std::int64_t before = stats().wallet.getGold();
    press("present");
    EXPECT_THAT(stats().wallet.getGold() - before, AllOf(Ge(5), Le(20)));
    drive().wait(200);
    EXPECT_FALSE(showsControl("present"));
}

TEST_F(HudTest, TheHeatMapMovesTheCameraAndGivesTheHudBack) {
    SceneContext& scene = enterMetropolis();
    drive().tapNamed("heatMap");
    EXPECT_TRUE(drive().shows("calculating, please wait..."));
    drive().until("ecology");
    EXPECT_FALSE(showsControl("addBuilding"));
    drive().tapText("police");

    drive().tap({160 + 30, 85});
    EXPECT_EQ(scene.camera.centreTile(), (TilePos{120, 80}));
    press("close");
    EXPECT_TRUE(scene.isIdle());
    EXPECT_TRUE(showsControl("addBuilding"));
}

TEST_F(HudTest, AVisitorLikesRatesBefriendsAndGoesHome) {
    enterOnline();
    server_->upload("neighbour");
    scene().storage.leaveHome();
    scene().citySwitch->hideCity({});
    scene().visit->begin({.deviceID = "neighbour", .name = "Next Door", .residential = 12'500, .likes = 41});
    drive().until([&] { return scene().isIdle(); }, "the visit");
    press("like");
    EXPECT_TRUE(drive().shows("rate this city?"));
    EXPECT_TRUE(drive().shows("42"));
    press("star4");
    drive().wait(1000);
    press("ratings");
    drive().until("1 rating");
    press("close");
    press("addFriend");
    EXPECT_FALSE(showsControl("addFriend"));
    EXPECT_TRUE(stats().social.friends.contains("neighbour"));

    press("goHome");
    drive().until([&] { return showsControl("addBuilding"); }, "the HUD");
    EXPECT_TRUE(stats().gates.myMap);
    EXPECT_FALSE(scene().visit->isOn());
}

TEST_F(HudTest, ANewerSaveElsewhereBlocksSaving) {
    enterCity();
    drive().device.online = true;
    drive().scriptedHttp.reply("get.php", R"({"xp": 9999, "level": 12, "device": "android  13 Phone",
                                              "currentGameTime": "Sat Dec 26 10:48:22 2026"})");
    drive().suspend();
    drive().resume();
    drive().until("Last played on an Android 13 at level 12 on 26 dec 2026, 10:48.");
    EXPECT_TRUE(stats().gates.savesBlocked);
}

TEST_F(HudTest, SavingIsNeverSwitchedOffInSilenceAfterTheUpdateNotice) {
    VersionNotices& notices = *enterCity().versionNotices;
    stats().identity.currentVersion = 1;
    notices.showGameUpdatedNotice();
    drive().until("game updated");

    // As when a city from a newer build is taken over.
    notices.showOldVersionNotice();
    drive().until("old version detected");
    EXPECT_TRUE(drive().shows("please update your game.")) << "a desktop has no store";
}

TEST(OtherDevice, OddModelsAndDatesAreToldPlainly) {
    EXPECT_EQ(deviceFamily("iPhone or iPad"), "iPad");
    EXPECT_EQ(deviceFamily("Android 9 KFMAWI"), "Amazon Fire");
    EXPECT_EQ(deviceFamily("Linux 6.1.0  x86"), "");
    EXPECT_EQ(friendlyDate("Tue Mar 10 09:05:00 2026", "de"), "10 Mär 2026, 09:05");
    EXPECT_EQ(friendlyDate("Tue Mar 10 09:05:00 2026", "ko"), "2026년 3월 10일 09:05");
    EXPECT_EQ(friendlyDate("Tue Mar  3 09:05:00 2026", "en"), "Tue Mar  3 09:05:00 2026");
}

} // namespace
} // namespace bm
