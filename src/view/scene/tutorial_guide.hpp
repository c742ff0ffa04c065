/// Leads a new player through the first buildings: explanations take turns with tasks that are done with the real HUD.
#pragma once

#include "engine/display/group.hpp"

#include <string_view>

namespace bm {

enum class HudButton;
struct SceneContext;

class TutorialGuide {
public:
    explicit TutorialGuide(SceneContext& scene) : scene_(scene) {}

    /// Shows the step `gameStats.tutorial.step`, now or after a delay. Does nothing once the tutorial is over.
    void showTutorialStep(double delayMs = 0);
    /// A task is done: moves on a step, and shows that after the delay. Does nothing once the tutorial is over.
    void completeTask(double delayMs);
    /// The player has set about the task on show, so its pointer goes.
    void hideTask();
    /// The player has put something down. If the task is still to do and nothing else is begun, its pointer returns.
    void restoreTask();
    /// During the tutorial, only the button that the task on show asks for may be used.
    bool allows(HudButton button) const;

    /// Without a save or a farewell, for another city is about to take this one's place.
    void endTutorialNow();

private:
    void show();
    void showTask(int step);
    void showExplanation(int step);
    void addRenameButton(const Group& page);
    void addLinks(const Group& page);
    void addLink(const Group& page, std::string_view text, Vec2 at, std::function<void()> action);
    void next();
    void askForName();
    void finish();
    void markFinished();

    SceneContext& scene_;
    bool isTappable_ = false;
    Scope step_; ///< Owns what is pending for the step on show.
    Scope scope_;
};

} // namespace bm
