#include "base/log.hpp"

#include <atomic>
#include <cstdio>
#include <string>

namespace bm {
namespace {

std::atomic<bool> logEnabled = true;

} // namespace

void setLogEnabled(bool enabled) {
    logEnabled = enabled;
}

void writeLogLine(std::string_view text) {
    if (!logEnabled) return;
    const std::string line = std::string(text) + '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);
}

} // namespace bm
