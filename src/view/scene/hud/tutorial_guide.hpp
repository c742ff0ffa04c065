/// Leads a new player through the first buildings: explanations take turns with tasks that are done with the real HUD.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <string_view>

namespace bm {

enum class Tool;
struct SceneContext;

/// It watches the scene for itself: a step makes way for a tool or an overlay, and is back as soon as the city is idle.
class TutorialGuide {
public:
    explicit TutorialGuide(SceneContext& scene);

    /// Shows the step `gameStats.tutorial.step`, once the delay is over and the city idle.
    /// Does nothing once the tutorial is over.
    void showTutorialStep(double delayMs = 0);
    /// Moves on a step, and shows that after the delay.
    void completeTask(double delayMs);

private:
    void begin();
    void toolDone(Tool tool, bool wasKept);
    /// Without a save or a farewell, for another city is about to take this one's place.
    void endTutorialNow();

    void showOnceIdle();
    void show();
    void makeWayIfBusy();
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
