#include "view/scene/hud/tutorial_tasks.hpp"

#include "city/catalogue/tutorial_steps.hpp"
#include "city/state/progress.hpp"
#include "view/scene/hud/bottom_bar.hpp"

namespace bm {

int lastTutorialStep() {
    return static_cast<int>(tutorialSteps().size());
}

bool isTutorialTask(int step) {
    return step % stepsPerTask == 0 && step < lastTutorialStep();
}

HudButton buttonForTask(int step) {
    return step == transportTask ? HudButton::AddTransport : HudButton::AddBuilding;
}

bool tutorialAllows(const Tutorial& tutorial, HudButton button) {
    return !tutorial.firstLoad || (isTutorialTask(tutorial.step) && buttonForTask(tutorial.step) == button);
}

} // namespace bm
