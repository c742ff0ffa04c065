#include "play/social_play.hpp"

#include "view/scene/cities/city_link.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/scene/tools/tools.hpp"

namespace bm {
namespace {

class CommunityPlay : public SocialPlay {
protected:
    CommunityPlay() { goOnline(); }

    /// A second whole game, on another device.
    Driver& launchOther() {
        return other_.emplace(DriverOptions{.seed = 2, .settings = options.settings, .prepare = [](Driver& driver) {
                                                driver.device.info.deviceId = "other";
                                            }});
    }

    static void found(Driver& player, const std::string& name, int level) {
        player.enterCity();
        GameStats& stats = player.game().gameStats;
        stats.identity.cityName = name;
        stats.progress.level = level;
        stats.progress.xp = level * 100;
        player.wait(1000);
        player.game().storage.saveMap(saveAndUploadNow);
        player.wait(100);
    }

    /// On a new install, up to the question about the city that the address secures.
    void findLinkedCity(Driver& player) {
        player.until("important");
        player.wait(300);
        press(player, "ACCEPT");
        player.until("played before?");
        player.wait(1100);
        press(player, "played before?");
        EXPECT_TRUE(player.shows("welcome back!"));
        linkEmail(player, "RESTORE CITY", address);
        player.until("existing city found");
        player.wait(300);
    }

    Driver& bobVisitsAnn() {
        found(drive(), "annville", 12);
        Driver& bob = launchOther();
        found(bob, "bobton", 11);
        pressIcon(bob, "leaderboard");
        bob.until("annville");
        visit(bob);
        return bob;
    }

    void foundAndSecure() {
        found(drive(), "annville", 12);
        openFromMoreMenu(drive(), "settings");
        linkEmail(drive(), "SECURE NOW", address);
        pressIcon(drive(), "close");
    }

