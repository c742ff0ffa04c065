#include "support/driver/invariants.hpp"

#include "base/text.hpp"
#include "support/driver/city_lines.hpp"
#include "support/driver/driver.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/screens.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

namespace bm {
namespace {

using Findings = std::vector<std::string>;

const LayerStack& layersOf(Driver& driver) {
    return cityScene(driver.game().ui).layers;
}

bool showsControl(const Driver& driver, std::string_view name) {
    return std::ranges::count(driver.screen().targets, name, &SeenObject::text) > 0;
}

/// A dialog lies on the stage itself, and locks the screen beneath it.
bool showsDialog(Driver& driver) {
    if (driver.display.systemLayer().childCount() > 0) return true;
    return std::ranges::any_of(driver.display.stage().children(), [](const DisplayObject& object) {
        return std::ranges::count(Group::from(object).children(), "lock", &DisplayObject::name) > 0;
    });
}

/// A copy of the city, without what a tool has yet to confirm, that is worked out from its map alone.
struct FreshCity {
    explicit FreshCity(Game& game) : stats(game.gameStats), city(game.catalogue, stats, game.language, random) {
        for (const TilePos at : mapTiles) city.map.edit(at) = game.city.map[at];
        for (const Move& move : game.city.uiMoves.entries()) city.map.edit(move.at) = move.restore;
        rebuildWholeMap(city);
        recalculateAtOnce(city);
    }

    GameStats stats;
    Random random;
    City city;
};

std::string findFalseFigures(Driver& driver) {
    Game& game = driver.game();
    // Upgrades are counted when their screen closes.
    if (!game.gameStats.gates.myMap || game.overlayName() == screens::BuildingInfo::name) return {};
    // A run may wait for the tool in hand, and so may the run that a chain of rapid building ends with.
    const bool isInChain = game.gameStats.settings.rapidBuild && game.city.screen.uiMoveObject;
    if (isInChain || (game.simulation.isRecalculating() && !game.city.screen.uiMode.isIdle())) return {};
    if (game.simulation.isRecalculating()) return "the recalculation does not end";

    const auto fresh = std::make_unique<FreshCity>(game);
    Lines kept, expected;
    writeFigures(kept, game.city);
    writeFigures(expected, fresh->city);
    if (game.city.uiMoves.empty()) {
        writeMarks(kept, game.city);
        writeMarks(expected, fresh->city);
    }
    return findDifference(kept, expected);
}

std::string findCollidingScreens(Driver& driver) {
    const Game& game = driver.game();
    Findings screens(layersOf(driver).popup.childCount(), "a popup");
    // An overlay or a tool may ask a question of its own. A popup has none.
    if (!screens.empty() && showsDialog(driver)) screens.push_back("a dialog");
    if (!game.overlayName().empty()) screens.push_back("the overlay " + game.overlayName());
    if (!game.city.screen.uiMode.isIdle()) screens.push_back("a tool");
    if (screens.size() > 1) return join(screens, " and ");
    return !game.gameStats.gates.myMap && showsControl(driver, "addBuilding") ? "the own HUD over another city" : "";
}

std::string findDeadEndInTutorial(Driver& driver) {
    const Game& game = driver.game();
    const bool isBusy = !game.overlayName().empty() || !game.city.screen.uiMode.isIdle() || showsDialog(driver);
    if (!game.gameStats.tutorial.firstLoad || isBusy || showsAnything(layersOf(driver).tutorial)) return {};
    return fmt::format("nothing is to be seen of step {}", game.gameStats.tutorial.step);
}

std::string findStrayAlpha(Driver& driver) {
    const Game& game = driver.game();
    const LayerStack& layers = layersOf(driver);
    if (!game.overlayName().empty() || layers.popup.childCount() > 0 || showsDialog(driver)) return {};

    Findings findings;
    const auto expect = [&](double usual, std::initializer_list<Group> group) {
        for (const Group& layer : group) {
            if (layer.childCount() == 0 || std::abs(opacityOf(layer) - usual) < 0.001) continue;
            findings.push_back(fmt::format("{} at {:.2f} for {}", layer.name(), opacityOf(layer), usual));
        }
    };
    const Tool tool = game.city.screen.uiMode.tool;
    if (tool == Tool::None) {
        expect(1, {layers.ui, layers.land, layers.path, layers.road, layers.transportOverlay, layers.overpass,
                   layers.railway, layers.railwayTop, layers.building});
        expect(1, {layers.car, layers.carOverpass, layers.train, layers.boat, layers.ship, layers.plane});
        expect(layers.people.isVisible() ? 1 : 0, {layers.people});
        expect(LayerStack::foamAlpha, {layers.landWater});
        expect(0, {layers.subway, layers.subwayTrain, layers.tunnel, layers.graph});
    } else if (tool == Tool::Road || tool == Tool::Overpass) {
        expect(0, {layers.people, layers.car, layers.carOverpass});
    } else if (tool == Tool::Heatmap || tool == Tool::Subway) {
        expect(0, {layers.people, layers.car, layers.carOverpass, layers.train, layers.boat, layers.plane});
    }
    return join(findings, ", ");
}

std::string findSecondTrack(Driver& driver) {
    const Findings tracks = tracksPlaying(driver.audio);
    return tracks.size() > 1 ? join(tracks, " and ") : "";
}

} // namespace

double opacityOf(const DisplayObject& object) {
    if (!object) return 1;
    return object.isVisible() ? object.alpha() * opacityOf(object.parent()) : 0;
}

bool showsAnything(const Group& layer) {
    return layer.childCount() > 0 && opacityOf(layer) > 0;
}

std::vector<std::string> tracksPlaying(const Audio& audio) {
    std::vector<std::string> tracks;
    for (int channel = 1; channel <= Audio::channelCount; ++channel) {
        const std::string_view name = audio.streamName(channel);
        if (!name.empty() && !contains(name, "rain") && !audio.isPaused(channel)) tracks.emplace_back(name);
    }
    return tracks;
}

std::span<const Invariant> invariants() {
    static constexpr Invariant all[] = {
        {"figures and marks equal a fresh recalculation", findFalseFigures},
        {"at most one screen is on top", findCollidingScreens},
        {"a tutorial shows a way forward", findDeadEndInTutorial},
        {"layers are at their usual alpha", findStrayAlpha},
        {"one track plays", findSecondTrack},
    };
    return all;
}

} // namespace bm
