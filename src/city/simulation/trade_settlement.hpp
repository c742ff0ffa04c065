/// Turns the resources that the player sells and buys into money.
#pragma once

#include <cstdint>

namespace bm {

struct City;

inline constexpr int secondsBetweenTrades = 300;
/// The player may buy this many times what the city uses.
inline constexpr double purchaseLimit = 1.5;

struct Settlement {
    std::int64_t sold = 0; ///< Money.
    std::int64_t purchased = 0;
    bool hasFailedPurchase = false; ///< It has been stopped for good, so the supply must be recalculated.
};

/// Sales come first, so that they can pay for the purchases.
Settlement settleTrades(City& city);

} // namespace bm
