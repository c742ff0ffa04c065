#include "world_test.hpp"

#include <array>
#include <cstddef>
#include <utility>

namespace bm {
namespace {

using enum Network;

struct Networks : WorldTest {
    /// What a tile becomes between these pieces: above it, on its right, below it and on its left.
    Piece pieceBetween(Network network, Piece own, const std::array<Piece, 4>& around) {
        map.edit(origin).setPiece(network, own);
        for (std::size_t i = 0; i < around.size(); ++i) {
            map.edit(neighbour(origin, allSides[i])).setPiece(network, around[i]);
        }
        redrawPiece(city, network, origin);
        return map[origin].piece(network);
    }
};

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

TEST_F(Networks, CurvesAndJunctionsTurnDiagonalTowardsADiagonalNeighbour) {
    // A dead end, 1, connects on every side and asks for no diagonal.
    using Case = std::pair<std::array<Piece, 4>, Piece>;
    const Case roads[] = {
        {{41, 0, 0, 1}, 39},  {{1, 0, 0, 44}, 39}, {{42, 1, 0, 0}, 40}, {{1, 45, 0, 0}, 40}, // curves
        {{0, 39, 1, 0}, 41},  {{0, 1, 43, 0}, 41}, {{0, 0, 40, 1}, 42}, {{0, 0, 1, 43}, 42}, //
        {{0, 46, 1, 44}, 45}, {{0, 1, 1, 50}, 47}, {{0, 1, 54, 1}, 47},                      // the stem down
        {{0, 1, 43, 1}, 47},  {{0, 49, 1, 1}, 48}, {{0, 1, 51, 1}, 48},                      //
        {{1, 46, 0, 45}, 43}, {{1, 1, 0, 48}, 49}, {{53, 1, 0, 1}, 49},                      // up
        {{45, 1, 0, 1}, 49},  {{47, 1, 0, 1}, 50}, {{1, 52, 0, 1}, 50},                      //
        {{42, 1, 39, 0}, 44}, {{1, 39, 1, 0}, 53}, {{1, 1, 39, 0}, 53},                      // to the right
        {{1, 46, 1, 0}, 53},  {{42, 1, 1, 0}, 54}, {{1, 42, 1, 0}, 54},                      //
        {{41, 0, 40, 1}, 46}, {{1, 0, 1, 40}, 52}, {{1, 0, 40, 1}, 52},                      // to the left
        {{1, 0, 1, 44}, 52},  {{1, 0, 1, 41}, 51}, {{41, 0, 1, 1}, 51},                      //
    };
    const Case tracks[] = {
        {{28, 0, 0, 1}, 26}, {{1, 0, 0, 28}, 26}, {{29, 1, 0, 0}, 27}, {{1, 29, 0, 0}, 27},
        {{0, 26, 1, 0}, 28}, {{0, 1, 26, 0}, 28}, {{0, 0, 27, 1}, 29}, {{0, 0, 1, 27}, 29},
    };
    for (const auto& [around, piece] : roads) {
        EXPECT_EQ(pieceBetween(Road, 1, around), piece) << testing::PrintToString(around);
    }
    for (const auto& [around, piece] : tracks) {
        EXPECT_EQ(pieceBetween(Railway, 1, around), piece) << testing::PrintToString(around);
    }
}

TEST_F(Networks, TheSecondLookOfASessionCarriesADiagonalBackAgainstTheSweep) {
    for (const Network network : {Road, Path, Railway}) {
        const bool isRoad = network == Road;
        origin.x += 10;
        drawPieces(network, {". . 3", isRoad ? ". 9 39" : ". 9 26", "9 7", "1"});
        beginSession(isRoad ? Tool::Road : network == Path ? Tool::Path : Tool::Railway);
        checkNetwork(city, network);
        EXPECT_EQ(map[at(0, 2)].piece(network), isRoad ? 41 : 28) << static_cast<int>(network);
    }
}

TEST_F(Networks, ASubwayLineGrowsWhicheverPieceIsLaidAtItsEnd) {
    draw({"sss"});
    beginSession(Tool::Subway);
    tap(Subway, at(3, 0), straights.alongY);
    checkSubway(city);
    EXPECT_EQ(pieces(Subway, 4, 1), TextPicture{"2 6 6 4"});
}

TEST_F(Networks, AGapInOneOfTwoRoadsSideBySideLeavesNoJunctionOpenOnAKerb) {
    drawPieces(Road, {"2 6 6 6 6 6 6 6 4", "2 6 6 6 6 6 6 6 4"});
    beginSession(Tool::Road);
    tap(Road, at(4, 1), 0);
    checkRoads(city);
    EXPECT_EQ(pieces(Road, 9, 2), (TextPicture{"9 6 6 13 6 13 6 6 10", "8 6 6 7 . 8 6 6 7"}));
}

TEST_F(Networks, ARampWallsOffTheRoadUnderItOnTheSideWhereItComesDown) {
    const struct {
        Piece ramp, road, highway;
    } cases[] = {{111, 11, 154}, {112, 12, 155}, {113, 13, 156}, {114, 14, 157}};
    for (const auto& [ramp, road, highway] : cases) {
        map.edit(origin).setPiece(Overpass, ramp);
        EXPECT_EQ(pieceBetween(Road, 1, {1, 1, 1, 1}), road);
        EXPECT_EQ(pieceBetween(Road, 146, {146, 146, 146, 146}), highway);
    }
    EXPECT_EQ(pieceBetween(Road, 80, {0, 6, 0, 80}), 149) << "no transition to the road behind the wall";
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

TEST_F(Networks, ASubwayLineGoesOnToWhereItsLastStationStood) {
    draw({"sss"});
    build("m62", at(3, 0));
    checkSubway(city);
    removeBuilding(city, at(3, 0));
    EXPECT_EQ(pieces(Subway, 4, 1), TextPicture{"2 6 6 4"});
}

TEST_F(Networks, RemovingATreeBesideASubwayLaysNone) {
    draw({"ssT"});
    removeBuilding(city, at(2, 0));
    EXPECT_EQ(pieces(Subway, 3, 1), TextPicture{"2 4 ."});
}

} // namespace
} // namespace bm
