#include "city/online/form.hpp"
#include "city/online/usage_reports.hpp"
#include "online_fixture.hpp"

namespace bm {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Client = OnlineTest;

/// Takes whatever comes of a request.
const struct {
    template <class... Answer>
    operator OnReply<Answer...>() const {
        return {[](Answer...) {}, [] {}};
    }
} ignored;

/// The request on one line: method, script and query, the header that names the city, and body.
std::string summary(const HttpRequest& request) {
    const HttpHeader& first = request.headers.front();
    return (request.method == HttpMethod::Post ? "POST " : "GET ") + request.url.substr(request.url.rfind('/') + 1) +
           " [" + first.name + (request.headers.size() > 1 ? ": " + first.value : "") + "] " + request.body;
}

TEST_F(Client, AsksOnlyForPicturesWithPlainNames) {
    for (const char* graphic : {"../x", "", "a?b", "sky-town_2"}) {
        online.community.getGamePicture(scope, {.graphic = graphic}, ignored);
    }
    ASSERT_EQ(http.requests.size(), 1u);
    EXPECT_TRUE(http.requests.front().url.ends_with("/games/sky-town_2.jpg"));
}

TEST_F(Client, SpeaksTheProtocol) {
    const std::string email = "a+b@c.de";
    online.cloud.getTime(scope);
    online.cloud.fetchMap(scope, "other", [](ServerReply) {});
    online.cloud.updateScore();
    online.community.likeMap(scope, "other", ignored);
    online.community.rateMap(scope, "other", 4, ignored);
    online.community.getVisitsAndLikes(scope, VisitorList::Likes, ignored);
    online.community.searchLeaderboard(scope, "a b-é", ignored);
    online.community.getFriends(scope, ignored);
    stats.social.friends = NameList({"x", "y"});
    online.community.getFriends(scope, ignored);
    online.log.logBuilding("-r1", 1e15, 0);
    online.log.logError("a b&c=%");
    online.accounts.requestEmailCode(scope, email, ignored);
    online.accounts.bind(scope, LinkChannel::Email, email, ignored);

    std::vector<std::string> sent;
    for (const HttpRequest& request : http.requests) sent.push_back(summary(request));
    EXPECT_THAT(sent, testing::ElementsAreArray({
                          "GET gettime.php [Content-Type] ",
                          "GET getmap.php?other1781524800 [device: other] ",
                          "GET setscore.php?score=0 [Device: abc] ",
                          "GET logvisitlike.php?action=like&did=abc [device: other] ",
                          "GET lograting.php?rating=4&did=other [device: abc] ",
                          "GET getvisitlike.php?action=likes [device: abc] ",
                          "GET searchleaderboard.php?name=a+b%2D%C3%A9 [device: abc] ",
                          "POST getfriends.php [device: abc] &t=1781524800",
                          "POST getfriends.php [device: abc] &t=1781524800&ids=%27x%27%2C%27y%27",
                          "GET logbuilding.php?did=abc&building=-r1&money=1000000000000000&gold=0 [device: abc] ",
                          "POST logerror.php [device: abc] errortext=a%20b%26c%3D%25&ver=1.13",
                          "POST sendcode.php [device: abc] email=a%2Bb%40c.de&code=",
                          "POST setemail.php [Device: abc] email=a%2Bb%40c.de&id=abc",
                      }));
    EXPECT_EQ(http.requests.back().headers.at(1).value, "900150983cd24fb0d6963f7d28e17f72");
}

TEST_F(Client, UploadsTheRecordsOnlyOfAnEstablishedCity) {
    const struct {
        int level;
        int resets;
        int residents;
        bool withRecords;
    } cases[] = {{9, 0, 5, false}, {10, 0, 5, true}, {1, 1, 5, true}, {10, 0, 0, false}};
    for (const auto& [level, resets, residents, withRecords] : cases) {
        stats.progress.level = level;
        stats.identity.resetCount = resets;
        stats.totals.residential = residents;
        online.cloud.upload(scope, "{}", "[]", [](bool) {});
        EXPECT_EQ(http.requests.back().body.ends_with("&pla=Win&data=%7B%7D&map=%5B%5D"), withRecords) << level;
        EXPECT_THAT(http.requests.back().body, Not(HasSubstr("rank1")));
    }
}

TEST_F(Client, OnlyTheServersOkMakesAnUploadAndTheFirstFailureIsTold) {
    stats.progress.level = 10;
    stats.totals.residential = 1;
    const struct {
        const char* reply;
        int status;
        bool isSaved;
        int failuresTold;
    } cases[] = {
        {"ok", 500, false, 1}, {"<html>ok</html>", 200, false, 1}, {"ok\n", 200, true, 1}, {"", 200, false, 2}};
    for (const auto& [reply, status, isSaved, failuresTold] : cases) {
        SCOPED_TRACE(reply);
        stats.account.hasInternetSave = false;
        http.reply("set.php", reply, status);
        online.cloud.upload(scope, "{}", "[]", [](bool) {});
        runFrames(2);
        EXPECT_EQ(stats.account.hasInternetSave, isSaved);
        EXPECT_EQ(uploadFailures, failuresTold);
    }
}

TEST_F(Client, OfflineSendsOnlyErrorsAndFailsWhateverWaitsForAnAnswer) {
    goOffline();
    int failures = 0;
    const auto count = [&] { ++failures; };
    const auto answered = [](auto&&...) { ADD_FAILURE() << "by whom?"; };
    online.log.logEvent("x");
    online.log.getBuildingHistory(scope, {answered, count});
    online.log.getSystemNotifications(scope, {answered, count});
    online.community.getLeaderboard(scope, LeaderboardSort::Bm, {answered, count});
    online.community.getVisitsAndLikes(scope, VisitorList::Views, {answered, count});
    online.community.likeMap(scope, "other", {answered, count});
    online.accounts.checkEmailCode(scope, "a@b.cd", "123456", {answered, count});
    online.log.logError("x");
    runFrames(2);
    EXPECT_EQ(failures, 6);
    EXPECT_EQ(http.requests.size(), 1U);
    EXPECT_EQ(stats.counters.citiesLiked, 0);
    EXPECT_THAT(messageBoxes, ElementsAre("no connection"));
}

TEST_F(Client, AServerThatNeverAnswersIsOutOfReach) {
    EXPECT_TRUE(online.link.isServerInReach());
    for (const int status : {0, 500, 0, 200}) {
        http.reply("gettime.php", "", status);
        online.cloud.getTime(scope);
        runFrames(2);
        EXPECT_EQ(online.link.isServerInReach(), status != 0);
    }
    goOffline();
    EXPECT_FALSE(online.link.isServerInReach());
}

TEST_F(Client, ALoopbackServerIsAlwaysInReachAndNoServerNever) {
    device.online = false;
    settings.serverBaseUrl = "http://127.0.0.1:8130/";
    EXPECT_TRUE(online.link.testConnection());
    device.online = true;
    settings.serverBaseUrl = "";
    EXPECT_FALSE(online.link.testConnection());
    online.log.logError("x");
    EXPECT_TRUE(http.requests.empty());
}

TEST_F(Client, TakesOnlyASoundTimeFromTheServer) {
    for (const char* time : {"-1", "1e300", "1781524800.5", "soon", "", "253402300800", "178152480"}) {
        http.reply("gettime.php", time);
        online.cloud.getTime(scope);
        const std::int64_t deviceTime = stats.gameTime;
        runFrames(2);
        EXPECT_EQ(stats.gameTime, deviceTime) << time;
    }
    http.reply("gettime.php", " 1700000060\r\n");
    online.cloud.getTime(scope);
    runFrames(2);
    EXPECT_EQ(stats.gameTime, 1'700'000'060);
    EXPECT_EQ(stats.lastOnlineSaveTime, 1'700'000'000);
}

TEST_F(Client, PollsVisitsUntilItFindsTheGameOffline) {
    stats.social = {.myViews = 2, .myLikes = 1};
    http.reply("getrating.php", R"([{"rating":5,"number":2},{"rating":"4","number":"1"},{"rating":1,"number":7},
                                    {"rating":6,"number":1},{"rating":2.5,"number":1},3])");
    online.community.getMyStats();
    runFor(1000);
    EXPECT_DOUBLE_EQ(stats.social.cityRating, 14.0 / 3);

    http.reply("getmyrank.php", R"([{"views":"3"}])");
    http.reply("getrating.php", "<html>");
    runFor(60'000);
    EXPECT_DOUBLE_EQ(stats.social.cityRating, 14.0 / 3) << "the last that is known";
    EXPECT_THAT(newVisits, ElementsAre(1));
    EXPECT_EQ(http.requestsTo("getmyrank").size(), 2U);

    goOffline();
    runFor(10'000);
    device.online = true;
    online.link.testConnection();
    runFor(70'000);
    EXPECT_EQ(http.requestsTo("getmyrank").size(), 2U);
}

TEST_F(Client, DropsBadRowsAndBlanksBadFields) {
    const auto cities = readCities(R"([7, {"deviceid":"a\r\nx: y"}, {"deviceid":"o'k"},
        {"deviceid":"ok","name":5,"level":"12","likes":"many","version":"1.14","cityrating":99}])")
                            .value();
    ASSERT_EQ(cities.size(), 1U);
    EXPECT_EQ(cities[0].rank, 1);
    EXPECT_EQ(cities[0].name, "5");
    EXPECT_EQ(cities[0].level, 12);
    EXPECT_EQ(cities[0].likes, 0);
    EXPECT_TRUE(cities[0].needsNewerGame());

    const auto history =
        readBuildingHistory(R"([{"building":""}, {"building":"r1","money":"nan","lastupdated":"2026-13"},
        {"building":"r2","gold":"3","lastupdated":"2026-06-15 12:00:00"}])",
                            clock)
            .value();
    ASSERT_EQ(history.size(), 2U);
    EXPECT_EQ(history[0].lastUpdated, std::nullopt);
    EXPECT_EQ(history[1].lastUpdated, VirtualClock::defaultStart);
    EXPECT_EQ(history[1].gold, 3);

    EXPECT_EQ(readOtherGames(R"([{"name":"Brindlemark 3"}])").value().size(), 0U);
    EXPECT_FALSE(readNotifications(R"({"error":"no"})"));
}

TEST_F(Client, OffersOnlyAnotherCityOfLevelTenOrMore) {
    http.reply("setemail.php", "ok");
    const std::pair<const char*, std::string> cases[] = {{R"([{"deviceid":"abc","level":12}])", "none"},
                                                         {R"([{"deviceid":"other","level":9}])", "none"},
                                                         {"[]", "none"},
                                                         {R"([{"deviceid":"other","level":"12"}])", "other"},
                                                         {"<html>", "failure"}};
    for (const auto& [reply, expected] : cases) {
        std::string outcome;
        http.reply("getemail.php", reply);
        online.accounts.checkAndLoadASavedCity(
            scope, LinkChannel::Email, "a@b.cd", [] {},
            {[&](const auto& found) { outcome = found ? found->deviceID : "none"; }, [&] { outcome = "failure"; }});
        runFrames(4);
        EXPECT_EQ(outcome, expected) << reply;
    }
}

TEST_F(Client, TheSupportPageCarriesTheSummary) {
    online.support.show();
    ASSERT_EQ(device.openedUrls.size(), 1U);
    EXPECT_THAT(
        device.openedUrls[0],
        testing::StartsWith("https://maker.test/support.htm#game=Brindlemark+3&email=&debug=game+id+%3Dabc%2C+"));
    EXPECT_THAT(device.openedUrls[0], HasSubstr("hap+%3D+100%%2C"));
}

TEST_F(Client, SignInBindsOnlyARealId) {
    std::vector<bool> answers;
    const auto note = [&](bool connected) { answers.push_back(connected); };
    online.accounts.google.connect(scope, note);
    EXPECT_FALSE(online.accounts.google.isLoggedIn());

    struct : SignIn {
        void signIn(const std::string&) override { answered.emit({.isError = false, .userId = "42"}); }
    } plugIn;
    PlatformAccount account(plugIn, stats.account.appleId, {});
    account.connect(scope, note);
    EXPECT_EQ(stats.account.appleId, "42");
    account.disconnect();
    EXPECT_EQ(stats.account.appleId, "0");
    EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(Client, AnalyticsReportsEachSessionOnce) {
    AnalyticsSession session(online.link.context);
    session.endSession();
    session.beginSession();
    session.beginSession();
    session.endSession();
    ASSERT_EQ(http.requests.size(), 2U);
    EXPECT_THAT(http.requests[0].body, HasSubstr(R"("eventName":"gameStarted")"));
    EXPECT_THAT(http.requests[1].body, HasSubstr(R"("sessionEndState":"stopped")"));
}

} // namespace
} // namespace bm
