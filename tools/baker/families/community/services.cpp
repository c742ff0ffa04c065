// Police, fire and health. Each service keeps its own colour, so that it is found at a glance.
#include "families/shared/grounds.hpp"
#include "families/vehicles/boats.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// What the shared builders need to dress a building for one service. The vehicle is a plain
// function pointer, so a function fits only if it takes the model, a place and an angle. The
// emblem is a view, so its text must outlive the constant, as a literal does.
struct Service {
    Material wall, accent;
    std::string_view emblem;
    void (*vehicle)(Model&, Vec3, double);
};

// Fixes the shape and paint of car so that it fits the vehicle pointer of Service.
void patrolCar(Model& model, Vec3 at, double degrees) {
    car(model, at, degrees, CarShape::Police, white);
}

constexpr Service police{panelled(0xc4d4e4), navy, "local_police", patrolCar};
constexpr Service sheriff{paleBrick, timber, "star", patrolCar};
constexpr Service fire{brick, red, "local_fire_department", fireEngine};
constexpr Service health{panelled(white), green, "local_hospital", ambulance};
constexpr Service rescue{panelled(cream), orange, "emergency", ambulance};

void helicopter(Model& model, Vec3 at, const Material& paint) {
    // The frame moves the origin to the landing place and turns it by 110 degrees for as long as
    // it lives, so the parts below are placed around zero. It needs its name: an unnamed result
    // would end at once, before a part is added.
    const auto frame = model.at(at, 110);
    ellipsoid(model, up * 0.9, {1.3, 0.65, 0.65}, paint);
    ellipsoid(model, {0.6, 0, 1}, {0.75, 0.55, 0.48}, glass);
    tube(model, {-1, 0, 1}, {-3, 0, 1.3}, 0.28, 0.1, paint);
    beam(model, {-2.9, 0, 1}, {-3.2, 0, 1.9}, 0.06, 0.4, white);
    for (const double y : {-0.55, 0.55}) rod(model, {-0.8, y, 0.15}, {1, y, 0.15}, 0.05, dark);
    // A negative radius gives the opposite point, so each beam spans two arms; 30 and 120 degrees
    // cross at a right angle.
    for (const double degrees : {30, 120})
        beam(model, polar(2.3, degrees, 1.7), polar(-2.3, degrees, 1.7), 0.16, 0.04, dark);
}

void landedHelicopter(Model& model, const Rect& roof, const Material& paint) {
    helipad(model, roof.centre(), std::min(roof.width, roof.depth) * 0.42);
    helicopter(model, roof.centre() + up * 0.7, paint);
}

/// A strip of asphalt with the service's vehicles facing out.
void vehicleApron(Model& model, const Rect& area, const Service& service, int count) {
    patch(model, area, asphalt);
    for (const Vec3& spot : spaced(area.point(0, 0.5), area.point(1, 0.5), count)) {
        // Marks the right edge of each vehicle's share, taking the spot as its middle. An area 8
        // wide for 3 vehicles gives shares of 2.67, so the line lies 1.23 to 1.33 right of the
        // spot.
        patch(model, {spot.x + area.width / count / 2 - 0.1, area.y, 0.1, area.depth}, yellow);
        service.vehicle(model, spot, 90);
    }
}

// Places are measured back from the extent, so one function serves lots of several sizes. Lawn and
// trees take the strip from extent - 3 on. For an extent of 20 that is x 17, so buildings must end
// before it, as the garages do at 16.5 or 16.6.
void stationLot(Model& model, const Service& service) {
    const double extent = model.extent();
    lot(model, pavement);
    lawn(model, {extent - 3, 0.7, 2.4, extent - 1.4});
    treeRow(model, {extent - 1.9, 1}, {extent - 1.9, extent - 4}, model.tiles() + 1, 0.75);
    flowerBed(model, {0.8, extent - 2.4, 3.6, 1.5});
    flagPole(model, {1.2, extent - 3.4}, 5, service.accent);
    crowd(model, {2, extent - 5, 3, 2}, 3);
}

