/// Other players: leaderboards, friends, visits, likes and ratings.
#pragma once

#include "city/online/replies.hpp"
#include "city/online/server_link.hpp"

#include <string>
#include <string_view>
#include <vector>

namespace bm {

enum class LeaderboardSort { Bm, Bm250, Bm500, Bm750, Rating, Views, Likes, Random, Count };

enum class VisitorList { Views, Likes };

class Community {
public:
    using OnCities = OnReply<std::vector<LeaderboardEntry>>;

    explicit Community(ServerLink& link) : link_(link) {}

    void getLeaderboard(Owner, LeaderboardSort, OnCities);
    void searchLeaderboard(Owner, std::string_view name, OnCities);
    /// Each row's `value` is its residents.
    void getFriends(Owner, OnCities);
    /// Who visited or liked the player's city. While offline it also says so in a message box.
    void getVisitsAndLikes(Owner, VisitorList, OnCities);
    /// The maker's other games, from the website.
    void getGames(Owner, OnReply<std::vector<OtherGame>>);
    /// A name that could lead elsewhere on the website is not asked for, and fails.
    void getGamePicture(Owner, const OtherGame&, OnReply<std::string_view> onBytes);

    void visitMap(const std::string& cityId);
    /// Counts towards `citiesLiked` once the server has it.
    void likeMap(Owner, const std::string& cityId, OnReply<>);
    void hasLikedCity(Owner, const std::string& cityId, OnReply<bool>);

    void rateMap(Owner, const std::string& cityId, int stars, OnReply<>);
    void getRatings(Owner, const std::string& cityId, OnReply<RatingSummary>);

    /// Keeps the own city's views, likes and rating up to date, until it first finds the game offline.
    void getMyStats();
    void getMyRating();

private:
    ServerCall visitOrLikeCall(std::string_view action, const std::string& cityId) const;
    void takeVisitCounts(const VisitCounts&);

    ServerLink& link_;
    Scope poll_;
    Scope scope_;
};

} // namespace bm
