#include "world_test.hpp"

#include "city/world/income.hpp"
#include "city/world/prices.hpp"
#include "support/test_gates.hpp"

namespace bm {
namespace {

using testing::ElementsAre;
using testing::Pair;

Catalogue roundFigures() {
    std::vector<BuildingSpec> rows;
    const auto add = [&](const char* name, std::int64_t price, int gold) -> BuildingSpec& {
        BuildingSpec& row = rows.emplace_back();
        row.name = name;
        row.type = BuildingType::Commercial;
        row.price = price;
        row.gold = gold;
        row.xp = 259;
        row.timeToYield = 60;
        return row;
    };
    add("shop", 15'000, 0).yield = 100;
    add("mine", 0, 10).yieldGold = 1;
    add("statue", 0, 10);
    add("tree", 200, 0);
    add("prize", 0, 0).isPremium = true;
    return Catalogue(std::move(rows));
}

struct Economy : WorldTest {
    Economy() : WorldTest(roundFigures()) {}

    Building& buildAndStartClock(std::string_view name, TilePos where, int upgrade = 0) {
        Building& building = build(name, where, upgrade);
        building.timeLastYield = building.timeLastXP = gameStats.gameTime;
        return building;
    }

    Income collectAfter(int seconds) {
        gameStats.gameTime += seconds;
        return collectIncome(city, origin);
    }
};

using Prices = WorldTest;

TEST_F(Prices, AHouseGetsDearerWithEveryCopyAndLevel) {
    const BuildingSpec& house = catalogue.at("r1");
    EXPECT_EQ(getBuildPrice(city, house).price, 10'000);
    map.buildingsPlaced.add(house, 3);
    EXPECT_EQ(getBuildPrice(city, house).price, 17'500);
    for (int i = 0; i < 2; ++i) gameStats.warehouse.addBuildingToWarehouse("r1", 0);
    EXPECT_EQ(getBuildPrice(city, house).price, 22'500);

    Building& built = build("r1", origin);
    EXPECT_EQ(getUpgradeCost(built), 13'000);
    EXPECT_EQ(getUpgradeMaxCost(built), 265'000);
    built.upgrade = maxUpgrade;
    EXPECT_EQ(getUpgradeCost(built), 40'000);
    EXPECT_EQ(getUpgradeMaxCost(built), 0);
}

TEST_F(Economy, EachWayOfPayingHasItsOwnPrices) {
    for (const BuildingSpec& row : catalogue.buildings()) map.buildingsPlaced.add(row, 3);
    EXPECT_EQ(getBuildPrice(city, catalogue.at("mine")), (BuildPrice{.price = 17, .isGold = true}));
    EXPECT_EQ(getBuildPrice(city, catalogue.at("statue")), (BuildPrice{.price = 10, .isGold = true}));
    EXPECT_EQ(getBuildPrice(city, catalogue.at("tree")), (BuildPrice{.price = 200}));
    EXPECT_EQ(getBuildPrice(city, catalogue.at("prize")), (BuildPrice{.isPremium = true}));

    EXPECT_EQ(getUpgradeCost(build("mine", origin)), 0);
    EXPECT_EQ(getUpgradeCost(build("shop", origin, 8)), 55'499);
}

TEST_F(Economy, MoneyTricklesInAndPilesUpForFourPeriods) {
    Building& shop = buildAndStartClock("shop", origin);
    EXPECT_EQ(collectAfter(30).money, 50);
    EXPECT_EQ(gameStats.progress.xp, 0);
    EXPECT_EQ(collectAfter(600).money, 400);
    EXPECT_EQ(gameStats.progress.xp, 25);

    EXPECT_EQ(gameStats.wallet.getMoney(), Wallet::startMoney + 450);
    EXPECT_EQ(gameStats.history.at(Series::Income, 0), 450);
    EXPECT_EQ(gameStats.counters.byType[BuildingType::Commercial].valueCollected, 450);
    EXPECT_EQ(gameStats.counters.byType[BuildingType::Commercial].collections, 1);
    EXPECT_THAT(feedback.texts, ElementsAre(Pair(at(-1, -1), "$50"), Pair(at(-1, -1), "$400  +25xp")));

    shop.upgrade = maxUpgrade;
    gameStats.totals.incomeMultiplier = 0.5;
    gameStats.gameTime += 20;
    EXPECT_EQ(getCurrentYield(gameStats, shop),
              (Yield{.collectable = 50, .secondsLeft = 40, .perPeriod = 150, .period = 60}));
}

TEST_F(Economy, GoldComesOncePerPeriodAndDoesNotPileUp) {
    origin = {1, 1};
    buildAndStartClock("mine", origin);
    EXPECT_EQ(collectAfter(60), Income{});
    EXPECT_EQ(collectAfter(1), (Income{.gold = 1}));
    EXPECT_THAT(feedback.texts, ElementsAre(Pair(origin, "1 gold"))) << "the text stays on the map";
    EXPECT_EQ(collectAfter(100'000), (Income{.gold = 1}));
    EXPECT_EQ(gameStats.wallet.getGold(), Wallet::startGold + 2);
    EXPECT_EQ(gameStats.history.at(Series::Income, 0), 200'000);
}

TEST_F(Economy, IncomeWaitsWhileSomethingIsInTheWay) {
    Building& shop = buildAndStartClock("shop", origin);
    TestGates::set(gameStats.gates.myMap, false);
    EXPECT_EQ(collectAfter(6), Income{});
    TestGates::set(gameStats.gates.myMap, true);
    for (bool* obstacle : {&shop.canYield, &shop.warningDisplayed, &map.editTileStats(origin).isLocked}) {
        *obstacle = !*obstacle;
        EXPECT_EQ(collectAfter(6), Income{});
        *obstacle = !*obstacle;
    }
    beginSession(Tool::Road);
    EXPECT_EQ(collectAfter(6), Income{});

    city.screen.uiMode = {};
    TestGates::set(gameStats.gates.hasDoneFullCollection, true);
    EXPECT_EQ(collectAfter(0).money, 50);
    EXPECT_TRUE(feedback.texts.empty());
}

TEST_F(Economy, AMovedBuildingKeepsItsLevelAndItsClock) {
    buildAndStartClock("shop", at(9, 9), 5);
    gameStats.gameTime += 30;
    moveBuildingFrom(city, origin, at(9, 9));
    EXPECT_FALSE(map[at(9, 9)].building);
    EXPECT_EQ(collectAfter(0).money, 100);
}

} // namespace
} // namespace bm
