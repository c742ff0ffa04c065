#include "server_test.hpp"

#include <cstddef>
#include <thread>

namespace bm::test {
namespace {

using ServerSaves = ServerTest;

TEST_F(ServerSaves, ReturnsALargeSaveUnchangedAfterARestart) {
    const std::string config = R"({ "xp": 1.50, "cityName": "a&b=c+d %20 東京 '); DROP TABLE saves; --" })";
    const std::string map = "[\"" + std::string(4 << 20, 'x') + "\"]";
    ASSERT_EQ(server.upload("ann", {{"data", config}, {"map", map}}).status, 200);
    server.start();

    EXPECT_EQ(server.get("ann", "get.php?bob1700000000").body, config);
    EXPECT_TRUE(server.get("ann", "getmap.php?ann1700000000").body == map);
    EXPECT_EQ(server.get("ann", "getlastupdated.php").body.size(), 19u);
    for (const char* script : {"get.php?ann1700000000", "getmap.php", "getlastupdated.php"}) {
        const auto unknown = server.get("bob", script);
        EXPECT_EQ(unknown.status, 200);
        EXPECT_EQ(unknown.body, "");
    }
}

TEST_F(ServerSaves, HalfASaveUpdatesOnlyTheSummary) {
    server.upload("ann", {{"data", R"({"xp":1})"}, {"map", "[1]"}});
    server.upload("ann", {{"data", R"({"xp":2})"}, {"map", ""}});
    server.upload("ann", {{"data", ""}, {"map", "[3]"}, {"res", "777"}});
    EXPECT_EQ(server.get("ann", "setscore.php", {{"score", "5"}}).status, 200);

    EXPECT_EQ(server.get("ann", "get.php").body, R"({"xp":1})");
    EXPECT_EQ(server.get("ann", "getmap.php").body, "[1]");
    EXPECT_EQ(column(rows("ann", "getleaderboard.php", {{"sort", "bm"}}), "residential"), "777");
}

TEST_F(ServerSaves, IgnoresOnlyAnOvertakenUpload) {
    const json stored = {{"xp", 50}, {"resetCount", 1}, {"device", "desk"}, {"timePlayed", 100}};
    const std::pair<json, bool> cases[] = {
        {{{"timePlayed", 99}}, false},
        {{{"timePlayed", 100}}, true},
        {{{"timePlayed", 99}, {"xp", 49}}, false},
        {{{"timePlayed", 99}, {"xp", 51}}, true},
        {{{"timePlayed", 99}, {"resetCount", 2}}, true},
        {{{"timePlayed", 99}, {"device", "lap"}}, true},
        {{{"timePlayed", 99}, {"deeds", 1}}, true},
    };
    int serial = 0;
    for (const auto& [changes, isKept] : cases) {
        const std::string city = "city" + std::to_string(++serial);
        json later = stored;
        later.update(changes);
        server.upload(city, {{"data", stored.dump()}, {"map", "[1]"}});
        EXPECT_EQ(server.upload(city, {{"data", later.dump()}, {"map", "[2]"}}).status, 200);
        EXPECT_EQ(server.get(city, "getmap.php").body, isKept ? "[2]" : "[1]") << changes;
    }
}

TEST_F(ServerSaves, ARefusedUploadStoresNothing) {
    server.upload("ann", {{"map", "[1]"}});
    const LocalServer::Fields faults = {
        {"did", "bob"},  {"data", "{\"xp\":"}, {"data", "[]"},  {"map", "[[\"cut"}, {"map", "{}"},
        {"res", "many"}, {"res", "nan"},       {"xp", "1e300"}, {"lev", ""},        {"name", std::string(600, 'n')},
    };
    for (const auto& fault : faults) {
        EXPECT_EQ(server.upload("ann", {{"map", "[2]"}, {"name", "changed"}, fault}).status / 100, 4) << fault.first;
    }
    EXPECT_EQ(server.post("ann", "set.php", {{"did", "ann"}, {"data", "{}"}, {"map", "[2]"}}).status, 400);

    EXPECT_EQ(server.get("ann", "getmap.php").body, "[1]");
    EXPECT_EQ(column(rows("ann", "getleaderboard.php", {{"sort", "bm"}}), "name"), "ann");
}

TEST_F(ServerSaves, TakesTheFullestMapButNoRecordThatNoCityCouldFill) {
    // Brackets, commas and quotes within a text count for nothing.
    const json tile = "\"[{" + std::string(97, ',');
    const std::string fullest = json(200, json(200, tile)).dump();
    ASSERT_EQ(server.upload("ann", {{"map", fullest}}).status, 200);

    const std::string deep = std::string(1000, '[') + std::string(1000, ']');
    const std::string wide = json(300'000, json::object()).dump();
    const std::string lengthy = "[\"" + std::string(9 << 20, 'x') + "\"]";
    for (const std::string& list : {deep, wide, lengthy}) {
        EXPECT_EQ(server.upload("ann", {{"map", list}}).status, 413) << list.substr(0, 9);
        EXPECT_EQ(server.upload("ann", {{"data", R"({"a\\":)" + list + "}"}}).status, 413) << list.substr(0, 9);
    }
    EXPECT_TRUE(server.get("ann", "getmap.php").body == fullest);
}

TEST_F(ServerSaves, ServesManyPlayersAtOnce) {
    constexpr std::size_t playerCount = 24;
    {
        std::vector<std::jthread> players;
        for (std::size_t i = 0; i < playerCount; ++i) {
            players.emplace_back([this, i] { EXPECT_EQ(server.upload("city" + std::to_string(i)).status, 200); });
        }
    }
    EXPECT_EQ(rows("ann", "getleaderboard.php", {{"sort", "bm"}}).size(), playerCount);
}

} // namespace
} // namespace bm::test
