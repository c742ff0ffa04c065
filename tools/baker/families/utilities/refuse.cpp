// Where the city's trash goes.
#include "families/shared/machinery.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void refuseLorry(Model& model, Vec3 at, double degrees) {
    truck(model, at, degrees, white, green, Load::Refuse);
}

// The negative insets make the box flare: a 1.6 by 2 base opens to 1.8 by 2.8 at the rim, where
// the rubbish sits. The container is placed at height 0 whatever centre.z is, while the rubbish
// follows it, so pass a point on the ground.
void skip(Model& model, Vec3 centre, const Material& paint) {
    taper(model, {centre.x - 0.8, centre.y - 1, 0, 1.6, 2, 1}, -0.1, -0.4, paint, dark);
    rubbishHeap(model, centre + up, 0.7);
}

// The door setting scales with the front, 9 / 3.6 = 2.5 for a 9 wide hall. The sign does not
// scale: it stays at 2.9, which suits the callers' heights of 3.2 to 3.8, and a much lower hall
// would leave it above the wall.
void tippingHall(Model& model, const Box& hall, const Material& wall, std::string_view emblemName) {
    vaultedBlock(model, hall, {ribbed(wall), works}, ribbed(green), Axis::Y);
    addGarageDoors(model, hall, hall.width / 3.6, green);
    addSign(model, hall, 2.9, 1.9, emblemName, green);
}

void dump(Model& model) {
    lot(model, dirt);
    lowWall(model, threeSides(model), 1, ribbed(green));
    rubbishHeap(model, {4, 3.8}, 2.8);
    skip(model, {7.8, 7.3}, yellow);
    for (const double x : {1.5, 2.4, 3.3}) wheelieBin(model, {x, 8.5});
    signPost(model, {5.2, 8.9}, 1.6, 1.2, "delete", green);
}

void refuseDepot(Model& model) {
    worksLot(model, Load::Refuse);
    tippingHall(model, {1.5, 1.5, 0, 8.5, 7.5, 3.4}, cream, "delete");
    for (const double x : {3.6, 7.8}) refuseLorry(model, {x, 12.2}, 90);
    rubbishHeap(model, {13.8, 4.5}, 2.8);
    for (const double x : {11.5, 13.7, 15.9}) skip(model, {x, 12}, brightPaint(model));
}

void landfill(Model& model) {
    lot(model, dirt);
    wireFence(model, threeSides(model), 1.8);
    // Insets of 2.5 turn the 27 by 8 base into a flat top of 22 by 3 at height 2.2, covering y 3.5
    // to 6.5.
    taper(model, {1, 1, 0, 27, 8, 2.2}, 2.5, 2.5, grass, grass);
    // The vents stand on the middle of that top. They start at 2, slightly inside the mound, so no
    // gap shows at their feet.
    for (const double x : {7, 14, 21}) pipe(model, {{x, 5, 2}, {x, 5, 3.6}, {x + 0.6, 5, 3.6}}, 0.15, yellow);
    rubbishHeap(model, {7.5, 14}, 5.5);
    rubbishHeap(model, {18, 13}, 4.6);
    rubbishHeap(model, {24.5, 20}, 3.6);
    excavator(model, {14.5, 20}, 220);
    refuseLorry(model, {18, 25.5}, -20);
    flatBlock(model, {2, 24, 0, 6, 3.6, 2.3}, {ribbed(green), sash, white});
    signPost(model, {10.5, 28}, 2, 1.6, "delete", green);
}

