#include "city/state/activity_log.hpp"

#include "base/text.hpp"
#include "base/utf8.hpp"

#include <algorithm>
#include <iterator>

namespace bm {
namespace {

constexpr std::size_t maxSavedCharacters = 15'000;

} // namespace

void ActivityLog::logMessage(std::string_view message, std::int64_t deviceTime) {
    if (message.empty() || contains(message, "...")) return;
    if (entries_.size() >= maxEntries) entries_.erase(entries_.begin(), entries_.end() - (maxEntries - 1));
    entries_.push_back({std::string(message), deviceTime});
}

bool ActivityLog::takeBack(std::span<const ActivityLogEntry> newest) {
    if (newest.size() > entries_.size()) return false;
    const auto first = entries_.end() - std::ssize(newest);
    if (!std::equal(newest.begin(), newest.end(), first)) return false;
    entries_.erase(first, entries_.end());
    return true;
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
