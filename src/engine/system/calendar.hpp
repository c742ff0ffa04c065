/// Between seconds and calendar dates.
#pragma once

#include "engine/system/clock.hpp"

#include <cstdint>
#include <string>

namespace bm {

/// The date at Greenwich. A moment outside the years 1 to 9999 gives the nearest within them.
Date utcDate(std::int64_t unixSeconds);
std::int64_t utcSeconds(const Date& date);

/// The moment at which the clock's local calendar shows `date`.
std::int64_t localSeconds(const Clock& clock, const Date& date);

/// The date in a C strftime format; "%c" gives "Sat Dec 26 10:48:22 2026".
std::string dateText(const Date& date, const char* format = "%c");

} // namespace bm
