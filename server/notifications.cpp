#include "server/notifications.hpp"

#include "server/text.hpp"

#include <nlohmann/json.hpp>

#include <exception>
#include <fstream>
#include <stdexcept>
#include <utility>

namespace bm::server {
namespace {

using nlohmann::json;

constexpr const char* textKeys[] = {"header", "text", "url", "imageurl", "notificationdate", "expirydate", "building"};
constexpr const char* numberKeys[] = {"money", "gold"};

/// A text is a string, or an object of strings by language code.
std::string inLanguage(const json& text, const std::string& language) {
    return text.is_object() ? text.at(text.contains(language) ? language : "en") : text;
}

json rowOf(const json& entry, std::int64_t position, const std::string& language) {
    json row = {{"id", entry.value("id", position)}};
    if (row["id"] < 1) throw std::runtime_error("ids start at 1");
    for (const char* key : textKeys) row[key] = inLanguage(entry.value(key, json("")), language);
    for (const char* key : numberKeys) row[key] = entry.value(key, std::int64_t{0});
    return row;
}

/// Such times sort as text. A date alone lasts to the end of its day.
bool hasPassed(const std::string& expiry, std::int64_t now) {
    return localTimeText(now).substr(0, expiry.size()) > expiry;
}

json currentRows(const json& entries, const std::string& language, std::int64_t now) {
    json rows = json::array();
    std::int64_t position = 0;
    for (const json& entry : entries.get_ref<const json::array_t&>()) {
        json row = rowOf(entry, ++position, language);
        if (!hasPassed(row["expirydate"], now)) rows.push_back(std::move(row));
    }
    return rows;
}

} // namespace

std::string readNotifications(const std::string& path, const std::string& language, std::int64_t now) {
    if (path.empty()) return "[]";
    std::ifstream file(path);
    if (!file) throw std::runtime_error("cannot read " + path);
    try {
        return currentRows(json::parse(file), language, now).dump();
    } catch (const std::exception& error) {
        throw std::runtime_error(path + ": " + error.what());
    }
}

} // namespace bm::server
