#include "city/catalogue/achievements.hpp"
#include "city/catalogue/kernels.hpp"
#include "city/catalogue/levels.hpp"

#include <gtest/gtest.h>

#include <utility>

namespace bm {
namespace {

TEST(Achievements, StandInSavedOrderWithRisingTargetsAndOneReward) {
    ASSERT_EQ(achievements().size(), 67u);
    for (const Achievement& title : achievements()) {
        SCOPED_TRACE(title.title);
        EXPECT_EQ(&achievement(title.id), &title);
        EXPECT_NE(title.message.find("<>"), std::string_view::npos);
        std::int64_t lastTarget = 0;
        for (const AchievementStar& star : title.stars) {
            EXPECT_GT(star.target, std::exchange(lastTarget, star.target));
            EXPECT_NE(star.money > 0, star.gold > 0);
        }
    }
}

TEST(Levels, RiseStrictlyAndNeverPayForThemselves) {
    EXPECT_EQ(xpToLeaveLevel(1), 100);
    EXPECT_LE(xpToLeaveLevel(maxLevel - 1), 1e10);
    for (int level = 2; level <= maxLevel; ++level) {
        const double xpBoughtByReward = (level / 10 + 1) * 50'000 / 300.0;
        EXPECT_GT(xpToLeaveLevel(level) - xpToLeaveLevel(level - 1), level < 4 ? 0 : 2 * xpBoughtByReward) << level;
    }
    EXPECT_DOUBLE_EQ(levelProgress(1, 25), 0.25);
    EXPECT_DOUBLE_EQ(levelProgress(2, 100), 0);
}

TEST(Kernels, PollutionFallsOffAroundTheFootprintAndEndsAtTheMargin) {
    for (int size = 1; size <= 6; ++size) {
        const int back = 1 - size;
        EXPECT_EQ(radiation(size, back, 0), 1);
        EXPECT_EQ(radiation(size, back - 2, 1), radiation(size, 2, back - 1));
        EXPECT_GT(radiation(size, back - radiationMargin, radiationMargin), 0);
        EXPECT_EQ(radiation(size, back - radiationMargin - 1, 0), 0);
    }
}

TEST(Kernels, FadeEndsWithinItsReach) {
    EXPECT_EQ(buildingAlpha(1, 1), 0.25f);
    for (int i = -buildingAlphaReach; i <= buildingAlphaReach; ++i) {
        EXPECT_EQ(buildingAlpha(buildingAlphaReach, i), 1);
        EXPECT_EQ(buildingAlpha(i, -buildingAlphaReach), 1);
    }
}

} // namespace
} // namespace bm
