/// Every flow in which a player waits for the server, against each way in which the server can let the game down.
#include "play/social_play.hpp"

#include "city/actions/gifts.hpp"
#include "city/storage/city_storage.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/ui/scenes/screens.hpp"

#include <fmt/format.h>

#include <cstdint>
#include <functional>
#include <optional>
#include <ostream>
#include <string>
#include <string_view>
#include <utility>

namespace bm {
namespace {

constexpr const char* address = "ann@example.org";
constexpr std::string_view cities = R"([{"deviceid":"theirs","name":"port ellery","level":20,"likes":7}])";

/// What a sound server says to each script.
constexpr std::pair<std::string_view, std::string_view> soundAnswers[] = {
    {"sendcode.php", "1"},
    {"setemail.php", "ok"},
    {"getemail.php", "[]"},
    {"getleaderboard.php", cities},
    {"searchleaderboard.php", cities},
    {"getfriends.php", cities},
    {"getvisitlike.php", cities},
    {"getrating.php", R"([{"rating":5,"number":20}])"},
    {"games.json", R"([{"name":"sky town","graphic":"sky"}])"},
    {"getmap.php?theirs", R"([["40"]])"},
    {"haslikedcity.php", "[]"},
    {"logvisitlike.php", "ok"},
    {"lograting.php", "ok"},
    {"getbuildinghistory.php", R"([{"building":"forest","money":55}])"},
    {"getsystemnotifications.php", R"([{"id":1,"header":"harvest fair"}])"},
    {"set.php", "ok"},
    {"get.php", ""},
};

constexpr std::pair<const char*, const char*> badAnswers[] = {
    {"nonsense", "<html>back soon</html>"}, {"a cut answer", R"([{"deviceid":"thei)"}, {"an empty answer", ""}};

struct Flow {
    std::string_view name;
    std::string_view request; ///< Part of the address or the form of the one that goes wrong.
    void (*ask)(Driver&);     ///< From the city on show.
    std::string_view answer;  ///< What the screen shows after a good one.
    std::string_view lie;     ///< What it must not show after none.
    bool isOnVisit = false;
    std::string_view whileWaiting = "loading, please wait...";
};

void askForACode(Driver& player) {
    openFromMoreMenu(player, "settings");
    press(player, "SECURE NOW");
    enterAddress(player, address);
}

void typeCode(Driver& player) {
    askForACode(player);
    player.type("12 3456");
    player.wait(200);
}

void secure(Driver& player) {
    typeCode(player);
    press(player, "CONFIRM");
}

void restore(Driver& player) {
    player.game().ui.scenes.showOverlay(screens::Settings{.restore = true});
    player.wait(500);
    press(player, "RESTORE CITY");
    enterAddress(player, address);
    player.type("123456");
    player.wait(200);
    press(player, "CONFIRM");
}

void openInfo(Driver& player, std::string_view tab) {
    pressIcon(player, "levelRing");
    press(player, tab);
}

void openLeaderboard(Driver& player, std::string_view tab) {
    pressIcon(player, "leaderboard");
    press(player, tab);
}

constexpr Flow flows[] = {
    {"MailACode", "code=", askForACode, "6-digit", "6-digit"},
    {"CheckTheCode", "code=123456", typeCode, "CONFIRM", "invalid verification code"},
    {"Secure", "setemail.php", secure, address, address},
    {"Restore", "getemail.php", restore, "nothing found", "nothing found"},
    {"Ranking", "getleaderboard.php", [](Driver& player) { pressIcon(player, "leaderboard"); }, "port ellery"},
    {"Friends", "getfriends.php", [](Driver& player) { openLeaderboard(player, "FRIENDS"); }, "port ellery"},
    {"Search", "searchleaderboard.php",
     [](Driver& player) {
         pressIcon(player, "leaderboard");
         pressIcon(player, "search");
         player.type("port");
         press(player, "SEARCH");
     },
     "port ellery"},
    {"Views", "getvisitlike.php", [](Driver& player) { openInfo(player, "VIEWS"); }, "port ellery"},
    {"Ratings", "getrating.php", [](Driver& player) { openInfo(player, "RATINGS"); }, "20 ratings",
     "your city has not been rated yet"},
    {"MoreGames", "games.json", [](Driver& player) { openInfo(player, "MORE GAMES"); }, "sky town"},
    {"Visit", "getmap.php", [](Driver& player) { openLeaderboard(player, "VISIT"); }, "population"},
    {"TheirRatings", "getrating.php?did=theirs", [](Driver& player) { pressIcon(player, "ratings"); }, "20 ratings",
     "0 ratings", true},
    {"Like", "action=like", [](Driver& player) { pressIcon(player, "like"); }, "rate this city?", "rate this city?",
     true, ""},
    {"BuildingHistory", "getbuildinghistory.php",
     [](Driver& player) {
         pressIcon(player, "advisor");
         press(player, "HISTORY");
         press(player, "BUILDINGS");
     },
     "$55"},
    {"Notifications", "getsystemnotifications.php", [](Driver& player) { openFromMoreMenu(player, "notifications"); },
     "harvest fair"},
};

std::ostream& operator<<(std::ostream& out, const Flow& flow) {
    return out << flow.name;
}

/// The game on a server that answers soundly, except to one request.
class ShakyServer : public PlayTest {
protected:
    using Answer = std::optional<HttpResponse>;

    ShakyServer() {
        options.prepare = [this](Driver& driver) {
            driver.device.online = true;
            driver.scriptedHttp.on("", [this](const HttpRequest& request) { return answer(request); });
        };
        enterCity();
        stats().progress.level = 12;
        drive().wait(1000);
    }

    /// `part` is of the address or the form.
    void spoil(std::string_view part, std::function<Answer()> badAnswer) {
        spoiltPart_ = part;
        badAnswer_ = std::move(badAnswer);
    }
    void answerWell() { badAnswer_ = nullptr; }

    /// Puts away whatever is open, and waits for the city.
    void settle() {
        answerWell();
        const auto isOpen = [this] { return stats().gates.loaded && !game().ui.scenes.isCovered(); };
        for (int turn = 0; turn < 10 && !isOpen(); ++turn) {
            drive().key("escape");
            drive().wait(500);
        }
        drive().until([&] { return isOpen() && stats().gates.canOnFrame; }, "the city");
        drive().wait(1500);
    }

    void visit() {
        openLeaderboard(drive(), "VISIT");
        settle();
    }

private:
    Answer answer(const HttpRequest& request) const {
        if (badAnswer_ && contains(request.url + request.body, spoiltPart_)) return badAnswer_();
        for (const auto& [script, reply] : soundAnswers) {
            if (contains(request.url, script)) return HttpResponse{200, std::string(reply)};
        }
        return HttpResponse{404};
    }

    std::string spoiltPart_;
    std::function<Answer()> badAnswer_;
};

class Waiting : public ShakyServer, public testing::WithParamInterface<Flow> {
protected:
    Waiting() {
        if (GetParam().isOnVisit) visit();
    }

    void ask(std::function<Answer()> badAnswer) {
        spoil(GetParam().request, std::move(badAnswer));
        GetParam().ask(drive());
    }

    void expectFailure() {
        const Flow& flow = GetParam();
        drive().until("no connection");
        EXPECT_FALSE(!flow.lie.empty() && drive().shows(flow.lie));
        drive().until([&] { return !drive().shows("loading"); }, "the end of the wait");
        settle();
        EXPECT_EQ(scene().visit->isOn(), flow.isOnVisit);
        const bool isSecured = !stats().account.email.empty();
        EXPECT_EQ(isSecured, flow.request == "getemail.php") << "which follows a sound binding";
        EXPECT_EQ(stats().wallet.getGold(), startGold_ + (isSecured ? goldForSecuring : 0));
    }

private:
    const std::int64_t startGold_ = stats().wallet.getGold();
};

TEST_P(Waiting, EndsInTheAnswerOrInNoConnection) {
    const Flow& flow = GetParam();
    for (const auto& [name, body] : badAnswers) {
        SCOPED_TRACE(name);
        ask([&] { return HttpResponse{200, body}; });
        expectFailure();
    }
    ask([] { return HttpResponse{500, "1"}; });
    expectFailure();

    ask([] { return std::nullopt; });
    EXPECT_TRUE(drive().shows(flow.whileWaiting)) << "while it is silent";
    expectFailure();

    if (!flow.whileWaiting.empty()) {
        ask([] { return std::nullopt; });
        settle();
        EXPECT_FALSE(drive().shows("no connection")) << "to a player who did not wait";
    }

    ask([] { return std::nullopt; });
    drive().wait(10'000);
    answerWell();
    drive().until([&] { return drive().shows(flow.answer) && !drive().shows("loading"); }, flow.answer);
}

TEST_F(ShakyServer, AsksAgainForStarsThatWereNotTaken) {
    visit();
    pressIcon(drive(), "like");
    spoil("lograting.php", [] { return HttpResponse{500}; });
    pressIcon(drive(), "star4");
    drive().until("no connection");
    drive().wait(1500);
    press(drive(), "CLOSE");
    EXPECT_TRUE(drive().shows("rate this city?"));
}

TEST_F(ShakyServer, AnUploadThatFailsIsTold) {
    spoil("set.php", [] { return HttpResponse{200, "<html>"}; });
    game().storage.saveMap(saveAndUploadNow);
    drive().until("could not connect to the internet");
    EXPECT_FALSE(stats().account.hasInternetSave);
}

TEST_F(ShakyServer, OnlyAFullRankingLeavesACityOutside) {
    for (const int count : {3, 500}) {
        std::string rows = R"({"deviceid":"first","name":"port ellery"})";
        for (int rank = 2; rank <= count; ++rank) rows += fmt::format(R"(,{{"deviceid":"city{}"}})", rank);
        spoil("getleaderboard.php", [&] { return HttpResponse{200, "[" + rows + "]"}; });
        pressIcon(drive(), "leaderboard");
        EXPECT_TRUE(drive().shows("port ellery"));
        EXPECT_EQ(drive().shows("you are outside the top 500"), count == 500);
        settle();
    }
}

INSTANTIATE_TEST_SUITE_P(, Waiting, testing::ValuesIn(flows), testing::PrintToStringParamName());

} // namespace
} // namespace bm
