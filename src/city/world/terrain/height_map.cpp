#include "city/world/terrain/height_map.hpp"

#include "base/numbers.hpp"
#include "base/perlin_noise.hpp"
#include "base/random.hpp"

#include <cmath>

namespace bm {

HeightMap rollingGround(Random& random, double border, const std::function<double(double)>& shape) {
    // Calm and a little raised: mostly dry land with a few lakes, on which rivers and coasts stand out.
    constexpr double relief = 0.38;
    constexpr double lift = 0.05;
    const PerlinNoise noise(random.next(), {.wavelength = 26});
    HeightMap heights(border);
    for (TilePos at : mapTiles) heights[at] = shape((noise.at(at.x, at.y) * relief + lift + 1) / 2);
    return heights;
}

void smooth(HeightMap& heights) {
    for (const auto [x, y] : mapTiles) {
        const double corners =
            heights[{x - 1, y - 1}] + heights[{x + 1, y - 1}] + heights[{x - 1, y + 1}] + heights[{x + 1, y + 1}];
        const double sides = heights[{x - 1, y}] + heights[{x + 1, y}] + heights[{x, y - 1}] + heights[{x, y + 1}];
        heights[{x, y}] = corners / 16 + sides / 8 + heights[{x, y}] / 4;
    }
}

void fallOff(HeightMap& heights, double waterLevel) {
    constexpr double middle = maxTilesX / 2.0;
    const double divisor = 4 + (waterLevel == baseWaterLevel ? 10 : (0.51 - waterLevel) * 10);
    for (TilePos at : mapTiles) {
        const double distance = (std::abs(at.x - middle) / middle + std::abs(at.y - middle) / middle) / divisor;
        heights[at] = mclamp(heights[at] - std::pow(distance, 2.5), 0, 0.75);
    }
}

void floorToHundredths(HeightMap& heights) {
    for (TilePos at : mapTiles) heights[at] = std::floor(heights[at] * 100) / 100;
}

} // namespace bm
