#include "city/actions/upgrade.hpp"

#include "city/actions/building_report.hpp"
#include "city/simulation/building_figures.hpp"
#include "support/test_city.hpp"

#include <gmock/gmock.h>

#include <algorithm>

namespace bm {
namespace {

using namespace testing;

constexpr TilePos here{100, 100};

struct Upgrading : Test, TestCity {
    Building& stand(std::string_view name, TilePos anchor = here, int level = 0) {
        Building& building = build(name, anchor, level);
        reCalculateStatisticsForBuilding(city, anchor);
        return building;
    }
};

TEST_F(Upgrading, TheMaximumChargesEveryLevelAndCountsThem) {
    stand("r1");
    EXPECT_THAT(describeGains(city, quoteUpgrade(city, here, UpgradeTo::NextLevel)),
                ElementsAre("+ 8 residents", EndsWith(" xp")));
    applyUpgrade(city, quoteUpgrade(city, here, UpgradeTo::Maximum));

    EXPECT_EQ(map[here].building.rt.residential, 120);
    EXPECT_EQ(gameStats.wallet.getMoney(), Wallet::startMoney - 265'000);
    EXPECT_EQ(gameStats.progress.xp, 10 * catalogue.at("r1").xp);
    EXPECT_EQ(gameStats.counters.totalBuildingsUpgraded, 10);
    EXPECT_EQ(gameStats.counters.totalUpgradesToLevelTen, 1);
    EXPECT_EQ(gameStats.counters.byType[BuildingType::Residential].spent, 265'000);
}

TEST_F(Upgrading, AWholeKindLeavesOutTheCopiesAtTheTop) {
    stand("r1", {90, 90}, 9);
    stand("r1", {94, 90}, 10);
    stand("r1", {98, 90}, 0);
    const UpgradeQuote quote = quoteUpgradeAll(city, catalogue.at("r1"), UpgradeTo::NextLevel);
    EXPECT_THAT(quote.tiles, ElementsAre(TilePos{90, 90}, TilePos{98, 90}));
    EXPECT_EQ(quote.cost, 40'000 + 13'000);
    gameStats.wallet.setMoney(52'999);
    EXPECT_FALSE(applyUpgrade(city, quote));
    gameStats.wallet.add(Currency::Money, 1);
    EXPECT_TRUE(applyUpgrade(city, quote));
    EXPECT_EQ(gameStats.counters.totalUpgradesToLevelTen, 1);
}

TEST_F(Upgrading, AGoldBuildingRisesFreeForATenthOfTheExperience) {
    stand("r8");
    const UpgradeQuote quote = quoteUpgrade(city, here, UpgradeTo::Maximum);
    EXPECT_EQ(quote.cost, 0);
    EXPECT_EQ(quote.xp, catalogue.at("r8").xp);
}

TEST_F(Upgrading, TheTenthsOfFreeUpgradesAddUp) {
    BuildingSpec villa = catalogue.at("r8");
    villa.xp = 25;
    stand("r8").spec = &villa;
    for (int i = 0; i < 3; ++i) applyUpgrade(city, quoteUpgrade(city, here, UpgradeTo::NextLevel));
    EXPECT_EQ(gameStats.progress.xp, 7.5);
}

TEST_F(Upgrading, JobsThatYieldNothingAreStillEmployment) {
    BuildingSpec depot = catalogue.at("c1");
    depot.yield = 0;
    stand("c1").spec = &depot;
    EXPECT_THAT(describeGains(city, quoteUpgrade(city, here, UpgradeTo::NextLevel)),
                ElementsAre("+ 6 employment", EndsWith(" xp")));
}

TEST_F(Upgrading, APromiseHoldsAtEveryLevel) {
    stand("d4");
    for (int level = 0; level < maxUpgrade; ++level) {
        SCOPED_TRACE(level);
        const Building before = map[here].building;
        const UpgradeQuote quote = quoteUpgrade(city, here, UpgradeTo::NextLevel);
        applyUpgrade(city, quote);
        const Building& after = map[here].building;
        EXPECT_NEAR(after.rt.happiness - before.rt.happiness, quote.gains.happiness, 1);
        EXPECT_NEAR(emittedPollution(before) - emittedPollution(after), quote.gains.ecology, 1);
    }
}

TEST_F(Upgrading, TreesGainEcologyInWholeUnits) {
    for (const auto& [level, gain] : {std::pair{0, "+ 2 ecology"}, {1, "+ 0 ecology"}, {5, "+ 2 ecology"}}) {
        stand("t1", here, level);
        stand("t1", {104, 100}, level);
        const UpgradeQuote quote = quoteUpgradeAll(city, catalogue.at("t1"), UpgradeTo::NextLevel);
        EXPECT_THAT(describeGains(city, quote), Contains(gain));
    }
}

TEST_F(Upgrading, OnlyTransportThatGainsCapacityPromisesIt) {
    for (const auto& [name, gains] : {std::pair{"m1", true}, {"rw1", false}, {"i150", false}}) {
        SCOPED_TRACE(name);
        stand(name);
        const auto lines = describeGains(city, quoteUpgrade(city, here, UpgradeTo::NextLevel));
        EXPECT_EQ(std::ranges::count(lines, "increased capacity"), gains);
    }
}

TEST_F(Upgrading, OnlyEverySecondLevelOfAServicePromisesReach) {
    for (const int level : {0, 1}) {
        stand("csp1", here, level);
        const auto lines = describeGains(city, quoteUpgrade(city, here, UpgradeTo::NextLevel));
        EXPECT_EQ(std::ranges::count(lines, "increased area of effect"), level);
    }
}

TEST_F(Upgrading, OnlySurroundingsThatChangeThePeopleAreExplained) {
    Building& house = stand("r1", here, 7);
    house.rt.residential = 40 * (1 + 7 / 5.0);
    EXPECT_THAT(peopleFactorsOf(city, here), IsEmpty());

    map.editTileStats(here).coverage[CityService::Police] = 0.5;
    house.rt.residential = 100;
    const std::vector<PeopleFactor> factors = peopleFactorsOf(city, here);
    ASSERT_EQ(factors.size(), 5U);
    EXPECT_EQ(factors[1].share, 9);
    EXPECT_NEAR(factors[0].share, -5, 1e-9);
}

TEST_F(Upgrading, TheFirstUnmetNeedIsTheOneToFix) {
    Building& house = stand("r68");
    house.has[Resource::Water] = house.has[Resource::Power] = false;
    const BuildingWarnings warnings = warningsOf(city, here);
    EXPECT_THAT(warnings.unmet, ElementsAre(Need::Power, Need::Water));
    EXPECT_EQ(warnings.fixable, Need::Power);
    EXPECT_TRUE(warnings.blocksUpgrades());

    stand("rw1", {80, 80});
    EXPECT_THAT(warningsOf(city, {80, 80}).message, HasSubstr("not long enough"));
    EXPECT_FALSE(warningsOf(city, {80, 80}).blocksUpgrades());
}

TEST_F(Upgrading, ABeachHouseWithoutABeachNeedsNoWaterPlant) {
    stand("r57").has[Resource::Water] = false;
    EXPECT_EQ(warningsOf(city, here).message, "must be placed near water");
    EXPECT_EQ(warningsOf(city, here).fixable, std::nullopt);

    map.edit(here).building.hasShore = true;
    EXPECT_THAT(warningsOf(city, here).message, HasSubstr("not have enough water"));
    EXPECT_EQ(warningsOf(city, here).fixable, Need::Water);
}

} // namespace
} // namespace bm
