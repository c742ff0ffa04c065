// Statues, towers and ancient stones, and the smaller ones that stand on a roundabout.
#include "families/nature/ornaments.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;
using namespace ornaments;

void statueSquare(Model& model, Material metal, double size) {
    pavedSquare(model);
    // `plinth` returns the point on its top, so the figure stands on whatever height is given.
    torchBearer(model, plinth(model, middle, size, size), size, metal);
    crowd(model, {4, 7.5, 4, 1}, 2);
}

void clockPillar(Model& model, double side, double height, const Material& walls) {
    const Box shaft = squareAbout(middle, side).tall(height), head = shaft.top().inset(-side * 0.1).tall(side * 1.15);
    box(model, shaft.base().inset(-0.25).tall(0.6), stone);
    box(model, shaft, walls);
    // A side of 2 or less marks the small pillar for the roundabout, which gets no quoins here and
    // no door below.
    if (side > 2) quoins(model, shaft);
    box(model, head, cream);
    for (const double z : {0.0, head.height - 0.1}) cornice(model, head, z);
    onWalls(model, head, [&](const Wall& wall) { clockFace(model, wall.length / 2, wall.height / 2, side * 0.42); });
    onWalls(model, shaft, [&](const Wall& wall) {
        // Windows start at 1.2 and repeat until 1.5 below the top: a shaft of 7 gets them at 1.2
        // and 3.4, as 5.6 is past 5.5, and one of 3 gets a single window.
        for (double z = 1.2; z < height - 1.5; z += 2.2) archway(model, {side / 2, z, side * 0.25, 1}, darkGlass);
        if (wall.isFront() && side > 2) door(model, side / 2, navy, 0.5);
    });
    pyramid(model, head.top().inset(-0.2).tall(side * 1.2), greenTiles);
    ball(model, head.top().centre() + up * (side * 1.2), 0.18, gold);
}

void clockTower(Model& model) {
    pavedSquare(model);
    clockPillar(model, 2.4, 7, brick);
    crowd(model, {3, 7.5, 5, 1}, 3);
}

void obeliskSquare(Model& model) {
    crossWalks(model, 3, paving);
    around(model, middle, 4, 45, [&] { roundBed(model, {4.8, 0}, 1, 0xe8443a, petals::cream); });
    obelisk(model, middle, 8.5);
}

void sculptureSquare(Model& model) {
    pavedSquare(model, poolWater);
    knotSculpture(model, middle, 1.35, {0xe0402c, Pattern::Plain, 0.8});
}

// Draws about the vertical axis of the current frame, looking towards +y. A face is 1.75 tall
// against the pole's step of 1.7, so stacked faces overlap and show no gap.
void carvedFace(Model& model, double z, const Material& face) {
    lathe(model, up * z, {{0.6, 0}, {0.78, 0.3}, {0.78, 1.4}, {0.6, 1.7}, {0, 1.75}}, face);
    ring(model, up * z, 0.6, 0.1, black);
    for (const double x : {-0.33, 0.33}) {
        ball(model, {x, 0.6, z + 1.2}, 0.23, white);
        ball(model, {x, 0.78, z + 1.22}, 0.11, black);
    }
    tube(model, {0, 0.6, z + 0.9}, {0, 1.3, z + 0.7}, 0.24, 0, orange);
    box(model, {-0.38, 0.5, z + 0.3, 0.76, 0.3, 0.18}, white);
}

void totemPole(Model& model) {
    lot(model, grass);
    disc(model, middle, 2.6, gravel);
    for (const Vec3& spot : regularOutline(middle, 2.6, 14)) boulder(model, spot, 0.35);
    for (const Vec3 spot : Points{{1.5, 5.5}, {5.8, 1.5}}) conifer(model, spot, 0.95);
    const auto frame = model.at(middle, -30);
    double z = 0;
    for (const Material& face : {teal, red, wood, yellow}) {
        carvedFace(model, z, face);
        z += 1.7;
    }
    for (const double side : bothSides)
        for (int i = 0; i < 3; ++i)
            beam(model, {0, 0, 6 - i * 0.35}, {side * (2.4 - i * 0.4), 0, 6.5 - i * 0.45}, 0.15, 0.4,
                 std::array{red, white, teal}[i]);
}

