/// The heaviest overlays, over the metropolis: the statistics, the catalogue and the city map.
#include "timed_game.hpp"
#include "view/ui/scenes/screens.hpp"

#include <algorithm>
#include <array>

namespace bm {
namespace {

constexpr const char* statisticsTabs[] = {"ANALYTICS", "FINANCE", "COVERAGE",  "ECOLOGY",
                                          "TRADING",   "USAGE",   "TRANSPORT", "60 DAYS"};
constexpr const char* decorationsTab = "tab8";

/// The slowest frame of the overlay's opening, and of each tab's first showing.
void statistics(benchmark::State& state) {
    TimedGame game;
    game.settleIn();
    for (auto iteration : state) {
        state.counters["opening_ms"] = game.time([&] { game.open(screens::CityStats{}); }).worstMs();
        for (const std::string tab : statisticsTabs) {
            const auto show = [&] {
                game.tapText(tab);
                game.wait(1000);
            };
            state.counters[tab + "_ms"] = game.time(show).worstMs();
        }
    }
}
BENCHMARK(statistics)->Apply(once);

/// Opens the longest list for the first time, spins the wheel to its end, and comes back to it.
void catalogue(benchmark::State& state) {
    constexpr int wheelSteps = 400;
    constexpr Vec2 overList{480, 450};
    TimedGame game;
    game.settleIn();
    const auto open = [&] {
        game.open(screens::AddBuilding{});
        game.wait(5500); // The menu of sub-categories would take the tap.
        game.tapNamed(decorationsTab);
        game.wait(500);
    };
    const auto scroll = [&] {
        for (int step = 0; step < wheelSteps; ++step) game.wheel(overList, -1);
    };
    for (auto iteration : state) {
        const FrameCosts opening = game.time(open);
        state.counters["opening_ms"] = opening.worstMs();
        state.counters["opening_wall_ms"] = opening.worstWallMs;
        game.time(scroll).report(state);

        // Now and then a large picture finds no room among what the first opening has left, and takes a page once more.
        std::array<double, 3> reopenings{};
        for (double& ms : reopenings) {
            game.closeOverlay();
            ms = game.time(open).worstMs();
        }
        std::ranges::sort(reopenings);
        state.counters["reopening_ms"] = reopenings[1];
    }
}
BENCHMARK(catalogue)->Apply(once);

/// It is painted over the first few seconds.
void cityMap(benchmark::State& state) {
    TimedGame game;
    game.settleIn();
    const auto open = [&] {
        game.open(screens::CityMap{});
        game.wait(4000);
    };
    for (auto iteration : state) game.time(open).report(state);
}
BENCHMARK(cityMap)->Apply(once);

} // namespace
} // namespace bm
