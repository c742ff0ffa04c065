/// The view's work on the metropolis, seen from as far away as the camera goes.
#include "support/metropolis.hpp"
#include "support/test_map_view.hpp"

#include <benchmark/benchmark.h>

#include <chrono>

namespace bm {
namespace {

struct MetropolisFromAfar : TestMapView {
    MetropolisFromAfar() {
        buildMetropolis(city);
        view.camera.setZoom(minZoom);
        view.camera.centreOn(metropolis::downtown);
        // Long enough for every picture to be decoded.
        runFor(2000);
        display.draw();
    }
};

/// One frame of a brisk drag in a wide circle: culling, effects and the walk of the display list, but not the driver.
void panningFrame(benchmark::State& state) {
    MetropolisFromAfar town;
    double angle = 0;
    int mostDrawCalls = 0;
    std::vector<double> frameMs;
    for (auto iteration : state) {
        angle += 0.03;
        town.view.camera.group().moveBy(Vec2{std::cos(angle), std::sin(angle)} * 20);
        const auto start = std::chrono::steady_clock::now();
        town.runFrames();
        const std::chrono::duration<double, std::milli> update = std::chrono::steady_clock::now() - start;
        town.display.draw();
        town.window.present();
        frameMs.push_back(update.count() + town.display.stats().buildMs);
        state.SetIterationTime(frameMs.back() / 1000);
        mostDrawCalls = std::max(mostDrawCalls, town.display.stats().drawCalls);
    }
    std::sort(frameMs.begin(), frameMs.end());
    state.counters["medianMs"] = frameMs[frameMs.size() / 2];
    state.counters["drawCalls"] = mostDrawCalls;
    state.counters["textureMiB"] = static_cast<double>(town.display.textures().memoryUsed() >> 20);
}
BENCHMARK(panningFrame)->UseManualTime()->Iterations(420)->Unit(benchmark::kMillisecond);

/// From a new map to the graphics of its first screen.
void firstScreen(benchmark::State& state) {
    MetropolisFromAfar town;
    for (auto iteration : state) {
        town.city.listener->mapCleared();
        town.city.listener->mapBuilt();
        town.view.preRender();
        state.PauseTiming();
        town.runFrames();
        state.ResumeTiming();
    }
}
BENCHMARK(firstScreen)->Iterations(5)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace bm
