#include "base/coordinates.hpp"
#include "base/grid.hpp"

#include <gmock/gmock.h>

#include <stdexcept>

namespace bm {
namespace {

TEST(Coordinates, EveryTileLiesUnderItsOwnMapPoint) {
    EXPECT_EQ(gridToScreenXY({100, 100}), (Vec2{0, 0}));
    EXPECT_EQ(gridToScreenXY({200, 1}), (Vec2{9950, 25}));
    const MapProjection camera{.pan = {123, -456}, .zoom = 0.45};
    for (const TilePos tile : gridTiles) ASSERT_EQ(screenXYToGrid(camera.toScreen(gridToScreenXY(tile)), camera), tile);
}

TEST(Coordinates, LowerEdgesBelongToTheNextTileAndNothingIsClamped) {
    EXPECT_EQ(worldXYToGrid({0, 24}), (TilePos{100, 100}));
    EXPECT_EQ(worldXYToGrid({0, 25}), (TilePos{101, 101}));
    EXPECT_EQ(screenXYToGrid({100, 45}, {.zoom = 2}), (TilePos{101, 100}));
    EXPECT_EQ(worldXYToGrid({-20000, 0}), (TilePos{-100, 300}));
}

TEST(TileRect, LoopsThroughYWithinXAndNotAtAllWhenEmpty) {
    std::vector<TilePos> seen;
    for (const TilePos tile : tilesAround({1, 1}, 1).clippedTo(mapTiles)) seen.push_back(tile);
    for (const TilePos tile : tilesAround({5, 300}, 1).clippedTo(mapTiles)) seen.push_back(tile);
    EXPECT_THAT(seen, testing::ElementsAre(TilePos{1, 1}, TilePos{1, 2}, TilePos{2, 1}, TilePos{2, 2}));
}

TEST(Grid, HoldsTheBorderRingAndNothingBeyond) {
    Grid<int> grid(7);
    grid[{201, 0}] = 1;
    EXPECT_EQ(grid.valueOr({201, 0}, -1), 1);
    EXPECT_EQ(grid.valueOr({200, 202}, -1), -1);
    EXPECT_EQ(grid.find({-1, 5}), nullptr);
    EXPECT_THROW((grid[{5, -1}]), std::out_of_range);
}

} // namespace
} // namespace bm
