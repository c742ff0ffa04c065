/// The device's clocks, behind an interface so that tests can run on virtual time.
#pragma once

#include <cstdint>

namespace bm {

/// A moment as the local calendar shows it.
struct Date {
    int year = 1970;
    int month = 1; ///< 1 to 12
    int day = 1;   ///< 1 to 31
    int hour = 0;
    int minute = 0;
    int second = 0;
};

class Clock {
public:
    virtual ~Clock() = default;

    /// Milliseconds since launch, with fractions. Never runs backwards, and stands still while the machine sleeps.
    virtual double nowMs() const = 0;
    /// Milliseconds since launch in which the machine slept.
    virtual double asleepMs() const = 0;
    /// Milliseconds of processor time used.
    virtual double processorMs() const = 0;
    /// The wall clock, which the player can set.
    virtual std::int64_t unixSeconds() const = 0;
    virtual Date localDate(std::int64_t unixSeconds) const = 0;
};

} // namespace bm
