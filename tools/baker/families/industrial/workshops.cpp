// Small trades and yards.
#include "families/shared/machinery.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void workshop(Model& model) {
    yard(model);
    const Box shed{1.2, 1.2, 0, 6, 4.8, 3};
    gabledBlock(model, shed, {ribbed(teal), works}, tinRoof, Axis::Y, 0.3);
    addGarageDoors(model, shed, 2, orange, 1.9);
    addSign(model, shed, 2.6, 1.2, "build", orange);
    // Starts at z = 3, the height of the shed's walls, and not on the ground.
    smokingStack(model, {6, 2, 3}, 0.22, 2.6, steel, dark);
    crates(model, {1, 7.4});
    car(model, {7, 8.2}, 0, CarShape::Van, white);
    barrels(model, {7.8, 3.5}, 4);
}

void pottery(Model& model) {
    lot(model, gravel);
    gabledBlock(model, {1, 1.4, 0, 4.4, 5, 2.5}, {cream, sash, blue}, orangeTiles, Axis::Y);
    // The profile is radius against height. It narrows to a neck and ends in a rim that turns
    // inwards to 0.4, at the height where the steam begins.
    lathe(model, {7.2, 3.4}, {{1.8, 0}, {1.9, 1.4}, {1.6, 2.8}, {0.75, 4.4}, {0.55, 5.8}, {0.7, 6}, {0.4, 6}}, brick);
    steam(model, {7.2, 3.4, 6}, 0.55);
    for (int i = 0; i < 10; ++i) {
        // Two rows of five. The widest pot is 0.38 * 1.3 * 2, about 0.99 across, so at a spacing
        // of 1.6 by 1.2 no two touch.
        const auto frame = model.at({1.5 + i % 5 * 1.6, 7.6 + i / 5 * 1.2}, 0, model.random(0.8, 1.3));
        lathe(model, {}, {{0.18, 0}, {0.38, 0.4}, {0.16, 0.7}, {0.24, 0.8}},
              model.pick({orange, Material(0xc8703f), blue, teal}), 16);
    }
}

void repairGarage(Model& model) {
    lot(model, asphalt);
    const Box shed{1, 1, 0, 7, 4.4, 3};
    roofSign(model, terraceBlock(model, shed, {brick, works}, blue).point(0.5, 0.7), 1.7, "car_repair", blue);
    addGarageDoors(model, shed, 2, white, 2);
    car(model, {2.7, 7.6}, 90);
    box(model, {5.8, 6.8, 0, 0.6, 1.6, 0.8}, yellow);
    // Raised by 0.8 to sit on the yellow lift, which is that high.
    car(model, {6.1, 7.6, 0.8}, 90);
    // Four tyres in the first pile and three in the second. The lowest lies at z = 0.14, its own
    // thickness from the ground, and steps of 0.26 let the tyres press together.
    for (int i = 0; i < 7; ++i) ring(model, {8.8, 6.5 + i / 4 * 1.2, 0.14 + i % 4 * 0.26}, 0.33, 0.14, black);
    person(model, {4.4, 8});
}

void blacksmith(Model& model) {
    lot(model, gravel);
    const Box forge{1.2, 1.2, 0, 6, 4.4, 2.7};
    gabledBlock(model, forge, {granite, sash}, slate, Axis::X, 0.45);
    addVeranda(model, forge, brownTiles, 1.6);
    // The insets turn a foot of 1.8 by 2 into a mouth of 0.9 by 0.9, centred on {8, 3.6}, where
    // the smoke starts.
    taper(model, {7.1, 2.6, 0, 1.8, 2, 5.6}, 0.45, 0.55, brick, black);
    steam(model, {8, 3.6, 5.6}, 0.6, 0x98948c);
    box(model, {7.6, 4.58, 0.4, 0.9, 0.06, 0.8}, embers);
    cylinder(model, {4.5, 8.3}, 0.35, 0.4, wood);
    taper(model, {4.2, 8.1, 0.4, 0.6, 0.4, 0.4}, -0.25, 0, dark, steel);
    person(model, {5.5, 8.2});
    logPile(model, {7.3, 7}, 1.6, 2);
    signPost(model, {1.4, 8.9}, 1.9, 1.2, "hardware", timber);
}

