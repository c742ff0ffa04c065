#include "city/simulation/running_city.hpp"

#include <gmock/gmock.h>

#include <set>

namespace bm {
namespace {

using Figure = std::pair<std::string, double>;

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

    /// All that the screens read of the city, by name.
    std::vector<Figure> figures() {
        std::vector<Figure> all{
            {"residents", totals.residential},
            {"commercial jobs", totals.commercial},
            {"industrial jobs", totals.industrial},
            {"happiness", totals.happiness},
            {"pollution", totals.pollution},
            {"ecology", totals.ecology},
            {"net worth", totals.netWorth},
            {"income multiplier", totals.incomeMultiplier},
            {"happiness ratio", totals.happinessRatio},
            {"warnings", totals.buildingsWithWarnings},
            {"without roads", totals.buildingsWithoutRoads},
        };
        for (const std::int64_t jobs : totals.jobs) all.emplace_back("jobs", jobs);
        for (const double capacity : totals.transportCapacity) all.emplace_back("capacity", capacity);
        for (const Resource resource : allResources) {
            all.emplace_back("production", totals.resources[resource].produced);
            all.emplace_back("consumption", totals.resources[resource].required);
            all.emplace_back("supply left", totals.resources[resource].remaining);
            all.emplace_back("sales", gameStats.trade[resource].selling);
            all.emplace_back("purchases", gameStats.trade[resource].buying);
        }
        for (const Series series : enumValues<Series>()) all.emplace_back("history", gameStats.history.today(series));

        for (const TilePos tile : TileRect{at(0, 0), at(9, 4)}) {
            const TileStats& stats = map.getTileStats(tile);
            all.emplace_back("air", stats.air.pollution);
            all.emplace_back("sources of pollution", stats.air.pollutionFromBuildingsCount);
            for (const double coverage : stats.coverage) all.emplace_back("coverage", coverage);

            const Building& building = map[tile].building;
            all.emplace_back("a building's residents", building.rt.residential);
            all.emplace_back("a building's jobs", building.rt.jobs);
            all.emplace_back("a building's happiness", building.rt.happiness);
            all.emplace_back("a building's pollution", building.rt.pollution);
            all.emplace_back("a building's value", building.rt.price);
            all.emplace_back("a building's happiness factor", building.happinessFactor);
            all.emplace_back("a building's pollution factor", building.pollutionFactor);
            for (const double flow : building.rt.resources) all.emplace_back("a building's resources", flow);
        }
        return all;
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

TEST_F(Recalculating, AFigureReadBetweenTheStepsIsTheOldOneOrTheNew) {
    draw({"", "..rr~~"});
    gameStats.progress.level = 100;
    int column = 1;
    for (const std::string_view name : {"estate", "shop", "mill", "garden", "generator", "consumer", "police"}) {
        build(name, at(column++, 3));
    }
    recalculate();

    build("consumer", at(1, 0), 4);
    build("mill", at(3, 0), 2);
    build("generator", at(4, 0));
    gameStats.trade[Resource::Power] = {.selling = 1000, .buying = 1000};
    std::vector<std::vector<Figure>> readings{figures()};
    simulation.reCalculateStats();
    while (simulation.isRecalculating()) {
        runFrames();
        readings.push_back(figures());
    }

    std::set<std::string> intermediate;
    for (const std::vector<Figure>& reading : readings) {
        for (std::size_t i = 0; i < reading.size(); ++i) {
            const bool isKnown = reading[i] == readings.front()[i] || reading[i] == readings.back()[i];
            if (!isKnown) intermediate.insert(reading[i].first);
        }
    }
    EXPECT_THAT(intermediate, testing::IsEmpty());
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
