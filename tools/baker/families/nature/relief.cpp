/*
 * Computes terrain heights and colours from layered noise and turns them into faces on a model.
 * The noise also bends the distance from a summit, which gives hills, peaks and tables their
 * uneven outlines. A height function is sampled on a grid to make the land, and a cover then
 * chooses the material from position and steepness. The same kind of height function tells where
 * loose objects may stand. The landforms keep no state, while scattering and firs draw on the
 * model's random numbers.
 */
#include "families/nature/relief.hpp"

namespace bm::baker::relief {
namespace {

constexpr int octaves = 4;

// Only x and y matter. Each octave is also about 2.06 times finer, the length of 1.6, 1.3, and
// dividing by the weights keeps the result in the range of shape.
double layered(Vec3 point, double size, int seed, double (*shape)(double)) {
    double sum = 0, weights = 0, weight = 1;
    for (int octave = 0; octave < octaves; ++octave, weight *= 0.48) {
        sum += weight * shape(noise(point.x / size, point.y / size, 1 << 20, seed + octave));
        weights += weight;
        // Each octave is turned, so that the lattice of the noise does not show.
        point = {1.6 * point.x + 1.3 * point.y, 1.6 * point.y - 1.3 * point.x};
    }
    return sum / weights;
}

} // namespace

void raiseLand(Model& model, const Rect& area, double step, const Heights& heights, const Cover& cover) {
    // Rounding down stretches the cells to fit: width 10 with step 3 gives three columns of 3.33.
    // A step longer than either side yields no faces.
    const int columns = area.width / step, rows = area.depth / step;
    Points grid;
    for (int y = 0; y <= rows; ++y) {
        for (int x = 0; x <= columns; ++x) {
            const Vec3 point = area.point(double(x) / columns, double(y) / rows);
            grid.push_back({point.x, point.y, heights(point)});
        }
    }
    // Clamping repeats the edge points, so normals on the border use a one-sided difference.
    const auto at = [&](int x, int y) {
        return grid[std::clamp(y, 0, rows) * (columns + 1) + std::clamp(x, 0, columns)];
    };
    const auto normal = [&](int x, int y) {
        return unit(cross(at(x + 1, y) - at(x - 1, y), at(x, y + 1) - at(x, y - 1)));
    };
    for (int y = 0; y < rows; ++y) {
        for (int x = 0; x < columns; ++x) {
            const Corners corners{at(x, y), at(x + 1, y), at(x + 1, y + 1), at(x, y + 1)};
            // Only cells wholly below zero are dropped, so the land still dips under the ground at
            // its rim.
            if (std::max({corners[0].z, corners[1].z, corners[2].z, corners[3].z}) < 0) continue;
            const Corners normals{normal(x, y), normal(x + 1, y), normal(x + 1, y + 1), normal(x, y + 1)};
            // The ratio below is the tangent of the slope, 1 at 45 degrees, so the sum needs no
            // scaling.
            const Vec3 facing = normals[0] + normals[2];
            model.addSmoothFace(corners, normals,
                                cover(mix(corners[0], corners[2], 0.5), std::hypot(facing.x, facing.y) / facing.z));
        }
    }
}

void scatter(Model& model, const Rect& area, const Heights& heights, int tries, double lowest, double highest,
             const std::function<void(Vec3)>& place) {
    constexpr double probe = 0.3;
    // Rejected spots are not retried, so tries is an upper limit.
    for (int i = 0; i < tries; ++i) {
        Vec3 spot = model.randomPoint(area);
        spot.z = heights(spot);
        const double slope =
            std::hypot(heights(spot + Vec3{probe}) - spot.z, heights(spot + Vec3{0, probe}) - spot.z) / probe;
        if (spot.z >= lowest && spot.z <= highest && slope < 1.3) place(spot - up * 0.05);
    }
}

double lumps(Vec3 point, double size, int seed) {
    return layered(point, size, seed, [](double value) { return value; });
}

// Folds the noise so that 0.5 becomes a ridge of 1 and both extremes fall to 0.
double crests(Vec3 point, double size, int seed) {
    return layered(point, size, seed, [](double value) { return 1 - std::abs(2 * value - 1); });
}

double reach(Vec3 point, Vec3 centre, double radius, double wander) {
    const double share = std::hypot(point.x - centre.x, point.y - centre.y) / radius;
    // Beyond twice the radius the landforms here are already flat, so the noise is skipped.
    return share > 2 ? share : share * (1 + 2 * wander * (lumps(point, radius * 0.5, 11) - 0.4));
}

double hill(Vec3 point, Vec3 top, double radius) {
    return top.z * smoothStep(1.1, 0, reach(point, top, radius, 0.15));
}

double peak(Vec3 point, Vec3 top, double radius) {
    const double out = reach(point, top, radius, 0.2);
    if (out >= 1.2) return 0;
    // The direction from the summit makes the spurs radiate. The height, cut to an integer, is the
    // seed, so raising a peak can reshape it.
    const double spurs = crests(unit({point.x - top.x, point.y - top.y}) + point * (0.5 / radius), 0.8, top.z);
    const double rise = saturate(1 - out * mix(1.55 - 0.95 * spurs, 0.95, out * out * 0.7));
    // Crags fade out below a rise of 0.4, so the foot meets the ground smoothly.
    const double crags = (crests(point, radius * 0.3, top.x) - 0.65) * std::min(rise * 2.5, 1.0);
    return top.z * (0.62 * rise + 0.26 * rise * rise + 0.2 * crags);
}

double table(Vec3 point, Vec3 top, double radius) {
    const double out = reach(point, top, radius, 0.35) + 0.1 * (crests(point, 1.3) - 0.6);
    // A scree slope and two cliffs add up to 1, with a ledge at 0.68 of the height between the
    // cliffs.
    return top.z *
           (0.32 * saturate((1 - out) / 0.32) + 0.36 * smoothStep(0.72, 0.66, out) + 0.32 * smoothStep(0.6, 0.55, out));
}

Material blend(const Material& from, const Material& to, double share) {
    // The colour changes gradually, but the pattern switches at one half.
    return (share < 0.5 ? from : to).coloured(mix(from.colour, to.colour, saturate(share)));
}

Cover alpine(double treeLine, double snowLine) {
    return [=](Vec3 point, double slope) {
        const double patchiness = lumps(point, 2.2, 3) - 0.5, level = point.z * (1 + patchiness * 0.8);
        const Material meadow =
            blend(paints::grass, {0x5c9438, Pattern::Grass}, smoothStep(0, 2.5, point.z) * (0.5 + patchiness * 2));
        const Material stone = blend({0x988e80, Pattern::Rock}, {0x6e7078, Pattern::Rock},
                                     0.4 + patchiness * 1.5 + 0.15 * std::sin(level * 5));
        const double bareness = std::max(smoothStep(0.85, 1.15, level / treeLine), smoothStep(1.3, 1.8, slope));
        // Steepness raises the snow line: snow is half there at about 0.81 of snowLine on the
        // flat, but at 1.16 for slope 2.2.
        return blend(blend(meadow, stone, bareness), 0xeef2fa,
                     smoothStep(0.96, 1.04, level / snowLine - 0.16 * (slope - 1.2)));
    };
}

Material strata(Vec3 point, double slope) {
    const Material layer =
        blend({0xa84c2c, Pattern::Rock}, {0xdc9860, Pattern::Rock}, noise(point.z * 2.2 + lumps(point, 4), 0.5));
    return blend({0xcc9458, Pattern::Gravel}, layer, smoothStep(0.3, 1.3, slope));
}

void distantFir(Model& model, Vec3 base, double height) {
    const Material needles = blend(0x1f5c34, 0x4c9038, model.random());
    // The tiers overlap, the first spanning 0.08 to 0.5 of the height and the second 0.27 to 0.67,
    // so no trunk shows between them.
    for (int tier = 0; tier < 4; ++tier)
        tube(model, base + up * (height * (0.08 + tier * 0.19)), base + up * (height * (0.5 + tier * 0.17)),
             height * (0.27 - tier * 0.052), 0, needles.shaded(0.85 + tier * 0.15), 7);
}

} // namespace bm::baker::relief
