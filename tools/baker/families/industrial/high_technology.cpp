// Large, clean plants.
#include "families/shared/machinery.hpp"
#include "families/vehicles/aircraft.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

/// A wide hall across the back of a works lot, with a glazed office at its left end.
void plantHall(Model& model, double depth, const Material& accent, std::string_view emblemName) {
    // The hall starts where the office ends, 1.5 + 8 = 9.5, and stops 3.5 short of the lot's right
    // edge. On a lot 36 wide it is 23 long. Callers choose the depth and have to keep their yard
    // in front of 2.5 + depth, because the office stands 1 further forward than the hall.
    const Box hall{9.5, 1.5, 0, model.extent() - 13, depth, 5.5};
    sawtoothBlock(model, hall, {panelled(white), blind}, ribbed(accent));
    cornice(model, hall, 3.6, accent, 0.06, 0.7);
    addGarageDoors(model, hall, hall.width / 4, steel, 2.6);
    const Box office{1.5, 1.5, 0, 8, depth + 1, 8.4};
    // The roof comes back from the block itself, so clutter and sign follow the office when its
    // size changes.
    const Rect roof = officeBlock(model, office, {.spandrel = 0.5});
    roofClutter(model, roof.inset(1));
    roofSign(model, roof.point(0.5, 0.95), 3, emblemName, accent);
    addEntrance(model, office, accent);
}

void carFactory(Model& model) {
    worksLot(model);
    plantHall(model, 18, red, "directions_car");
    for (const double y : {23.5, 27.2, 30.9}) parking(model, {5, y}, 18, 0.9);
    // The stacks start at z = 5, a little below the hall's height of 5.5, so that no gap shows
    // under them.
    for (const double x : {30, 34}) smokingStack(model, {x, 3, 5}, 0.6, 8);
}

void roboticsPlant(Model& model) {
    worksLot(model);
    plantHall(model, 11, orange, "precision_manufacturing");
    box(model, {4, 21, 0, 22, 1.8, 0.7}, steel, dark);
    for (const double x : {7, 15, 23}) {
        // One list of joints serves both the pipe and the balls, which are wider than the pipe and
        // cover its bends. The arm starts on top of its 1 high foot and ends above the blue box,
        // whose top is at 0.7 + 1.2 = 1.9.
        const Points arm{{x, 17.5, 1}, {x - 1, 16.5, 4.5}, {x, 21, 5}, {x, 21.8, 3}};
        cylinder(model, {x, 17.5}, 1.2, 1, dark);
        pipe(model, arm, 0.45, orange);
        for (const Vec3& joint : arm) ball(model, joint, 0.62, dark);
        box(model, {x - 0.6, 21.3, 0.7, 1.2, 1.2, 1.2}, blue);
    }
}

void aircraftFactory(Model& model) {
    worksLot(model);
    for (const double x : {1.5, 19.5}) {
        const Box hangar{x, 1.5, 0, 17, 15, 6};
        vaultedBlock(model, hangar, {ribbed(white), blind}, ribbed(blue), Axis::Y);
        addGarageDoors(model, hangar, 2, sky, 4.6);
        addSign(model, hangar, 6.2, 2.6, "flight", blue);
    }
    for (const int kind : {2, 5}) {
        // Turns and enlarges the aircraft. The frame ends with each pass, so the second aircraft
        // is not placed relative to the first.
        const auto frame = model.at({kind == 2 ? 10 : 27.5, 26}, 85, 1.45);
        airliner(model, kind, Wheels::Down);
    }
    crowd(model, {17, 20, 4, 12}, 5);
}

void batteryFactory(Model& model) {
    worksLot(model);
    plantHall(model, 13, green, "battery_charging_full");
    for (const double x : {12, 16, 20, 24}) {
        cylinder(model, {x, 21}, 1.5, 3.4, dark);
        cylinder(model, {x, 21, 3.4}, 1.5, 1.6, green);
        cylinder(model, {x, 21, 5}, 0.55, 0.4, chrome);
        // y = 22.5 is the front of the cell, 21 + 1.5; the emblem has to move with the radius.
        emblem(model, "bolt", {x, 22.5, 1.9}, 2.2, yellow);
    }
    solarPanels(model, {2, 18.5, 7, 6});
}

