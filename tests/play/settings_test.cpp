#include "play/social_play.hpp"

#include "city/world/water.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using SettingsPlay = SocialPlay;

TEST_F(SettingsPlay, ChangesActAtOnceAndOutlastARestart) {
    startCity();
    scene().weather.start(Weather::Kind::Rain);
    openFromMoreMenu(drive(), "settings");
    press(drive(), "advanced mode");
    drive().tap({420, 501}); // beside the arrow that scrolls to the end
    EXPECT_TRUE(stats().settings.advancedMode);
    press(drive(), "SECURE NOW");
    EXPECT_TRUE(drive().shows("you must be connected to the internet to secure your city"));
    press(drive(), "CLOSE");

    press(drive(), "rename");
    drive().type(" Little Wick ");
    press(drive(), "RENAME");
    EXPECT_TRUE(drive().shows("little wick"));
    press(drive(), "design grid on");
    EXPECT_GT(scene().layers.grid.alpha(), 0);
    drive().drag({480, 290}, {480, 70}, 1000);
    drive().wait(1500);
    press(drive(), "weather");
    EXPECT_FALSE(stats().view.raining);
    press(drive(), "off");
    EXPECT_TRUE(drive().shows("this will disable all the animations in your city"));
    drive().tap({100, 100});
    drive().wait(300);

    scrollToEnd(drive());
    scene().camera.centreOn({100, 100});
    const Vec2 knob = drive().boundsOfNamed("slider").centre();
    drive().drag(knob, {950, knob.y}, 400);
    drive().wait(300);
    const Vec2 scale = scene().layers.master.scale();
    EXPECT_DOUBLE_EQ(scale.y / scale.x, 0.8);

    pressIcon(drive(), "flag_de");
    EXPECT_EQ(game().language.getLanguage(), "de");
    EXPECT_TRUE(drive().shows(game().ui.translate("secure your city")));
    drive().key("escape");

    relaunch();
    enterCity();
    const PlayerSettings& settings = stats().settings;
    EXPECT_EQ(stats().identity.cityName, "little wick");
    EXPECT_TRUE(settings.gridTool);
    EXPECT_FALSE(settings.weather);
    EXPECT_EQ(settings.detail, Detail::Off);
    EXPECT_EQ(settings.yScaleOffset, 0.8);
    EXPECT_EQ(game().language.getLanguage(), "de");
}

TEST_F(SettingsPlay, ThePerspectiveSliderLeavesTheCameraWhereItWas) {
    startCity();
    scene().camera.centreOn({130, 80});
    openFromMoreMenu(drive(), "settings");
    scrollToEnd(drive());
    const Vec2 slider = drive().boundsOfNamed("slider").centre();
    drive().drag(slider, slider + Vec2{100, 0}, 400);
    drive().wait(500);
    drive().drag(slider, slider + Vec2{50, 0}, 400);
    drive().key("escape");
    drive().wait(500);
    EXPECT_EQ(scene().camera.centreTile(), (TilePos{130, 80}));

    openFromMoreMenu(drive(), "settings");
    scrollToEnd(drive());
    drive().touch(0, TouchPhase::Began, slider); // The game may end like this.
}

TEST_F(SettingsPlay, SecuringPaysOnceHoweverTheScreenIsLeft) {
    goOnline();
    startCity();
    const std::int64_t gold = stats().wallet.getGold();
    openFromMoreMenu(drive(), "settings");
    linkEmail(drive(), "SECURE NOW", "ann@example.org");
    drive().key("escape");
    drive().until("25 gold awarded for securing your city");
    drive().wait(500);

    openFromMoreMenu(drive(), "settings");
    EXPECT_FALSE(drive().shows("get 25 gold"));
    linkEmail(drive(), "SECURE NOW", "ann@example.com");
    pressIcon(drive(), "close");
    relaunch();
    enterCity();
    EXPECT_EQ(stats().account.email, "ann@example.com");
    EXPECT_EQ(stats().wallet.getGold(), gold + 25);
}

TEST_F(SettingsPlay, TheGoldForSecuringOutlivesAKillWithTheScreenOpen) {
    goOnline();
    startCity();
    const std::int64_t gold = stats().wallet.getGold();
    openFromMoreMenu(drive(), "settings");
    linkEmail(drive(), "SECURE NOW", "ann@example.org");
    relaunch();
    enterCity();
    EXPECT_EQ(stats().account.email, "ann@example.org");
    EXPECT_EQ(stats().wallet.getGold(), gold + 25);
}

