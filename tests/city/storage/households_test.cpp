/// Households that play several cities on several computers. `--gtest_random_seed=N` plays other ones.
#include "city/state/config_record.hpp"
#include "game_run.hpp"
#include "server/database.hpp"

#include <fmt/core.h>

#include <algorithm>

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
        const int pc = dice_.between(0, pcCount - 1);
        GameRun run(documents_[pc], &server_, cityOf(pc));
        run.device.info.model = cityOf(pc);
        const auto tell = [&](std::string_view event) {
            story_ += fmt::format("\nevening {}: PC {} {} {} at level {}", evening_, pc, event,
                                  run.stats.identity.deviceID, run.stats.progress.level);
        };
        run.clock.setUnixSeconds(VirtualClock::defaultStart + ++evening_ * 86'400);
        const bool losesFiles = dice_.oneIn(12);
        for (const char* name : {"config", "data"}) {
            if (losesFiles) run.files.remove(Folder::Documents, name);
        }
        const std::vector<Copy> before = copies();

        const bool isOffline = dice_.oneIn(3);
        if (isOffline) server_.stop();
        run.start();
        tell(isOffline ? "starts offline in" : "starts in");

        const bool isBackSoon = dice_.oneIn(2);
        if (isOffline && isBackSoon) server_.start();
        std::string givenUp;
        if (dice_.oneIn(10)) {
            run.resetCity();
            givenUp = run.stats.identity.deviceID;
            tell("resets");
        }
        run.develop(run.stats.progress.level + dice_.between(1, 9), "r2");
        run.saveAndUpload();
        tell(run.stats.gates.savesBlocked ? "plays in vain in" : "plays");
        if (isOffline && !isBackSoon) server_.start();

        if (const std::string city = cityOf(dice_.between(0, 2 * pcCount)); isTaken(city, run)) {
            run.takeOver(city);
            tell("takes over");
        }
        const std::vector<Copy> after = copies();
        for (const Copy& copy : before) {
            EXPECT_TRUE(copy.city == givenUp ||
                        std::ranges::any_of(after, [&](const Copy& kept) { return kept.outlives(copy); }))
                << copy.city << " was at level " << copy.level << story_;
        }
    }

private:
    static constexpr int pcCount = 3;

    static std::string cityOf(int pc) { return fmt::format("city{}", pc); }

    static bool isTaken(const std::string& city, const GameRun& run) {
        return city < cityOf(pcCount) && city != run.stats.identity.deviceID;
    }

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
    SaveCipher cipher_{TestSystem().settings.passPhrase};
    int evening_ = 0;
    std::string story_;
};

TEST_P(Households, KeepEveryCity) {
    for (int evening = 0; evening < 20 && !HasFailure(); ++evening) playAnEvening();
}
INSTANTIATE_TEST_SUITE_P(Seeded, Households, testing::Range(20, 24));

} // namespace
} // namespace bm
