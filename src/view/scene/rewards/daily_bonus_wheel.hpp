/// The wheel of twelve prizes that the player spins once a day.
#pragma once

#include "engine/display/group.hpp"

#include <string_view>
#include <vector>

namespace bm {

struct SceneContext;

/// There is no way out but to spin. Collecting the prize ends the game's day.
void showDailyBonusWheel(SceneContext& scene);

/// A stopped emitter on each of the twelve slots, that far from the hub.
std::vector<Emitter> addWheelSparkles(const Group& wheel, std::string_view effect, double radius);

} // namespace bm
