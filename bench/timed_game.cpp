#include "timed_game.hpp"

#include "engine/system/real_clock.hpp"
#include "support/metropolis.hpp"

#include <GLES3/gl3.h>

#include <algorithm>
#include <ctime>
#include <unistd.h>

namespace bm {
namespace {

constexpr PixelSize screenSize{1280, 720};
constexpr double settlingMs = 3000;

DriverOptions optionsFor(Town town) {
    const auto prepare = [town](Driver& driver) {
        if (town == Town::Metropolis) saveMetropolis(driver.files, driver.clock);
    };
    return {.size = screenSize, .prepare = prepare};
}

} // namespace

double processorMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

double FrameCosts::quantileMs(double share) const {
    std::vector<double> sorted = ms;
    std::sort(sorted.begin(), sorted.end());
    return sorted.at(static_cast<std::size_t>(std::ceil(share * static_cast<double>(sorted.size() - 1))));
}

void FrameCosts::report(benchmark::State& state) const {
    state.counters["median_ms"] = quantileMs(0.5);
    state.counters["p99_ms"] = quantileMs(0.99);
    state.counters["worst_ms"] = worstMs();
    state.counters["worst_frame"] = static_cast<double>(std::max_element(ms.begin(), ms.end()) - ms.begin() + 1);
    state.counters["worst_wall_ms"] = worstWallMs;
    state.counters["draw_calls"] = mostDrawCalls;
}

TimedGame::TimedGame(Town town) : Driver(optionsFor(town)) {}

void TimedGame::settleIn() {
    enterCity();
    time([this] { wait(settlingMs); }, Pace::RealTime);
}

FrameCosts TimedGame::time(const std::function<void()>& play, Pace pace) {
    FrameCosts costs;
    const RealClock wall;
    double wallStartMs = wall.nowMs();
    double startMs = processorMs();
    Scope frames;
    loop.on(FramePhase::Cleanup, frames, [&] {
        display.draw();
        glFinish(); // The driver would heap up frames that are never shown.
        costs.ms.push_back(processorMs() - startMs);
        const double wallMs = wall.nowMs() - wallStartMs;
        costs.worstWallMs = std::max(costs.worstWallMs, wallMs);
        costs.mostDrawCalls = std::max(costs.mostDrawCalls, display.stats().drawCalls);

        if (pace == Pace::RealTime && wallMs < EventLoop::frameMs)
            usleep(static_cast<useconds_t>((EventLoop::frameMs - wallMs) * 1000));
        wallStartMs = wall.nowMs();
        startMs = processorMs();
    });
    play();
    if (loop.errorCount() > 0) throw std::runtime_error("the game caught an error while it was being timed");
    return costs;
}

void TimedGame::closeOverlay() {
    game().ui.scenes.hideOverlay();
    wait(overlayMs);
}

} // namespace bm
