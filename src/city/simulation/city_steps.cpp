/// The figures of the city as a whole: its totals, its income multiplier and its ranking.
#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/simulation/city_rates.hpp"
#include "city/simulation/demand.hpp"
#include "city/simulation/recalculation_steps.hpp"

#include <cmath>

namespace bm {
namespace {

/// A city's faults weigh nothing at level 1, and fully after this many more.
constexpr int levelsOfGrace = 50;
constexpr double worstHappinessRatio = 0.5;

constexpr std::pair<BuildingType, Series> jobSeries[] = {
    {BuildingType::Commercial, Series::Commercial}, {BuildingType::Industrial, Series::Industrial},
    {BuildingType::Community, Series::Community},   {BuildingType::Transport, Series::Transport},
    {BuildingType::Sports, Series::Sports},         {BuildingType::Utilities, Series::Utilities},
};

struct Sums {
    double residents = 0;
    EnumArray<BuildingType, double> jobs{};
    double pollution = 0;
    double ecology = 0;
    double happiness = 0;
    double value = 0;
};

BuildingType sectorOf(const BuildingSpec& spec) {
    if (spec.type != BuildingType::Arcologies) return spec.type;
    return spec.employment == Employment::Commercial ? BuildingType::Commercial : BuildingType::Industrial;
}

void addPeople(Sums& sums, const Building& building) {
    sums.residents += std::max(building.rt.residential, 0.0);
    sums.jobs[sectorOf(*building.spec)] += std::max(building.rt.jobs, 0.0);
}

/// With what the ground under it adds.
void addSite(Sums& sums, const Tile& tile) {
    if (tile.isWater) sums.ecology += waterEcology;
    if (tile.isRoad()) sums.pollution += roadPollution;
    if (tile.isRailway()) sums.ecology += trackEcology;
    if (tile.isSubway()) sums.ecology += trackEcology;

    const RuntimeFigures& figures = tile.building.rt;
    sums.happiness += figures.happiness;
    sums.value += figures.price;
    (figures.pollution < 0 ? sums.ecology : sums.pollution) += std::abs(figures.pollution);
}

void writeTotals(CityTotals& totals, const Sums& sums) {
    using enum BuildingType;
    totals.residential = floorToInt64(sums.residents);
    totals.commercial = floorToInt64(sums.jobs[Commercial] + sums.jobs[Community] + sums.jobs[Sports]);
    totals.industrial = floorToInt64(sums.jobs[Industrial] + sums.jobs[Transport] + sums.jobs[Utilities]);
    for (const auto& [type, series] : jobSeries) totals.jobs[type] = floorToInt64(sums.jobs[type]);
    totals.pollution = floorToInt64(sums.pollution);
    totals.ecology = floorToInt64(sums.ecology);
    totals.netWorth = floorToInt64(sums.value);
}

void writeHistory(History& history, const CityTotals& totals, double happiness) {
    const auto write = [&](Series series, std::int64_t figure) { history.today(series) = static_cast<double>(figure); };
    write(Series::Residential, totals.residential);
    for (const auto& [type, series] : jobSeries) write(series, totals.jobs[type]);
    write(Series::NetWorth, totals.netWorth);
    write(Series::Ecology, totals.ecology);
    write(Series::Pollution, totals.pollution);
    write(Series::Balance, totals.balance());
    history.today(Series::Happiness) = happiness;
    history.today(Series::Income); // Its graph starts with the others, before anything has been earned.
}

bool isTooPolluted(const CityTotals& totals) {
    if (totals.ecology == 0) return totals.pollution != 0;
    return static_cast<double>(totals.pollution) / static_cast<double>(totals.ecology) > worryingPollutionRatio;
}

double easedForBeginners(double factor, int level) {
    return factor < 1 && level <= levelsOfGrace ? 1 - (1 - factor) * (level - 1) / levelsOfGrace : factor;
}

/// What covers the unlocked land, in tiles.
struct CoveredLand {
    double transport = 0;
    double built = 0;
    double trees = 0;
    double decorations = 0;
};

CoveredLand measureCoveredLand(const CityMap& map) {
    CoveredLand covered;
    for (const TilePos at : mapTiles) {
        if (map.isTileLocked(at)) continue;

        const Tile& tile = map[at];
        if (tile.isRoad() || tile.isPath() || tile.isRailway()) ++covered.transport;
        if (!tile.building) continue;

        const int area = tile.building->size * tile.building->size;
        covered.built += area;
        if (tile.building->isTree()) covered.trees += area;
        if (tile.building->isDecoration()) covered.decorations += area;
    }
    return covered;
}

/// The kinds, other than trees, of which there are more copies than `above` but no more than `upTo`.
std::int64_t countRepeatedKinds(const City& city, int above, int upTo) {
    std::int64_t count = 0;
    for (const BuildingSpec& kind : city.catalogue.buildings()) {
        const int copies = city.map.buildingsPlaced[kind];
        if (copies <= above || copies > upTo || kind.isTree()) continue;
        logLine("{}\t{}", above, kind.name);
        ++count;
    }
    return count;
}

} // namespace

void addUpTotals(Survey& survey) {
    Sums sums;
    survey.forEachBuilding([&](TilePos at, const Building& building) {
        if (feelsSurroundings(building)) addPeople(sums, building);
        if (building.isBuilt()) addSite(sums, survey.city.map[at]);
    });
    survey.residents = sums.residents;
    survey.happiness = std::floor(sums.happiness);
    if (!survey.isOwnCity()) return;

    CityTotals& totals = survey.city.gameStats.totals;
    writeTotals(totals, sums);
    writeHistory(survey.city.gameStats.history, totals, survey.happiness);
    const double imbalance =
        imbalancePercent(static_cast<double>(totals.residential), static_cast<double>(totals.totalJobs()));
    survey.advisorWarning |= isTooPolluted(totals) || imbalance > worryingImbalancePercent;
}

void setIncomeMultiplier(Survey& survey) {
    if (!survey.isOwnCity()) return;

    GameStats& gameStats = survey.city.gameStats;
    CityTotals& totals = gameStats.totals;
    const int level = gameStats.progress.level;

    double employment = 0;
    double happiness = survey.happiness;
    if (totals.residential != 0) {
        const double balancedPercent =
            100 - std::floor(imbalancePercent(survey.residents, static_cast<double>(totals.totalJobs())));
        happiness = happiness * balancedPercent / 100;
        employment = easedForBeginners(balancedPercent / 100, level);
    }
    totals.happiness = happiness;

    const double sinceStart = divideOr(happiness, totals.startHappiness, 1);
    totals.happinessRatio = easedForBeginners(mclamp(sinceStart, worstHappinessRatio, bestFactor), level);
    totals.incomeMultiplier = mclamp(employment * totals.happinessRatio, 0, bestFactor);
    gameStats.history.today(Series::HappinessRatio) = totals.happinessRatio;
    survey.advisorWarning |= totals.happinessRatio < worryingFactor || totals.incomeMultiplier < worryingFactor;
}

void rankCity(Survey& survey) {
    const City& city = survey.city;
    CityTotals& totals = survey.city.gameStats.totals;
    logLine("  balance = {}", totals.balance());
    if (!survey.isOwnCity()) return;

    constexpr int tilesInArea = UnlockedAreas::tilesPerArea * UnlockedAreas::tilesPerArea;
    const double ownedTiles =
        tilesInArea * (UnlockedAreas::startAreas + city.gameStats.progress.unlockedAreas.countBought());
    const auto percent = [](double part, double whole) { return floorToInt64(divideOr(part, whole) * 100); };
    const CoveredLand covered = measureCoveredLand(city.map);
    totals.ranking = {percent(covered.transport, covered.built), percent(covered.trees, ownedTiles),
                      percent(covered.decorations, ownedTiles),  countRepeatedKinds(city, 200, 500),
                      countRepeatedKinds(city, 500, 1000),       countRepeatedKinds(city, 1000, maxTilesX * maxTilesY)};
}

} // namespace bm
