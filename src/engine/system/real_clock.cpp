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

/// Since the machine was started. Of these two clocks only the first goes on in its sleep.
double readAsleepMs() {
    return readMs(CLOCK_BOOTTIME) - readMs(CLOCK_MONOTONIC);
}

} // namespace

RealClock::RealClock() : launchMs_(readMs(CLOCK_MONOTONIC)), asleepAtLaunchMs_(readAsleepMs()) {}

double RealClock::nowMs() const {
    return readMs(CLOCK_MONOTONIC) - launchMs_;
}

double RealClock::asleepMs() const {
    return readAsleepMs() - asleepAtLaunchMs_;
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
