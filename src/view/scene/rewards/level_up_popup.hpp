/// Announces a new level, its reward and the buildings that it unlocks.
#pragma once

namespace bm {

struct LevelReward;
struct SceneContext;

/// The reward has been paid already.
void showLevelUpReward(SceneContext& scene, const LevelReward& reward);

} // namespace bm
