/// The first half hour of the curve in docs/balance.md; `brindlemark-bench --balance` plays the rest.
#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/catalogue/levels.hpp"
#include "city/world/terrain/new_map.hpp"
#include "support/scripted_player.hpp"
#include "support/test_city.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

TEST(Balance, APlainPlayerReachesLevelTenInHalfAnHourAndEarnsALiving) {
    setLogEnabled(false);
    ScriptedPlayer player;
    for (int minute = 0; minute < 30 && player.gameStats().progress.level < 10; ++minute) {
        player.playMinutes(1);
        ASSERT_GT(player.incomePerMinute(), 0) << "in minute " << minute;
    }
    EXPECT_GE(player.gameStats().progress.level, 10);
    EXPECT_GT(player.gameStats().progress.timePlayed, 10 * 60) << "it should not be a matter of a few taps";
    EXPECT_GT(player.gameStats().totals.incomeMultiplier, 0.9);
}

TEST(Balance, NotEvenTheGreenestNewMapEarnsAStar) {
    setLogEnabled(false);
    TestCity fresh;
    fresh.gameStats.progress.unlockedAreas = {};
    constexpr int water = 30;
    fillResetMap(fresh.city,
                 {.grid = generateNewMap(Landscape::Rivers, water, fresh.random), .water = water, .trees = 100});
    rebuildWholeMap(fresh.city);
    recalculateAtOnce(fresh.city);
    recalculateAchievements(fresh.city);
    ASSERT_GT(fresh.gameStats.totals.ecology, 30'000);
    EXPECT_EQ(starsEarned(fresh.gameStats), 0);
}

TEST(Balance, ALevelsRewardDoesNotBuyTheNextLevel) {
    constexpr int firstEarnedLevel = 5;
    const Catalogue catalogue = TestCity::packagedCatalogue();
    for (int level = firstEarnedLevel; level < maxLevel; ++level) {
        double xpPerMoney = 0;
        double xpPerGold = 0;
        for (const BuildingSpec& kind : catalogue.buildings()) {
            if (kind.unlock > level) continue;
            const auto xp = static_cast<double>(kind.xp);
            xpPerMoney = std::max(xpPerMoney, divideOr(xp, static_cast<double>(kind.price)));
            xpPerGold = std::max(xpPerGold, divideOr(xp, kind.gold));
        }
        const LevelReward reward = rewardForLevel(level);
        const double bought =
            static_cast<double>(reward.money) * xpPerMoney + static_cast<double>(reward.gold) * xpPerGold;
        ASSERT_LT(bought, xpToLeaveLevel(level) - xpToLeaveLevel(level - 1)) << "at level " << level;
    }
}

} // namespace
} // namespace bm
