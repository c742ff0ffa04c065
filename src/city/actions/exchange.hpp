/// Turning gold into money and, in a great city with a stock exchange, money into gold.
#pragma once

#include "city/state/currency.hpp"

#include <cstdint>

namespace bm {

struct City;
struct GameStats;

inline constexpr int levelForBuyingGold = 100;
/// An exchange of this much gold or more is asked about first.
inline constexpr int goldWorthConfirming = 50;

struct ExchangeQuote {
    Currency receives = Currency::Money;
    std::int64_t gold = 0;
    std::int64_t money = 0;

    std::int64_t received() const { return receives == Currency::Money ? money : gold; }
};

/// One direction of the exchange, as it stands for the player now. Amounts are chosen in whole gold.
struct ExchangeOffer {
    Currency receives = Currency::Money;
    std::int64_t rate = 0;     ///< money per gold
    std::int64_t mostGold = 0; ///< what the wallet allows
    bool lacksLevel = false;
    bool lacksStockExchange = false;

    bool isLocked() const { return lacksLevel || lacksStockExchange; }
    /// The amount is held to what is on offer.
    ExchangeQuote quote(std::int64_t gold) const;
};

ExchangeOffer exchangeOffer(const City& city, Currency receives);
/// How much the player lacks of what is to be given.
std::int64_t shortfall(const GameStats& gameStats, const ExchangeQuote& quote);
/// False, and nothing changes, if there is a shortfall by now.
bool applyExchange(GameStats& gameStats, const ExchangeQuote& quote);

} // namespace bm
