// Blocks of flats of up to eight floors.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

constexpr WindowGrid classical{.width = 0.9,
                               .style = {.hasFlowers = true},
                               .bands = white,
                               .balconyEvery = 3,
                               .balconyColour = dark,
                               .parapet = Parapet::Bars};

// The 0.2 is added once for the whole block, so heights don't add up part by part: storeys(2) +
// storeys(3) is 0.2 more than storeys(5).
double storeys(int count) {
    return count * floorHeight + 0.2;
}

void walkUp(Model& model) {
    townLot(model);
    const Box body{2, 4, 0, 13.5, 9, storeys(3)};
    hippedBlock(model, body, {butter, balconies(red)}, redTiles, 0.28);
    addEntrance(model, body, red);
    for (const double x : {6.5, 11.0}) dormer(model, {x, 12.2, 7.1}, redTiles);
    chimney(model, {7, 8, 8}, 1.8);
}

void gardenApartment(Model& model) {
    parkLot(model);
    hippedBlock(model, {2, 2, 0, 14, 6, storeys(3)}, {cream, balconies(green, 2, Parapet::Bars), green}, greenTiles);
    hippedBlock(model, {2, 8, 0, 5.5, 7.5, storeys(2)}, {cream, shuttered(green), green}, greenTiles);
    swingSet(model, {13, 11.5});
    playSlide(model, {12, 14.5});
}

void tenement(Model& model) {
    townLot(model);
    const Box body = shopFloor(model, {2, 3, 13, 10.5}, darkBrick, green).tall(storeys(4));
    roofTank(model, flatBlock(model, body, {darkBrick, sash}, stone).point(0.2, 0.2));
    cornice(model, body, body.height - 0.3, stone, 0.35);
    // The variable is never read, but it holds the front wall's frame while it lives. What follows
    // is placed in that wall's coordinates, so anything in lot coordinates has to come before it.
    const auto front = onFront(model, body);
    for (int floor = 0; floor < 4; ++floor) {
        const double z = 0.3 + floor * floorHeight;
        balcony(model, {6.5, z, 5, 0.9}, black, Parapet::Bars);
        // A flight leads from one balcony up to the next, so the fourth has none.
        if (floor < 3) beam(model, {5, 0.5, z}, {8, 0.5, z + floorHeight}, 0.5, 0.1, dark);
    }
}

void balconyBlock(Model& model, int floors, const Material& wall, const WindowGrid& windows) {
    townLot(model);
    const Box body{2.2, 3, 0, 13, 10.5, storeys(floors)};
    const Rect top = terraceBlock(model, body, {wall, windows});
    addEntrance(model, body, windows.balconyColour, 4);
    // The hut, the clutter and the garden take their height from top.z, so 6 and 10 floors both
    // work. Their x and y are fixed and must follow the body: the hut ends at y 8.5 and the garden
    // starts at 9.4.
    flatBlock(model, {3.2, 4, top.z, 5.5, 4.5, 2.1}, {windows.balconyColour, wide});
    roofClutter(model, {9.5, 3.6, 5.2, 9.3, top.z});
    roofGarden(model, {3, 9.4, 6, 3.3, top.z});
}

Box mansardApartment(Model& model, int floors, const Material& wall, const Material& accent) {
    townLot(model);
    const Box body = shopFloor(model, {2, 3, 13, 10.5}, sandstone, accent).tall(storeys(floors));
    mansardBlock(model, body, {wall, classical});
    quoins(model, body);
    return body;
}

/// With a domed bay on its corner.
void boulevardResidence(Model& model) {
    constexpr Material wall = sandstone;
    const Box body = mansardApartment(model, 5, wall, red);
    const Points bay = regularOutline(body.base().point(0.95, 0.94), 2, 8, 22.5);
    // The bay rises 1 above the body's walls, and the cupola is set at the body's top plus `up` to
    // match, so the two must change together. The windows stop at body.height and leave that last
    // stretch bare.
    prism(model, bay, body.height + 1, wall, white);
    onSides(model, bay, body.height,
            [&](const Wall& side) { windowGrid(model, side, {.width = 0.8, .bands = white}); });
    cupola(model, body.top().point(0.95, 0.94) + up, 1.9, slate);
}