/// The blue and white band of the police, along a wall.
void chequeredBand(Model& model, const Wall& wall, double z) {
    // Taking a whole number of squares first and then fitting their side to the wall fills it with
    // no cut square at the end: 17 squares on a 6.2 wall are each 0.365 wide.
    const int squares = wall.bayCount(0.35);
    const double side = wall.length / squares;
    for (int i = 0; i < squares; ++i)
        for (const int row : {0, 1})
            box(model, {i * side, 0, z + row * side, side, 0.06, side}, (i + row) % 2 ? white : blue);
}

// The asphalt starts at y 7.6, so a post's building must stay behind that line; the deepest one
// here ends at 6.4.
void postLot(Model& model, const Service& service) {
    streetPlot(model);
    patch(model, {0.4, 7.6, 9.2, 2.1}, asphalt);
    service.vehicle(model, {7.2, 8.7}, 0);
}

void policePost(Model& model) {
    postLot(model, police);
    const Box body{1.2, 1.2, 0, 6.2, 5, 4.5};
    const Rect roof = terraceBlock(model, body, {police.wall, sash, navy}, navy);
    onWalls(model, body, [&](const Wall& wall) { chequeredBand(model, wall, 1.85); });
    roofSign(model, roof.point(0.45, 0.8), 2, police.emblem, navy);
    antenna(model, roof.point(0.85, 0.2), 2.6);
    flagPole(model, {1, 7.2}, 3.6, navy);
}

void firePost(Model& model) {
    postLot(model, fire);
    const Box garage{3.4, 1.2, 0, 4.6, 5.2, 3};
    gabledBlock(model, garage, {brick, sash}, slate, Axis::Y);
    addGarageDoors(model, garage, 1, red, 2);
    addSign(model, garage, 2.6, 1.6, fire.emblem, red);
    steeple(model, {1.1, 4, 0, 2.3, 2.3, 6.2}, boarded(white), redTiles, 1.5);
}

void surgery(Model& model) {
    postLot(model, health);
    const Box body{1.2, 1.2, 0, 6.4, 4.4, 2.7};
    hippedBlock(model, body, {boarded(white), shuttered(green), green}, greenTiles, 0.45);
    roofSign(model, body.top().point(0.5, 1), 1.8, health.emblem, green);
    flowerBed(model, {1.2, 6.2, 2.4, 1}, petals::rose);
    bench(model, {6.4, 6.6});
}

void station(Model& model, const Service& service, int floors) {
    stationLot(model, service);
    // The garage starts at x 8.5, where the office ends. Only the office grows with floors; its
    // sign is set 2.2 below the top, thus 0.2 above the last full floor whatever their number.
    const Box office{1.5, 2.5, 0, 7, 10.5, floors * floorHeight + 2.4}, garage{8.5, 3, 0, 8, 9.5, 3.4};
    const Rect roof = flatBlock(model, office, {service.wall, wide}, service.accent);
    antenna(model, roof.point(0.2, 0.2), 3.5);
    addEntrance(model, office, service.accent);
    addSign(model, office, office.height - 2.2, 2.5, service.emblem, service.accent);
    solarPanels(model, terraceBlock(model, garage, {service.wall, wide}, service.accent).inset(0.8));
    addGarageDoors(model, garage, 3, service.accent);
    vehicleApron(model, {8.5, 13.5, 8, 6.2}, service, 3);
}

void sheriffsOffice(Model& model) {
    stationLot(model, sheriff);
    const Box body{2, 4, 0, 13.5, 7.5, 4.4};
    hippedBlock(model, body, {sheriff.wall, sash, navy}, brownTiles);
    addVeranda(model, body, brownTiles, 1.8);
    roofSign(model, {8.7, 11.8, 3.6}, 2.3, police.emblem, navy);
    vehicleApron(model, {8.5, 15, 8, 4.6}, sheriff, 3);
}

