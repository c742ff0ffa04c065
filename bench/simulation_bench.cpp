/// The simulation's work on the metropolis: a whole recalculation, its share of one frame, and the passes after an
/// edit.
#include "city/simulation/simulation.hpp"
#include "support/metropolis.hpp"
#include "support/test_city.hpp"
#include "support/test_gates.hpp"
#include "support/test_system.hpp"
#include "timed_game.hpp"

#include <benchmark/benchmark.h>

#include <algorithm>

namespace bm {
namespace {

/// The simulation by itself, so that a frame holds nothing else.
struct Metropolis : TestSystem, TestCity {
    Metropolis() { buildMetropolis(city); }

    double timeOneFrameMs() {
        const double startMs = processorMs();
        runFrames();
        return processorMs() - startMs;
    }

    Simulation simulation{city, loop};
};

void simulationPass(benchmark::State& state, void (*pass)(City&)) {
    TimedGame game;
    game.enterCity();
    for (auto iteration : state) pass(game.game().city);
}
BENCHMARK_CAPTURE(simulationPass, recalculateAtOnce, recalculateAtOnce)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(simulationPass, rebuildTransportation, rebuildTransportation)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(simulationPass, rebuildWater, rebuildWater)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(simulationPass, rebuildTileStats, rebuildTileStats)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(simulationPass, rebuildWholeMap, rebuildWholeMap)->Unit(benchmark::kMillisecond);

/// Reports the slowest of a run's frames, each taken as its median over all the runs.
void recalculationInFrames(benchmark::State& state) {
    Metropolis town;
    TestGates::set(town.gameStats.gates.canRecalculate, true);

    std::vector<std::vector<double>> timesByFrame;
    for (auto iteration : state) {
        town.simulation.reCalculateStats();
        for (std::size_t frame = 0; town.simulation.isRecalculating(); ++frame) {
            if (frame == timesByFrame.size()) timesByFrame.emplace_back();
            timesByFrame[frame].push_back(town.timeOneFrameMs());
        }
    }

    std::vector<double> medians;
    for (std::vector<double>& times : timesByFrame) {
        std::sort(times.begin(), times.end());
        medians.push_back(times[times.size() / 2]);
    }
    const auto slowest = std::max_element(medians.begin(), medians.end());
    state.counters["slowest_frame"] = static_cast<double>(slowest - medians.begin() + 1);
    state.counters["slowest_frame_ms"] = *slowest;
}
BENCHMARK(recalculationInFrames)->Unit(benchmark::kMillisecond);

void gameClockFrame(benchmark::State& state) {
    Metropolis town;
    TestGates::set(town.gameStats.gates.canOnFrame, true);
    TestGates::set(town.gameStats.gates.canCollectIncome, true);
    town.city.feedback = {};
    town.simulation.startClock();
    for (auto iteration : state) town.runFrames();
}
BENCHMARK(gameClockFrame)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace bm
