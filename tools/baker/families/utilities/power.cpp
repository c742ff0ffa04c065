// Power stations, from a generator to a fusion reactor.
#include "families/shared/machinery.hpp"
#include "families/vehicles/boats.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// Feeds both the rotor's position and the mast's length, so the two change together.
constexpr double hubHeight = 15.8;
/// Where the game draws the turning blades.
constexpr Vec3 hub = pointAtOffset(1, 3, -95, hubHeight);

// The sign is measured down from the roof, so it follows the hall's height: 6.3 puts it at 4.1.
// The lowest hall here, 2.4, leaves just 0.2, and a height below 2.2 would put it underground.
void turbineHall(Model& model, const Box& hall, const Material& wall, const Material& accent) {
    flatBlock(model, hall, {wall, works}, accent);
    addSign(model, hall, hall.height - 2.2, 2, "bolt", accent);
}

void dieselGenerator(Model& model) {
    yard(model);
    const Box housing{1.3, 3.8, 0, 5.4, 2.8, 2.5};
    box(model, housing, ribbed(yellow), yellow);
    addSign(model, housing, 0.6, 1.4, "bolt", dark);
    airConditioner(model, housing.top().point(0.7, 0.5));
    // Starts at z 2.5, the top of the housing, and stands within its outline.
    smokingStack(model, {2.2, 4.8, 2.5}, 0.25, 2.4, steel, dark, 0x908c88);
    // A tank lying on its side: radius 0.95 with the axis at 1 clears the ground by 0.05.
    rod(model, {1.5, 2, 1}, {5.5, 2, 1}, 0.95, red);
    pylon(model, {8, 2.5}, 6);
    transformer(model, {8.1, 6});
    barrels(model, {1.5, 7.6});
}

void coalPlant(Model& model) {
    worksLot(model, Load::Tipper);
    turbineHall(model, {1.5, 4.5, 0, 9.5, 8, 6.3}, brick, orange);
    for (const double x : {4, 8}) smokingStack(model, {x, 2.6}, 0.95, 13, white, red, 0xa8a4a0);
    heap(model, {14.3, 5}, 2.9, 2.8, coal);
    // Climbs from beside the coal heap at height 1 to the hall's right wall, x 1.5 + 9.5 = 11,
    // meeting it at 5, below the 6.3 roof.
    conveyor(model, {15, 6.5, 1}, {11, 6.5, 5});
    switchyard(model, {11.8, 10.8}, 1);
}

void gasPlant(Model& model) {
    worksLot(model, Load::Tank);
    turbineHall(model, {1.5, 5, 0, 10, 8, 4.8}, ribbed(sky), blue);
    // The 3.0 needs its decimal point: a list mixing int and double gives the loop no single type
    // to deduce.
    for (const double x : {3.0, 6.3, 9.6}) smokingStack(model, {x, 2.8}, 0.8, 10, chrome, blue);
    for (const double y : {3.5, 8.0}) sphereTank(model, {14.8, y}, 1.9);
    switchyard(model, {12, 11.4}, 1);
}

void thermalStation(Model& model) {
    worksLot(model, Load::Tipper);
    for (const double x : {6.5, 16.5}) {
        coolingTower(model, {x, 6.5}, 13);
        // Starts half a unit below the tower's rim at 13, so no gap shows between tower and plume.
        steam(model, {x, 6.5, 12.5}, 2);
    }
    smokingStack(model, {24.5, 5}, 1, 17);
    turbineHall(model, {2, 15, 0, 13, 8, 5.6}, panelled(cream), blue);
    pipeRack(model, {5, 13}, {24, 13});
    for (const double x : {19.0, 23.5}) tank(model, {x, 17}, 1.8, 3);
    switchyard(model, {16.8, 20.8}, 3);
}

void solarFarm(Model& model) {
    lot(model, grass);
    wireFence(model, threeSides(model));
    // The tables end at 9.4 and begin again at 10.6, leaving an aisle of 1.2.
    for (const double x : {1.2, 10.6}) solarPanels(model, {x, 1.2, 8.2, 14, 0.3});
    patch(model, {0.4, 15.8, 19.2, 3.8}, gravel);
    turbineHall(model, {2, 16.2, 0, 4, 2.6, 2.4}, white, green);
    switchyard(model, {11.5, 16}, 2);
    car(model, {8.8, 17.8}, 90, CarShape::Van, white);
}