void fireStation(Model& model) {
    stationLot(model, fire);
    const Box hall{5, 3.5, 0, 11.5, 9, 5.6};
    gabledBlock(model, hall, {brick, sash}, slate, Axis::X, 0.28);
    addGarageDoors(model, hall, 3, red, 2.5);
    addSign(model, hall, 3.3, 2, fire.emblem, red);
    steeple(model, {1.4, 8.5, 0, 3.6, 3.6, 10.5}, brick, slate, 2.4);
    vehicleApron(model, {5, 13, 11.5, 6.7}, fire, 3);
}

/// Open landings, one above the other, for practice with ladders and hoses.
void drillTower(Model& model, const Rect& plan, int floors) {
    const Box shaft = plan.tall(floors * floorHeight);
    box(model, shaft, brick);
    onWalls(model, shaft, [&](const Wall& wall) {
        // Starts at 1 because the ground floor gets no landing: 7 floors give 6 landings on a
        // wall.
        for (int floor = 1; floor < floors; ++floor) {
            pane(model, {wall.length / 2, floor * floorHeight, 1.3, 1.5}, black);
            balcony(model, {wall.length / 2, floor * floorHeight, 2.2, 0.6}, yellow, Parapet::Bars);
        }
    });
    flatRoof(model, shaft.top());
    antenna(model, shaft.top().centre(), 2.5);
}

void fireBrigade(Model& model) {
    stationLot(model, fire);
    drillTower(model, {1.5, 2, 3.6, 3.6}, 7);
    const Box hall{5.2, 2.5, 0, 11.4, 10, 5.4};
    vaultedBlock(model, hall, {panelled(cream), wide}, ribbed(red), Axis::Y);
    addGarageDoors(model, hall, 4, red, 2.6);
    addSign(model, hall, 5, 2.6, fire.emblem, red);
    flatBlock(model, {1.4, 7.5, 0, 3.8, 5.6, 2.8}, {brick, sash, red});
    vehicleApron(model, {5.2, 13, 11.4, 6.7}, fire, 4);
}

void rescueCentre(Model& model) {
    stationLot(model, rescue);
    const Box garage{6.5, 2.5, 0, 10, 10, 3.6};
    landedHelicopter(model, terraceBlock(model, garage, {rescue.wall, wide}, orange), orange);
    addGarageDoors(model, garage, 3, orange);
    const Box tower{1.5, 6, 0, 5, 7, 8.6};
    const Vec3 lookout = terraceBlock(model, tower, {rescue.wall, wide}, orange).centre();
    addEntrance(model, tower, orange);
    addSign(model, tower, 5.6, 2.5, rescue.emblem, orange);
    // Glass 2.2 high carries a cap that runs from radius 2.7 to a point 1 higher. Both have eight
    // sides, so their corners line up, with 0.5 of overhang. The antenna starts at 3, inside the
    // cap's tip at 3.2, which leaves no gap.
    glassPrism(model, regularOutline(lookout, 2.2, 8), 2.2, {.finEvery = 0});
    lathe(model, lookout + up * 2.2, {{2.7, 0}, {2.7, 0.3}, {0, 1}}, orange, 8);
    antenna(model, lookout + up * 3, 3);
    vehicleApron(model, {10.5, 13.5, 6, 6.2}, rescue, 2);
    skiff(model, {8, 16.5}, 90, orange);
}

/// The garages with their helipad, and the lobby.
void headquartersWings(Model& model, const Service& service) {
    // The tower of headquarters ends at 14 in both x and y. The lobby starts at its front, y 14,
    // and runs to x 14, where the wing begins. Moving one of these boxes opens a gap or an overlap
    // with the others.
    const Box wing{14, 3, 0, 12, 18, 5.6}, lobby{2.5, 14, 0, 11.5, 8, 4.2};
    landedHelicopter(model, terraceBlock(model, wing, {service.wall, wide}, service.accent), service.accent);
    addGarageDoors(model, wing, 4, service.accent);
    roofGarden(model, officeBlock(model, lobby, {}).inset(0.8));
    addEntrance(model, lobby, service.accent, 4);
    vehicleApron(model, {14, 22, 12, 7.6}, service, 4);
    parking(model, {5.5, 26.2}, 4);
}

