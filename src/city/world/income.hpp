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

/// In gold for a building that earns gold, else in money.
struct Yield {
    std::int64_t collectable = 0;
    std::int64_t secondsLeft = 0; ///< Until the first period is full; negative once it is.
    std::int64_t perPeriod = 0;
    int period = 0; ///< Seconds.

    bool operator==(const Yield&) const = default;
};

/// Money piles up for four periods and gold for one, whether or not the game is running.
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
