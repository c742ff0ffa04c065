// What a wrong clock costs the player: nothing. The city earns as ever, both on that clock and once it is put right.
#include "game_run.hpp"
#include "support/test_gates.hpp"

#include <fmt/core.h>

#include <cstdint>
#include <filesystem>
#include <optional>

namespace bm {
namespace {

constexpr std::int64_t hour = 3600;
constexpr std::int64_t day = 24 * hour;
constexpr std::int64_t year = 365 * day;

enum class Server { Offline, Late, Silent };

/// Play on a device whose clock is `ahead` seconds ahead of the server's, which has the right time.
struct Evening : GameRun {
    Evening(const TempDir& documents, std::int64_t now, std::int64_t ahead = 0, Server server = Server::Offline)
        : GameRun(documents), ahead_(ahead) {
        clock.setUnixSeconds(now + ahead);
        device.online = server != Server::Offline;
        if (server == Server::Silent) web.hold("");
        if (server == Server::Late) web.on("gettime.php", [this](auto&) { return tellTimeLate(); });

        simulation.startClock();
        start();
        TestGates::set(stats.gates.canOnFrame, true);
        TestGates::set(stats.gates.canCollectIncome, true);
        // The start city has neither the people nor the power for a tower.
        stats.totals.incomeMultiplier = 1;
        for (const TilePos at : mapTiles) {
            Building& building = city.map.edit(at).building;
            building.canYield = building.hasYield();
            building.warningDisplayed = false;
        }
        takings = earn();
    }

    /// Long enough for a late answer, and for every building to pay after it.
    double earn() {
        const double& collected = stats.counters.byType[BuildingType::Commercial].valueCollected;
        const double before = collected;
        runFrames(15 * EventLoop::framesPerSecond);
        return collected - before;
    }

    void sleep(std::int64_t seconds) {
        clock.sleep(static_cast<double>(seconds) * 1000);
        runFrames(2);
        online.cloud.getTime(scope);
        runFrames(2);
    }

    /// The device's clock is set meanwhile.
    void minimise(std::int64_t seconds, std::int64_t clockChange) {
        loop.suspend();
        clock.setUnixSeconds(clock.unixSeconds() + clockChange);
        ahead_ += clockChange;
        runFrames(static_cast<int>(seconds) * EventLoop::framesPerSecond);
        loop.resume();
        runFrames(2);
        online.cloud.getTime(scope);
        runFrames(2);
    }

    bool spinWheel() {
        const bool isDue = stats.bonuses.timeLastDailyBonus + Bonuses::dailyInterval < stats.gameTime;
        if (isDue) simulation.newDay();
        return isDue;
    }

    double incomeOfTenMinutes() {
        sleep(600);
        return earn();
    }

    /// A wheel that is due today does not put off tomorrow's.
    void expectOneWheelADay() {
        spinWheel();
        sleep(day + 60);
        EXPECT_TRUE(spinWheel());
        sleep(day - hour);
        EXPECT_FALSE(spinWheel());
        sleep(hour + 60);
        EXPECT_TRUE(spinWheel());
    }

    void save() {
        storage.saveData();
        EXPECT_FALSE(storage.finishSaving());
    }

    double takings = 0; ///< What had piled up.

private:
    std::optional<HttpResponse> tellTimeLate() {
        if (!answersAtMs_) answersAtMs_ = clock.nowMs() + 8000;
        if (clock.nowMs() < *answersAtMs_) return std::nullopt;
        answersAtMs_.reset();
        return HttpResponse{200, std::to_string(clock.unixSeconds() - ahead_)};
    }

    std::int64_t ahead_;
    std::optional<double> answersAtMs_;
};

TEST(WrongClock, CostsNothing) {
    constexpr std::int64_t start = VirtualClock::defaultStart;
    const TempDir home;
    Evening first(home, start);
    first.develop(12, "c177"); // It has a period of two hours, and the start city's bakery one of three minutes.
    first.save();
    Evening usual(home, start + 600);
    const double usualIncome = usual.incomeOfTenMinutes();
    EXPECT_GT(usualIncome, 100'000);

    for (const std::int64_t ahead : {year, day, hour, -hour, -day, -year}) {
        for (const Server server : {Server::Offline, Server::Late, Server::Silent}) {
            SCOPED_TRACE(fmt::format("{} hours ahead, server {}", ahead / hour, static_cast<int>(server)));
            const TempDir documents;
            std::filesystem::copy(home.path(), documents.path(), std::filesystem::copy_options::recursive);
            Evening wrong(documents, start + 600, ahead, server);
            if (server == Server::Late) {
                EXPECT_NEAR(wrong.takings, usual.takings, usualIncome / 50);
            }
            EXPECT_NEAR(wrong.incomeOfTenMinutes(), usualIncome, usualIncome / 50);
            wrong.expectOneWheelADay();
            wrong.save();

            Evening right(documents, wrong.clock.unixSeconds() - ahead);
            EXPECT_NEAR(right.incomeOfTenMinutes(), usualIncome, usualIncome / 50);
            right.expectOneWheelADay();
        }
    }
}

/// A late answer comes while the window is minimised again.
TEST(WrongClock, SetWhileTheWindowIsMinimisedChangesNoTime) {
    for (const std::int64_t change : {day, -day}) {
        for (const Server server : {Server::Offline, Server::Late}) {
            SCOPED_TRACE(fmt::format("{} hours, server {}", change / hour, static_cast<int>(server)));
            const TempDir documents;
            Evening evening(documents, VirtualClock::defaultStart, 0, server);
            const std::int64_t before = evening.stats.gameTime;
            for (int i = 0; i < 10; ++i) evening.minimise(50, change);
            EXPECT_NEAR(evening.stats.gameTime, before + 500, 2);
        }
    }
}

TEST(WrongClock, ANewPlayerStillGetsTheFirstWheelAfterTwoMinutes) {
    for (const std::int64_t ahead : {day, -day}) {
        const TempDir documents;
        Evening evening(documents, VirtualClock::defaultStart, ahead, Server::Late);
        EXPECT_FALSE(evening.spinWheel()) << ahead;
        evening.sleep(121);
        EXPECT_TRUE(evening.spinWheel()) << ahead;
    }
}

} // namespace
} // namespace bm
