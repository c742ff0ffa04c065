/// The city scene's keys: Escape goes back or quits, the arrows zoom, and the space bar takes a screenshot.
#pragma once

#include "engine/display/display_object.hpp"

#include <functional>

namespace bm {

struct SceneContext;

class SceneKeys {
public:
    /// `quit` is called when the player has confirmed leaving the game.
    SceneKeys(SceneContext& scene, std::function<void()> quit);

private:
    bool onKey(const Key& key);
    void goBack();
    void askToQuit();

    SceneContext& scene_;
    std::function<void()> quit_;
    bool isEscapeDown_ = false; ///< A dialog that closes on the key's way down leaves us only its release.
    Scope scope_;
};

} // namespace bm
