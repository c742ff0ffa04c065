#include "app/frame_pacer.hpp"

#include "support/virtual_clock.hpp"

#include <gtest/gtest.h>

#include <cmath>

namespace bm {
namespace {

TEST(FramePacer, RunsSixtyFramesASecondOnAnyDisplay) {
    for (const double hertz : {30.0, 50.0, 59.94, 60.0, 75.0, 144.0}) {
        VirtualClock clock;
        EventLoop loop(clock);
        FramePacer pacer(loop);
        while (clock.nowMs() < 10'000) {
            pacer.runDueFrames();
            const double refreshMs = 1000 / hertz;
            clock.advance(1);
            clock.advance(refreshMs - std::fmod(clock.nowMs(), refreshMs)); // the wait for the next refresh
            clock.advance(pacer.idleMs());
        }
        EXPECT_NEAR(loop.frameNumber(), 600, 3) << hertz;
    }
}

TEST(FramePacer, DoesNotRaceAfterALongPause) {
    VirtualClock clock;
    EventLoop loop(clock);
    FramePacer pacer(loop);
    clock.advance(5000);
    while (pacer.idleMs() == 0) pacer.runDueFrames();
    EXPECT_LE(loop.frameNumber(), 5);
}

} // namespace
} // namespace bm
