/// The map, and the controls that the player moves over it.
#pragma once

#include "view/scene/core/scene_core.hpp"

namespace bm {

struct SceneControls : SceneCore {
    SceneControls(const SceneServices& services, const Group& view);
    ~SceneControls();

    Owned<class CameraControl> cameraControl;
    Owned<class MapControls> mapControls;
    Owned<class MessageBar> messageBar;

    // Where the HUD counts them.
    Group money;
    Group gold;
};

} // namespace bm
