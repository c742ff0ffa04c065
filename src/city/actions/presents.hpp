/// The present that lies somewhere in the city on the twelve days from 25 December.
#pragma once

#include "base/tile_pos.hpp"

#include <cstdint>
#include <optional>

namespace bm {

class Clock;
struct City;

/// By the device's calendar, but not by its clock.
bool isPresentSeason(const Clock& clock, std::int64_t gameTime);

/// A bare tile of the player's own land. Nothing if a thousand tries find none.
std::optional<TilePos> findPlaceForPresent(City& city);

/// Pays for the present, and returns the gold that was in it.
int openPresent(City& city);

} // namespace bm
