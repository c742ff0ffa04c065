/// The building, event and error logs. Each drops its oldest entries as it fills.
#include "server/scripts/scripts.hpp"
#include "server/text.hpp"

#include <fmt/format.h>

#include <cstddef>

namespace bm::server {
namespace {

constexpr int maxLogEntries = 10'000;
constexpr std::size_t maxEntryBytes = 8'000;

std::string append(const Call& call, std::string_view table, const std::string& source, const std::string& text) {
    call.database.change(fmt::format("INSERT INTO {} VALUES (NULL, ?, ?, ?, ?)", table), call.city,
                         localTimeText(call.now), source, text.substr(0, maxEntryBytes));
    call.database.change(fmt::format("DELETE FROM {} WHERE serial <= last_insert_rowid() - ?", table), maxLogEntries);
    return done;
}

} // namespace

std::string logBuilding(const Call& call) {
    const Form& form = call.form;
    call.database.change("INSERT INTO building_log (city, time, building, money, gold) VALUES (?, ?, ?, ?, ?)",
                         call.city, localTimeText(call.now), form.text("building"), form.number("money"),
                         form.number("gold"));
    call.database.change("DELETE FROM building_log WHERE city = ?1 AND serial <= "
                         "(SELECT serial FROM building_log WHERE city = ?1 ORDER BY serial DESC LIMIT 1 OFFSET ?2)",
                         call.city, maxRows);
    return done;
}

std::string getBuildingHistory(const Call& call) {
    return call.database.rows(
        "SELECT building, money, gold, time AS lastupdated FROM building_log WHERE city = ? ORDER BY serial DESC",
        call.city);
}

std::string logEvent(const Call& call) {
    return append(call, "event_log", call.form.text("device"), call.form.longText("event"));
}

std::string logError(const Call& call) {
    return append(call, "error_log", call.form.text("ver"), call.form.longText("errortext"));
}

} // namespace bm::server