TEST_F(SettingsPlay, ASpoiltAddressGetsNoCodeAndAWrongCodeNoLink) {
    goOnline();
    startCity();
    openFromMoreMenu(drive(), "settings");
    press(drive(), "SECURE NOW");
    drive().type("Example.co");
    drive().key("home");
    drive().type("Ann@");
    drive().key("end");
    drive().key("tab");
    drive().type("ann@example.c");
    EXPECT_TRUE(drive().shows("email does not match"));
    drive().type("o");
    drive().key("tab");
    drive().key("backspace");
    EXPECT_TRUE(drive().shows("email is incorrect"));
    press(drive(), "SECURE NOW");
    EXPECT_FALSE(drive().shows("6-digit"));

    drive().type("o");
    press(drive(), "SECURE NOW");
    EXPECT_NE(server.mailedCode("ann@example.co"), "");
    drive().type("000 000"); // No code repeats a digit.
    drive().until("invalid verification code");
    EXPECT_EQ(stats().account.email, "");
}

TEST_F(SettingsPlay, AHardResetGivesThePreviewedLandAndOutlastsAnOnlineRestart) {
    goOnline();
    startCity(20);
    stats().progress.xp = 50'000;
    game().storage.saveMap(saveAndUploadNow);
    openFromMoreMenu(drive(), "settings");
    linkEmail(drive(), "SECURE NOW", "ann@example.org"); // Its gold must not outlive the reset.
    scrollToEnd(drive());
    press(drive(), "reset city...");
    press(drive(), "YES");
    EXPECT_FALSE(drive().shows("1 of 3"));
    press(drive(), "hard reset");
    press(drive(), "YES");
    drive().drag({700, 270}, {500, 270}, 600);
    drive().wait(1000);
    press(drive(), "coast");
    pressIcon(drive(), "next");

    // The same dice give the same terrain.
    Random dice(7);
    drive().touch(0, TouchPhase::Began, {600, 495});
    game().random = dice;
    drive().touch(0, TouchPhase::Ended, {600, 495});
    const TerrainGrid previewed = generateNewMap(Landscape::Coast, 10, dice);
    drive().wait(2000);
    press(drive(), "CONFIRM");
    EXPECT_TRUE(drive().shows("hard reset  -  3 of 3"));
    drive().wait(600);
    press(drive(), "CONFIRM");
    drive().until([&] { return stats().gates.isLive(); }, "the new city");

    for (const bool isRestarted : {false, true}) {
        if (isRestarted) {
            relaunch();
            enterCity();
        }
        EXPECT_EQ(stats().progress.level, 1);
        EXPECT_EQ(stats().wallet.getMoney(), 2'000'000);
        EXPECT_EQ(stats().wallet.getGold(), 50);
        int differences = 0;
        for (const TilePos at : mapTiles) {
            const bool isShore =
                previewed[at].index != 0 && previewed[at].index != landPiece; // Tiny ponds are filled in.
            differences += !isShore && game().city.map[at].isWater != previewed[at].isWater;
        }
        EXPECT_EQ(differences, 0);
    }
}

using NotificationsPlay = SocialPlay;

TEST_F(NotificationsPlay, AGiftIsCollectedOnceAndOnlyWebPagesOpen) {
    server.publishNotifications(R"([
        {"id": 3, "header": "Trap", "imageurl": "question", "url": "file:///etc/passwd"},
        {"id": 4, "header": "Chat", "imageurl": "discord", "url": "https://example.org/chat"},
        {"id": 9, "header": "Gift", "money": 500, "gold": 5}])");
    goOnline();
    startCity();
    openFromMoreMenu(drive(), "notifications");
    for (const char* help : {"need help?", "keep your progress safe", "switching devices?"}) {
        EXPECT_TRUE(drive().shows(help));
    }
    scrollToEnd(drive());
    press(drive(), "trap");
    press(drive(), "chat");
    EXPECT_THAT(drive().device.openedUrls, testing::ElementsAre("https://example.org/chat"));
    const std::int64_t money = stats().wallet.getMoney();
    drive().tapText("COLLECT");
    EXPECT_EQ(stats().wallet.getMoney(), money + 500);
    drive().until("you have been credited $500");

    relaunch();
    startCity();
    EXPECT_EQ(stats().account.lastNotificationID, 9);
    openFromMoreMenu(drive(), "notifications");
    scrollToEnd(drive());
    EXPECT_TRUE(drive().shows("gift"));
    EXPECT_FALSE(drive().shows("COLLECT"));
}

TEST_F(NotificationsPlay, OfflineTheHelpRowsStillLeadToTheSettings) {
    startCity();
    openFromMoreMenu(drive(), "notifications");
    EXPECT_FALSE(drive().shows("loading"));
    press(drive(), "switching devices?");
    EXPECT_EQ(game().overlayName(), "settings");
}

} // namespace
} // namespace bm
