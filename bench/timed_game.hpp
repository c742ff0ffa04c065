/// The whole game in the driver, drawn and timed frame by frame.
#pragma once

#include "support/driver/driver.hpp"
#include "view/scene/core/scene_context.hpp"

#include <benchmark/benchmark.h>

#include <functional>
#include <vector>

namespace bm {

/// The processor time of the calling thread, which other programs hardly disturb.
double processorMs();

/// What a stretch of frames cost the game's thread: input, the loop, decoding and the walk of the display list.
struct FrameCosts {
    /// The frame that this share of the others does not exceed.
    double quantileMs(double share) const;
    double worstMs() const { return quantileMs(1); }
    /// As the benchmark's counters.
    void report(benchmark::State& state) const;

    std::vector<double> ms;
    double worstWallMs = 0; ///< with whatever the thread waited for
    int mostDrawCalls = 0;
};

enum class Town { Fresh, Metropolis };

enum class Pace {
    FlatOut,
    RealTime, ///< Sixty frames a second, so that work on other threads keeps up as it does in play.
};

class TimedGame : public Driver {
public:
    /// At the first frame of the splash.
    explicit TimedGame(Town town = Town::Metropolis);

    GameStats& stats() { return game().gameStats; }
    SceneContext& scene() { return cityScene(game().ui); }

    /// Into the city, and on until its traffic runs and its pictures are in.
    void settleIn();
    /// Frames are drawn only in here.
    FrameCosts time(const std::function<void()>& play, Pace pace = Pace::FlatOut);
    void open(auto screen) {
        game().ui.scenes.showOverlay(screen);
        wait(overlayMs);
    }
    void closeOverlay();

private:
    static constexpr double overlayMs = 500;
};

/// For a benchmark that plays one scene and reports counters.
inline void once(benchmark::internal::Benchmark* measure) {
    measure->Iterations(1)->Unit(benchmark::kMillisecond);
}

} // namespace bm
