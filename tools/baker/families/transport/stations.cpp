// Stations of the hyperloop and the subway, and the ports of drones.
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

/// A square with lawns and trees down its right-hand side.
void forecourt(Model& model) {
    // All distances are taken from the right-hand edge, so the same strip fits lots of different
    // sizes. This also lays the lot itself, so callers run it before they build.
    const double far = model.extent();
    lot(model, paving);
    lawn(model, {far - 3, 0.8, 2.3, far * 0.6});
    treeRow(model, {far - 1.9, 1}, {far - 1.9, far * 0.6}, model.tiles() + 1, 0.7);
}

void passengers(Model& model, const Rect& area) {
    // The crowd grows with the width of the area alone; its depth only spreads the people out. The
    // two lamps stand at the ends of the edge with the larger y.
    crowd(model, area, area.width * 0.7);
    for (const double share : {0, 1}) lampPost(model, area.point(share, 1));
}

/// A ribbed glass vault along x, with a glazed end.
void glassHall(Model& model, const Box& walls, double rise, Hex tint) {
    glassBlock(model, walls, {.tint = tint, .finEvery = 2, .storey = walls.height});
    barrelRoof(model, walls.top(),
               {.covering = {tint, Pattern::Curtain}, .gable = {tint, Pattern::Curtain}, .height = rise});
    cornice(model, walls, walls.height - 0.15);
    const auto end = onSide(model, walls);
    for (int degrees = 30; degrees < 180; degrees += 30) {
        // The spokes are points of a unit circle stretched to the vault's outline, half the depth
        // across and the rise upwards. With a depth of 7 and a rise of 3.2, the spoke at 30
        // degrees ends 3.03 to the side and 1.6 up. The loop leaves out 0 and 180 degrees, which
        // would lie along the top of the wall.
        const Vec3 hub{walls.depth / 2, 0.04, walls.height}, spoke = polar(1, degrees);
        rod(model, hub, hub + Vec3{spoke.x * walls.depth / 2, 0, spoke.y * rise}, 0.06, white);
    }
}

void clockTower(Model& model, const Box& shaft, const Material& masonry) {
    box(model, shaft, masonry);
    quoins(model, shaft);
    cornice(model, shaft, shaft.height - 2.6);
    onWalls(model, shaft, [&](const Wall& wall) {
        clockFace(model, wall.length / 2, wall.height - 1.25, 0.85);
        // The limit keeps the windows below the cornice and the clock. A shaft of 10.5 gets
        // windows at 3.4 and 6; the next, at 8.6, is past 6.5, and the cornice is at 7.9. A shaft
        // of 11.5 gets the same two.
        for (double z = 3.4; z < wall.height - 4; z += 2.6)
            window(model, {wall.length / 2, z, 0.6, 1}, {.isArched = true});
    });
    hipRoof(model, shaft.top(), {.covering = greenTiles, .height = 3});
}

void halt(Model& model) {
    forecourt(model);
    // The platform is 0.5 high, and what stands on it starts at that height. The columns reach 3.2
    // and so end inside the roof, which begins at 3.1, the top of the office.
    box(model, {1, 1.5, 0, 15, 9, 0.5}, stone, pavement);
    stairs(model, {6, 10.5, 0, 5, 1.2, 0.5}, 3, stone);
    const Box office{2, 2.5, 0.5, 5, 6, 2.6};
    glassBlock(model, office, {.tint = 0x2c9cb8});
    for (const double x : {9, 12, 15})
        for (const double y : {3, 9}) cylinder(model, {x, y, 0.5}, 0.12, 2.7, white);
    barrelRoof(model, {1.6, 2.2, 13.8, 7.2, 3.1}, {.covering = teal, .gable = clearGlass, .height = 1.7});
    for (const double x : {10.5, 13.5}) bench(model, {x, 8.2, 0.5});
    signPost(model, {13.5, 12.5}, 2.8, 1.7, "train", teal);
    parking(model, {1, 16}, 5);
    flowerBed(model, {1.2, 12, 3.6, 1.6});
    passengers(model, {11, 14, 7.5, 4.5});
}

