#include "city/state/activity_log.hpp"

#include "base/text.hpp"
#include "base/utf8.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr std::size_t maxSavedCharacters = 15'000;

} // namespace

void ActivityLog::logMessage(std::string_view message, std::int64_t deviceTime, Kind kind) {
    if (message.empty() || contains(message, "...")) return;
    const auto saysSo = [&](const ActivityLogEntry& entry) { return entry.message == message; };
    if (kind == Kind::Reminder && std::any_of(afterLastNews(), entries_.end(), saysSo)) return;
    if (entries_.size() >= maxEntries) entries_.erase(entries_.begin(), entries_.end() - (maxEntries - 1));
    entries_.push_back({std::string(message), deviceTime, kind});
}

bool ActivityLog::takeBackIncome() {
    const auto isIncome = [](const ActivityLogEntry& entry) { return entry.kind == Kind::Income; };
    const auto first = std::remove_if(afterLastNews(), entries_.end(), isIncome);
    const bool wasThere = first != entries_.end();
    entries_.erase(first, entries_.end());
    return wasThere;
}

std::vector<ActivityLogEntry>::iterator ActivityLog::afterLastNews() {
    const auto isNews = [](const ActivityLogEntry& entry) { return entry.kind == Kind::News; };
    return std::find_if(entries_.rbegin(), entries_.rend(), isNews).base();
}

std::string ActivityLog::toSavedText() const {
    std::vector<std::string> messages;
    for (const ActivityLogEntry& entry : entries_) {
        messages.push_back(replaceAll(replaceAll(entry.message, ", ", " - "), ",", ""));
    }
    return utf8::left(join(messages, ","), maxSavedCharacters);
}

void ActivityLog::restore(std::string_view savedText) {
    if (savedText.empty()) return;
    const std::vector<std::string> messages = split(utf8::left(savedText, maxSavedCharacters), ",");
    if (entries_.size() < messages.size()) entries_.resize(messages.size());
    for (std::size_t i = 0; i < messages.size(); ++i) entries_[i] = {.message = replaceAll(messages[i], " - ", ", ")};
}

} // namespace bm
