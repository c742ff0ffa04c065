/// Storing a city and handing it back.
#include "server/scripts/scripts.hpp"
#include "server/text.hpp"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <cstddef>

namespace bm::server {
namespace {

using nlohmann::json;

/// From this level the game offers to visit a city.
constexpr int visitableLevel = 10;

// Each is several times what the fullest city needs: its map is 40,000 short texts, two lists deep.
constexpr std::size_t maxRecordBytes = 8 << 20;
constexpr int maxRecordValues = 200'000;
constexpr int maxRecordDepth = 16;

/// Parsed, a bracket or a comma takes fifty times its size, here and in every game that visits. So they are counted
/// first.
bool isWithinBounds(std::string_view record) {
    if (record.size() > maxRecordBytes) return false;
    int depth = 0;
    int values = 0;
    bool isInText = false;
    for (std::size_t i = 0; i < record.size(); ++i) {
        const char letter = record[i];
        if (letter == '"') isInText = !isInText;
        if (letter == '\\') ++i;
        if (isInText) continue;
        const bool opens = letter == '[' || letter == '{';
        if (opens && ++depth > maxRecordDepth) return false;
        if ((opens || letter == ',') && ++values > maxRecordValues) return false;
        if (letter == ']' || letter == '}') --depth;
    }
    return true;
}

/// Empty when the field is missing.
const std::string& recordOf(const Form& form, const char* name) {
    const std::string& record = form.optionalText(name);
    if (!isWithinBounds(record)) throw Refusal(Status::TooLarge, fmt::format("\"{}\" is larger than any city", name));
    return record;
}

/// What tells an overtaken upload from one that starts another line of play.
struct Progress {
    double xp = 0;
    double resetCount = 0;
    std::string device;
    double timePlayed = 0;
    double deeds = 0;
};

Progress progressOf(const std::string& configText) {
    const json config = json::parse(configText, nullptr, false);
    if (!config.is_object()) throw malformed("data");
    const auto number = [&](const char* key) {
        return config.contains(key) && config[key].is_number() ? config[key].get<double>() : 0.0;
    };
    const bool hasDevice = config.contains("device") && config["device"].is_string();
    return {.xp = number("xp"),
            .resetCount = number("resetCount"),
            .device = hasDevice ? config["device"].get<std::string>() : "",
            .timePlayed = number("timePlayed"),
            .deeds = number("deeds")};
}

bool isJsonArray(const std::string& text) {
    const std::size_t start = text.find_first_not_of(" \t\r\n");
    return start != text.npos && text[start] == '[' && json::accept(text);
}

/// Whether the device that sent this has already sent a later state of the same play. Two computers of a kind give the
/// same name, so a city in which more was done is never taken for an older one.
bool isOvertaken(const Call& call, const Progress& progress) {
    return call.database
        .first("SELECT 1 FROM saves WHERE city = ? AND xp >= ? AND reset_count = ? AND device = ? AND time_played > ? "
               "AND coalesce(iif(json_valid(config), json_extract(config, '$.deeds'), 0), 0) >= ?",
               call.city, progress.xp, progress.resetCount, progress.device, progress.timePlayed, progress.deeds)
        .has_value();
}

void storeSave(const Call& call, const std::string& config, const std::string& map) {
    const Progress progress = progressOf(config);
    if (!isJsonArray(map)) throw malformed("map");
    if (isOvertaken(call, progress)) return;
    call.database.change("REPLACE INTO saves (city, xp, reset_count, device, time_played, config, map) "
                         "VALUES (?, ?, ?, ?, ?, ?, ?)",
                         call.city, progress.xp, progress.resetCount, progress.device, progress.timePlayed, config,
                         map);
    // A city that is played on has not been given up, whatever one of its devices has taken over.
    call.database.change("DELETE FROM takeovers WHERE given_up = ?", call.city);
}

/// How often, at the least, a city repeats its commonest building; 0 for no more than 200 times.
int repetitionOf(const Form& form) {
    // Each field counts the kinds of building that stand so many times or more.
    constexpr std::pair<const char*, int> steps[] = {{"rank6", 1001}, {"rank5", 501}, {"rank4", 201}};
    for (const auto& [field, copies] : steps) {
        if (form.has(field) && form.number(field) != 0) return copies;
    }
    return 0;
}

void storeSummary(const Call& call) {
    const Form& form = call.form;
    const std::int64_t level = form.number("lev");
    // A list must not offer a visit that would find no map.
    const bool listed = level < visitableLevel || call.database.first("SELECT 1 FROM saves WHERE city = ?", call.city);
    call.database.change(
        "INSERT INTO cities (id, name, folded_name, level, xp, residential, version, repetition, listed, updated) "
        "VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10) ON CONFLICT DO UPDATE SET "
        "(name, folded_name, level, xp, residential, version, repetition, listed, updated) = "
        "(?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10)",
        call.city, form.text("name"), foldCase(form.text("name")), level, form.number("xp"), form.number("res"),
        form.text("ver"), repetitionOf(form), listed, localTimeText(call.now));
}

} // namespace

std::string setCity(const Call& call) {
    if (call.form.cityId("did") != call.city) throw Refusal(Status::Forbidden, "\"did\" is another city");
    const std::string& config = recordOf(call.form, "data");
    const std::string& map = recordOf(call.form, "map");
    if (!config.empty() && !map.empty()) storeSave(call, config, map);
    storeSummary(call);
    return done;
}

std::string getConfig(const Call& call) {
    // A game that loses its files after a takeover asks under its first id. The record leads it back to its city, even
    // if that was not its last takeover.
    return call.database
        .first("WITH RECURSIVE played (city, takeover) AS (SELECT ?, 0 UNION ALL "
               "SELECT taken_over, takeover + 1 FROM takeovers JOIN played ON given_up = city LIMIT 100) "
               "SELECT config FROM played JOIN saves USING (city) ORDER BY takeover DESC LIMIT 1",
               call.city)
        .value_or("");
}

std::string getMap(const Call& call) {
    return call.database.first("SELECT map FROM saves WHERE city = ?", call.city).value_or("");
}

std::string setScore(const Call& call) {
    call.database.change("INSERT INTO cities (id, score) VALUES (?1, ?2) ON CONFLICT DO UPDATE SET score = ?2",
                         call.city, call.form.number("score"));
    return done;
}

std::string getLastUpdated(const Call& call) {
    return call.database.first("SELECT updated FROM cities WHERE id = ?", call.city).value_or("");
}

} // namespace bm::server
