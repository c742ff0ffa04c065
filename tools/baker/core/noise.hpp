/// Repeatable randomness: the same picture comes out of every bake.
#pragma once

#include "core/geometry.hpp"

#include <cmath>
#include <cstdint>

namespace bm::baker {

/// A number in [0, 1) that depends only on the arguments.
inline double hash(int first, int second = 0, int third = 0) {
    std::uint32_t bits = first * 374761393u + second * 668265263u + third * 2246822519u;
    bits = (bits ^ bits >> 13) * 1274126177u;
    bits = (bits ^ bits >> 16) * 2654435761u;
    return (bits >> 8) / 16777216.0;
}

/// Smooth noise in [0, 1) with features one unit wide, repeating every `period` units.
inline double noise(double x, double y, int period = 1 << 20, int seed = 7) {
    const int column = std::floor(x), row = std::floor(y);
    const auto wrapped = [period](int index) { return (index % period + period) % period; };
    const int left = wrapped(column), right = wrapped(column + 1);
    const double across = smoothStep(0, 1, x - column);
    const auto along = [&](int line) { return mix(hash(left, line, seed), hash(right, line, seed), across); };
    return mix(along(wrapped(row)), along(wrapped(row + 1)), smoothStep(0, 1, y - row));
}

/// Noise that is the same on every tile, with `cells` features along a tile's side.
inline double tileNoise(Vec3 point, int cells, int seed = 7) {
    return noise(point.x * cells / tileMetres, point.y * cells / tileMetres, cells, seed);
}

} // namespace bm::baker
