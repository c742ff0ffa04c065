// Whole towns in one building.
#include "families/shared/grounds.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

constexpr Material cyanLight(0x68e8ff, Pattern::Glow);

/// A lake with the building's island in it, and woods at the corners. Returns the middle.
Vec3 moat(Model& model) {
    const double extent = model.extent();
    const Vec3 centre = middleOf(model);
    lot(model, mown);
    // The radii shrink from bank to water to island, leaving a paved rim 0.04 of the extent wide
    // and a ring of water 0.08 wide.
    disc(model, centre, extent * 0.48, paving);
    disc(model, centre, extent * 0.44, poolWater);
    cylinder(model, centre, extent * 0.36, 0.15, paving);
    // Two causeways start at the centre and stop 0.3 short of the lot's edge, so they cross the
    // water whatever the extent.
    for (const double degrees : {0, 90})
        beam(model, centre, centre + polar(extent / 2 - 0.3, degrees), 3, 0.4, pavement);
    for (const Vec3& corner : outlineOf(lotArea(model, 3.4)))
        for (const Vec3& foot : regularOutline(corner, 1.5, 3, 45)) anyTree(model, foot, 0.8);
    crowd(model, {centre.x - 1, extent - 6, 2, 5, 0.2}, 5);
    return centre;
}

/// A planted dish, with a pond in the middle.
void skyGarden(Model& model, Vec3 centre, double radius) {
    // The profile lists radius and height, from the underside up over the rim and down its inner
    // face, so the dish is left open for the lawn to close.
    lathe(model, centre,
          {{radius * 0.3, -radius * 0.3},
           {radius * 0.85, -0.8},
           {radius, 0},
           {radius, 0.4},
           {radius - 0.3, 0.4},
           {radius - 0.3, 0}},
          white);
    ring(model, centre - up * 0.1, radius, 0.12, cyanLight);
    // The lawn is 0.1 wider than the rim's inner face, so its edge is buried in the rim and shows
    // no gap. The pond lies 0.02 higher to stay visible.
    disc(model, centre + up * 0.1, radius - 0.2, mown);
    disc(model, centre + up * 0.12, radius * 0.4, poolWater);
    // The number of trees grows with the dish: radius 6 asks for 9 of them, standing 1.3 in from
    // the edge.
    for (const Vec3& foot : regularOutline(centre, radius - 1.3, radius * 1.5))
        anyTree(model, foot, model.random(0.5, 0.75));
}

// A tower whose outline ignores the share of height, which keeps it straight. The result is the
// height of its top above the base, and callers add it to the foot to seat a dome.
double roundShaft(Model& model, Vec3 base, int floors, double radius, Hex tint) {
    return shapedTower(model, base, floors, [=](double) { return regularOutline({}, radius, 20); },
                       {.tint = tint, .band = 0.35, .ribEvery = 5, .rib = 0.25});
}

void gardenZiggurat(Model& model) {
    townLot(model);
    // This is the ground that the first tier is cut from, not a roof yet: an inset of 1.5 makes
    // that tier 34 by 33. Later tiers step in by 2.6 from the roof below.
    Rect roof{0, 0, 37, 36};
    for (int tier = 0; tier < 6; ++tier) {
        const Box body = roof.inset(tier ? 2.6 : 1.5).tall(3 * floorHeight);
        roof = officeBlock(model, body, {.tint = 0x2c9cb8, .frame = cream, .spandrel = 0.8});
        patch(model, roof.inset(0.3).raised(0.05), mown);
        onWalls(model, body, [&](const Wall& wall) {
            for (const double x : wall.bays(wall.bayCount(3.2))) {
                // Bays within 2 of the middle stay empty, which leaves room for the cascade, 2
                // wide, placed after the loop.
                if (std::abs(x - wall.length / 2) < 2) continue;
                anyTree(model, {x, -1.2, wall.height}, 0.65);
                // The random index is how many bushes hang here, each 0.6 below the next; zero
                // leaves the bay bare.
                for (int i = model.randomIndex(4); i > 0; --i)
                    bush(model, {x, 0.2, wall.height - 0.6 * i}, 0.5, petals::rose);
            }
            // Water runs from 2.6 behind the wall, which is the depth of the terrace up to the
            // next tier, to 0.3 in front of it. It rises 0.45 above the roof, so it reads as a
            // channel on top and a fall down the face.
            box(model, {wall.length / 2 - 1, -2.6, 0, 2, 2.9, wall.height + 0.45}, poolWater);
        });
    }
    ribbedDome(model, roof.centre(), 3.6, 4, glass, gold);
}

