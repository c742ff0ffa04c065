/// Putting out the fires of a city that is being visited.
#pragma once

#include "city/world/income.hpp"

namespace bm {

/// Returns what the player has been paid for it: money, or gold for every fifth fire of the day.
Income extinguishFire(City& city, TilePos anchor);

} // namespace bm
