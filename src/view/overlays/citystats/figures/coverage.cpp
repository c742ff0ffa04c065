#include "view/overlays/citystats/figures/coverage.hpp"

#include "city/simulation/building_figures.hpp"
#include "view/overlays/citystats/figures/analytics.hpp"

namespace bm::stats {
namespace {

/// Each band is a quarter wide. A service exactly on a boundary is in the band above it.
CoverageBand serviceBand(double coverage) {
    return coverage > 0 ? static_cast<CoverageBand>(floorToInt(coverage * 4) + 1) : CoverageBand::None;
}

/// Air exactly on a boundary is in the band below it.
CoverageBand airBand(double pollutionFactor) {
    return pollutionFactor > 0 ? static_cast<CoverageBand>(ceilToInt(pollutionFactor * 4)) : CoverageBand::None;
}

void list(CoverageRow& row, TilePos at, const Building& building, double measure, CoverageBand band) {
    ++row.bands[band];
    row.buildings.push_back({at, building.spec, measure, static_cast<int>(band)});
}

bool wants(const Building& building, CityService service) {
    if (building->onWater) return false;
    return service == CityService::Education ? building.rt.residential > 0 : building.canYield;
}

void addGains(CoverageRow& row, const Building& building, double coverage) {
    const auto gain = [coverage](double capacity) { return roundHalfUp(gainFromService(capacity, coverage)); };
    if (building.rt.residential > 0) row.residents += gain(upgraded(building, building->residential));
    if (building.rt.jobs > 0) {
        // This table has always counted a community building's jobs as built, and ecology takes the difference.
        const bool growsWithUpgrades = building->type != BuildingType::Community;
        row.jobs += gain(growsWithUpgrades ? upgraded(building, building->jobs) : building->jobs);
    }
}

void addOccupied(Coverage& coverage, TilePos at, const Building& building, const TileStats& tile) {
    for (const CityService service : basicServices) {
        const double reach = tile.coverage[service];
        if (reach < 1 && wants(building, service))
            list(coverage.services[service], at, building, reach, serviceBand(reach));
        if (reach > 0) addGains(coverage.services[service], building, reach);
    }
    const double air = building.pollutionFactor;
    if (building.canYield && air < 1) list(coverage.ecology, at, building, air, airBand(air));
}

} // namespace

Coverage coverageOf(const City& city) {
    Coverage coverage;
    Headcount residents;
    Headcount jobs;
    forEachBuilding(city, [&](TilePos at, const Building& building) {
        for (const CityService service : basicServices) {
            if (building->cityService && provides(*building->cityService, service)) ++coverage.services[service].number;
        }
        if (building.rt.residential <= 0 && building.rt.jobs <= 0) return;
        residents.add(building, building->residential, building.rt.residential);
        jobs.add(building, building->jobs, building.rt.jobs);
        addOccupied(coverage, at, building, city.map.getTileStats(at));
    });

    coverage.ecology.residents = coverage.total.residents = residents.effect();
    coverage.ecology.jobs = coverage.total.jobs = jobs.effect();
    for (const CoverageRow& service : coverage.services) {
        coverage.total.number += service.number;
        coverage.ecology.residents -= service.residents;
        coverage.ecology.jobs -= service.jobs;
    }
    return coverage;
}

} // namespace bm::stats
