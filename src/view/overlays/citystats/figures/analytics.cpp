#include "view/overlays/citystats/figures/analytics.hpp"

#include "city/simulation/building_figures.hpp"
#include "view/overlays/citystats/figures/finance.hpp"

#include <cmath>

namespace bm::stats {
namespace {

RankedBuilding ranked(const GameStats& gameStats, TilePos at, const Building& building) {
    RankedBuilding entry{at, building.spec};
    entry.measures[SortKey::People] = building.rt.residential;
    entry.measures[SortKey::Jobs] = building.rt.jobs;
    entry.measures[SortKey::Income] = earningsOf(gameStats, building).perHour;
    entry.measures[SortKey::HappinessPercent] = 1 + building.happinessFactor;
    entry.measures[SortKey::PollutionPercent] = building.pollutionFactor;
    entry.measures[SortKey::Happiness] = building.rt.happiness;
    entry.measures[SortKey::Pollution] = -building.rt.pollution;
    return entry;
}

void addTo(AnalyticsRow& row, const Building& building) {
    row.residents.add(building, building->residential, building.rt.residential);
    row.jobs.add(building, building->jobs, building.rt.jobs);
    row.happiness += building.rt.happiness;
    row.ecology -= building.rt.pollution;
    for (const Resource resource : allResources) row.resources[resource] += building.rt.resources[resource];
}

} // namespace

void Headcount::add(const Building& building, int capacity, double present) {
    if (capacity <= 0 || present <= 0) return;
    base += std::floor(upgraded(building, capacity));
    actual += std::floor(present);
}

Analytics analyticsOf(const City& city) {
    const GameStats& gameStats = city.gameStats;
    Analytics analytics;
    forEachBuilding(city, [&](TilePos at, const Building& building) {
        AnalyticsRow& row = analytics.rows[categoryOf(building->type)];
        addTo(row, building);
        addTo(analytics.total, building);
        if (building.canYield && !building.isTree()) row.buildings.push_back(ranked(gameStats, at, building));
    });

    // What is bought counts as supplied, and the landscape that the city began with is not the player's doing.
    for (const Resource resource : allResources) {
        analytics.rows[BuildingType::Utilities].resources[resource] += gameStats.trade[resource].buying;
        analytics.total.resources[resource] += gameStats.trade[resource].buying;
    }
    analytics.rows[BuildingType::Decorations].happiness -= gameStats.totals.startHappiness;
    analytics.total.happiness -= gameStats.totals.startHappiness;
    return analytics;
}

} // namespace bm::stats
