/// Opening each tab of the statistics in the metropolis: its figures, its layout and the frames of the tap, not drawn.
#include "support/driver/driver.hpp"
#include "support/metropolis.hpp"

#include <benchmark/benchmark.h>

namespace bm {
namespace {

void openStatisticsTab(benchmark::State& state, const char* tab) {
    Driver driver({.prepare = [](Driver& device) { saveMetropolis(device.files, device.clock); }});
    driver.enterCity();
    SceneManager& scenes = driver.game().ui.scenes;
    for (auto iteration : state) {
        state.PauseTiming();
        scenes.showOverlay(screens::CityStats{});
        driver.wait(400);
        state.ResumeTiming();

        driver.tapText(tab);

        state.PauseTiming();
        driver.tapNamed("close");
        driver.wait(1500);
        state.ResumeTiming();
    }
}

void fiveOpenings(benchmark::internal::Benchmark* benchmark) {
    benchmark->Iterations(5)->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(openStatisticsTab, analytics, "ANALYTICS")->Apply(fiveOpenings);
BENCHMARK_CAPTURE(openStatisticsTab, finance, "FINANCE")->Apply(fiveOpenings);
BENCHMARK_CAPTURE(openStatisticsTab, coverage, "COVERAGE")->Apply(fiveOpenings);
BENCHMARK_CAPTURE(openStatisticsTab, ecology, "ECOLOGY")->Apply(fiveOpenings);
BENCHMARK_CAPTURE(openStatisticsTab, trading, "TRADING")->Apply(fiveOpenings);
BENCHMARK_CAPTURE(openStatisticsTab, usage, "USAGE")->Apply(fiveOpenings);
BENCHMARK_CAPTURE(openStatisticsTab, transport, "TRANSPORT")->Apply(fiveOpenings);
BENCHMARK_CAPTURE(openStatisticsTab, sixtyDays, "60 DAYS")->Apply(fiveOpenings);

} // namespace
} // namespace bm
