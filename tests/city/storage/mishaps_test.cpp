/// Evenings of play on two devices, with mishaps by the dice. `--gtest_random_seed=N` plays other evenings.
#include "base/text.hpp"
#include "city/state/config_record.hpp"
#include "game_run.hpp"

#include <fmt/core.h>

#include <algorithm>
#include <filesystem>
#include <map>

namespace bm {
namespace {

/// A configuration with the map that it was saved with.
struct Copy {
    std::string game; ///< When it was first installed.
    int resets = 0;
    int level = 0;
};

/// Each evening's city is named after the building on its marked tile, so that a mismatched pair shows.
std::optional<Copy> copyOf(std::string_view configText, std::string_view mapText) {
    const std::optional<ConfigRecord> config = ConfigRecord::parse(configText);
    if (!config || !mapText.ends_with("]]")) return std::nullopt;
    const std::string_view column = splitViews(mapText, "[").at(GameRun::markedTile.x + 1);
    const std::string tile = std::string(splitViews(column, "\"").at(2 * GameRun::markedTile.y - 1)) + ',';
    if (!contains(tile, fmt::format(",{},", config->text("cityName").value()))) return std::nullopt;
    return Copy{.game = config->text("firstInstall").value(),
                .resets = static_cast<int>(config->number("resetCount").value()),
                .level = static_cast<int>(config->number("level").value())};
}

class Mishaps : public testing::TestWithParam<int> {
protected:
    /// Both devices and the server begin with the same city.
    Mishaps() {
        for (const TempDir& device : devices_) {
            GameRun run(device, &server_);
            run.start();
            build(run, 10);
            run.saveAndUpload();
        }
        EXPECT_EQ(furthestKept(), 20);
    }

