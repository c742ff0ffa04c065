/// Two things that a tap on a building can do besides opening its pop-up.
#pragma once

#include "base/tile_pos.hpp"

namespace bm {

struct SceneContext;

/// Outlines the building in its heat-map colour; in advanced mode, some layers add its value.
void showHeatValue(SceneContext& scene, TilePos anchor);

/// Puts out a building's fire, and shows the reward.
void fightFire(SceneContext& scene, TilePos anchor);

} // namespace bm