void warehouseLoft(Model& model) {
    townLot(model);
    // Four storeys of the grid's own 2.6 plus 0.2 make 10.6. The pilasters repeat the grid's bay
    // of 2.8, which divides the 14 wide front into five.
    const Box body{2, 3, 0, 14, 10.5, 10.6};
    const Rect top = terraceBlock(
        model, body, {brick, {.bay = 2.8, .width = 1.9, .height = 1.6, .storey = 2.6, .style = {dark, 4, 3}}}, stone);
    pilasters(model, body, 2.8, darkBrick);
    addEntrance(model, body, dark, 2.4);
    solarPanels(model, officeBlock(model, {3, 4, top.z, 8, 5, 2.2}, {.frame = dark}).inset(0.5));
    roofTank(model, {13.5, 5.5, top.z});
    roofGarden(model, {3, 9.6, 12, 3.2, top.z});
}

void studentHall(Model& model) {
    townLot(model);
    const Box body{2, 3, 0, 14, 10, storeys(6)};
    flatBlock(model, body, {panelled(white), {.width = 0.9, .style = {dark, 1, 1}}});
    // A panel centred 0.72 from the middle of its bay and 0.42 wide covers 0.51 to 0.93, just
    // clear of the window's half width of 0.45. The 6 floors must match storeys(6).
    onWalls(model, body, [&](const Wall& wall) {
        for (int floor = 0; floor < 6; ++floor)
            for (const double x : wall.bays(wall.bayCount(2)))
                box(model, Opening{x + 0.72, 0.4 + floor * floorHeight, 0.42, 1.45}.slab(0.2), brightPaint(model));
    });
    addEntrance(model, body, orange, 4);
    addSign(model, body, 2.2, 1.3, "school", orange);
}

void seasideApartment(Model& model) {
    lot(model, poolDeck);
    poolside(model, {3, 14.5, 11, 3});
    for (int floor = 0; floor < 7; ++floor) {
        // x and y stay put while the slab loses 0.7 of width and 0.45 of depth a floor, so the
        // terraces open to the right and the front.
        const Rect slab{1.5, 2, 15 - floor * 0.7, 11 - floor * 0.45, floor * floorHeight};
        glassPrism(model, roundedOutline(slab.inset(1), 2), floorHeight, {.tint = 0x2cb0c8, .finEvery = 0});
        prism(model, roundedOutline(slab.raised(floorHeight - 0.25), 3), 0.3, white, cream);
        pipe(model, closed(roundedOutline(slab.raised(floorHeight + 0.5), 3)), 0.06, teal);
    }
    // A slab starts 0.25 below the next floor and is 0.3 thick, so the last one's top lies at 7 *
    // floorHeight + 0.05.
    roofGarden(model, {3.5, 3.8, 6.5, 4.6, 7 * floorHeight + 0.05});
    for (const double y : {3.0, 9.0, 16.5}) palm(model, {17.8, y}, 1.1);
}

void courtyardBlock(Model& model) {
    townLot(model);
    lawn(model, {8, 8, 11, 15});
    // The three wings form a U. This one ends at y 7.5, where the others start; they leave x 7.5
    // to 19.5 open between them, and the railing closes that gap at the front.
    mansardBlock(model, {1.5, 1.5, 0, 24, 6, storeys(5)}, {peach, classical}, redTiles);
    mansardBlock(model, {1.5, 7.5, 0, 6, 16.5, storeys(4)}, {butter, classical, green}, redTiles);
    mansardBlock(model, {19.5, 7.5, 0, 6, 16.5, storeys(3)}, {cream, classical, navy}, redTiles);
    treeRow(model, {10.5, 10}, {10.5, 23}, 3);
    railing(model, {{7.5, 23.8}, {19.5, 23.8}}, 1);
}

void terracedGardens(Model& model) {
    townLot(model);
    for (int floor = 0; floor < 7; ++floor) {
        // A floor is 2.3 narrower and 2.5 shallower than the one below but keeps its back left
        // corner. The plants and the parasol stay 0.6 or 1.1 inside the edge, on the strip the
        // next floor leaves open.
        const Box body{2, 2, floor * 2.3, 23 - floor * 2.3, 22 - floor * 2.5, 2.3};
        const Rect top = walls(model, body, {cream, fullHeight});
        flatRoof(model, top, white, floor % 2 ? decking : mown);
        for (const Vec3& spot : spaced(top.inset(0.6).point(0, 1), top.inset(0.6).point(1, 1), 9 - floor))
            bush(model, spot, 0.55, model.pick({0, 0, petals::rose}));
        tree(model, top.inset(1.1).point(1, 0.15), 0.55, Foliage::Lime);
        parasol(model, top.inset(1.1).point(1, 0.7), brightPaint(model));
    }
}

