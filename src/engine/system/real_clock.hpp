/// The operating system's clocks.
#pragma once

#include "engine/system/clock.hpp"

#include <cstdint>

namespace bm {

// Measures running time and time asleep from its own construction, by subtracting the readings
// kept here, while processor time and Unix time are given as read.
class RealClock final : public Clock {
public:
    RealClock();

    double nowMs() const override;
    double asleepMs() const override;
    double processorMs() const override;
    std::int64_t unixSeconds() const override;
    Date localDate(std::int64_t unixSeconds) const override;

private:
    double launchMs_;
    double asleepAtLaunchMs_;
};

} // namespace bm
