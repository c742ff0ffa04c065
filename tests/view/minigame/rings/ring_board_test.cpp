#include "view/minigame/rings/board/ring_board.hpp"

#include <gmock/gmock.h>

#include <initializer_list>
#include <utility>

namespace bm::rings {
namespace {

Layout layoutOf(std::initializer_list<std::pair<Cell, int>> rings) {
    Layout layout;
    for (const auto& [cell, value] : rings) layout[cell] = static_cast<std::uint8_t>(value);
    return layout;
}

TEST(RingBoard, ATapFiresTowardsEveryNeighbourAndEndsOnlyWithItsLastBall) {
    RingBoard board(layoutOf({{{1, 1}, 2}}), 1);
    EXPECT_FALSE(board.tap({2, 2})) << "an empty cell";
    ASSERT_TRUE(board.tap({1, 1}));
    ASSERT_EQ(board.balls().size(), 2U);
    EXPECT_EQ(board.balls()[0].dx, 1);
    EXPECT_EQ(board.balls()[1].dy, 1);
    EXPECT_EQ(board.balls()[0].value, 2);
    EXPECT_EQ(board.state(), BoardState::Resolving);

    for (int frame = 0; frame < 30; ++frame) board.step();
    EXPECT_NEAR(board.balls()[0].travelled, 281, 1);
    board.settle();
    EXPECT_EQ(board.state(), BoardState::Lost);
    EXPECT_FALSE(board.tap({1, 1}));
}

TEST(RingBoard, AHitFiresOnlyWhenItPopsAndTapsWaitForTheChain) {
    RingBoard board(layoutOf({{{1, 1}, 1}, {{3, 1}, 2}, {{3, 4}, 1}}), 2);
    board.tap({1, 1});
    EXPECT_FALSE(board.tap({3, 1}));
    board.settle();
    EXPECT_EQ(board.layout(), layoutOf({{{3, 1}, 1}, {{3, 4}, 1}}));
    board.tap({3, 4});
    board.settle();
    EXPECT_EQ(board.movesLeft(), 0);
    EXPECT_EQ(board.state(), BoardState::Won);
}

TEST(RingBoard, OfTwoBallsArrivingTogetherOnePopsTheRingAndTheOtherFliesOn) {
    // On square cells the two ways round the corner are equally long. The tap's downward ball is the later, so it pops
    // its ring first; that ring's ball is then the earlier of the last two, and passes through to the right.
    const Layout layout = layoutOf({{{1, 1}, 1}, {{2, 1}, 1}, {{1, 2}, 1}, {{2, 2}, 1}, {{5, 2}, 5}, {{2, 5}, 5}});
    RingBoard board(layout, 1, nullptr, {120, 120});
    board.tap({1, 1});
    board.settle();
    EXPECT_EQ(board.layout(), layoutOf({{{5, 2}, 3}, {{2, 5}, 4}}));
}

TEST(RingBoard, NoBallIsTooFastToHit) {
    for (double width = 960; width <= 4000; width += 7) {
        RingBoard board(layoutOf({{{1, 3}, 1}, {{7, 3}, 1}}), 1, nullptr, cellSizeOn({width, 540}));
        board.tap({1, 3});
        board.settle();
        ASSERT_EQ(board.state(), BoardState::Won) << width;
    }
}

TEST(RingBoard, ABallIsDrawnAsFarAcrossItsCellWhateverTheCellsSize) {
    RingBoard board(layoutOf({{{4, 1}, 1}}), 1);
    board.tap({4, 1});
    board.step();
    const Vec2 at = board.positionOf(board.balls().back(), {120, 270});
    EXPECT_EQ(at.x, 0);
    EXPECT_NEAR(at.y, -540 + 3 * 8, 1e-9);
}

TEST(RingBoard, ALopsidedLayoutIsMovedHalfACell) {
    EXPECT_EQ(balancingShift(layoutOf({{{7, 1}, 1}}), {120, 90}), (Vec2{-60, 45}));
    EXPECT_EQ(balancingShift(layoutOf({{{1, 1}, 1}, {{4, 5}, 1}}), {120, 90}), (Vec2{60, 0}));
}

} // namespace
} // namespace bm::rings
