/// The pages of a building's card: its figures, its coverage, and what its surroundings add to its people.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct BuildingWarnings;
struct SceneContext;

/// Around the origin of `parent`. They turn by a swipe, or by the chevrons "left" and "right".
void addInfoPages(const SceneContext& scene, const Group& parent, TilePos anchor, const BuildingWarnings& warnings);

} // namespace bm
