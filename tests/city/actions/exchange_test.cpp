#include "city/actions/exchange.hpp"

#include "support/test_city.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

struct Exchanging : testing::Test, TestCity {};

TEST_F(Exchanging, TheBetterRateAndBuyingGoldNeedBothTheLevelAndAStockExchange) {
    for (const auto& [level, hasExchange] : {std::pair{99, true}, {100, false}, {100, true}}) {
        gameStats.progress.level = level;
        map.buildingsPlaced.clear();
        if (hasExchange) map.buildingsPlaced.add(catalogue.at(stockExchangeName));

        const bool isOpen = level == 100 && hasExchange;
        EXPECT_EQ(exchangeOffer(city, Currency::Money).rate, isOpen ? 1'000'000 : 100'000);
        EXPECT_FALSE(exchangeOffer(city, Currency::Money).isLocked());
        EXPECT_EQ(exchangeOffer(city, Currency::Gold).isLocked(), !isOpen);
    }

    gameStats.wallet.setMoney(2'500'000);
    const ExchangeQuote quote = exchangeOffer(city, Currency::Gold).quote(99);
    applyExchange(gameStats, quote);
    EXPECT_EQ(gameStats.wallet.getMoney(), 500'000);
    EXPECT_EQ(gameStats.wallet.getGold(), Wallet::startGold + 2);
    EXPECT_EQ(gameStats.counters.moneyExchangedForGold, 2'000'000);
    EXPECT_EQ(shortfall(gameStats, quote), 1'500'000);
    EXPECT_FALSE(applyExchange(gameStats, quote));
    EXPECT_EQ(gameStats.wallet.getGold(), Wallet::startGold + 2);
}

} // namespace
} // namespace bm
