#include "view/scene/core/play_gate.hpp"

#include "city/simulation/achievement_evaluation.hpp"
#include "city/world/city.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

namespace bm {

PlayGate::PlayGate(SceneContext& scene) : scene_(scene) {
    Gates& gates = scene.gameStats.gates;
    auto& changed = scene.holds.changed;
    changed[Held::Play].connect(scope_, [&gates](bool isHeld, double) { gates.canOnFrame.set(!isHeld); });
    changed[Held::Income].connect(scope_, [&gates](bool isHeld, double) { gates.canCollectIncome.set(!isHeld); });
    changed[Held::Traffic].connect(scope_, [&traffic = scene.city.traffic](bool isHeld, double) {
        isHeld ? traffic->disableAllAnimations() : traffic->enableAllAnimations();
    });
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
