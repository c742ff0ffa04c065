#include "play/tour.hpp"

#include "city/catalogue/tutorial_steps.hpp"
#include "city/world/placement.hpp"

namespace bm {
namespace {

/// Nothing here changes the game but fingers and keys.
class NewPlayer : public Tour {
protected:
    /// Reads the guide's two pages that begin at this step.
    void listen(int step) {
        for (const int page : {step, step + 1}) {
            await(tutorialSteps()[page - 1]);
            drive().wait(1200);
            picture("guide");
            tapAt({480, 200});
        }
    }

    void awaitTask(std::string_view text) {
        await(text);
        drive().wait(1000);
        picture("task");
    }

    void buildForTheGuide(std::string_view kind) {
        const std::int64_t spent = stats().counters.totalMoneySpent;
        awaitTask("tap here to add buildings to your city");
        stop("catalogue", {"#addBuilding"}, kind);
        stop("card", {kind}, "BUILD");
        stop("placing", {"BUILD"}, "#confirm");
        press({"#confirm"});
        EXPECT_GT(stats().counters.totalMoneySpent, spent);
    }

    void layRoadForTheGuide() {
        awaitTask("tap here to add transportation to your city");
        stop("picker", {"#addTransport"}, "#road");
        press({"#road"});
        const TilePos tile = plotBesideRoad();
        tapTile(tile);
        tapTile(tile - TilePos{1, 0});
        picture("road");
        press({"#confirm"});
        EXPECT_TRUE(game().city.map[tile].isRoad());
    }

    /// The front corner of the free plot of 2 x 2 tiles that is nearest to the middle of the screen.
    TilePos plotBesideRoad() {
        const CityMap& map = game().city.map;
        for (int radius = 1; radius < 8; ++radius) {
            for (const TilePos at : tilesAround(scene().camera.centreTile(), radius)) {
                const bool hasRoad = map[at + TilePos{1, 0}].isRoad() || map[at + TilePos{0, 1}].isRoad();
                if (hasRoad && canPlace(map, at, {game().catalogue.at("r1")})) return at;
            }
        }
        throw std::runtime_error("there is no free plot in sight");
    }

    void buildUntilTheNextLevel() {
        const int level = stats().progress.level;
        for (int house = 0; house < 30 && stats().progress.level == level; ++house) {
            press({"#addBuilding"});
            awaitCatalogue();
            press({"#r1", "BUILD", "#confirm"});
            if (offers("#cancel")) press({"#cancel"});
            drive().wait(3000);
        }
        ASSERT_GT(stats().progress.level, level);
    }

    /// What stands and lies on every tile.
    std::vector<std::string> plan() {
        std::vector<std::string> tiles;
        for (const TilePos at : mapTiles) {
            const Tile& tile = game().city.map[at];
            tiles.emplace_back(tile.building ? tile.building.name() : tile.isRoad() ? "road" : "");
        }
        return tiles;
    }
};

TEST_F(NewPlayer, Tutorial) {
    stop("terms", {}, "ACCEPT");
    press({"ACCEPT"});
    listen(1);
    buildForTheGuide("#r1");
    listen(4);
    buildForTheGuide("#c1");
    drive().wait(3000);
    EXPECT_EQ(stats().totals.buildingsWithoutRoads, 0) << "the start city keeps the first spots beside its roads";
    listen(7);
    layRoadForTheGuide();
    listen(10);
    buildForTheGuide("#d1");

    stop("farewell", {}, "RENAME");
    stop("naming", {"RENAME"}, "city name");
    drive().type("Little Brindle");
    drive().key("return");
    drive().wait(1500);
    picture("alone");
    drive().wait(7000);

    buildUntilTheNextLevel();
    drive().wait(2000);
    stop("level", {}, "#close");
    press({"#close"});
    awaitCity();

    const std::vector<std::string> built = plan();
    const Progress reached = stats().progress;
    const Wallet saved = stats().wallet;
    escape();
    stop("quitting", {}, "Quit your game?");
    press({"YES"});
    drive().until([&] { return drive().loop.hasQuit(); }, "the game to quit");

    relaunch(60);
    drive().until([&] { return stats().gates.isLive(); }, "the city");
    awaitCity();
    drive().wait(2000);
    picture("back");
    EXPECT_FALSE(stats().tutorial.firstLoad);
    EXPECT_EQ(stats().identity.cityName, "little brindle");
    EXPECT_EQ(stats().progress.level, reached.level);
    EXPECT_GE(stats().wallet.getMoney(), saved.getMoney());
    EXPECT_GE(stats().wallet.getGold(), saved.getGold());
    EXPECT_TRUE(plan() == built);
}

} // namespace
} // namespace bm
