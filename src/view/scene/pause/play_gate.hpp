/// Stops and restarts the live work of the game loop, and keeps the HUD's buttons deaf just after an overlay.
#pragma once

#include "engine/system/scope.hpp"

namespace bm {

struct SceneCore;

/// The keeper of `gates.canOnFrame`, so that a late restart cannot undo a newer stop.
class PlayGate {
public:
    explicit PlayGate(SceneCore& scene) : scene_(scene) {}

    /// Clears `canOnFrame`, and calls off a restart that is pending.
    void stop();
    void restart();
    /// As a full-screen popup does once it has closed.
    void restartAfter(double ms = 750);

    /// `gates.minigameRunning` holds from the one to the other.
    void beginMiniGame();
    void endMiniGame();

    /// False for a moment after an overlay, so that the tap that closed it presses nothing beneath.
    bool buttonsReady() const { return !buttonsBlocked_.active(); }
    /// Begins that moment. The achievements are evaluated at its end.
    void blockButtons();

private:
    SceneCore& scene_;
    Task restart_;
    Task buttonsBlocked_;
    Scope scope_;
};

} // namespace bm
