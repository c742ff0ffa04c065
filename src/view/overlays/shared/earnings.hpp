/// The rates by which the screens reckon a city's income.
#pragma once

#include "base/constants.hpp"
#include "city/simulation/trade_settlement.hpp"

namespace bm {

struct Building;

/// Of the trade in resources.
inline constexpr int settlementsPerHour = secondsPerHour / secondsBetweenTrades;

/// In money, also for a building that earns gold. Nothing while it lacks something.
double hourlyIncome(const Building& building, double incomeMultiplier);

} // namespace bm
