/// The two moments at which the player waits for storage: an immediate save and a load, both of the metropolis.
#include "timed_game.hpp"

namespace bm {
namespace {

/// Its processor time leaves out the wait for the disk.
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

/// With the clearing away of the city that was on show.
void loadCity(benchmark::State& state) {
    TimedGame game;
    game.enterCity();
    for (auto iteration : state) game.game().storage.getMyMap();
}
BENCHMARK(loadCity)->Iterations(20)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace bm
