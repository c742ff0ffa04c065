/// The map tools in the metropolis, worked by touch: the slowest frame of a tap, a largest block and a commit.
#include "city/actions/building_placement.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/world/building_edits.hpp"
#include "support/metropolis.hpp"
#include "timed_game.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"

#include <numeric>
#include <tuple>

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
    }

    TileRect block() const { return {field - acrossBlock, field}; }

    /// Clears the block and all that reaches into it, and leaves that kind of building on every tile of it.
    void level(const BuildingSpec* cover) {
        constexpr int largestBuilding = 4;
        City& city = game().city;
        city.traffic->disableAllAnimations();
        for (const TilePos at : block().grownBy(largestBuilding).clippedTo(mapTiles)) {
            city.map.edit(at) = {};
            if (cover && block().contains(at)) putBuilding(city, at, *cover);
            city.listener->groundChanged(at);
            city.listener->buildingChanged(at);
        }
        rebuildWholeMap(city);
        city.traffic->enableAllAnimations();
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

    void open(const std::function<void()>& openTool) {
        usesBefore = landUse();
        step("opening", openTool);
    }

    void commit(int leastChanged = 1) {
        step("commit", [this] { tapNamed("confirm"); });
        const int changed = std::transform_reduce(usesBefore.begin(), usesBefore.end(), landUse().begin(), 0,
                                                  std::plus(), std::not_equal_to());
        state.counters["changed_tiles"] = changed;
        if (changed < leastChanged || !game().city.screen.uiMode.isIdle()) state.SkipWithError("the edit was not made");
    }

    benchmark::State& state;
    TilePos field; ///< Free land, two tiles square.
    std::vector<Use> usesBefore;
};

void roadTool(benchmark::State& state) {
    EditedTown town(state);
    for (auto iteration : state) {
        town.open([&] { town.scene().tools->openTransport(results::AddRoad::Kind::Road); });
        town.step("tap", [&] { town.tapTile(town.field); });
        town.step("block", [&] { town.tapTile(town.field - TilePos{1, 0}); }); // along a guide
        town.commit();
    }
}
BENCHMARK(roadTool)->Apply(once);

/// From as far away as the camera goes, so that much of the block is on the screen.
void editBlock(EditedTown& town, void (Tools::*open)(), int leastChanged) {
    const TileRect block = town.block();
    town.scene().camera.setZoom(minZoom);
    town.lookAt(block.last);
    for (auto iteration : town.state) {
        town.open([&] { std::invoke(open, *town.scene().tools); });
        town.step("tap", [&] { town.tapTile(block.last); });
        town.lookAt(block.first + TilePos{5, 5});
        town.step("block", [&] { town.tapTile(block.first); });
        town.lookAt(block.first + TilePos{acrossBlock.x / 2, acrossBlock.y / 2});
        town.commit(leastChanged);
    }
}

/// On a block that is bare, or covered with the building `cover`, so that every tile of it changes.
void blockTool(benchmark::State& state, void (Tools::*open)(), std::string_view cover) {
    EditedTown town(state);
    town.level(town.game().catalogue.getBuilding(cover));
    editBlock(town, open, 1000);
}
BENCHMARK_CAPTURE(blockTool, water, &Tools::openWater, "")->Apply(once);
BENCHMARK_CAPTURE(blockTool, forest, &Tools::openForest, "")->Apply(once);
BENCHMARK_CAPTURE(blockTool, felling, &Tools::openBulldozer, "t1")->Apply(once);

/// On the suburb as it stands, with its roads and its traffic.
void bulldozerTool(benchmark::State& state) {
    EditedTown town(state);
    editBlock(town, &Tools::openBulldozer, 1);
}
BENCHMARK(bulldozerTool)->Apply(once);

void placementTool(benchmark::State& state) {
    EditedTown town(state);
    const BuildingSpec& house = town.game().catalogue.at("r1");
    for (auto iteration : state) {
        town.open([&] { town.scene().placement->startBuildingPlacement({.spec = &house}); });
        town.commit();
    }
}
BENCHMARK(placementTool)->Apply(once);

} // namespace
} // namespace bm
