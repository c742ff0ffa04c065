/// The tour of the settings, and of the screens that deal with the server and with other players.
#include "play/grand_tour.hpp"

#include "city/storage/city_storage.hpp"

namespace bm {
namespace {

/// Another player's game puts a city on the server that is old enough to be visited.
void foundNeighbour(const DriverOptions& options) {
    Driver other({.seed = 2, .now = options.now, .settings = options.settings, .prepare = [](Driver& driver) {
                      driver.device.info.deviceId = "neighbour";
                  }});
    other.enterCity();
    other.game().gameStats.identity.cityName = "cold harbour";
    other.game().gameStats.progress.level = 12;
    other.wait(1000);
    other.game().storage.saveMap(saveAndUploadNow);
    other.wait(100);
}

/// Cities to fill the lists, each of which has viewed, liked and rated the `admired` one.
void addAdmirers(const test::LocalServer& server, const std::string& admired) {
    constexpr std::string_view names[] = {"port ellery", "upper marlow on the weald", "ashby", "new carrow", "tolby"};
    for (int i = 0; const std::string_view name : names) {
        const std::string id = fmt::format("admirer{}", ++i);
        server.upload(id, {{"name", std::string(name)},
                           {"lev", std::to_string(160 / i)},
                           {"xp", std::to_string(9'000'000 / i)},
                           {"res", std::to_string(1'400'000 / (i * i))}});
        for (const char* action : {"view", "like"}) {
            server.get(admired, "logvisitlike.php", {{"did", id}, {"action", action}});
        }
        server.get(id, "lograting.php", {{"did", admired}, {"rating", std::to_string(5 - i / 2)}});
    }
}

TEST_F(GrandTour, Settings) {
    startInTown();
    stop("settings", {"#more", "#settings"}, "SECURE NOW");
    stop("rename", {"rename"}, "RENAME");
    escape();
    scrollTo("off");
    picture("switches");
    stop("tip", {"off"}, "this will disable all the animations in your city");
    tapAt({100, 100});
    scrollTo("#flag_de");
    picture("languages");

    scrollTo("reset city...");
    stop("reset", {"reset city..."}, "hard reset");
    visitTabs({"#info"});
    tapAt({100, 100});
    stop("landscape", {"easy reset", "YES"}, "select your landscape...");
    stop("amounts", {"#next"}, "trees");
    press({"#next"});
    pictureAfter(3000, "terrain");
    drive().tapText(game().ui.translate("CONFIRM"));
    drive().until(game().ui.translate("calculating, please wait..."));
    pictureAfter(250, "curtain");
    awaitCity();
    pictureAfter(3000, "anew");
}

TEST_F(GrandTour, Restoring) {
    const std::string address = "ann@example.org";
    goOnline();
    foundNeighbour(options);
    ASSERT_TRUE(server->verify("neighbour", address));
    server->post("neighbour", "setemail.php", {{"email", address}, {"id", "neighbour"}});

    await("ACCEPT");
    press({"ACCEPT"});
    stop("welcome", {"played before?"}, "welcome back!");
    stop("email", {"RESTORE CITY"}, "SECURE NOW");
    drive().type(address);
    drive().key("tab");
    drive().type("ann@");
    stop("mismatch", {}, "email does not match");
    drive().type("example.org");
    stop("code", {"SECURE NOW"}, "code");
    drive().type(server->mailedCode(address));
    drive().wait(200);
    stop("existing", {"CONFIRM"}, "existing city found");
    drive().tapText(game().ui.translate("YES"));
    drive().until(game().ui.translate("syncing with email, please wait..."));
    pictureAfter(200, "syncing");
    awaitCity();
    EXPECT_EQ(stats().identity.cityName, "cold harbour");
}

TEST_F(GrandTour, Notifications) {
    goOnline();
    server->publishNotifications(R"([
        {"id": 1, "header": "Join the mayors' club", "text": "swap tips and show off your city.",
         "imageurl": "discord", "url": "https://example.org/club"},
        {"id": 2, "header": "A gift from the town hall", "text": "thank you for playing!", "money": 50000, "gold": 5}])");
    startInTown();
    stop("help", {"#more", "#notifications"}, "need help?");
    scrollTo("COLLECT");
    picture("news");
    leave("COLLECT");
}

TEST_F(GrandTour, Community) {
    goOnline();
    foundNeighbour(options);
    startInMetropolis();
    stop("nobody", {"#levelRing", "LIKES"}, "city likes");
    addAdmirers(*server, stats().identity.deviceID);
    visitTabs({"INFO", "STATS", "VIEWS", "LIKES", "RATINGS", "MORE GAMES"});
    leave();

    press({"#leaderboard"});
    visitTabs({"#rankbm", "#rankbm250", "#rankbm500", "VIEWS", "LIKES", "#rating", "#random"});
    stop("search", {"#search"}, "SEARCH");
    drive().type("cold");
    stop("found", {"SEARCH"}, "=cold harbour");
    stop("loading", {"VISIT"}, "#backdrop");
    await("#goHome");
    pictureAfter(4000, "visiting");
    stop("rate", {"#like"}, "#star4");
    press({"#star4"});
    drive().wait(1000);
    press({"#ratings"});
    drive().wait(1000);
    stop("ratings", {}, "#close");
    stop("friends", {"#close", "#addFriend", "#leaderboard", "FRIENDS"}, "#removefriend");
    press({"#close"});
    leave("#goHome");
}

} // namespace
} // namespace bm
