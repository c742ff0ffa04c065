/// The work that the map does within one frame: the passes after an edit, and the records of a load or a save.
#include "support/test_city.hpp"

#include <benchmark/benchmark.h>

namespace bm {
namespace {

/// The whole map in blocks of four houses between streets.
struct BuiltUpCity : TestCity {
    BuiltUpCity() {
        for (const TilePos tile : mapTiles) {
            const TilePos inBlock{tile.x % 5, tile.y % 5};
            if (inBlock.x == 0 || inBlock.y == 0) {
                map.edit(tile).setPiece(Network::Road, deadEnds.first);
            } else if (inBlock.x % 2 == 0 && inBlock.y % 2 == 0) {
                putBuilding(city, tile, catalogue.at("r1"));
            }
        }
        checkRoads(city);
    }
};

void mapPass(benchmark::State& state, void (*pass)(City&)) {
    BuiltUpCity built;
    for (auto iteration : state) pass(built.city);
}
BENCHMARK_CAPTURE(mapPass, checkRoads, checkRoads)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(mapPass, checkTrainStations, checkTrainStations)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(mapPass, rebuildBuildings, rebuildBuildings)->Unit(benchmark::kMillisecond);

void writeAllTileRecords(benchmark::State& state) {
    const BuiltUpCity built;
    for (auto iteration : state) benchmark::DoNotOptimize(built.records());
}
BENCHMARK(writeAllTileRecords)->Unit(benchmark::kMillisecond);

void readAllTileRecords(benchmark::State& state) {
    const BuiltUpCity built;
    const auto records = built.records();
    for (auto iteration : state) {
        for (const std::string& record : records) benchmark::DoNotOptimize(readTileRecord(record, built.catalogue, 0));
    }
}
BENCHMARK(readAllTileRecords)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace bm