void recyclingCentre(Model& model) {
    worksLot(model, Load::Refuse);
    const Box hall{1.5, 1.5, 0, 11, 8, 4.6};
    // The block has to be built first, since it returns the terrace the emblem is laid on. Lifting
    // the emblem by 0.03 keeps it from coinciding with the paving. plasmaRecycler does the same.
    groundEmblem(model, "recycling", terraceBlock(model, hall, {panelled(white), works}, green).centre() + up * 0.03, 7,
                 green);
    addGarageDoors(model, hall, 3, green);
    addSign(model, hall, 2.8, 1.6, "recycling", green);
    // One colour per skip, so the loop's limit must not exceed the array's length. At a pitch of
    // 2.3 the 1.8 wide rims stay 0.5 apart.
    for (int i = 0; i < 5; ++i) skip(model, {2.8 + i * 2.3, 13}, std::array{blue, yellow, green, red, orange}[i]);
    palletStacks(model, {13.8, 1.5, 3.2, 5}, panelled(sky));
    palletStacks(model, {13.8, 6.5, 3.2, 5}, panelled(ochre));
    forklift(model, {15.3, 13.3}, 250);
}

void incinerator(Model& model) {
    worksLot(model, Load::Refuse);
    const Box furnace{1.5, 1.5, 0, 9, 6, 8.5};
    flatBlock(model, furnace, {ribbed(grey), works}, orange);
    addSign(model, furnace, 6, 2, "local_fire_department", orange);
    // Starts at y 7.5, exactly where the furnace ends, so the two read as one building.
    tippingHall(model, {1.5, 7.5, 0, 9, 5.5, 3.2}, stone, "delete");
    smokingStack(model, {14.5, 3.5}, 1.1, 15, white, orange, 0xa8a4a0);
    // Both ends are buried, one inside the furnace wall at x 10.5 and the other inside the
    // chimney, so neither opening is seen.
    pipe(model, {{10, 4, 6}, {14.5, 4, 4}}, 0.6, chrome);
    rubbishHeap(model, {14, 11}, 2.7);
}

void compostingPlant(Model& model) {
    worksLot(model, Load::Tipper);
    tippingHall(model, {2, 2, 0, 9, 8, 3.8}, wood, "compost");
    for (const double x : {15.5, 23.0}) {
        cylinder(model, {x, 6}, 3.4, 2.6, ribbed(white));
        dome(model, {x, 6, 2.6}, 3.4, 2.6, green);
    }
    // The heaps are centred on the ground, so the upper half shows, 1.2 high. A pitch of 3 against
    // a width of 2.4 leaves paths of 0.6. Colour changes from row to row as the compost ripens.
    for (int row = 0; row < 4; ++row)
        ellipsoid(model, {11, 13.5 + row * 3}, {8.5, 1.2, 1.2},
                  Material(std::array{0x7c9838, 0x8c7c3c, 0x7a5636, 0x54381f}[row], Pattern::Rock));
    excavator(model, {23.5, 15}, 170, green);
    palletStacks(model, {22, 19, 4.6, 4.6}, mint);
}

