#include "city/actions/transport_drawing.hpp"

#include "support/test_city.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using testing::ElementsAre;

struct TransportDrawingTest : TestCity, testing::Test {
    /// A row of guides to the right of the picture's corner: '.' none, 'g' a guide, 'b' one that is a bridge.
    std::string guidesToTheRight(Network network, Piece piece, int length) {
        std::string row(static_cast<std::size_t>(length), '.');
        for (const GuidePiece& guide : findGuides(map, network, piece, origin)) {
            const int column = guide.at.x - origin.x;
            if (guide.at.y == origin.y && column > 0 && column < length) row[column] = guide.isSpan ? 'b' : 'g';
        }
        return row;
    }

    std::vector<std::string> tunnelShapes(TunnelView view, TilePos where) {
        std::vector<std::string> shapes;
        for (const TunnelPiece& piece : findTunnels(map, view)) {
            if (piece.at == where) shapes.push_back(piece.shape);
        }
        return shapes;
    }
};

TEST_F(TransportDrawingTest, AGuidedRunBridgesWaterInEitherDirectionAndIsCounted) {
    draw({"...~~~...", ".........", "...~~~..."});
    TransportDrawing drawing(city, Network::Road, 5);
    for (const TilePos tap : {at(1, 0), at(7, 0), at(7, 2), at(1, 2)}) {
        if (tap == at(7, 2)) drawing.choose(5);
        drawing.tap(tap);
    }
    EXPECT_EQ(drawing.piece(), 6);
    EXPECT_TRUE(drawing.commit());

    const std::string bridge = ". 2 6 104 103 102 6 4 .";
    EXPECT_THAT(pieces(Network::Road, 9, 3), ElementsAre(bridge, ". . . . . . . . .", bridge));
    EXPECT_EQ(gameStats.counters.totalRoadsPlaced, 14);
}

TEST_F(TransportDrawingTest, GuidesStopWhereTheirNetworkCannotGo) {
    struct Case {
        Network network;
        std::string land;
        std::string guides;
    };
    const Case cases[] = {
        {Network::Road, "..T~~.rr.", ".ggbbg..."},   {Network::Road, "..~~#....", ".gbb....."},
        {Network::Path, "..rr.pp..", ".gggg...."},   {Network::Railway, "..~.ooo..", ".ggg....."},
        {Network::Subway, ".T~~rr.#.", ".gggggg.."},
    };
    for (const auto& [network, land, guides] : cases) {
        origin.y += 3;
        draw({land});
        EXPECT_EQ(guidesToTheRight(network, 5, 9), guides) << land;
    }

    origin.y += 3;
    draw({"..~~."});
    build("c1", at(4, 0));
    EXPECT_EQ(guidesToTheRight(Network::Road, 5, 5), ".g...") << "the far shore is built on";
}

TEST_F(TransportDrawingTest, TheFirstGuideOfADiagonalLeavesTheAnchorAlone) {
    TransportDrawing drawing(city, Network::Road, 39);
    gameStats.settings.manualMode = true;
    drawing.tap(at(0, 1));
    drawing.tap(at(0, 0));
    EXPECT_THAT(pieces(Network::Road, 1, 2), ElementsAre("41", "39"));
}

TEST_F(TransportDrawingTest, RefusalsNameWhatWasRefusedAndChangeNothing) {
    draw({"rrr", "...", "~#."});
    drawPieces(Network::Railway, {". . . . . 27"});
    build("c1", at(2, 2));
    struct Case {
        Network network;
        Piece piece;
        TilePos tap;
        std::string_view reason;
    };
    const Case cases[] = {
        {Network::Road, 79, at(1, 0), "can't build highway here"},
        {Network::Road, 5, at(2, 2), "can't build a road here"},
        {Network::Road, 91, {50, 1}, "can't build a tunnel here"},
        {Network::Road, 96, {200, 50}, "can't build a tunnel here"},
        {Network::Railway, 30, at(0, 2), "can't build a tunnel here"},
        {Network::Railway, 26, at(6, 0), "can't build hyperloop here"},
        {Network::Overpass, 115, at(5, 0), "can't build overpass here"},
        {Network::Path, 5, at(2, 2), "can't build a path here"},
        {Network::Subway, 5, at(1, 2), "land is not unlocked yet"},
    };
    for (const Case& refused : cases) {
        feedback.texts.clear();
        TransportDrawing(city, refused.network, refused.piece).tap(refused.tap);
        EXPECT_THAT(feedback.texts, ElementsAre(testing::Pair(refused.tap, refused.reason)));
        EXPECT_TRUE(city.uiMoves.empty()) << refused.reason;
    }
}

