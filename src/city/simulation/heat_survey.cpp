#include "city/simulation/heat_survey.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/catalogue/kernels.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/world/city_map.hpp"
#include "city/world/income.hpp"

#include <algorithm>

namespace bm {
namespace {

using enum HeatTopic;

// What a tile of water does for its neighbours.
constexpr double waterLandValue = 2000;
constexpr double waterHappiness = 40;

/// A large building shows the mean of its footprint for these, and its anchor's figure for the others.
constexpr bool isAveraged(HeatTopic topic) {
    return topic <= Education;
}

/// So that a few giants do not wash out the rest of the city.
constexpr std::pair<HeatTopic, double> scaleCaps[] = {
    {Happiness, 20'000}, {Residents, 10'000}, {Employment, 10'000}, {LandValue, 1e9}, {Income, 500'000},
};

constexpr std::pair<HeatTopic, std::string_view> loggedScales[] = {
    {Ecology, "ecology"},          {Happiness, "happiness"}, {LandValue, "value"},
    {Residents, "maxResidential"}, {Employment, "maxJobs"},  {Income, "maxMoney"},
};

constexpr HeatTopic topicFor(CityService service) {
    return static_cast<HeatTopic>(static_cast<int>(Police) + static_cast<int>(service));
}

constexpr HeatTopic topicFor(Resource resource) {
    return static_cast<HeatTopic>(static_cast<int>(Power) + static_cast<int>(resource));
}

bool hasPeople(const Building& building) {
    return building.rt.residential > 0 || building.rt.jobs > 0;
}

bool wantsService(const Building& building, CityService service) {
    if (!feelsSurroundings(building) || !building.canYield || building->onWater) return false;
    if (service == CityService::Education) {
        return building->type == BuildingType::Residential || building->type == BuildingType::Arcologies;
    }
    return building->type != BuildingType::Decorations && hasPeople(building);
}

/// For a tile on which the topic has something to say.
bool deservesBar(const Building& building, HeatTopic topic) {
    switch (topic) {
    case Residents: return building.rt.residential > 0;
    case Employment: return building.rt.jobs > 0;
    case Income: return building.hasYield();
    case Upgrades: return true;
    default: return hasPeople(building);
    }
}

/// A map from another player may hold a building that hangs over the edge.
TileRect footprintOnMap(const CityMap& map, TilePos anchor) {
    return footprint(anchor, map[anchor].building.size()).clippedTo(mapTiles);
}

} // namespace

std::optional<CityService> serviceOf(HeatTopic topic) {
    for (const CityService service : basicServices) {
        if (topicFor(service) == topic) return service;
    }
    return std::nullopt;
}

HeatSurvey::HeatSurvey(const CityMap& map) : map_(map) {
    for (const TilePos at : mapTiles) {
        takeOwnFigures(at);
        spreadFigures(at);
    }
    for (const TilePos at : mapTiles) {
        const Building& building = map[at].building;
        if (building.isBuilt() && building.size() > 1) levelFootprint(at);
    }
    findScales();
    for (const auto& [topic, label] : loggedScales) logLine("  {}\t{}", label, highest_[topic]);
}

void HeatSurvey::takeOwnFigures(TilePos at) {
    const TileStats& stats = map_.getTileStats(at);
    const Building& building = map_[at].building;
    Figures& figures = figures_[at];

    figures[Pollution] = mclamp(stats.air.pollution, -5000.0, 400.0);
    for (const CityService service : basicServices) figures[topicFor(service)] = mclamp(stats.coverage[service], 0, 1);
    if (!building) return;
    figures[Upgrades] = building.upgrade;
    for (const Resource resource : allResources) figures[topicFor(resource)] = building.rt.resources[resource];
}

void HeatSurvey::spreadFigures(TilePos at) {
    if (const Building& building = map_[at].building) {
        const int size = building.size();
        const double earnings =
            static_cast<double>(building->yieldGold > 0 ? building->yieldGold * moneyPerGold : building->yield);
        spread(HeatTopic::Happiness, building.rt.happiness, at, size);
        spread(HeatTopic::LandValue, building.rt.price, at, size);
        spread(HeatTopic::Residents, building.rt.residential, at, size);
        spread(HeatTopic::Employment, building.rt.jobs, at, size);
        spread(HeatTopic::Income, earnings, at, size);
    } else if (map_[at].isWater) {
        spread(HeatTopic::LandValue, waterLandValue, at, 1);
        spread(HeatTopic::Happiness, waterHappiness, at, 1);
    }
}

void HeatSurvey::spread(HeatTopic topic, double amount, TilePos anchor, int size) {
    if (amount == 0) return;
    for (const TilePos at : footprint(anchor, size).grownBy(radiationMargin).clippedTo(mapTiles)) {
        figures_[at][topic] += radiation(size, at.x - anchor.x, at.y - anchor.y) * amount;
    }
}

void HeatSurvey::levelFootprint(TilePos anchor) {
    const TileRect tiles = footprintOnMap(map_, anchor);
    Figures shared = figures_[anchor];
    for (const HeatTopic topic : enumValues<HeatTopic>()) {
        if (!isAveraged(topic)) continue;
        double sum = 0;
        for (const TilePos at : tiles) sum += figures_[at][topic];
        shared[topic] = sum / (tiles.width() * tiles.height());
    }
    for (const TilePos at : tiles) figures_[at] = shared;
}

void HeatSurvey::findScales() {
    for (const Figures& figures : figures_) {
        for (const HeatTopic topic : enumValues<HeatTopic>()) {
            highest_[topic] = std::max(highest_[topic], figures[topic]);
            lowest_[topic] = std::min(lowest_[topic], figures[topic]);
        }
    }
    highest_[Ecology] = std::max(highest_[Pollution], -lowest_[Pollution]);
    highest_[Upgrades] = maxUpgrade;
    for (const CityService service : basicServices) highest_[topicFor(service)] = 1;
    for (const auto& [topic, cap] : scaleCaps) highest_[topic] = std::min(highest_[topic], cap);

    // A city with hardly a fault is not painted red for the little that there is.
    if (highest_[Pollution] < 10) highest_[Pollution] = 100;
    if (lowest_[Happiness] > -100) lowest_[Happiness] = 0;
}

HeatReading HeatSurvey::readTile(HeatTopic topic, TilePos at) const {
    const Building& building = map_[at].building;
    const double figure = topic == Ecology ? -figures_[at][Pollution] : figures_[at][topic];
    const auto reading = [&](double share, bool isBad) {
        return HeatReading{.value = mclamp(share, -1, 1), .isBad = isBad, .addBar = deservesBar(building, topic)};
    };

    if (figure > 0) {
        const double share = divideOr(figure, highest_[topic]);
        return topic == Pollution ? reading(-share, true) : reading(share, false);
    }
    if (topic == Happiness && figure < -1 && lowest_[topic] != 0) return reading(-figure / lowest_[topic], true);
    if (topic >= Power && figure < 0) return reading(divideOr(figure, lowest_[topic]), true);
    return {.addBar = hasPeople(building)};
}

Grid<HeatReading> HeatSurvey::read(HeatTopic topic) const {
    const std::optional<CityService> service = serviceOf(topic);
    Grid<HeatReading> readings;
    for (const TilePos at : mapTiles) {
        readings[at] = readTile(topic, at);
        // An anchor is the last of its footprint to be reached, so this marking stands.
        if (service && readings[at].value == 0 && wantsService(map_[at].building, *service)) {
            for (const TilePos covered : footprintOnMap(map_, at)) readings[covered] = {.value = -1, .isBad = true};
        }
    }
    return readings;
}

} // namespace bm
