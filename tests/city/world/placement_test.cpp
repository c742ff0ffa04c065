#include "world_test.hpp"

#include "city/world/placement.hpp"

namespace bm {
namespace {

struct Placement : WorldTest {
    /// For each tile of the picture's row, 'Y' if a new building of that kind could be anchored on it.
    std::string verdicts(std::string_view name, int columns, int row = 0, bool mirrored = false) const {
        std::string marks;
        for (int x = 0; x < columns; ++x) {
            marks += canPlace(map, at(x, row), {.spec = catalogue.at(name), .mirrored = mirrored}) ? 'Y' : '-';
        }
        return marks;
    }
};

TEST_F(Placement, TheWholeFootprintMustBeFreeLand) {
    draw({".rr..~..#..T..pp..."});
    build("d1", at(18, 0));
    EXPECT_EQ(verdicts("r1", 20), "Y---Y--Y--YYYY---Y--");
    EXPECT_EQ(verdicts("d1", 20), "Y--YYYYY-YYYYY--YY-Y");
    EXPECT_EQ(verdicts("t1", 20), "Y--YYYYY-YY-YY--YY-Y");

    origin = {0, 50};
    EXPECT_EQ(verdicts("r1", 3), "--Y");
    origin = {200, 50};
    EXPECT_EQ(verdicts("r1", 3), "Y--");
}

TEST_F(Placement, AMovedBuildingIsNotInItsOwnWay) {
    build("r1", origin);
    const Placeable moved{.spec = catalogue.at("r1"), .start = origin};
    EXPECT_FALSE(canPlace(map, at(1, 0), {.spec = moved.spec}));
    EXPECT_TRUE(canPlace(map, at(1, 0), moved));

    map.edit(origin).isWater = true;
    EXPECT_FALSE(canPlace(map, at(1, 0), moved));
    EXPECT_TRUE(canPlace(map, origin, moved));
}

TEST_F(Placement, WaterBuildingsNeedTheirWater) {
    draw({"~~~~", "~~~~", "~~~~"});
    EXPECT_EQ(verdicts("m68", 8, 2), "--YY----");
    EXPECT_EQ(verdicts("r57", 8, 2), "-----Y--");
}

TEST_F(Placement, RoadsideBuildingsLineUpWithTheirRoad) {
    drawPieces(Network::Road, {"5 6 79 80 148 38 33 91 5 5 5 ."});
    map.edit(at(8, 0)).setPiece(Network::Railway, 6);
    map.edit(at(9, 0)).setPiece(Network::Overpass, 116);
    build("m2", at(10, 0));
    EXPECT_EQ(verdicts("m2", 12), "Y-----------");
    EXPECT_EQ(verdicts("m2", 12, 0, true), "-Y----------");
    EXPECT_EQ(verdicts("m9", 12), "--Y-Y-------");
    EXPECT_EQ(verdicts("m9", 12, 0, true), "---Y--------");
    EXPECT_EQ(verdicts("d136", 12), "-----Y------");
    EXPECT_TRUE(canPlace(map, at(10, 0), {.spec = catalogue.at("m2"), .start = at(10, 0)}));
}

TEST_F(Placement, OnlyItsEdgeTreesMayStandOnANetwork) {
    drawPieces(Network::Road, {"7 8 ."});
    EXPECT_EQ(verdicts("t13", 3), "Y-Y");
    EXPECT_EQ(verdicts("t1", 3), "--Y");
}

TEST_F(Placement, LandscapesOverlapEachOtherButNothingElse) {
    build("l8", at(1, 0));
    build("d1", at(4, 0));
    EXPECT_EQ(verdicts("l8", 7), "Y-YY--Y");
}

TEST_F(Placement, TheSearchTriesWallToWallAndThenRings) {
    const Placeable house{.spec = catalogue.at("r1")};
    build("r1", origin);
    EXPECT_EQ(getFreeTile(city, origin, house), at(2, 0));
    build("r1", at(2, 0));
    EXPECT_EQ(getFreeTile(city, origin, house), at(-2, 0));

    gameStats.tutorial.firstLoad = true;
    EXPECT_EQ(getFreeTile(city, origin, house), at(-2, -2));
    EXPECT_EQ(getFreeTile(city, origin, {.spec = catalogue.at("m68")}), std::nullopt);
}

} // namespace
} // namespace bm
