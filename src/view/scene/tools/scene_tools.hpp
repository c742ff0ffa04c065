/// The map, its controls, and the tools that change and explain it.
#pragma once

#include "view/scene/controls/scene_controls.hpp"

namespace bm {

struct SceneTools : SceneControls {
    SceneTools(const SceneServices& services, const Group& view);
    ~SceneTools();

    Owned<class Highlights> highlights;
    Owned<class EyeTool> eyeTool;
    Owned<class Placement> placement;
    Owned<class Tools> tools;
};

} // namespace bm
