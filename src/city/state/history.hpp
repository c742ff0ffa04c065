/// The city's main figures over the last sixty days, for the graphs.
#pragma once

#include "base/enum_array.hpp"

#include <vector>

namespace bm {

enum class Series {
    Residential,
    Commercial,
    Industrial,
    Community,
    Transport,
    Sports,
    Utilities,
    NetWorth,
    Ecology,
    Pollution,
    Happiness,
    Balance,
    HappinessRatio,
    Income,
    Count
};

class History {
public:
    static constexpr int daysKept = 60;

    /// Today's entry, to write or add to. A series that does not exist yet starts at 0.
    double& today(Series);
    /// 0 for a day without an entry.
    double at(Series, int daysAgo) const;

    /// Today first; empty for a series that was never written.
    const std::vector<double>& days(Series series) const { return series_[series]; }
    void setDays(Series, std::vector<double> days);

    /// Moves every series one day into the past; today's entries start at 0.
    void shiftDay();
    /// Older saves have no balance series: works its missing days out from the other series.
    void fillMissingBalance();

private:
    EnumArray<Series, std::vector<double>> series_{};
};

} // namespace bm
