#include "city/catalogue/kernels.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

/// 0.5 to the power of the straight distance, by the gap to the footprint along each axis.
constexpr double falloff[radiationMargin + 1][radiationMargin + 1] = {
    {1.000, 0.500, 0.250, 0.125, 0.063}, //
    {0.500, 0.375, 0.212, 0.112, 0.057}, //
    {0.250, 0.212, 0.141, 0.082, 0.045}, //
    {0.125, 0.112, 0.082, 0.053, 0.031}, //
    {0.063, 0.057, 0.045, 0.031, 0.020},
};

/// The footprint covers the offsets -(size - 1) to 0.
int gapToFootprint(int size, int offset) {
    return std::max({offset, 1 - size - offset, 0});
}

} // namespace

double radiation(int size, int dx, int dy) {
    const int gapX = gapToFootprint(size, dx);
    const int gapY = gapToFootprint(size, dy);
    return gapX > radiationMargin || gapY > radiationMargin ? 0 : falloff[gapX][gapY];
}

float buildingAlpha(int dx, int dy) {
    // What stands in front hides the building being moved, so the clearing is centred a little towards the viewer.
    constexpr float shift = 1;
    const float distance = std::hypot(static_cast<float>(dx) - shift, static_cast<float>(dy) - shift);
    const float share = distance / (buildingAlphaReach - shift);
    return std::clamp(share * share + 0.1f, 0.25f, 1.0f);
}

} // namespace bm
