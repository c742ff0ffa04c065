/// The console log, which goes to the standard error stream.
#pragma once

#include <fmt/core.h>

#include <functional>
#include <string_view>
#include <utility>

namespace bm {

/// Writes the text and a line break in one piece, so that lines from two threads never mix.
void writeLogLine(std::string_view text);

/// Silences the log, or lets it speak again. Like the stream itself, this holds for the whole process.
void setLogEnabled(bool enabled);

/// Hears every line for as long as it lives, even while the log is silenced. The listener must not log.
class LogTap {
public:
    explicit LogTap(std::function<void(std::string_view line)> listener);
    ~LogTap();
    LogTap(const LogTap&) = delete;
    LogTap& operator=(const LogTap&) = delete;

private:
    std::function<void(std::string_view)> listener_;
};

/// `logLine("language set to {}", code)`
template <typename... Values>
void logLine(fmt::format_string<Values...> format, Values&&... values) {
    writeLogLine(fmt::format(format, std::forward<Values>(values)...));
}

} // namespace bm
