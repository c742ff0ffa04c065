#include "city/online/community.hpp"

#include "base/text.hpp"
#include "city/online/form.hpp"
#include "city/state/friend_list.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/event_loop.hpp"

namespace bm {
namespace {

constexpr EnumArray<LeaderboardSort, std::string_view> sortKeys{"bm",     "bm250", "bm500", "bm750",
                                                                "rating", "views", "likes", "random"};
constexpr double pollMs = 60'000;
constexpr double retryPollMs = 5'000;

} // namespace

void Community::getLeaderboard(Owner owner, LeaderboardSort sort, OnCities onCities) {
    requestCities(owner, {.script = "getleaderboard.php", .query = Form().add("sort", sortKeys[sort])}, onCities);
}

void Community::searchLeaderboard(Owner owner, std::string_view name, OnCities onCities) {
    requestCities(owner, {.script = "searchleaderboard.php", .query = Form().addEncoded("name", urlEncode(name))},
                  onCities);
}

void Community::getFriends(Owner owner, OnCities onCities) {
    Form form;
    form.add("t", link_.context.loop.clock().unixSeconds());
    if (const NameList& friends = link_.context.stats.social.friends; !friends.empty()) {
        form.add("ids", friendsText(friends));
    }
    requestCities(owner, {.script = "getfriends.php", .body = "&" + form.text()},
                  [onCities](Rows<LeaderboardEntry> rows) {
                      if (rows) {
                          for (LeaderboardEntry& city : *rows) city.value = static_cast<double>(city.residential);
                      }
                      onCities(std::move(rows));
                  });
}

void Community::getVisitsAndLikes(Owner owner, VisitorList list, OnCities onCities) {
    const std::string_view action = list == VisitorList::Views ? "view" : "likes";
    if (!requestCities(owner, {.script = "getvisitlike.php", .query = Form().add("action", action)}, onCities)) {
        link_.showNoConnection();
        onCities(std::nullopt);
    }
}

void Community::getGames(Owner owner, std::function<void(Rows<OtherGame>)> onGames) {
    link_.request(owner, {.script = "games/games.json", .onWebsite = true},
                  [onGames](ServerReply reply) { onGames(readOtherGames(reply.value_or(""))); });
}

void Community::getGamePicture(Owner owner, const OtherGame& game, std::function<void(std::string_view)> onPicture) {
    // Pictures are named by the same rule as cities: letters, digits, "-" and "_".
    if (!isValidCityId(game.graphic)) return;
    const std::string file = "games/" + game.graphic + ".jpg";
    link_.request(owner, {.script = file, .headers = CityHeaders::None, .onWebsite = true},
                  [onPicture](ServerReply reply) {
                      if (reply) onPicture(*reply);
                  });
}

void Community::visitMap(const std::string& cityId) {
    logVisitOrLike("view", cityId);
}

void Community::likeMap(const std::string& cityId) {
    ++link_.context.stats.counters.citiesLiked;
    logVisitOrLike("like", cityId);
}

void Community::hasLikedCity(Owner owner, const std::string& cityId, std::function<void(bool)> onAnswer) {
    link_.request(owner, {.script = "haslikedcity.php", .query = Form().add("did", cityId)},
                  [onAnswer](ServerReply reply) { onAnswer(reply && hasAnyRow(*reply)); });
}

void Community::rateMap(const std::string& cityId, int stars) {
    link_.send({.script = "lograting.php", .query = Form().add("rating", stars).add("did", cityId)});
}

void Community::getRatings(Owner owner, const std::string& cityId,
                           std::function<void(std::optional<RatingSummary>)> onRatings) {
    link_.request(
        owner, {.script = "getrating.php", .query = Form().add("did", cityId)},
        [onRatings](ServerReply reply) { onRatings(reply ? std::optional(readRatings(*reply)) : std::nullopt); });
}

void Community::getMyStats() {
    poll_.reset();
    link_.request(poll_, {.script = "getmyrank.php"}, [this](ServerReply reply) {
        link_.context.loop.after(poll_, reply ? pollMs : retryPollMs, [this] { getMyStats(); });
        if (reply) takeVisitCounts(readVisitCounts(*reply));
    });
    getMyRating();
}

void Community::getMyRating() {
    getRatings(scope_, link_.cityId(), [this](std::optional<RatingSummary> ratings) {
        link_.context.stats.social.cityRating = ratings ? ratings->mean() : 0;
    });
}

bool Community::requestCities(Owner owner, ServerCall call, OnCities onCities) {
    return link_.request(owner, std::move(call),
                         [onCities](ServerReply reply) { onCities(readCities(reply.value_or(""))); });
}

void Community::logVisitOrLike(std::string_view action, const std::string& cityId) {
    link_.send({.script = "logvisitlike.php",
                .query = Form().add("action", action).add("did", link_.cityId()),
                .cityId = cityId});
}

void Community::takeVisitCounts(const VisitCounts& counts) {
    Social& social = link_.context.stats.social;
    const std::int64_t before = social.myViews + social.myLikes;
    social.myViews = counts.views.value_or(social.myViews);
    social.myLikes = counts.likes.value_or(social.myLikes);
    if (const std::int64_t gained = social.myViews + social.myLikes - before; gained > 0) {
        link_.listener->showNewVisits(gained);
    }
}

} // namespace bm
