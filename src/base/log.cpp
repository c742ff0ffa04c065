#include "base/log.hpp"

#include <cstdio>
#include <mutex>
#include <string>
#include <vector>

namespace bm {
namespace {

/// The one thing that all games in a process share, as they share the stream it writes to.
struct Console {
    std::mutex mutex;
    bool enabled = true;
    std::vector<const std::function<void(std::string_view)>*> listeners;
};

constinit Console console;

} // namespace

void setLogEnabled(bool enabled) {
    const std::lock_guard lock(console.mutex);
    console.enabled = enabled;
}

void writeLogLine(std::string_view text) {
    const std::lock_guard lock(console.mutex);
    for (const auto* listener : console.listeners) (*listener)(text);
    if (!console.enabled) return;
    const std::string line = std::string(text) + '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);
}

LogTap::LogTap(std::function<void(std::string_view)> listener) : listener_(std::move(listener)) {
    const std::lock_guard lock(console.mutex);
    console.listeners.push_back(&listener_);
}

LogTap::~LogTap() {
    const std::lock_guard lock(console.mutex);
    std::erase(console.listeners, &listener_);
}

} // namespace bm
