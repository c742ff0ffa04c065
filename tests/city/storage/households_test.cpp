/// Households that play several cities on several computers. `--gtest_random_seed=N` plays other ones.
#include "city/state/config_record.hpp"
#include "game_run.hpp"
#include "server/database.hpp"

#include <fmt/core.h>

#include <algorithm>
#include <memory>

namespace bm {
namespace {

/// A saved city, on the server or on a computer.
struct Copy {
    std::string city;
    int resets = 0;
    int level = 0;

    /// To reset a city is to give up what it was.
    bool outlives(const Copy& other) const {
        return city == other.city && (resets > other.resets || level >= other.level);
    }
};

std::string cityOf(int pc) {
    return fmt::format("city{}", pc);
}

class Households : public testing::TestWithParam<int> {
protected:
    Households() {
        for (int pc = 0; pc < pcCount; ++pc) {
            GameRun run(documents_[pc], &server_, cityOf(pc));
            run.start().develop(10 + pc, "r2");
            run.saveAndUpload();
            EXPECT_TRUE(server_.verify(cityOf(pc), "us@example.com"));
        }
    }

    void playAnEvening() {
        pc_ = dice_.between(0, pcCount - 1);
        ++evening_;
        const bool losesFiles = !windows_[pc_] && dice_.oneIn(12);
        for (const char* name : {"config", "data"}) {
            if (losesFiles) DiskFiles(foldersWithin(documents_[pc_].path())).remove(Folder::Documents, name);
        }
        const std::vector<Copy> before = copies();
        passTheDay();

        const bool isOffline = dice_.oneIn(3);
        if (isOffline) server_.stop();
        if (!windows_[pc_]) open(isOffline ? "starts offline in" : "starts in");
        // Whoever comes back to an open window hears of what was played elsewhere before going far.
        run().playOn(0);
        upload();

        const bool isBackSoon = dice_.oneIn(2);
        if (isOffline && isBackSoon) server_.start();
        std::string givenUp;
        if (dice_.oneIn(10)) {
            run().resetCity();
            givenUp = run().stats.identity.deviceID;
            tell("resets");
        }
        run().playOn(dice_.between(1, 9));
        upload();
        if (isOffline && !isBackSoon) server_.start();

        if (const std::string city = cityOf(dice_.between(0, 2 * pcCount)); isTaken(city)) {
            run().takeOver(city);
            tell("takes over");
        }
        if (dice_.oneIn(2)) windows_[pc_].reset();

        const std::vector<Copy> after = copies();
        for (const Copy& copy : before) {
            EXPECT_TRUE(copy.city == givenUp ||
                        std::ranges::any_of(after, [&](const Copy& kept) { return kept.outlives(copy); }))
                << copy.city << " was at level " << copy.level << story_;
        }
    }

private:
    static constexpr int pcCount = 3;

    GameRun& run() { return *windows_[pc_]; }

    void open(std::string_view event) {
        windows_[pc_].reset();
        windows_[pc_] = std::make_unique<GameRun>(documents_[pc_], &server_, cityOf(pc_));
        run().device.info.model = cityOf(pc_);
        run().clock.setUnixSeconds(VirtualClock::defaultStart + evening_ * 86'400);
        run().start();
        tell(event);
    }

    /// The games that were left open look for a better copy once a minute. They go on earning, and a level gained that
    /// way is uploaded.
    void passTheDay() {
        for (const auto& window : windows_) {
            if (!window) continue;
            window->storage.watchServerCopy();
            window->runFrames(EventLoop::framesPerSecond);
            window->stats.progress.xp += dice_.between(0, 20'000);
            if (dice_.oneIn(3)) window->saveAndUpload();
        }
    }

    void upload() {
        run().saveAndUpload();
        tell("plays");
        if (run().newerSaveNotices > 0) open("is told, and starts again in");
    }

    void tell(std::string_view event) {
        const GameStats& stats = run().stats;
        story_ += fmt::format("\nevening {}: PC {} {} {} at level {}, {} xp", evening_, pc_, event,
                              stats.identity.deviceID, stats.progress.level, stats.progress.xp);
    }

    bool isTaken(const std::string& city) { return city < cityOf(pcCount) && city != run().stats.identity.deviceID; }

    static std::optional<Copy> copyIn(std::string_view configText) {
        const std::optional<ConfigRecord> config = ConfigRecord::parse(configText);
        if (!config) return std::nullopt;
        return Copy{.city = config->text("deviceID").value(),
                    .resets = static_cast<int>(config->number("resetCount").value()),
                    .level = static_cast<int>(config->number("level").value())};
    }

    std::vector<Copy> copies() {
        std::vector<Copy> found;
        server::Database database(server_.folder() + "/cities.db");
        for (int pc = 0; pc < pcCount; ++pc) {
            const DiskFiles disk(foldersWithin(documents_[pc].path()));
            for (const std::optional<std::string>& config :
                 {database.first("SELECT config FROM saves WHERE city = ?", cityOf(pc)),
                  cipher_.decrypt(disk.read(Folder::Documents, "config").value_or(""))}) {
                if (const auto copy = copyIn(config.value_or(""))) found.push_back(*copy);
            }
        }
        return found;
    }

    Random dice_{static_cast<std::uint64_t>(GTEST_FLAG_GET(random_seed) * 1000 + GetParam())};
    test::LocalServer server_;
    TempDir documents_[pcCount];
    std::unique_ptr<GameRun> windows_[pcCount];
    SaveCipher cipher_{TestSystem().settings.passPhrase};
    int evening_ = 0;
    int pc_ = 0;
    std::string story_;
};

TEST_P(Households, KeepEveryCity) {
    for (int evening = 0; evening < 20 && !HasFailure(); ++evening) playAnEvening();
}
INSTANTIATE_TEST_SUITE_P(Seeded, Households, testing::Range(20, 24));

} // namespace
} // namespace bm
