/// Which steps of the tutorial are tasks, and which of the HUD's buttons each asks for.
#pragma once

namespace bm {

enum class HudButton;
struct Tutorial;

/// Every third step is a task.
inline constexpr int stepsPerTask = 3;
inline constexpr int firstBuildingTask = 3;
inline constexpr int transportTask = 9;

int lastTutorialStep();
bool isTutorialTask(int step);
HudButton buttonForTask(int step);

/// During the tutorial, only the button that the task on show asks for may be used.
bool tutorialAllows(const Tutorial& tutorial, HudButton button);

} // namespace bm
