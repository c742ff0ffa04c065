/// Straight moves for aeroplanes, drones and ships, on top of the engine's tweens.
#pragma once

#include "engine/display/display_object.hpp"

#include <algorithm>
#include <functional>
#include <utility>

namespace bm {

struct Motion {
    Vec2 to;
    double time = 0; ///< ms; at 0 or less it lands on the next frame
    Easing easing = easing::linear;
    std::function<void()> onComplete;
};

/// The motion ends with its object, or when the task is cancelled; it does not call back then.
inline Task addMotion(const DisplayObject& object, Motion motion) {
    return object.tweenTo(
        {.x = motion.to.x, .y = motion.to.y},
        {.time = std::max(motion.time, 0.0), .easing = motion.easing, .onComplete = std::move(motion.onComplete)});
}

} // namespace bm
