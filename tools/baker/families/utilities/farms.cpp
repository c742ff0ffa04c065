// Where the city's food comes from.
#include "families/shared/machinery.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// Everything after onFront is placed in the front wall's own coordinates, and that frame lasts as
// long as front is in scope. The door is centred: a 5.5 wide barn puts it from 1.65 to 3.85. The
// pipe is one unbroken stroke giving both diagonals, the top rail and the right post; the path
// cannot also take in the left post, so a rod adds it.
void barn(Model& model, const Box& shape) {
    gabledBlock(model, shape, {boarded(red), blind}, slate, Axis::Y, 0.45);
    pilasters(model, shape, 20, white, 0.22);
    const auto front = onFront(model, shape);
    const double left = shape.width / 2 - 1.1, right = left + 2.2;
    pipe(model, {{left, 0.05}, {right, 0.05, 2.2}, {left, 0.05, 2.2}, {right, 0.05}, {right, 0.05, 2.2}}, 0.07, white);
    rod(model, {left, 0.05}, {left, 0.05, 2.2}, 0.07, white);
}

// Built around a local origin, with +x as forward at 0 degrees: the cab covers x -0.7 to 0.2 and
// the bonnet runs on to 1.2. The frame must stay alive until the last part is drawn.
void tractor(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    box(model, {-0.6, -0.35, 0.4, 1.8, 0.7, 0.55}, green);
    box(model, {-0.7, -0.4, 0.95, 0.9, 0.8, 0.7}, darkGlass, yellow);
    axle(model, -0.35, 0.6, 0.55);
    axle(model, 0.9, 0.5, 0.3);
}

// Rows lie 0.55 apart and stalks 0.14 apart, so the cost grows with the area: an 18 by 9 field
// asks for about 128 stalks in each of about 16 rows, some 2,000 tubes. Each tip is nudged by up
// to 0.14 and each shade varies by a fifth, which hides the grid.
void wheatField(Model& model, const Rect& field) {
    box(model, field.tall(0.25), straw);
    for (const Vec3& start : spaced(field.point(0, 0), field.point(0, 1), field.depth / 0.55))
        for (const Vec3& stalk : spaced(start, start + Vec3{field.width}, field.width / 0.14))
            tube(model, stalk, stalk + up * 0.75 + model.randomDirection() * 0.14, 0.09, 0.04,
                 Material(0xe0b850).shaded(model.random(0.8, 1.2)), 3);
}

void vegetablePatch(Model& model) {
    lot(model, grass);
    picketFence(model, threeSides(model), wood);
    gabledBlock(model, {1, 1, 0, 2.8, 2.4, 2}, {boarded(green), blind, white}, tinRoof, Axis::Y);
    cropRows(model, {4.6, 1, 4.4, 3}, 0xd8392c);
    cropRows(model, {1, 4.8, 8, 2.2}, 0x6cb43c);
    cropRows(model, {1, 7.6, 8, 1.5}, 0xe8802c);
    // Stands in the path between the second bed, which ends at y 7, and the third, which starts at
    // 7.6.
    person(model, {4.5, 7.3});
}

void wheatFarm(Model& model) {
    lot(model, grass);
    // The track fills y 7.2 to 9.2, between the barn's front at 7 and the large field at 10, and
    // the tractor is parked on it. Moving any of these means checking the other three.
    patch(model, {0.4, 7.2, 19.2, 2}, gravel);
    barn(model, {2, 1.5, 0, 5.5, 5.5, 3});
    silo(model, {9.6, 3.2}, 1.5, 6);
    wheatField(model, {1, 10, 18, 9});
    wheatField(model, {13, 1, 6, 5.6});
    tractor(model, {12, 8.2}, 0);
    // Bales on their sides: the axis is as high as the radius, 0.6, so they rest on the ground.
    for (const double x : {8.8, 10.4}) rod(model, {x, 5.6, 0.6}, {x, 6.7, 0.6}, 0.6, straw);
}

