/// One player who goes to and fro between two computers, on which the game may stay open, with a server that is slow or
/// away at times. `--gtest_random_seed=N` has it go another way.
#include "game_run.hpp"

#include <fmt/core.h>

#include <array>
#include <memory>
#include <string>
#include <string_view>

namespace bm {
namespace {

constexpr int slowestAnswerMs = 10'000;

class TwoComputers : public testing::TestWithParam<int> {
protected:
    TwoComputers() {
        open();
        run().develop(12, "r2");
        run().saveAndUpload();
    }

    void playASession() {
        if (!here().window) open();
        if (std::exchange(here().isMinimised, false)) run().storage.checkServerCopy();
        // Whoever comes back to an open window hears of play elsewhere within a minute, and waits for a slow answer.
        pass(60 + 2 * slowestAnswerMs / 1000);
        if (run().newerSaveNotices > 0) open();
        expectWholeCity();

        constexpr std::array delaysMs{0, 100, 1000, slowestAnswerMs};
        run().line.answerDelayMs = dice_.pick(delaysMs);
        isLineDown_ = dice_.oneIn(4);
        const bool isServerAway = dice_.oneIn(4);
        if (isServerAway) server_.stop();
        tell(fmt::format("has answers after {} ms{} in", run().line.answerDelayMs, isLineDown_ ? ", all lost," : ""));
        for (int deeds = dice_.between(1, 6); deeds > 0; --deeds) {
            doSomething();
            pass(dice_.oneIn(3) ? dice_.between(1, 40) : 1);
        }
        isLineDown_ = false;
        dice_.oneIn(3) ? close() : leaveOpen();
        at_ = 1 - at_;
        if (isServerAway) lookAround();
    }

private:
    struct Computer {
        TempDir documents;
        std::unique_ptr<GameRun> window;
        bool isMinimised = false; ///< It earns nothing meanwhile, and asks nobody.
        int secondsOpen = 0;
        int editsKnown = 0;
    };

    Computer& here() { return computers_[at_]; }
    GameRun& run() { return *here().window; }

    /// Here, while the other computer has what the server could not take.
    void lookAround() {
        server_.start();
        start();
        pass(dice_.between(1, 300));
        close();
        at_ = 1 - at_;
    }

    void open() {
        start();
        expectWholeCity();
    }

    void start() {
        here().window.reset();
        here().window = std::make_unique<GameRun>(here().documents, &server_);
        run().line.losesAnswer = [this] { return isLineDown_; };
        run().clock.setUnixSeconds(now_);
        run().start();
        here().secondsOpen = 0;
        tell("opens");
    }

    void close() {
        run().saveAndUpload();
        here().window.reset();
        tell("closes");
    }

    /// For long enough that the server has the city, even if it took one just before.
    void leaveOpen() {
        pass(120 + 2 * slowestAnswerMs / 1000);
        here().isMinimised = dice_.oneIn(3);
        if (here().isMinimised) tell("minimises");
        if (here().isMinimised || !dice_.oneIn(3)) return;
        here().window.reset();
        tell("kills");
        if (dice_.oneIn(2)) open();
    }

    static TilePos tileOf(int deed) { return {91 + deed % 8, 91 + deed / 8}; }

    void expectWholeCity() {
        for (int deed = 0; deed < deeds_; ++deed)
            EXPECT_EQ(run().city.map[tileOf(deed)].building.name(), "r3") << "deed " << deed << story_;
        EXPECT_EQ(run().stats.counters.rewardGold, prizes_) << story_;
        here().editsKnown = deeds_ + prizes_;
    }

    void doSomething() {
        CityStorage& storage = run().storage;
        Counters& counters = run().stats.counters;
        const int kind = dice_.between(0, 3);
        ++here().editsKnown;
        if (kind == 0) {
            tell("wins a prize in");
            counters.rewardGold = ++prizes_;
            return storage.saveMap({.upload = true});
        }
        tell(fmt::format("does deed {} in", deeds_));
        putBuilding(run().city, tileOf(deeds_++), run().catalogue.at("r3"));
        ++(dice_.oneIn(2) ? counters.totalBuildingsBuilt : counters.otherDeeds);
        if (kind == 1) return storage.saveMap(saveAndUploadNow);
        // As roads and upgrades do.
        run().loop.after(run().scope, kind == 2 ? 0 : 2000, [&storage] { storage.saveMap(); });
    }

    void pass(int seconds) {
        for (; seconds > 0; --seconds) {
            ++now_;
            for (Computer& computer : computers_) {
                if (computer.window && !computer.isMinimised) passSecond(computer);
            }
        }
    }

    void passSecond(Computer& computer) {
        GameRun& game = *computer.window;
        ++game.stats.gameTime;
        game.stats.progress.xp += 0.4;
        if (++computer.secondsOpen % 60 == 0) game.storage.watchServerCopy();
        game.runFrames(EventLoop::framesPerSecond);
        EXPECT_TRUE(game.newerSaveNotices == 0 || computer.editsKnown < deeds_ + prizes_)
            << "nobody played elsewhere" << story_;
    }

    void tell(std::string_view event) {
        story_ += fmt::format("\n{} s: {} PC {}", now_ - VirtualClock::defaultStart, event, at_);
    }

    Random dice_{static_cast<std::uint64_t>(GTEST_FLAG_GET(random_seed) * 1000 + GetParam())};
    test::LocalServer server_;
    std::array<Computer, 2> computers_;
    bool isLineDown_ = false;
    int at_ = 0;
    int deeds_ = 0;
    int prizes_ = 0;
    std::int64_t now_ = VirtualClock::defaultStart;
    std::string story_;
};

TEST_P(TwoComputers, ShareOneCity) {
    for (int session = 0; session < 8 && !HasFailure(); ++session) playASession();
}
INSTANTIATE_TEST_SUITE_P(Seeded, TwoComputers, testing::Range(40, 44));

} // namespace
} // namespace bm