void station(Model& model) {
    forecourt(model);
    glassHall(model, {1.2, 1.2, 0, 14.8, 7, 4}, 3.2, 0x3c9cc8);
    const Box house{1.2, 8.4, 0, 11.6, 4.4, 4.6};
    box(model, house, brick);
    windowGrid(model, house, {.bay = 1.9, .height = 1.9, .sill = 1.1, .storey = 5, .style = {.isArched = true}});
    hipRoof(model, house.top(), {.covering = greenTiles, .height = 1.6});
    // The tower starts at x = 12.8, exactly where the house ends (1.2 + 11.6).
    clockTower(model, {12.8, 10, 0, 3, 3, 10.5}, brick);
    {
        // The block limits the frame to the entrance and its sign. The taxis and the fountain
        // after it are placed in lot coordinates again.
        const auto front = onFront(model, house);
        entrance(model, house.width / 2, 3.6, teal, 1.6);
        sign(model, {house.width / 2, 2.6, 2.4, 1.7}, "train", teal);
    }
    for (const double x : {2.5, 5.5}) car(model, {x, 18.2}, 0, CarShape::Taxi, 0xf7bd25);
    fountain(model, {16.5, 16.8}, 1.7);
    passengers(model, {8, 15, 6, 3.8});
}

void terminal(Model& model) {
    forecourt(model);
    for (const double y : {1.2, 8.4}) glassHall(model, {1.2, y, 0, 24.5, 7, 5}, 3.8, 0x2c9cb8);
    const Box house{2, 15.6, 0, 23, 5, 5.6};
    box(model, house, sandstone);
    windowGrid(
        model, house,
        {.bay = 2.3, .width = 1.3, .height = 2.6, .sill = 1, .storey = 6, .style = {.rows = 3, .isArched = true}});
    // The spacing equals the bay of the windows, 2.3, so the two must be changed together to stay
    // in step.
    pilasters(model, house, 2.3, white);
    flatRoof(model, house.top());
    cupola(model, house.top().centre(), 2.7);
    // The towers overlap the house's front corners and stand out by 0.8 at the side and in front,
    // which hides the corners of the house.
    for (const double x : {1.2, 22.8}) clockTower(model, {x, 18.4, 0, 3, 3, 11.5}, sandstone);
    {
        const auto front = onFront(model, house);
        portico(model, {house.width / 2, 0.5, 8, 4.2}, 6, 2, greenTiles);
    }
    signPost(model, {20, 24.5}, 2.6, 1.8, "train", teal);
    bus(model, {4.5, 27.5}, 0);
    car(model, {4, 24.5}, 0, CarShape::Taxi, 0xf7bd25);
    fountain(model, {25.5, 26}, 2.3);
    passengers(model, {9, 24.5, 11, 4});
}

/// Steps that go down towards -y, between low walls. The pit is only painted.
void subwayStairs(Model& model, const Rect& well) {
    constexpr int steps = 10;
    for (int i = 0; i < steps; ++i) {
        const Rect tread{well.x, well.y + well.depth * i / steps, well.width, well.depth / steps, well.z};
        // The first tread is the deepest and darkest. Squaring the share keeps the lower half dark
        // and brings the light in near the top: the shade is 0.01 at i = 0, 0.11 at 5 and 0.33 at
        // 9. The cast to double matters, because i / steps in whole numbers would be 0 for every
        // tread.
        patch(model, tread, stone.shaded(0.01 + 0.4 * std::pow(double(i) / steps, 2)));
        // The part of each tread with the smaller y is painted again in a lighter shade, so that
        // the darker remainder separates it from the next step.
        patch(model, {tread.x, tread.y, tread.width, tread.depth * 0.55, tread.z},
              stone.shaded(0.02 + std::pow(double(i) / steps, 2)));
    }
    // The corners run from the front to the back and round to the front again. The edge with the
    // larger y has no wall, since people enter there.
    const Points edge{well.point(0, 1), well.point(0, 0), well.point(1, 0), well.point(1, 1)};
    lowWall(model, edge, 0.25, stone);
    railing(model, moved(edge, up * 0.3), 0.5, purple);
}

void subwayEntrance(Model& model) {
    lot(model, paving);
    subwayStairs(model, {3.2, 2.4, 2.8, 4.6});
    // The arch stands across the open end of the stairs, at y = 2.4 + 4.6 = 7, and is as wide as
    // the well. The sign hangs at 4.6, its middle.
    pipe(model, {{3.2, 7}, {3.2, 7, 2.2}, {6, 7, 2.2}, {6, 7}}, 0.09, purple);
    {
        const auto front = model.at({0, 7});
        sign(model, {4.6, 2.1, 1.5, 1.4}, "subway", purple);
    }
    tree(model, {1.6, 1.8}, 0.7);
    flowerBed(model, {7.2, 1.2, 1.6, 4});
    bench(model, {1.3, 5.5}, -90);
    passengers(model, {1.5, 7.6, 7, 1.4});
}