void microchipFoundry(Model& model) {
    worksLot(model);
    // The chip floats 1 above the board, and the pins below count on that.
    const Box chip{4, 3.5, 1, 19, 18, 5};
    patch(model, {1, 1, 26, 24}, {0x2c8454, Pattern::Panels});
    glassBlock(model, chip, {.tint = 0x284868, .frame = dark});
    box(model, chip.top().inset(-0.3).tall(0.6), dark);
    groundEmblem(model, "memory", chip.top().centre() + up * 0.62, 14, gold);
    // In a wall's own coordinates y points outwards and z starts at the foot of the chip. A pin
    // slopes out from the wall to y = 1.7 and then drops to z = -1, which is the ground. Raising
    // the chip means changing both the -1 and the length of 4.5.
    onWalls(model, chip, [&](const Wall& wall) {
        for (const double x : wall.bays(7)) {
            beam(model, {x, 0, 4}, {x, 1.7, 3.4}, 0.9, 0.25, gold);
            box(model, {x - 0.45, 1.55, -1, 0.9, 0.25, 4.5}, gold);
        }
    });
}

void westernStreet(Model& model) {
    patch(model, {2, 22, 20, 12}, sand);
    for (int i = 0; i < 4; ++i) {
        // Just 0.5 deep: these are house fronts without houses. Heights alternate between 4.4 and
        // 5.4, and a pitch of 4.8 leaves 0.3 between neighbours.
        const Box front{2.5 + 4.8 * i, 24, 0, 4.5, 0.5, 4.4 + i % 2};
        walls(model, front, {boarded(model.pick({wood, red, ochre, sky})), sash, timber});
        addVeranda(model, front, boarded(timber));
    }
    beast(model, {10, 29}, wood, 1.2, 0.6);
    for (const double x : {4, 19}) floodlight(model, {x, 32}, 3.5, 270);
    crowd(model, {6, 29, 11, 4}, 9);
}

void greenScreenStunt(Model& model) {
    box(model, {25, 20, 0, 10, 0.4, 6}, 0x30c050);
    // The floor has the colour of the screen and starts at its foot, so the two read as one sheet
    // behind and under the car.
    patch(model, {25, 20, 10, 6}, 0x30c050);
    car(model, {30, 23}, 20, CarShape::Sports, red);
    towerCrane(model, {33, 31}, 4, 5, 230, dark);
}

void filmStudio(Model& model) {
    townLot(model);
    for (const double x : {2, 13}) {
        const Box stage{x, 2, 0, 10, 15, 6};
        vaultedBlock(model, stage, {peach, blind}, white, Axis::Y);
        addGarageDoors(model, stage, 1, red, 3.2);
        addSign(model, stage, 4.6, 2.6, x < 5 ? "movie" : "videocam", dark);
    }
    lattice(model, {30, 7}, {30, 7, 10}, 4, 2.6, white);
    tank(model, {30, 7, 10}, 2.4, 3.2, white, red);
    westernStreet(model);
    greenScreenStunt(model);
}

void lyingRocket(Model& model, Vec3 tail) {
    // The rocket is described standing up, with z running from tail to nose, and this frame lays
    // it down. All its parts depend on the frame being alive.
    const auto lying = model.pitched(tail, -90);
    lathe(model, {}, {{1.5, 0}, {0.7, 1.6}}, dark);
    // Starting on the axis closes the tail end of the body. The nose below takes over at 21 with
    // the same radius of 1.8.
    lathe(model, {}, {{0, 1.6}, {1.8, 1.6}, {1.8, 21}}, white);
    // Slightly wider than the body, so the bands lie on its skin and not in it.
    for (const double z : {5, 14}) cylinder(model, up * z, 1.83, 1.4, navy);
    lathe(model, up * 21, {{1.8, 0}, {1.6, 1.8}, {0.9, 3.8}, {0, 5}}, red);
    for (const double degrees : {-90, 0, 90})
        triangle(model, polar(1.7, degrees, 6), polar(1.7, degrees, 1.6), polar(4, degrees, 0.8), red);
}

void rocketFactory(Model& model) {
    worksLot(model);
    plantHall(model, 10, navy, "rocket_launch");
    const Box assembly{21, 4, 0, 14, 13, 20};
    flatBlock(model, assembly, {panelled(white), blind}, navy);
    addGarageDoors(model, assembly, 2, grey, 14);
    addSign(model, assembly, 15.3, 3.8, "rocket_launch", red);
    // The cradles are 1 high, which is exactly where the rocket's underside lies: 2.8 - 1.8. They
    // are centred on y = 27 like the rocket.
    for (const double x : {8, 19}) box(model, {x, 25, 0, 3, 4, 1}, yellow);
    lyingRocket(model, {4, 27, 2.8});
}

void giantAtom(Model& model, Vec3 nucleus) {
    const auto frame = model.at(nucleus, -45);
    ball(model, {}, 0.9, {0x58e8ff, Pattern::Glow});
    for (const double tilt : {-60, 0, 60}) {
        // Tilts within the turned frame and is undone after each ring, so the tilts do not add up.
        const auto orbit = model.pitched({}, tilt);
        ring(model, {}, 3.6, 0.13, gold);
    }
}

