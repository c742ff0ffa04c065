#include "city/actions/building_placement.hpp"

#include "city/actions/building_removal.hpp"
#include "city/actions/fire_fighting.hpp"
#include "city/actions/land_expansion.hpp"
#include "city/actions/warehouse_stock.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/world/surroundings.hpp"
#include "support/test_city.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using testing::ElementsAre;
using testing::Pair;

struct PlacementTest : TestCity, testing::Test {
    PlacementOrder buy(std::string_view name) { return {.spec = &catalogue.at(name), .showPrice = true}; }

    std::optional<PlacementOutcome> place(const PlacementOrder& order, TilePos first, TilePos last) {
        const PlacementCharge charge = quotePlacement(city, order);
        beginPlacement(city, order, first);
        dragBuildingTo(city, last);
        return commitPlacement(city, order, charge);
    }
};

TEST_F(PlacementTest, ANewBuildingFellsTheTreesUnderItButNotTheOneWhereItWasFirstShown) {
    draw({"T..TT", "...T."});
    const BuildingSpec& house = catalogue.at("r13");
    ASSERT_TRUE(place(buy("r13"), at(0, 0), at(4, 1)));

    EXPECT_TRUE(map[at(0, 0)].building.isTree());
    EXPECT_FALSE(map[at(3, 0)].building || map[at(4, 0)].building || map[at(3, 1)].building);
    EXPECT_EQ(gameStats.wallet.getMoney(), Wallet::startMoney - 40'000);
    EXPECT_EQ(gameStats.progress.xp, house.xp);
    EXPECT_EQ(gameStats.counters.byType[BuildingType::Residential].spent, 40'000);
    EXPECT_THAT(feedback.texts, ElementsAre(Pair(at(4, 1), "-$40k  +" + std::to_string(house.xp) + "xp")));
    EXPECT_EQ(quotePlacement(city, buy("r13")).money, 50'000);
}

TEST_F(PlacementTest, AGoldBuildingIsPaidForInGoldAlone) {
    const int price = catalogue.at("r8").gold;
    ASSERT_GT(price, 0);
    gameStats.wallet.setGold(price + 15);
    ASSERT_TRUE(place(buy("r8"), origin, origin));

    EXPECT_EQ(gameStats.wallet.getGold(), 15);
    EXPECT_EQ(gameStats.wallet.getMoney(), Wallet::startMoney);
    EXPECT_EQ(gameStats.counters.totalGoldSpent, price);
    EXPECT_EQ(gameStats.counters.byType[BuildingType::Residential].spent, price * 100'000);
}

TEST_F(PlacementTest, NothingIsBuiltOnTheHoldingTileWhereItDoesNotFitOrFromAPreview) {
    draw({"T~", "ss"});
    const auto before = records(gridTiles);

    beginPlacement(city, buy("c1"), holdingTile);
    mirrorHeldBuilding(city);
    EXPECT_FALSE(commitPlacement(city, buy("c1"), {}));
    abandonPlacement(city);
    EXPECT_FALSE(place(buy("c1"), at(0, 0), at(1, 0)));
    abandonPlacement(city);
    EXPECT_FALSE(place({.spec = &catalogue.at("m62"), .isPreview = true}, at(0, 1), at(0, 1)));
    abandonPlacement(city);

    EXPECT_EQ(records(gridTiles), before) << "the tree and the subway are back";
}

TEST_F(PlacementTest, ABuildingStaysInHandUntilItCanBePaid) {
    const PlacementCharge charge = quotePlacement(city, buy("r13"));
    beginPlacement(city, buy("r13"), origin);
    gameStats.wallet.setMoney(39'999);
    EXPECT_FALSE(commitPlacement(city, buy("r13"), charge));
    EXPECT_THAT(feedback.texts, ElementsAre(Pair(origin, "low funds")));
    gameStats.wallet.add(Currency::Money, 1);
    EXPECT_TRUE(commitPlacement(city, buy("r13"), charge));
}

TEST_F(PlacementTest, AStationDraggedInIsJoinedByTheLineBesideIt) {
    draw({"sss"});
    ASSERT_TRUE(place(buy("m62"), holdingTile, at(3, 0)));
    EXPECT_THAT(pieces(Network::Subway, 3, 1), ElementsAre("2 6 6"));
}

TEST_F(PlacementTest, AStoredCopyKeepsItsLevelAndCostsAndEarnsNothing) {
    gameStats.settings.rapidBuild = true;
    build("c1", origin, 7);
    const TilePos stored[] = {origin};
    ASSERT_TRUE(storeBuildings(city, stored));

    const auto outcome =
        place({.spec = &catalogue.at("c1"), .warehouse = WarehouseSource{.upgrade = 7}}, origin, origin);
    EXPECT_FALSE(outcome->startsChain);
    EXPECT_EQ(map[origin].building.upgrade, 7);
    EXPECT_EQ(gameStats.warehouse.getCountOfBuildings(), 0);
    EXPECT_EQ(gameStats.wallet.getMoney(), Wallet::startMoney);
    EXPECT_EQ(gameStats.progress.xp + gameStats.counters.totalBuildingsBuilt, 0);
}

TEST_F(PlacementTest, AWarehouseSpaceCostsTenGoldUpToTheLargestSize) {
    const struct {
        int gold, spaces, goldAfter, spacesAfter;
    } cases[] = {{9, 1, 9, 1}, {10, 1, 0, 2}, {25, 199, 15, 200}, {25, 200, 25, 200}};
    for (const auto& [gold, spaces, goldAfter, spacesAfter] : cases) {
        gameStats.wallet.setGold(gold);
        gameStats.warehouse.setCapacity(spaces);
        EXPECT_EQ(buyWarehouseSpace(city), spacesAfter > spaces);
        EXPECT_EQ(gameStats.wallet.getGold(), goldAfter);
        EXPECT_EQ(gameStats.warehouse.capacity(), spacesAfter);
    }
}

TEST_F(PlacementTest, AConsumerCutsSalesOnlyWhenItWouldGoShort) {
    const double need = -catalogue.at("c1").resources[Resource::Power];
    ASSERT_GT(need, 0);
    gameStats.trade[Resource::Power].selling = 100;
    gameStats.totals.resources[Resource::Power].remaining = need;
    place(buy("c1"), at(0, 0), at(0, 0));
    EXPECT_EQ(gameStats.trade[Resource::Power].selling, 100);

    gameStats.totals.resources[Resource::Power].remaining = need - 1;
    place(buy("c1"), at(1, 0), at(1, 0));
    EXPECT_EQ(gameStats.trade[Resource::Power].selling, 100 - need);
}

TEST_F(PlacementTest, AGiftIsTickedOffAndAnyCopyCompletesABonus) {
    gameStats.identity.startVersion = runningVersion();
    gameStats.bonuses.bonusBuildingsCollected.assign(9, {.building = "c1", .built = true});
    gameStats.bonuses.bonusBuildingsCollected.push_back({.building = "c1"});
    EXPECT_TRUE(gameStats.hasBonusBuildingsLeft());
    EXPECT_TRUE(place({.spec = &catalogue.at("c1"), .notificationID = 12}, origin, origin)->completesBonus);
    EXPECT_FALSE(gameStats.hasBonusBuildingsLeft());
    EXPECT_TRUE(gameStats.account.notificationsCollected.contains("12"));
}

TEST_F(PlacementTest, AMovedServiceKeepsItsLevelAndTakesItsCoverageAlong) {
    draw({"rrr"});
    build("csp1", {20, 20}, 4);
    beginMove(city, {20, 20});
    dragBuildingTo(city, at(1, 1));
    ASSERT_TRUE(commitMove(city));
    EXPECT_EQ(map[at(1, 1)].building.upgrade, 4);
    EXPECT_FALSE(map.isTileABuilding({20, 20}) || map[at(1, 1)].building.activeBuilding);
    EXPECT_GT(map.getTileStats(at(2, 2)).coverage[CityService::Police], 0);

    const TilePos station[] = {at(1, 1)};
    deleteBuildings(city, station);
    EXPECT_EQ(map.getTileStats(at(2, 2)).coverage[CityService::Police], 0);
}

TEST_F(PlacementTest, LandNeedsMoreThanItsPriceAndIsUnlockedOnlyOnce) {
    gameStats.progress.unlockedAreas = {};
    for (const int y : {1, 2, 3}) gameStats.progress.unlockedAreas.unlock(1, y);
    rebuildIsTileLocked(city);
    const LandArea area = LandArea::of({7, 12});
    ASSERT_EQ(area, (LandArea{2, 3}));

    const LandQuote whileRich = quoteLand(gameStats, area);
    gameStats.wallet.setMoney(130'000);
    EXPECT_FALSE(quoteLand(gameStats, area).isAffordable);
    EXPECT_FALSE(buyLand(city, whileRich));
    gameStats.wallet.add(Currency::Money, 1);
    EXPECT_TRUE(buyLand(city, quoteLand(gameStats, area)));
    EXPECT_EQ(gameStats.wallet.getMoney(), 1);
    EXPECT_FALSE(map.isTileLocked({6, 11}) || map.isTileLocked({10, 15}));

    build("c1", area.padlock());
    EXPECT_FALSE(unlockLand(city, area) || unlockLand(city, {0, 41}));
    EXPECT_TRUE(map[area.padlock()].building);
    EXPECT_EQ(gameStats.progress.unlockedAreas.countBought(), 4);
}

TEST_F(PlacementTest, EveryFifthFireOfTheDayPaysGold) {
    gameStats.counters.otherCityFiresToday = 3;
    EXPECT_EQ(extinguishFire(city, origin), Income{.money = 10'000});
    EXPECT_EQ(extinguishFire(city, origin), Income{.gold = 1});
}

} // namespace
} // namespace bm
