/// The carousel of eight buildings, one of which the player gets for nothing.
#pragma once

namespace bm {

struct SceneContext;

/// While no award is due it only shows the candidates and the time left.
void showBonusBuildingCarousel(SceneContext& scene);

} // namespace bm