void storageYard(Model& model) {
    yard(model);
    // The spots with z = 1.7 form the second layer, as one container is 1.7 high. The one beyond x
    // = 7 stands alone and is turned crosswise.
    for (const Vec3& spot : {Vec3{3.2, 1.9}, {3.2, 3.8}, {3.2, 5.7}, {3.2, 1.9, 1.7}, {3.4, 3.8, 1.7}, {7.7, 3.2}})
        container(model, spot, spot.x > 7 ? 90 : 0);
    forklift(model, {6, 8}, 180);
    crates(model, {1, 7.4});
    barrels(model, {7.5, 6.3}, 4);
}

void sawmill(Model& model) {
    worksLot(model, Load::Logs);
    const Box mill{1.5, 1.5, 0, 10, 6, 3.6};
    gabledBlock(model, mill, {boarded(wood), works}, ribbed(green));
    addSign(model, mill, 1.8, 1.5, "forest", green);
    for (const double x : {1.5, 4.6}) logPile(model, {x, 9.5}, 4.5, 4);
    palletStacks(model, {8.5, 10.5, 7, 3.5}, boarded(sawnWood));
    // Begins just inside the mill's right wall, which is at 11.5, and ends above the sawdust, so
    // the heap seems to come from it.
    conveyor(model, {11, 4, 1.5}, {15, 5.5, 3.6}, green);
    heap(model, {15, 5.8}, 2.1, 2.3, straw);
    smokingStack(model, {13, 2}, 0.45, 7.5, steel, dark);
}

void scrapyard(Model& model) {
    lot(model, dirt);
    lowWall(model, threeSides(model), 1.5, ribbed(teal));
    rubbishHeap(model, {5, 5}, 3.6, {0x94583c, Pattern::Rock});
    rubbishHeap(model, {15, 12}, 2.8, {0x747c84, Pattern::Rock});
    // Three layers of four: i = 9 is column 1, layer 2, at x = 12.9 and z = 1.6. The turn varies
    // by 20 degrees around 90, so the cars do not line up.
    for (int i = 0; i < 12; ++i) car(model, {11 + i % 4 * 1.9, 3, i / 4 * 0.8}, model.random(70, 110));
    towerCrane(model, {9, 9}, 7, 6, 20, orange);
    flatBlock(model, {1.5, 13, 0, 5, 3.5, 2.3}, {ribbed(ochre), sash, dark});
    truck(model, {11, 17.3}, 0, red, 0x70767c, Load::Tipper);
    barrels(model, {16, 17});
}

void brickworks(Model& model) {
    worksLot(model, Load::Tipper);
    gabledBlock(model, {1.5, 1.5, 0, 11, 5, 3.5}, {brick, arched}, redTiles);
    smokingStack(model, {15, 3}, 0.9, 12, brick, darkBrick, 0xc8c0b8);
    for (const double x : {3.8, 8.8}) {
        cylinder(model, {x, 10.8}, 2.2, 1.3, darkBrick);
        dome(model, {x, 10.8, 1.3}, 2.2, 1.6, brick);
        // The stoke hole reaches y = 13.1, just past the kiln's wall at 10.8 + 2.2 = 13; any
        // shallower and the wall would swallow it.
        box(model, {x - 0.5, 12.6, 0, 1, 0.5, 1.1}, embers, darkBrick);
    }
    palletStacks(model, {12.2, 7, 4.6, 7.6}, brick);
}

void pumpJack(Model& model) {
    box(model, {1.5, 5.3, 0, 6.8, 1.8, 0.25}, concrete);
    lattice(model, {4.8, 6.2}, {4.8, 6.2, 3.4}, 1.5, 0.4, dark);
    // The beam hangs at a fixed tilt, rising 1.1 towards the well. The parts below are placed by
    // hand to meet its ends, so a new tilt means moving them too.
    beam(model, {2.4, 6.2, 3}, {7.4, 6.2, 4.1}, 0.35, 0.45, orange);
    // Drawn at y = 5.9 and pulled 0.6 along y, which centres the head on the beam at 6.2.
    extrude(model, {{7.1, 5.9, 4.9}, {7.7, 5.9, 4.6}, {8, 5.9, 3.8}, {7.9, 5.9, 3}, {7.2, 5.9, 3.8}}, {0, 0.6}, red,
            red);
    rod(model, {7.9, 6.2}, {7.9, 6.2, 3.3}, 0.06, steel);
    // A wheel made of a short thick rod along y. Its lowest point is 1.1 - 0.85 = 0.25, the top of
    // the concrete slab.
    rod(model, {2.6, 5.7, 1.1}, {2.6, 6.7, 1.1}, 0.85, red);
    rod(model, {2.3, 6.8, 1.2}, {2.5, 6.3, 3}, 0.07, steel);
}

