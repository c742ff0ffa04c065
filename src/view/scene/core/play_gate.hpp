/// Says when the city runs, and keeps the HUD's buttons deaf just after an overlay.
#pragma once

#include "engine/system/scope.hpp"

namespace bm {

struct SceneContext;

class PlayGate {
public:
    explicit PlayGate(SceneContext& scene);

    /// `gates.minigameRunning` holds from the one to the other.
    void beginMiniGame();
    void endMiniGame();

    /// False for a moment after an overlay, so that the tap that closed it presses nothing beneath.
    bool buttonsReady() const { return !buttonsBlocked_.active(); }
    /// Begins that moment. The achievements are evaluated at its end.
    void blockButtons();

private:
    SceneContext& scene_;
    Task buttonsBlocked_;
    Scope scope_;
};

} // namespace bm
