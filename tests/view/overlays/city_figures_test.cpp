#include "view/overlays/cityinfo/city_figures.hpp"

#include "support/test_city.hpp"
#include "view/ui/theme.hpp"

#include <gtest/gtest.h>

#include <tuple>

namespace bm {
namespace {

struct CityFigures : testing::Test, TestCity {
    /// One without a label, if there is none of that name.
    FigureRow row(std::string_view label) const {
        std::vector<FigureSection> sections = lifetimeFigures(city);
        sections.push_back({"", progressFigures(city, true)});
        for (const FigureSection& section : sections) {
            const auto found = std::ranges::find(section.rows, label, &FigureRow::label);
            if (found != section.rows.end()) return *found;
        }
        return {};
    }
};

TEST_F(CityFigures, TheRatingsColourHasOtherBandsThanItsWord) {
    const std::tuple<double, std::string_view, Color> cases[] = {
        {1.35, "masterful", uiColour1},      {1.01, "above average", uiColour1},
        {1, "average", uiColour1},           {0.8, "below average", {1, 0.5, 0.2}},
        {0.79, "below average", warningRed}, {0.74, "needs improvement", warningRed},
    };
    for (const auto& [happiness, word, color] : cases) {
        gameStats.totals.happinessRatio = happiness;
        EXPECT_EQ(row("your game rating").value, word);
        EXPECT_EQ(row("your game rating").color, color) << happiness;
    }
}

TEST_F(CityFigures, AnEmptyCityAndAFinishedOne) {
    gameStats.progress.unlockedAreas = {};
    EXPECT_EQ(row("per capita").value, "$");
    EXPECT_EQ(row("money spent").value, "");
    EXPECT_EQ(row("land unlocked").value, "none");
    EXPECT_EQ(row("days played").value, "1 day");
    EXPECT_EQ(row("xp to next level").value, "100");

    for (AchievementState& achievement : gameStats.achievements) achievement.star = starsPerAchievement;
    EXPECT_EQ(row("achievements completed").value, "335 of 335 completed");
    gameStats.progress.level = 1000;
    gameStats.progress.unlockedAreas = allLand();
    EXPECT_EQ(row("xp to next level").label, "");
    EXPECT_EQ(row("land unlocked").value, "1,584 of 1,584 completed");
}

TEST_F(CityFigures, TheGdpCountsWhatEarnsAndWhatIsSold) {
    const BuildingSpec shop{.timeToYield = 1800, .yield = 100};
    const BuildingSpec mine{.timeToYield = 7200, .yieldGold = 1};
    city.map.edit({1, 1}).building = {.spec = &shop, .upgrade = 5, .canYield = true};
    city.map.edit({2, 1}).building = {.spec = &shop, .canYield = false};
    city.map.edit({200, 200}).building = {.spec = &mine, .upgrade = 5, .canYield = true};
    gameStats.totals.incomeMultiplier = 0.5;
    gameStats.trade[Resource::Food].selling = 10;
    EXPECT_DOUBLE_EQ(yearlyGdp(city), (200 + 50'000 + 360) * 24 * 365.0);
}

} // namespace
} // namespace bm
