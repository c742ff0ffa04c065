/// The air over the city, and what each building makes of its supplies.
#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/catalogue/kernels.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/simulation/needs.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/simulation/recalculation_steps.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <cmath>

namespace bm {
namespace {

struct PollutionSource {
    double amount; ///< Negative cleans.
    int size;      ///< It spreads as a footprint of this size would.
    bool isBuilding = false;
};

constexpr PollutionSource waterSource{-20, 3};
constexpr PollutionSource highwaySource{30, 2};
constexpr PollutionSource roadSource{15, 1};
constexpr PollutionSource railwaySource{-20, 2};
constexpr PollutionSource subwaySource{-25, 1};

/// The pollution on a tile at which the air counts as the worst there is.
constexpr double foulAir = 100;

int& countOfSources(PollutionMarks& marks, bool pollutes, bool isBuilding) {
    if (pollutes) return isBuilding ? marks.pollutionFromBuildingsCount : marks.pollutionFromNonBuildingsCount;
    return isBuilding ? marks.ecologyFromBuildingsCount : marks.ecologyFromNonBuildingsCount;
}

void spread(Grid<PollutionMarks>& air, TilePos from, PollutionSource source) {
    const TileRect reach = footprint(from, source.size).grownBy(radiationMargin).clippedTo(mapTiles);
    for (int x = reach.first.x; x <= reach.last.x; ++x) {
        for (int y = reach.first.y; y <= reach.last.y; ++y) {
            PollutionMarks& marks = air[{x, y}];
            marks.pollution += radiation(source.size, x - from.x, y - from.y) * source.amount;
            if (x != from.x || y != from.y) ++countOfSources(marks, source.amount > 0, source.isBuilding);
        }
    }
}

double pollutionFactorAt(const Grid<PollutionMarks>& air, TilePos anchor, int size) {
    double pollution = 0;
    for (const TilePos at : footprint(anchor, size).clippedTo(mapTiles)) pollution += air[at].pollution;
    return mclamp(-pollution / (size * size * foulAir), -1, 1);
}

/// What it emits into foul air weighs more.
double pollutionAtWork(const Building& building) {
    const double emitted = emittedPollution(building);
    return std::floor(emitted < 0 ? emitted : emitted - emitted * building.pollutionFactor);
}

/// Nothing is known of another player's trade, so an upgrade scales whatever their building makes or uses.
double resourceFlowAtWork(const Building& building, Resource resource, bool isOwnCity) {
    return isOwnCity ? resourceFlow(building, resource) : upgradedOutput(building, building->resources[resource]);
}

void putToWork(Building& building, bool isOwnCity) {
    for (const Resource resource : allResources) {
        building.rt.resources[resource] = resourceFlowAtWork(building, resource, isOwnCity);
    }
    building.rt.pollution = pollutionAtWork(building);
    building.rt.price = buildingValue(building);
    fillWithPeople(building);
}

} // namespace

void clearAir(Survey& survey) {
    rebuildTransportationStats(survey.city);
    survey.air.fill({});
}

void spreadPollution(Survey& survey) {
    Grid<PollutionMarks>& air = survey.air;
    for (const TilePos at : survey.area) {
        const Tile& tile = survey.city.map[at];
        if (const Building& building = tile.building) {
            const double emitted = emittedPollution(building);
            if (emitted != 0) spread(air, at, {emitted, building.size(), !building.isTree()});
        }
        if (tile.isWater) spread(air, at, waterSource);
        if (tile.isRoad()) spread(air, at, isHighway(tile.indexRoad()) ? highwaySource : roadSource);
        if (tile.isRailway()) spread(air, at, railwaySource);
        if (tile.isSubway()) spread(air, at, subwaySource);
    }
}

void showWarnings(Survey& survey) {
    survey.forEachBuilding([&](TilePos at, Building& building) {
        const bool warns = survey.isOwnCity() && !building.activeBuilding && warnedNeed(building).has_value();
        if (!warns && !building.warningDisplayed) return;

        building.warningDisplayed = warns;
        survey.city.listener->needsChanged(at);
    });
}

void measureAir(Survey& survey) {
    for (const TilePos at : survey.area) survey.city.map.editTileStats(at).air = survey.air[at];
    survey.forEachBuilding([&](TilePos at, Building& building) {
        if (!building.isPadlock()) building.pollutionFactor = pollutionFactorAt(survey.air, at, building.size());
    });
}

void putBuildingsToWork(Survey& survey) {
    CityTotals& totals = survey.city.gameStats.totals;
    totals.buildingsWithoutRoads = 0;
    totals.buildingsWithoutRailway = 0;
    std::vector<std::string_view> unserved;
    survey.forEachBuilding([&](TilePos at, Building& building) {
        followSurroundings(survey.city.map, at);
        building.canYield = !firstUnmetNeed(building);
        if (building.canYield) {
            putToWork(building, survey.isOwnCity());
            return;
        }
        building.rt = {};
        unserved.push_back(building.name());
        if (lacksRoadAccess(building)) ++totals.buildingsWithoutRoads;
        if (lacks(building, Need::Railway)) ++totals.buildingsWithoutRailway;
    });
    if (!unserved.empty()) logLine("WARNING: {}", fmt::join(unserved, "\nWARNING: "));
}

} // namespace bm
