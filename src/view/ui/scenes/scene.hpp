/// A screen of the game, as the scene manager knows it.
#pragma once

#include "engine/display/group.hpp"

#include <string_view>

namespace bm {

struct OverlayResult;
struct Ui;

/// What the scene manager hands a new scene.
struct SceneSetup {
    Ui& ui;
    Group view; ///< empty, in screen coordinates
};

/// A scene builds itself in its constructor. Once removed it is never used again: the next showing makes a new one.
/// The object lives to the end of the frame in which it is removed, so it may do that from one of its own handlers.
class Scene {
public:
    explicit Scene(const SceneSetup& setup) : ui(setup.ui), view(setup.view) {}
    virtual ~Scene() = default;

    virtual void willEnterScene() {}
    /// Its transition has finished.
    virtual void enterScene() {}
    virtual void exitScene() {}
    virtual void didExitScene() {}
    /// Just before the view is removed.
    virtual void destroyScene() {}

    /// An overlay has been asked for; it is built 50 ms later.
    virtual void overlayBegan(std::string_view /*sceneName*/) {}
    /// The overlay has gone. Another may be asked for from here.
    virtual void overlayEnded(std::string_view /*sceneName*/, const OverlayResult&) {}

    Ui& ui;
    const Group view;
    /// Owns the scene's timers, listeners and requests. It ends when the scene is removed, or an overlay hidden.
    Scope scope;
};

} // namespace bm
