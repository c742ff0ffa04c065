/// The frames of the whole game: its start, and a flight over the metropolis.
#include "support/metropolis.hpp"
#include "timed_game.hpp"
#include "view/vehicles/traffic.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr TilePos flightPath[] = {metropolis::downtown, metropolis::harbour,     metropolis::suburb,
                                  metropolis::airport,  metropolis::interchange, metropolis::riverside};
constexpr int framesPerLeg = 150;

int carCount(TimedGame& game) {
    const CarManager* cars = game.scene().traffic->roads.carManager();
    return cars ? cars->cars().size() : 0;
}

/// From sight to sight at the pace of a brisk drag, with one recalculation after another.
void fly(TimedGame& game) {
    const Camera& camera = game.scene().camera;
    for (const TilePos sight : flightPath) {
        const Vec2 from = camera.pan();
        const Vec2 way = game.display.screen().centre() - camera.toScreen(gridToScreenXY(sight));
        for (int frame = 1; frame <= framesPerLeg; ++frame) {
            camera.setPan(from + way * frame / framesPerLeg);
            if (!game.game().simulation.isRecalculating()) game.game().simulation.reCalculateStats();
            game.runFrame();
        }
    }
}

/// The argument is the zoom in per cent. It flies over land that has not been seen yet.
void panning(benchmark::State& state) {
    TimedGame game;
    game.settleIn();
    // As fast as the wheel does it.
    const Camera& camera = game.scene().camera;
    const double zoom = static_cast<double>(state.range(0)) / 100;
    for (auto iteration : state) {
        const FrameCosts costs = game.time(
            [&] {
                while (camera.zoom() > zoom) {
                    camera.zoomAbout(game.display.screen().centre(), std::max(zoom, camera.zoom() * 0.95));
                    game.runFrame();
                }
                fly(game);
            },
            Pace::RealTime);
        costs.report(state);
    }
    state.counters["cars"] = carCount(game);
    state.counters["texture_mib"] = static_cast<double>(game.display.textures().memoryUsed() >> 20);
}
BENCHMARK(panning)->Arg(45)->Arg(100)->Apply(once);

/// The argument is the zoom in per cent. Above 80 every car on the map drives, queues and heeds the lights.
void cars(benchmark::State& state) {
    TimedGame game;
    game.enterCity();
    game.scene().camera.setZoom(static_cast<double>(state.range(0)) / 100);
    game.scene().camera.centreOn(metropolis::downtown);
    game.wait(1000);
    CarManager& manager = *game.scene().traffic->roads.carManager();
    for (auto iteration : state) manager.update();
    state.counters["cars"] = carCount(game);
}
BENCHMARK(cars)->Arg(45)->Arg(85)->Iterations(3000)->Unit(benchmark::kMillisecond);

/// What falls into one frame when a stop, a station or a street calls for other traffic, and when none does.
void planTraffic(benchmark::State& state, void (*plan)(Traffic&)) {
    TimedGame game;
    game.settleIn();
    double worstMs = 0;
    for (auto iteration : state) {
        const double startMs = processorMs();
        plan(*game.scene().traffic);
        worstMs = std::max(worstMs, processorMs() - startMs);
    }
    state.counters["worst_ms"] = worstMs;
}
BENCHMARK_CAPTURE(planTraffic, unchanged, [](Traffic& traffic) { traffic.followCity(); })
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(planTraffic, cars,
                  [](Traffic& traffic) {
                      traffic.roads.disableCars();
                      traffic.roads.enableCars();
                  })
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(planTraffic, trains,
                  [](Traffic& traffic) {
                      traffic.rails.disableTrains();
                      traffic.rails.enableTrains();
                  })
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);

/// The first seconds of play. The launch before them is timed on the real program, by real_game.py.
void start(benchmark::State& state, Town town) {
    for (auto iteration : state) {
        TimedGame game(town);
        game.time([&] { game.enterCity(); }, Pace::RealTime);
        game.time([&] { game.wait(3000); }, Pace::RealTime).report(state);
    }
}
BENCHMARK_CAPTURE(start, fresh, Town::Fresh)->Apply(once);
BENCHMARK_CAPTURE(start, metropolis, Town::Metropolis)->Apply(once);

} // namespace
} // namespace bm
