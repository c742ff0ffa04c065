#include "city/simulation/trade_settlement.hpp"

#include "base/numbers.hpp"
#include "city/simulation/achievement_evaluation.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

constexpr std::array tradeOrder{Resource::Power, Resource::Water, Resource::Trash, Resource::Food};

void sell(GameStats& gameStats, Settlement& settlement) {
    double total = 0;
    for (const Resource resource : tradeOrder) {
        Trade& trade = gameStats.trade[resource];
        if (trade.selling <= 0) continue;

        const double proceeds = trade.selling * sellPrice(resource);
        trade.totalSold += trade.selling;
        gameStats.wallet.add(Currency::Money, floorToInt64(proceeds));
        total += proceeds;
    }
    settlement.sold = floorToInt64(total);
    gameStats.counters.byType[BuildingType::Utilities].valueCollected += total;
}

void buy(GameStats& gameStats, Settlement& settlement) {
    double total = 0;
    for (const Resource resource : tradeOrder) {
        Trade& trade = gameStats.trade[resource];
        if (trade.buying <= 0) continue;

        const double cost = trade.buying * sellPrice(resource);
        const bool isAffordable = cost <= static_cast<double>(gameStats.wallet.getMoney());
        if (!isAffordable) {
            trade.buying = 0;
            settlement.hasFailedPurchase = true;
            continue;
        }
        trade.totalPurchased += trade.buying;
        gameStats.wallet.add(Currency::Money, floorToInt64(-cost)); // A fraction costs a whole.
        total += cost;
    }
    settlement.purchased = floorToInt64(total);
    gameStats.counters.byType[BuildingType::Utilities].spent += static_cast<double>(settlement.purchased);
    gameStats.counters.totalMoneySpent += settlement.purchased;
}

} // namespace

Settlement settleTrades(City& city) {
    Settlement settlement;
    sell(city.gameStats, settlement);
    if (settlement.sold > 0) recalculateAchievements(city);
    buy(city.gameStats, settlement);
    city.gameStats.history.today(Series::Income) += static_cast<double>(settlement.sold - settlement.purchased);
    return settlement;
}

} // namespace bm
