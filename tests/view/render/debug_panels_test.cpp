#include "view/render/debug_panels.hpp"
#include "view/render/render_test.hpp"

namespace bm {
namespace {

using DebugPanels = RenderTest;

TEST_F(DebugPanels, TheProfilerAveragesOverTheFramesAskedFor) {
    const ProfilerPanel profiler(display.stage(), device, {.frames = 5});
    runFrames(4);
    EXPECT_EQ(profiler.getFPS(), 0);
    runFrames(6);
    EXPECT_NEAR(profiler.getFPS(), 60, 2);
}

} // namespace
} // namespace bm
