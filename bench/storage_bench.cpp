/// The two moments at which the player waits for storage: an immediate save and a load, both of a built-up map.
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "support/test_city.hpp"
#include "support/test_system.hpp"

#include <benchmark/benchmark.h>

namespace bm {
namespace {

/// Every tile is a road or an earning building, which gives the longest records.
struct SavedCity : TestSystem, TestCity {
    SavedCity() {
        for (const TilePos tile : mapTiles) {
            if (tile.x % 5 == 0 || tile.y % 5 == 0) {
                map.edit(tile).setPiece(Network::road, straights.alongY);
            } else {
                putBuilding(city, tile, catalogue.at("c1"));
            }
        }
        gameStats.gates.mapIsWhole = true;
        gameStats.gates.gameOnline = true;
        storage.saveMap({.immediate = true});
    }

    Simulation simulation{city, loop};
    Online online{{gameStats, loop, http, device, settings}, services, language};
    CityStorage storage{city, simulation, online, files, language};
};

void saveCity(benchmark::State& state, SaveOptions options) {
    SavedCity saved;
    saved.gameStats.progress.level = 10;
    saved.gameStats.totals.residential = 1;
    for (auto iteration : state) {
        saved.storage.saveMap(options);
        state.PauseTiming();
        saved.runFrames();
        saved.http.requests.clear();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(saveCity, toDisk, {.immediate = true})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(saveCity, withUpload, saveAndUploadNow)->Unit(benchmark::kMillisecond);

void loadCity(benchmark::State& state) {
    SavedCity saved;
    for (auto iteration : state) saved.storage.getMyMap();
}
BENCHMARK(loadCity)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace bm
