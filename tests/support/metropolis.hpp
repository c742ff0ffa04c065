/// A large, working city that fills the map: for benchmarks, screenshots and tests that need a bit of everything.
#pragma once

#include "base/tile_pos.hpp"

#include <cstdint>
#include <string_view>

namespace bm {

struct City;
class Clock;
class Files;

/// Places worth a look.
namespace metropolis {
inline constexpr TilePos downtown{100, 84};
inline constexpr TilePos centralPark{110, 98};
inline constexpr TilePos interchange{60, 70};
inline constexpr TilePos riverside{90, 128};
inline constexpr TilePos harbour{181, 56};
inline constexpr TilePos marina{181, 100};
inline constexpr TilePos airport{30, 170};
inline constexpr TilePos suburb{120, 165};
} // namespace metropolis

/// Replaces the map and the player's progress, and recalculates. The city is the same every time: all land is open,
/// every building has what it needs, and no reward is waiting as of `gameStats.gameTime`.
void buildMetropolis(City& city);

/// Writes it among the documents as the saved city, for a game that is yet to start. Throws when that fails.
void saveMetropolis(Files& files, const Clock& clock, std::string_view languageCode = "en");

} // namespace bm
