/// Announces a new level, its reward and the buildings that it unlocks.
#pragma once

namespace bm {

struct LevelReward;
struct SceneTools;

/// The reward has been paid already.
void showLevelUpReward(SceneTools& scene, const LevelReward& reward);

} // namespace bm
