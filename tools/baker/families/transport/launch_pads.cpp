// Launch pads and the balloon port. The game adds the rockets and the balloons.
#include "families/vehicles/aircraft.hpp"
#include "families/vehicles/launch_sites.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

// The pad, the service tower and the rocket are all placed from this one point, so moving it moves
// them together. The 3 is the lot's size in tiles.
constexpr Vec3 launchPoint = pointAtOffset(3, 0, launchPointDown);

void serviceTower(Model& model, const Material& steelwork, double towerHeight) {
    // The tower stands to the left and behind, since the rocket is drawn over the picture.
    const Vec3 tower = launchPoint + Vec3{-6, 1.5};
    lattice(model, tower, tower + up * towerHeight, 2.4, 2.4, steelwork);
    cylinder(model, tower, 0.55, towerHeight, grey);
    antenna(model, tower + up * towerHeight, 3);
    // Four platforms share the height above 6. For a tower of 22 the step is 16 / 3.01 = 5.32,
    // which gives 6, 11.32, 16.63 and 21.95. Dividing by 3.01 instead of 3 keeps the last one just
    // under the top, where rounding could otherwise drop it. The height has to be more than 6 for
    // the step to be positive.
    for (double z = 6; z <= towerHeight; z += (towerHeight - 6) / 3.01) {
        box(model, {tower.x - 1.5, tower.y - 1.5, z, 3, 3, 0.2}, white);
        // Each arm hangs 0.4 below its platform and stops 1.8 short of launchPoint, which keeps
        // the space above the pad's middle free.
        lattice(model, tower + Vec3{1.2, -0.3, z - 0.4}, launchPoint + Vec3{-1.8, 0.4, z - 0.4}, 0.7, 0.5, white);
    }
}

void controlRoom(Model& model) {
    const Box control{1.5, 24, 0, 7.5, 4.2, 2.4};
    box(model, control, white);
    windowGrid(model, control, {.width = 1.5, .height = 0.8, .sill = 1, .style = {.rows = 1}});
    flatRoof(model, control.top(), blue);
    satelliteDish(model, control.top().point(0.3, 0.5), 1.3);
    airConditioner(model, control.top().point(0.75, 0.5));
}

void launchPad(Model& model, Material steelwork, double towerHeight) {
    lot(model, grass);
    wireFence(model, threeSides(model));
    prism(model, regularOutline(launchPoint, 10, 8, 22.5), 0.25, stone, concrete.shaded(1.2));
    patch(model, {12.6, 22, 4.8, 7.8}, asphalt);
    stripe(model, arc(launchPoint + up * 0.25, 7.8, 0, 360, 48), 0.3, yellow);
    disc(model, launchPoint + up * 0.25, 4.6, 0x4a4846);
    // The legs end 0.3 below the table height, inside the ring that follows, whose underside is
    // 0.7 below it.
    for (const Vec3& leg : regularOutline(launchPoint, 3.3, 6, 15))
        cylinder(model, leg, 0.4, launchTableHeight - 0.3, grey);
    // The profile lists radius and height and returns to its first point, so the turned shape is a
    // closed ring around a hole of radius 2.
    lathe(model, launchPoint + up * launchTableHeight, {{2, -0.7}, {3.8, -0.7}, {3.8, -0.05}, {2, -0.05}, {2, -0.7}},
          steelwork, 12);

    serviceTower(model, steelwork, towerHeight);
    for (const double x : {21.5, 26.3}) sphereTank(model, {x, 3.4}, 1.9);
    pipe(model, {{26.3, 5, 0.5}, {26.3, 10, 0.5}, {19, 13, 0.5}}, 0.2, steel);
    tank(model, {3.5, 3.5}, 1.8, 5);
    controlRoom(model);
    truck(model, {15, 26.8}, 270, white, 0xd0d8de, Load::Tank);
    parking(model, {19.5, 25.8}, 5);
    floodlight(model, {26.5, 18}, 6, 190);
}

// The paved circle and the balloon above it both take their place from here, so they stay in line.
Vec3 mooringOf(const Balloon& each) {
    return pointAtOffset(3, each.right, each.down + balloonDrop);
}

void balloonPort(Model& model) {
    lot(model, mown);
    picketFence(model, threeSides(model));
    stripe(model, {{13, 29.8}, {13, 6.2}, {6, 6.2}}, 2, gravel);
    stripe(model, {{5, 21}, {22, 21}}, 2, gravel);
    for (const Balloon& each : balloons) {
        cylinder(model, mooringOf(each), 3.6, 0.05, paving);
        stripe(model, arc(mooringOf(each) + up * 0.05, 2.6, 0, 360, 32), 0.4, each.first);
    }
    const Box barn{17, 2, 0, 9, 7, 3};
    box(model, barn, {0xc8483a, Pattern::Siding});
    barrelRoof(model, barn.top(),
               {.covering = slate, .gable = {0xc8483a, Pattern::Siding}, .height = 2.6, .ridge = Axis::Y});
    onWalls(model, barn, [&](const Wall& wall) {
        // Walls other than the front get windows and leave the lambda here; the door and the round
        // window are for the front alone.
        if (!wall.isFront()) return windowGrid(model, wall, {.storey = 3});
        rollerDoor(model, {wall.length / 2, 0, 4, 2.6}, white);
        // At 4.2 the window is above the 3 units of wall, in the gable, which rises to 5.6. The
        // ridge along y is what turns that gable to the front.
        roundWindow(model, wall.length / 2, 4.2, 0.6);
    });
    const Box kiosk{18, 13.5, 0, 5, 3.6, 2.8};
    box(model, kiosk, cream);
    onWalls(model, kiosk, [&](const Wall& wall) { shopFront(model, wall, orange); });
    hipRoof(model, kiosk.top(), {.height = 1.5});
    for (const double x : {17.5, 20.5, 23.5}) parasol(model, {x, 23.5}, x == 20.5 ? blue : red);
    parking(model, {17, 26.2}, 6);
    treeRow(model, {27.8, 10}, {27.8, 24}, 3);
    for (const double y : {11.5, 14.5}) flagPole(model, {10.5, y}, 3.5, y < 12 ? yellow : red);
    flowerBed(model, {2, 27, 8, 1.6});
    crowd(model, {12, 10, 2, 18}, 9);
}

} // namespace

void addLaunchPads(Family& family) {
    constexpr Material steelwork[] = {red, grey, dark};
    for (int i = 0; i < 3; ++i) {
        // The tower heights come out as 22, 19 and 24. The lambda copies i, since a reference to
        // the loop variable would dangle once the loop is over.
        family.building(rockets[i].code, launchPad, steelwork[i], i == 1 ? 19 : 22 + i).full([i](Model& model) {
            const auto frame = model.at(launchPoint);
            rockets[i].build(model);
        });
    }
    family.building("m26", balloonPort).full([](Model& model) {
        for (const Balloon& each : balloons) {
            const auto frame = model.at(mooringOf(each));
            balloon(model, each.first, each.second);
        }
    });
}

} // namespace bm::baker
