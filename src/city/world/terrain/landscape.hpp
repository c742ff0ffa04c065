/// Generated land and water, as a grid of its own that can be previewed before it becomes the map.
#pragma once

#include "base/grid.hpp"
#include "city/world/pieces.hpp"

#include <string_view>

namespace bm {

class Random;

enum class Landscape { Normal, Rivers, LargeRiver, Coast, Island, IslandRivers, Islands, IslandsRivers, Count };

/// The English label that the reset wizard shows: "normal + rivers".
std::string_view toText(Landscape);

struct TerrainCell {
    double noise = 0;
    bool isWater = true;
    /// Its frame in a ground sheet: `landPiece`, 0 for open water, or a shore piece. The border ring has 0.
    Piece index = 0;
};

using TerrainGrid = Grid<TerrainCell>;

/// `water`, from 0 to 100, raises the water level.
TerrainGrid generateNewMap(Landscape, int water, Random&);

/// The ground of a player's first city: gentle hills with eight narrow rivers.
TerrainGrid generateFirstMap(Random&);

} // namespace bm
