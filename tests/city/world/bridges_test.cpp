#include "world_test.hpp"

namespace bm {
namespace {

using enum Network;

struct Bridges : WorldTest {
    std::vector<int> bridgeNumbers(int firstColumn, int length) const {
        std::vector<int> numbers;
        for (int i = 0; i < length; ++i) numbers.push_back(map[at(firstColumn + i, 0)].indexBridge);
        return numbers;
    }
};

TEST_F(Bridges, ARoadSpansARiverAndIsRemovedWhole) {
    draw({"rr~~~~~~~~~~~~T"});
    addPiece(city, Road, at(2, 0), 6);
    EXPECT_EQ(pieces(Road, 15, 1), TextPicture{"2 6 104 103 103 103 103 103 103 103 103 103 103 102 4"});
    EXPECT_EQ(bridgeNumbers(2, 12), (std::vector{21, 20, 19, 18, 17, 16, 21, 20, 19, 18, 17, 16}));
    EXPECT_FALSE(map[at(14, 0)].building);

    tap(Road, at(15, 0), 6);
    addPiece(city, Road, at(7, 0), 6);
    EXPECT_EQ(pieces(Road, 16, 1), TextPicture{"2 4 . . . . . . . . . . . . 2 6"});
    EXPECT_EQ(bridgeNumbers(2, 12), std::vector(12, 0));
    EXPECT_TRUE(feedback.texts.empty());
}

TEST_F(Bridges, TheLongestPeriodThatDividesASpanChoosesItsArt) {
    const struct {
        Network network;
        int length, nearEnd, farEnd;
    } cases[] = {{Road, 4, 10, 7}, {Road, 5, 15, 11}, {Road, 7, 28, 22}, {Road, 8, 36, 29},  {Road, 18, 45, 37},
                 {Road, 11, 6, 4}, {Path, 4, 15, 12}, {Path, 6, 11, 9},  {Path, 10, 20, 16}, {Path, 7, 6, 4}};
    for (const auto& [network, length, nearEnd, farEnd] : cases) {
        origin.y += 2;
        drawPieces(network, {"2 4"});
        for (int i = 0; i < length; ++i) map.edit(at(2 + i, 0)).isWater = true;
        addPiece(city, network, at(2, 0), 6);
        EXPECT_EQ(bridgeNumbers(2, length).front(), nearEnd) << length;
        EXPECT_EQ(bridgeNumbers(2, length).back(), farEnd) << length;
    }
}

TEST_F(Bridges, AHighwayCrossesTowardsTheSmallerCoordinate) {
    for (const bool manual : {false, true}) {
        origin.x += 10;
        gameStats.settings.manualMode = false;
        draw({".", "~", "~", "~", "H", "H"});
        gameStats.settings.manualMode = manual;
        addPiece(city, Road, at(0, 3), 79);
        EXPECT_EQ(pieces(Road, 1, 4), (TextPicture{manual ? "79" : "148", "107", "106", "105"}));
        EXPECT_EQ(map[at(0, 1)].indexBridge, 3);
        EXPECT_EQ(map[at(0, 3)].indexBridge, 1);
    }
}

TEST_F(Bridges, AnImpossibleSpanLeavesAPlainPieceAndSaysSo) {
    const auto expectRefusal = [&](const char* why) {
        feedback.texts.clear();
        addPiece(city, Road, at(2, 0), 6);
        EXPECT_EQ(pieces(Road, 4, 1), TextPicture{"2 4 6 ."}) << why;
        EXPECT_THAT(feedback.texts, testing::ElementsAre(testing::Pair(at(2, 0), "can't build a bridge here"))) << why;
        addPiece(city, Road, at(2, 0), 0);
        origin.y += 3;
    };
    draw({"rr~~~~"});
    draw({"....#"});
    expectRefusal("locked water");

    draw({"rr~~~~"});
    build("d1", at(4, 0));
    expectRefusal("a building");

    draw({"rr~"});
    expectRefusal("too short");

    origin.x = 195;
    draw({"rr~~~~"});
    expectRefusal("no far shore");
}

TEST_F(Bridges, FootbridgesMayBeOneTileLong) {
    draw({"pp~"});
    addPiece(city, Path, at(2, 0), 6);
    checkPaths(city);
    EXPECT_EQ(pieces(Path, 4, 1), TextPicture{"2 6 37 4"});
    EXPECT_FALSE(map[at(2, 0)].isBridge());

    draw({"....~~"});
    addPiece(city, Path, at(4, 0), 6);
    EXPECT_EQ(pieces(Path, 7, 1), TextPicture{"2 6 37 6 35 33 4"});
    EXPECT_EQ(bridgeNumbers(4, 2), (std::vector{8, 7}));
}

TEST_F(Bridges, TheFullPassRelaysALostLanding) {
    draw({"rr~~"});
    addPiece(city, Road, at(2, 0), 6);
    addPiece(city, Road, at(4, 0), 0);
    checkRoads(city);
    EXPECT_EQ(pieces(Road, 5, 1), TextPicture{"2 6 104 102 4"});
}

} // namespace
} // namespace bm
