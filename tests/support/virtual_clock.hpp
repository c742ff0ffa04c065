/// A clock that moves only when it is told to. Its local time is that of Greenwich.
#pragma once

#include "engine/system/calendar.hpp"

#include <cstdint>

namespace bm {

class VirtualClock final : public Clock {
public:
    /// Noon on Monday 15 June 2026: daylight, and no season's holiday.
    static constexpr std::int64_t defaultStart = 1'781'524'800;

    explicit VirtualClock(std::int64_t unixSeconds = defaultStart) : startSeconds_(unixSeconds) {}

    void advance(double ms) { nowMs_ += ms; }
    /// As when a laptop's lid is closed for so long.
    void sleep(double ms) { asleepMs_ += ms; }
    /// As when the player sets the device's clock.
    void setUnixSeconds(std::int64_t seconds) { startSeconds_ += seconds - unixSeconds(); }

    double nowMs() const override { return nowMs_; }
    double asleepMs() const override { return asleepMs_; }
    /// Every reading takes a little time, so that work which runs until its time is up ends, and always alike.
    double processorMs() const override { return nowMs_ + static_cast<double>(++processorReadings_) * readingMs; }
    std::int64_t unixSeconds() const override {
        return startSeconds_ + static_cast<std::int64_t>((nowMs_ + asleepMs_) / 1000);
    }
    Date localDate(std::int64_t unixSeconds) const override { return utcDate(unixSeconds); }

private:
    static constexpr double readingMs = 0.25;

    std::int64_t startSeconds_;
    double nowMs_ = 0;
    double asleepMs_ = 0;
    mutable std::int64_t processorReadings_ = 0;
};

} // namespace bm
