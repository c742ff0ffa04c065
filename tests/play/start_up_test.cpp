#include "play/play_test.hpp"

namespace bm {
namespace {

using testing::ElementsAre;
using testing::EndsWith;

using StartUpTest = PlayTest;

TEST_F(StartUpTest, AFirstRunAsksForTheTermsOnce) {
    drive().wait(5400);
    EXPECT_TRUE(drive().shows("QUORVEL GAME STUDIOS"));
    EXPECT_FALSE(drive().shows("IMPORTANT"));
    drive().wait(400);
    drive().tapText("SHOW ME");
    drive().key("escape");
    drive().wait(1000);
    EXPECT_THAT(drive().device.openedUrls, ElementsAre(EndsWith("/privacy.htm")));

    drive().tapText("ACCEPT");
    drive().wait(110);
    drive().tapText("ACCEPT");
    drive().until("downloading data, please wait...");
    EXPECT_TRUE(drive().shows("v1.13   -   1130"));

    // A second ACCEPT would bring the loading screen back.
    game().ui.loadingScreen.fadeAway(0);
    drive().wait(300);
    EXPECT_FALSE(game().ui.loadingScreen.isUp());
}

TEST_F(StartUpTest, ARefusedDeviceNeverStarts) {
    const auto android = [](std::string version) {
        return [version](Driver& driver) {
            driver.device.info.isAndroid = true;
            driver.device.info.platformVersion = version;
        };
    };
    const auto loseCatalogue = [](Driver& driver) {
        driver.files.failIf = [](FileStep, std::string_view name) { return name.ends_with("buildings.json"); };
    };
    const std::pair<std::function<void(Driver&)>, bool> cases[] = {
        {[](Driver& driver) { driver.window.limitTextureSize(2048); }, false},
        {[](Driver& driver) { driver.window.limitTextureSize(4096); }, true},
        {loseCatalogue, false},
        {android("7.1.2"), false},
        {android("8.0"), true},
        {android("Q"), true},
    };
    for (const auto& [prepare, starts] : cases) {
        options.prepare = prepare;
        relaunch();
        drive().clock.advance(2 * secondsPerDay * 1000.0);
        drive().wait(6000);
        EXPECT_EQ(drive().shows("IMPORTANT"), starts);
        EXPECT_EQ(drive().shows("GAME CANNOT LOAD"), !starts);
    }
}

TEST_F(StartUpTest, AnErrorIsReportedOnceAndTheGameGoesOn) {
    allowError("!!!");
    const std::string start(100, '!');
    for (const std::string& message : {start + "a", start + "b", std::string("!!! another")}) {
        drive().loop.protect([&] { throw std::runtime_error(message); });
    }
    drive().loop.lowMemory.emit();
    drive().until("IMPORTANT");
    EXPECT_EQ(drive().scriptedHttp.requestsTo("error").size(), 2u);
    EXPECT_EQ(game().gameStats.identity.lowMemoryCount, 1);
}

} // namespace
} // namespace bm