void headquarters(Model& model, const Service& service, int floors) {
    stationLot(model, service);
    const Box tower{2, 2, 0, 12, 12, floors * floorHeight + 0.3};
    const Rect roof = flatBlock(model, tower, {service.wall, wide}, service.accent);
    pilasters(model, tower, 12, service.accent, 0.7);
    roofSign(model, roof.point(0.5, 0.95), 3.6, service.emblem, service.accent);
    antenna(model, roof.point(0.15, 0.15), 6);
    headquartersWings(model, service);
}

/// A drum of glass under a radio mast, over the same garages as the other headquarters have.
void emergencyCommand(Model& model) {
    stationLot(model, rescue);
    const Vec3 axis{8, 8};
    // The radius grows with the square of the share: 5 at 0, 5.375 at a half and 6.5 at 1, so most
    // of the flare is near the roof.
    const auto flared = [](double share) { return regularOutline({}, 5 + 1.5 * share * share, 24); };
    const Vec3 roof =
        axis + up * shapedTower(model, axis, 10, flared, {.tint = 0x2c6ca8, .band = 0.7, .overhang = 0.15});
    // Radius 6.9 covers the 6.5 of the drum's top and hides its edge. The dish and sign stand at
    // 0.8, the top of this slab.
    cylinder(model, roof, 6.9, 0.8, orange);
    disc(model, roof + up * 0.8, 6.4, roofFelt);
    lattice(model, roof + Vec3{-2, -2}, roof + Vec3{-2, -2, 9}, 2.2, 0.4, red);
    satelliteDish(model, roof + Vec3{3.2, -1.5, 0.8}, 2);
    roofSign(model, roof + Vec3{-0.5, 4, 0.8}, 3.6, rescue.emblem, orange);
    headquartersWings(model, rescue);
}

void prison(Model& model) {
    lot(model, concrete);
    const Rect walled{2.5, 2.5, 34, 31};
    rim(model, walled.tall(3), 0.6, granite);
    // Half of the wall's 0.6 thickness inwards and 3 up puts the wire along the middle of the
    // wall's top.
    wireFence(model, closed(outlineOf(walled.inset(0.3).raised(3))), 0.7);
    for (const Vec3& corner : outlineOf(walled)) {
        // Shaft and cabin are both centred on the corner, by taking off half of 2.2 and half of 3,
        // so the cabin overhangs by 0.4 on each side.
        box(model, {corner.x - 1.1, corner.y - 1.1, 0, 2.2, 2.2, 5.5}, granite);
        hippedBlock(model, {corner.x - 1.5, corner.y - 1.5, 5.5, 3, 3, 1.9}, {navy, wide}, slate);
    }
    const Facade cells{paleBrick, {.bay = 1.4, .width = 0.6, .height = 0.7, .sill = 0.9, .style = {dark, 3, 1}}};
    hippedBlock(model, {6, 6, 0, 27, 7, 6.5}, cells, slate, 0.25);
    // Joins the first block at y 13 and is 0.01 lower, so the tops of their walls do not share a
    // plane.
    hippedBlock(model, {6, 13, 0, 7, 15, 6.49}, cells, slate, 0.25);
    patch(model, {17, 16, 16, 11}, grass);
    for (int i = 0; i < 14; ++i) {
        // Each pass makes a frame for one figure. It ends with the pass, so the moves do not add
        // up.
        const auto frame = model.at(model.randomPoint({17, 16, 15, 10}), model.random(0, 360));
        figure(model, {0xf07820, 0xf07820, 0xe0b090, 0x403020});
    }
    const Box gate{16, 31.5, 0, 7, 3, 5.4};
    battlements(model, walls(model, gate, {granite, blind}), granite);
    addGarageDoors(model, gate, 1, dark);
    addSign(model, gate, 3.1, 1.9, police.emblem, navy);
    vehicleApron(model, {25, 35.5, 9, 4}, police, 4);
    parking(model, {5, 36}, 6);
}

