/// What the map tools do within one frame, on the metropolis: the rules, and the view's catching up with them.
#include "city/actions/building_placement.hpp"
#include "city/actions/bulldozing.hpp"
#include "city/actions/forest_planting.hpp"
#include "city/actions/ground_editing.hpp"
#include "city/actions/transport_drawing.hpp"
#include "support/metropolis.hpp"
#include "support/test_map_view.hpp"

#include <benchmark/benchmark.h>

namespace bm {
namespace {

/// The largest block that a tool accepts.
constexpr TilePos blockSize{31, 32};

struct EditedTown : TestMapView {
    EditedTown() {
        buildMetropolis(city);
        gameStats.settings.texturingMode = true;
        field = *findFirstTile(city, {.spec = &catalogue.at("r1")}, metropolis::suburb);
        view.camera.centreOn(field);
        runFor(2000);
    }

    /// Times `work` and the frame that shows it, and nothing else of the iteration.
    template <typename Work>
    void measure(benchmark::State& state, const Work& work) {
        state.ResumeTiming();
        work();
        runFrames();
        state.PauseTiming();
    }

    TilePos field; ///< Free land, two tiles square.
};

template <typename Round>
void eachRound(benchmark::State& state, const Round& round) {
    EditedTown town;
    for (auto iteration : state) {
        state.PauseTiming();
        round(town);
        town.runFor(100);
        state.ResumeTiming();
    }
}

void roadRun(benchmark::State& state) {
    eachRound(state, [&](EditedTown& town) {
        TransportDrawing drawing(town.city, Network::road, straights.alongY);
        drawing.tap(town.field);
        town.measure(state, [&] { drawing.tap(drawing.guides().back().at); });
        drawing.cancel();
    });
}
BENCHMARK(roadRun)->Iterations(20)->Unit(benchmark::kMillisecond);

void roadCommit(benchmark::State& state) {
    eachRound(state, [&](EditedTown& town) {
        TransportDrawing drawing(town.city, Network::road, straights.alongY);
        drawing.tap(town.field);
        town.measure(state, [&] { drawing.commit(); });
    });
}
BENCHMARK(roadCommit)->Iterations(20)->Unit(benchmark::kMillisecond);

template <typename Session>
void largestBlock(benchmark::State& state) {
    eachRound(state, [&](EditedTown& town) {
        Session session(town.city);
        session.tap(town.field);
        town.measure(state, [&] { session.tap(clampToMap(town.field + blockSize)); });
        session.cancel();
    });
}
BENCHMARK(largestBlock<WaterEditing>)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(largestBlock<ForestPlanting>)->Iterations(20)->Unit(benchmark::kMillisecond);

void bulldozerCommit(benchmark::State& state) {
    eachRound(state, [&](EditedTown& town) {
        Bulldozing bulldozing(town.city);
        bulldozing.tap(town.field);
        bulldozing.tap(clampToMap(town.field + blockSize));
        town.measure(state, [&] { bulldozing.commit(); });
    });
}
// Once is all that the block can be cleared.
BENCHMARK(bulldozerCommit)->Iterations(1)->Repetitions(3)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace bm
