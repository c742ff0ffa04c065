#include "city/catalogue/kernels.hpp"
#include "city/simulation/building_search.hpp"
#include "city/simulation/demand.hpp"
#include "city/simulation/running_city.hpp"
#include "support/test_gates.hpp"

#include <cmath>
#include <tuple>
#include <utility>

namespace bm {
namespace {

using Figures = RunningCity;

TEST_F(Figures, ABuildingThatHasLostTheRoadUnderItIsCountedButShowsNoIcon) {
    gameStats.trade.fill({.buying = 100});
    draw({"", "", "rrr"});
    const Building& busStop = build("m1", at(1, 1));
    recalculate();
    EXPECT_EQ(totals.buildingsWithWarnings, 1);
    EXPECT_FALSE(busStop.canYield);
    EXPECT_FALSE(busStop.warningDisplayed);
}

TEST_F(Figures, AHouseWithoutTransportIsWarnedAndEmptyUntilARoadComes) {
    gameStats.trade.fill({.buying = 10});
    const Building& house = build("r1", at(1, 1));
    recalculate();
    EXPECT_EQ(firstUnmetNeed(house), Need::Road);
    EXPECT_TRUE(house.warningDisplayed);
    EXPECT_EQ(findBuildingLacking(map, Need::Road), at(1, 1));
    EXPECT_EQ(totals.residential, 0);
    EXPECT_EQ(totals.buildingsWithoutRoads, 1);

    draw({"", "", "rrr"});
    recalculate();
    EXPECT_FALSE(house.warningDisplayed);
    EXPECT_GT(totals.residential, 30);
    EXPECT_EQ(totals.buildingsWithWarnings + totals.buildingsWithoutRoads, 0);
}

TEST_F(Figures, SupplyRunsOutInGridOrderAfterEatingIntoSales) {
    build("generator", at(9, 9));
    const Building& second = build("consumer", at(1, 0), 2);
    const Building& first = build("consumer", at(0, 5));
    Trade& trade = gameStats.trade[Resource::Power];
    trade.selling = 1000;
    recalculate();
    EXPECT_TRUE(first.canYield && second.canYield);
    EXPECT_EQ(trade.selling, 25 - 10 - 12);
    EXPECT_EQ(totals.resources[Resource::Water].produced, 0) << "only the first product counts";

    const Building& third = build("consumer", at(1, 1));
    recalculate();
    EXPECT_TRUE(first.canYield && second.canYield);
    EXPECT_EQ(firstUnmetNeed(third), Need::Power);
    EXPECT_EQ(trade.selling, 0);
    EXPECT_EQ(totals.resources[Resource::Power].required, 32);
    EXPECT_EQ(totals.resources[Resource::Power].remaining, 0);

    trade.buying = 1000;
    recalculate();
    EXPECT_TRUE(third.canYield);
    EXPECT_EQ(trade.buying, 48);
}

TEST_F(Figures, AProducerNeedsItsRoadAndItsShoreButNotItsRailway) {
    const BuildingSpec pump{.name = "pump",
                            .type = BuildingType::Utilities,
                            .resources = {0, 30, 0, 0},
                            .needsRoad = true,
                            .needsRailway = true,
                            .nextToWater = true};
    putBuilding(city, origin, pump);
    for (const auto& [hasRoad, hasShore] : {std::pair{false, true}, {true, false}, {true, true}}) {
        map.edit(at(1, 0)).setPiece(Network::Road, hasRoad ? 5 : 0);
        map.edit(at(-1, 0)).isWater = hasShore;
        recalculate();
        EXPECT_EQ(totals.resources[Resource::Water].produced, hasRoad && hasShore ? 30 : 0) << hasRoad << hasShore;
    }
}

TEST_F(Figures, AShoreSuppliesNoWater) {
    const BuildingSpec fishBar{
        .name = "fish bar", .type = BuildingType::Commercial, .resources = {0, -5, 0, 0}, .nextToWater = true};
    putBuilding(city, origin, fishBar);
    for (const bool hasShore : {false, true}) {
        map.edit(at(-1, 0)).isWater = hasShore;
        recalculate();
        EXPECT_EQ(firstUnmetNeed(map[origin].building), hasShore ? Need::Water : Need::FreshWater);
    }
}

TEST_F(Figures, EveryTypeOfJobCountsAsCommercialOrIndustrial) {
    using enum BuildingType;
    const BuildingSpec employers[] = {
        {.name = "shop", .type = Commercial, .jobs = 1},
        {.name = "school", .type = Community, .jobs = 20},
        {.name = "arena", .type = Sports, .jobs = 300},
        {.name = "spire", .type = Arcologies, .jobs = 4000, .employment = Employment::Commercial},
        {.name = "works", .type = Industrial, .jobs = 5},
        {.name = "depot", .type = Transport, .jobs = 60},
        {.name = "plant", .type = Utilities, .jobs = 700},
        {.name = "hive", .type = Arcologies, .jobs = 8000, .employment = Employment::Industrial},
    };
    int column = 0;
    for (const BuildingSpec& employer : employers) putBuilding(city, at(column++, 0), employer);
    recalculate();
    EXPECT_EQ(totals.commercial, 4321);
    EXPECT_EQ(totals.industrial, 8765);
    for (const auto& [type, series, jobs] : {std::tuple{Commercial, Series::Commercial, 4001},
                                             {Community, Series::Community, 20},
                                             {Sports, Series::Sports, 300},
                                             {Industrial, Series::Industrial, 8005},
                                             {Transport, Series::Transport, 60},
                                             {Utilities, Series::Utilities, 700}}) {
        EXPECT_EQ(totals.jobs[type], jobs);
        EXPECT_EQ(gameStats.history.at(series, 0), jobs);
    }
}

TEST_F(Figures, AVisitedCityIsSuppliedAndLeavesThePlayersFiguresAlone) {
    const Building& consumer = build("consumer", at(0, 0));
    TestGates::set(gameStats.gates.myMap, false);
    gameStats.trade[Resource::Power].selling = 7;
    totals.residential = 123;
    recalculate();
    EXPECT_TRUE(consumer.canYield);
    EXPECT_EQ(consumer.rt.residential, 10);
    EXPECT_EQ(totals.residential, 123);
    EXPECT_EQ(gameStats.trade[Resource::Power].selling, 7);
    EXPECT_TRUE(gameStats.history.days(Series::Residential).empty());
}

TEST_F(Figures, CoverageFallsWithDistanceAndNeedsARoad) {
    const auto police = [&](int column, int row) {
        return map.getTileStats(at(column, row)).coverage[CityService::Police];
    };
    Building& station = build("police", at(0, 0));
    rebuildTileStats(city);
    EXPECT_EQ(police(0, 0), 0);

    map.edit(at(-1, -1)).setPiece(Network::Path, 1);
    rebuildTileStats(city);
    EXPECT_EQ(police(0, 0), 1);
    EXPECT_EQ(police(1, 0), 5.0 / 6);
    EXPECT_EQ(police(3, 2), 1.0 / 6);
    EXPECT_EQ(police(3, 3) + police(4, 0), 0);

    station.upgrade = 3;
    build("rescue", at(2, 0));
    build("estate", at(2, 2));
    rebuildTileStats(city);
    EXPECT_EQ(police(1, 0), 7.0 / 8 + 3.0 / 4);
    EXPECT_EQ(police(2, 2), 1) << "a large building has its best tile's coverage, at most 1";
    EXPECT_EQ(map.getTileStats(at(1, 2)).coverage.values, (std::array{1.0, 0.75, 0.75, 0.0, 0.0}));
}

TEST_F(Figures, ASmallCityMatchesFiguresWorkedByHand) {
    gameStats.progress.level = 26;
    totals.startHappiness = 40;
    const Building& home = build("home", at(0, 0));
    const Building& mill = build("mill", at(1, 0), 10);
    const Building& garden = build("garden", at(0, 2), 5);
    build("rescue", at(-2, 0));
    simulation.reCalculateStats();
    rebuildTileStats(city);
    runFrames(129);

    // The mill gives off 50, of which half reaches the home; the garden takes away 20, a quarter of it there.
    EXPECT_DOUBLE_EQ(home.pollutionFactor, -0.2);
    EXPECT_EQ(map.getTileStats(at(0, 0)).air.pollutionFromBuildingsCount, 1);
    EXPECT_EQ(map.getTileStats(at(0, 0)).air.ecologyFromBuildingsCount, 1);
    // Three services at one half each: 0.2 x 1.5 - 0.5 x 0.2.
    EXPECT_DOUBLE_EQ(home.happinessFactor, 0.2);
    EXPECT_EQ(totals.residential, 120);

    // The mill stands in 50 - 20 x 0.212 = 45.76, and out of the services' reach.
    EXPECT_EQ(mill.rt.pollution, 72);  // 50 x 1.4576
    EXPECT_EQ(totals.industrial, 115); // 150 x (1 - 0.2288)
    EXPECT_EQ(mill.rt.happiness, -13);
    // The garden stands in 50 x 0.212 - 20 = -9.4, at a corner of the services' square.
    EXPECT_EQ(garden.rt.happiness, 104);
    EXPECT_EQ(totals.pollution, 72);
    EXPECT_EQ(totals.ecology, 20);
    EXPECT_EQ(totals.netWorth, 1000 + 200'000 * 11);

    // Happiness is 104 - 13 - 8, less 4 % for five jobs too few; at level 26 that gap weighs half.
    EXPECT_EQ(gameStats.history.at(Series::Happiness, 0), 83);
    EXPECT_DOUBLE_EQ(totals.happiness, 79.68);
    EXPECT_EQ(totals.happinessRatio, 1.5);
    EXPECT_DOUBLE_EQ(totals.incomeMultiplier, 0.98 * 1.5);
    EXPECT_TRUE(advisorWarns) << "of the pollution";
}

TEST_F(Figures, FaultsWeighMoreWithEveryLevel) {
    recalculate();
    EXPECT_EQ(totals.incomeMultiplier, 0) << "nobody lives here";

    build("home", at(0, 0));
    build("shop", at(1, 0));
    for (const auto& [level, multiplier] : {std::pair{1, 1.0}, {26, 0.9 * 0.75}, {51, 0.8 * 0.5}}) {
        gameStats.progress.level = level;
        recalculate();
        EXPECT_DOUBLE_EQ(totals.incomeMultiplier, multiplier) << level;
    }
    totals.startHappiness = 0;
    recalculate();
    EXPECT_EQ(totals.happinessRatio, 1);
}

TEST_F(Figures, WaterSpreadsOffCentreAndNothingLeavesTheMap) {
    draw({"~"});
    build("mill", {1, 1});
    recalculate();
    const auto air = [&](TilePos where) { return map.getTileStats(where).air.pollution; };
    EXPECT_LT(air(at(-6, 4)), 0);
    EXPECT_EQ(air(at(-7, 0)) + air(at(5, 0)) + air({0, 1}), 0);
    EXPECT_EQ(air(at(-2, -2)), -20);
    EXPECT_EQ(totals.ecology, 0) << "open water counts for nothing in the total";
}

TEST_F(Figures, RoadsPolluteTheAirAndTracksCleanIt) {
    const struct {
        Network network;
        Piece piece;
        int amount, size;
        int pollution, ecology; ///< What it adds to the city's totals from under a building.
    } cases[] = {{Network::Road, 5, 15, 1, 5, 0},
                 {Network::Road, 79, 30, 2, 5, 0},
                 {Network::Railway, 5, -20, 2, 0, 10},
                 {Network::Subway, 5, -25, 1, 0, 10},
                 {Network::Path, 5, 0, 1, 0, 0}};
    build("home", origin);
    for (const auto& [network, piece, amount, size, pollution, ecology] : cases) {
        SCOPED_TRACE(amount);
        map.edit(origin).setPiece(network, piece);
        recalculate();
        for (const int dx : {-5, 0, 4}) {
            EXPECT_DOUBLE_EQ(map.getTileStats(at(dx, 0)).air.pollution, amount * radiation(size, dx, 0)) << dx;
        }
        EXPECT_EQ(totals.pollution, pollution);
        EXPECT_EQ(totals.ecology, ecology);
        map.edit(origin).setPiece(network, 0);
    }
}

TEST_F(Figures, ATreeThatIsFittedToANewPathCounts) {
    draw({"T"});
    addPiece(city, Network::Path, origin, 5);
    recalculate();
    ASSERT_EQ(map[origin].building.name(), "tp5");
    EXPECT_EQ(totals.netWorth, catalogue.at("tp5").price);
    EXPECT_GT(totals.ecology, 0);
}

TEST_F(Figures, TheRankingCountsLandUseAndRepeatedKinds) {
    gameStats.progress.unlockedAreas = {};
    for (int i = 0; i < 201; ++i) putBuilding(city, {91 + i % 20, 97 + i / 20}, catalogue.at("home"));
    draw({"rrrrrr", "TTTT"});
    recalculate();
    EXPECT_EQ(totals.ranking, (std::array<std::int64_t, 6>{2, 1, 1, 1, 0, 0}));
}

TEST_F(Figures, OneBuildingGetsAnEstimateAtOnce) {
    Building& home = build("home", at(0, 0), 2);
    home.happinessFactor = 0.5;
    reCalculateStatisticsForBuilding(city, at(0, 0));
    EXPECT_EQ(home.rt, (RuntimeFigures{.residential = 210, .happiness = -6, .price = 3000}));

    const Building& garden = build("garden", at(9, 9), 4);
    reCalculateStatisticsForBuilding(city, at(9, 9));
    EXPECT_EQ(garden.rt.pollution, -14);
    recalculate();
    EXPECT_EQ(garden.rt.pollution, -18);
}

TEST(Demand, WhatIsLackingMostGetsAFullBar) {
    const auto bars = [](std::int64_t residents, std::int64_t shops, std::int64_t industry) {
        const Demand demand = demandOf({.residential = residents, .commercial = shops, .industrial = industry});
        return std::array{std::round(demand.residential * 100), std::round(demand.commercial * 100),
                          std::round(demand.industrial * 100)};
    };
    EXPECT_EQ(bars(0, 0, 0), (std::array{100.0, 100.0, 100.0}));
    EXPECT_EQ(bars(300, 200, 100), (std::array{100.0, 100.0, 100.0}));
    EXPECT_EQ(bars(300, 0, 0), (std::array{1.0, 100.0, 100.0}));
    EXPECT_EQ(bars(300, 300, 0), (std::array{50.0, 25.0, 100.0}));
}

TEST_F(Figures, BuildingsOfAKindCanBeFoundAndSteppedThrough) {
    build("home", at(0, 0), 10);
    EXPECT_EQ(findNearestBuilding(map, at(0, 0), "home"), at(0, 0));
    EXPECT_EQ(getNextBuilding(map, at(0, 0), "home"), at(0, 0));
    EXPECT_EQ(getNextBuilding(map, at(0, 0), "shop"), std::nullopt);

    for (const TilePos anchor : {at(2, -2), at(-2, 2), at(-3, 0), TilePos{200, 200}}) build("home", anchor);
    EXPECT_EQ(findNearestBuilding(map, at(0, 0), "home"), at(-2, 2));
    EXPECT_EQ(getNextBuilding(map, {200, 200}, "home"), at(-3, 0));
    EXPECT_EQ(getPreviousBuilding(map, at(-3, 0), "home"), (TilePos{200, 200}));
    EXPECT_EQ(getCountOfBuildings(map, "home").placed, 5);
    EXPECT_EQ(getCountOfBuildings(map, "home").fullyUpgraded, 1);
}

} // namespace
} // namespace bm
