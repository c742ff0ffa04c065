#include "engine/system/event_loop.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

namespace bm {
namespace {

struct EventLoopTest : testing::Test, Clock {
    double nowMs() const override { return time; }
    double asleepMs() const override { return asleep; }
    double processorMs() const override { return time; }
    std::int64_t unixSeconds() const override { return 0; }
    Date localDate(std::int64_t) const override { return {}; }

    void frame(double ms = EventLoop::frameMs) {
        time += ms;
        loop.runFrame();
    }
    EventLoop::Callback note(char letter) {
        return [this, letter] { trace += letter; };
    }

    double time = 0;
    double asleep = 0;
    EventLoop loop{*this};
    Scope scope;
    std::string trace;
};

TEST_F(EventLoopTest, TimersFireInDueOrderAfterALongBlockAndNeverInTheFrameThatMadeThem) {
    loop.after(scope, 300, note('c'));
    loop.after(scope, 100, [&] { loop.after(scope, 0, note('d')); });
    loop.after(scope, 200, note('b'));
    loop.after(scope, 0, note('a'));
    EXPECT_EQ(trace, "");
    frame(5000);
    EXPECT_EQ(trace, "abc");
    frame();
    EXPECT_EQ(trace, "abcd");
}

TEST_F(EventLoopTest, RepeatingTimerKeepsItsBeatAndItsCount) {
    const Task task = loop.every(scope, 250, note('x'), 5);
    for (int i = 0; i < 60; ++i) frame();
    EXPECT_EQ(trace, "xxxx");
    frame(10'000);
    frame(10'000);
    EXPECT_EQ(trace, "xxxxx");
    EXPECT_FALSE(task.active());
}

TEST_F(EventLoopTest, WorkEndsWithItsOwnerEvenInTheMiddleOfADispatch) {
    auto screen = std::make_unique<Scope>();
    loop.after(scope, 1, [&] { screen.reset(); });
    loop.after(*screen, 2, note('t'));
    loop.onFrame(*screen, note('f'));
    Task second;
    loop.onFrame(scope, [&] { second.cancel(); });
    second = loop.onFrame(scope, note('s'));
    frame();
    EXPECT_EQ(trace, "");
}

TEST_F(EventLoopTest, ASleepIsToldOnceInTheFirstWholeFrameAfterIt) {
    loop.slept.connect(scope, note('s'));
    frame();
    loop.suspend();
    asleep = 60'000;
    frame(120'000); // minimised all the while
    EXPECT_EQ(trace, "");
    loop.resume();
    frame();
    frame(120'000); // merely a slow frame
    EXPECT_EQ(trace, "s");
}

TEST_F(EventLoopTest, AnErrorIsCountedAndReportedAndTheFrameGoesOn) {
    loop.errorCaught.connect(scope, [&](const std::string& message) { trace += message; });
    loop.onFrame(scope, [] { throw std::runtime_error("boom"); });
    loop.onFrame(scope, note('!'));
    frame();
    EXPECT_EQ(trace, "boom!");
    EXPECT_EQ(loop.errorCount(), 1);
}

} // namespace
} // namespace bm
