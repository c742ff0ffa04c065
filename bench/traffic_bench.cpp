/// What a frame of the full number of cars costs, without the drawing.
#include "city/simulation/rebuilds.hpp"
#include "support/test_map_view.hpp"
#include "view/vehicles/road/car_manager.hpp"

#include <benchmark/benchmark.h>

namespace bm {
namespace {

constexpr int blockSize = 5;

/// The argument is the zoom in per cent. Above 80 every car on the map drives, queues and heeds the lights.
void fiveThousandCars(benchmark::State& state) {
    TestMapView town;
    for (const TilePos at : mapTiles) {
        if (at.x % blockSize == 0 || at.y % blockSize == 0) town.map.edit(at).setPiece(Network::road, deadEnds.first);
    }
    checkRoads(town.city);
    rebuildWholeMap(town.city);
    town.gameStats.view.avgFPS = 60;
    town.gameStats.gates.canAnimate = town.ui.scenes.canOverlay = true;
    town.view.camera.setZoom(static_cast<double>(state.range(0)) / 100);
    town.runFrames();

    auto streets = tilesWhere([&](TilePos at) { return carSpawnPieces.contains(town.map[at].indexRoad()); });
    std::vector<VehicleSpawn> spawns;
    for (int i = 0; i < maxCars; ++i) spawns.push_back({.tile = drawTile(streets, town.random), .carType = 1});

    FloatingTexts texts(town.ui, town.city, town.layers.message);
    const TrafficContext traffic{town.view, texts};
    RoadSignals signals(traffic);
    CarManager cars(traffic, signals, spawns);
    for (auto iteration : state) cars.update();
    state.counters["drawn"] = town.layers.car.childCount();
}
BENCHMARK(fiveThousandCars)->Arg(45)->Arg(85)->Unit(benchmark::kMillisecond)->Iterations(3000);

} // namespace
} // namespace bm
