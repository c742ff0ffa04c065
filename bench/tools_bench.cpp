/// The map tools in the metropolis, worked by touch: the slowest frame of a tap, a largest block and a commit.
#include "city/actions/building_placement.hpp"
#include "support/metropolis.hpp"
#include "timed_game.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"

namespace bm {
namespace {

/// From a corner of the largest block that a tool accepts to the opposite one.
constexpr TilePos acrossBlock{31, 32};

struct EditedTown : TimedGame {
    explicit EditedTown(benchmark::State& benchmark) : state(benchmark) {
        settleIn();
        stats().settings.texturingMode = true;
        field = findFirstTile(game().city, {.spec = &game().catalogue.at("r1")}, metropolis::suburb).value();
        lookAt(field);
        usesBefore = landUse();
    }

    using Use = std::tuple<bool, bool, const BuildingSpec*>;
    std::vector<Use> landUse() {
        std::vector<Use> uses;
        for (const TilePos at : mapTiles) {
            const Tile& tile = game().city.map[at];
            uses.emplace_back(tile.isWater, tile.isRoad(), tile.building.spec);
        }
        return uses;
    }

    void lookAt(TilePos tile) {
        scene().camera.centreOn(tile);
        time([this] { wait(500); });
    }

    /// Reports the slowest frame of an action and of the half second after it.
    void step(const std::string& name, const std::function<void()>& action) {
        const auto play = [&] {
            action();
            wait(500);
        };
        state.counters[name + "_ms"] = time(play).worstMs();
    }

    void commit() {
        step("commit", [this] { tapNamed("confirm"); });
        const int changed = std::transform_reduce(usesBefore.begin(), usesBefore.end(), landUse().begin(), 0,
                                                  std::plus(), std::not_equal_to());
        state.counters["changed_tiles"] = changed;
        if (changed == 0 || !game().city.screen.uiMode.isIdle()) state.SkipWithError("the edit was not made");
    }

    benchmark::State& state;
    TilePos field; ///< Free land, two tiles square.
    std::vector<Use> usesBefore;
};

void roadTool(benchmark::State& state) {
    EditedTown town(state);
    for (auto iteration : state) {
        town.step("opening", [&] { town.scene().tools->openTransport(results::AddRoad::Kind::Road); });
        town.step("tap", [&] { town.tapTile(town.field); });
        town.step("block", [&] { town.tapTile(town.field - TilePos{1, 0}); }); // along a guide
        town.commit();
    }
}
BENCHMARK(roadTool)->Apply(once);

void blockTool(benchmark::State& state, void (Tools::*open)()) {
    EditedTown town(state);
    const TilePos corner = town.field - acrossBlock;
    for (auto iteration : state) {
        town.step("opening", [&] { std::invoke(open, *town.scene().tools); });
        town.step("tap", [&] { town.tapTile(town.field); });
        town.lookAt(corner);
        town.step("block", [&] { town.tapTile(corner); });
        town.commit();
    }
}
BENCHMARK_CAPTURE(blockTool, water, &Tools::openWater)->Apply(once);
BENCHMARK_CAPTURE(blockTool, forest, &Tools::openForest)->Apply(once);
BENCHMARK_CAPTURE(blockTool, bulldozer, &Tools::openBulldozer)->Apply(once);

void placementTool(benchmark::State& state) {
    EditedTown town(state);
    const BuildingSpec& house = town.game().catalogue.at("r1");
    for (auto iteration : state) {
        town.step("opening", [&] { town.scene().placement->startBuildingPlacement({.spec = &house}); });
        town.commit();
    }
}
BENCHMARK(placementTool)->Apply(once);

} // namespace
} // namespace bm
