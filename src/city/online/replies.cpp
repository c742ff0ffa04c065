#include "city/online/replies.hpp"

#include "base/constants.hpp"
#include "base/numbers.hpp"
#include "base/text.hpp"
#include "city/state/json_fields.hpp"
#include "city/state/saved_fields.hpp"
#include "engine/system/calendar.hpp"

#include <cmath>

namespace bm {
namespace {

/// Low enough that counts can be added up and multiplied by their stars.
constexpr double largestCount = 1e15;

std::optional<std::int64_t> countIn(const Json& row, std::string_view key) {
    const std::optional<double> number = asNumber(member(row, key));
    if (!number) return std::nullopt;
    return floorToInt64(mclamp(*number, 0, largestCount));
}

/// One object of a reply, read field by field.
struct Row {
    const Json& fields;

    std::string text(std::string_view key) const { return asTextOrNumber(member(fields, key)).value_or(""); }
    double number(std::string_view key) const { return asNumber(member(fields, key)).value_or(0); }
    std::int64_t count(std::string_view key) const { return countIn(fields, key).value_or(0); }
};

/// `read` turns a `Row` into an entry, or into nothing to have it left out.
template <class Entry>
Rows<Entry> readRows(std::string_view body, auto read) {
    const std::optional<Json> list = parseJson(body);
    if (!list || !(list->is_array() || *list == Json::object())) return std::nullopt;
    std::vector<Entry> entries;
    for (const Json& fields : asList(*list)) {
        if (!fields.is_object()) continue;
        if (std::optional<Entry> entry = read(Row{fields})) entries.push_back(std::move(*entry));
    }
    return entries;
}

/// "2026-06-15 12:00:00", in local time.
std::optional<std::int64_t> readLocalTime(std::string_view text, const Clock& clock) {
    const std::vector<std::string_view> fields = splitViews(text, "- :");
    if (fields.size() != 6) return std::nullopt;
    const auto field = [&](int index) { return parseInt(fields[index]).value_or(-1); };
    const Date date{field(0), field(1), field(2), field(3), field(4), field(5)};
    const auto within = [](int value, int low, int high) { return value >= low && value <= high; };
    const bool isSound = within(date.year, 1970, 9999) && within(date.month, 1, 12) && within(date.day, 1, 31) &&
                         within(date.hour, 0, 23) && within(date.minute, 0, 59) && within(date.second, 0, 60);
    if (!isSound) return std::nullopt;
    return localSeconds(clock, date);
}

} // namespace

bool LeaderboardEntry::needsNewerGame() const {
    return version > runningVersion();
}

double RatingSummary::mean() const {
    double stars = 0;
    double votes = 0;
    for (int value = 2; value <= maxStars; ++value) {
        stars += static_cast<double>(value * number(value));
        votes += static_cast<double>(number(value));
    }
    return divideOr(stars, votes);
}

Rows<LeaderboardEntry> readCities(std::string_view body) {
    int rank = 0;
    return readRows<LeaderboardEntry>(body, [&](Row row) -> std::optional<LeaderboardEntry> {
        if (!isValidCityId(row.text("deviceid"))) return std::nullopt;
        return LeaderboardEntry{.deviceID = row.text("deviceid"),
                                .name = row.text("name"),
                                .rank = ++rank,
                                .level = floorToInt(row.number("level")),
                                .value = row.number("value"),
                                .residential = row.count("residential"),
                                .likes = row.count("likes"),
                                .views = row.count("views"),
                                .version = row.number("version"),
                                .cityRating = mclamp(row.number("cityrating"), 0, RatingSummary::maxStars),
                                .action = row.number("action") == 1};
    });
}

std::optional<RatingSummary> readRatings(std::string_view body) {
    RatingSummary summary;
    const auto rows = readRows<double>(body, [&](Row row) {
        const double stars = row.number("rating");
        if (stars >= 1 && stars <= RatingSummary::maxStars && stars == std::floor(stars)) {
            summary.counts[floorToInt(stars) - 1] = row.count("number");
        }
        return std::optional(stars);
    });
    return rows ? std::optional(summary) : std::nullopt;
}

VisitCounts readVisitCounts(std::string_view body) {
    const Rows<VisitCounts> rows = readRows<VisitCounts>(body, [](Row row) {
        return VisitCounts{countIn(row.fields, "views"), countIn(row.fields, "likes")};
    });
    return rows && !rows->empty() ? rows->front() : VisitCounts{};
}

std::optional<bool> readWhetherAnyRow(std::string_view body) {
    const Rows<bool> rows = readRows<bool>(body, [](Row) { return std::optional(true); });
    return rows ? std::optional(!rows->empty()) : std::nullopt;
}

Rows<OtherGame> readOtherGames(std::string_view body) {
    return readRows<OtherGame>(body, [](Row row) -> std::optional<OtherGame> {
        if (row.text("name") == gameTitle) return std::nullopt;
        return OtherGame{row.text("name"), row.text("graphic"), row.text("google"), row.text("ios"),
                         row.text("amazon")};
    });
}

Rows<BuildingHistoryEntry> readBuildingHistory(std::string_view body, const Clock& clock) {
    return readRows<BuildingHistoryEntry>(body, [&](Row row) -> std::optional<BuildingHistoryEntry> {
        if (row.text("building").empty()) return std::nullopt;
        return BuildingHistoryEntry{.building = row.text("building"),
                                    .money = row.count("money"),
                                    .gold = row.count("gold"),
                                    .lastUpdated = readLocalTime(row.text("lastupdated"), clock)};
    });
}

Rows<SystemNotification> readNotifications(std::string_view body) {
    return readRows<SystemNotification>(body, [](Row row) {
        return SystemNotification{.id = row.count("id"),
                                  .header = row.text("header"),
                                  .text = row.text("text"),
                                  .url = row.text("url"),
                                  .imageurl = row.text("imageurl"),
                                  .notificationdate = row.text("notificationdate"),
                                  .expirydate = row.text("expirydate"),
                                  .money = row.count("money"),
                                  .gold = row.count("gold"),
                                  .building = row.text("building")};
    });
}

std::optional<std::int64_t> readServerTime(std::string_view body) {
    const std::optional<double> time = parseNumber(trimmedView(body));
    constexpr double shortestTime = 1e9; // 2001
    if (!time || *time < shortestTime || *time > latestGameTime || *time != std::floor(*time)) return std::nullopt;
    return floorToInt64(*time);
}

} // namespace bm
