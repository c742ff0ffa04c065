// Places of learning.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

constexpr WindowGrid classroom{
    .bay = 2.3, .width = 1.5, .height = 1.3, .storey = 2.3, .style = {.columns = 3}, .bands = stone};

void nursery(Model& model) {
    lot(model, mown);
    picketFence(model, threeSides(model), yellow);
    const Box body{1.1, 1.1, 0, 7, 4, 2.5};
    gabledBlock(model, body, {butter, {.width = 1, .style = {.frame = red}}, blue}, {0x3484c8, Pattern::RoofTiles});
    roofSign(model, {4.6, 5, 2.2}, 1.5, "child_care", pink);
    patch(model, {1, 6.2, 8, 3}, sand);
    swingSet(model, {2.6, 8});
    playSlide(model, {6.3, 7.8});
    crowd(model, {4, 7, 1.5, 2}, 2);
}

void primarySchool(Model& model) {
    lot(model, pavement);
    // The porch runs to y 9.8 while the body ends at 9, so it stands 0.8 in front. The steeple
    // below shares its middle line: 6.8 + 2.5 and 8.4 + 0.9 are both 9.3.
    const Box body{1.5, 2.5, 0, 15.5, 6.5, 4.8}, porch{6.8, 5, 0, 5, 4.8, 5.2};
    hippedBlock(model, body, {brick, classroom}, slate);
    gabledBlock(model, porch, {cream, sash, blue}, slate, Axis::Y);
    addSign(model, porch, 2.6, 1.9, "school", blue);
    steeple(model, {8.4, 4.8, 6, 1.8, 1.8, 3.2}, white, copper, 1.5, Belfry::Clock);
    lawn(model, {0.8, 11.5, 7, 7.6});
    swingSet(model, {3, 14});
    playSlide(model, {4, 17.3});
    for (int i = 0; i < 6; ++i) patch(model, {10 + i * 0.95, 13, 0.85, 0.85}, brightPaint(model));
    crowd(model, {8.5, 11, 8, 4.5}, 9);
    patch(model, {9, 16.8, 10.7, 2.8}, asphalt);
    schoolBus(model, {14, 18.2}, 0);
    treeRow(model, {18.4, 1}, {18.4, 15}, 3, 0.7);
}

void library(Model& model) {
    townLot(model);
    const Box body{2, 2.5, 0, 14, 10, 5.2};
    const Rect roof = terraceBlock(
        model, body,
        {sandstone, {.width = 1, .height = 2.4, .sill = 1, .storey = oneRow, .style = {.rows = 3, .isArched = true}}});
    cupola(model, roof.point(0.5, 0.4), 3);
    addPortico(model, body, 6, 3.8, copper);
    // i % 2 pushes the odd slabs 0.2 sideways, and steps of 0.45 with slabs 0.42 thick leave a
    // thin gap between them.
    for (int i = 0; i < 4; ++i)
        box(model, {13.2 + i % 2 * 0.2, 13.4, i * 0.45, 2.3, 1.6, 0.42}, white, brightPaint(model));
    signPost(model, {3, 14.8}, 2, 1.7, "menu_book", navy);
}

void highSchool(Model& model) {
    lot(model, pavement);
    const Box main{1.5, 1.5, 0, 25, 7.5, 7.1};
    flatBlock(model, main, {paleBrick, classroom}, navy);
    addEntrance(model, main, navy, 4, 0.6);
    addSign(model, main, 5, 2.8, "school", navy, 0.6);
    vaultedBlock(model, {1.5, 9, 0, 8, 14, 4.7}, {brick, classroom, navy}, tinRoof, Axis::Y);
    prism(model, roundedOutline({11.5, 14.5, 17.5, 10.5}, 5), 0.03, red, runningTrack);
    prism(model, roundedOutline({13.2, 16.2, 14.1, 7.1}, 3.4), 0.05, white, mown);
    stripe(model, closed(roundedOutline({12.35, 15.35, 15.8, 8.8, 0.03}, 4.2)), 0.08, white);
    crowd(model, {12, 10.5, 14, 3.5}, 10);
    crowd(model, {16, 17.5, 9, 4}, 5);
    patch(model, {0.3, 26.3, 29.4, 3.4}, asphalt);
    for (const double x : {5, 11, 23}) schoolBus(model, {x, 28}, 0);
    treeRow(model, {28.3, 1}, {28.3, 14}, 3);
}

