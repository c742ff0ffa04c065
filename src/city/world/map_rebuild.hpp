/// The passes that work out who owns and what covers each tile, and the clearing of the map before another is built.
#pragma once

#include "base/tile_pos.hpp"

namespace bm {

struct City;

/// Drops the map on show, with its move cache and all work in its scope. What is left is bare land, locked as
/// `unlockedAreas` says. Fill it with `map.edit`, run the rebuilds, then tell `listener->mapBuilt()`.
void clearMap(City& city);

/// Sets every tile's `isLocked` from the areas that the player owns.
void rebuildIsTileLocked(City& city);

/// Marks every building's footprint in the tile statistics. Run it after buildings have come, gone or moved.
void rebuildBuildings(City& city);

/// The order in which things on the map are drawn: the larger key is in front.
double depthKey(TilePos anchor, int size);

} // namespace bm
