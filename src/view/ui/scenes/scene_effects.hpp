/// The ways in which one scene can give way to another.
#pragma once

#include "engine/display/group.hpp"

#include <string_view>

namespace bm {

/// Where a scene's view stands. The position is in widths and heights of the reference screen.
struct ScenePose {
    Vec2 at;
    Vec2 scale{1, 1};
    double rotation = 0;
    double alpha = 1;

    TweenGoal goal() const;
    void applyTo(const Group& view) const;
};

struct SceneEffect {
    std::string_view name;
    ScenePose out; ///< where the old view ends
    ScenePose in;  ///< where the new view starts
    bool concurrent = false;
    bool hideOnOut = false;
    bool sceneAbove = false;
    Easing easing = easing::linear;
};

/// By a name such as "crossFade" or "slideLeft". Throws std::invalid_argument if there is none.
const SceneEffect& sceneEffect(std::string_view name);

} // namespace bm
