/// How much the city wants more homes, shops and industry, and how far it is out of balance.
#pragma once

#include "city/state/city_totals.hpp"

namespace bm {

/// Of six people in a balanced city: residents, commercial jobs and industrial jobs.
inline constexpr Demand balancedSixths{3, 2, 1};

/// What a balanced city of twice the size would have more of. What is lacking most gets a full bar.
Demand demandOf(const CityTotals& totals);

/// The gap between residents and jobs, as a percentage of the larger.
double imbalancePercent(double residents, double jobs);

} // namespace bm
