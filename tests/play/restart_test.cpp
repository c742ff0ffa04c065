// Starting the game again must change nothing that a player can see or count.
// For a long hunt, by a release build with -DBRINDLEMARK_TESTS=ON:
//     RESTART_PLAYERS=1000 build/release/bin/test-play --gtest_filter='*RestartPlay*'
// A failure comes back for the same player alone: --gtest_filter='*RestartPlay*/417'
#include "play/social_play.hpp"

#include "city/catalogue/levels.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/terrain/new_map.hpp"
#include "city/world/tile_record.hpp"
#include "engine/display/gpu/texture.hpp"
#include "engine/display/nodes/label_node.hpp"
#include "engine/display/nodes/shape_node.hpp"
#include "support/driver/city_lines.hpp"
#include "support/driver/invariants.hpp"
#include "view/overlays/citystats/figures/transport.hpp"
#include "view/scene/tools/map_tool.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/vehicles/traffic.hpp"

#include <ctime>

namespace bm {
namespace {

/// A player edits one neighbourhood at random. What is to be seen before and after a restart is written down as lines
/// of text, and compared as two files are.
///
/// These may differ, and are left out:
/// - where vehicles are, how many private cars chance has put on the streets, the weather, and the music's turn;
/// - what time brings: money, yields, news and countdowns;
/// - the shade of the ground, of which a save may drop a hundredth.
class RestartPlay : public SocialPlay, public testing::WithParamInterface<int> {
protected:
    // What a player does.

    TilePos anyTile() { return centre_ + TilePos{dice_.between(-7, 7), dice_.between(-7, 7)}; }

    /// A tap, and another a few tiles on: a line, a block or a river, as the tool has it.
    void useTool() {
        const TilePos from = anyTile();
        for (const TilePos at : {from, from + (dice_.oneIn(2) ? TilePos{6, 0} : TilePos{0, 6})}) {
            scene().tools->inHand()->tap(at);
            drive().wait(300);
        }
        scene().tools->inHand()->confirm();
    }

    /// Stations, stops, ports and runways as often as all the others.
    const BuildingSpec& anyKind() {
        const std::span kinds = game().city.catalogue.buildings();
        const bool isTransport = dice_.oneIn(2);
        while (true) {
            const BuildingSpec& kind = dice_.pick(kinds);
            if (!kind.isPadlock() && (kind.type == BuildingType::Transport) == isTransport) return kind;
        }
    }

    /// On that tile, or on the nearest with room.
    void build(const BuildingSpec& kind, TilePos at) {
        scene().placement->startBuildingPlacement({.spec = &kind, .from = at});
        if (!scene().placement->isActive()) return drive().key("escape"); // There was no room.
        pressIcon(drive(), "confirm");
    }

    void buildRunway() {
        const TilePos end = anyTile();
        for (int x = 0; x < 5; ++x) {
            build(game().catalogue.at("rw2"), end + TilePos{x, 0});
            rest(500);
        }
    }

    void remove() {
        const TilePos at = game().city.map.getTileStats(anyTile()).occupancy.anchor;
        if (game().city.map[at].building.isBuilt()) scene().tools->deleteBuilding(at);
    }

    void edit() {
        Tools& tools = *scene().tools;
        constexpr auto networks = enumValues<results::AddRoad::Kind>();
        switch (dice_.between(1, 10)) {
        case 1:
        case 2:
        case 3: return build(anyKind(), anyTile());
        case 4: return buildRunway();
        case 5: return remove();
        case 6: tools.openWater(); break;
        case 7: tools.openForest(); break;
        case 8: tools.openBulldozer(); break;
        default: tools.openTransport(dice_.pick(networks));
        }
        useTool();
    }

    /// A new level may come up meanwhile, and its coins need their time too.
    void rest(double ms) {
        for (drive().wait(ms); !scene().isIdle(); drive().wait(ms)) {
            if (showsControl("close")) pressIcon(drive(), "close");
        }
    }

    void startOver() {
        game().storage.resetMyMap(ResetMode::Hard, {.grid = generateNewMap(Landscape::Normal, 10, dice_)});
        awaitCity(drive(), true);
        stats().tutorial.firstLoad = false;
        stats().wallet.setMoney(100'000'000);
        centre_ = {maxTilesX / 2, maxTilesY / 2};
    }

    void gainLevel() {
        stats().progress.xp = xpToLeaveLevel(stats().progress.level);
        drive().until([&] { return showsControl("close"); }, "the new level");
    }

    void goAbroad() {
        pressIcon(drive(), "leaderboard");
        drive().until("elsewhere");
        visit(drive());
        goHome(drive());
    }

    // What there is to see.

