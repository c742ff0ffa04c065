/// Two things that a tap on a building can do besides opening its pop-up.
#pragma once

#include "base/tile_pos.hpp"

namespace bm {

class BuildingPopup;
struct SceneCities;

/// Outlines the building in its heat-map colour; in advanced mode, some layers add its value.
void showHeatValue(SceneCities& scene, BuildingPopup& popup, TilePos anchor);

/// Puts out a building's fire, and shows the reward.
void fightFire(SceneCities& scene, TilePos anchor);

} // namespace bm