void orchard(Model& model) {
    lot(model, mown);
    railFence(model, threeSides(model), wood);
    barn(model, {1.5, 1.5, 0, 4.5, 5, 2.8});
    for (int i = 1; i < 16; ++i) {
        // Four columns by integer remainder and four rows by integer division: i = 6 gives column
        // 2, row 1, so x 12.4 and y 7.4. Counting starts at 1 because cell 0 falls inside the
        // barn.
        const Vec3 foot{3.4 + i % 4 * 4.5, 3 + i / 4 * 4.4};
        // Cell 4 is the ground in front of the barn, where the crates go, and cell 14 at (12.4,
        // 16.2) would grow into the tractor. Thirteen trees remain.
        if (i == 4 || i == 14) continue;
        tree(model, foot, 0.75);
        for (int fruit = 0; fruit < 22; ++fruit)
            ball(model, foot + up * 2.15 + model.randomDirection() * 1.12, 0.14, i % 4 < 2 ? red : orange);
    }
    tractor(model, {12.5, 17.5}, 0);
    for (const double x : {2, 3, 4}) produceCrate(model, {x, 8});
    person(model, {10.5, 18});
}

void dairyFarm(Model& model) {
    lot(model, grass);
    patch(model, {0.4, 0.4, 29.2, 12.5}, gravel);
    barn(model, {2, 2, 0, 8, 8.5, 4});
    gabledBlock(model, {10, 2.5, 0, 9, 5.5, 2.7}, {white, works}, ribbed(green));
    for (const double x : {22.0, 26.0}) silo(model, {x, 4}, 1.7, 8, blue);
    truck(model, {19, 10.5}, 0, 0x2f80c0, 0xc4ced8, Load::Tank);
    tractor(model, {13, 10.5}, 20);
    railFence(model, closed(outlineOf({1, 13.5, 28, 15.5})));
    // The herd is scattered over a grid of 4 by 3 cells, with one random spot in a 3 by 2 area of
    // each cell. The bare strips between cells, 2.8 and 2.4 wide, keep the animals from
    // overlapping, and the last column ends at x 23.4, short of the oak. Beasts 0, 5 and 10 are
    // brown and the rest white.
    for (int i = 0; i < 12; ++i)
        beast(model, model.randomPoint({3 + i % 4 * 5.8, 15.5 + i / 4 * 4.4, 3, 2}), i % 5 ? white : wood, 1.25);
    oak(model, {26.5, 16.5});
}

void greenhouses(Model& model) {
    lot(model, gravel);
    // A step of 4.6 against a depth of 4.2 leaves gaps of 0.4 between the houses.
    for (const double y : {1.2, 5.8, 10.4}) glasshouse(model, {1.2, y, 0, 14.5, 4.2, 2});
    for (const double y : {3, 7}) tank(model, {17.6, y}, 1.3, 3, white, green);
    cropRows(model, {1.2, 16, 7, 3}, 0x6cb43c);
    for (const double x : {9.5, 10.5, 11.5}) produceCrate(model, {x, 17});
    truck(model, {16, 17.5}, 0, green);
    signPost(model, {17.8, 13}, 2.4, 1.8, "eco", green);
}

void fishFarm(Model& model) {
    shadowLot(model);
    // The pens take three quarters of the lot and the deck the fourth. Naming Vec3 on the first
    // entry lets the compiler deduce the list's type; the other entries could not supply it.
    for (const Vec3& pen : {Vec3{14, 5}, {5, 14}, {14, 14}}) {
        disc(model, pen + up * 0.05, 3.6, {0x1c6c98, Pattern::Water});
        ring(model, pen + up * 0.15, 3.7, 0.25, orange);
        railing(model, closed(regularOutline(pen + up * 0.3, 3.7, 20)), 0.6, white, 1);
        for (const Vec3& spot : regularOutline(pen + up * 0.08, 2, 11)) {
            // A fish strays at most 1 from a ring of radius 2, and its half length is 0.45, so it
            // stays within the water's 3.6. Adding 90 to the outward heading makes it swim round
            // the pen. The frame ends with each pass, so shifts do not add up.
            const auto fish =
                model.at(spot + polar(model.random(0, 1), model.random(0, 360)), headingOf(spot - pen) + 90);
            ellipsoid(model, {}, {0.45, 0.14, 0.08}, model.pick({peach, steel}));
        }
    }
    pileDeck(model, {1.5, 1.5, 8, 8, 0.7});
    // The base height of 0.7 is the deck's height, and the sign post below uses it too; change
    // them together.
    const Box shed{2, 2, 0.7, 5.5, 4.5, 2.5};
    gabledBlock(model, shed, {boarded(red), sash, white}, tinRoof);
    signPost(model, {8.3, 8.5, 0.7}, 2, 1.5, "set_meal", blue);
}

