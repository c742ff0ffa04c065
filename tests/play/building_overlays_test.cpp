#include "app/game.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/simulation/building_search.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/map_rebuild.hpp"
#include "play/play_test.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

constexpr TilePos home{100, 100};

class BuildingOverlays : public PlayTest {
protected:
    void SetUp() override { drive().enterCity(); }

    Tool tool() { return game().city.screen.uiMode.tool; }
    bool shows(std::string_view text) { return drive().shows(text); }

    void settle() { drive().wait(400); }
    void open(auto screen) {
        game().ui.scenes.showOverlay(screen);
        settle();
    }
    /// A name after "#", or else a text.
    void press(std::string_view control) {
        control.starts_with('#') ? drive().tapNamed(control.substr(1)) : drive().tapText(control);
        settle();
    }
    /// Its menu of sub-categories, which would take the first touch, is tapped away.
    void openCatalogue() {
        open(screens::AddBuilding{});
        drive().tap({480, 200});
        settle();
    }
    void pullUp(std::string_view name, double distance) {
        const Vec2 middle = drive().boundsOfNamed(name).centre();
        drive().drag(middle, middle - Vec2{0, distance}, 200);
        settle();
    }
    void clickTwice(Vec2 at) {
        drive().tap(at);
        drive().wait(250);
        drive().tap(at);
        settle();
    }
    /// At the head of a control, which a card lies over.
    void clickTwiceOnCardOver(std::string_view name) {
        const Rect area = drive().boundsOfNamed(name);
        clickTwice({area.centre().x, area.yMin + 8});
    }
    /// At the foot of a control, which a card above it leaves free.
    void clickTwiceBelow(std::string_view name) {
        const Rect area = drive().boundsOfNamed(name);
        clickTwice({area.centre().x, area.yMax - 8});
    }

    /// It counts as supplied until the next recalculation.
    Building& stand(std::string_view name, TilePos anchor = home) {
        City& city = game().city;
        putBuilding(city, anchor, game().catalogue.at(name));
        rebuildBuildings(city);
        countBuildings(city.map);
        reCalculateStatisticsForBuilding(city, anchor);
        return city.map.edit(anchor).building;
    }
};

