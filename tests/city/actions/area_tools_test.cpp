#include "city/actions/building_placement.hpp"
#include "city/actions/building_removal.hpp"
#include "city/actions/bulldozing.hpp"
#include "city/actions/forest_planting.hpp"
#include "city/actions/ground_editing.hpp"
#include "city/actions/transport_drawing.hpp"
#include "city/simulation/rebuilds.hpp"
#include "support/test_city.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using testing::Pair;

struct AreaToolsTest : TestCity, testing::Test {
    AreaToolsTest() { gameStats.settings.texturingMode = true; }

    void bulldoze(std::initializer_list<TilePos> taps) {
        Bulldozing bulldozing(city);
        for (const TilePos tap : taps) bulldozing.tap(tap);
        bulldozing.commit();
    }
};

TEST_F(AreaToolsTest, ABlockIsLimitedByTheProductOfItsDifferencesAndARefusalKeepsTheAnchor) {
    ForestPlanting forest(city);
    forest.tap(at(0, 0));
    forest.tap(at(32, 33));
    EXPECT_THAT(feedback.texts, ElementsAre(Pair(at(32, 33), "too many changes")));
    EXPECT_FALSE(forest.canCommit() || forest.canRegenerate());

    forest.tap(at(31, 32));
    EXPECT_EQ(city.uiMoves.entries().size(), 32U * 33U);
    forest.tap({1, 1});
    forest.tap({200, 1});
    EXPECT_EQ(city.uiMoves.entries().size(), 32U * 33U + 200U);
    EXPECT_TRUE(forest.canCommit() && forest.canRegenerate());
}

TEST_F(AreaToolsTest, AWaterBlockSparesTreesRoadsAndLockedLandAndACancelRestoresItsShading) {
    draw({"T.T#..", "..rr.."});
    map.edit(at(1, 1)).noise = 0.9;
    const auto before = records();

    for (const bool keeps : {false, true}) {
        WaterEditing water(city);
        water.tap(at(0, 0));
        water.tap(at(5, 1));
        EXPECT_TRUE(map[at(0, 0)].isWater && !map[at(0, 0)].building);
        EXPECT_FALSE(map[at(2, 0)].isWater || map[at(3, 0)].isWater || map[at(2, 1)].isWater);
        EXPECT_NE(map[at(2, 0)].noise, 0.5);
        keeps ? void(water.commit()) : water.cancel();
        EXPECT_EQ(records() == before, !keeps);
    }
    EXPECT_EQ(gameStats.counters.totalWaterPlaced, 8);
}

TEST_F(AreaToolsTest, ASecondTapUndoesATextureButACancelledOneNeverComesBack) {
    draw({".#."});
    TexturePainting first(city, 0);
    for (const int type : {3, 5, 5}) {
        first.choose(type);
        first.tap(origin);
    }
    EXPECT_EQ(map[origin].groundType, 3);
    first.choose(5);
    first.tap(origin);
    first.tap(at(2, 0));
    EXPECT_EQ(map[at(1, 0)].groundType, 0) << "locked";
    EXPECT_EQ(map[at(2, 0)].groundType, 5);
    first.cancel();

    TexturePainting second(city, 5);
    second.choose(0);
    second.tap(origin);
    EXPECT_EQ(map[origin].groundType, 0);
}

TEST_F(AreaToolsTest, EveryTreeOfEveryDensityIsInTheCatalogue) {
    const std::size_t sizes[] = {28, 32, 41, 159};
    for (int mode = 1; mode <= 4; ++mode) {
        EXPECT_EQ(forestTrees(mode).size(), sizes[mode - 1]);
        for (const int tree : forestTrees(mode)) EXPECT_TRUE(catalogue.getBuilding("t" + std::to_string(tree))) << tree;
    }
    EXPECT_THAT(forestTrees(4), Not(Contains(15)));
}

