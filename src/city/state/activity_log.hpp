/// The messages that the player has seen, as the advisor lists them.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

struct ActivityLogEntry {
    /// As it was shown, already translated.
    std::string message;
    /// The device clock in seconds. A save keeps only the texts, so a restored entry has no time.
    std::optional<std::int64_t> time;

    bool operator==(const ActivityLogEntry&) const = default;
};

class ActivityLog {
public:
    static constexpr std::size_t maxEntries = 250;

    /// Passes over empty texts and progress reports, which contain "...".
    void logMessage(std::string_view message, std::int64_t deviceTime);
    /// Removes the newest entries, if they are these. Otherwise something has come after them, and they stay.
    bool takeBack(std::span<const ActivityLogEntry> newest);
    /// Oldest first.
    const std::vector<ActivityLogEntry>& entries() const { return entries_; }

    /// The messages joined by commas, cut to 15,000 characters.
    std::string toSavedText() const;
    /// Puts the saved messages in place of the oldest entries; any newer ones stay.
    void restore(std::string_view savedText);

private:
    std::vector<ActivityLogEntry> entries_;
};

} // namespace bm
