/// The prizes on the daily wheel, which grow with the days played.
#pragma once

#include "city/state/currency.hpp"

#include <array>
#include <cstdint>

namespace bm {

class Random;
struct GameStats;

bool isDailyBonusDue(const GameStats& gameStats);

struct Prize {
    Currency currency = Currency::Money;
    std::int64_t amount = 0;
};

struct PrizeWheel {
    static constexpr int slots = 12;

    std::array<Prize, slots> prizes; ///< Clockwise.
    int winner = 0;                  ///< Its place among them, from 0.

    const Prize& prize() const { return prizes[winner]; }
};

PrizeWheel drawPrizeWheel(int daysPlayed, Random& random);

/// `percent` of a base that is given in halves, rounded up; above 1000, to the nearest 500.
std::int64_t prizeAmount(std::int64_t baseInHalves, int percent);

void payPrize(GameStats& gameStats, const Prize& prize);

} // namespace bm