void housingEstate(Model& model) {
    parkLot(model);
    flatBlock(model, {2, 2, 0, 12, 6, storeys(8)}, {panelled(cream), balconies(blue), blue});
    flatBlock(model, {18, 2, 0, 7, 12, storeys(6)}, {panelled(cream), balconies(orange), orange});
    flatBlock(model, {2, 14, 0, 8.5, 9, storeys(5)}, {panelled(cream), balconies(green), green});
    patch(model, {16.5, 16.5, 8.5, 3.5}, sand);
    swingSet(model, {18.5, 18});
    playSlide(model, {21.8, 18});
    parking(model, {16.5, 22}, 5);
}

void grandCrescent(Model& model) {
    lot(model, mown);
    const Vec3 centre{20.5, 20.5};
    stripe(model, arc(centre, 11.3, 140, 310, 30), 2.8, paving);
    constexpr int first = -108;
    for (int degrees = first; degrees <= 18; degrees += 18) {
        const auto frame = model.at(centre, degrees);
        // Neighbours 18 degrees apart overlap towards the centre, as a 6 wide house has only about
        // 4.2 of room at radius 13.3. The term with degrees makes their heights differ by 0.009,
        // so that overlapping roofs don't share a plane.
        const Box body{-3, -19.3, 0, 6, 6, storeys(4) + degrees * 0.0005};
        mansardBlock(model, body, {sandstone, {.width = 0.9, .bands = white}, navy});
        pilasters(model, {-3, -19.3, floorHeight, 6, 6, storeys(3)}, 2, white);
        if (model.chance(0.6)) car(model, {0, -10.8}, 0);
        if (degrees != first) continue;
        // Only the first house gets here. This frame is set inside the house's own, at the back
        // left corner and turned by 90 degrees, so the grid runs along the body's depth at the
        // open end of the row.
        const auto endWall = model.at(body.base().point(0, 0), 90);
        windowGrid(model, Wall{body.depth, body.height}, {.width = 0.9, .bands = white});
    }
    disc(model, centre, 4, gravel);
    fountain(model, centre, 2.4);
    for (const Vec3& spot : arc(centre, 6.5, 100, 350, 8)) bush(model, spot, 0.7, petals::rose);
    for (const Vec3& spot : {Vec3{27, 19}, {19, 27}, {27, 27}, {3, 3}}) anyTree(model, spot);
    crowd(model, {19, 24, 5, 1}, 3);
}

void stackedCubes(Model& model) {
    townLot(model);
    constexpr int cells = 5;
    for (int i = 0; i < cells * cells; ++i) {
        // Heights fall away from the back left corner. Cell (0, 0) starts from 9 floors and cell
        // (4, 4) from 1, where max keeps one floor even if the random part takes 1 away.
        const int across = i % cells, down = i / cells, floors = std::max(1, 9 - across - down - model.randomIndex(2));
        for (int floor = 0; floor < floors; ++floor) {
            // The cubes are 0.4 smaller than their spacing, while two neighbours can shift by 0.6
            // each, so they may overlap by up to 0.8. A height of 2.39 in steps of 2.4 keeps a
            // cube's top off the base of the next.
            const Box cube{2 + across * 4.5 + model.random(-0.6, 0.6),
                           2 + down * 4.4 + model.random(-0.6, 0.6),
                           floor * 2.4,
                           4.1,
                           4,
                           2.39};
            walls(model, cube,
                  {model.pick({white, white, stone, peach, orange, teal}),
                   {.bay = 4, .width = 2.4, .height = 1.3, .style = {dark, 3, 1}}});
            if (floor < floors - 1) continue;
            flatRoof(model, cube.top(), white, mown);
            model.chance(0.5) ? tree(model, cube.top().centre(), 0.5, Foliage::Lime)
                              : parasol(model, cube.top().centre(), yellow);
        }
    }
}

} // namespace

// What follows a function here is meant for its parameters after the model, so the two must match:
// balconyBlock serves as r63 with 6 floors and as r180 with 10.
void addApartments(Family& family) {
    family.building("r60", walkUp);
    family.building("r61", gardenApartment);
    family.building("r62", tenement);
    family.building("r63", balconyBlock, 6, panelled(cream), balconies(orange));
    family.building("r64", mansardApartment, 4, brick, green);
    family.building("r65", warehouseLoft);
    family.building("r66", studentHall);
    family.building("r67", boulevardResidence);
    family.building("r68", seasideApartment);
    family.building("r69", courtyardBlock);
    family.building("r70", terracedGardens);
    family.building("r71", housingEstate);
    family.building("r72", grandCrescent);
    family.building("r73", stackedCubes);
    family.building("r180", balconyBlock, 10, panelled(white), balconies(blue));
}

} // namespace bm::baker
