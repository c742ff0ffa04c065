#include "world_test.hpp"

#include "city/world/edge_trees.hpp"
#include "city/world/surroundings.hpp"
#include "city/world/water.hpp"

#include <set>

namespace bm {
namespace {

using MapQueries = WorldTest;

TEST_F(MapQueries, ShoresFollowTheLandAround) {
    draw({"~~~.~.~~~", //
          "~~~...~..", //
          "~~~~..~.."});
    const std::pair<TilePos, Piece> cases[] = {{at(0, 0), 7},  {at(1, 1), 0},  {at(2, 1), 2},  {at(2, 2), 42},
                                               {at(3, 2), 12}, {at(4, 0), 15}, {at(6, 0), 16}, {at(7, 0), 5},
                                               {at(6, 1), 6},  {at(3, 0), 0}};
    for (const auto& [where, piece] : cases) EXPECT_EQ(getWaterTileIndex(map, where), piece) << where;

    map.edit({1, 5}).isWater = true;
    EXPECT_EQ(getWaterTileIndex(map, {1, 5}), 12) << "the sea lies beyond the edge";

    std::set<Piece> reachable;
    for (int land = 0; land < 256; ++land) reachable.insert(shorePiece(static_cast<std::uint8_t>(land)));
    EXPECT_EQ(reachable.size(), 47U) << "all from 0 to 48 but 32 and 41";
}

TEST_F(MapQueries, EdgeTreesFitThePieces) {
    const struct {
        Piece road, path, railway, overpass;
        std::vector<std::string> trees;
    } cases[] = {
        {0, 12, 0, 0, {"tp12"}},  {0, 31, 0, 0, {}},        {95, 0, 0, 0, {"t144"}},
        {39, 26, 0, 0, {"t13"}},  {39, 2, 0, 0, {}},        {9, 0, 0, 0, {"t11"}},
        {9, 0, 0, 119, {}},       {8, 0, 5, 118, {"t14"}},  {0, 0, 9, 0, {"t133", "t131", "t139"}},
        {0, 0, 30, 0, {"t132"}},  {0, 5, 30, 0, {}},        {0, 9, 23, 0, {}},
        {41, 5, 28, 0, {"t139"}}, {0, 0, 6, 115, {"t135"}}, {0, 0, 0, 0, {}},
    };
    for (const auto& [road, path, railway, overpass, trees] : cases) {
        Tile& tile = map.edit(origin);
        tile.setPiece(Network::Road, road);
        tile.setPiece(Network::Path, path);
        tile.setPiece(Network::Railway, railway);
        tile.setPiece(Network::Overpass, overpass);
        EXPECT_EQ(getTree(map, origin), trees) << tileRecord(tile);
    }
    map.edit(origin).layers[Network::Path] = {.present = true};
    EXPECT_TRUE(getTree(map, origin).empty()) << "a path without a piece";
}

TEST_F(MapQueries, EveryEdgeTreeIsInTheCatalogue) {
    for (const Network network : allNetworks) {
        for (Piece piece = 1; piece <= 161; ++piece) {
            if (!isPieceOf(network, piece)) continue;
            (map.edit(origin) = {}).setPiece(network, piece);
            for (const std::string& name : getTree(map, origin)) EXPECT_TRUE(catalogue.getBuilding(name)) << name;
        }
    }
}

TEST_F(MapQueries, EachNeedCountsItsOwnNeighbours) {
    const TilePos anchor = at(2, 2);
    drawPieces(Network::Railway, {"5"});
    EXPECT_TRUE(isNextToTransport(map, anchor, 2));
    EXPECT_FALSE(isNextToRoad(map, anchor, 2));
    EXPECT_FALSE(isNextToRailway(map, anchor, 2)) << "a corner";

    drawPieces(Network::Railway, {". 7"});
    EXPECT_TRUE(isNextToRailway(map, anchor, 2));
    EXPECT_FALSE(isNextToRailway(map, anchor, 2, RailTrack::Platform));

    build("m69", at(0, 3));
    EXPECT_TRUE(isNextToRoad(map, anchor, 2)) << "a car park";
    EXPECT_FALSE(isNextToWater(map, {1, 1}, 1)) << "the border ring";
}

TEST_F(MapQueries, AServiceReachesASquareWithoutItsCorners) {
    const int reach = build("csp1", origin, 2).reach();
    const auto police = [&](TilePos where, int size = 1) {
        return getCountOfCityServicesForBuilding(map, where, size)[CityService::Police];
    };
    EXPECT_EQ(police(at(1, 1)), 0) << "it has no road";

    drawPieces(Network::Path, {". 5"});
    EXPECT_EQ(reach, catalogue.at("csp1").radius + 1);
    EXPECT_EQ(police(at(reach, reach - 1)), 1);
    EXPECT_EQ(police(at(reach, reach)), 0);
    EXPECT_EQ(police(at(reach + 1, 0)), 0);
    EXPECT_EQ(police(at(reach + 1, 0), 2), 1);
}

TEST_F(MapQueries, FootprintsAreMarkedFromTheirAnchors) {
    build("r1", origin);
    build("padlock", at(5, 5));
    const Occupancy& corner = map.getTileStats(at(-1, -1)).occupancy;
    EXPECT_EQ(corner.name(), "r1");
    EXPECT_EQ(corner.anchor, origin);
    EXPECT_FALSE(corner.isBaseTile);
    EXPECT_TRUE(map.getTileStats(origin).occupancy.isBaseTile);
    EXPECT_FALSE(map.isTileABuilding(at(5, 5)));

    moveBuildingFrom(city, {1, 1}, origin);
    rebuildBuildings(city);
    EXPECT_FALSE(corner.isBuilding());
    EXPECT_TRUE(map.isTileABuilding({1, 1}));
    EXPECT_FALSE(map.isTileABuilding({0, 0}));
}

TEST_F(MapQueries, ClearingTheMapEndsItsWorkAndLocksWhatIsNotOwned) {
    build("r1", origin);
    const Owner oldMap = map.scope();
    const int generation = map.generation();
    gameStats.progress.unlockedAreas = {};

    clearMap(city);
    EXPECT_FALSE(oldMap.alive());
    EXPECT_NE(map.generation(), generation);
    EXPECT_FALSE(map[origin].building || map.isTileABuilding(origin));
    EXPECT_FALSE(map.isTileLocked({91, 110}));
    EXPECT_TRUE(map.isTileLocked({90, 110}) && map.isTileLocked({91, 111}) && map.isTileLocked({-5, 0}));
    EXPECT_TRUE(map[(TilePos{0, 7})].isWater && map[(TilePos{999, 7})].isWater);
}

} // namespace
} // namespace bm
