/// What storage costs the player of the metropolis: an immediate save, building on a slow disk, and a load.
#include "city/actions/building_placement.hpp"
#include "support/metropolis.hpp"
#include "timed_game.hpp"
#include "view/scene/tools/placement.hpp"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>

namespace bm {
namespace {

/// The processor time of the game's thread, which neither encrypts nor writes.
void saveCity(benchmark::State& state, SaveOptions options) {
    TimedGame game;
    game.enterCity();
    game.scriptedHttp.reply("get.php", "");
    game.device.online = true;
    game.game().online.link.testConnection();

    int uploads = 0;
    int writes = 0;
    game.files.failIf = [&writes](FileStep step, std::string_view) {
        writes += step == FileStep::Write ? 1 : 0;
        return false;
    };
    for (auto iteration : state) {
        game.game().storage.saveMap(options);
        state.PauseTiming();
        game.wait(100);
        uploads += static_cast<int>(game.scriptedHttp.requestsTo("set.php").size());
        game.scriptedHttp.requests.clear();
        state.ResumeTiming();
    }
    if (writes < state.iterations()) state.SkipWithError("a save was refused");
    if (options.upload && uploads < state.iterations()) state.SkipWithError("a save was not uploaded");
}
BENCHMARK_CAPTURE(saveCity, toDisk, {.immediate = true})->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(saveCity, withUpload, saveAndUploadNow)->Iterations(20)->Unit(benchmark::kMillisecond);

/// Every write and every rename ends in a flush, which here takes as long as on a hard disk.
void buildOnSlowDisk(benchmark::State& state) {
    constexpr std::chrono::milliseconds flushTime{30};
    constexpr int flushesOfASave = 4;

    std::atomic<int> flushes = 0;
    TimedGame game;
    game.settleIn();
    game.files.isInBackground = true;
    game.files.failIf = [&](FileStep step, std::string_view) {
        if (!FaultyFiles::isChange(step)) return false;
        std::this_thread::sleep_for(flushTime);
        ++flushes;
        return false;
    };

    const BuildingSpec& house = game.game().catalogue.at("r1");
    const auto confirm = [&game] {
        game.tapNamed("confirm");
        game.wait(500);
    };
    double worstWallMs = 0;
    for (auto iteration : state) {
        game.scene().camera.centreOn(findFirstTile(game.game().city, {.spec = &house}, metropolis::suburb).value());
        game.scene().placement->startBuildingPlacement({.spec = &house});
        game.time([&game] { game.wait(500); }, Pace::RealTime);
        flushes = 0;
        worstWallMs = std::max(worstWallMs, game.time(confirm, Pace::RealTime).worstWallMs);
        if (flushes < flushesOfASave) state.SkipWithError("the building was not saved");
    }
    state.counters["worst_wall_ms"] = worstWallMs;
}
BENCHMARK(buildOnSlowDisk)->Iterations(5)->Unit(benchmark::kMillisecond);

/// With the clearing away of the city that was on show.
void loadCity(benchmark::State& state) {
    TimedGame game;
    game.enterCity();
    for (auto iteration : state) game.game().storage.getMyMap();
}
BENCHMARK(loadCity)->Iterations(20)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace bm
