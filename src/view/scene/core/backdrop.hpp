/// The frozen, blurred picture of the city that stands behind every overlay and full-screen popup.
#pragma once

#include "engine/display/shape.hpp"
#include "engine/system/scope.hpp"

namespace bm {

struct SceneContext;

class Backdrop {
public:
    explicit Backdrop(SceneContext& scene);

    /// Freezes the scene: pictures the map without the HUD, and shows that in the map's place.
    void setScreenCapture();
    /// Shows the map again.
    void removeScreenCapture();

private:
    void fitToScreen() const;

    SceneContext& scene_;
    Image picture_;
    Scope scope_;
};

} // namespace bm
