/// What the city makes, uses, sells and buys of a resource, and the limits of a new deal.
#pragma once

#include "city/state/game_stats.hpp"

#include <optional>

namespace bm::stats {

struct TradeShare {
    double amount = 0;
    int percent = 0;
};

struct TradeRow {
    double total = 0;
    // Each is absent when there is nothing to show. Selling and buying are held to their limits.
    std::optional<TradeShare> buying; ///< as a share of what is used; the others, of the total
    std::optional<TradeShare> used;
    std::optional<TradeShare> selling;
    std::optional<TradeShare> available; ///< without what is bought
    bool isShort = false;

    double surplus = 0; ///< negative when more is used than made
    double sellingMax = 0;
    double buyingMax = 0;
};

TradeRow tradeRowOf(const GameStats& gameStats, Resource resource);

/// The money that the next settlement will move.
struct TradeProceeds {
    double income = 0;
    double cost = 0;
};

TradeProceeds tradeProceeds(const GameStats& gameStats);

} // namespace bm::stats
