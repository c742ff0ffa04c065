/// What each category of building gives the city and takes from it.
#pragma once

#include "view/overlays/citystats/figures/building_lists.hpp"
#include "view/overlays/citystats/figures/categories.hpp"

#include <vector>

namespace bm::stats {

/// Residents or jobs: how many the buildings hold by themselves, and how many their surroundings make of that.
struct Headcount {
    double base = 0;
    double actual = 0;

    /// A building that stands empty adds to neither.
    void add(const Building& building, int capacity, double present);
    double effect() const { return actual - base; }
};

struct AnalyticsRow {
    Headcount residents;
    Headcount jobs;
    double happiness = 0;
    double ecology = 0;
    EnumArray<Resource, double> resources{};
    std::vector<RankedBuilding> buildings; ///< those that work, but no trees
};

struct Analytics {
    EnumArray<BuildingType, AnalyticsRow> rows{};
    AnalyticsRow total;
};

Analytics analyticsOf(const City& city);

} // namespace bm::stats
