#include "city/simulation/building_figures.hpp"

#include "base/numbers.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/world/city.hpp"
#include "city/world/income.hpp"

#include <cmath>

namespace bm {
namespace {

constexpr double worstHappinessFactor = -0.5;
constexpr double bestHappinessFactor = 1;
constexpr double bonusFactorForCityServices = 0.2;
constexpr double bonusFactorForEcology = 0.5;

/// The estimate is kinder to transport and arcologies than the recalculation will be.
double estimatedHappiness(const Building& building) {
    switch (building->type) {
    case BuildingType::Community:
    case BuildingType::Decorations:
    case BuildingType::Transport:
    case BuildingType::Arcologies: return upgraded(building, building->happiness);
    default: return building->happiness - building.upgrade;
    }
}

double estimatedPollution(const Building& building) {
    if (building->pollution > 0) return emittedPollution(building) * (1 - building.pollutionFactor);
    if (building->type == BuildingType::Decorations) return upgradedOutput(building, building->pollution);
    return building->pollution;
}

/// Upgrades crowd a building, unless it is there to be enjoyed.
double happinessAtWork(const Building& building) {
    const bool isEnjoyed = building->type == BuildingType::Community || building->type == BuildingType::Decorations;
    return isEnjoyed ? upgraded(building, building->happiness) : building->happiness - building.upgrade;
}

double happinessFactorOf(const Building& building, const EnumArray<CityService, double>& coverage) {
    double served = 0;
    for (const CityService service : basicServices) served += gainFromService(1, coverage[service]);
    return mclamp(served + bonusFactorForEcology * building.pollutionFactor, worstHappinessFactor, bestHappinessFactor);
}

void applyHappinessFactor(Building& building) {
    const auto raised = [&](double figure) { return figure + std::abs(figure) * building.happinessFactor; };
    RuntimeFigures& figures = building.rt;
    figures.happiness = std::floor(raised(figures.happiness));
    figures.residential = raised(figures.residential);
    figures.jobs = std::floor(raised(figures.jobs));
}

} // namespace

void reCalculateStatisticsForBuilding(City& city, TilePos anchor) {
    if (!city.map[anchor].building) return;

    Building& building = city.map.edit(anchor).building;
    if (building->type == BuildingType::Transport) rebuildTransportationStats(city);

    RuntimeFigures& figures = building.rt;
    for (const Resource resource : allResources) figures.resources[resource] = resourceFlow(building, resource);
    figures.residential = upgraded(building, building->residential);
    figures.jobs = upgraded(building, building->jobs);
    figures.happiness = estimatedHappiness(building);
    figures.pollution = std::floor(estimatedPollution(building));
    if (const double value = buildingValue(building); value > 0) figures.price = value;

    if (feelsSurroundings(building)) {
        applyHappinessFactor(building);
        figures.residential = std::floor(figures.residential);
    }
}

double upgraded(const Building& building, double figure) {
    return figure * (1 + gainPerUpgrade * building.upgrade);
}

double upgradedOutput(const Building& building, double figure) {
    return figure * (1 + outputPerUpgrade * building.upgrade);
}

double resourceFlow(const Building& building, Resource resource) {
    const int flow = building->resources[resource];
    return flow < 0 ? flow - building.upgrade : upgradedOutput(building, flow);
}

double emittedPollution(const Building& building) {
    if (building->pollution > 0) return building->pollution + building.upgrade;
    if (building->type == BuildingType::Decorations) return upgraded(building, building->pollution);
    return building->pollution;
}

double buildingValue(const Building& building) {
    const std::int64_t price = building->gold > 0 ? building->gold * moneyPerGold : building->price;
    return static_cast<double>(price * (1 + building.upgrade));
}

bool feelsSurroundings(const Building& building) {
    return building.isBuilt() && !building->isTree() && !building->isLandscape();
}

double gainFromService(double figure, double coverage) {
    return figure * coverage * bonusFactorForCityServices;
}

void fillWithPeople(Building& building) {
    building.rt.residential = upgraded(building, building->residential);
    building.rt.jobs = upgraded(building, building->jobs);
    building.rt.happiness = happinessAtWork(building);
    if (feelsSurroundings(building)) applyHappinessFactor(building);
}

void followSurroundings(CityMap& map, TilePos anchor) {
    Building& building = map.edit(anchor).building;
    if (!feelsSurroundings(building)) return;
    building.happinessFactor = happinessFactorOf(building, map.getTileStats(anchor).coverage);
    // One that lacks something stands empty.
    if (building.rt != RuntimeFigures{}) fillWithPeople(building);
}

double peopleAtBest(double people) {
    return upgraded({.upgrade = maxUpgrade}, people) * (1 + bestHappinessFactor);
}

} // namespace bm
