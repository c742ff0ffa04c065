/// Rivers and coasts, cut into a height map.
#pragma once

#include "city/world/terrain/height_map.hpp"

namespace bm {

struct RiverStyle {
    double waterLevel = baseWaterLevel;
    int extraHalfWidth = 0;
    /// Rivers start at least this far from a corner.
    int cornerMargin = 20;
    /// Whether the border ring is lowered to open sea where a river meets it.
    bool opensMouths = false;
};

class RiverCarver {
public:
    RiverCarver(HeightMap& heights, Random& random, RiverStyle style)
        : heights_(heights), random_(random), style_(style) {}

    /// A long and a short river from each edge.
    void carveEightRivers();
    /// A long river from each edge.
    void carveFourRivers();
    /// One broad river from corner to corner.
    void carveDiagonalRiver();
    /// Open sea along the right edge, and three rivers that flow into it.
    void carveCoast();

private:
    struct River;

    int drawSource();
    void carveRiver(TilePos source, int length);
    void carve(const River&);
    void carveBand(TilePos centre, TilePos across, int halfWidth, bool seaBeyond);
    void openMouth(TilePos source, TilePos across, int halfWidth);

    HeightMap& heights_;
    Random& random_;
    RiverStyle style_;
};

} // namespace bm
