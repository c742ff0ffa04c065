/// The ring puzzle: a hundred levels of chain reactions, played in order. A level ends only by being won or lost.
#pragma once

#include "view/minigame/mini_game.hpp"
#include "view/minigame/rings/hint_controls.hpp"
#include "view/minigame/rings/playfield.hpp"
#include "view/minigame/rings/top_plates.hpp"
#include "view/ui/scenes/screens.hpp"

#include <optional>

namespace bm {
class CityStorage;
}

namespace bm::rings {

class RingPuzzle : public MiniGame {
public:
    RingPuzzle(const SceneSetup& setup, const screens::RingPuzzle& request, CityStorage& storage, const Files& files);

    void enterScene() override;
    /// Lets the player go back to any level that is open.
    void showLevelSelect();

private:
    void start(int level);
    void showLevelBanner(int moves) const;
    void onRingTapped(Cell cell);
    void enterFrame();
    void showHint();
    void won();
    void lost();
    void recordWin();
    void addBurst();

    CityStorage& storage_;
    const Files& files_;
    const Hints hints_;
    int level_;
    bool isRunning_ = false;
    /// A hint is paid for when its level is won, which may take several tries.
    bool isHintUsed_ = false;

    Shape shade_;
    Group boardLayer_;
    Group effectsLayer_; ///< the banner and the fireworks
    TopPlates plates_;
    HintControls hintControls_;
    std::optional<Playfield> playfield_;
    Scope levelScope_;
};

} // namespace bm::rings