TEST_F(TransportDrawingTest, ItsOwnStraightTakesABridgeDownAndLiftingARoadBringsTheTreeBack) {
    draw({"..~~~..", ".......", "T......"});
    TransportDrawing drawing(city, Network::Road, 6);
    drawing.tap(at(0, 0));
    drawing.tap(at(6, 0));
    drawing.choose(5);
    drawing.tap(at(3, 0));
    EXPECT_TRUE(map[at(3, 0)].isBridge());
    drawing.choose(6);
    drawing.tap(at(3, 0));
    EXPECT_FALSE(map[at(2, 0)].isRoad() || map[at(3, 0)].isRoad() || map[at(4, 0)].isRoad());

    drawing.tap(at(0, 2));
    EXPECT_FALSE(map[at(0, 2)].building);
    drawing.tap(at(0, 2));
    EXPECT_TRUE(map[at(0, 2)].building.isTree());
}

TEST_F(TransportDrawingTest, ATileThatRunsPastItsNeighboursJoinsThem) {
    struct Case {
        Network network;
        std::vector<std::pair<Piece, TilePos>> taps;
        TextPicture after;
    };
    const Case cases[] = {
        {Network::Road, {{5, {1, 0}}}, {"2 6 6 4", ". . . ."}},
        {Network::Road, {{6, {1, 1}}}, {"2 13 6 4", ". 1 . ."}},
        {Network::Road, {{5, {3, 0}}, {6, {2, 1}}}, {"2 6 13 4", ". . 1 ."}},
        {Network::Path, {{6, {1, 1}}}, {"2 13 6 4", ". 1 . ."}},
        {Network::Subway, {{5, {2, 0}}}, {"2 6 6 4", ". . . ."}},
        {Network::Overpass, {{115, {1, 0}}}, {"112 116 116 114", ". . . ."}},
    };
    for (const bool manualMode : {false, true}) {
        for (const auto& [network, taps, after] : cases) {
            origin.y += 5;
            drawPieces(network, {network == Network::Overpass ? "112 116 116 114" : "2 6 6 4"});
            TransportDrawing drawing(city, network, 0);
            gameStats.settings.manualMode = manualMode;
            for (const auto& [piece, tap] : taps) {
                drawing.choose(piece);
                drawing.tap(at(tap.x, tap.y));
            }
            drawing.commit();
            EXPECT_EQ(pieces(network, 4, 2), after);
        }
    }
}

TEST_F(TransportDrawingTest, AShortFootbridgeStillGetsItsFarLanding) {
    draw({"pp~."});
    TransportDrawing drawing(city, Network::Path, straights.along(Side::Left));
    drawing.tap(at(2, 0));
    drawing.commit();
    EXPECT_THAT(pieces(Network::Path, 4, 1), ElementsAre("2 6 37 4"));
}

TEST_F(TransportDrawingTest, ASingleTileCutsNoHighwayOffFromItsRoad) {
    const TextPicture street{"2 76 80 149"};
    drawPieces(Network::Road, street);
    TransportDrawing drawing(city, Network::Road, 80);
    drawing.tap(at(1, 1));
    drawing.commit();
    EXPECT_EQ(pieces(Network::Road, 4, 1), street);
}

TEST_F(TransportDrawingTest, ManualModeLeavesASingleTileAsItWasLaid) {
    TransportDrawing drawing(city, Network::Road, 7);
    gameStats.settings.manualMode = true;
    drawing.tap(at(0, 2));
    drawing.choose(6);
    drawing.tap(at(0, 0));
    drawing.tap(at(3, 0));
    EXPECT_EQ(map[at(0, 2)].indexRoad(), 7);
}

TEST_F(TransportDrawingTest, ATreeFitsATileThatJoinsAndStandsAgainWhereALoneOneIsCleared) {
    draw({"ppp..", ".T..T"});
    TransportDrawing drawing(city, Network::Path, 6);
    drawing.tap(at(1, 1));
    drawing.choose(6);
    drawing.tap(at(4, 1));
    drawing.commit();
    EXPECT_THAT(pieces(Network::Path, 5, 2), ElementsAre("2 13 4 . .", ". 1 . . ."));
    EXPECT_EQ(map[at(1, 1)].building.name(), "tp1");
    EXPECT_EQ(map[at(4, 1)].building.name(), "t1");
}

