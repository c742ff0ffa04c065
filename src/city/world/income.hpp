/// The money, gold and experience that a building earns, and their collection.
#pragma once

#include "base/tile_pos.hpp"

#include <cstdint>

namespace bm {

struct Building;
struct City;
struct GameStats;

/// What a piece of gold counts for in the city's money figures.
inline constexpr std::int64_t moneyPerGold = 100'000;

/// Money piles up in a building for this many of its periods.
inline constexpr int moneyPeriodsStored = 4;
/// The share that every upgrade adds to what a building earns, and to the people in it.
inline constexpr double gainPerUpgrade = 0.2;

/// In gold for a building that earns gold, else in money.
struct Yield {
    std::int64_t collectable = 0;
    std::int64_t secondsLeft = 0; ///< Until the first period is full; negative once it is.
    std::int64_t perPeriod = 0;
    int period = 0; ///< Seconds.

    bool operator==(const Yield&) const = default;
};

/// What has piled up, whether or not the game was running. Gold does so for one period only.
Yield getCurrentYield(const GameStats& gameStats, const Building& building);

struct Income {
    std::int64_t money = 0;
    std::int64_t gold = 0;

    bool operator==(const Income&) const = default;
};

/// Pays and books what is due from the building anchored on the tile. Nothing is due in another's city, on locked
/// land, while a tool is in hand or while the building lacks something.
Income collectIncome(City& city, TilePos at);

} // namespace bm
