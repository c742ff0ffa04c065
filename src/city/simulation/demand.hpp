/// How much the city wants more homes, shops and industry.
#pragma once

#include "city/state/city_totals.hpp"

namespace bm {

/// A balanced city has three residents to two commercial jobs and one industrial job. What it lacks most gets a
/// full bar.
Demand demandOf(const CityTotals& totals);

} // namespace bm
