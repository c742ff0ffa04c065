/// Holds the game to sixty frames a second whatever the display's rate, since much of the game counts frames.
#pragma once

#include "engine/system/event_loop.hpp"

namespace bm {

class FramePacer {
public:
    explicit FramePacer(EventLoop& loop) : loop_(loop), nextFrameMs_(loop.nowMs()) {}

    /// Runs one frame, and one or two more if a slow display has left the game behind.
    void runDueFrames();

    /// How long there is to wait until the next frame is due.
    double idleMs() const;

private:
    EventLoop& loop_;
    double nextFrameMs_;
};

} // namespace bm
