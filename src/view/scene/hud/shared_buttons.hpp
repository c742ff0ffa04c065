/// What the buttons of several bars have in common.
#pragma once

#include <functional>

namespace bm {

struct SceneContext;

/// The own city is on show and idle, and no overlay has only just closed.
bool canUseButtons(const SceneContext& scene);
/// The action behind the gate of most buttons: it runs only if they can be used and the tutorial is over, and it
/// clears the map of pop-ups first.
std::function<void()> gated(SceneContext& scene, std::function<void()> action);

// Both the bottom bar and the visiting bar offer these. Neither does anything during the tutorial.
void openLeaderboard(SceneContext& scene);
void openCityMap(SceneContext& scene);

} // namespace bm
