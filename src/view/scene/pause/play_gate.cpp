#include "view/scene/pause/play_gate.hpp"

#include "city/simulation/achievement_evaluation.hpp"
#include "city/state/game_stats.hpp"
#include "view/scene/scene_core.hpp"
#include "view/ui/ui.hpp"

namespace bm {

void PlayGate::stop() {
    restart_.cancel();
    scene_.gameStats.gates.canOnFrame.set(false);
}

void PlayGate::restart() {
    restart_.cancel();
    scene_.gameStats.gates.canOnFrame.set(true);
}

void PlayGate::restartAfter(double ms) {
    restart_.cancel();
    restart_ = scene_.ui.loop.after(scope_, ms, [this] { restart(); });
}

void PlayGate::beginMiniGame() {
    scene_.gameStats.gates.minigameRunning.set(true);
}

void PlayGate::endMiniGame() {
    scene_.gameStats.gates.minigameRunning.set(false);
}

void PlayGate::blockButtons() {
    constexpr double blockMs = 250;
    buttonsBlocked_.cancel();
    buttonsBlocked_ = scene_.ui.loop.after(scope_, blockMs, [this] { recalculateAchievements(scene_.city); });
}

} // namespace bm