void biodomeCity(Model& model) {
    const Vec3 centre = moat(model);
    glassPrism(model, regularOutline(centre, 15.3, 36), 4.2, {.spandrel = 0.5});
    // Everything inside the dome stands on the glass drum's top at 4.2. The houses' far corners
    // reach about 7.5 + 2.8 = 10.3 from the centre and the trees stand at 12.3, both within the
    // dome's radius of 15.
    const Vec3 floor = centre + up * 4.2;
    disc(model, floor + up * 0.02, 15, mown);
    roundShaft(model, floor, 7, 3, 0x2a86cc);
    for (const Vec3& spot : regularOutline(floor, 7.5, 6, 15))
        roofGarden(model, terraceBlock(model, squareAbout(spot, 4).tall(model.pick({6.5, 8.6, 10.7})),
                                       {model.pick({white, peach, butter}), wide})
                              .inset(0.4));
    for (const Vec3& foot : regularOutline(floor, 12.3, 20)) anyTree(model, foot, 0.9);
    ribbedDome(model, floor, 15, 19, {0xa8dcf0, Pattern::Clear, 0.14});
    antenna(model, floor + up * 19, 5);
}

void hiveTower(Model& model) {
    const Vec3 centre = moat(model);
    // The radius is about 7.5 at the foot, swells to 10 at a share of 0.37 and closes to about 3.4
    // at the top. Facade and honeycomb both read it, so changing it moves them together.
    const auto radius = [](double share) { return 3 + 7 * std::sin(pi * (0.22 + 0.76 * share)); };
    constexpr int floors = 22, tiers = 11, cells = 14;
    const double top =
        shapedTower(model, centre, floors, [&](double share) { return regularOutline({}, radius(share), 28); },
                    {.tint = 0xd89820, .frame = ochre, .rib = 0.03});
    // Turns a cell and tier into a point 0.25 outside the facade. Both may be fractions, and cells
    // below 0 or above 14 simply wrap round the circle. They are doubles, so dividing by the
    // integer counts keeps the fraction.
    const auto node = [&](double cell, double tier) {
        return centre + polar(radius(tier / tiers) + 0.25, 360 * cell / cells, top * tier / tiers);
    };
    for (int tier = 0; tier < tiers; ++tier) {
        for (int i = 0; i < cells; ++i) {
            // Odd tiers shift by half a cell. The arms of cell 3 in tier 0 end at 2.5 and 3.5,
            // just where the stems of tier 1 begin.
            const double cell = i + 0.5 * (tier % 2);
            // One pipe draws a whole Y: down one arm, down the stem, back up it and out along the
            // other arm. That is why the fork appears twice.
            pipe(model,
                 {node(cell - 0.5, tier + 1), node(cell, tier + 0.7), node(cell, tier), node(cell, tier + 0.7),
                  node(cell + 0.5, tier + 1)},
                 0.27, white);
            if (model.chance(0.4)) bush(model, node(cell + 0.5, tier), 0.9);
        }
    }
    skyGarden(model, centre + up * (top + 0.8), 5);
}

void glassPyramid(Model& model) {
    townLot(model);
    const Vec3 centre{18.5, 18};
    const double top =
        shapedTower(model, centre, 16, [](double share) { return facetedPlan(23.3 - 20 * share, 4, 45, 12); },
                    {.tint = 0x2078c0, .ribEvery = 6, .rib = 0.4});
    lathe(model, centre + up * top, {{3.5, 0}, {0, 5.5}}, gold, 4);
    for (int level = 1; level <= 3; ++level) {
        // Matches the facade at the same height: at level 1 a quarter of the rise has taken 5 off
        // the corner radius, leaving 18.3. Dividing by the root of 2 gives half a side, 12.9, and
        // 1.4 more makes the ledge. The 5 must follow the 20 in the outline above.
        const double half = (23.3 - 5 * level) / std::sqrt(2) + 1.4;
        const Rect deck = squareAbout(centre + up * (top * level / 4), 2 * half);
        box(model, deck.tall(0.5), white, mown);
        onWalls(model, deck.tall(0.5), [&](const Wall& wall) {
            for (const double x : wall.bays(wall.bayCount(2.6))) palm(model, {x, -0.6, 0.5}, 0.6);
        });
    }
    addEntrance(model, {14, 30, 0, 9, 4.6}, gold, 7);
}

void haloArcology(Model& model) {
    const Vec3 centre = moat(model);
    // The shaft is about 10.9 in radius at the foot, 4 at its waist at 0.62 of the height, and 6.6
    // at the top.
    const double top = shapedTower(
        model, centre, 25, [](double share) { return regularOutline({}, 4 + 18 * std::pow(share - 0.62, 2), 28); },
        {.band = 0.35, .ribEvery = 4, .rib = 0.28});
    // The first entry spells out its type because the braced list takes its element type from it.
    for (const auto& [z, radius] : {std::pair{19.0, 16.0}, {36.0, 13.0}}) {
        const Vec3 hub = centre + up * z;
        // The profile returns to its first point, making a closed hollow ring 3.5 wide and 2.6
        // high around the shaft.
        lathe(model, hub, {{radius - 3.5, 0}, {radius, 0}, {radius, 2.6}, {radius - 3.5, 2.6}, {radius - 3.5, 0}},
              {0x2c9cb8, Pattern::Curtain}, 56);
        lathe(model, hub, {{radius, 2.65}, {radius - 3.5, 2.65}}, mown, 56);
        for (const double rise : {0.0, 1.3, 2.7})
            for (const double edge : {radius, radius - 3.5})
                ring(model, hub + up * rise, edge, rise == 1.3 ? 0.1 : 0.3, white);
        for (const Vec3& foot : regularOutline(hub + up * 2.65, radius - 1.7, radius * 1.5)) anyTree(model, foot, 0.6);
        // Spokes rise from 4 below the hub to 1 above it. They end 0.5 past the ring's inner face,
        // so their tips are hidden in its body.
        for (const Vec3& end : regularOutline(hub + up, radius - 3, 4)) rod(model, hub - up * 4, end, 0.55, white);
    }
    skyGarden(model, centre + up * (top + 0.8), 8);
}