    void playAnEvening() {
        GameRun run(dice_.pick(devices_), &server_);
        run.clock.setUnixSeconds(VirtualClock::defaultStart + ++evening_ * 86'400);
        for (const char* name : {"config", "data"}) {
            if (strikes(8, "damaged", name)) run.writeFile(name, run.file(name).substr(0, dice_.between(0, 99)));
            if (strikes(12, "missing", name)) run.files.remove(Folder::Documents, name);
        }
        // What a mishap destroys is gone. The promise is that the game adds no loss of its own.
        std::vector<Copy> promised = copies();
        const std::optional<Copy> uploaded = serverCopy();
        const std::optional<Copy> stored = copyOf(run.decrypted("config"), run.decrypted("data"));
        const Folders before = readFolders();

        std::string unreadable;
        for (const char* name : {"config", "data"}) {
            if (strikes(15, "unreadable", name)) unreadable = name;
        }
        const bool isDiskFull = strikes(8, "full", "disk");
        const int silences = strikes(8, "silent at first", "disk") ? dice_.between(1, 20) : 0;
        run.files.failIf = [&, left = silences](FileStep step, std::string_view name) mutable {
            if (FaultyFiles::isChange(step)) return step == FileStep::Write && isDiskFull;
            return name == unreadable || left-- > 0;
        };

        const bool isServerDown = strikes(2, "down", "server");
        if (isServerDown) server_.stop();
        run.start();
        const bool isServerBack = isServerDown && strikes(2, "back", "server");
        if (isServerBack) server_.start();

        const Identity& identity = run.stats.identity;
        Progress& progress = run.stats.progress;
        const bool isStandIn = progress.xp == 0 || run.noCityWarnings > 0;
        if (strikes(isStandIn ? 2 : 15, "reset", "city")) {
            givenUp_.push_back({identity.firstInstall, identity.resetCount});
            if (uploaded && uploaded->game == identity.firstInstall) givenUp_.push_back(*uploaded);
            // A stand-in from another evening may have been restored over.
            if (stored && stored->level <= progress.level) givenUp_.push_back(*stored);
            run.resetCity();
            run.storage.checkServerCopy();
            run.runFrames(5);
            const bool isFromBefore =
                uploaded && uploaded->game == identity.firstInstall && uploaded->resets < identity.resetCount;
            EXPECT_TRUE(!isFromBefore || run.newerSaveNotices == 0) << story_;
        }
        build(run, dice_.between(1, 9));
        Copy played{identity.firstInstall, identity.resetCount, progress.level};
        if (!isDiskFull && unreadable.empty() && strikes(5, "killed", "game")) {
            run.files.dieAfter(dice_.between(0, 3));
            run.storage.saveData();
        } else {
            if (strikes(6, "closed on a visit", "game")) {
                run.storage.leaveHome();
                progress.xp += 1000;
                played.level = ++progress.level;
            }
            run.saveAndUpload();
            if (!isDiskFull && !run.stats.gates.savesBlocked) promised.push_back(played);
        }
        if (isServerDown && !isServerBack) server_.start();

        // To play on in a city that was given up elsewhere is to take it up again.
        const int kept = std::max(furthestKept(), isGivenUp(played) ? played.level : 0);
        EXPECT_GE(kept, furthestOf(promised)) << story_;
        // The server's copy may be the only one tomorrow.
        if (uploaded && !isGivenUp(*uploaded)) {
            EXPECT_GE(serverCopy().value_or(Copy{}).level, uploaded->level) << story_;
        }
        Folders after = readFolders();
        for (const auto& [path, bytes] : before) {
            const bool isUntouchable =
                path.ends_with(".bad") ||
                (path == run.files.path(Folder::Documents, unreadable) && !before.contains(path + "tmp"));
            EXPECT_TRUE(!isUntouchable || after[path] == bytes) << path << story_;
        }
    }

    /// A takeover, after which the configuration is lost.
    void moveToAnotherCity() {
        {
            const TempDir elsewhere;
            GameRun other(elsewhere, &server_, "theirs");
            build(other.start(), 10);
            other.saveAndUpload();
        }
        for (const char* city : {"mine", "theirs"}) ASSERT_TRUE(server_.verify(city, "me@example.com"));
        const TempDir& device = dice_.pick(devices_);
        {
            GameRun run(device, &server_);
            run.start().takeOver("theirs");
            run.writeFile("config", "damaged");
        }
        EXPECT_EQ(GameRun(device, &server_).start().stats.identity.deviceID, "theirs") << story_;
    }

private:
    /// The bytes of every file of both devices, by path.
    using Folders = std::map<std::string, std::string>;

    bool strikes(int oneIn, std::string_view mishap, std::string_view victim) {
        if (!dice_.oneIn(oneIn)) return false;
        story_ += fmt::format("\nevening {}: {} {}", evening_, victim, mishap);
        return true;
    }

    void build(GameRun& run, int levels) {
        const std::string building = fmt::format("r{}", ++buildings_);
        run.develop(levels + (run.stats.progress.xp > 0 ? run.stats.progress.level : 0), building);
        run.stats.identity.cityName = building;
        run.stats.counters.totalBuildingsBuilt += 10 * levels + buildings_;
        story_ += fmt::format("\nevening {}: level {} in {}", evening_, run.stats.progress.level,
                              run.files.path(Folder::Documents, ""));
    }

    Folders readFolders() const {
        Folders folders;
        for (const TempDir& device : devices_) {
            const DiskFiles disk(foldersWithin(device.path()));
            for (const auto& file : std::filesystem::directory_iterator(device.path())) {
                if (file.is_directory()) continue;
                folders[file.path()] = disk.read(Folder::Documents, file.path().filename().string()).value();
            }
        }
        return folders;
    }

    std::optional<Copy> serverCopy() const {
        return copyOf(server_.get("mine", "get.php").body, server_.get("mine", "getmap.php").body);
    }

    /// The server's, and every pair of files that a player could put back in place.
    std::vector<Copy> copies() const {
        std::vector<Copy> found;
        if (const auto copy = serverCopy()) found.push_back(*copy);

        std::vector<std::string> configs;
        std::vector<std::string> maps;
        for (const auto& [path, bytes] : readFolders()) {
            const std::string name = std::filesystem::path(path).filename();
            if (name == "datatmp") continue; // a save that had not come to count
            (name.starts_with("config") ? configs : maps).push_back(cipher_.decrypt(bytes).value_or(""));
        }
        for (const std::string& config : configs) {
            for (const std::string& map : maps) {
                if (const auto copy = copyOf(config, map)) found.push_back(*copy);
            }
        }
        return found;
    }

    bool isGivenUp(const Copy& copy) const {
        return std::ranges::any_of(
            givenUp_, [&](const Copy& reset) { return reset.game == copy.game && reset.resets >= copy.resets; });
    }

    int furthestOf(const std::vector<Copy>& candidates) const {
        int level = 0;
        for (const Copy& copy : candidates) level = std::max(level, isGivenUp(copy) ? 0 : copy.level);
        return level;
    }

    int furthestKept() const { return furthestOf(copies()); }

    Random dice_{static_cast<std::uint64_t>(GTEST_FLAG_GET(random_seed) * 1000 + GetParam())};
    test::LocalServer server_;
    TempDir devices_[2];
    SaveCipher cipher_{TestSystem().settings.passPhrase};
    std::vector<Copy> givenUp_;
    int evening_ = 0;
    int buildings_ = 0;
    std::string story_;
};

TEST_P(Mishaps, NeverLoseTheFurthestCity) {
    for (int evening = 0; evening < 12 && !HasFailure(); ++evening) playAnEvening();
    moveToAnotherCity();
}
INSTANTIATE_TEST_SUITE_P(Seeded, Mishaps, testing::Range(100, 106));

} // namespace
} // namespace bm
