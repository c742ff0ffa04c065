#include "world_test.hpp"

#include "city/world/water.hpp"

#include <set>

namespace bm {
namespace {

struct RedrawnTiles : MapListener {
    std::set<TilePos> tiles;
    void groundChanged(TilePos at) override { tiles.insert(at); }
    void subwayChanged(TilePos at) override { tiles.insert(at); }
};

struct Moves : WorldTest {
    /// Half the time a straight, since those build bridges; otherwise any piece at all.
    Piece anyPiece(Network network) {
        Piece piece = random.between(5, 6) + (network == Network::Overpass ? overpassOffset : 0);
        if (random.oneIn(2)) return piece;
        do piece = random.between(0, 161);
        while (!isPieceOf(network, piece));
        return piece;
    }

    void editAtRandom(TileRect area) {
        const auto network = city.screen.uiMode.network();
        for (int i = 0; i < 40; ++i) {
            const TilePos where{random.between(area.first.x, area.last.x), random.between(area.first.y, area.last.y)};
            gameStats.settings.manualMode = random.oneIn(8);
            if (network) {
                tap(*network, where, anyPiece(*network));
                if (random.oneIn(20)) checkNetwork(city, *network);
            } else {
                addWater(city, where);
                redrawWater(city, where);
            }
        }
        if (network) checkNetwork(city, *network);
        if (network == Network::Railway) checkTrainStations(city);
    }
};

TEST_F(Moves, CancellingAnyRunOfEditsGivesBackTheSameMap) {
    constexpr Tool tools[] = {Tool::Road,    Tool::Road,   Tool::Overpass, Tool::Path,
                              Tool::Railway, Tool::Subway, Tool::Water};
    origin = {1, 1}; // The map's edge has rules of its own.
    const TileRect area{origin, at(9, 9)};
    const TileRect watched = area.grownBy(3).clippedTo(mapTiles);

    for (int round = 0; round < 120; ++round) {
        if (round % 12 == 0) {
            city.screen.uiMode = {};
            clearMap(city);
            draw({"TT.~~~.T.T", "T.T~~~TT..", ".T.~~~..TT", "~~~~~~~~~~", "~~~~~~~~~~", "T.T~~~T.T.", ".TT~~~.T.T"});
            build("m15", at(1, 9));
        }
        const auto before = records(watched);
        beginSession(random.pick(tools));
        editAtRandom(area);
        ASSERT_NE(records(watched), before);
        if (round % 3 == 0) continue; // Confirmed, for later sessions to run into.

        const auto edited = records(watched);
        RedrawnTiles redrawn;
        const Scope listening;
        city.listener.attach(listening, redrawn);
        redrawFromCache(city);
        ASSERT_EQ(records(watched), before) << "round " << round;
        EXPECT_TRUE(city.uiMoves.empty());

        std::size_t i = 0;
        for (const TilePos tile : watched) {
            EXPECT_TRUE(edited[i] == before[i] || redrawn.tiles.contains(tile)) << tile;
            ++i;
        }
    }
}

TEST_F(Moves, RubbingOutANewPathBringsTheTreeBack) {
    draw({"T"});
    beginSession(Tool::Path);
    addPiece(city, Network::Path, origin, 5);
    EXPECT_EQ(map[origin].building.name(), "tp5");
    addPiece(city, Network::Path, origin, 5);
    EXPECT_EQ(tileRecord(map[origin]), "50,,t1");
    EXPECT_EQ(city.uiMoves.entries().size(), 1U);
}

TEST_F(Moves, TheWaterToolKeepsItsFirstRecordAndTheTreeStaysDrowned) {
    draw({"T"});
    beginSession(Tool::Water);
    EXPECT_TRUE(addWater(city, origin));
    EXPECT_FALSE(addWater(city, origin));
    EXPECT_FALSE(map[origin].building);
    EXPECT_TRUE(city.uiMoves.find(origin)->added);
}

TEST_F(Moves, OnlyMarkedTilesCanBeUnmarked) {
    beginSession(Tool::Remove);
    addMoveToCache(city, at(0, 0), {.added = true});
    addMoveToCache(city, at(1, 0), {.added = false});
    map.edit(at(0, 0)).groundType = 3;

    removeMoveFromCache(city, at(1, 0));
    removeMoveFromCache(city, at(0, 0));
    EXPECT_EQ(map[at(0, 0)].groundType, 0);
    EXPECT_FALSE(city.uiMoves.isInCache(at(0, 0)));
    EXPECT_EQ(city.uiMoves.find(at(1, 0))->at, at(1, 0));
}

TEST_F(Moves, NothingIsRecordedWithoutAToolOrAChange) {
    addPiece(city, Network::Road, origin, 5);
    EXPECT_TRUE(city.uiMoves.empty());

    beginSession(Tool::Road);
    feedback.sounds.clear();
    addPiece(city, Network::Road, at(5, 5), 0);
    EXPECT_TRUE(city.uiMoves.empty());
    EXPECT_TRUE(feedback.sounds.empty());
}

} // namespace
} // namespace bm
