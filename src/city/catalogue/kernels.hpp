/// How a building's pollution spreads over the tiles around it, and how its neighbours fade while it is moved.
#pragma once

namespace bm {

/// Pollution reaches this many tiles beyond the footprint on every side.
inline constexpr int radiationMargin = 4;

/// The share of a building's pollution that falls on the tile at (dx, dy) from its anchor.
/// Above 0 and at most 1 while both offsets are within -(size - 1) - radiationMargin .. radiationMargin; 0 outside.
double radiation(int size, int dx, int dy);

/// Buildings up to this many tiles from one that is being moved are faded.
inline constexpr int buildingAlphaReach = 8;

/// The finished alpha, 0.25 to 1, of a building at (dx, dy) from the one being moved; 1 beyond the reach.
float buildingAlpha(int dx, int dy);

} // namespace bm
