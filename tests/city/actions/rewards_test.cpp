#include "city/actions/ad_rewards.hpp"
#include "city/actions/bonus_awards.hpp"
#include "city/actions/daily_bonus.hpp"
#include "city/actions/gifts.hpp"
#include "city/actions/presents.hpp"
#include "engine/system/calendar.hpp"
#include "support/test_city.hpp"
#include "support/virtual_clock.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using namespace testing;

TEST(DailyBonus, AmountsAreExactAndLargeOnesAreRound) {
    EXPECT_EQ(prizeAmount(50, 56), 14);
    EXPECT_EQ(prizeAmount(25, 112), 14);
    EXPECT_EQ(prizeAmount(4, 30), 1);
    EXPECT_EQ(prizeAmount(2 * 1249, 100), 1000);
    EXPECT_EQ(prizeAmount(2 * 1250, 100), 1500);
    EXPECT_EQ(prizeAmount(2 * 50'000LL * 20'000, 420), 4'200'000'000);
}

TEST(DailyBonus, EverySixthAndSeventhDayIsAllGold) {
    Random random;
    for (const auto& [day, goldPrizes] : {std::pair{0, 12}, {1, 5}, {6, 12}, {7, 12}, {13, 5}, {14, 12}}) {
        const PrizeWheel wheel = drawPrizeWheel(day, random);
        EXPECT_EQ(std::ranges::count(wheel.prizes, Currency::Gold, &Prize::currency), goldPrizes) << day;
    }
}

TEST(DailyBonus, TheWinnerFollowsTheWeightsThroughTheShuffle) {
    Random random;
    int smallMoney = 0;
    int gold = 0;
    for (int i = 0; i < 4500; ++i) {
        const Prize prize = drawPrizeWheel(1, random).prize();
        const bool isGold = prize.currency == Currency::Gold;
        gold += isGold;
        smallMoney += !isGold && prize.amount <= 60'000;
    }
    EXPECT_NEAR(smallMoney, 1500, 120);
    EXPECT_NEAR(gold, 1400, 120);
}

TEST(BonusAwards, AnAwardStaysOnOfferUntilItIsBuilt) {
    GameStats stats;
    stats.identity.startVersion = runningVersion();
    Random random;
    for (int remaining = 10; remaining >= 1; --remaining) {
        const BonusOffer won = offerBonusBuilding(stats.bonuses, random).value();
        EXPECT_EQ(won.remaining, remaining);
        takeBonusBuilding(stats, won);
        EXPECT_TRUE(stats.hasBonusBuildingsLeft());

        const BonusOffer again = offerBonusBuilding(stats.bonuses, random).value();
        EXPECT_TRUE(again.isPending);
        EXPECT_EQ(again.building(), won.building());
        EXPECT_THAT(again.candidates, UnorderedElementsAreArray(won.candidates));
        takeBonusBuilding(stats, again);
        stats.bonuses.bonusBuildingsCollected.back().built = true;
    }
    EXPECT_EQ(stats.bonuses.bonusBuildingsCollected.size(), 10U);
    EXPECT_FALSE(stats.hasBonusBuildingsLeft());
    EXPECT_FALSE(offerBonusBuilding(stats.bonuses, random));
}

TEST(AdRewards, OnlyABuildingOfTheCatalogueIsUnlocked) {
    TestCity game;
    EXPECT_FALSE(unlockBuildingByAd(game.city, "no|such"));
    EXPECT_TRUE(unlockBuildingByAd(game.city, "m26"));
    EXPECT_THAT(game.gameStats.progress.unlockedBuildings.quotedText(), "'m26'");
    EXPECT_EQ(game.gameStats.progress.unlockedBuildingsCount, 1);
}

TEST(Gifts, OnlyTheFirstAddressIsRewarded) {
    GameStats gameStats;
    EXPECT_TRUE(secureCity(gameStats, "a@example.com"));
    EXPECT_FALSE(secureCity(gameStats, "b@example.com"));
    EXPECT_EQ(gameStats.account.email, "b@example.com");
    EXPECT_EQ(gameStats.wallet.getGold(), Wallet::startGold + 25);
}

TEST(Presents, TheSeasonRunsIntoTheNewYear) {
    const std::pair<Date, bool> cases[] = {
        {{2026, 12, 24, 23}, false}, {{2026, 12, 25}, true}, {{2027, 1, 5, 23}, true}, {{2027, 1, 6, 1}, false}};
    for (const auto& [date, isSeason] : cases) {
        EXPECT_EQ(isPresentSeason(VirtualClock(), utcSeconds(date)), isSeason) << dateText(date);
    }
}

TEST(Presents, NoneIsHiddenOnLockedLand) {
    TestCity game;
    EXPECT_TRUE(findPlaceForPresent(game.city));
    for (const TilePos at : mapTiles) game.map.editTileStats(at).isLocked = true;
    EXPECT_FALSE(findPlaceForPresent(game.city));
}

} // namespace
} // namespace bm
