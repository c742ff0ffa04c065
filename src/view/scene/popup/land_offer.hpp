/// The offer of a square of locked land: its outline on the map, its price, and the ways to get it.
#pragma once

#include "city/actions/land_expansion.hpp"

namespace bm {

struct SceneContext;

/// It lives in the `MapControls`, and goes when they are closed or replaced. There is none during the tutorial.
void offerLandExpansion(SceneContext& scene, LandArea area);

} // namespace bm
