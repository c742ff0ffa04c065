// The seats of government, and other public halls.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void townHall(Model& model) {
    townLot(model);
    const Box body{2, 4, 0, 14, 8, 6.1};
    hippedBlock(model, body,
                {butter,
                 {.width = 0.9,
                  .height = 1.3,
                  .sill = 0.7,
                  .storey = 3,
                  .style = {.hasFlowers = true, .isArched = true},
                  .bands = white}},
                redTiles);
    quoins(model, body);
    addPortico(model, body, 5.4, 4.2, redTiles);
    // The tower's middle, 7.5 + 3 / 2 = 9, is also the middle of the body, and the flagpoles stand
    // 5.5 to either side of it. It starts at 6, a little below the wall top of 6.1, so that the
    // roof closes around its foot.
    steeple(model, {7.5, 6.8, 6, 3, 3, 6.8}, cream, copper, 2.8, Belfry::Clock);
    for (const double x : {3.5, 14.5}) flagPole(model, {x, 14.5}, 4.5, x < 9 ? red : blue);
}

void postOffice(Model& model) {
    streetPlot(model);
    const Box body{1.1, 1.2, 0, 6.6, 5.4, 4.4};
    hippedBlock(model, body, {brick, sash, red}, slate);
    quoins(model, body);
    addSign(model, body, 2.3, 1.8, "mail", red);
    cylinder(model, {1.8, 8.4}, 0.35, 1.1, red);
    // The cap is wider than the post under it, 0.42 against 0.35, which gives the letter box its
    // projecting rim.
    dome(model, {1.8, 8.4, 1.1}, 0.42, 0.25, red);
    car(model, {7.6, 8.6}, 0, CarShape::Van, red);
}

void communityCentre(Model& model) {
    parkLot(model);
    const Box hall{2, 2.5, 0, 8.5, 10, 4};
    vaultedBlock(model, hall, {boarded(wood), fullHeight}, mown, Axis::Y);
    addEntrance(model, hall, orange);
    addSign(model, hall, 2.7, 2, "groups", orange);
    // The side block is built first, as an argument, and returns its roof; the inset keeps the
    // panels 0.5 away from the edge.
    solarPanels(model, terraceBlock(model, {10.5, 3, 0, 6, 6, 2.7}, {cream, wide}, orange).inset(0.5));
    marketStall(model, {13.8, 12.5}, teal);
    flagPole(model, {16, 16}, 3.5, orange);
    // The line of pennants starts at the hall's front right corner, x = 2 + 8.5 and y = 2.5 + 10,
    // just below the wall top, and ends near the top of the flagpole. It has to follow if either
    // is moved.
    pennants(model, {10.5, 12.5, 3.8}, {16, 16, 3.2});
    crowd(model, {4, 14, 9, 2}, 7);
}

void courthouse(Model& model) {
    townLot(model);
    const Box body{3, 2, 0, 11.5, 10.5, 6.2};
    gableRoof(model, walls(model, body, {marble, arched}), {tinRoof, marble, 2.3, Axis::Y});
    addPortico(model, body, 11, 5.2, tinRoof);
    // A colonnade 0.7 outside the right-hand wall, which is at x = 14.5. The columns are 6 tall
    // and the beam drawn next spans 5.8 to 6.2, so their tops end inside it and its upper side is
    // level with the walls.
    for (const Vec3& foot : spaced({15.2, 2}, {15.2, 13}, 7)) column(model, foot, 0.3, 6);
    box(model, {14.5, 2, 5.8, 1.2, 11, 0.4}, white);
    emblem(model, "balance", {8.75, 14, 9.6}, 2.8, gold, 0.2);
}

void cityHall(Model& model) {
    townLot(model);
    const Facade facade{sandstone, arched};
    // The centre block starts inside the main body and comes out 2 beyond its front. Its middle, x
    // = 13.5, is the axis for the rest: the steeple stands on it at the block's height of 10, and
    // the corner pavilions and flagpoles mirror each other about it.
    const Box body{2, 6, 0, 23, 11, 9.2}, centre{9.5, 13, 0, 8, 6, 10};
    mansardBlock(model, body, facade);
    for (const double x : {1.8, 20.2}) hippedBlock(model, {x, 15, 0, 5, 5, 9.2}, facade, slate, 0.9);
    terraceBlock(model, centre, facade);
    addPortico(model, centre, 7, 5.5, slate);
    steeple(model, {11.2, 13.5, 10, 4.6, 4.6, 11}, sandstone, copper, 6, Belfry::Clock);
    for (const double x : {3, 6, 21, 24}) flagPole(model, {x, 23.5}, 5, brightPaint(model));
}

void parliament(Model& model) {
    parkLot(model);
    const Facade facade{marble, arched};
    const Box centre{12, 8, 0, 14, 15, 9.5};
    hippedBlock(model, {3, 11, 0, 32, 9, 6.4}, facade, ribbed(copper), 0.2);
    for (const double x : {2, 28}) {
        const Box chamber{x, 7, 0, 8, 17, 7};
        hippedBlock(model, chamber, facade, ribbed(copper), 0.2);
        addPortico(model, chamber, 6.5, 5, copper);
    }
    // The centre of the terrace roof is the origin for the whole dome, so changing the height of
    // the centre block carries drum, columns and cupola with it.
    const Vec3 crossing = terraceBlock(model, centre, facade).centre();
    addPortico(model, centre, 12, 7, copper);
    cylinder(model, crossing, 5, 4.5, marble);
    for (const Vec3& foot : regularOutline(crossing, 5.7, 24)) column(model, foot, 0.26, 4);
    // This ring rests on the columns, which are 4 tall, and covers them, since 5.7 + 0.26 is less
    // than 6.2. Its top, 4 + 0.5, is level with that of the drum, and the cupola starts there.
    cylinder(model, crossing + up * 4, 6.2, 0.5, white);
    cupola(model, crossing + up * 4.5, 5, gold);
    patch(model, {2, 26, 34, 3}, paving);
    pool(model, {15, 30.5, 8, 5});
    // Poles within 5 of the axis at x = 19 are left out, which keeps the pool, from 15 to 23,
    // clear with 1 to spare on each side.
    for (const Vec3& spot : spaced({3, 31}, {35, 31}, 10))
        if (std::abs(spot.x - 19) > 5) flagPole(model, spot, 5, brightPaint(model));
}

} // namespace

// Each id is bound to its builder here; a new hall needs a line of its own, as nothing outside
// this source can name the function.
void addCivic(Family& family) {
    family.building("cm2", townHall);
    family.building("cm3", postOffice);
    family.building("cm4", communityCentre);
    family.building("cm11", courthouse);
    family.building("cm18", cityHall);
    family.building("cm21", parliament);
}

} // namespace bm::baker
