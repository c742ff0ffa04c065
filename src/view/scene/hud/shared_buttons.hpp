/// The ways to the leaderboard and the city map, which the bottom bar and the visiting bar both offer.
#pragma once

namespace bm {

struct SceneContext;

// Neither does anything during the tutorial.
void openLeaderboard(SceneContext& scene);
void openCityMap(SceneContext& scene);

} // namespace bm
