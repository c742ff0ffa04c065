#include "city/world/terrain/landscape.hpp"

#include "base/enum_array.hpp"
#include "base/numbers.hpp"
#include "city/world/terrain/island.hpp"
#include "city/world/terrain/rivers.hpp"
#include "city/world/water.hpp"

#include <utility>

namespace bm {
namespace {

struct Recipe {
    std::string_view label;
    bool isIsland = false;
    void (RiverCarver::*rivers)() = nullptr;
    bool hasDiagonalRiver = false;
};

// translatable
constexpr EnumArray<Landscape, Recipe> recipes{{{
    {.label = "normal"},
    {.label = "normal + rivers", .rivers = &RiverCarver::carveEightRivers},
    {.label = "large river", .hasDiagonalRiver = true},
    {.label = "coast", .rivers = &RiverCarver::carveCoast},
    {.label = "island", .isIsland = true},
    {.label = "island + rivers", .isIsland = true, .rivers = &RiverCarver::carveFourRivers},
    {.label = "islands", .isIsland = true, .hasDiagonalRiver = true},
    {.label = "islands + rivers", .isIsland = true, .rivers = &RiverCarver::carveFourRivers, .hasDiagonalRiver = true},
}}};

/// A corner of land that juts into the water, known by the pieces on its four sides, and the piece that cuts it off.
struct JuttingCorner {
    std::array<Piece, 4> leftRightAboveBelow;
    Piece rounded;
};

constexpr JuttingCorner juttingCorners[] = {
    {{2, landPiece, landPiece, 1}, 8},
    {{2, landPiece, 3, landPiece}, 9},
    {{landPiece, 4, 3, landPiece}, 10},
    {{landPiece, 4, landPiece, 1}, 7},
};

HeightMap shapePlain(Random& random, double waterLevel) {
    HeightMap heights = rollingGround(random, seaFloor, [](double height) { return roundToDecimals(height, 3); });
    smooth(heights);
    fallOff(heights, waterLevel);
    smooth(heights);
    return heights;
}

TerrainGrid flood(HeightMap heights, double waterLevel) {
    floorToHundredths(heights);
    TerrainGrid grid;
    for (TilePos at : gridTiles) grid[at] = {.noise = heights[at], .isWater = heights[at] <= waterLevel};
    const auto isWater = [&](TilePos at) { return grid[at].isWater; };
    for (TilePos at : mapTiles) grid[at].index = isWater(at) ? shorePieceAt(at, isWater) : landPiece;
    return grid;
}

void roundShores(TerrainGrid& grid) {
    for (TilePos at : mapTiles) {
        if (grid[at].index != landPiece) continue;
        const auto beside = [&](Side side) { return grid[neighbour(at, side)].index; };
        const std::array sides{beside(Side::Left), beside(Side::Right), beside(Side::Up), beside(Side::Down)};
        for (const JuttingCorner& corner : juttingCorners) {
            if (corner.leftRightAboveBelow == sides) grid[at] = {grid[at].noise, true, corner.rounded};
        }
    }
}

} // namespace

std::string_view toText(Landscape landscape) {
    return recipes[landscape].label;
}

TerrainGrid generateNewMap(Landscape landscape, int water, Random& random) {
    const Recipe& recipe = recipes[landscape];
    const double waterLevel = baseWaterLevel + water / 1000.0;
    HeightMap heights = recipe.isIsland ? shapeIsland(random) : shapePlain(random, waterLevel);

    RiverCarver carver(heights, random,
                       {.waterLevel = waterLevel, .extraHalfWidth = 4, .cornerMargin = 70, .opensMouths = true});
    if (recipe.rivers) (carver.*recipe.rivers)();
    if (recipe.hasDiagonalRiver) carver.carveDiagonalRiver();
    smooth(heights);
    smooth(heights);

    TerrainGrid grid = flood(std::move(heights), waterLevel);
    roundShores(grid);
    return grid;
}

TerrainGrid generateFirstMap(Random& random) {
    HeightMap heights = rollingGround(random, seaFloor,
                                      [](double height) { return mclamp(roundToDecimals(height, 3), seaFloor, 0.55); });
    fallOff(heights, baseWaterLevel);
    smooth(heights);
    RiverCarver(heights, random, {}).carveEightRivers();
    smooth(heights);
    return flood(std::move(heights), baseWaterLevel);
}

} // namespace bm