void subwayStation(Model& model) {
    lot(model, pavement);
    const Vec3 centre{4.5, 4.3};
    glassPrism(model, regularOutline(centre, 3, 14), 2.5, {.finEvery = 0, .storey = 2.5});
    // Each part starts where the one below ends: 2.5 + 0.35 = 2.85, then 2.85 + 1 = 3.85. A change
    // in one height has to be carried through those above it.
    cylinder(model, centre + up * 2.5, 3.6, 0.35, purple);
    cylinder(model, centre + up * 2.85, 2.2, 1, brick);
    dome(model, centre + up * 3.85, 2.35, 0.8, white);
    {
        const auto front = model.at({0, 7.1});
        entrance(model, centre.x, 2, white, 1);
    }
    signPost(model, {8.4, 7.4}, 3, 1.4, "subway", purple);
    planter(model, {1, 8.6}, petals::yellow);
    crowd(model, {2.5, 8.4, 5, 1}, 3);
}

void subwayPlaza(Model& model) {
    forecourt(model);
    const Box hall{2, 2, 0, 10, 10, 0.4};
    box(model, hall, white);
    const Vec3 apex = hall.top().centre() + up * 6.5;
    const Points corners = outlineOf(hall.top().inset(0.3));
    for (int side = 0; side < 4; ++side) {
        // The remainder closes the pyramid: the fourth side runs from corner 3 back to corner 0.
        const Vec3 from = corners[side], to = corners[(side + 1) % 4];
        triangle(model, from, to, apex, {0x3c94d0, Pattern::Curtain});
        for (int i = 0; i < 6; ++i) {
            // Each rod runs parallel to one sloping edge and ends on the other, so the two sets
            // cross in a net of triangles. At i = 0 the first rod is the sloping edge itself,
            // drawn thicker. The other set draws the opposite edge thin, and the neighbouring side
            // covers it with its thick one. Dividing by 6.0 avoids whole-number division.
            rod(model, mix(from, to, i / 6.0), mix(apex, to, i / 6.0), i == 0 ? 0.12 : 0.045, white);
            rod(model, mix(to, from, i / 6.0), mix(apex, from, i / 6.0), 0.045, white);
        }
    }
    subwayStairs(model, {3, 13.6, 3, 4});
    subwayStairs(model, {13.2, 6, 2.6, 5});
    signPost(model, {7.4, 17}, 2.8, 1.7, "subway", purple);
    fountain(model, {16.3, 16.3}, 2);
    passengers(model, {8.5, 13.5, 5, 5});
}

// The entries in addStations name these fields, and designated initializers must follow the order
// of declaration, so a reordering here has to be made there too.
struct DronePort {
    /// Where the game rests its drones, in screen units.
    std::vector<std::array<double, 2>> pads;
    Material accent;
    int floors;
    bool isRound = false;
};

// The given point is the middle of the landing surface, and the stem is worked out from it down to
// the ground. For a height of 2.3 the shaft ends at 1.4, the flare at 2 and the deck at 2.28, just
// under the painted discs. The height has to exceed 1.3, or the shaft would end below its own foot
// at 0.4.
void dronePad(Model& model, Vec3 top, const Material& accent) {
    lathe(model, {top.x, top.y}, {{1.3, 0}, {0.8, 0.4}, {0.8, top.z - 0.9}, {2.5, top.z - 0.3}}, white);
    cylinder(model, top - up * 0.3, 2.55, 0.28, accent);
    disc(model, top, 2.35, 0x56606c);
    stripe(model, arc(top, 1.7, 0, 360, 32), 0.18, white);
    disc(model, top, 0.5, accent);
    for (const Vec3& lamp : regularOutline(top, 2.45, 8)) ball(model, lamp, 0.1, lamplight);
}

/// Fills the lawn with small gardens, away from the places that are taken.
void landscape(Model& model, const Points& taken) {
    for (double x = 3; x < model.extent() - 2; x += 3.5) {
        for (double y = 3; y < model.extent() - 2; y += 3.5) {
            const Vec3 spot{x, y};
            // Only distances to points are tested, so anything long or wide has to be given as
            // several points less than about 8 apart.
            if (std::any_of(taken.begin(), taken.end(), [&](Vec3 other) { return length(other - spot) < 4.3; }))
                continue;
            // The second chance is drawn only if the first fails, so a free spot gets a tree in 55
            // percent of cases, a flower bed in 27 (0.45 * 0.6) and a bench in 18.
            if (model.chance(0.55))
                anyTree(model, spot, model.random(0.55, 0.75));
            else if (model.chance(0.6))
                flowerBed(model, squareAbout(spot, 2));
            else
                bench(model, spot);
        }
    }
}