void childrensHospital(Model& model) {
    stationLot(model, health);
    for (int i = 0; i < 3; ++i) {
        // Paint and height are looked up by the wing's number, so a fourth wing needs an entry in
        // both arrays; the index is not checked.
        const Material paint = std::array{yellow, teal, pink}[i];
        const Box wing{1.5 + 5 * i, 3, 0, 5, 10 + i % 2, std::array{8.6, 10.8, 6.5}[i]};
        flatBlock(model, wing, {panelled(white), {.width = 1.1, .style = {paint, 1, 1}, .bands = paint}}, paint);
        // Only the middle wing goes on to get the entrance and sign. It is 11 deep and so stands 1
        // in front of its neighbours.
        if (i != 1) continue;
        addEntrance(model, wing, paint);
        addSign(model, wing, 8.4, 2.6, health.emblem, green);
    }
    playSlide(model, {6.5, 17.5});
    vehicleApron(model, {11.5, 15, 5, 4.7}, health, 2);
}

void hospital(Model& model) {
    townLot(model);
    // The lot is laid before this shift and stays put. On more than three tiles the hospital moves
    // 10 to the right, which frees the left side for the tower of medicalCentre. The shift ends
    // when the function returns, so medicalCentre gives its own places unshifted.
    const auto frame = model.at(model.tiles() > 3 ? Vec3{10, 0} : Vec3{});
    const Facade facade{health.wall, {.bay = 2.2, .width = 1.6, .style = {.rows = 1}, .bands = teal}};
    // Three tiles give 7 floors, four give 9.
    const Box wards{2, 2, 0, 23, 9, (2 * model.tiles() + 1) * floorHeight};
    const Rect roof = terraceBlock(model, wards, facade);
    landedHelicopter(model, {15, 2, 10, 9, roof.z}, red);
    roofClutter(model, {2.5, 2.5, 12, 6, roof.z});
    roofSign(model, {9, 10.6, roof.z}, 3.6, health.emblem, green);
    flatBlock(model, {2, 11, 0, 7, 12, 6.5}, facade);
    const Box casualty{9, 11, 0, 16, 7, 4.2};
    roofGarden(model, officeBlock(model, casualty, {.tint = 0x2ca0a8}).inset(0.8));
    addEntrance(model, casualty, red, 5, 0.25);
    vehicleApron(model, {17, 18.5, 8, 6}, health, 3);
}

void medicalCentre(Model& model) {
    hospital(model);
    // The outline ignores its share, so the tower is straight. Radius 5 around x 6.5 ends at 11.5,
    // just short of the shifted wards at 12.
    const double top = shapedTower(model, {6.5, 7}, 13, [](double) { return regularOutline({}, 5, 24); },
                                   {.tint = 0x2ca0a8, .band = 0.7});
    groundEmblem(model, health.emblem, {6.5, 7, top + 0.05}, 7, green);
    flatBlock(model, {2, 15, 0, 8.5, 18, 4.4}, {health.wall, wide, teal}, teal);
    lawn(model, {13, 26, 22, 8});
    treeRow(model, {14, 30}, {28, 30}, 4);
    fountain(model, {31, 30}, 2.4);
}

} // namespace

void addServices(Family& family) {
    family.building("csp1", policePost);
    family.building("csp2", sheriffsOffice);
    // The values after the function are passed on behind the model, so they must match its
    // remaining parameters. That lets station and headquarters each serve two codes.
    family.building("csp7", station, police, 3);
    family.building("csp8", headquarters, police, 9);
    family.building("csp9", prison);
    family.building("csf1", firePost);
    family.building("csf2", fireStation);
    family.building("csf3", fireBrigade);
    family.building("csf4", headquarters, fire, 7);
    family.building("csh1", surgery);
    family.building("csh2", station, health, 2);
    family.building("csh3", hospital);
    family.building("csh4", childrensHospital);
    family.building("csh5", medicalCentre);
    family.building("csx1", rescueCentre);
    family.building("csx2", emergencyCommand);
}

} // namespace bm::baker
