/// The rows that the city server answers with, and their readers. No reply can do harm: a row that is not an object,
/// or names a malformed city id, is left out, and a field that cannot be read is 0 or empty.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

class Clock;

/// Nothing when the reply was not a list.
template <class Row>
using Rows = std::optional<std::vector<Row>>;

/// One city in a list.
struct LeaderboardEntry {
    std::string deviceID;
    std::string name;
    int rank = 0; ///< Its place in the reply, from 1.
    int level = 0;
    double value = 0; ///< What the list is ordered by.
    std::int64_t residential = 0;
    std::int64_t likes = 0;
    std::int64_t views = 0;
    double version = 0; ///< The build of its last upload.
    double cityRating = 0;
    bool action = false; ///< In the lists of visits and likes: the row is ticked.

    /// A city from a newer build may hold buildings that this one does not know.
    bool needsNewerGame() const;
};

/// How many ratings a city has of each number of stars.
struct RatingSummary {
    static constexpr int maxStars = 5;

    std::array<std::int64_t, maxStars> counts{}; ///< Entry 0 is one star.

    std::int64_t number(int stars) const { return counts.at(stars - 1); }
    /// One-star ratings are left out; 0 without any others.
    double mean() const;
};

struct VisitCounts {
    std::optional<std::int64_t> views;
    std::optional<std::int64_t> likes;
};

struct OtherGame {
    std::string name;
    std::string graphic; ///< Its picture is "games/<graphic>.jpg" on the website.
    /// Store pages, or empty.
    std::string google;
    std::string ios;
    std::string amazon;
};

struct BuildingHistoryEntry {
    /// A building's code; with "-" before it for a removal; or "forest".
    std::string building;
    std::int64_t money = 0;
    std::int64_t gold = 0;
    std::optional<std::int64_t> lastUpdated; ///< Seconds on the device clock's scale.
};

struct SystemNotification {
    std::int64_t id = 0;
    std::string header;
    std::string text;
    std::string url;
    std::string imageurl;
    std::string notificationdate;
    std::string expirydate;
    /// The gift, if any.
    std::int64_t money = 0;
    std::int64_t gold = 0;
    std::string building;
};

Rows<LeaderboardEntry> readCities(std::string_view body);
std::optional<RatingSummary> readRatings(std::string_view body);
/// From the first row.
VisitCounts readVisitCounts(std::string_view body);
std::optional<bool> readWhetherAnyRow(std::string_view body);
/// Without this game itself.
Rows<OtherGame> readOtherGames(std::string_view body);
Rows<BuildingHistoryEntry> readBuildingHistory(std::string_view body, const Clock&);
Rows<SystemNotification> readNotifications(std::string_view body);
/// Whole seconds of ten digits or more, up to the end of the year 9999. Any shorter number is one that was cut off.
std::optional<std::int64_t> readServerTime(std::string_view body);

} // namespace bm