    Lines lookAround() {
        // The camera does not stir for less than a tile.
        for (const TilePos at : {TilePos{1, 1}, centre_}) scene().camera.centreOn(at);
        rest(5000);
        Lines seen;
        writeFigures(seen, game().city);
        writeMarks(seen, game().city);
        addTiles(seen);
        addTraffic(seen);
        const LayerStack& layers = scene().layers;
        for (const Group& layer :
             {layers.land, layers.path, layers.road, layers.overpass, layers.railway, layers.building, layers.ui}) {
            addSights(seen, layer);
        }
        return seen;
    }

    /// A record begins with the shade.
    void addTiles(Lines& seen) {
        for (const TilePos at : mapTiles) {
            const Tile& tile = game().city.map[at];
            const std::string record = tileRecord(tile);
            if (!tile.building.hasYield()) seen.insert(fmt::format("{}, {}: {}", at.x, at.y, record.substr(2)));
        }
    }

    void addTraffic(Lines& seen) {
        const stats::Transport transport = stats::transportOf(game().city);
        seen.insert(fmt::format("{} cars replaced", transport.carsReplaced));
        for (const TransportKind kind : enumValues<TransportKind>()) {
            const stats::TransportRow& row = transport.kinds[kind];
            seen.insert(fmt::format("transport {}: {} vehicles, {} %", static_cast<int>(kind), row.vehicles,
                                    row.percentOfTrips));
        }
        Traffic& traffic = *scene().traffic;
        const Fleet<Car>& cars = traffic.roads.carManager()->cars();
        seen.insert(fmt::format("{} trains, {} buses, {} on duty", traffic.rails.trainManager()->trains().size(),
                                std::ranges::count(cars, car_types::bus, &Car::carType),
                                std::ranges::count_if(cars, [](const Car& car) { return car.duty != TilePos{}; })));
    }

    /// Controls, texts and pictures.
    void addSights(Lines& seen, const Group& group) {
        constexpr std::string_view passing[] = {"moneyPlate", "messageBar", "aeroplane", "drone"};
        for (const DisplayObject& child : group.children()) {
            const std::string name(child.name());
            const bool isFlyingCoin = name.empty() && group == scene().layers.ui;
            if (opacityOf(child) == 0 || isFlyingCoin || std::ranges::count(passing, name) > 0) continue;
            if (!name.empty()) seen.insert("control " + name);
            const LabelNode* label = nodeAs<LabelNode>(child);
            if (label && !contains(label->block.text, " : ")) seen.insert("text " + label->block.text);
            addPicture(seen, child);
            addSights(seen, Group::from(child));
        }
    }

    /// Sprites, aircraft and traffic lights change by themselves.
    void addPicture(Lines& seen, const DisplayObject& object) {
        const ShapeNode* shape = nodeAs<ShapeNode>(object);
        if (!shape || !shape->picture || shape->sprite) return;

        const MapArt& art = scene().art;
        const Texture* texture = shape->picture.texture();
        const bool changes =
            texture == art.planes.frame(1).texture() || texture == art.trafficLights.frame(1).texture();
        const Vec2 at = object.toScreen({});
        if (changes || !texture->hasFile() || !game().ui.screen().bounds().contains(at)) return;
        const TextureFrame& frame = texture->frame(shape->picture.index());
        seen.insert(fmt::format("picture of {} x {} from {}, {} at {:.0f}, {:.0f}", frame.full.width, frame.full.height,
                                frame.part.x, frame.part.y, at.x, at.y));
    }

    TilePos centre_ = metropolis::riverside;
    Random dice_{static_cast<std::uint64_t>(GetParam())};
};

TEST_P(RestartPlay, ARestartChangesNothing) {
    enum Habit { StartsOver, GoesAbroad, GainsLevel, Count };
    const auto habit = static_cast<Habit>(GetParam() % Count);
    if (habit == GoesAbroad) {
        goOnline();
        options.now = std::time(nullptr); // The server's own.
        server.upload("elsewhere", {{"map", R"([["50"]])"}});
    }
    enterMetropolis();
    if (habit == StartsOver) startOver();
    for (int edits = 0; edits < 12; ++edits) {
        edit();
        rest(1000);
    }
    if (habit == GoesAbroad) goAbroad();
    if (habit == GainsLevel) gainLevel();
    const Lines before = lookAround();
    drive().close();
    relaunch();
    enterCity();
    EXPECT_EQ(findDifference(before, lookAround()), "") << "before the restart, for after it";
}

INSTANTIATE_TEST_SUITE_P(Players, RestartPlay, testing::Range(1, 1 + numberFromEnvironment("RESTART_PLAYERS", 3)),
                         testing::PrintToStringParamName());

} // namespace
} // namespace bm