    const std::string address = "ann@example.org";

private:
    std::optional<Driver> other_;
};

TEST_F(CommunityPlay, OthersSeeTheNewNameOfACityAtOnce) {
    found(drive(), "annville", 12);
    openFromMoreMenu(drive(), "settings");
    press(drive(), "rename");
    drive().type("annopolis");
    press(drive(), "RENAME");

    Driver& bob = launchOther();
    bob.enterCity();
    bob.wait(1000);
    pressIcon(bob, "leaderboard");
    bob.until("annopolis");
}

TEST_F(CommunityPlay, TwoPlayersFindVisitLikeAndRateEachOther) {
    Driver& bob = bobVisitsAnn();
    pressIcon(bob, "like");
    pressIcon(bob, "star4");
    bob.wait(1000);
    pressIcon(bob, "addFriend");
    goHome(bob);
    EXPECT_EQ(bob.game().gameStats.counters.citiesVisited, 1);

    pressIcon(bob, "leaderboard");
    press(bob, "FRIENDS");
    EXPECT_TRUE(bob.shows("annville"));
    pressIcon(bob, "removefriend");
    EXPECT_FALSE(bob.shows("annville"));
    EXPECT_TRUE(bob.game().gameStats.social.friends.empty());

    server.stop();
    server.start();
    pressIcon(drive(), "levelRing");
    press(drive(), "RATINGS");
    EXPECT_TRUE(drive().shows("1 rating"));
    press(drive(), "LIKES");
    EXPECT_TRUE(drive().shows("bobton"));
    stats().social.myViews = 77;
    press(drive(), "RATINGS");
    EXPECT_TRUE(drive().shows("city views:  77"));
    pressIcon(drive(), "close");

    // So soon after an upload no save is made unasked, and the way home reloads the map.
    const TilePos roadTile{92, 92};
    for (const TilePos at : tilesAround(roadTile, 2)) game().city.map.edit(at) = {};
    game().storage.saveMap(saveAndUploadNow);
    drive().wait(100);
    scene().camera.centreOn(roadTile);
    scene().tools->openTransport(results::AddRoad::Kind::Road);
    for (const TilePos end : {roadTile, roadTile + TilePos{0, 2}}) {
        drive().wait(400);
        drive().tapTile(end);
    }
    drive().wait(400);
    pressIcon(drive(), "confirm");
    ASSERT_TRUE(game().city.map[roadTile].isRoad());
    pressIcon(drive(), "levelRing");
    press(drive(), "VIEWS");
    visit(drive());
    EXPECT_TRUE(drive().shows("bobton"));
    EXPECT_FALSE(game().city.map[roadTile].isRoad());
    goHome(drive());
    EXPECT_TRUE(game().city.map[roadTile].isRoad());
}

TEST_F(CommunityPlay, TheLeaderboardRanksSearchesAndBarsWhatCannotBeVisited) {
    server.upload("small", {{"lev", "9"}, {"xp", "5"}, {"res", "1"}});
    found(drive(), "annville", 12);
    pressIcon(drive(), "leaderboard");
    EXPECT_TRUE(drive().shows("BM rank"));
    EXPECT_TRUE(drive().shows("your rank: 1st"));
    EXPECT_FALSE(drive().shows("annville"));
    EXPECT_TRUE(drive().shows("small"));
    press(drive(), "VISIT");
    EXPECT_TRUE(stats().gates.isLive());

    server.upload("future", {{"ver", "1.2"}});
    const auto search = [&](std::string_view name) {
        pressIcon(drive(), "search");
        drive().type(name);
        press(drive(), "SEARCH");
    };
    search("futu");
    EXPECT_TRUE(drive().shows("please update your game to visit this city"));
    EXPECT_FALSE(drive().shows("your rank"));
    search("nowhere");
    EXPECT_TRUE(drive().shows("nothing found"));
}

TEST_F(CommunityPlay, TheRatingPanelsFollowAResize) {
    Driver& bob = bobVisitsAnn();

    const auto middleOf = [&](std::string_view name) {
        return bob.boundsOfNamed(name).centre() - Vec2{bob.display.screen().left, 0};
    };
    for (const char* button : {"like", "ratings"}) {
        bob.resize({1920, 540});
        pressIcon(bob, button);
        const Vec2 fromTheLeft = middleOf("close");
        ASSERT_GT(fromTheLeft.x, 0);
        bob.resize({960, 540});
        EXPECT_NEAR(middleOf("close").x, fromTheLeft.x, 0.5) << button;
        pressIcon(bob, "close");
    }
}

TEST_F(CommunityPlay, AVisitThatCannotBeLoadedLeadsHome) {
    server.upload("elsewhere");
    found(drive(), "annville", 12);
    pressIcon(drive(), "leaderboard");
    server.stop();
    press(drive(), "VISIT");
    awaitCity(drive(), true);
    EXPECT_FALSE(scene().visit->isOn());
    EXPECT_EQ(stats().counters.citiesVisited, 0);
}

TEST_F(CommunityPlay, ClosingTheWindowOnAVisitUploadsWhatWasDoneThere) {
    Driver& bob = bobVisitsAnn();
    pressIcon(bob, "addFriend");
    bob.close();
    EXPECT_THAT(server.get("other", "get.php").body, testing::HasSubstr("'" + stats().identity.deviceID + "'"));
}

TEST_F(CommunityPlay, ASecondInstallTakesOverTheLinkedCityAtTheSecondTry) {
    foundAndSecure();
    const std::int64_t gold = stats().wallet.getGold();
    Driver& phone = launchOther();
    const GameStats& restored = phone.game().gameStats;
    findLinkedCity(phone);
    EXPECT_TRUE(phone.shows("you already have a level 12 city called \"annville\""));

    server.stop();
    phone.tapText("YES");
    phone.until("no connection");
    phone.wait(500);
    press(phone, "CLOSE");
    EXPECT_EQ(restored.identity.deviceID, "other");
    EXPECT_TRUE(restored.gates.isLive());
    EXPECT_EQ(restored.wallet.getGold(), 75) << "the city that stays is secured, and keeps its gold for that";

    server.start();
    openFromMoreMenu(phone, "settings");
    linkEmail(phone, "SECURE NOW", address);
    phone.tapText("YES");
    phone.until("syncing with email, please wait...");
    awaitCity(phone, true);
    EXPECT_EQ(restored.identity.deviceID, stats().identity.deviceID);
    EXPECT_EQ(restored.identity.cityName, "annville");
    EXPECT_EQ(restored.wallet.getGold(), gold);
}

TEST_F(CommunityPlay, TheOtherCityIsOfferedOnceNoToolIsInHand) {
    foundAndSecure();
    game().storage.saveMap(saveAndUploadNow);
    drive().wait(100);
    Driver& phone = launchOther();
    found(phone, "bobton", 3);
    ASSERT_TRUE(server.verify("other", address));
    SceneContext& phoneScene = cityScene(phone.game().ui);
    phoneScene.tools->openBulldozer();
    phoneScene.cityLink->linkEmail(address, CityLink::Aim::Secure);
    phone.wait(3000);
    EXPECT_FALSE(phone.shows("existing city found"));

    pressIcon(phone, "cancel");
    phone.until("existing city found");
    phone.wait(300);
    press(phone, "YES");
    awaitCity(phone, true);
    EXPECT_EQ(phoneScene.gameStats.identity.cityName, "annville");
    EXPECT_EQ(phoneScene.gameStats.wallet.getGold(), stats().wallet.getGold());
}

using CityInfoPlay = SocialPlay;

TEST_F(CityInfoPlay, OfflineThereAreOnlyTwoTabs) {
    startCity();
    pressIcon(drive(), "levelRing");
    EXPECT_TRUE(drive().shows("offline"));
    EXPECT_FALSE(drive().shows("RATINGS"));
    press(drive(), "STATS");
    EXPECT_TRUE(drive().shows("city net worth"));
}

} // namespace
} // namespace bm
