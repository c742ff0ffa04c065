#include "play/play_test.hpp"

#include "city/world/building_edits.hpp"
#include "city/world/map_rebuild.hpp"
#include "city/world/tile_record.hpp"
#include "support/driver/invariants.hpp"
#include "support/test_gates.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/vehicles/road/road_traffic.hpp"

#include <functional>
#include <tuple>

namespace bm {
namespace {

using Kind = results::AddRoad::Kind;

/// A new city whose own land has been cleared, with tile (100, 100) in the middle of the screen.
class MapToolsPlay : public PlayTest {
protected:
    static constexpr TileRect ownLand{{91, 91}, {110, 110}};

    MapToolsPlay() {
        drive().enterCity();
        for (const TilePos at : ownLand) {
            city().map.edit(at) = {};
            city().listener->groundChanged(at);
            city().listener->buildingChanged(at);
        }
        rebuildBuildings(city());
    }

    City& city() { return game().city; }

    Tools& tools() { return *scene().tools; }
    const Tile& tile(TilePos at) { return city().map[at]; }
    std::int64_t money() { return game().gameStats.wallet.getMoney(); }
    Vec2 onScreen(TilePos at) { return scene().camera.toScreen(gridToScreenXY(at)); }

    void build(std::string_view name, TilePos at) {
        putBuilding(city(), at, city().catalogue.at(name));
        rebuildBuildings(city());
        drive().runFrame();
    }

    void tapTiles(std::initializer_list<TilePos> tiles) {
        for (const TilePos at : tiles) {
            drive().wait(400);
            drive().tapTile(at);
        }
    }

    void press(std::string_view name) {
        drive().wait(400);
        drive().tapNamed(name);
    }

    /// Lays one line after another, each from a tap and a tap on its guide, and keeps them.
    void draw(Kind kind, std::initializer_list<std::pair<TilePos, TilePos>> lines) {
        tools().openTransport(kind);
        for (const auto& [from, to] : lines) tapTiles({from, to});
        press("confirm");
    }

    void place(std::string_view name, std::optional<Vec2> draggedTo = {}) {
        scene().placement->startBuildingPlacement({.spec = &city().catalogue.at(name), .showPrice = true}, draggedTo);
    }

    std::vector<std::string> records() {
        std::vector<std::string> all;
        for (const TilePos at : ownLand.grownBy(2)) all.push_back(tileRecord(tile(at)));
        return all;
    }

