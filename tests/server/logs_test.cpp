#include "server_test.hpp"

#include "server/database.hpp"

#include <gmock/gmock.h>

namespace bm::test {
namespace {

using ServerLogs = ServerTest;
using ServerNews = ServerTest;

TEST_F(ServerLogs, KeepsEachCitysNewestBuildings) {
    const auto log = [&](const char* city, const char* building, int money) {
        server.get(city, "logbuilding.php",
                   {{"did", city}, {"building", building}, {"money", std::to_string(money)}, {"gold", "2"}});
    };
    log("bob", "forest", 5);
    for (int i = 0; i < 502; ++i) log("ann", "house", i);
    const json history = rows("ann", "getbuildinghistory.php");
    ASSERT_EQ(history.size(), 500u);
    EXPECT_EQ(history[0]["money"], 501);
    EXPECT_EQ(history[0]["gold"], 2);
    EXPECT_THAT(history[0]["lastupdated"].get<std::string>(), testing::MatchesRegex("20..-..-.. ..:..:.."));
    EXPECT_EQ(column(rows("bob", "getbuildinghistory.php"), "building"), "forest");
}

TEST_F(ServerLogs, CapsEventsAndErrors) {
    server::Database database(server.folder() + "/cities.db");
    database.change("INSERT INTO event_log (serial, event) VALUES (1, 'oldest'), (2, 'old'), (10000, 'new')");
    server.post("ann", "logevent.php", {{"device", "desk"}, {"event", "a&b"}});
    server.post("ann", "logerror.php", {{"errortext", std::string(50'000, 'e')}, {"ver", "1.13"}});

    EXPECT_EQ(database.first("SELECT group_concat(event, ' ') FROM event_log"), "old new a&b");
    EXPECT_EQ(database.first("SELECT length(error) FROM error_log"), "8000");
}

TEST_F(ServerNews, PublishesCurrentRowsInThePlayersLanguage) {
    const auto news = [&](const char* language) {
        return rows("ann", "getsystemnotifications.php", {{"lan", language}});
    };
    EXPECT_EQ(news("en"), json::array());
    server.publishNotifications(R"([
        {"header": "gone", "expirydate": "2001-01-01"},
        {"header": {"en": "hello", "de": "hallo"}, "gold": 5},
        {"id": 9, "header": "soon", "expirydate": "2999-01-01 12:00:00"}])");

    EXPECT_EQ(column(news("de"), "header"), "hallo soon");
    EXPECT_EQ(column(news("de"), "id"), "2 9");
    EXPECT_EQ(news("ko")[0], json::parse(R"({"id": 2, "header": "hello", "text": "", "url": "", "imageurl": "",
        "notificationdate": "", "expirydate": "", "money": 0, "gold": 5, "building": ""})"));

    server.publishNotifications("[{");
    EXPECT_EQ(server.get("ann", "getsystemnotifications.php", {{"lan", "en"}}).status, 500);
    EXPECT_THROW(server.start(), std::runtime_error);
}

} // namespace
} // namespace bm::test
