/// A make-believe device with a screen that draws for real but shows nowhere. Link `engine_display` to use it.
#pragma once

#include "engine/display/display.hpp"
#include "engine/display/window.hpp"
#include "support/test_system.hpp"

namespace bm {

struct TestDisplay : TestSystem {
    Window window{{.size = {960, 540}, .offscreen = true}};
    Display display{window, loop, files};
    Group stage = display.stage();
    Input& input = display.input();

    void tap(Vec2 at) {
        input.touch(0, TouchPhase::Began, at);
        input.touch(0, TouchPhase::Ended, at);
    }

    /// Puts a finger down and moves it over ten frames; it stays down.
    void dragTo(Vec2 from, Vec2 to) {
        input.touch(0, TouchPhase::Began, from);
        for (int step = 1; step <= 10; ++step) {
            runFrames();
            input.touch(0, TouchPhase::Moved, from + (to - from) * (step / 10.0));
        }
    }
};

} // namespace bm
