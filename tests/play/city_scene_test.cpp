#include "play/play_test.hpp"

#include "support/local_server.hpp"
#include "support/test_gates.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/scene/core/play_gate.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/overlay_result.hpp"

#include <filesystem>

namespace bm {
namespace {

/// An overlay with nothing on it, to leave any result with.
struct Blank {
    static constexpr std::string_view name = "blank";
};

class CitySceneTest : public PlayTest {
protected:
    void openOverlay() {
        game().ui.scenes.add<Blank, Overlay>();
        game().ui.scenes.showOverlay(Blank{});
        drive().wait(300);
    }

    void leave(const OverlayResult& result) {
        openOverlay();
        game().ui.scenes.hideOverlay(result);
        drive().runFrame();
    }

    void waitForPlay() {
        drive().until([&] { return stats().gates.isLive() && stats().gates.canCollectIncome; }, "play");
    }

    /// The first building of the start city that the player could upgrade.
    TilePos findBuilding() {
        for (const TilePos tile : mapTiles) {
            const Building& building = game().city.map[tile].building;
            if (building && building->produces(Resource::Power)) return tile;
        }
        throw std::runtime_error("the city has no power plant");
    }

    void selectBuilding() {
        leave(results::GotoBuilding{std::string(game().city.map[findBuilding()].building.name())});
        drive().wait(300);
    }
};

TEST_F(CitySceneTest, PlayStartsWithAZoomIntoTheMiddleAndIncomeComesLater) {
    drive().until([&] { return stats().gates.gotData; }, "the saved game");
    stats().tutorial.firstLoad = false;
    drive().until([&] { return stats().gates.loaded; }, "the city");
    EXPECT_NEAR(scene().camera.zoom(), 0.75, 0.01);
    drive().drag({480, 200}, {600, 200}, 200);
    drive().wait(600);
    EXPECT_EQ(scene().camera.zoom(), 1);
    EXPECT_EQ(scene().camera.centreTile(), (TilePos{100, 100}));
    EXPECT_FALSE(stats().gates.canCollectIncome);
    drive().wait(2600);
    EXPECT_TRUE(stats().gates.canCollectIncome);
}

TEST_F(CitySceneTest, ARushOfIncomeChimesTwiceWhereEveryQuickClickIsHeard) {
    ListenerSlot<Feedback>& feedback = enterCity().city.feedback;
    for (int frame = 0; frame < 40; ++frame) {
        feedback->play(Sound::Collect);
        if (frame % 5 == 0) feedback->play(Sound::Build);
        drive().runFrame();
    }
    EXPECT_EQ(drive().audio.findFreeChannel(6), 6 + 2 + 8);
}

TEST_F(CitySceneTest, AnOverlayFreezesTheCityUntilEscapeClosesIt) {
    const SceneContext& scene = enterCity();
    const Vec2 pan = scene.camera.pan();
    openOverlay();
    EXPECT_EQ(scene.layers.master.alpha(), 0);
    EXPECT_EQ(scene.layers.screenCapture.childCount(), 1);
    drive().drag({480, 200}, {600, 200}, 200);
    EXPECT_EQ(scene.camera.pan(), pan);

    drive().key("escape");
    EXPECT_EQ(game().overlayName(), "");
    EXPECT_FALSE(drive().shows("Quit your game?"));
    EXPECT_EQ(scene.layers.master.alpha(), 1);
    EXPECT_FALSE(scene.playGate->buttonsReady());
    drive().wait(250);
    EXPECT_TRUE(scene.playGate->buttonsReady());
}

TEST_F(CitySceneTest, EscapeBeforeAnOverlayIsBuiltLeavesNoFrozenMap) {
    const SceneContext& scene = enterCity();
    game().ui.scenes.add<Blank, Overlay>();
    game().ui.scenes.showOverlay(Blank{});
    drive().key("escape");
    drive().wait(300);
    EXPECT_EQ(scene.layers.master.alpha() == 0, game().ui.scenes.isOverlay());
}

TEST_F(CitySceneTest, QuittingAsksFirstAndSaves) {
    enterCity();
    stats().identity.cityName = "last words";
    drive().key("escape");
    drive().key("escape");
    drive().wait(300);
    EXPECT_FALSE(drive().shows("Quit your game?"));

    drive().key("escape");
    drive().wait(300);
    drive().tapText("YES");
    drive().until("saving your city to the internet. please wait...");
    drive().suspend(); // Minimising does not hold it up.
    drive().until([&] { return drive().loop.hasQuit(); }, "the end", 1000);
    relaunch();
    enterCity();
    EXPECT_EQ(stats().identity.cityName, "last words");
}

TEST_F(CitySceneTest, ClosingDuringAVisitKeepsWhatWasEarnedThere) {
    enterCity().storage.leaveHome();
    stats().social.friends.add("neighbour");
    drive().close();
    relaunch();
    enterCity();
    EXPECT_TRUE(stats().social.friends.contains("neighbour"));
}

TEST_F(CitySceneTest, TheServerIsAskedForItsTimeAfterASleep) {
    enterCity();
    drive().device.online = true;
    drive().sleep(8 * 3'600'000);
    drive().wait(6000);
    EXPECT_EQ(drive().scriptedHttp.requestsTo("gettime").size(), 1U);
}

TEST_F(CitySceneTest, AFailedSaveIsToldOnceTheMessageBarCanBeSeen) {
    enterCity();
    openOverlay();
    drive().files.dieAfter(0);
    game().storage.saveData();
    drive().wait(15'000);
    game().ui.scenes.hideOverlay();
    drive().until([&] { return drive().shows("your city could not be saved"); }, "the message", 2000);
    drive().close();
    EXPECT_TRUE(game().storage.finishSaving());
}

TEST_F(CitySceneTest, MinimisingCannotHoldUpAGameThatWasToldToEnd) {
    enterCity();
    stats().identity.cityName = "last words";
    drive().loop.closeRequested.emit();
    drive().suspend();
    drive().until([&] { return drive().loop.hasQuit(); }, "the end", 3100);
    relaunch();
    enterCity();
    EXPECT_EQ(stats().identity.cityName, "last words");
}

TEST_F(CitySceneTest, SuspendingPutsBackTheBuildingInHandAndSaves) {
    enterCity();
    leave(results::PlaceBuilding{"r1"});
    ASSERT_EQ(game().city.screen.uiMode.tool, Tool::Building);
    stats().identity.cityName = "asleep";
    TestGates::set(stats().gates.canAnimate, true);
    drive().suspend();
    EXPECT_TRUE(game().city.screen.uiMode.isIdle());

    // A burst of events counts once, and does not lose the animations.
    drive().resume();
    drive().suspend();
    drive().resume();
    drive().wait(300);
    EXPECT_EQ(stats().identity.resumeCount, 1);
    EXPECT_TRUE(stats().gates.canAnimate);
    relaunch();
    enterCity();
    EXPECT_EQ(stats().identity.cityName, "asleep");
}

TEST_F(CitySceneTest, ALateRestartCannotUndoANewerStop) {
    SceneContext& scene = enterCity();
    const Hold popup = scene.holds.take({Held::Play});
    scene.citySwitch->hideCity({.name = std::string(40, 'a')});
    popup.letGo();
    drive().key("space");
    drive().wait(1000);
    EXPECT_FALSE(stats().gates.canOnFrame);
    EXPECT_TRUE(drive().shows(std::string(30, 'a')));
    EXPECT_FALSE(drive().shows(std::string(31, 'a')));
    EXPECT_FALSE(std::filesystem::is_empty(drive().files.path(Folder::Pictures, "")));
}

TEST_F(CitySceneTest, AFailedVisitEndsInPlayWhereverItBegan) {
    for (const bool isAtHome : {true, false}) {
        SceneContext& scene = enterCity();
        TestGates::set(stats().gates.myMap, isAtHome);
        if (!isAtHome) scene.visit->begin({});
        openOverlay();
        scene.citySwitch->hideCity({.name = "elsewhere"});
        TestGates::set(stats().gates.loaded, false);
        game().ui.scenes.hideOverlay(results::Visit{});
        drive().until([&] { return stats().gates.loaded; }, "the city");
        drive().wait(1000);
        EXPECT_FALSE(drive().shows("elsewhere"));
        EXPECT_TRUE(stats().gates.canOnFrame);
        EXPECT_EQ(stats().gates.myMap, isAtHome);
        EXPECT_EQ(scene.layers.master.alpha(), 1);
        EXPECT_TRUE(scene.isIdle());
    }
}

TEST_F(CitySceneTest, AFailedAccountSyncLetsTheOwnCityPlayOn) {
    const test::LocalServer server;
    options.settings.server = server.serverBaseUrl();
    enterCity();
    leave(results::Connect{LinkChannel::Email, "nobody"});
    drive().until("syncing with email, please wait...");
    EXPECT_FALSE(stats().gates.canOnFrame);
    waitForPlay();
    EXPECT_FALSE(game().ui.loadingScreen.isUp());
}

TEST_F(CitySceneTest, AResetStartsPlayOnTheNewMap) {
    const SceneContext& scene = enterMetropolis();
    leave(results::Reset{.mode = ResetMode::Hard});
    drive().until("calculating, please wait...");
    waitForPlay();
    EXPECT_EQ(stats().progress.level, 1);
    EXPECT_EQ(scene.layers.master.alpha(), 1);
    EXPECT_TRUE(showsControl("levelRing"));
    EXPECT_TRUE(showsControl("addBuilding"));
    EXPECT_TRUE(showsControl("help")) << "the player is a beginner again";
    EXPECT_TRUE(showsControl("bonusBuilding"));
}

TEST_F(CitySceneTest, GiftsAreCreditedIfTheyArePositive) {
    enterCity();
    const std::int64_t gold = stats().wallet.getGold();
    leave(results::Credit{results::Currency::Gold, -5});
    leave(results::Credit{results::Currency::Gold, 3});
    drive().until("you have been credited 3 gold");
    EXPECT_EQ(stats().wallet.getGold(), gold + 3);
}

TEST_F(CitySceneTest, EachCommandPutsItsToolInHand) {
    const std::pair<OverlayResult, Tool> cases[] = {
        {results::PlaceBuilding{"r1"}, Tool::Building},
        {results::Preview{"r1"}, Tool::Building},
        {results::BuildingFromNotification{"r1", 7}, Tool::Building},
        {results::BuildingFromNotification{"no such building", 7}, Tool::None},
        {results::AddRoad{results::AddRoad::Kind::Highway}, Tool::Road},
        {results::AddRoad{results::AddRoad::Kind::Subway}, Tool::Subway},
    };
    enterCity();
    for (const auto& [result, tool] : cases) {
        leave(result);
        EXPECT_EQ(game().city.screen.uiMode.tool, tool) << result.index();
        drive().wait(600);
        if (tool != Tool::None) drive().tapNamed("cancel");
        drive().wait(600);
        ASSERT_TRUE(game().city.screen.uiMode.isIdle());
    }
    const TilePos plant = findBuilding();
    leave(results::Delete{plant});
    drive().wait(1000);
    EXPECT_FALSE(game().city.map[plant].building);
}

TEST_F(CitySceneTest, ABuildingsPopUpOffersItsActionsOnlyAtHome) {
    SceneContext& scene = enterCity();
    selectBuilding();
    EXPECT_TRUE(drive().shows(game().city.map[findBuilding()].building->displayName));
    for (const char* name : {"info", "upgrade", "delete", "copy"}) EXPECT_TRUE(showsControl(name)) << name;
    drive().tapNamed("copy");
    EXPECT_EQ(game().city.screen.uiMode.tool, Tool::Building);
    drive().wait(600);
    drive().tapNamed("cancel");
    drive().wait(600);

    TestGates::set(stats().gates.myMap, false);
    stats().settings.advancedMode = true;
    scene.buildingPopup->addInfoOverlay(findBuilding());
    drive().wait(600);
    EXPECT_FALSE(showsControl("info"));
    EXPECT_EQ(scene.layers.advancedMode.childCount(), 1);
    openOverlay();
    EXPECT_EQ(scene.layers.advancedMode.childCount(), 0);
}

} // namespace
} // namespace bm
