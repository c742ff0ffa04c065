/// Saving on a disk that takes its time.
#include "city/state/gates.hpp"
#include "city/storage/save_files.hpp"
#include "support/test_system.hpp"

#include <gmock/gmock.h>

#include <atomic>
#include <chrono>
#include <future>
#include <thread>

namespace bm {
namespace {

struct AnyText {
    static std::optional<AnyText> parse(std::string_view text) { return AnyText{std::string(text)}; }

    std::string text;
};

/// No write gets anywhere until the test lets the disk go.
struct SlowDisk : testing::Test, TestSystem {
    SlowDisk() {
        files.isInBackground = true;
        files.failIf = [this, released = release.get_future().share()](FileStep step, std::string_view name) {
            if (step != FileStep::Write) return false;
            released.wait();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            mapsWritten += name == "datatmp" ? 1 : 0;
            return isFull.load();
        };
    }

    void save(const std::string& name) { saves->save({.config = "config " + name, .map = "map " + name}); }

    std::string onDisk(std::string_view name) const {
        return SaveCipher("phrase").decrypt(files.read(Folder::Documents, name).value_or("")).value_or("");
    }

    std::promise<void> release;
    std::atomic<int> mapsWritten = 0;
    std::atomic<bool> isFull = false;
    Gates gates;
    std::optional<SaveFiles> saves{std::in_place, files, loop, gates, "phrase"};
};

TEST_F(SlowDisk, TheGameGoesOnAndTheNewestPairWins) {
    for (const char* name : {"a", "b", "c"}) {
        save(name);
        runFrames(10);
    }
    EXPECT_EQ(onDisk("data"), "");
    release.set_value();
    while (onDisk("config") != "config c") runFrames();
    EXPECT_EQ(onDisk("data"), "map c");
    EXPECT_EQ(mapsWritten, 2);
}

TEST_F(SlowDisk, LoadingSuspendingAndClosingWait) {
    const std::pair<std::string, std::function<void()>> waits[] = {
        {"loading", [&] { EXPECT_EQ(saves->load<AnyText>("config").record.value().text, "config loading"); }},
        {"suspending",
         [&] {
             loop.suspend();
             save("suspending");
             loop.resume();
         }},
        {"closing", [&] { EXPECT_EQ(saves->finishSaving(), std::nullopt); }},
        {"ending", [&] { saves.reset(); }},
    };
    release.set_value();
    for (const auto& [name, wait] : waits) {
        save("earlier");
        save(name);
        wait();
        EXPECT_EQ(onDisk("config"), "config " + name);
        EXPECT_EQ(onDisk("data"), "map " + name);
    }
}

TEST_F(SlowDisk, AFailureComesBackInALaterFrame) {
    const Scope scope;
    std::string warning;
    saves->failed.connect(scope, [&](const std::string& text) { warning = text; });
    isFull = true;
    save("a");
    release.set_value();
    while (warning.empty()) runFrames();
    EXPECT_THAT(warning, testing::HasSubstr("No space left on device"));

    isFull = false;
    EXPECT_EQ(saves->finishSaving(), std::nullopt);
    EXPECT_EQ(onDisk("data"), "map a");
}

} // namespace
} // namespace bm