// Sizes follow the extent of the lot. For 40, width is 34 and depth 32: the back range covers x 2
// to 36, and the wings, 5.5 wide, start at 1.99 and 30.51. They stick out 0.01 at either end,
// which keeps their outer walls off the plane of the range's end walls.
void quadrangle(Model& model, const Material& wall, const Material& roof) {
    parkLot(model);
    const double width = model.extent() - 6, depth = model.extent() - 8;
    const Facade facade{
        wall, {.width = 0.9, .height = 1.1, .storey = 2.6, .style = {.isArched = true}, .bands = stone}, timber};
    gabledBlock(model, {2, 2, 0, width, 6.5, 7.9}, facade, roof, Axis::X, 0.45);
    for (const double x : {1.99, width - 3.49}) {
        const Rect top = gabledBlock(model, {x, 6, 0, 5.5, depth - 4, 5.3}, facade, roof, Axis::Y, 0.5);
        for (const double along : {0.4, 0.8}) chimney(model, top.point(0.4, along), 3.4, wall);
    }
    patch(model, {7.5, 14, width - 11, 1.6}, paving);
    // Centred on the back range, as 0.8 plus half of 2.4 is the 2 at which the range starts.
    patch(model, {width / 2 + 0.8, 8.5, 2.4, depth}, paving);
    crowd(model, {9, 11, width - 14, depth - 10}, 4 * model.tiles());
}

void college(Model& model) {
    // The tower and statue below have fixed places around x 14, which is the middle of the
    // quadrangle only for an extent of 30.
    quadrangle(model, brick, slate);
    steeple(model, {12, 6, 0, 4, 4, 14.5}, brick, copper, 4, Belfry::Clock);
    statue(model, {14, 19});
}

void university(Model& model) {
    quadrangle(model, sandstone, greenTiles);
    const Box hall{13, 4, 0, 12, 9, 10};
    cupola(model, terraceBlock(model, hall, {sandstone, arched}).centre(), 4.2);
    addPortico(model, hall, 9, 6.5, greenTiles);
    for (const double x : {3.0, 31.5})
        steeple(model, {x, 31, 0, 3.5, 3.5, 12}, sandstone, greenTiles, 4, Belfry::Clock);
    fountain(model, {19, 24}, 2.8);
    for (const double x : {12, 26}) oak(model, {x, 24}, 0.9);
}

// Each rung turns 24 degrees and climbs 0.5, so 15 rungs make a full turn, 7.5 high. The balls sit
// at plus and minus the same arm, so each colour winds up as a strand of its own.
void doubleHelix(Model& model, Vec3 base) {
    for (int rung = 0; rung < 20; ++rung) {
        const Vec3 axis = base + up * (rung * 0.5), arm = polar(1.7, rung * 24);
        rod(model, axis - arm, axis + arm, 0.08, white);
        ball(model, axis - arm, 0.4, red);
        ball(model, axis + arm, 0.4, blue);
    }
}

void scienceInstitute(Model& model) {
    townLot(model);
    const Box lab{2, 2, 0, 23, 9, 12.6};
    const Rect roof = officeBlock(model, lab, {.tint = 0x6868c0, .spandrel = 0.6});
    satelliteDish(model, roof.point(0.85, 0.5), 2.2);
    roofSign(model, roof.point(0.3, 0.9), 3.2, "science", purple);
    addEntrance(model, lab, purple, 4, 0.6);
    ribbedDome(model, {7.5, 18}, 5.5, 5.5, glass);
    cylinder(model, {20, 19}, 3, 0.4, poolWater);
    doubleHelix(model, {20, 19, 0.6});
}

} // namespace

void addSchools(Family& family) {
    family.building("cse1", nursery);
    family.building("cse2", primarySchool);
    family.building("cse3", library);
    family.building("cse4", highSchool);
    family.building("cse5", college);
    family.building("cse6", university);
    family.building("cse7", scienceInstitute);
}

} // namespace bm::baker