// Horse and rider face along x in a frame scaled by `size`, so the numbers below hold for size 1
// and are measured from `base`.
void horseman(Model& model, Vec3 base, double size, const Material& metal) {
    const auto frame = model.at(base, 120, size);
    quadruped(model, metal, metal);
    ellipsoid(model, up * 1.3, {0.13, 0.17, 0.3}, metal);
    ball(model, up * 1.68, 0.11, metal);
    for (const double y : {-0.22, 0.22}) pipe(model, {{0, y / 2, 1.05}, {0.18, y, 0.88}, {0.1, y, 0.55}}, 0.06, metal);
    pipe(model, {{0, -0.17, 1.48}, {0.3, -0.25, 1.65}}, 0.05, metal);
    rod(model, {0.3, -0.25, 1.65}, {0.65, -0.25, 2.15}, 0.025, gold);
    tube(model, {-0.35, 0, 0.98}, {-0.05, 0, 1.55}, 0.25, 0.1, metal);
}

void equestrianStatue(Model& model) {
    pavedSquare(model);
    horseman(model, plinth(model, middle, 2.6, 1.7), 2.2, bronze);
}

void lighthouse(Model& model) {
    lot(model, grass);
    stripe(model, {{5, 5}, {5, 10}}, 1.3, gravel);
    // From 125 round to 415, that is 55, degrees: the gap in the rocks faces +y, where the path
    // comes in.
    for (const Vec3& spot : arc(middle, 3.4, 125, 415, 12)) boulder(model, spot, model.random(0.6, 1.1));
    const auto frame = model.at(middle);
    cylinder(model, {}, 2.3, 0.6, oldStone);
    // Each section is 1.7 high and ends at the radius where the next begins. The last ends at
    // height 9.1 with a radius of 1.05, inside the gallery that starts at 8.7 with that same
    // radius.
    for (int i = 0; i < 5; ++i)
        tube(model, up * (0.6 + i * 1.7), up * (2.3 + i * 1.7), 1.7 - i * 0.13, 1.57 - i * 0.13, i % 2 ? red : white,
             32);
    box(model, {-0.4, 1.2, 0.6, 0.8, 0.55, 1.4}, navy);
    // The depth shrinks with height to follow the taper: the front is at 1.47 for 4.5 and 1.23 for
    // 7.9, just proud of a wall at about 1.40 and 1.14.
    for (const double z : {4.5, 7.9}) box(model, {-0.2, 0.8, z, 0.4, 0.98 - z * 0.07, 0.7}, darkGlass);
    lathe(model, up * 8.7, {{1.05, 0}, {1.6, 0.45}, {1.6, 0.6}, {0, 0.6}}, dark);
    railing(model, closed(regularOutline(up * 9.3, 1.5, 12)), 0.6, white);
    cylinder(model, up * 9.3, 0.8, 1.4, {0xffe488, Pattern::Glow});
    for (const Vec3& bar : regularOutline(up * 9.3, 0.83, 8)) cylinder(model, bar, 0.05, 1.4, dark);
    dome(model, up * 10.7, 1.05, 0.9, red);
    ball(model, up * 11.7, 0.16, gold);
}

void triumphalArch(Model& model) {
    pavedSquare(model, pavement);
    const auto frame = model.at({9.5, 10});
    // `opening` is half the width of the passage and also the radius of its vault, which starts at
    // `spring` and reaches 5 + 2.1 = 7.1. That sum must stay below `top`, where the attic begins.
    constexpr double opening = 2.1, spring = 5, top = 8.2;
    const Box attic{-5.5, -2, top, 11, 4, 2.2};
    for (const double x : {-5.5, opening}) {
        const Box pier{x, -2, 0, 5.5 - opening, 4, top};
        box(model, pier, sandstone);
        for (const double z : {0.0, 0.9, spring}) cornice(model, pier, z);
        for (const double along : {0.45, 2.95}) column(model, {x + along, 2.4}, 0.28, top);
        torchBearer(model, {x + 1.7, 2.3, 1.1}, 1.1, white);
        emblem(model, "military_tech", {x + 1.7, 2, 6.7}, 1.7, gold);
    }
    // Fifteen slabs of 12 degrees close the space over the passage. Each goes from a chord of the
    // vault up to `top`, which gives a curved underside and a level upper side for the attic.
    for (int degrees = 0; degrees < 180; degrees += 12) {
        const auto onVault = [&](double angle) {
            return Vec3{polar(opening, angle).x, -2, spring + polar(opening, angle).y};
        };
        const Vec3 from = onVault(degrees), to = onVault(degrees + 12);
        extrude(model, {from, to, {to.x, -2, top}, {from.x, -2, top}}, {0, 4}, stone, sandstone);
        beam(model, from + Vec3{0, 4}, to + Vec3{0, 4}, 0.3, 0.35, white);
    }
    box(model, attic, sandstone, stone);
    cornice(model, attic, 0, white, 0.75, 0.4);
    cornice(model, attic, 2, white, 0.3, 0.3);
    for (const Vec3& spot : spaced({-5, 2, 9.4}, {5, 2, 9.4}, 7)) emblem(model, "star", spot, 0.9, gold);
    for (const double x : {-1.7, 0.0, 1.7}) horseman(model, {x, 0, 10.4}, x == 0 ? 1.7 : 1.3, gold);
    crowd(model, {-4, 4, 10, 4}, 8);
}