void grainMill(Model& model) {
    worksLot(model, Load::Tipper);
    // Radius 2 at a pitch of 4.2 leaves 0.2 between neighbouring silos.
    for (const double x : {10.5, 14.7, 18.9, 23.1}) silo(model, {x, 5}, 2, 11, cream);
    const Box mill{2, 2, 0, 6, 8, 15};
    gabledBlock(model, mill, {paleBrick, sash}, redTiles, Axis::Y);
    addSign(model, mill, 11, 2.6, "grass", ochre);
    // Leaves the mill at its right wall, x 8, and passes above the 11 high silos to just beyond
    // the last one's centre.
    beam(model, {8, 5, 13}, {24, 5, 13}, 1.4, 1.2, ribbed(red));
    wheatField(model, {11, 12, 15, 12});
    barn(model, {2, 14, 0, 7, 8, 3.4});
}

void verticalFarm(Model& model) {
    parkLot(model);
    const Rect plan{3.5, 3.5, 11, 11};
    constexpr int floors = 8;
    constexpr double storey = 2.6;
    box(model, plan.inset(3).tall(floors * storey), {0xe890e0, Pattern::Glow});
    // Runs one past the storey count, giving nine slabs; the ninth, at 8 * 2.6 = 20.8, is the
    // roof. The crop colours repeat every four floors, so the roof has the ground floor's colour.
    // The glasshouse below adds the slab's 0.3 to stand on top of it.
    for (int floor = 0; floor <= floors; ++floor) {
        box(model, plan.raised(floor * storey).tall(0.3), white);
        cropRows(model, plan.inset(0.3).raised(floor * storey + 0.3),
                 std::array{0x6cb43c, 0xd8392c, 0x8cc63c, 0xf5be2a}[floor % 4]);
        for (const Vec3& corner : outlineOf(plan.inset(0.4).raised(floor * storey + 0.5))) bush(model, corner, 0.6);
    }
    pilasters(model, plan.tall(floors * storey), 3.7, green, 0.2);
    glasshouse(model, {5, 5, floors * storey + 0.3, 8, 4, 1.8});
}

void hydroponicDomes(Model& model) {
    townLot(model);
    for (const auto& [centre, radius] :
         {std::pair{Vec3{12.5, 12.5}, 10.5}, {{29.5, 9}, 6.0}, {{9, 29}, 5.5}, {{27.5, 26}, 7.5}}) {
        cylinder(model, centre, radius + 0.3, 0.8, white);
        disc(model, centre + up * 0.8, radius, poolWater);
        // Planting rings step inwards by 1.6 and climb 0.35 for each unit moved. Radius 6 gives
        // rings at 4.5, 2.9 and 1.3, at heights 1.425, 1.985 and 2.545. The crop is picked once
        // for a ring, while shade and size vary by plant.
        for (double row = radius - 1.5; row > 1; row -= 1.6) {
            const Vec3 terrace = centre + up * (0.9 + (radius - row) * 0.35);
            const Material crop = model.pick({0x6cb43c, 0x4c9430, 0x8cc63c, 0xd85040, 0xf5be2a});
            ring(model, terrace, row, 0.4, white);
            // Scaling the count with the ring's radius keeps plants about 0.79 apart on large and
            // small rings alike: 36 of them at radius 4.5.
            for (const Vec3& plant : regularOutline(terrace + up * 0.5, row, row * 8))
                ball(model, plant, model.random(0.35, 0.5), crop.shaded(model.random(0.7, 1.2)));
        }
        ribbedDome(model, centre + up * 0.8, radius, radius * 0.85, clearGlass);
    }
}

} // namespace

// The builders above are local to this file, so they are reachable only through the pointers
// handed over here. A new one has no effect until it is paired with an id.
void addFarms(Family& family) {
    family.building("uf1", vegetablePatch);
    family.building("uf2", wheatFarm);
    family.building("uf3", orchard);
    family.building("uf4", dairyFarm);
    family.building("uf5", greenhouses);
    family.building("uf6", fishFarm);
    family.building("uf7", grainMill);
    family.building("uf8", verticalFarm);
    family.building("uf9", hydroponicDomes);
}

} // namespace bm::baker
