/// The rates by which the screens reckon a city's income.
#pragma once

namespace bm {

struct Building;

/// Of the trade in resources.
inline constexpr int settlementsPerHour = 12;
/// Money piles up in a building for this many of its periods.
inline constexpr int periodsStored = 4;

/// In money, also for a building that earns gold. Nothing while it lacks something.
double hourlyIncome(const Building& building, double incomeMultiplier);

} // namespace bm
