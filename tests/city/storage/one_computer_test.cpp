/// One player on one computer, with a line and a server that are not to be relied on. `--gtest_random_seed=N`
/// has them fail in other ways.
#include "game_run.hpp"

#include <fmt/core.h>

#include <filesystem>
#include <memory>

namespace bm {
namespace {

class OneComputer : public testing::TestWithParam<int> {
protected:
    OneComputer() {
        for (const std::string city : {"mine", "another"}) {
            const TempDir elsewhere;
            GameRun run(city == "mine" ? documents_ : elsewhere, &server_, city);
            run.start().develop(12, "r2");
            run.saveAndUpload();
            EXPECT_TRUE(server_.verify(city, "me@example.com"));
        }
        restart();
    }

    void doAnything() {
        const std::pair<std::string_view, std::function<void()>> deeds[] = {
            {"plays", [&] { play(1); }},
            {"plays in haste", [&] { play(3); }},
            {"earns", [&] { run_->stats.progress.xp += dice_.between(0, 5000); }},
            {"minimises", [&] { minimise(); }},
            {"looks on", [&] { run_->storage.watchServerCopy(), run_->runFrames(dice_.between(0, 5)); }},
            {"visits", [&] { visit(); }},
            {"resets", [&] { reset(); }},
            {"takes over", [&] { takeOver(); }},
            {"quits", [&] { run_->saveAndUpload(), restart(); }},
            {"dies", [&] { restart(); }},
            {"loses answers", [&] { isLineBad_ = true; }},
            {"has a good line", [&] { isLineBad_ = false; }},
            {"loses the server", [&] { server_.stop(); }},
            {"has the server back", [&] { server_.start(); }},
            {"sees the server backed up", [&] { copyDatabase("cities.db", "backup"); }},
            {"sees the server put back", [&] { copyDatabase("backup", "cities.db"); }},
        };
        const auto& [name, deed] = deeds[dice_.between(0, static_cast<int>(std::size(deeds)) - 1)];
        story_ += fmt::format("\n{} xp in {}: {}", run_->stats.progress.xp, run_->stats.identity.deviceID, name);
        deed();
        EXPECT_EQ(run_->newerSaveNotices, 0) << story_;
    }

private:
    void restart() {
        run_.reset();
        run_ = std::make_unique<GameRun>(documents_, &server_);
        run_->line.losesAnswer = [this] { return isLineBad_ && dice_.oneIn(2); };
        run_->start();
    }

    /// Waits for no upload, so that the next may begin meanwhile.
    void play(int times) {
        for (int i = 0; i < times; ++i) {
            run_->playOn(dice_.between(0, 1));
            run_->storage.saveMap(saveAndUploadNow);
            run_->runFrames(dice_.between(0, 3));
        }
    }

    void minimise() {
        run_->loop.suspend();
        run_->storage.saveMap(saveAndUploadNow);
        run_->runFrames(dice_.between(0, 5));
        run_->loop.resume();
        run_->storage.checkServerCopy();
    }

    void visit() {
        run_->storage.leaveHome();
        run_->storage.getMap(run_->scope, "another", [](bool) {});
        run_->runFrames(dice_.between(1, 5));
        run_->storage.getMyMap();
        run_->waitForMap();
    }

    void reset() {
        run_->resetCity();
        play(1);
    }

    void takeOver() {
        const int failures = run_->failedTakeovers;
        const std::string other = run_->stats.identity.deviceID == "mine" ? "another" : "mine";
        run_->storage.syncToExistingMap(other, LinkChannel::Email);
        run_->runUntil([&] { return run_->stats.identity.deviceID == other || run_->failedTakeovers > failures; });
        run_->waitForMap();
    }

    void copyDatabase(const std::string& from, const std::string& to) {
        server_.stop();
        const std::filesystem::path folder = server_.folder();
        if (exists(folder / from))
            copy_file(folder / from, folder / to, std::filesystem::copy_options::overwrite_existing);
        server_.start();
    }

    Random dice_{static_cast<std::uint64_t>(GTEST_FLAG_GET(random_seed) * 1000 + GetParam())};
    test::LocalServer server_;
    TempDir documents_;
    bool isLineBad_ = false;
    std::unique_ptr<GameRun> run_;
    std::string story_;
};

TEST_P(OneComputer, IsNeverToldOfAnother) {
    for (int i = 0; i < 40 && !HasFailure(); ++i) doAnything();
}
INSTANTIATE_TEST_SUITE_P(Seeded, OneComputer, testing::Range(30, 32));

} // namespace
} // namespace bm
