/// Power, water, food and trash: who makes them, who gets them, and what is left to trade.
#include "base/log.hpp"
#include "city/catalogue/products.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/simulation/building_search.hpp"
#include "city/simulation/needs.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/simulation/recalculation_steps.hpp"
#include "city/simulation/trade_settlement.hpp"
#include "city/world/surroundings.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace bm {
namespace {

using Balances = EnumArray<Resource, ResourceBalance>;

/// The console is told of the first that applies.
constexpr std::pair<Need, std::string_view> complaints[] = {
    {Need::Road, "has no road"},        {Need::Railway, "has no railway"}, {Need::Power, "has no power"},
    {Need::FreshWater, "has no water"}, {Need::Water, "has no water"},     {Need::Trash, "has no trash"},
    {Need::Food, "has no food"},
};

void findAccess(const CityMap& map, TilePos at, Building& building) {
    const int size = building->size;
    if (building->needsRoad) building.hasRoad = isNextToTransport(map, at, size);
    if (building->needsRailway) building.hasRailway = isNextToRailway(map, at, size, RailTrack::Platform);
    if (building->nextToWater) building.hasShore = isNextToWater(map, at, size);
    if (building->onWater) building.isOnWater = isOnWater(map, at, size);
    if (building->onRoad) building.isOnRoad = map[at].isRoad();
}

/// A producer needs no supplies of its own to work.
std::optional<Resource> productOf(const Building& building) {
    if (lacksRoadAccess(building) || lacksShore(building)) return std::nullopt;

    return firstProduct(*building.spec);
}

void setTradeAside(ResourceBalance& balance, Trade& trade) {
    trade.selling = std::min(trade.selling, balance.remaining);
    balance.remaining = balance.remaining - trade.selling + trade.buying;
}

/// First come, first served; the city sells less sooner than leave a building without.
bool drawSupply(ResourceBalance& balance, Trade& trade, double demand) {
    const double shortfall = demand - balance.remaining;
    const bool isSupplied = shortfall <= 0 || shortfall <= trade.selling;
    if (isSupplied && shortfall > 0) {
        trade.selling -= shortfall;
        balance.remaining += shortfall;
    }
    balance.required += demand;
    balance.remaining -= demand;
    return isSupplied;
}

void supply(Balances& balances, EnumArray<Resource, Trade>& trade, Building& building) {
    for (const Resource resource : allResources) {
        const double flow = resourceFlow(building, resource);
        const bool isStranded = resource == Resource::Water && lacks(building, Need::FreshWater);
        if (flow < 0) {
            building.has[resource] = !isStranded && drawSupply(balances[resource], trade[resource], -flow);
        }
    }
}

void limitTrade(ResourceBalance& balance, Trade& trade) {
    trade.selling = std::min(trade.selling, balance.produced - balance.required);
    if (balance.remaining < 0) {
        trade.selling += balance.remaining;
        balance.remaining = 0;
    }
    trade.selling = std::max(trade.selling, 0.0);
    trade.buying = std::max(std::min(trade.buying, purchaseLimit * balance.required), 0.0);
}

std::optional<std::string_view> complaintOf(const Building& building) {
    for (const auto& [need, complaint] : complaints) {
        if (lacks(building, need)) return need == Need::Road && !lacksRoadAccess(building) ? "invalid road" : complaint;
    }
    return std::nullopt;
}

} // namespace

void findAccessAndProduction(Survey& survey) {
    survey.advisorWarning = false;
    survey.produced = {};
    survey.forEachBuilding([&](TilePos at, Building& building) {
        findAccess(survey.city.map, at, building);
        if (const auto product = productOf(building)) survey.produced[*product] += resourceFlow(building, *product);
    });
}

void surveyBuildings(Survey& survey) {
    countBuildings(survey.city.map);
    // A station may have lost or gained its road, and any large building evens out the coverage under it.
    rebuildTileStats(survey.city);
}

void supplyConsumers(Survey& survey) {
    GameStats& gameStats = survey.city.gameStats;
    Balances balances;
    for (const Resource resource : allResources) {
        const double produced = survey.produced[resource];
        balances[resource] = {.produced = produced, .remaining = produced};
        if (survey.isOwnCity()) setTradeAside(balances[resource], gameStats.trade[resource]);
    }

    std::vector<std::string> warnings;
    survey.forEachBuilding([&](TilePos at, Building& building) {
        if (survey.isOwnCity()) {
            supply(balances, gameStats.trade, building);
        } else {
            building.has.fill(true); // Nothing is known of another player's trade.
            building.hasShore = true;
        }
        if (const auto complaint = complaintOf(building)) {
            warnings.push_back(fmt::format("{},{}  {} {}", at.x, at.y, building->displayName, *complaint));
        }
    });

    gameStats.totals.buildingsWithWarnings = static_cast<int>(warnings.size());
    if (!warnings.empty()) {
        survey.advisorWarning = true;
        logLine("{}", fmt::join(warnings, "\n"));
    }

    if (survey.isOwnCity()) {
        for (const Resource resource : allResources) limitTrade(balances[resource], gameStats.trade[resource]);
    }
    gameStats.totals.resources = balances;
}

} // namespace bm
