/// What the city does about the command that an overlay leaves behind.
#pragma once

#include "base/tile_pos.hpp"

#include <span>

namespace bm {

struct OverlayResult;
struct SceneContext;

/// It may open the next overlay.
void actOnResult(SceneContext& scene, const OverlayResult& result);

/// The dust, the recalculation and the save that follow once these buildings have been upgraded.
void settleUpgrades(SceneContext& scene, std::span<const TilePos> tiles);

} // namespace bm