void oilWell(Model& model) {
    lot(model, sand);
    wireFence(model, threeSides(model));
    tank(model, {2.6, 2.4}, 1.4, 2.6, dark, yellow);
    pumpJack(model);
    barrels(model, {6, 1.5});
    person(model, {4, 8.6});
}

/// A shed's row of doors, with lorries and goods on the asphalt before them.
void loadingDocks(Model& model, const Box& shed, const Material& accent, std::string_view emblemName) {
    const double extent = model.extent();
    // Rounds down: 15.5 / 3.6 gives 4 docks and 25.5 / 3.6 gives 7. The same count goes to the
    // doors and to the bays in front of them. A shed narrower than 3.6 would get none.
    const int docks = shed.width / 3.6;
    cornice(model, shed, 3, accent, 0.06, 0.6);
    addGarageDoors(model, shed, docks, accent);
    addSign(model, shed, 2.9, 1.9, emblemName, accent);
    patch(model, {0.3, extent - 7.8, extent - 0.6, 7.5}, asphalt);
    // The points run along the front edge of the shed. A bay gets either a lorry, standing 2.7
    // out, or a few crates close to the door.
    for (const Vec3& dock : spaced(shed.base().point(0, 1), shed.base().point(1, 1), docks))
        model.chance(0.65) ? truck(model, dock + Vec3{0, 2.7}, 90, red) : crates(model, dock + Vec3{-1, 1});
    forklift(model, {extent - 4, extent - 2}, 170);
    // The trees stop at extent - 8, just before the asphalt begins at extent - 7.8.
    treeRow(model, {extent - 1.5, 1}, {extent - 1.5, extent - 8}, model.tiles() + 1, 0.6);
}

void warehouse(Model& model) {
    yard(model);
    const Box shed{1.5, 1.5, 0, 15.5, 10.5, 4.4};
    vaultedBlock(model, shed, {ribbed(stone), blind}, tinRoof);
    loadingDocks(model, shed, blue, "inventory_2");
}

void distributionCentre(Model& model) {
    yard(model);
    // The shed begins at y = 12, where the high bay ends (1.5 + 10.5), so the two share a wall
    // line.
    const Box highBay{1.5, 1.5, 0, 15, 10.5, 10.5}, shed{1.5, 12, 0, 25.5, 10, 5};
    const Rect roof = flatBlock(model, highBay, {ribbed(navy), blind}, orange);
    for (const double z : {6.6, 7.6}) cornice(model, highBay, z, orange, 0.06, 0.5);
    roofSign(model, roof.point(0.5, 0.95), 3.4, "local_shipping", orange);
    for (int i = 0; i < 8; ++i)
        for (int level = model.randomIndex(2); level >= 0; --level)
            container(model, {20 + i % 2 * 4.6, 2.6 + i / 2 * 2.1, level * 1.7});
    solarPanels(model, terraceBlock(model, shed, {ribbed(white), wide}, orange).inset(1.5));
    loadingDocks(model, shed, orange, "inventory_2");
}

} // namespace

// A builder becomes available through its key here. The numbers skip those used by the other two
// industrial families, and a new one must do the same.
void addWorkshops(Family& family) {
    family.building("i1", workshop);
    family.building("i2", pottery);
    family.building("i3", repairGarage);
    family.building("i4", blacksmith);
    family.building("i5", storageYard);
    family.building("i6", sawmill);
    family.building("i7", warehouse);
    family.building("i8", scrapyard);
    family.building("i9", brickworks);
    family.building("i20", oilWell);
    family.building("i24", distributionCentre);
}

} // namespace bm::baker
