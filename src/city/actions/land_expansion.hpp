/// Adding a square of locked land to the city.
#pragma once

#include "base/tile_pos.hpp"

#include <cstdint>

namespace bm {

struct City;
struct GameStats;

/// One of the map's squares of 5 x 5 tiles. Both numbers count from 1.
struct LandArea {
    int x = 0;
    int y = 0;

    static LandArea of(TilePos tile);
    TileRect tiles() const;
    TilePos middle() const;
    /// Where its padlock is anchored.
    TilePos padlock() const { return tiles().last; }

    bool operator==(const LandArea&) const = default;
};

struct LandQuote {
    LandArea area;
    std::int64_t price = 0;
    bool isAffordable = false; ///< When it was quoted.
};

/// The player has more than the price; exactly as much is not enough.
bool canAffordLand(const GameStats& gameStats, std::int64_t price);
/// Every area bought makes the next one dearer.
LandQuote quoteLand(const GameStats& gameStats, LandArea area);

/// Opens the area for nothing and evaluates the achievements; the caller saves.
/// False, and nothing changes, if it lies off the map or is the player's already.
bool unlockLand(City& city, LandArea area);
/// The same at the quoted price, if the player can still afford it.
bool buyLand(City& city, const LandQuote& quote);

} // namespace bm
