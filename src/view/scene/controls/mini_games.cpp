#include "view/scene/controls/mini_games.hpp"

#include "city/catalogue/building_names.hpp"
#include "city/simulation/achievement_evaluation.hpp"
#include "city/world/city.hpp"
#include "view/scene/core/play_gate.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"

namespace bm {

bool holdsMiniGame(std::string_view building) {
    return building == ringPuzzleName || building == chessName;
}

void enterMiniGame(SceneContext& scene, std::string_view building) {
    Ui& ui = scene.ui;
    ui.sfx.stopMusic();
    ui.sfx.stopSounds();
    if (scene.gameStats.view.raining) scene.weather.switchOff();
    scene.playGate->beginMiniGame();

    if (building != ringPuzzleName) return ui.scenes.showOverlay(screens::Chess{});
    ui.sfx.startMiniGame();
    ui.scenes.showOverlay(screens::RingPuzzle{});
}

void exitMiniGame(SceneContext& scene) {
    scene.ui.sfx.stopMiniGame();
    scene.playGate->endMiniGame();
    scene.ui.sfx.startMusic();
    for (const Group& layer : {scene.layers.master, scene.layers.ui}) {
        layer.setAlpha(0);
        layer.fadeIn(150);
    }
    recalculateAchievements(scene.city);
}

} // namespace bm
