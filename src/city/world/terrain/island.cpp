#include "city/world/terrain/island.hpp"

#include "base/numbers.hpp"
#include "city/world/terrain/winding_line.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>

namespace bm {
namespace {

constexpr double shallowSea = 0.35;
constexpr double offshoreDrop = 0.2;

/// How far the outline stretches along one row or column.
struct Extent {
    int first = maxTilesX + 1;
    int last = 0;

    void include(int coordinate) {
        first = std::min(first, coordinate);
        last = std::max(last, coordinate);
    }
    bool encloses(int coordinate) const { return first < coordinate && coordinate < last; }
};

class Outline {
public:
    void trace(TilePos from, TilePos to) {
        const TilePos span = to - from;
        const double steps = std::max({std::abs(span.x), std::abs(span.y), 1});
        for (int i = 0; i <= steps; ++i) {
            mark(clampToMap({roundToInt(from.x + i * span.x / steps), roundToInt(from.y + i * span.y / steps)}));
        }
    }

    bool holds(TilePos at) const {
        return isOnLine_[at] || (rows_[at.y].encloses(at.x) && columns_[at.x].encloses(at.y));
    }

private:
    void mark(TilePos at) {
        isOnLine_[at] = true;
        rows_[at.y].include(at.x);
        columns_[at.x].include(at.y);
    }

    Grid<bool> isOnLine_{false};
    std::array<Extent, maxTilesY + 1> rows_;
    std::array<Extent, maxTilesX + 1> columns_;
};

} // namespace

HeightMap shapeIsland(Random& random) {
    HeightMap heights = rollingGround(random, shallowSea, [](double height) { return mclamp(height, 0.25, 0.65); });
    smooth(heights);

    const std::vector<TilePos> hexagon{{50, 30}, {20, 100}, {40, 170}, {150, 170}, {180, 100}, {150, 30}, {50, 30}};
    const std::vector<TilePos> shore = wind(hexagon, {.rounds = 7, .swayPerRound = 2.5}, random);
    Outline outline;
    for (std::size_t i = 1; i < shore.size(); ++i) outline.trace(shore[i - 1], shore[i]);

    for (TilePos at : mapTiles) {
        if (!outline.holds(at)) heights[at] -= offshoreDrop;
    }
    return heights;
}

} // namespace bm
