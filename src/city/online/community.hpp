/// Other players: leaderboards, friends, visits, likes and ratings.
#pragma once

#include "city/online/replies.hpp"
#include "city/online/server_link.hpp"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

enum class LeaderboardSort { Bm, Bm250, Bm500, Bm750, Rating, Views, Likes, Random, Count };

enum class VisitorList { Views, Likes };

/// While offline nothing is sent and no callback is called, unless a comment says otherwise.
class Community {
public:
    using OnCities = std::function<void(Rows<LeaderboardEntry>)>;

    explicit Community(ServerLink& link) : link_(link) {}

    void getLeaderboard(Owner, LeaderboardSort, OnCities);
    void searchLeaderboard(Owner, std::string_view name, OnCities);
    /// Each row's `value` is its residents.
    void getFriends(Owner, OnCities);
    /// Who visited or liked the player's city. While offline it says so in a message box and answers at once.
    void getVisitsAndLikes(Owner, VisitorList, OnCities);
    /// The maker's other games, from the website.
    void getGames(Owner, std::function<void(Rows<OtherGame>)> onGames);
    /// Answers only with a picture. A name that could lead elsewhere on the website is not asked for.
    void getGamePicture(Owner, const OtherGame&, std::function<void(std::string_view bytes)> onPicture);

    void visitMap(const std::string& cityId);
    /// Counts towards `citiesLiked` even while offline.
    void likeMap(const std::string& cityId);
    void hasLikedCity(Owner, const std::string& cityId, std::function<void(bool)> onAnswer);

    void rateMap(const std::string& cityId, int stars);
    /// Answers with nothing when the request failed.
    void getRatings(Owner, const std::string& cityId, std::function<void(std::optional<RatingSummary>)> onRatings);

    /// Keeps the own city's views, likes and rating up to date, until it first finds the game offline.
    void getMyStats();
    void getMyRating();

private:
    bool requestCities(Owner, ServerCall, OnCities);
    void logVisitOrLike(std::string_view action, const std::string& cityId);
    void takeVisitCounts(const VisitCounts&);

    ServerLink& link_;
    Scope poll_;
    Scope scope_;
};

} // namespace bm