void stoneCircle(Model& model) {
    lot(model, grass);
    const Vec3 centre = middleOf(model);
    stripe(model, closed(regularOutline(centre, 8.4, 40)), 0.9, gravel);
    const auto trilithon = [&](double radius, double height, bool hasLintel) {
        // Uprights under a lintel keep their full height, as it rests at `height`; without one,
        // each is cut at random to between 0.4 and 1 of it. Their outer faces are 1.53 from the
        // middle, so the lintel's 1.6 overhangs a little.
        for (const double y : {-0.95, 0.95})
            taper(model, {radius - 0.45, y - 0.58, 0, 0.9, 1.16, height * (hasLintel ? 1 : model.random(0.4, 1))}, 0.08,
                  model.random(0.08, 0.2), rock, rock);
        if (hasLintel) taper(model, {radius - 0.45, -1.6, height, 0.9, 3.2, 0.7}, 0.06, 0.08, rock, rock);
    };
    around(model, centre, 9, 25, [&] { trilithon(6.3, 2.7, model.chance(0.72)); });
    around(model, centre + Vec3{-0.3, -0.3}, 1, 225, [&] { trilithon(2, 4, true); });
    box(model, {9.5, 9.8, 0, 2.2, 1.3, 0.6}, rock);
    for (const Vec3& corner : outlineOf(lotArea(model, 1.6))) undergrowth(model, corner);
    crowd(model, {11, 17.3, 3, 1}, 3);
}

/// A wall of courses that has crumbled from one height to another.
void ruinedWall(Model& model, Vec3 from, Vec3 to, double fromHeight, double toHeight) {
    // Rounded down, so pieces are at least 0.8 long: a wall of 6 gets 7 of 0.86. Anything shorter
    // than 0.8 gets none, and the loop that divides by the count is then skipped.
    const int count = length(to - from) / 0.8;
    for (int i = 0; i < count; ++i) {
        const double height =
            mix(fromHeight, toHeight, double(i) / count) + (i % 2 ? 0.55 : 0) + model.random(-0.25, 0.25);
        beam(model, mix(from, to, double(i) / count) + up * (height / 2),
             mix(from, to, (i + 1.0) / count) + up * (height / 2), 0.9, height, oldStone);
        if (model.chance(0.2))
            bush(model, mix(from, to, double(i) / count) + Vec3{0.4, 0.4, model.random(0, height)}, 0.6);
    }
}

void ruinedTower(Model& model, Vec3 base, double radius, double height, double decay) {
    constexpr int stones = 16;
    int i = 0;
    around(model, base, stones, 225, [&] {
        // The sine is 0 at the first stone and 1 at the ninth, so the loss is greatest on the side
        // opposite 225 degrees, at up to 1.1 of `decay`.
        const double lost = decay * std::sin(pi * i / stones) * model.random(0.75, 1.1);
        // `i` goes up here, after the loss has used the old value and before the test below: every
        // second stone is 0.6 taller, and slits fall on the third, sixth and so on.
        const double tall = height - lost + (i++ % 2) * 0.6;
        // A width of 0.41 of the radius is a little more than a sixteenth of the circle, 0.393, so
        // the stones overlap and close the ring.
        box(model, {radius - 0.6, -radius * 0.205, 0, 0.6, radius * 0.41, tall}, oldStone);
        if (i % 3 == 0 && tall > 4) box(model, {radius, -0.15, tall - 2.6, 0.03, 0.3, 1.1}, black);
    });
    // The filling stops below the lowest break: at 9.5 high with a decay of 2.5 it reaches 6.2,
    // while the wall keeps at least 6.75. Its rim lies within the wall's thickness of 0.6.
    cylinder(model, base, radius - 0.3, height - decay - 0.8, clipped);
}

