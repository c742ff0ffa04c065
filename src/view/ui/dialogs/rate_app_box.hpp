/// Asks the player to rate the game, or else to say what could be better.
#pragma once

#include "engine/system/scope.hpp"

#include <functional>

namespace bm {

struct Ui;

/// What the box needs done by others. Any may be empty.
struct RateAppActions {
    std::function<void()> resetTouch;
    std::function<void()> saveData;
    std::function<void()> showSupportPage;
    std::function<void()> showReviewPrompt;
};

/// Notes the answer in `gameStats.account`.
void rateAppBox(Ui& ui, Owner owner, RateAppActions actions);

} // namespace bm
