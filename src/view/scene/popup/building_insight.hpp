/// What the advanced mode adds to a building's pop-up: six bars, and the spread of its pollution on the ground.
#pragma once

#include "base/tile_pos.hpp"

namespace bm {

struct SceneContext;

/// It goes with the `MapControls` that are open.
void addBuildingInsight(SceneContext& scene, TilePos anchor);

} // namespace bm
