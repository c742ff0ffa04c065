/// The messages that the player has seen, as the advisor lists them.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

struct ActivityLogEntry {
    enum class Kind { News, Reminder, Income };

    /// As it was shown, already translated.
    std::string message;
    /// The device clock in seconds. A save keeps only the texts, so a restored entry has no time.
    std::optional<std::int64_t> time;
    /// Not saved either. What was restored counts as news.
    Kind kind = Kind::News;

    bool operator==(const ActivityLogEntry&) const = default;
};

class ActivityLog {
public:
    static constexpr std::size_t maxEntries = 250;

    using Kind = ActivityLogEntry::Kind;

    /// Passes over empty texts and progress reports, which contain "...", and over a reminder that has been written
    /// since the last news.
    void logMessage(std::string_view message, std::int64_t deviceTime, Kind kind = Kind::News);
    /// Removes what has been written of income since the last news. Returns false if there was nothing.
    bool takeBackIncome();
    /// Oldest first.
    const std::vector<ActivityLogEntry>& entries() const { return entries_; }

    /// The messages joined by commas, cut to 15,000 characters.
    std::string toSavedText() const;
    /// Puts the saved messages in place of the oldest entries; any newer ones stay.
    void restore(std::string_view savedText);

private:
    std::vector<ActivityLogEntry>::iterator afterLastNews();

    std::vector<ActivityLogEntry> entries_;
};

} // namespace bm
