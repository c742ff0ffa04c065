/// The ground that the island landscapes start from.
#pragma once

#include "city/world/terrain/height_map.hpp"

namespace bm {

/// Rolling ground that is sunk everywhere outside a ragged outline.
HeightMap shapeIsland(Random&);

} // namespace bm
