/// What fingers, the wheel and the keyboard report. Positions are in content units.
#pragma once

#include "base/vec2.hpp"

#include <string>

namespace bm {

enum class TouchPhase {
    Began,
    Moved,
    Ended,
    Taken, ///< by a scroll view, or by what has come up on top: look untouched again, and do not act
};

struct Touch {
    int id = 0; ///< the mouse is finger 0
    TouchPhase phase = TouchPhase::Began;
    Vec2 at;
    Vec2 start;
    double timeMs = 0;

    bool began() const { return phase == TouchPhase::Began; }
    bool moved() const { return phase == TouchPhase::Moved; }
    bool ended() const { return phase == TouchPhase::Ended; }
    /// Whether this is the touch's last event, however it came to an end.
    bool isOver() const { return !began() && !moved(); }
};

/// Follows the end of a touch that hardly moved.
struct Tap {
    Vec2 at;
    int count = 1; ///< 2 for a double tap
};

struct Wheel {
    Vec2 at;
    double steps = 0; ///< above 0 away from the player
};

struct Key {
    /// In lower case: "escape", "return", "backspace", "up", "space", "a", "7", "keypad 7", "f1".
    std::string name;
    bool down = true;
    bool isRepeat = false;
    bool control = false;
    bool shift = false;

    /// Either of the two.
    bool isEnter() const { return name == "return" || name == "keypad enter"; }
};

/// Characters typed, or being put together by an input method.
struct Typing {
    std::string text;
    bool isComposing = false;
};

} // namespace bm
