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
    link_.ask(owner, {.script = "getleaderboard.php", .query = Form().add("sort", sortKeys[sort])}, readCities,
              std::move(onCities));
}

void Community::searchLeaderboard(Owner owner, std::string_view name, OnCities onCities) {
    link_.ask(owner, {.script = "searchleaderboard.php", .query = Form().addEncoded("name", urlEncode(name))},
              readCities, std::move(onCities));
}

void Community::getFriends(Owner owner, OnCities onCities) {
    Form form;
    form.add("t", link_.context.loop.clock().unixSeconds());
    if (const NameList& friends = link_.context.stats.social.friends; !friends.empty()) {
        form.add("ids", friendsText(friends));
    }
    const auto readFriends = [](std::string_view body) {
        Rows<LeaderboardEntry> rows = readCities(body);
        if (rows) {
            for (LeaderboardEntry& city : *rows) city.value = static_cast<double>(city.residential);
        }
        return rows;
    };
    link_.ask(owner, {.script = "getfriends.php", .body = "&" + form.text()}, readFriends, std::move(onCities));
}

void Community::getVisitsAndLikes(Owner owner, VisitorList list, OnCities onCities) {
    if (!link_.isOnline()) link_.showNoConnection();
    const std::string_view action = list == VisitorList::Views ? "view" : "likes";
    link_.ask(owner, {.script = "getvisitlike.php", .query = Form().add("action", action)}, readCities,
              std::move(onCities));
}

void Community::getGames(Owner owner, OnReply<std::vector<OtherGame>> onGames) {
    link_.ask(owner, {.script = "games/games.json", .onWebsite = true}, readOtherGames, std::move(onGames));
}

void Community::getGamePicture(Owner owner, const OtherGame& game, OnReply<std::string_view> onBytes) {
    // Pictures are named by the same rule as cities: letters, digits, "-" and "_".
    if (!isValidCityId(game.graphic)) return onBytes.failed();
    const std::string file = "games/" + game.graphic + ".jpg";
    link_.ask(
        owner, {.script = file, .headers = CityHeaders::None, .onWebsite = true},
        [](std::string_view bytes) { return std::optional(bytes); }, std::move(onBytes));
}

void Community::visitMap(const std::string& cityId) {
    link_.send(visitOrLikeCall("view", cityId));
}

void Community::likeMap(Owner owner, const std::string& cityId, OnReply<> onReply) {
    const auto onLiked = [=, this] {
        ++link_.context.stats.counters.citiesLiked; // even if the player has gone home by now
        if (owner.alive()) onReply.answered();
    };
    const auto onFailure = [=] {
        if (owner.alive()) onReply.failed();
    };
    link_.change(scope_, visitOrLikeCall("like", cityId), {onLiked, onFailure});
}

void Community::hasLikedCity(Owner owner, const std::string& cityId, OnReply<bool> onAnswer) {
    link_.ask(owner, {.script = "haslikedcity.php", .query = Form().add("did", cityId)}, readWhetherAnyRow,
              std::move(onAnswer));
}

void Community::rateMap(Owner owner, const std::string& cityId, int stars, OnReply<> onReply) {
    link_.change(owner, {.script = "lograting.php", .query = Form().add("rating", stars).add("did", cityId)},
                 std::move(onReply));
}

void Community::getRatings(Owner owner, const std::string& cityId, OnReply<RatingSummary> onRatings) {
    link_.ask(owner, {.script = "getrating.php", .query = Form().add("did", cityId)}, readRatings,
              std::move(onRatings));
}

void Community::getMyStats() {
    poll_.reset();
    if (!link_.isOnline()) return;
    link_.request(poll_, {.script = "getmyrank.php"}, [this](ServerReply reply) {
        link_.context.loop.after(poll_, reply ? pollMs : retryPollMs, [this] { getMyStats(); });
        if (reply) takeVisitCounts(readVisitCounts(*reply));
    });
    getMyRating();
}

void Community::getMyRating() {
    getRatings(scope_, link_.cityId(),
               {[this](const RatingSummary& ratings) { link_.context.stats.social.cityRating = ratings.mean(); },
                [] {}}); // The last known rating stays.
}

ServerCall Community::visitOrLikeCall(std::string_view action, const std::string& cityId) const {
    return {.script = "logvisitlike.php",
            .query = Form().add("action", action).add("did", link_.cityId()),
            .cityId = cityId};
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
