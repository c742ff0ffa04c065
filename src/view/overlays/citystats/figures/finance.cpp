#include "view/overlays/citystats/figures/finance.hpp"

#include "city/simulation/building_figures.hpp"
#include "city/world/income.hpp"
#include "view/overlays/citystats/figures/trading.hpp"
#include "view/overlays/shared/earnings.hpp"

namespace bm::stats {
namespace {

void addLifetimeTotals(Finance& finance, const Counters& counters) {
    for (const BuildingType type : enumValues<BuildingType>()) {
        FinanceRow& row = finance.rows[categoryOf(type)];
        row.spent += counters.byType[type].spent;
        if (type != BuildingType::Community && type != BuildingType::Decorations) {
            row.collected += counters.byType[type].valueCollected;
        }
    }
}

} // namespace

void FinanceRow::add(const FinanceRow& other) {
    number += other.number;
    jobs += other.jobs;
    value += other.value;
    incomePerHour += other.incomePerHour;
    spent += other.spent;
    collected += other.collected;
    upgrades += other.upgrades;
}

Earnings earningsOf(const GameStats& gameStats, const Building& building) {
    if (!building.canYield || !building.hasYield() || building.timeLastYield > gameStats.gameTime) return {};
    const double multiplier = gameStats.totals.incomeMultiplier;
    const double perHour = hourlyIncome(building, multiplier);
    if (building->yieldGold > 0) return {perHour, moneyPerGold};
    return {perHour, upgraded(building, static_cast<double>(building->yield)) * multiplier * moneyPeriodsStored};
}

Finance financeOf(const City& city) {
    Finance finance;
    forEachBuilding(city, [&](TilePos at, const Building& building) {
        FinanceRow& row = finance.rows[categoryOf(building->type)];
        row.value += building.rt.price;
        row.upgrades += building.upgrade;
        if (building->jobs > 0 && building.rt.jobs > 0) row.jobs += building.rt.jobs;

        const Earnings earnings = earningsOf(city.gameStats, building);
        row.incomePerHour += earnings.perHour;
        finance.offlineMaximum += earnings.offlineMaximum;

        if (building.isTree()) return;
        ++row.number;
        if (building.canYield && building.upgrade < maxUpgrade) {
            row.upgradable.push_back({.tile = at, .kind = building.spec, .band = building.upgrade});
        }
    });

    const TradeProceeds trades = tradeProceeds(city.gameStats);
    finance.rows[BuildingType::Utilities].incomePerHour += (trades.income - trades.cost) * settlementsPerHour;
    addLifetimeTotals(finance, city.gameStats.counters);
    for (const BuildingType category : categories) finance.total.add(finance.rows[category]);
    return finance;
}

} // namespace bm::stats
