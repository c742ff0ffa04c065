/// What the overview makes of the city's totals: where demand points, what is in use, and what to do about it.
#pragma once

#include "base/language.hpp"
#include "city/state/game_stats.hpp"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace bm::stats {

/// Which way a figure ought to go.
enum class Trend { Steady, Up, Down };

enum class Zone { Residential, Commercial, Industrial, Count };

struct ZoneDemand {
    double have = 0; ///< residents or jobs
    double target = 0;
    double barFill = 0;
    Trend trend = Trend::Steady;
};

EnumArray<Zone, ZoneDemand> zoneDemand(const CityTotals& totals);

struct Supply {
    double used = 0;
    double total = 0;
    double spareShare = 0; ///< the fill of its bar
    bool isShort = false;
};

Supply resourceSupply(const GameStats& gameStats, Resource resource);
/// Pollution uses ecology up.
Supply ecologySupply(const CityTotals& totals);

struct JobShare {
    int percent = 0;
    Trend trend = Trend::Steady;
};

/// The commercial and the industrial share, which ought to be two to one. Nothing in a city without jobs.
std::optional<std::array<JobShare, 2>> jobShares(const CityTotals& totals);

/// Sixty values, the oldest first; none is below `lowest` or above `highest`.
std::vector<double> dailyValues(const History& history, Series series, double lowest, double highest);

enum class AdviceTopic { Population, Happiness, Utilities, Balance };

/// Translated. Empty when the balance needs no remark.
std::string cityAdvice(const Language& language, const CityTotals& totals, AdviceTopic topic);

} // namespace bm::stats