TEST_F(BuildingOverlays, TheCatalogueBuildsWhatThePlayerCanAfford) {
    stats().wallet.setMoney(9'999);
    openCatalogue();
    pullUp("r1", 60);
    EXPECT_EQ(tool(), Tool::None);
    EXPECT_TRUE(shows("GET MONEY"));

    stats().wallet.setMoney(10'000);
    press("#right");
    press("#left");
    press("BUILD");
    EXPECT_EQ(tool(), Tool::Building);
    EXPECT_TRUE(shows("10k"));
}

TEST_F(BuildingOverlays, APictureDraggedUpIsPlacedUnderTheFinger) {
    openCatalogue();
    pullUp("r2", 220);
    ASSERT_EQ(tool(), Tool::Building);
    EXPECT_EQ(game().city.screen.uiMoveObject->spec->name, "r2");
    EXPECT_TRUE(isOnMap(game().city.screen.uiMoveObject->dragged));
}

TEST_F(BuildingOverlays, AnUnlockOpensOneKindAndLeavesItsNeighboursLocked) {
    open(screens::AddBuilding{.building = " r68 "});
    EXPECT_TRUE(shows("PREVIEW"));
    press("UNLOCK");
    EXPECT_TRUE(shows("$250k"));
    press("2 gold");
    EXPECT_TRUE(shows("BUILD"));
    EXPECT_EQ(stats().wallet.getGold(), Wallet::startGold - 2);

    drive().tap({480, 300});
    pullUp("r69", 60);
    EXPECT_EQ(tool(), Tool::None);
    EXPECT_TRUE(shows("PREVIEW"));
}

TEST_F(BuildingOverlays, TheCatalogueComesBackAsItWasLeftButForgetsAFruitlessSearch) {
    const auto search = [&](std::string_view text) {
        press("#searchsmall");
        drive().type(text);
        drive().key("return");
        drive().wait(700);
    };
    const auto reopen = [&] {
        drive().key("escape");
        settle();
        open(screens::AddBuilding{});
    };
    openCatalogue();
    press("#tab6");
    press("trash");
    reopen();
    EXPECT_EQ(game().ui.memory.buildingMenu.lastMenuCategory, "trash");
    EXPECT_FALSE(shows("diesel generator"));

    search("bakery");
    reopen();
    EXPECT_TRUE(shows("bakery"));

    search("zzz");
    EXPECT_TRUE(shows("nothing found"));
    reopen();
    EXPECT_TRUE(shows("small house"));
}

TEST_F(BuildingOverlays, ATabBringsItsBuildingsBackFromAnyOtherList) {
    game().ui.memory.buildingMenu.showFavourites = true;
    open(screens::AddBuilding{});
    EXPECT_FALSE(shows("small house"));
    press("#tab1");
    EXPECT_TRUE(shows("small house"));
}

TEST_F(BuildingOverlays, AClickThatClosesACardLetsTheNextOpenAnotherButDoNothingElse) {
    openCatalogue();
    press("#r1");
    clickTwiceBelow("r2");
    EXPECT_TRUE(shows("you have"));

    drive().tap({480, 60});
    settle();
    press("#filter");
    clickTwiceBelow("searchsmall");
    EXPECT_FALSE(shows("SEARCH"));
    press("#filter");
    clickTwiceBelow("close");
    ASSERT_EQ(game().overlayName(), screens::AddBuilding::name);
    press("#filter");
    clickTwiceBelow("r2");
    press("BUILD");
    EXPECT_EQ(game().city.screen.uiMoveObject->spec->name, "r2");

    stats().warehouse.setCapacity(2);
    for (const char* kind : {"r1", "r2"}) stats().warehouse.addBuildingToWarehouse(kind, 0);
    open(screens::CityWarehouse{});
    press("#r1");
    clickTwiceOnCardOver("r2");
    EXPECT_FALSE(shows("DELETE"));
    press("#r1");
    clickTwiceBelow("r2");
    EXPECT_TRUE(shows("DELETE"));
    clickTwiceBelow("unlock");
    EXPECT_EQ(stats().counters.totalGoldSpent, 0);
}

TEST_F(BuildingOverlays, TheSubCategoryMenuTakesTheTouchThatClosesItButNotTheWheel) {
    open(screens::AddBuilding{});
    press("all");
    EXPECT_TRUE(shows("towers"));
    press("#tab2");
    EXPECT_FALSE(shows("towers"));
    EXPECT_TRUE(shows("small house"));

    press("#tab2");
    EXPECT_TRUE(shows("businesses"));
    drive().wheel({480, 450}, -1);
    settle();
    drive().key("escape");
    settle();
    EXPECT_LT(game().ui.memory.buildingMenu.lastMenuX, 0);
}

TEST_F(BuildingOverlays, TheMaximumUpgradeEndsTheCard) {
    stand("r1");
    open(screens::BuildingInfo{home, screens::BuildingInfo::Mode::Upgrade});
    EXPECT_TRUE(shows("$13k"));
    press("MAXIMUM");
    EXPECT_TRUE(shows("$265k"));
    press("#buy");
    EXPECT_EQ(game().overlayName(), "");

    open(screens::BuildingInfo{home});
    EXPECT_TRUE(shows("maximum"));
}

TEST_F(BuildingOverlays, AnUpgradeIsSavedEvenIfEscapeEndsTheCard) {
    stand("r1");
    open(screens::BuildingInfo{home, screens::BuildingInfo::Mode::Upgrade});
    press("#buy");
    EXPECT_TRUE(shows("1 / 10"));
    stats().lastOnlineSaveTime = 0;
    drive().key("escape");
    EXPECT_TRUE(game().simulation.isRecalculating());
    drive().wait(5000);

    relaunch();
    drive().enterCity();
    EXPECT_EQ(game().city.map[home].building.upgrade, 1);
}

TEST_F(BuildingOverlays, ThePagesTurnAndTheCopiesCanBeBrowsed) {
    stand("c1").rt.jobs = 40;
    stand("c1", {100, 102}).upgrade = 3;
    open(screens::BuildingInfo{home});
    drive().drag({700, 250}, {640, 250}, 100);
    settle();
    EXPECT_TRUE(shows("100%"));
    press("#right");
    EXPECT_TRUE(shows("no coverage"));
    press("#next");
    EXPECT_TRUE(shows("3 / 10"));
}

TEST_F(BuildingOverlays, AMissingRoadLeadsToTheTransportPicker) {
    stand("r1").hasRoad = false;
    open(screens::BuildingInfo{home});
    EXPECT_TRUE(shows("this building needs a road connection"));
    EXPECT_TRUE(shows("CLOSE"));
    press("FIX IT");
    press("#hyperloop");
    EXPECT_EQ(tool(), Tool::Railway);
}

TEST_F(BuildingOverlays, TheWarehouseSellsRoomAndKeepsACopyUntilItIsPutDown) {
    Warehouse& warehouse = stats().warehouse;
    for (const int level : {2, 7, 0}) warehouse.addBuildingToWarehouse("r1", level);
    open(screens::CityWarehouse{});
    EXPECT_TRUE(shows("1 of 200 spaces"));
    EXPECT_TRUE(shows("$120k - 3 buildings"));
    press("#unlock");
    EXPECT_TRUE(shows("2 of 200 spaces"));
    EXPECT_EQ(stats().counters.totalGoldSpent, 10);

    press("#r1");
    press("level 2");
    press("DELETE");
    press("level 7");
    press("BUILD");
    EXPECT_EQ(warehouse.getCountOfBuilding("r1"), 2);

    const TilePos target = game().city.screen.uiMoveObject->target;
    const std::int64_t spent = stats().counters.totalMoneySpent;
    press("#confirm");
    EXPECT_EQ(game().city.map[target].building.upgrade, 7);
    EXPECT_EQ(stats().counters.totalMoneySpent, spent);
    EXPECT_THAT(warehouse.getBuildings().at(0).values, testing::ElementsAre(0));
}

TEST_F(BuildingOverlays, GoldIsExchangedASecondAfterTheOverlayHasGone) {
    const auto enter = [&](std::string_view digits) {
        press("#calculator");
        for (const char digit : digits) drive().key(std::string(1, digit));
        press("#yes1");
        settle(); // The next button lies under the same finger.
        press("EXCHANGE NOW");
    };
    open(screens::CityExchange{});
    enter("50");
    EXPECT_TRUE(shows("exchange now?"));
    press("NO");
    enter("10");
    EXPECT_TRUE(shows("10 gold exchanged for $1m"));
    EXPECT_EQ(stats().wallet.getGold(), 50);
    drive().wait(1000);
    EXPECT_EQ(stats().wallet.getGold(), 40);

    open(screens::CityExchange{Currency::Gold});
    EXPECT_TRUE(shows("this exchange is not available until you reach level 100"));
    press("SHOW ME");
    EXPECT_TRUE(shows("PREVIEW"));
}

} // namespace
} // namespace bm