void castleRuin(Model& model) {
    lot(model, grass);
    stripe(model, bezier({10, 20}, {11, 14}, {8, 9}), 1.8, gravel);
    ruinedTower(model, {5, 5}, 2.9, 9.5, 2.5);
    ruinedTower(model, {4.5, 15}, 2, 6.5, 0.8);
    ruinedTower(model, {15, 4.8}, 2, 5, 2.6);
    ruinedWall(model, {4.3, 7.5}, {4.3, 13.5}, 4.6, 3.6);
    ruinedWall(model, {7.5, 4.5}, {13.3, 4.5}, 5, 2.2);
    ruinedWall(model, {6.2, 15.3}, {9.2, 15.3}, 3.2, 1.2);
    ruinedWall(model, {15.4, 6.6}, {15.4, 15.3}, 2.4, 0.5);
    ruinedWall(model, {12.4, 15.3}, {15.8, 15.3}, 1.6, 0.6);
    flagPole(model, {4.5, 15, 4.8}, 4.5, red);
    for (int i = 0; i < 16; ++i) boulder(model, model.randomPoint({7, 7, 11, 11}), model.random(0.25, 0.6), oldStone);
    tree(model, {12, 8.5}, 0.9, Foliage::Lime);
    crowd(model, {9.5, 12, 1.5, 6}, 3);
}

void amphitheatre(Model& model) {
    lot(model, grass);
    const Vec3 centre{10.6, 10.6};
    disc(model, centre, 8.6, gravel);
    disc(model, centre, 3, marble);
    for (int row = 0; row < 7; ++row) {
        const double inner = 3.4 + row * 0.8, height = 0.45 * (row + 1);
        for (int degrees = 120; degrees < 330; degrees += 6) {
            // Picks 168, 222 and 276 degrees, where the steps sit 0.22 lower; the next match, 330,
            // is where the loop ends. This relies on steps of 6.
            const bool isAisle = degrees % 54 == 6;
            prism(model,
                  {centre + polar(inner, degrees), centre + polar(inner + 0.8, degrees),
                   centre + polar(inner + 0.8, degrees + 6), centre + polar(inner, degrees + 6)},
                  height - (isAisle ? 0.22 : 0), sandstone, isAisle ? sand : stone);
            if (model.chance(0.13)) person(model, centre + polar(inner + 0.3, degrees, height - 0.3));
        }
    }
    // 3.15 is the height of the seventh row, 7 * 0.45, and 8.6 the middle of its depth from 8.2 to
    // 9.
    const Points colonnade = arc(centre + up * 3.15, 8.6, 124, 326, 16);
    for (const Vec3& foot : colonnade) column(model, foot, 0.17, 2);
    for (std::size_t i = 1; i < colonnade.size(); ++i)
        beam(model, colonnade[i - 1] + up * 2.15, colonnade[i] + up * 2.15, 0.6, 0.35, marble);
    for (const Vec3 spot : Points{{9, 18.6}, {18.2, 9}}) growTree(model, species::cypress, spot, 0.8);
    // Turned to 45 degrees, opposite the middle of the seats, which span 120 to 330 round 225.
    const auto stage = model.at(centre, 45);
    box(model, {2.4, -4.5, 0, 2.8, 9, 0.6}, sandstone, marble);
    for (const double y : {-4.0, -2.8, 2.8, 4.0}) column(model, {4.6, y, 0.6}, 0.22, std::abs(y) - 1.2);
    crowd(model, {2.8, -1.5, 1.5, 3, 0.6}, 3);
}

void greatPyramid(Model& model) {
    lot(model, sand);
    constexpr int courses = 26;
    constexpr double side = 21, rise = 0.62;
    // Courses narrow evenly as if there were 26 and stop three short of the top, at 23 * 0.62 =
    // 14.26, where the cap takes over.
    for (int i = 0; i < courses - 3; ++i)
        box(model, squareAbout({13.5, 13, i * rise}, side * (courses - i) / courses).tall(rise),
            sandstone.shaded(model.random(0.86, 0.98)));
    // The cap uses 3.3 courses for both its width and its height, so it keeps the slope of the
    // steps below.
    pyramid(model, squareAbout({13.5, 13, (courses - 3) * rise}, side * 3.3 / courses).tall(3.3 * rise), gold);
    patch(model, {11.7, 23, 3.6, 7}, paving);
    taper(model, {11.3, 21, 0, 4.4, 3.4, 3.2}, 0.35, 0.2, sandstone, stone);
    box(model, {12.8, 24, 0, 1.4, 0.45, 2.2}, black);
    for (const double x : {10, 17}) obelisk(model, {x, 27}, 3.8);
    for (const Vec3 spot : Points{{2.5, 27}, {5.5, 27.8}, {22, 27.5}, {26.5, 26}, {27, 20}, {27, 6}})
        palm(model, spot, model.random(0.95, 1.3));
    crowd(model, {12, 25, 3, 4}, 5);
}

