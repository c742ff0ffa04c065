/*
 * Gives the colour of one spot on a surface before any light falls on it. The entry point picks
 * two coordinates that suit the way the face is turned, then scales the base colour by a shade
 * from a grid of pieces, from noise or from the normal alone. Nothing is kept between calls, so
 * equal arguments give equal colours.
 */
#include "core/material.hpp"

#include "core/noise.hpp"

namespace bm::baker {
namespace {

struct Masonry {
    double width, height;
    double jointWidth, jointHeight; ///< shares of one piece
    double jointShade, variation;
    double stagger = 0;

    double shade(double along, double upward) const {
        // Each row is shifted by `stagger` of a piece against the row below, so at 0.5 the upright
        // joints line up again in every second row.
        const double row = upward / height, column = along / width + stagger * std::floor(row);
        if (fraction(column) < jointWidth || fraction(row) < jointHeight) return jointShade;
        // Hashing the whole numbers gives a piece one shade throughout; a variation of 0.36 puts
        // it between 0.82 and 1.18.
        return 1 + variation * (hash(std::floor(column), std::floor(row)) - 0.5);
    }
};

constexpr Masonry bricks{0.5, 0.22, 0.08, 0.2, 1.3, 0.36, 0.5};
constexpr Masonry ashlar{1.0, 0.5, 0.05, 0.1, 0.74, 0.2, 0.5};
constexpr Masonry panels{1.4, 1.1, 0.035, 0.05, 0.8, 0.07};
// With a joint height of 0 there are no level joints; the gradient that albedo() adds within each
// row sets the rows apart.
constexpr Masonry roofTiles{0.36, 0.24, 0.13, 0, 0.8, 0.26, 0.5};
constexpr Masonry planks{2.5, tileMetres / 28, 0.02, 0.16, 0.62, 0.26, 0.37};
constexpr Masonry slabs{tileMetres / 12, tileMetres / 12, 0.08, 0.08, 0.8, 0.11};

Colour grass(Colour base, Vec3 point) {
    const double patch = 0.6 * tileNoise(point, 4) + 0.4 * tileNoise(point, 15);
    return base * mix({0.88, 0.95, 1}, {1.14, 1.05, 0.9}, patch) * (0.9 + 0.2 * tileNoise(point, 50));
}

Colour water(Colour base, Vec3 point) {
    // The two noises together run from 0 to 1.5, so the distance from 0.75 is near 0 along winding
    // lines, which become the light ripples.
    const double ripple = std::abs(tileNoise(point, 17) + 0.5 * tileNoise(point, 37) - 0.75);
    return mix(base * (0.8 + 0.4 * tileNoise(point, 4)), {0.6, 0.85, 0.9}, 0.3 * smoothStep(0.07, 0, ripple));
}

double rock(Vec3 point, double along) {
    const double strata = noise(along * 0.35, point.z * 2.2 + noise(point.x * 0.5, point.y * 0.5) * 2);
    return 0.66 + 0.42 * strata + 0.26 * noise(point.x * 4 + point.z * 3, point.y * 4 - point.z * 3);
}

/// Bright sky above a dark horizon, as a polished surface would mirror them.
Colour metal(Colour base, Vec3 normal) {
    const double band = 0.5 + 0.5 * std::sin((normal.x - normal.y) * 3.4 + normal.z * 4 + 2.4);
    return base * (0.62 + 0.62 * band);
}

} // namespace

Colour albedo(const Material& material, Vec3 point, Vec3 normal) {
    const Colour base = material.colour;
    // A wall that faces along x extends along y, and the other way round.
    const double along = std::abs(normal.x) > std::abs(normal.y) ? point.y : point.x;
    // True for normals within about 11 degrees of the vertical, where height no longer tells the
    // rows apart and y takes its place.
    const bool isLevel = std::abs(normal.z) > 0.98;
    const double upward = isLevel ? point.y : point.z;
    switch (material.pattern) {
    case Pattern::Brick: return base * bricks.shade(isLevel ? point.x : along, upward);
    case Pattern::Ashlar: return base * ashlar.shade(isLevel ? point.x : along, upward);
    case Pattern::Panels: return base * panels.shade(isLevel ? point.x : along, upward);
    case Pattern::Siding: return base * (fraction(upward / 0.28) > 0.78 ? 0.76 : 1.03);
    case Pattern::Corrugated: return base * (fraction(along / 0.42) < 0.3 ? 0.76 : 1.05);
    case Pattern::RoofTiles:
        // The factor falls from 1.14 at the lower edge of a row to 0.68 at its upper edge, mostly
        // near the end because of the cube.
        return base * roofTiles.shade(along, upward) * (1.14 - 0.46 * std::pow(fraction(upward / roofTiles.height), 3));
    case Pattern::Planks: return base * planks.shade(point.x, point.y);
    case Pattern::Paving: return base * slabs.shade(point.x + 0.033, point.y + 0.033);
    case Pattern::Asphalt: return base * (0.9 + 0.12 * tileNoise(point, 80) + 0.08 * tileNoise(point, 5));
    case Pattern::Gravel: return base * (0.84 + 0.18 * tileNoise(point, 70) + 0.14 * tileNoise(point, 6));
    case Pattern::Rock: return base * rock(point, point.x - point.y);
    case Pattern::Grass: return grass(base, point);
    case Pattern::Lawn: return grass(base, point) * (fraction(point.x * 6 / tileMetres) < 0.5 ? 1.1 : 1);
    case Pattern::Water: return water(base, point);
    case Pattern::Metal: return metal(base, normal);
    default: return base;
    }
}

} // namespace bm::baker