void particleCollider(Model& model) {
    parkLot(model);
    const Vec3 centre{18.5, 18.5};
    stripe(model, arc(centre, 14, 0, 360, 48), 4, pavement);
    ring(model, centre + up * 1.2, 14, 0.9, blue);
    for (int degrees = 0; degrees < 360; degrees += 15) {
        // With the lot turned about the centre, the same rod at x = 14 gives all 24 collars. Those
        // at multiples of 45 degrees are orange.
        const auto frame = model.at(centre, degrees);
        rod(model, {14, -0.4, 1.2}, {14, 0.4, 1.2}, 1.25, degrees % 45 ? chrome : orange);
    }
    for (const Vec3& detector : regularOutline(centre, 14, 4))
        flatBlock(model, squareAbout(detector, 4.8).tall(4.4), {panelled(white), wide}, red);
    disc(model, centre, 7.5, paving);
    ribbedDome(model, centre, 6, 5.5, glass);
    giantAtom(model, centre + up * 9.5);
}

/// The game sets a drone down at a fixed offset from the front tile; a tower carries a pad to that spot.
void dronePad(Model& model, double right, double down, double z) {
    const Vec3 pad = pointAtOffset(3, right, down, z);
    // Only x and y of the pad are used, so the tower starts on the ground. It stops at z - 0.3,
    // inside the plate that spans z - 0.4 to z, and the landing surface is at z itself.
    glassPrism(model, regularOutline({pad.x, pad.y}, 2.1, 8), z - 0.3, {.finEvery = 0});
    cylinder(model, pad - up * 0.4, 2.8, 0.4, dark);
    ring(model, pad, 2.3, 0.1, yellow);
    disc(model, pad + up * 0.01, 0.6, white);
}

void droneDepot(Model& model) {
    worksLot(model);
    const Box shed{1.5, 2, 0, 18, 15, 4.6};
    solarPanels(model, terraceBlock(model, shed, {ribbed(white), blind}, teal).inset(1.5));
    addGarageDoors(model, shed, 4, teal);
    addSign(model, shed, 2.9, 2, "inventory_2", teal);
    palletStacks(model, {4, 20, 21, 3.5}, ochre);
    dronePad(model, 100, -108, 8.5);
}

void droneFactory(Model& model) {
    worksLot(model);
    const Box hall{1.5, 9, 0, 24, 11, 4.2};
    sawtoothBlock(model, hall, {panelled(white), wide}, ribbed(purple));
    addEntrance(model, hall, purple);
    addSign(model, hall, 2.4, 2, "toys", purple);
    flatBlock(model, {1.5, 1.5, 0, 12, 7.5, 8.5}, {panelled(white), wide}, purple);
    dronePad(model, 70, -123, 9);
}

void droneHive(Model& model) {
    worksLot(model);
    // The ground below the pad, from the same offset that dronePad gets at the end; the two calls
    // must agree, or the pad's tower leaves the middle of the hive.
    const Vec3 middle = pointAtOffset(3, -17, -88, 6) - up * 6;
    const auto cell = [&](Vec3 base, int floors) {
        glassPrism(model, regularOutline(base, 3.6, 6), floors * floorHeight,
                   {.tint = 0xd8a030, .spandrel = 0.6, .finEvery = 0});
        prism(model, regularOutline(base + up * (floors * floorHeight), 3.7, 6), 0.3, yellow, dark);
        ring(model, base + up * (floors * floorHeight + 0.3), 2.2, 0.1, white);
    };
    // A hexagon of radius 3.6 is about 6.24 across its flats, so 6.3 puts the cells side by side.
    // The tallest, with 4 and 5 floors, are at 210 and 270 degrees, towards the back.
    for (int i = 0; i < 6; ++i) cell(middle + polar(6.3, 30 + 60 * i), std::array{1, 1, 2, 4, 5, 2}[i]);
    cell(middle + polar(12.6, 270), 7);
    // The next places in the same honeycomb are 2 * 6.3 = 12.6 straight out and 6.3 * 1.732, about
    // 10.9, in between.
    cell(middle + polar(10.9, 300), 4);
    dronePad(model, -17, -88, 6);
}

} // namespace

void addHighTechnology(Family& family) {
    family.building("i28", carFactory);
    family.building("i34", roboticsPlant);
    family.building("i35", aircraftFactory);
    family.building("i36", batteryFactory);
    family.building("i37", microchipFoundry);
    family.building("i147", filmStudio);
    family.building("i148", rocketFactory);
    family.building("i149", particleCollider);
    family.building("i150", droneDepot);
    family.building("i151", droneFactory);
    family.building("i152", droneHive);
}

} // namespace bm::baker