// On the ground, one unit behind the rotor in y, so that the blades turn in front of the mast.
constexpr Vec3 mastFoot{hub.x, hub.y - 1};

// Shared by both turbines and drawn without blades. The nacelle reaches from 2.45 behind the hub
// to 0.05 in front of it, which covers the mast's top and touches the rotor. Its lengths depend on
// the one unit offset in mastFoot.
void turbineMast(Model& model) {
    tube(model, mastFoot, mastFoot + up * hubHeight, 0.6, 0.28, white);
    ellipsoid(model, hub - Vec3{0, 1.2}, {0.5, 1.25, 0.5}, white);
}

void windTurbine(Model& model) {
    lot(model, grass);
    patch(model, {mastFoot.x - 0.6, mastFoot.y, 1.2, 5.7}, gravel);
    cylinder(model, mastFoot, 1.5, 0.25, concrete);
    transformer(model, {2.5, 7.2});
    for (const Vec3& spot : {Vec3{8.4, 8}, {8.5, 2}, {1.8, 3}}) bush(model, spot, 0.6, petals::yellow);
    turbineMast(model);
}

void offshoreTurbine(Model& model) {
    shadowLot(model);
    cylinder(model, mastFoot, 0.9, 2.4, yellow);
    // The platform sits on the 2.4 high base and is 0.2 thick, so the railing starts at 2.6, just
    // inside the edge. The mast still starts at the ground and passes through both.
    cylinder(model, mastFoot + up * 2.4, 1.7, 0.2, grey);
    railing(model, closed(regularOutline(mastFoot + up * 2.6, 1.65, 12)), 0.6, yellow);
    skiff(model, {5, 7}, 0, orange);
    turbineMast(model);
}

// Kept out of the tower builders and registered beside them in addPower, so the still and the
// moving parts remain separate models.
void blades(Model& model) {
    windRotor(model, hub);
}

void geothermalPlant(Model& model) {
    worksLot(model);
    const Box coolers{2, 2, 0, 22, 6, 4.5};
    box(model, coolers, boarded(stone), roofFelt);
    for (const Vec3& fan : spaced(coolers.top().point(0, 0.5), coolers.top().point(1, 0.5), 4)) {
        // The profile is turned about the vertical as radius and height: up the outside, over a
        // 0.2 wide lip, then down the inside to 0.2. That leaves an open shroud, and the steam
        // starts at its rim, 1.4 up.
        lathe(model, fan, {{2.2, 0}, {1.9, 1.4}, {1.7, 1.4}, {1.7, 0.2}}, white);
        steam(model, fan + up * 1.4, 1.5);
    }
    turbineHall(model, {2, 14, 0, 10, 8, 5.4}, ribbed(red), dark);
    pipeRack(model, {3, 11}, {25, 11});
    disc(model, {20, 19}, 4.6, {0x68d4e0, Pattern::Water});
    // The boulders stand at 4.7 and the water reaches 4.6, so they cover the pond's edge.
    for (const Vec3& spot : regularOutline({20, 19}, 4.7, 22))
        boulder(model, spot, model.random(0.5, 0.9), rock.shaded(0.5));
    steam(model, {20, 19}, 1.2);
    // Leaves the pipe rack at y 11 and drops to the ground 3.2 from the pond's centre, inside the
    // water.
    pipe(model, {{15, 11, 2.4}, {15, 15, 2.4}, {17.5, 17, 2.4}, {17.5, 17}}, 0.35, chrome);
}

