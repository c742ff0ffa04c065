#include "server_test.hpp"

#include "server/verifier.hpp"

#include <set>

namespace bm::test {
namespace {

const std::string address = "mayor+1@example.org";

class ServerAccounts : public ServerTest {
protected:
    std::string newCode(const std::string& city) {
        EXPECT_EQ(tryCode(city, ""), "1");
        return server.mailedCode(address);
    }

    std::string tryCode(const std::string& city, const std::string& code) {
        return server.post(city, "sendcode.php", {{"email", address}, {"code", code}}).body;
    }

    int bind(const std::string& city, const std::string& email = address) {
        return server.post(city, "setemail.php", {{"email", email}, {"id", city}}).status;
    }

    void secure(const std::string& city) {
        ASSERT_TRUE(server.verify(city, address));
        ASSERT_EQ(bind(city), 200);
    }

    std::string found(const std::string& city) { return column(rows(city, "getemail.php", {{"email", address}})); }
};

TEST_F(ServerAccounts, CodesAreSixDifferentDigits) {
    std::set<std::string> codes;
    for (int i = 0; i < 40; ++i) {
        const std::string code = newCode("ann");
        EXPECT_EQ(code.size(), 6u);
        EXPECT_EQ(std::set(code.begin(), code.end()).size(), 6u);
        EXPECT_EQ(code.find_first_not_of("0123456789"), code.npos);
        EXPECT_EQ(tryCode("ann", code), "1");
        codes.insert(code);
    }
    EXPECT_GT(codes.size(), 30u);
}

TEST_F(ServerAccounts, ACodeServesOneCityForAWhileAndUntilAWrongTry) {
    std::string code = newCode("ann");
    EXPECT_EQ(tryCode("bob", code), "0");
    EXPECT_EQ(tryCode("ann", "000000"), "0");
    EXPECT_EQ(tryCode("ann", code), "0");

    code = newCode("ann");
    server.advanceClock(server::Verifier::codeLifeSeconds);
    EXPECT_EQ(tryCode("ann", code), "0");
    EXPECT_EQ(bind("ann"), 403);

    code = newCode("ann");
    EXPECT_EQ(tryCode("ann", code), "1");
    EXPECT_EQ(tryCode("ann", code), "1");
    EXPECT_EQ(bind("ann"), 200);
}

TEST_F(ServerAccounts, MailsOnlyToAnAddress) {
    for (const char* bad : {"", "../../x", "a@b.c", "a@b@c.org", "@b.org", "a@b.org\nBcc: c@d.org"}) {
        EXPECT_EQ(server.post("ann", "sendcode.php", {{"email", bad}, {"code", ""}}).status, 400) << bad;
    }
}

TEST_F(ServerAccounts, AnAddressNeedsVerifying) {
    server.upload("claimant", {{"email", address}});
    EXPECT_EQ(server.get("claimant", "getemail.php", {{"email", address}}).status, 403);
    secure("fresh");
    EXPECT_EQ(found("fresh"), "");
    EXPECT_EQ(server.post("fresh", "setemail.php", {{"email", address}, {"id", "claimant"}}).status, 403);
}

TEST_F(ServerAccounts, ListsTheFurthestCityFirstAndTheOneAskingLastAmongEquals) {
    server.upload("low", {{"lev", "11"}, {"xp", "9000"}});
    server.upload("twin", {{"lev", "12"}, {"xp", "5"}});
    server.upload("best", {{"lev", "12"}, {"xp", "6"}});
    server.upload("asker", {{"lev", "12"}, {"xp", "5"}});
    server.upload("mapless", {{"lev", "20"}, {"map", ""}});
    for (const char* city : {"low", "twin", "best", "mapless"}) secure(city);
    ASSERT_TRUE(server.verify("asker", address));
    server.start();

    EXPECT_EQ(bind("asker"), 200);
    EXPECT_EQ(found("asker"), "best twin asker low");
    EXPECT_EQ(bind("best", ""), 200);
    EXPECT_EQ(found("twin"), "asker twin low");
}

TEST_F(ServerAccounts, ATakeoverLeadsTheOldIdToTheCityAndDeletesNothing) {
    const auto takeOver = [&](const char* city) { return server.get(city, "linkgames.php", {{"linkdid", "old"}}); };
    server.upload("old");
    server.upload("played");
    secure("old");
    ASSERT_TRUE(server.verify("fresh", "other@example.org"));
    EXPECT_EQ(takeOver("fresh").status, 403);
    EXPECT_EQ(server.get("fresh", "get.php").body, "");

    for (const char* city : {"fresh", "played"}) {
        secure(city);
        EXPECT_EQ(takeOver(city).status, 200);
    }
    EXPECT_EQ(rows("fresh", "get.php")["deviceID"], "old");
    EXPECT_EQ(rows("played", "get.php")["deviceID"], "old");

    secure("latest");
    server.upload("latest");
    EXPECT_EQ(server.get("old", "linkgames.php", {{"linkdid", "latest"}}).status, 200);
    EXPECT_EQ(rows("fresh", "get.php")["deviceID"], "latest");
    EXPECT_EQ(rows("old", "get.php")["deviceID"], "old") << "another device may still play it";

    // Another device may go on with a city that was given up, and so may this one.
    server.upload("played");
    EXPECT_EQ(rows("played", "get.php")["deviceID"], "played");
    EXPECT_EQ(takeOver("latest").status, 200);
    EXPECT_EQ(rows("fresh", "get.php")["deviceID"], "old");
}

TEST_F(ServerAccounts, AStartCityThatWasGivenUpIsListedOnlyIfItIsPlayedOn) {
    const auto listed = [&] { return column(rows("old", "getleaderboard.php", {{"sort", "bm"}})); };
    const LocalServer::Fields start = {{"lev", "1"}, {"res", "1"}, {"data", ""}, {"map", ""}};
    server.upload("old");
    server.upload("start", start);
    secure("old");
    secure("start");
    EXPECT_EQ(listed(), "old start");
    server.get("start", "linkgames.php", {{"linkdid", "old"}});
    EXPECT_EQ(listed(), "old");
    server.upload("start", start);
    EXPECT_EQ(listed(), "old start");
}

TEST_F(ServerAccounts, KeepsSignInAccountsApart) {
    server.upload("ann");
    server.upload("bob");
    server.post("ann", "setgp.php", {{"gpid", "77"}, {"id", "ann"}});
    server.post("bob", "setapple.php", {{"appleid", "77"}, {"id", "bob"}});
    EXPECT_EQ(rows("cat", "getgp.php", {{"gpid", "77"}}), json::parse(R"([{"deviceid": "ann", "name": "ann",
        "level": 10, "residential": 100, "likes": 0, "gpid": "77"}])"));
    EXPECT_EQ(column(rows("cat", "getapple.php", {{"appleid", "77"}})), "bob");

    server.post("ann", "setgp.php", {{"gpid", "0"}, {"id", "ann"}});
    EXPECT_EQ(rows("cat", "getgp.php", {{"gpid", "77"}}), json::array());
    EXPECT_EQ(rows("cat", "getgp.php", {{"gpid", "0"}}), json::array());
}

} // namespace
} // namespace bm::test