    int count(bool (*holds)(const Tile&)) {
        int found = 0;
        for (const TilePos at : ownLand) found += holds(tile(at)) ? 1 : 0;
        return found;
    }
    int roadTiles() {
        return count([](const Tile& each) { return each.isRoad(); });
    }
};

TEST_F(MapToolsPlay, ARoadIsDrawnAlongItsGuideAndRefusedOnHousesAndLockedLand) {
    build("r1", {103, 99});
    tools().openTransport(Kind::Road);
    drive().until("add or remove roads by tapping on the grid");
    tapTiles({{100, 97}});
    EXPECT_TRUE(drive().shows("6"));
    tapTiles({{100, 103}, {103, 99}});
    EXPECT_EQ(roadTiles(), 7);
    EXPECT_TRUE(drive().shows("can't build a road here"));
    press("toolHelp");
    drive().until("to build a bridge");
    drive().tap({480, 400});
    scene().camera.centreOn({110, 100});
    tapTiles({{112, 100}});
    EXPECT_TRUE(drive().shows("land is not unlocked yet"));

    press("confirm");
    EXPECT_EQ(roadTiles(), 7);
    EXPECT_TRUE(city().screen.uiMode.isIdle());
    EXPECT_FALSE(drive().shows("add or remove roads"));
}

TEST_F(MapToolsPlay, ATunnelExitAsksForItsMatchAndAnIdleTapShowsTheTunnel) {
    tools().openTransport(Kind::Road);
    drive().wait(300);
    drive().touch(0, TouchPhase::Began, {945, 490});
    drive().wait(300);
    drive().touch(0, TouchPhase::Ended, {945, 490});
    drive().wait(1100);
    press("piece91");
    tapTiles({{100, 97}});
    EXPECT_EQ(city().screen.uiMode.piece, 93);
    tapTiles({{100, 102}});
    press("confirm");

    tapTiles({{100, 102}});
    EXPECT_EQ(scene().layers.tunnelHighlight.childCount(), 6);

    tools().openTransport(Kind::Subway);
    tapTiles({{97, 100}, {101, 100}});
    EXPECT_EQ(scene().layers.tunnel.childCount(), 6);
    EXPECT_LT(scene().layers.land.alpha(), 0.5);
    press("confirm");
    EXPECT_EQ(scene().layers.land.alpha(), 1);
    EXPECT_TRUE(tile({99, 100}).isSubway());
}

TEST_F(MapToolsPlay, NetworksGetTheirLightsBridgesRampsAndPlatforms) {
    game().gameStats.settings.texturingMode = true;
    tools().openWater();
    tapTiles({{102, 96}, {104, 102}});
    press("confirm");
    build("m15", {96, 99});

    draw(Kind::Road, {{{98, 100}, {106, 100}}, {{100, 101}, {100, 103}}, {{100, 99}, {100, 96}}});
    draw(Kind::Overpass, {{{98, 102}, {102, 102}}});
    draw(Kind::Hyperloop, {{{97, 97}, {97, 102}}});
    EXPECT_TRUE(trafficLightPieces.contains(tile({100, 100}).indexRoad()));
    EXPECT_TRUE(tile({103, 100}).isBridge());
    EXPECT_TRUE(tile({98, 102}).isOverpassExit());
    EXPECT_TRUE(city().map.getTileStats({97, 99}).isStation);

    tools().openBulldozer();
    tapTiles({{103, 100}});
    EXPECT_EQ(Group::from(scene().layers.deleteHighlight.children().front()).childCount(), 3);
    press("confirm");
    EXPECT_EQ(count([](const Tile& each) { return each.isBridge(); }), 0);

    tools().openBulldozer();
    tapTiles({{95, 98}, {96, 99}});
    press("confirm");
    EXPECT_TRUE(drive().shows("nothing selected"));
}

TEST_F(MapToolsPlay, AForestIsPricedRerolledAndPaidFor) {
    tools().openForest();
    press("density");
    drive().wait(200);
    drive().key("escape");
    drive().wait(200);
    EXPECT_FALSE(drive().shows("high"));
    EXPECT_FALSE(drive().shows("Quit your game?"));

    press("density");
    drive().wait(200);
    drive().tapText("high");
    tapTiles({{98, 98}, {102, 102}});
    EXPECT_EQ(count([](const Tile& each) { return each.building.isTree(); }), 25);
    EXPECT_TRUE(drive().shows("$"));

    const auto firstRoll = records();
    press("refresh");
    EXPECT_NE(records(), firstRoll);

    std::int64_t cost = 0;
    for (const TilePos at : tilesAround({100, 100}, 2)) cost += tile(at).building->price;
    drive().wait(400);
    const std::int64_t before = money();
    drive().tapNamed("confirm");
    EXPECT_EQ(money(), before - cost);
    EXPECT_TRUE(drive().shows("-$"));
}

TEST_F(MapToolsPlay, NoToolLeavesATraceWhenCancelledOrWhenTheGameIsKilled) {
    build("t1", {100, 100});
    game().gameStats.settings.texturingMode = true;
    game().ui.memory.lastTextureSelected = 4;
    std::vector<std::function<void()>> openers{[&] { tools().openWater(); }, [&] { tools().openTextures(); },
                                               [&] { tools().openForest(); }, [&] { place("m62"); }};
    for (const Kind kind : enumValues<Kind>()) openers.push_back([&, kind] { tools().openTransport(kind); });

    const auto before = records();
    for (const auto& open : openers) {
        open();
        tapTiles({{100, 98}, {100, 102}});
        EXPECT_NE(records(), before);
        press("cancel");
        EXPECT_EQ(records(), before);
    }

    tools().openWater();
    tapTiles({{98, 98}, {101, 101}});
    drive().suspend();
    relaunch();
    drive().enterCity();
    EXPECT_EQ(records(), before);
}

TEST_F(MapToolsPlay, SeveralBuildingsAreDeletedOnlyAfterAQuestion) {
    for (const TilePos at : {TilePos{97, 100}, {100, 100}, {103, 100}}) build("c1", at);
    tapTiles({{100, 100}});
    press("delete");
    tapTiles({{97, 100}, {103, 100}});
    press("confirm");
    drive().until("the 3 selected buildings");
    drive().wait(300);
    const std::int64_t before = money();
    drive().tapText("YES");
    drive().wait(300);
    EXPECT_EQ(count([](const Tile& each) { return each.building.isBuilt(); }), 0);
    EXPECT_EQ(money(), before);
}

TEST_F(MapToolsPlay, ABuildingSeizedByItsRoofMovesOnlyAsFarAsTheFinger) {
    place("r35");
    drive().runFrame();
    const Vec2 lift{0, -150};
    drive().drag(onScreen({100, 100}) + lift, onScreen({101, 102}) + lift, 200);
    EXPECT_EQ(city().screen.uiMoveObject->dragged, (TilePos{101, 102}));
}

TEST_F(MapToolsPlay, AMovedBuildingCanBeStoredWhileThereIsRoom) {
    game().gameStats.progress.level = 10;
    build("c1", {100, 100});
    build("r1", {104, 100});
    tapTiles({{100, 100}});
    drive().drag(onScreen({100, 100}), onScreen({98, 101}), 200);
    press("confirm");
    EXPECT_EQ(tile({98, 101}).building.name(), "c1");
    EXPECT_FALSE(tile({100, 100}).building);

    tapTiles({{98, 101}, {98, 101}});
    press("store");
    tapTiles({{104, 100}});
    press("confirm");
    drive().until("you do not have enough space in your warehouse");
    press("close");
    tapTiles({{104, 100}});
    press("confirm");
    EXPECT_EQ(game().gameStats.warehouse.getCountOfBuilding("c1"), 1);
    EXPECT_FALSE(tile({98, 101}).building);
    EXPECT_TRUE(tile({104, 100}).building);
}

TEST_F(MapToolsPlay, LandIsBoughtAtARisingPriceAndSurvivesARestart) {
    scene().camera.centreOn({113, 100});
    tapTiles({{112, 97}});
    EXPECT_TRUE(drive().shows("expand into this area?"));
    EXPECT_TRUE(drive().shows("cost: $100k"));
    press("confirm");
    EXPECT_FALSE(city().map.isTileLocked({112, 97}));
    EXPECT_FALSE(tile({115, 100}).building.isPadlock());

    tapTiles({{112, 103}});
    EXPECT_TRUE(drive().shows("cost: $110k"));

    drive().wait(3000);
    relaunch();
    drive().enterCity();
    EXPECT_FALSE(city().map.isTileLocked({112, 97}));
    EXPECT_EQ(stats().progress.unlockedAreas.countBought(), 1);
}

TEST_F(MapToolsPlay, ASlowDoubleClickOnLockedLandDoesNotBuyIt) {
    scene().camera.centreOn({113, 100});
    tapTiles({{112, 97}});
    const Vec2 purchase = drive().boundsOfNamed("confirm").centre();
    press("close");
    drive().wait(1000);
    for (const bool isBought : {false, false, true}) {
        drive().tap(purchase);
        drive().wait(isBought ? 0 : 600);
        EXPECT_NE(city().map.isTileLocked({112, 97}), isBought);
    }
}

TEST_F(MapToolsPlay, AScreenshotLeavesThePadlockOfAnOfferHidden) {
    scene().camera.centreOn({113, 100});
    tapTiles({{112, 97}});
    drive().key("space");
    EXPECT_EQ(scene().map.setBuildingFill({115, 100}, 0), 0);
}

TEST_F(MapToolsPlay, AnOfferOfLandAtTheEdgeOfTheScreenIsShownWhole) {
    const Vec2 nearTheEdge{20, 270};
    scene().camera.setPan(scene().camera.pan() + nearTheEdge - onScreen({115, 101}));
    drive().wait(400);
    drive().tap(nearTheEdge);
    ASSERT_TRUE(drive().shows("expand into this area?"));
    EXPECT_GT(drive().boundsOfText("expand into this area?").xMin, 0);
}

TEST_F(MapToolsPlay, ADragFromATextAboveTheMapIsNoClickWhereItEnds) {
    const auto dragFrom = [this](const char* text, TilePos to) {
        const Vec2 from = drive().boundsOfText(text).centre();
        drive().wait(600);
        drive().drag(from, onScreen(to), 200);
        drive().wait(400);
    };
    build("c1", {106, 100});
    scene().camera.centreOn({109, 100});
    tapTiles({{112, 97}});
    dragFrom("expand into this area?", {106, 100});
    EXPECT_FALSE(showsControl("delete"));
    scene().camera.centreOn({109, 100}); // The drag has moved the map.
    tapTiles({{106, 100}});
    EXPECT_TRUE(showsControl("delete"));

    tools().openTransport(Kind::Road);
    drive().wait(400);
    dragFrom("add or remove roads by tapping on the grid", {103, 100});
    EXPECT_EQ(roadTiles(), 0);
    // A finger that rests on the text keeps no other from the map.
    drive().touch(1, TouchPhase::Began, {480, 20});
    drive().touch(2, TouchPhase::Began, onScreen({103, 100}));
    drive().touch(2, TouchPhase::Ended, onScreen({103, 100}));
    EXPECT_EQ(roadTiles(), 1);
}

TEST_F(MapToolsPlay, ATapPutsOutAFireInAVisitedCityAndIsPaidOnce) {
    constexpr TilePos house{100, 1}; // The reward floats above it at the edge of the map, too.
    build("r1", house);
    scene().camera.centreOn(house);
    TestGates::set(game().gameStats.gates.myMap, false);
    city().map.edit(house).building.isOnFire = true;
    city().listener->buildingChanged(house);
    const std::int64_t before = money();

    tapTiles({house});
    drive().until("$10,000");
    tapTiles({house});
    EXPECT_FALSE(tile(house).building.isOnFire);
    EXPECT_EQ(money(), before + 10'000);
}

TEST_F(MapToolsPlay, ADraggedBuildingIsBuiltOnlyWhereItFitsAndSurvivesARestart) {
    draw(Kind::Road, {{{102, 97}, {102, 103}}});
    drive().touch(0, TouchPhase::Began, {480, 400});
    place("r13", Vec2{480, 400});
    drive().touch(0, TouchPhase::Moved, onScreen({102, 100}));
    drive().touch(0, TouchPhase::Ended, onScreen({102, 100}));
    press("confirm");
    ASSERT_TRUE(city().screen.uiMoveObject);
    EXPECT_FALSE(city().screen.uiMoveObject->isValid);

    drive().drag(onScreen({102, 100}), onScreen({101, 99}), 200);
    for (int click = 0; click < 3; ++click) press("mirror");
    drive().wait(400);
    const std::int64_t before = money();
    drive().tapNamed("confirm");
    EXPECT_TRUE(drive().shows("-$40k  +"));
    EXPECT_EQ(money(), before - 40'000);
    EXPECT_FALSE(tile(holdingTile).building);

    relaunch();
    drive().enterCity();
    EXPECT_EQ(tile({101, 99}).building.name(), "r13");
    EXPECT_TRUE(tile({101, 99}).building.mirrorBuilding);
}

TEST_F(MapToolsPlay, RapidBuildingGoesOnUntilTheMoneyRunsOut) {
    game().gameStats.settings.rapidBuild = true;
    game().gameStats.wallet.setMoney(20'000);
    place("c1");
    press("confirm");
    EXPECT_TRUE(drive().shows("$10k"));
    press("confirm");
    EXPECT_TRUE(city().screen.uiMode.isIdle());
    EXPECT_TRUE(tile({100, 100}).building && tile({101, 100}).building);
}

TEST_F(MapToolsPlay, ABannerButtonTakesAFingerThatSlidesOntoItButNotAPanOfTheMap) {
    tools().openWater();
    drive().wait(400);
    const Vec2 cancel = drive().boundsOfNamed("cancel").centre();

    drive().drag(cancel + Vec2{0, 200}, cancel, 200);
    EXPECT_EQ(city().screen.uiMode.tool, Tool::Water);
    drive().wait(400);
    drive().drag(cancel - Vec2{300, 0}, cancel, 200);
    EXPECT_EQ(city().screen.uiMode.tool, Tool::None);
}

TEST_F(MapToolsPlay, WhatIsOnlyHeldIsNeverCounted) {
    draw(Kind::Road, {{{96, 101}, {104, 101}}});
    build("r1", {98, 100});
    build("r1", {98, 97}); // It asks for a road.
    const auto startRun = [&] {
        for (Trade& trade : stats().trade) trade.buying = 1000;
        game().simulation.reCalculateStats();
    };
    const auto figures = [&] {
        drive().until([&] { return !game().simulation.isRecalculating(); }, "the totals");
        const CityTotals& totals = stats().totals;
        return std::tuple(totals.residential, totals.totalJobs(), totals.ecology, totals.pollution, totals.happiness,
                          totals.netWorth, totals.incomeMultiplier, stats().history.today(Series::Residential),
                          stats().achievements[AchievementId::CityBuilder].star,
                          tile({98, 97}).building.warningDisplayed);
    };
    startRun();
    const auto confirmed = figures();
    ASSERT_GT(stats().totals.residential, 0);

    const BuildingSpec& arcology =
        *std::ranges::find(city().catalogue.buildings(), BuildingType::Arcologies, &BuildingSpec::type);
    const BuildingSpec& house = city().catalogue.at("r1");
    Placement& placement = *scene().placement;
    const std::pair<const char*, std::function<void()>> holds[] = {
        {"new", [&] { place("r1"); }},
        {"preview", [&] { placement.startBuildingPlacement({.spec = &arcology, .isPreview = true}); }},
        {"stored", [&] { placement.startBuildingPlacement({.spec = &house, .warehouse = WarehouseSource{}}); }},
        {"moved",
         [&] {
             placement.startMove({98, 97}, {});
         }},
        {"forest",
         [&] {
             tools().openForest(), tapTiles({{99, 100}});
         }},
        {"water",
         [&] {
             tools().openWater(), tapTiles({{99, 100}});
         }},
        {"road",
         [&] {
             tools().openTransport(Kind::Road), tapTiles({{98, 98}});
         }},
        {"bulldozer",
         [&] {
             tools().openBulldozer(), tapTiles({{98, 101}});
         }},
    };
    for (const auto& [name, hold] : holds) {
        scene().camera.centreOn({100, 100});
        hold();
        ASSERT_FALSE(city().screen.uiMode.isIdle()) << name;
        startRun();
        drive().wait(2500);
        tools().hideOverlays();
        EXPECT_EQ(figures(), confirmed) << name;
    }
}

/// Streets with traffic on them, and under an overpass.
class TrafficUnderTools : public MapToolsPlay {
protected:
    TrafficUnderTools() {
        draw(Kind::Road, {{{96, 100}, {104, 100}}});
        draw(Kind::Overpass, {{{100, 97}, {100, 103}}});
        scene().camera.setZoom(zoomLevelForPeople);
        drive().wait(1000);
    }

    const LayerStack& layers = scene().layers;
};

TEST_F(TrafficUnderTools, PedestriansComeBackWholeAfterThePathTool) {
    for (const char* wayOut : {"confirm", "cancel"}) {
        tools().openTransport(Kind::Path);
        EXPECT_NEAR(opacityOf(layers.car), 0.4, 0.001);
        press(wayOut);
        drive().wait(500);
        EXPECT_EQ(opacityOf(layers.people), 1) << wayOut;
        EXPECT_EQ(opacityOf(layers.car), 1) << wayOut;
    }
}

TEST_F(TrafficUnderTools, TheRoadToolHidesTheCarsOnTheOverpassToo) {
    tools().openTransport(Kind::Road);
    EXPECT_NEAR(opacityOf(layers.overpass), 0.4, 0.001);
    EXPECT_EQ(opacityOf(layers.carOverpass), 0);
    press("cancel");
    EXPECT_EQ(opacityOf(layers.carOverpass), 1);
}

TEST_F(PlayTest, TrafficWaitsForWhatWasOpenedDuringTheOpeningZoom) {
    enterCity();
    drive().close();
    for (const bool isHeatMap : {true, false}) {
        relaunch();
        drive().until([&] { return stats().gates.isLive() && scene().isIdle(); }, "the opening zoom");
        isHeatMap ? scene().heatMap->request() : scene().tools->openTransport(Kind::Road);
        drive().wait(2000);
        EXPECT_FALSE(showsAnything(scene().layers.car)) << isHeatMap;
        drive().tapNamed(isHeatMap ? "close" : "cancel");
        drive().wait(1000);
        EXPECT_TRUE(showsAnything(scene().layers.car)) << isHeatMap;
    }
}

} // namespace
} // namespace bm
