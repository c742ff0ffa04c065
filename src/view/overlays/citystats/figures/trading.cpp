#include "view/overlays/citystats/figures/trading.hpp"

#include "base/numbers.hpp"
#include "city/simulation/trade_settlement.hpp"

#include <cmath>

namespace bm::stats {
namespace {

/// Any amount is all of nothing.
std::optional<TradeShare> shareOf(double amount, double whole, int mostPercent = 100) {
    if (amount <= 0) return std::nullopt;
    return TradeShare{amount, mclamp(roundToInt(divideOr(amount, whole, 1) * 100), 0, mostPercent)};
}

} // namespace

TradeRow tradeRowOf(const GameStats& gameStats, Resource resource) {
    const Trade& trade = gameStats.trade[resource];
    const double total = gameStats.totals.resources[resource].produced;
    const double used = gameStats.totals.resources[resource].required;
    const double surplus = total - used;
    const double selling = mclamp(trade.selling, 0, std::max(surplus, 0.0));
    const double buying = std::min(trade.buying, used * purchaseLimit);

    TradeRow row{.total = total,
                 .buying = shareOf(buying, used, roundToInt(purchaseLimit * 100)),
                 .used = shareOf(used, total),
                 .selling = shareOf(selling, total),
                 .isShort = surplus + buying - selling < 0,
                 .surplus = surplus,
                 .sellingMax = std::max(std::ceil(surplus), 0.0),
                 .buyingMax = std::ceil(used * purchaseLimit)};

    const int percentLeft = 100 - row.used.value_or(TradeShare{}).percent - row.selling.value_or(TradeShare{}).percent;
    if (total > 0 && percentLeft > 0) row.available = TradeShare{surplus - trade.selling, percentLeft};
    return row;
}

TradeProceeds tradeProceeds(const GameStats& gameStats) {
    TradeProceeds proceeds;
    for (const Resource resource : allResources) {
        proceeds.income += gameStats.trade[resource].selling * sellPrice(resource);
        proceeds.cost += gameStats.trade[resource].buying * sellPrice(resource);
    }
    return proceeds;
}

} // namespace bm::stats
