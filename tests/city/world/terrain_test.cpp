#include "city/world/terrain/new_map.hpp"
#include "city/world/water.hpp"
#include "support/test_city.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

double waterShare(const TerrainGrid& grid, TileRect region) {
    int water = 0;
    for (TilePos at : region) water += grid[at].isWater ? 1 : 0;
    return static_cast<double>(water) / (region.width() * region.height());
}

TerrainGrid generate(Landscape landscape, int water = 10) {
    Random random(7);
    return generateNewMap(landscape, water, random);
}

int treeNumber(const Tile& tile) {
    return tile.building.isTree() ? std::stoi(tile.building->name.substr(1)) : 0;
}

TEST(Landscape, EachKindAddsWaterWhereItsNameSays) {
    const TerrainGrid normal = generate(Landscape::Normal);
    const double plainShare = waterShare(normal, mapTiles);
    EXPECT_LT(plainShare, 0.4);
    EXPECT_GT(waterShare(generate(Landscape::Normal, 100), mapTiles), plainShare + 0.1);
    EXPECT_GT(waterShare(generate(Landscape::Rivers), mapTiles), plainShare + 0.1);
    EXPECT_GT(waterShare(generate(Landscape::Coast), {{196, 1}, {200, 200}}), 0.9);

    const TerrainGrid island = generate(Landscape::Island);
    EXPECT_GT(waterShare(island, {{1, 1}, {200, 8}}), 0.8);
    EXPECT_LT(waterShare(island, tilesAround({100, 100}, 40)), 0.4);

    const TerrainGrid largeRiver = generate(Landscape::LargeRiver);
    for (int y = 1; y <= maxTilesY; ++y) EXPECT_GT(waterShare(largeRiver, {{1, y}, {maxTilesX, y}}), 0.02) << y;
}

TEST(Landscape, PiecesAgreeWithTheWaterAndTheRingIsSea) {
    const TerrainGrid grid = generate(Landscape::IslandsRivers);
    for (TilePos at : gridTiles) {
        ASSERT_EQ(grid[at].isWater, grid[at].index != landPiece) << at;
        ASSERT_TRUE(isOnMap(at) || grid[at].isWater) << at;
    }
}

TEST(NewMap, WoodsFollowTheHeightOfTheGround) {
    TestCity world;
    fillFirstMap(world.city, [] {});
    int trees = 0;
    for (TilePos at : mapTiles) {
        const Tile& tile = world.map[at];
        const int kind = treeNumber(tile);
        const int height = roundToInt(tile.noise * 100);
        if (kind == 0) continue;
        ++trees;
        ASSERT_EQ(tile.isWater, kind >= 11 && kind <= 14) << at;
        if (kind >= 101 && kind <= 104) continue;
        ASSERT_NE((at.x + at.y) % 5, 0) << at;
        ASSERT_FALSE(kind >= 22 && kind <= 30) << at;
        ASSERT_TRUE(kind > 5 || height == 46 || height == 47) << at;
        ASSERT_TRUE(kind < 15 || kind > 21 || (height >= 41 && height <= 43)) << at;
    }
    EXPECT_GT(trees, 1000);
    EXPECT_GT(world.gameStats.totals.startHappiness, 100);
}

TEST(NewMap, AResetFillsInPondsAndPadlocksOnlyLockedLand) {
    TestCity world;
    world.gameStats.progress.unlockedAreas = {};
    world.gameStats.progress.unlockedAreas.unlock(1, 2);
    LandscapeChoice choice{.grid = TerrainGrid({.noise = 0.9, .isWater = false, .index = landPiece}), .groundType = 3};
    choice.grid[{7, 7}] = {.noise = 0.3, .isWater = true, .index = 15};
    fillResetMap(world.city, choice);

    EXPECT_FALSE((world.map[{7, 7}].isWater));
    EXPECT_EQ((world.map[{8, 8}].noise), 0.65);
    EXPECT_EQ((world.map[{8, 8}].groundType), 3);
    EXPECT_TRUE((world.map[{10, 5}].building.isPadlock()));
    EXPECT_FALSE((world.map[{5, 10}].building));
    EXPECT_EQ(world.gameStats.progress.unlockedAreas.countBought(), 1);
}

} // namespace
} // namespace bm
