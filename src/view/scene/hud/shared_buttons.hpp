/// The ways to the leaderboard and the city map, which the bottom bar and the visiting bar both offer.
#pragma once

namespace bm {

struct SceneCities;

// Neither does anything during the tutorial.
void openLeaderboard(SceneCities& scene);
void openCityMap(SceneCities& scene);

} // namespace bm
