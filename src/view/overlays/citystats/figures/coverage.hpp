/// How well the city services and clean air reach the occupied buildings, and what that adds to the city.
#pragma once

#include "view/overlays/citystats/figures/building_lists.hpp"
#include "view/overlays/citystats/figures/categories.hpp"

namespace bm::stats {

struct CoverageRow {
    int number = 0; ///< of buildings that give the service
    double residents = 0;
    double jobs = 0;
    EnumArray<CoverageBand, int> bands{};
    BuildingList buildings; ///< those counted in the bands
};

struct Coverage {
    EnumArray<CityService, CoverageRow> services{}; ///< for each of `basicServices`
    CoverageRow ecology; ///< has all the residents and jobs, won or lost, that the services do not account for
    CoverageRow total;
};

Coverage coverageOf(const City& city);

} // namespace bm::stats
