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

int& countOfSources(PollutionMarks& air, bool pollutes, bool isBuilding) {
    if (pollutes) return isBuilding ? air.pollutionFromBuildingsCount : air.pollutionFromNonBuildingsCount;
    return isBuilding ? air.ecologyFromBuildingsCount : air.ecologyFromNonBuildingsCount;
}

void spread(CityMap& map, TilePos from, PollutionSource source) {
    const TileRect reach = footprint(from, source.size).grownBy(radiationMargin).clippedTo(mapTiles);
    for (int x = reach.first.x; x <= reach.last.x; ++x) {
        for (int y = reach.first.y; y <= reach.last.y; ++y) {
            PollutionMarks& air = map.editTileStats({x, y}).air;
            air.pollution += radiation(source.size, x - from.x, y - from.y) * source.amount;
            if (x != from.x || y != from.y) ++countOfSources(air, source.amount > 0, source.isBuilding);
        }
    }
}

double pollutionFactorAt(const CityMap& map, TilePos anchor, int size) {
    double pollution = 0;
    for (const TilePos at : footprint(anchor, size).clippedTo(mapTiles))
        pollution += map.getTileStats(at).air.pollution;
    return mclamp(-pollution / (size * size * foulAir), -1, 1);
}

/// Upgrades crowd a building, unless it is there to be enjoyed.
double happinessAtWork(const Building& building) {
    const bool isEnjoyed = building->type == BuildingType::Community || building->type == BuildingType::Decorations;
    return isEnjoyed ? upgraded(building, building->happiness) : building->happiness - building.upgrade;
}

void putToWork(Building& building) {
    if (building.isSapling) return;
    building.rt.residential = upgraded(building, building->residential);
    building.rt.jobs = upgraded(building, building->jobs);
    building.rt.happiness = happinessAtWork(building);
    building.rt.price = buildingValue(building);
}

} // namespace

void clearAir(Survey& survey) {
    rebuildTransportationStats(survey.city);
    for (const TilePos at : survey.area) survey.city.map.editTileStats(at).air = {};
}

void spreadPollution(Survey& survey) {
    CityMap& map = survey.city.map;
    for (const TilePos at : survey.area) {
        Tile& tile = map.edit(at);
        if (Building& building = tile.building) {
            building.rt.pollution = emittedPollution(building);
            if (building.rt.pollution != 0)
                spread(map, at, {building.rt.pollution, building.size(), !building.isTree()});
        }
        if (tile.isWater) spread(map, at, waterSource);
        if (tile.isRoad()) spread(map, at, isHighway(tile.indexRoad()) ? highwaySource : roadSource);
        if (tile.isRailway()) spread(map, at, railwaySource);
        if (tile.isSubway()) spread(map, at, subwaySource);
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
    survey.forEachBuilding([&](TilePos at, Building& building) {
        if (building.isPadlock()) return;

        building.pollutionFactor = pollutionFactorAt(survey.city.map, at, building.size());
        double& pollution = building.rt.pollution;
        pollution = std::floor(pollution < 0 ? pollution : pollution - pollution * building.pollutionFactor);
    });
}

void putBuildingsToWork(Survey& survey) {
    CityTotals& totals = survey.city.gameStats.totals;
    totals.buildingsWithoutRoads = 0;
    totals.buildingsWithoutRailway = 0;
    std::vector<std::string_view> unserved;
    survey.forEachBuilding([&](TilePos, Building& building) {
        building.canYield = !firstUnmetNeed(building);
        if (building.canYield) {
            putToWork(building);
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