void canopyArcology(Model& model) {
    const Vec3 centre = moat(model);
    const double top = shapedTower(
        model, centre, 22, [](double share) { return facetedPlan(4 + 7 * std::pow(1 - share, 4), 8, 90 * share, 3); },
        {.tint = 0x209878, .frame = cream, .ribEvery = 3, .rib = 0.45});
    for (int bough = 0; bough < 6; ++bough) {
        // Each bough is higher and closer in than the last: bough 0 is 12.5 out at height 16,
        // bough 5 is 9.5 out at height 40. The array needs one angle for each bough.
        const Vec3 tip =
            centre + polar(12.5 - bough * 0.6, std::array{120, -30, 170, -75, 100, -10}[bough], 16 + bough * 4.8);
        // The branch leaves the axis 11 below the dish, bends beneath it and stops 1 under its
        // centre. The dish is 1.8 deep there, so the end is covered.
        pipe(model, bezier({centre.x, centre.y, tip.z - 11}, {tip.x, tip.y, tip.z - 9}, tip - up, 8), 0.9, cream);
        skyGarden(model, tip, 6);
        ribbedDome(model, tip, 3, 3.2, {0x38b090, Pattern::Glass});
    }
    skyGarden(model, centre + up * (top + 1.5), 9.5);
    oak(model, centre + up * (top + 1.5), 2.4, Foliage::Green);
}

void skyCity(Model& model) {
    const Vec3 centre = moat(model);
    // The shafts stand 120 degrees apart, which leaves the sector around 45 degrees, opposite the
    // tallest one, free for the houses.
    for (const double degrees : {225, 345, 105}) {
        const Vec3 foot = centre + polar(9, degrees);
        const double top = roundShaft(model, foot, degrees == 225 ? 28 : 25, 3.8, 0x3888d0);
        ribbedDome(model, foot + up * top, 3.8, 4, glass);
        antenna(model, foot + up * (top + 4), 4);
    }
    fountain(model, centre + Vec3{5.5, 5.5, 0.15}, 3);
    for (const double z : {14, 29, 44}) {
        // The dishes shrink slightly with height, from about 16.8 to 15.8. Even the smallest holds
        // the shafts, whose outer sides are 9 + 3.8 = 12.8 from the centre.
        skyGarden(model, centre + up * z, 17.3 - z / 30);
        for (const double degrees : {15, 45, 75}) {
            const Box house =
                squareAbout(centre + polar(degrees == 45 ? 11 : 8, degrees, z), 3.6).tall(degrees == 45 ? 2.5 : 4.5);
            hippedBlock(model, house, {model.pick({cream, peach, butter}), sash}, model.pick({redTiles, orangeTiles}));
        }
    }
}

void starSpire(Model& model) {
    const Vec3 centre = moat(model);
    const auto star = [](double share) {
        Points plan = facetedPlan(1.2 + 14 * std::pow(1 - share, 1.7), 12, 45 + 50 * share, 3);
        // Scales the points by 1, 0.87, 0.73, 0.6, 0.73, 0.87 and repeats, so tips and notches
        // alternate every third point. The cast comes before the subtraction because an unsigned
        // index would wrap round below 3.
        for (std::size_t i = 0; i < plan.size(); ++i)
            plan[i] = plan[i] * (0.6 + 0.4 * std::abs(static_cast<int>(i % 6) - 3) / 3);
        return plan;
    };
    const double top =
        shapedTower(model, centre, 29, star, {.tint = 0x6858c8, .frame = white, .ribEvery = 6, .rib = 0.32});
    skyGarden(model, centre + up * 24, 10.5);
    skyGarden(model, centre + up * 39, 7.5);
    ring(model, centre + up * 50, 4.5, 0.35, gold);
    ball(model, centre + up * (top + 1.5), 2.2, cyanLight);
    // The six points serve as unit directions: each pipe starts 1 from the axis, bulges towards 5
    // and meets the others above the ball.
    for (const Vec3& foot : regularOutline({}, 1, 6))
        pipe(model,
             bezier(centre + foot + up * (top - 2), centre + foot * 5 + up * (top + 1), centre + up * (top + 7), 8),
             0.14, gold);
}

} // namespace

void addArcologies(Family& family) {
    family.building("a1", gardenZiggurat);
    family.building("a2", biodomeCity);
    family.building("a3", hiveTower);
    family.building("a4", glassPyramid);
    family.building("a5", haloArcology);
    family.building("a6", canopyArcology);
    family.building("a7", skyCity);
    family.building("a8", starSpire);
}

} // namespace bm::baker
