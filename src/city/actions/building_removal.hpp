/// Taking buildings off the map, for good or into the warehouse. Both put down the tool in hand.
#pragma once

#include "base/tile_pos.hpp"

#include <span>

namespace bm {

struct City;

/// Whether a building that the player may delete or store is anchored there. Trees count.
bool canRemove(const City& city, TilePos anchor);

/// Nothing is refunded.
void deleteBuildings(City& city, std::span<const TilePos> anchors);

/// All of them; or, if the warehouse has no room for all, none, and the tool stays in hand.
bool storeBuildings(City& city, std::span<const TilePos> anchors);

} // namespace bm
