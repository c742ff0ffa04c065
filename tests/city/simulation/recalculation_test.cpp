#include "city/simulation/running_city.hpp"

namespace bm {
namespace {

struct Recalculating : RunningCity {
    Recalculating() { build("home", at(0, 0)); }

    int framesUntilIdle() {
        int frames = 0;
        for (; simulation.isRecalculating() && frames < 1000; ++frames) runFrames();
        return frames;
    }

    void advisorWarningChanged(bool) override {
        if (failuresToCome-- > 0) throw std::runtime_error("a step fails");
    }

    int failuresToCome = 0;
};

TEST_F(Recalculating, TakesItsFramesAndStartsOverAfterEachChange) {
    simulation.reCalculateStats();
    EXPECT_EQ(framesUntilIdle(), 129);
    EXPECT_EQ(totals.residential, 100);

    simulation.reCalculateStats();
    runFrames(50);
    build("consumer", {1, 1});
    build("generator", {2, 2});
    simulation.reCalculateStats();
    simulation.reCalculateStats();
    EXPECT_NEAR(framesUntilIdle(), 129 + 6, 1);
    EXPECT_EQ(totals.residential, 110);
}

TEST_F(Recalculating, ALargeNewcomerIsServedAsItWillBeAfterALoad) {
    build("rescue", at(3, 3));
    recalculate();
    build("estate", at(5, 5));
    recalculateAtOnce(city);
    const std::int64_t residents = totals.residential;
    recalculate();
    EXPECT_EQ(residents, totals.residential);
}

TEST_F(Recalculating, AFailedStepIsTriedAgainAndFourSendTheRunBack) {
    for (const auto& [failures, frames] : {std::pair{1, 130}, {4, 130 + 129}}) {
        failuresToCome = failures;
        expectedErrors += failures;
        simulation.reCalculateStats();
        EXPECT_EQ(framesUntilIdle(), frames);
    }
}

TEST_F(Recalculating, AFullRunFillsItsBarAndMayStartAnother) {
    gameStats.counters.byType[BuildingType::Residential].buildings = 10;
    simulation.reCalculateStats();
    framesUntilIdle();
    EXPECT_EQ(gameStats.achievementsActive(), 0) << "a background run evaluates them only in play";

    int ends = 0;
    simulation.reCalculateStatsFull(scope, [&] { simulation.reCalculateStatsFull(scope, [&] { ++ends; }); });
    runFrames(64);
    EXPECT_EQ(loadingBar, 0.5);
    EXPECT_EQ(framesUntilIdle(), 65 + 129);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(loadingBar);
    EXPECT_TRUE(gameStats.achievements[AchievementId::HouseBuilder].active);
}

TEST_F(Recalculating, ANewMapIsTakenFromTheFirstStep) {
    bool hasOldRunEnded = false;
    simulation.reCalculateStatsFull(scope, [&] { hasOldRunEnded = true; });
    runFrames(60);

    clearMap(city);
    build("consumer", at(0, 0));
    build("generator", at(1, 0));
    simulation.reCalculateStatsFull(scope, {});
    EXPECT_EQ(framesUntilIdle(), 129);
    EXPECT_EQ(totals.resources[Resource::Power].required, 10);
    EXPECT_FALSE(hasOldRunEnded);
}

TEST_F(Recalculating, ANewDayShiftsTheHistoryAndLiftsTheLimits) {
    recalculate();
    gameStats.history.today(Series::Income) = 500;
    gameStats.counters.adsShownToday = 3;
    build("estate", at(5, 5));

    simulation.newDay();
    framesUntilIdle();
    EXPECT_EQ(gameStats.history.days(Series::Residential), (std::vector<double>{200, 100}));
    EXPECT_EQ(gameStats.history.days(Series::Income), (std::vector<double>{0, 500}));
    EXPECT_EQ(gameStats.counters.adsShownToday, 0);
    EXPECT_EQ(gameStats.progress.daysPlayed, 1);
    EXPECT_EQ(gameStats.bonuses.timeLastDailyBonus, gameStats.gameTime);
}

} // namespace
} // namespace bm
