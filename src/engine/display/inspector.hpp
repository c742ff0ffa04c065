/// Lists what is on the screen, for the driver and the tests.
#pragma once

#include "engine/display/display.hpp"

#include <string>
#include <vector>

namespace bm {

struct SeenObject {
    std::string text; ///< a label's text, or a target's name
    Rect bounds;      ///< the part that is on the screen and not clipped away
    DisplayObject object;
    bool listens = false; ///< to touches
};

struct ScreenContents {
    std::vector<SeenObject> texts;
    /// Whatever has a name, or listens to touches or taps.
    std::vector<SeenObject> targets;
};

/// In drawing order: the topmost comes last.
ScreenContents inspectScreen(const Display& display);

} // namespace bm
