#include "city/actions/exchange.hpp"

#include "city/world/city.hpp"
#include "city/world/income.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr std::int64_t stockExchangeRate = 1'000'000;

} // namespace

ExchangeQuote ExchangeOffer::quote(std::int64_t gold) const {
    const std::int64_t amount = std::clamp<std::int64_t>(gold, 0, mostGold);
    return {receives, amount, amount * rate};
}

ExchangeOffer exchangeOffer(const City& city, Currency receives) {
    const Wallet& wallet = city.gameStats.wallet;
    ExchangeOffer offer{.receives = receives,
                        .rate = stockExchangeRate,
                        .lacksLevel = city.gameStats.progress.level < levelForBuyingGold,
                        .lacksStockExchange = city.map.buildingsPlaced[city.catalogue.at(stockExchangeName)] == 0};
    if (receives == Currency::Money) {
        return {.rate = offer.isLocked() ? moneyPerGold : stockExchangeRate, .mostGold = wallet.getGold()};
    }
    if (!offer.isLocked()) offer.mostGold = wallet.getMoney() / stockExchangeRate;
    return offer;
}

std::int64_t shortfall(const GameStats& gameStats, const ExchangeQuote& quote) {
    const Wallet& wallet = gameStats.wallet;
    const bool givesGold = quote.receives == Currency::Money;
    return std::max<std::int64_t>(givesGold ? quote.gold - wallet.getGold() : quote.money - wallet.getMoney(), 0);
}

bool applyExchange(GameStats& gameStats, const ExchangeQuote& quote) {
    if (shortfall(gameStats, quote) > 0) return false;

    const bool givesGold = quote.receives == Currency::Money;
    gameStats.wallet.add(Currency::Gold, givesGold ? -quote.gold : quote.gold);
    gameStats.wallet.add(Currency::Money, givesGold ? quote.money : -quote.money);

    Counters& counters = gameStats.counters;
    ++counters.otherDeeds;
    if (givesGold) {
        counters.totalGoldSpent += quote.gold;
        counters.goldExchangedForMoney += quote.gold;
    } else {
        counters.totalMoneySpent += quote.money;
        counters.moneyExchangedForGold += quote.money;
    }
    return true;
}

} // namespace bm
