#include "engine/system/real_clock.hpp"

#include "engine/system/calendar.hpp"

#include <ctime>

namespace bm {
namespace {

double readMs(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

} // namespace

RealClock::RealClock() : launchMs_(readMs(CLOCK_MONOTONIC)) {}

double RealClock::nowMs() const {
    return readMs(CLOCK_MONOTONIC) - launchMs_;
}

double RealClock::processorMs() const {
    // The game's own thread only: the mixer and a software renderer would make the time run fast.
    return readMs(CLOCK_THREAD_CPUTIME_ID);
}

std::int64_t RealClock::unixSeconds() const {
    return std::time(nullptr);
}

Date RealClock::localDate(std::int64_t unixSeconds) const {
    const std::time_t moment = unixSeconds;
    std::tm fields{};
    return utcDate(localtime_r(&moment, &fields) ? unixSeconds + fields.tm_gmtoff : unixSeconds);
}

} // namespace bm