void nuclearPlant(Model& model) {
    worksLot(model);
    for (const double x : {9, 24}) {
        coolingTower(model, {x, 9}, 19, blue);
        steam(model, {x, 9, 18.5}, 3);
    }
    for (const double x : {23.0, 32.0}) {
        cylinder(model, {x, 24}, 3.8, 6, panelled(white));
        // A band 0.1 wider than the wall, because at equal radius the two surfaces would coincide.
        cylinder(model, {x, 24, 5}, 3.9, 0.8, yellow);
        dome(model, {x, 24, 6}, 3.8, 3.2, white);
    }
    turbineHall(model, {2, 22, 0, 16, 10, 6.2}, panelled(sky), navy);
    pipeRack(model, {4, 19}, {35, 19});
    switchyard(model, {21, 30.6}, 5);
}

void solarTower(Model& model) {
    lot(model, sand);
    const Vec3 centre{15, 15};
    for (const double radius : {5.5, 8.0, 10.5, 13.0}) {
        // The count follows the radius, which keeps mirrors about 2.2 apart on each ring; they are
        // 1.6 wide.
        for (const Vec3& spot : regularOutline(centre, radius, radius * 2.8)) {
            const auto facing = model.at(spot, headingOf(spot - centre));
            cylinder(model, {}, 0.08, 0.8, grey);
            // This frame nests inside facing: first turn towards the ring's outward heading, then
            // lift to the post's top and tilt. Both end with the pass, so the next mirror starts
            // from the lot's coordinates.
            const auto tilted = model.pitched(up * 0.8, 22);
            box(model, {-0.8, -0.9, 0, 1.6, 1.8, 0.07}, white, {0x78b8e8, Pattern::Metal, 1});
        }
    }
    cylinder(model, centre, 3, 2.2, panelled(white));
    tube(model, centre, centre + up * 19, 1.5, 0.9, white);
    cylinder(model, centre + up * 19, 1.5, 2.6, {0xffe070, Pattern::Glow});
    cylinder(model, centre + up * 21.6, 1.7, 0.6, dark);
    for (const Vec3& spot : {Vec3{2.6, 27.4}, {27.4, 2.6}, {27.4, 27.4}}) tank(model, spot, 1.6, 2.4, chrome, orange);
}

void fusionReactor(Model& model) {
    worksLot(model);
    const Vec3 centre{17, 16};
    cylinder(model, centre, 13.5, 2, panelled(white));
    ring(model, centre + up * 2, 13.3, 0.25, {0x58e8ff, Pattern::Glow});
    ring(model, centre + up * 6, 8.2, 2.6, {0xe070ff, Pattern::Glow});
    // Eighteen coils, 20 degrees apart, alternating navy and white; the even count lets the
    // pattern close. Each is 1.3 thick where the pitch is about 2.9, so the glowing ring shows
    // between them. Radius 3.5 at height 6 encloses the ring's 2.6, clears the deck at 2 by half a
    // unit and leaves room for the central column.
    for (int degrees = 0; degrees < 360; degrees += 20) {
        const auto frame = model.at(centre, degrees);
        rod(model, {8.2, -0.65, 6}, {8.2, 0.65, 6}, 3.5, degrees % 40 ? white : navy);
    }
    lathe(model, centre, {{3, 2}, {2.4, 12}, {3.4, 13}, {3.4, 14}, {0, 15}}, chrome);
    ball(model, centre + up * 16, 1.6, {0xfff0a0, Pattern::Glow});
    for (const Vec3& spot : {Vec3{33.5, 5}, {33.5, 11}}) tank(model, spot, 2.2, 6, white, purple);
    turbineHall(model, {2, 29.5, 0, 9, 5, 4.4}, panelled(white), purple);
    switchyard(model, {21, 31.2}, 5);
}

} // namespace

// Both turbines attach the same blades, so their masts have to agree on hub. Ids need not be
// consecutive: the turbines follow up9 as up12 and up13.
void addPower(Family& family) {
    family.building("up1", dieselGenerator);
    family.building("up2", coalPlant);
    family.building("up3", gasPlant);
    family.building("up4", thermalStation);
    family.building("up5", solarFarm);
    family.building("up6", geothermalPlant);
    family.building("up7", nuclearPlant);
    family.building("up8", solarTower);
    family.building("up9", fusionReactor);
    family.building("up12", windTurbine).full(blades);
    family.building("up13", offshoreTurbine).full(blades);
}

} // namespace bm::baker
