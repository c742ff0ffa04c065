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
        {Road, 'r', {"9 13 10", "12 33 14", "8 11 7"}},
        {Road, 'H', {"83 156 84", "155 90 157", "82 154 81"}},
        {Path, 'p', {"9 13 10", "12 23 14", "8 11 7"}},
        {Railway, '=', {"9 13 10", "12 23 14", "8 11 7"}},
        {Subway, 's', {"9 13 10", "12 23 14", "8 11 7"}},
        {Overpass, 'o', {"119 123 120", "122 139 124", "118 121 117"}},
    };
    for (const auto& [network, symbol, expected] : cases) {
        origin.x += 10;
        draw(TextPicture(3, std::string(3, symbol)));
        EXPECT_EQ(pieces(network, 3, 3), expected) << symbol;
    }
}

TEST_F(Networks, LooseEndsAndLoneTilesWaitForTheFullPass) {
    for (int x = 0; x < 3; ++x) tap(Road, at(x, 1), 6);
    tap(Road, at(1, 0), 5);
    tap(Road, at(1, 2), 5);
    tap(Road, at(4, 0), 5);
    EXPECT_EQ(pieces(Road, 5, 3), (TextPicture{". 5 . . 5",  //
                                               "6 33 6 . .", //
                                               ". 5 . . ."}));
    checkRoads(city);
    EXPECT_EQ(pieces(Road, 5, 3), (TextPicture{". 3 . . .",  //
                                               "2 33 4 . .", //
                                               ". 1 . . ."}));
    EXPECT_FALSE(map[at(4, 0)].isRoad());
}

TEST_F(Networks, ManualModeChoosesButDoesNotWrite) {
    drawPieces(Road, {"6 5 6"});
    gameStats.settings.manualMode = true;
    EXPECT_EQ(redrawPiece(city, Road, at(1, 0)), 6);
    checkRoads(city);
    EXPECT_EQ(pieces(Road, 3, 1), TextPicture{"6 5 6"});
}

TEST_F(Networks, AVariantLastsAsLongAsItsShape) {
    drawPieces(Railway, {". 5", "6 19", ". 5"});
    EXPECT_EQ(redrawPiece(city, Railway, at(1, 1)), std::nullopt);
    tap(Railway, at(0, 1), 0);
    EXPECT_EQ(map[at(1, 1)].indexRailway(), 5);
}

TEST_F(Networks, ADiagonalSpreadsAlongAStaircase) {
    drawPieces(Road, {". . 3", ". 9 7", "2 39 ."});
    drawPieces(Railway, {". . 3", ". 9 7", "2 26 ."});
    checkRoads(city);
    checkRailway(city);
    EXPECT_EQ(pieces(Road, 3, 3), (TextPicture{". . 3", ". 41 39", "2 39 ."}));
    EXPECT_EQ(pieces(Railway, 3, 3), (TextPicture{". . 3", ". 28 26", "2 26 ."}));

    EXPECT_FALSE(doesRailwayFormAnInvalidConnection(map, at(2, 1), 26));
    EXPECT_TRUE(doesRailwayFormAnInvalidConnection(map, at(2, 1), 29));
}

TEST_F(Networks, RoadsJoinHighways) {
    draw({"...r...", //
          "...r...", //
          "rrHHHHH", //
          "...r.r."});
    EXPECT_EQ(pieces(Road, 7, 4), (TextPicture{". . . 3 . . .",         //
                                               ". . . 5 . . .",         //
                                               "2 6 76 145 80 142 149", //
                                               ". . . 1 . 1 ."}));
}

TEST_F(Networks, ARoadLaidAgainstAHighwayBecomesATransitionEvenInManualMode) {
    drawPieces(Road, {"79", "5"});
    gameStats.settings.manualMode = true;
    beginSession(Tool::Road);
    redrawSurrounding(city, Road, at(0, 1));
    EXPECT_EQ(pieces(Road, 1, 2), (TextPicture{"79", "75"}));

    EXPECT_FALSE(city.uiMoves.entries().at(0).added);
    redrawFromCache(city);
    EXPECT_EQ(pieces(Road, 1, 2), (TextPicture{"79", "5"}));
}

TEST_F(Networks, AnOverpassEndsInRampsWithARoadBeyondEach) {
    draw({"Tooo~..o"});
    EXPECT_EQ(pieces(Overpass, 8, 1), TextPicture{". 112 116 114 . . . ."});
    EXPECT_EQ(pieces(Road, 8, 1), TextPicture{"2 . . . 4 . . ."});
    EXPECT_FALSE(map[at(0, 0)].building);
}

TEST_F(Networks, ARampAtTheMapsEdgeComesDownSooner) {
    origin = {50, 197};
    draw({"o", "o", "o", "o"});
    EXPECT_EQ(pieces(Overpass, 1, 4), (TextPicture{"113", "115", "111", "."}));
    EXPECT_EQ(pieces(Road, 1, 4), (TextPicture{".", ".", ".", "1"}));
}

TEST_F(Networks, TunnelExitsGetStubsOrGoAndComeBackOnCancel) {
    draw({"", ". ~"});
    const TextPicture roads{"93 . 93 . 93 . 93 . 97 . 97", ". . . . 91 . 92 5 . . 5"};
    drawPieces(Road, roads);
    beginSession(Tool::Road);
    checkRoads(city);
    EXPECT_EQ(pieces(Road, 11, 2), (TextPicture{"93 . . . 93 . . . 97 . .", "1 . . . 91 . 92 4 146 . ."}));
    redrawFromCache(city);
    EXPECT_EQ(pieces(Road, 11, 2), roads);

    const TextPicture rails{"32 . 32 . 32 . 32", ". . . . 30 . 32"};
    origin.y += 10;
    drawPieces(Railway, rails);
    beginSession(Tool::Railway);
    map.edit(at(2, 1)).isWater = true;
    checkRailway(city);
    EXPECT_EQ(pieces(Railway, 7, 2), (TextPicture{"32 . . . 32 . .", "1 . . . 30 . 32"}));
    redrawFromCache(city);
    EXPECT_EQ(pieces(Railway, 7, 2), rails);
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

    addPiece(city, Railway, at(2, 2), 0);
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
    EXPECT_EQ(pieces(Subway, 5, 1), TextPicture{"2 6 . 6 4"});
    EXPECT_FALSE(addPiece(city, Subway, at(2, 0), 6));

    moveBuildingFrom(city, at(3, 1), at(2, 0));
    EXPECT_EQ(pieces(Subway, 5, 1), TextPicture{"2 6 6 13 4"});

    removeBuilding(city, at(3, 1));
    EXPECT_EQ(pieces(Subway, 5, 2), (TextPicture{"2 6 6 13 4", ". . . 1 ."}));
}

TEST_F(Networks, RemovingATreeBesideASubwayLaysNone) {
    draw({"ssT"});
    removeBuilding(city, at(2, 0));
    EXPECT_EQ(pieces(Subway, 3, 1), TextPicture{"2 4 ."});
}

} // namespace
} // namespace bm
