#include "world_test.hpp"

namespace bm {
namespace {

using enum Network;
using Networks = WorldTest;

TEST_F(Networks, ShapesFollowTheNeighbours) {
    const struct {
        Network network;
        char symbol;
        TextPicture expected;
    } cases[] = {
        {road, 'r', {"9 13 10", "12 33 14", "8 11 7"}},
        {road, 'H', {"83 156 84", "155 90 157", "82 154 81"}},
        {path, 'p', {"9 13 10", "12 23 14", "8 11 7"}},
        {railway, '=', {"9 13 10", "12 23 14", "8 11 7"}},
        {subway, 's', {"9 13 10", "12 23 14", "8 11 7"}},
        {overpass, 'o', {"119 123 120", "122 139 124", "118 121 117"}},
    };
    for (const auto& [network, symbol, expected] : cases) {
        origin.x += 10;
        draw(TextPicture(3, std::string(3, symbol)));
        EXPECT_EQ(pieces(network, 3, 3), expected) << symbol;
    }
}

TEST_F(Networks, LooseEndsAndLoneTilesWaitForTheFullPass) {
    for (int x = 0; x < 3; ++x) tap(road, at(x, 1), 6);
    tap(road, at(1, 0), 5);
    tap(road, at(1, 2), 5);
    tap(road, at(4, 0), 5);
    EXPECT_EQ(pieces(road, 5, 3), (TextPicture{". 5 . . 5",  //
                                               "6 33 6 . .", //
                                               ". 5 . . ."}));
    checkRoads(city);
    EXPECT_EQ(pieces(road, 5, 3), (TextPicture{". 3 . . .",  //
                                               "2 33 4 . .", //
                                               ". 1 . . ."}));
    EXPECT_FALSE(map[at(4, 0)].isRoad());
}

TEST_F(Networks, ManualModeChoosesButDoesNotWrite) {
    drawPieces(road, {"6 5 6"});
    gameStats.settings.manualMode = true;
    EXPECT_EQ(redrawPiece(city, road, at(1, 0)), 6);
    checkRoads(city);
    EXPECT_EQ(pieces(road, 3, 1), TextPicture{"6 5 6"});
}

TEST_F(Networks, AVariantLastsAsLongAsItsShape) {
    drawPieces(railway, {". 5", "6 19", ". 5"});
    EXPECT_EQ(redrawPiece(city, railway, at(1, 1)), std::nullopt);
    tap(railway, at(0, 1), 0);
    EXPECT_EQ(map[at(1, 1)].indexRailway(), 5);
}

TEST_F(Networks, ADiagonalSpreadsAlongAStaircase) {
    drawPieces(road, {". . 3", ". 9 7", "2 39 ."});
    drawPieces(railway, {". . 3", ". 9 7", "2 26 ."});
    checkRoads(city);
    checkRailway(city);
    EXPECT_EQ(pieces(road, 3, 3), (TextPicture{". . 3", ". 41 39", "2 39 ."}));
    EXPECT_EQ(pieces(railway, 3, 3), (TextPicture{". . 3", ". 28 26", "2 26 ."}));

    EXPECT_FALSE(doesRailwayFormAnInvalidConnection(map, at(2, 1), 26));
    EXPECT_TRUE(doesRailwayFormAnInvalidConnection(map, at(2, 1), 29));
}

TEST_F(Networks, RoadsJoinHighways) {
    draw({"...r...", //
          "...r...", //
          "rrHHHHH", //
          "...r.r."});
    EXPECT_EQ(pieces(road, 7, 4), (TextPicture{". . . 3 . . .",         //
                                               ". . . 5 . . .",         //
                                               "2 6 76 145 80 142 149", //
                                               ". . . 1 . 1 ."}));
}

TEST_F(Networks, ARoadLaidAgainstAHighwayBecomesATransitionEvenInManualMode) {
    drawPieces(road, {"79", "5"});
    gameStats.settings.manualMode = true;
    beginSession(Tool::road);
    redrawSurrounding(city, road, at(0, 1));
    EXPECT_EQ(pieces(road, 1, 2), (TextPicture{"79", "75"}));

    EXPECT_FALSE(city.uiMoves.entries().at(0).added);
    redrawFromCache(city);
    EXPECT_EQ(pieces(road, 1, 2), (TextPicture{"79", "5"}));
}

TEST_F(Networks, AnOverpassEndsInRampsWithARoadBeyondEach) {
    draw({"Tooo~..o"});
    EXPECT_EQ(pieces(overpass, 8, 1), TextPicture{". 112 116 114 . . . ."});
    EXPECT_EQ(pieces(road, 8, 1), TextPicture{"2 . . . 4 . . ."});
    EXPECT_FALSE(map[at(0, 0)].building);
}

TEST_F(Networks, ARampAtTheMapsEdgeComesDownSooner) {
    origin = {50, 197};
    draw({"o", "o", "o", "o"});
    EXPECT_EQ(pieces(overpass, 1, 4), (TextPicture{"113", "115", "111", "."}));
    EXPECT_EQ(pieces(road, 1, 4), (TextPicture{".", ".", ".", "1"}));
}

TEST_F(Networks, TunnelExitsGetStubsOrGoAndComeBackOnCancel) {
    draw({"", ". ~"});
    const TextPicture roads{"93 . 93 . 93 . 93 . 97 . 97", ". . . . 91 . 92 5 . . 5"};
    drawPieces(road, roads);
    beginSession(Tool::road);
    checkRoads(city);
    EXPECT_EQ(pieces(road, 11, 2), (TextPicture{"93 . . . 93 . . . 97 . .", "1 . . . 91 . 92 4 146 . ."}));
    redrawFromCache(city);
    EXPECT_EQ(pieces(road, 11, 2), roads);

    const TextPicture rails{"32 . 32 . 32 . 32", ". . . . 30 . 32"};
    origin.y += 10;
    drawPieces(railway, rails);
    beginSession(Tool::railway);
    map.edit(at(2, 1)).isWater = true;
    checkRailway(city);
    EXPECT_EQ(pieces(railway, 7, 2), (TextPicture{"32 . . . 32 . .", "1 . . . 30 . 32"}));
    redrawFromCache(city);
    EXPECT_EQ(pieces(railway, 7, 2), rails);
}

TEST_F(Networks, TrackBesideAStationIsAPlatformUntilTheStationGoes) {
    draw({"", "", "=====", ""});
    map.edit(at(1, 2)).isWater = true;
    build("m15", at(2, 1));
    const auto platforms = [&] {
        std::string row;
        for (int x = 0; x < 5; ++x) row += map.getTileStats(at(x, 2)).isStation ? 'P' : '=';
        return row;
    };
    checkTrainStations(city);
    EXPECT_EQ(platforms(), "=PP==");
    EXPECT_FALSE(map[at(1, 2)].isWater);

    addPiece(city, railway, at(2, 2), 0);
    EXPECT_EQ(platforms(), "=P===");

    removeBuilding(city, at(2, 1));
    rebuildBuildings(city);
    checkTrainStations(city);
    EXPECT_EQ(platforms(), "=====");
}

TEST_F(Networks, ASubwayStationStandsInForItsPiece) {
    draw({"sssss"});
    build("m62", at(2, 0));
    checkSubway(city);
    EXPECT_EQ(pieces(subway, 5, 1), TextPicture{"2 6 . 6 4"});
    EXPECT_FALSE(addPiece(city, subway, at(2, 0), 6));

    moveBuildingFrom(city, at(3, 1), at(2, 0));
    EXPECT_EQ(pieces(subway, 5, 1), TextPicture{"2 6 6 13 4"});

    removeBuilding(city, at(3, 1));
    EXPECT_EQ(pieces(subway, 5, 2), (TextPicture{"2 6 6 13 4", ". . . 1 ."}));
}

TEST_F(Networks, RemovingATreeBesideASubwayLaysNone) {
    draw({"ssT"});
    removeBuilding(city, at(2, 0));
    EXPECT_EQ(pieces(subway, 3, 1), TextPicture{"2 4 ."});
}

} // namespace
} // namespace bm