void globeMonument(Model& model) {
    pavedSquare(model);
    const Vec3 centre = middleOf(model);
    // Profile of a wall 0.4 thick: up the outside, across the top and down the inside. The water's
    // radius of 6.25 tucks its edge into the wall, whose inner face is at 6.2.
    lathe(model, centre, {{6.6, 0}, {6.6, 0.45}, {6.2, 0.45}, {6.2, 0}}, white, 64);
    cylinder(model, centre, 6.25, 0.3, poolWater);
    globe(model, centre + up * 6, 3.8);
    around(model, centre, 14, 0, [&] { waterJet(model, {5.8, 0, 0.3}, {3.2, 0, 0.3}, 1.6); });
    crowd(model, {5, 17.3, 11, 1.5}, 6);
}

void colossus(Model& model) {
    pavedSquare(model, mown);
    const Vec3 centre = middleOf(model);
    // Two squares an eighth of a turn apart form a star. The second is 0.05 taller, so their tops
    // do not lie in the same plane and flicker. `degrees` has to be a double: with integers 45 /
    // 900 would be 0.
    for (const double degrees : {0, 45})
        prism(model, regularOutline(centre, 6.8, 4, degrees), 1 + degrees / 900, oldStone, pavement);
    torchBearer(model, plinth(model, centre + up, 4.6, 4.2), 6, bronze);
    crowd(model, {4, 17, 12, 2}, 8);
}

/// The game hangs each country's flag on it.
void barePole(Model& model) {
    crossWalks(model, 2.4, paving);
    roundBed(model, middle, 1.4, petals::cream, 0xe8443a);
    lathe(model, middle, {{0.45, 0}, {0.35, 0.8}, {0.12, 1}, {0.08, 7.4}}, white);
    ball(model, middle + up * 7.5, 0.19, gold);
    around(model, middle, 4, 45, [&] { bush(model, {4.8, 0}, 0.65); });
}

/// The island in the middle of a crossing, with `centrepiece` on it.
void roundabout(Model& model, const Build& centrepiece) {
    shadowLot(model);
    cylinder(model, middle, 1.55, 0.16, white);
    cylinder(model, middle, 1.4, 0.2, grass);
    for (const Vec3& spot : regularOutline(middle + up * 0.1, 1.15, 14)) wildFlowers(model, spot, 0.36, petals::rose);
    centrepiece(model);
}

void addRoundabouts(Family& family) {
    // Top of the grass, 0.2 up. Static, so the lambdas below can use it without capturing.
    static constexpr Vec3 island = middle + up * 0.2;
    const auto add = [&](const char* code, Build centrepiece) { family.building(code, roundabout, centrepiece); };
    add("d132", [](Model& model) { roundBed(model, island, 1.2, petals::yellow, petals::violet); });
    add("d133", [](Model& model) { growTree(model, species::cherry, island, 1.25); });
    add("d134", [](Model& model) { fountain(model, island, 1.4); });
    add("d135", [](Model& model) { torchBearer(model, plinth(model, island, 1.1, 1.3), 1.2, bronze); });
    add("d136", [](Model& model) { clockPillar(model, 1.1, 3, brick); });
    add("d137", [](Model& model) { obelisk(model, island, 4.8); });
    add("d138", [](Model& model) { palm(model, island, 1.35); });
    add("d139", [](Model& model) { knotSculpture(model, island, 0.85, gold); });
    add("d140", [](Model& model) { globe(model, plinth(model, island, 1.2, 0.8) + up * 1.8, 1.2); });
    add("d141", [](Model& model) {
        // Plinth 1.2 and column 4.6 add up to the 5.8 at which the figure stands above the island,
        // so change them together.
        column(model, plinth(model, island, 1.2, 1.2), 0.36, 4.6);
        torchBearer(model, island + up * 5.8, 0.8, gold);
    });
}

} // namespace

void addMonuments(Family& family) {
    family.building("d11", statueSquare, bronze, 1.7);
    family.building("d13", clockTower);
    family.building("d16", obeliskSquare);
    family.building("d19", sculptureSquare);
    family.building("d25", totemPole);
    family.building("d26", equestrianStatue);
    family.building("d27", lighthouse);
    family.building("d28", statueSquare, gold, 2.3);
    family.building("d39", triumphalArch);
    family.building("d40", stoneCircle);
    family.building("d41", castleRuin);
    family.building("d42", amphitheatre);
    family.building("d48", greatPyramid);
    family.building("d49", globeMonument);
    family.building("d50", colossus);
    family.building("df1", barePole).height(75);
    addRoundabouts(family);
}

} // namespace bm::baker