TEST_F(AreaToolsTest, AForestKeepsItsShoreAndVergeTreesThroughARerollAndIsPaidForOnce) {
    draw({".T...", ".~~~.", ".~~~.", "ppppp"});
    ForestPlanting forest(city);
    forest.tap(at(0, 0));
    forest.tap(at(4, 3));
    gameStats.settings.forestMode = 3;
    forest.regenerate();

    EXPECT_EQ(map[at(1, 0)].building.name(), "t1");
    EXPECT_EQ(map[at(1, 1)].building.name(), "t11");
    EXPECT_FALSE(map[at(2, 1)].building);
    EXPECT_EQ(map[at(2, 3)].building.name(), "tp6");
    EXPECT_THAT(forestTrees(3), Contains(numberInName(map[origin].building.name())));

    std::int64_t cost = 0;
    for (const Move& move : city.uiMoves.entries()) cost += map[move.at].building->price;
    gameStats.wallet.setMoney(cost);
    forest.commit();
    EXPECT_EQ(gameStats.wallet.getMoney(), 0);
    EXPECT_EQ(gameStats.counters.byType[BuildingType::Decorations].spent, cost);

    ForestPlanting tooDear(city);
    tooDear.tap(at(9, 9));
    EXPECT_FALSE(tooDear.canCommit());
    EXPECT_FALSE(tooDear.commit());
    EXPECT_FALSE(map[at(9, 9)].building);
}

TEST_F(AreaToolsTest, BulldozingOneTileOfAnOverpassTakesItsSpanAndLeavesTheOneThatCrossesIt) {
    draw({".......", "...o...", "...o...", ".ooooo.", "...o...", "...o..."});
    map.edit(at(2, 3)).setPiece(Network::Path, 5);
    bulldoze({at(2, 3)});
    EXPECT_THAT(pieces(Network::Overpass, 6, 6), ElementsAre(". . . . . .", ". . . 113 . .", ". . . 115 . .",
                                                             ". . . 115 . .", ". . . 115 . .", ". . . 111 . ."));
}

TEST_F(AreaToolsTest, TheBulldozerClearsTreesAndTransportButNotBuildingsAndAThirdTapDeselects) {
    draw({"TT.", "rrr"});
    build("c1", at(2, 0));
    bulldoze({at(0, 0), at(2, 1), at(0, 0)});
    EXPECT_TRUE(map[at(0, 0)].building.isTree());

    bulldoze({at(0, 0), at(2, 1)});
    EXPECT_FALSE(map.isTileABuilding(at(0, 0)) || map[at(1, 1)].isRoad());
    EXPECT_TRUE(map[at(2, 0)].building);
    EXPECT_EQ(gameStats.counters.totalBuildingsDestroyed, 2);
}

TEST_F(AreaToolsTest, BulldozedTrackTakesThePlatformBesideItAlong) {
    draw({"", "", "====="});
    build("m15", at(2, 1));
    checkTrainStations(city);
    ASSERT_TRUE(map.getTileStats(at(2, 2)).isStation);
    bulldoze({at(3, 2)});
    EXPECT_FALSE(map.getTileStats(at(2, 2)).isStation) << "the track ends here now";
}

TEST_F(AreaToolsTest, BoatsFollowEveryChangeOfWhatStandsInTheWater) {
    draw({"~~~~", "~~~~", "~~~~"});
    const auto isOpen = [&](TilePos where) { return map.getTileStats(where).waterTile > 0; };
    rebuildWater(city);

    drawPieces(Network::Road, {". 5"});
    bulldoze({at(1, 0)});
    EXPECT_TRUE(isOpen(at(1, 0)));

    TransportDrawing road(city, Network::Road, straights.alongY);
    road.tap(at(2, 1));
    road.tap(at(2, 2));
    road.commit();
    EXPECT_FALSE(isOpen(at(2, 1)));

    const PlacementOrder order{.spec = &catalogue.at("d1")};
    beginPlacement(city, order, at(0, 1));
    commitPlacement(city, order, {});
    EXPECT_FALSE(isOpen(at(0, 1)));
    deleteBuildings(city, {{at(0, 1)}});
    EXPECT_TRUE(isOpen(at(0, 1)));
}

TEST_F(AreaToolsTest, TheBulldozerSparesATreeBoughtWithGoldEvenWhenThePathUnderItGoes) {
    BuildingSpec goldTree = catalogue.at("t1");
    goldTree.gold = 5;
    putBuilding(city, at(0, 0), goldTree);
    putBuilding(city, at(1, 0), goldTree);
    drawPieces(Network::Path, {". 5"});
    EXPECT_FALSE(canBulldoze(map[at(0, 0)]));

    bulldoze({at(0, 0), at(1, 0)});
    EXPECT_FALSE(map[at(1, 0)].isPath());
    EXPECT_TRUE(map[at(0, 0)].building && map[at(1, 0)].building);
}

} // namespace
} // namespace bm
