/// Putting a building on a tile, moving it and taking it off. None of these asks whether that is allowed, charges for
/// it or marks footprints: see `canPlace` and `rebuildBuildings`.
#pragma once

#include "base/tile_pos.hpp"

namespace bm {

struct BuildingSpec;
struct City;

/// Anchors a new building on the tile. It starts its clock now, and counts as supplied until it is recalculated.
void putBuilding(City& city, TilePos at, const BuildingSpec& spec, int upgrade = 0);

/// Moves the building anchored on `from`, with its level and its clock. Its statistics are left to recalculate.
void moveBuildingFrom(City& city, TilePos to, TilePos from);

/// Clears the tile's building. Where a subway station stood, the line is joined up again.
void removeBuilding(City& city, TilePos at);

/// Does nothing unless a tree is anchored on the tile.
void removeTree(City& city, TilePos at);

} // namespace bm
