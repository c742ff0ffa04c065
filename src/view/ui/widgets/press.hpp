/// Makes anything on the screen answer to a finger as a button does.
#pragma once

#include "engine/display/display_object.hpp"

#include <functional>

namespace bm {

enum class PressPhase {
    Press,
    Release,   ///< the touch ended inside
    Cancelled, ///< it ended outside, became a scroll, was covered, or came within 100 ms of the last
};

struct PressEvent {
    PressPhase phase = PressPhase::Press;
    Vec2 at; ///< from the top left corner of the object's box on the screen
};

/// Follows each touch that begins on the object to its end. Nothing below the object is touched.
Task trackPresses(const DisplayObject& object, std::function<void(const PressEvent&)> listener);

/// Calls back when a touch begins and ends on the object. In a list, a drag scrolls instead.
Task onClick(const DisplayObject& object, std::function<void()> action);

} // namespace bm