void dronePort(Model& model, const DronePort& port) {
    constexpr double padHeight = 2.3, restingDrop = 15;
    lot(model, mown);
    const double side = model.tiles() == 2 ? 8 : 12, height = port.floors * floorHeight;
    const Box tower{1.8, 1.8, 0, side, side, height};
    const Vec3 middle = tower.base().centre();
    patch(model, tower.base().inset(-1.2), pavement);
    // The tower is represented by four points drawn in by 2.4 from its corners, so that the
    // clearance around them reaches beyond its walls.
    Points taken = outlineOf(tower.base().inset(2.4));
    for (const auto& [right, down] : port.pads) {
        // The drop is added in screen units before the conversion, so {-7, -26} is looked up as -7
        // and -11. The foot is the same point on the ground, where the path ends.
        const Vec3 pad = pointAtOffset(model.tiles(), right, down + restingDrop, padHeight), foot{pad.x, pad.y};
        stripe(model, {middle, foot}, 2, pavement);
        // The foot alone would leave the path open to planting, so points halfway and three
        // quarters along it are taken as well.
        taken.insert(taken.end(), {foot, mix(middle, foot, 0.5), mix(middle, foot, 0.75)});
        disc(model, foot, 2.9, pavement);
        beam(model, middle + up * (padHeight - 0.25), pad - up * 0.25, 1.2, 0.3, white);
        dronePad(model, pad, port.accent);
        // The person stands on the bridge, 3 units before the middle of the pad, whose deck has a
        // radius of 2.55. With the pad 12 away the share is 1 - 3 / 12 = 0.75. A pad must not lie
        // at the tower's middle, where the length would be 0.
        person(model, mix(middle + up * padHeight, pad, 1 - 3 / length(foot - middle)));
    }
    const Curtain curtain{.tint = 0x2c94c4, .spandrel = 0.6, .finEvery = 0};
    const Points outline = port.isRound ? regularOutline(middle, side / 2, 24) : roundedOutline(tower.base(), 2);
    glassPrism(model, outline, height, curtain);
    prism(model, moved(outline, up * height), 0.5, port.accent, roofFelt);
    // The cap of 0.5 has the tower's outline, so the roof starts above it, and everything on the
    // roof is placed from this point.
    const Vec3 roof = middle + up * (height + 0.5);
    glassPrism(model, regularOutline(roof - Vec3{1, 1}, 1.7, 8), 2, {.finEvery = 0});
    cylinder(model, roof + Vec3{-1, -1, 2}, 2, 0.3, white);
    antenna(model, roof + Vec3{-1, -1, 2.3}, 2.5);
    airConditioner(model, roof + Vec3{2.2, -0.6});
    signPost(model, roof + Vec3{0.4, side * 0.3}, 1.3, 1.8, "flight_takeoff", port.accent);

    const double far = model.extent();
    hedge(model, {0.5, far - 0.9, far - 1, 0.5}, 0.5);
    // This hedge ends at far - 1, just short of the one along the front, which starts at far -
    // 0.9, so they don't overlap in the corner.
    hedge(model, {far - 0.9, 0.5, 0.5, far - 1.5}, 0.5);
    if (model.tiles() == 3) parkingAlongY(model, {25.6, 15.2}, 4);
    taken.insert(taken.end(), {{27, 17}, {27, 20}});
    // Planting has to come last, once the tower, the paths, the pads and the parking have all been
    // added to the taken points.
    landscape(model, taken);
}

} // namespace

void addStations(Family& family) {
    family.building("m15", halt);
    family.building("m16", station);
    family.building("m17", terminal);
    family.building("m62", subwayEntrance);
    family.building("m63", subwayStation);
    family.building("m64", subwayPlaza);
    // The number of pads sets how many bridges, paths and landing decks are built, and the floors
    // set only the height of the tower. Its width depends on the size of the lot.
    family.building(
        "m18", dronePort,
        DronePort{.pads = {{-44, -46}, {-7, -26}, {56, -50}}, .accent = orange, .floors = 3, .isRound = true});
    family.building("m19", dronePort, DronePort{.pads = {{0, -48}, {92, -73}}, .accent = blue, .floors = 2});
    family.building(
        "m20", dronePort,
        DronePort{.pads = {{-87, -78}, {-51, -50}, {-7, -31}, {71, -60}}, .accent = red, .floors = 6, .isRound = true});
    family.building("m21", dronePort,
                    DronePort{.pads = {{-93, -71}, {-18, -27}, {89, -73}}, .accent = purple, .floors = 4});
    family.building("m22", dronePort, DronePort{.pads = {{2, -28}}, .accent = green, .floors = 2});
    family.building("m23", dronePort,
                    DronePort{.pads = {{-82, -73}, {6, -50}}, .accent = yellow, .floors = 3, .isRound = true});
}

} // namespace bm::baker
