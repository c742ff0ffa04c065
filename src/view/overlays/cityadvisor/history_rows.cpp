#include "view/overlays/cityadvisor/history_rows.hpp"

#include "base/constants.hpp"
#include "base/language.hpp"
#include "base/text.hpp"
#include "city/catalogue/catalogue.hpp"
#include "view/ui/figure_texts.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr std::string_view forestPicture = "t45";

std::string hoursAgo(std::int64_t age, const Language& language) {
    const std::int64_t hours = age / secondsPerHour;
    if (hours < 1) return language.translate("recently");
    return hours == 1 ? language.translate("1 hour ago") : language.translate("<> hours ago", hours);
}

std::string hoursOrDaysAgo(std::int64_t age, const Language& language) {
    const std::int64_t days = age / secondsPerDay;
    if (days < 1) return hoursAgo(age, language);
    return days == 1 ? language.translate("1 day ago") : language.translate("<> days ago", days);
}

std::string pricePaid(const BuildingHistoryEntry& entry, const Language& language) {
    if (entry.gold > 0) return language.translate("<> gold", language.comma_value(static_cast<double>(entry.gold)));
    return entry.money > 0 ? moneyText(language, entry.money) : language.translate("free");
}

/// Without its time. It has no image if the kind is unknown.
HistoryRow describe(const BuildingHistoryEntry& entry, const Catalogue& catalogue, const Language& language) {
    if (entry.building == "forest") {
        return {.message = language.translate("<> was built", language.translate("forest")),
                .image = catalogue.getBuilding(forestPicture),
                .cost = moneyText(language, entry.money)};
    }

    std::string code = entry.building;
    std::erase(code, '-');
    HistoryRow row{
        .image = catalogue.getBuilding(code), .isDelete = entry.building.starts_with('-'), .opensCard = true};
    if (!row.image) return row;

    const std::string name = language.translate(row.image->nameKey());
    const bool isPlural = language.getLanguage() == "en" && name.ends_with('s');
    if (row.isDelete) {
        row.message =
            isPlural ? language.translate("<> were deleted", name) : language.translate("<> was deleted", name);
    } else {
        row.message = isPlural ? language.translate("<> were built", name) : language.translate("<> was built", name);
        row.cost = pricePaid(entry, language);
    }
    return row;
}

} // namespace

std::vector<HistoryRow> listActivity(std::span<const ActivityLogEntry> log, std::int64_t now,
                                     const Language& language) {
    std::vector<HistoryRow> rows;
    const auto firstRestored = std::find_if(log.rbegin(), log.rend(), [](const auto& entry) { return !entry.time; });
    for (auto entry = log.rbegin(); entry != log.rend(); ++entry) {
        if (entry->message.empty() || contains(entry->message, "...")) continue;
        rows.push_back({.message = entry->message,
                        .time = entry->time ? hoursAgo(now - *entry->time, language) : "",
                        .divider = entry == firstRestored && entry != log.rbegin()});
    }
    return rows;
}

std::vector<HistoryRow> listBuildingHistory(std::span<const BuildingHistoryEntry> entries, std::int64_t now,
                                            const Catalogue& catalogue, const Language& language) {
    std::vector<HistoryRow> rows;
    std::string groupLabel = language.translate("today");
    for (const BuildingHistoryEntry& entry : entries) {
        HistoryRow row = describe(entry, catalogue, language);
        if (!row.image) continue;

        const std::int64_t age = now - entry.lastUpdated.value_or(now);
        if (entry.lastUpdated) row.time = hoursOrDaysAgo(age, language);
        if (!rows.empty() && row.time != groupLabel) {
            groupLabel = row.time;
            row.divider = age >= secondsPerDay;
        }
        rows.push_back(std::move(row));
    }
    return rows;
}

} // namespace bm