TEST_F(TransportDrawingTest, ATreeThatIsFittedToANewPieceKeepsItsUpgrades) {
    draw({"ppppp"});
    putBuilding(city, at(2, 0), catalogue.at("tp6"), 7);
    TransportDrawing drawing(city, Network::Path, straights.alongY);
    drawing.tap(at(2, 1));
    drawing.tap(at(2, 3));
    drawing.commit();
    EXPECT_EQ(map[at(2, 0)].building.name(), "tp13");
    EXPECT_EQ(map[at(2, 0)].building.upgrade, 7);
}

TEST_F(TransportDrawingTest, ACancelAfterAnyTapsRestoresTheMap) {
    draw({"rrrr~~..T.", "..T.~~ppp.", "HHH.~~..T.", "....~~===.", "ooo.~~sss."});
    build("m15", at(3, 7));
    const TileRect around = TileRect{origin, at(9, 8)}.grownBy(3);
    const auto before = records(around);

    for (int round = 0; round < 20; ++round) {
        const Network network = allNetworks[round % allNetworks.size()];
        const Piece straight = network == Network::Overpass ? 115 : 5;
        TransportDrawing drawing(city, network, straight);
        for (int tap = 0; tap < 12; ++tap) {
            const Piece any = random.between(0, 161);
            if (random.oneIn(3)) drawing.choose(isPieceOf(network, any) ? any : straight);
            drawing.tap(at(random.between(0, 9), random.between(0, 8)));
        }
        drawing.cancel();
        ASSERT_EQ(records(around), before) << "round " << round;
    }
}

TEST_F(TransportDrawingTest, ACancelledTrackLeavesNoPlatform) {
    build("m15", at(2, 1));
    TransportDrawing drawing(city, Network::Railway, straights.along(Side::Left));
    drawing.tap(at(0, 2));
    drawing.tap(at(4, 2));
    ASSERT_TRUE(map.getTileStats(at(2, 2)).isStation);
    drawing.cancel();
    EXPECT_FALSE(map.getTileStats(at(2, 2)).isStation);
}

TEST_F(TransportDrawingTest, ClosingAGapInTheTrackCompletesThePlatform) {
    draw({"", "", "== =="});
    build("m15", at(2, 1));
    TransportDrawing drawing(city, Network::Railway, straights.alongY);
    drawing.tap(at(2, 2));
    drawing.commit();
    EXPECT_TRUE(map.getTileStats(at(1, 2)).isStation && map.getTileStats(at(2, 2)).isStation);
}

TEST_F(TransportDrawingTest, ASecondTapTakesAShortFootbridgeAway) {
    draw({"pp~pp"});
    TransportDrawing drawing(city, Network::Path, straights.along(Side::Left));
    drawing.tap(at(2, 0));
    EXPECT_EQ(map[at(2, 0)].indexPath(), shortFootbridges.along(Side::Left));
    drawing.tap(at(2, 0));
    EXPECT_FALSE(map[at(2, 0)].isPath());
}

TEST_F(TransportDrawingTest, TunnelsPairUpAndCross) {
    drawPieces(Network::Road, {". . 91 . 91", "98 . . 96 91", ". . . . .", ". . 93 . 97"});
    EXPECT_THAT(tunnelShapes(TunnelView::Highlight, at(2, 1)), ElementsAre("d6s5"));
    EXPECT_THAT(tunnelShapes(TunnelView::Highlight, at(2, 0)), ElementsAre("s3"));
    EXPECT_THAT(tunnelShapes(TunnelView::Highlight, at(4, 0)), ElementsAre()) << "another tunnel starts first";
    EXPECT_THAT(tunnelShapes(TunnelView::Highlight, at(4, 3)), ElementsAre("s1"));
    EXPECT_THAT(tunnelShapes(TunnelView::Subway, at(4, 3)), ElementsAre("d1"));

    // A guide pairs a road exit with a road exit only.
    EXPECT_EQ(findTunnelGuide(map, Network::Road, 91, at(2, 0)).back().at, at(2, 3));
    EXPECT_EQ(findTunnelGuide(map, Network::Road, 91, at(4, 1)).back().at.y, maxTilesY);
}

} // namespace
} // namespace bm