void wasteToEnergy(Model& model) {
    worksLot(model, Load::Refuse);
    const Rect plan{2, 3, 23, 15};
    // Maps fractions of the plan to a point on the sloping roof; height depends on along alone,
    // falling from 13 to 3.5. Halfway gives x 13.5 and z 8.25. Whatever stands on the slope should
    // be placed through this, so it follows if the slope changes.
    const auto roofAt = [&](double along, double across) {
        return plan.point(along, across) + up * mix(13, 3.5, along);
    };
    // Floor and roof list their corners in the same order, because each floor corner is joined to
    // the roof corner at the same position.
    hexahedron(model, {plan.point(0, 0), plan.point(1, 0), plan.point(1, 1), plan.point(0, 1)},
               {roofAt(0, 0), roofAt(1, 0), roofAt(1, 1), roofAt(0, 1)}, panelled(steel), mown);
    // Repeats the first corner at the end to close the loop.
    railing(model, {roofAt(0, 0), roofAt(0, 1), roofAt(1, 1), roofAt(1, 0), roofAt(0, 0)}, 0.6, white, 0.8);
    stripe(model, moved({roofAt(0.05, 0.7), roofAt(0.3, 0.3), roofAt(0.6, 0.7), roofAt(0.95, 0.4)}, up * 0.1), 1,
           gravel);
    // Dividing by 8.0 matters: integer division would put all seven trees at the top edge. Odd
    // ones stand near the back edge and even ones near the front, clear of the zigzag path.
    for (int i = 1; i < 8; ++i) conifer(model, roofAt(i / 8.0, i % 2 ? 0.1 : 0.88), 0.55);
    smokingStack(model, {4, 5, 12}, 1, 7, white, green);
    addGarageDoors(model, plan.tall(3), 5, green);
    // The box is 3.5 high, the roof's lowest edge, so the plain grids on the other walls stay
    // beneath the slope all round. The front is filled by hand to use the taller part.
    onWalls(model, plan.tall(3.5), [&](const Wall& wall) {
        if (!wall.isFront()) return windowGrid(model, wall, wide);
        for (const double x : wall.bays(12)) {
            // Windows start at 3, so subtracting 3.6 leaves 0.6 of wall under the roof. At x 12
            // the roof is about 7.6 high and the window about 4, and rows grow with that height.
            // Bays within 8 of the high end are left free, and so are those where the slope leaves
            // 0.5 or less.
            const double headroom = roofAt((x + 1) / wall.length, 1).z - 3.6;
            if (x > 8 && headroom > 0.5) window(model, {x, 3, 1.4, headroom}, {.rows = 1 + headroom / 1.5});
        }
    });
    for (int i = 0; i < 14; ++i) person(model, roofAt(model.random(0.1, 0.9), model.random(0.25, 0.75)));
    for (int i = 0; i < 16; ++i)
        bush(model, roofAt(model.random(0.05, 0.95), model.random(0.05, 0.95)), 0.6, petals::yellow);
    addSign(model, plan.tall(3), 5, 3.6, "recycling", green, 0.2);
    refuseLorry(model, {9, 21.3}, 90);
    switchyard(model, {16.5, 21}, 3);
}

void plasmaRecycler(Model& model) {
    worksLot(model, Load::Refuse);
    constexpr Material plasma(0x60ffb0, Pattern::Glow);
    for (const double x : {8, 19, 30}) {
        // From the ground up: a base closed at 5, a glowing column from 5 to 12, and a cap that
        // begins at 12 with the column's own radius of 2.2. The rings' inner radius is 2.7 - 0.35
        // = 2.35, so they stand just clear of the glow.
        lathe(model, {x, 9}, {{4.8, 0}, {4.8, 2}, {3, 5}, {0, 5}}, white);
        cylinder(model, {x, 9, 5}, 2.2, 7, plasma);
        for (const double z : {6.5, 8.5, 10.5}) ring(model, {x, 9, z}, 2.7, 0.35, chrome);
        lathe(model, {x, 9, 12}, {{2.2, 0}, {3.4, 0.8}, {3.4, 1.6}, {1, 3.4}, {0, 3.4}}, white);
        // The upper end, at y 11 and height 4, lies inside the sloping base, which there reaches
        // out to about y 12.6.
        conveyor(model, {x, 22, 3}, {x, 11, 4}, green);
    }
    const Box hall{2.5, 20, 0, 22, 9, 4.8};
    groundEmblem(model, "recycling", terraceBlock(model, hall, {panelled(white), wide}, green).centre() + up * 0.03, 8,
                 green);
    addGarageDoors(model, hall, 5, green);
    for (const double x : {5.0, 13.5, 22.0}) refuseLorry(model, {x, 32}, 90);
    palletStacks(model, {27, 23, 9, 10}, chrome);
}

} // namespace

// Pairs each id with its builder; tippingHall, skip and refuseLorry are shared parts and are not
// registered.
void addRefuse(Family& family) {
    family.building("ut1", dump);
    family.building("ut2", refuseDepot);
    family.building("ut3", landfill);
    family.building("ut4", recyclingCentre);
    family.building("ut5", incinerator);
    family.building("ut6", compostingPlant);
    family.building("ut7", wasteToEnergy);
    family.building("ut8", plasmaRecycler);
}

} // namespace bm::baker
