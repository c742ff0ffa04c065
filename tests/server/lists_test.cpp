#include "server_test.hpp"

namespace bm::test {
namespace {

class ServerLists : public ServerTest {
protected:
    json ranking(const std::string& sort) { return rows("ann", "getleaderboard.php", {{"sort", sort}}); }

    void visit(const std::string& visitor, const std::string& action, const std::string& city) {
        EXPECT_EQ(server.get(city, "logvisitlike.php", {{"action", action}, {"did", visitor}}).status, 200);
    }

    int rate(const std::string& voter, const std::string& city, int stars) {
        return server.get(voter, "lograting.php", {{"rating", std::to_string(stars)}, {"did", city}}).status;
    }

    void uploadThree() {
        server.upload("ann", {{"res", "300"}, {"name", "ÉTÉ Harbour"}});
        server.upload("bob", {{"res", "200"}, {"name", "100% 'Москва'"}});
        server.upload("cat", {{"res", "100"}, {"name", "harbour\xff"}});
    }
};

TEST_F(ServerLists, RanksByResidentsWithinEachLimitOnRepeats) {
    server.upload("plain", {{"res", "1"}});
    server.upload("even", {{"res", "1"}, {"rank4", "0"}, {"rank5", "0"}, {"rank6", "0"}});
    server.upload("over200", {{"res", "2"}, {"rank4", "3"}});
    server.upload("over500", {{"res", "3"}, {"rank5", "1"}});
    server.upload("over1000", {{"res", "4"}, {"rank6", "1"}});

    EXPECT_EQ(column(ranking("bm")), "over1000 over500 over200 even plain");
    EXPECT_EQ(column(ranking("bm750")), "over500 over200 even plain");
    EXPECT_EQ(column(ranking("bm500")), "over200 even plain");
    EXPECT_EQ(column(ranking("bm250")), "even plain");
    EXPECT_EQ(ranking("bm")[0], json::parse(R"({"deviceid": "over1000", "name": "over1000", "level": 10, "value": 4,
        "residential": 4, "likes": 0, "views": 0, "version": "1.13", "cityrating": 0})"));
    EXPECT_EQ(server.get("ann", "getleaderboard.php", {{"sort", "id; DROP TABLE cities"}}).status, 400);
}

TEST_F(ServerLists, NeverOffersAVisitWithoutAMap) {
    server.upload("young", {{"lev", "9"}, {"map", ""}});
    server.upload("mapless", {{"lev", "10"}, {"map", ""}});
    visit("young", "view", "neverUploaded");
    for (const char* sort : {"bm", "views", "likes", "rating", "random"}) {
        EXPECT_EQ(column(ranking(sort)), "young") << sort;
    }
}

TEST_F(ServerLists, HoldsAtMost500AndShufflesAnew) {
    for (int i = 0; i < 505; ++i) server.upload("city" + std::to_string(i), {{"res", std::to_string(i)}});
    const json top = ranking("bm");
    ASSERT_EQ(top.size(), 500u);
    EXPECT_EQ(top.back()["residential"], 5);
    EXPECT_EQ(ranking("random").size(), 500u);
    EXPECT_NE(column(ranking("random")), column(ranking("random")));
}

TEST_F(ServerLists, SearchesAnyScriptWithoutCaseOrWildcards) {
    uploadThree();
    const LocalServer::Fields cases = {{"harbour", "ann cat"}, {"été+harb", "ann"}, {"%C3%A9t%C3%A9%20h", "ann"},
                                       {"москва'", "bob"},     {"%25", "bob"},      {"_", ""},
                                       {"'+OR+1--", ""}};
    for (const auto& [query, found] : cases) {
        EXPECT_EQ(column(rows("ann", "searchleaderboard.php?name=" + query)), found) << query;
    }
}

TEST_F(ServerLists, ReadsFriendsAsData) {
    uploadThree();
    const auto friends = [&](const LocalServer::Fields& fields) {
        return column(json::parse(server.post("ann", "getfriends.php", fields).body));
    };
    EXPECT_EQ(friends({{"t", "1"}, {"ids", ",'cat',,'gone','bob','cat',"}}), "bob cat");
    EXPECT_EQ(friends({{"t", "1"}, {"ids", "'x') OR 1=1 --,',\"ann\",'\"','cat'"}}), "cat");
    EXPECT_EQ(friends({{"t", "1"}}), "");
}

TEST_F(ServerLists, CountsEveryVisitButOneLikeEach) {
    uploadThree();
    for (const char* visitor : {"ann", "bob", "ann"}) {
        visit(visitor, "view", "cat");
        visit(visitor, "like", "cat");
    }
    visit("cat", "view", "bob");

    EXPECT_EQ(rows("cat", "getmyrank.php"), json::parse(R"([{"views": 3, "likes": 2}])"));
    EXPECT_EQ(rows("nobody", "getmyrank.php"), json::parse(R"([{"views": 0, "likes": 0}])"));
    EXPECT_EQ(rows("ann", "haslikedcity.php", {{"did", "cat"}}).size(), 1u);
    EXPECT_EQ(rows("cat", "haslikedcity.php", {{"did", "ann"}}), json::array());
    EXPECT_EQ(column(ranking("views")), "cat bob ann");
    EXPECT_EQ(column(ranking("likes"), "value"), "2 0 0");

    const json viewers = rows("cat", "getvisitlike.php", {{"action", "view"}});
    EXPECT_EQ(column(viewers), "ann bob");
    EXPECT_EQ(column(viewers, "action"), "0 1");
    const json admirers = rows("cat", "getvisitlike.php", {{"action", "likes"}});
    EXPECT_EQ(column(admirers), "bob ann");
    EXPECT_EQ(column(admirers, "action"), "0 0");
}

TEST_F(ServerLists, KeepsEachVotersLatestRating) {
    uploadThree();
    rate("ann", "cat", 2);
    for (const auto& [voter, stars] : {std::pair{"ann", 5}, {"bob", 5}, {"dan", 4}, {"eve", 1}}) {
        EXPECT_EQ(rate(voter, "cat", stars), 200);
    }
    rate("ann", "bob", 1);
    EXPECT_EQ(rate("ann", "cat", 6), 400);
    EXPECT_EQ(rate("ann", "cat", 0), 400);

    const json votes = rows("bob", "getrating.php", {{"did", "cat"}});
    EXPECT_EQ(column(votes, "rating"), "5 4 1");
    EXPECT_EQ(column(votes, "number"), "2 1 1");
    const json best = ranking("rating");
    EXPECT_EQ(column(best), "cat ann bob");
    EXPECT_EQ(column(best, "value"), "4.67 0.0 0.0");
    EXPECT_DOUBLE_EQ(best[0]["cityrating"].get<double>(), 14.0 / 3);
}

} // namespace
} // namespace bm::test
