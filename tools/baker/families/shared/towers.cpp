/*
 * Assembles towers from a podium, a stack of shrinking tiers and a crown. Each stage works on the
 * roof rectangle left by the one before, so height travels upwards in the rectangle's z. The
 * podium has to come first, since the tower's plan takes its z from the podium roof.
 */
#include "families/shared/towers.hpp"

namespace bm::baker {

using namespace paints;

namespace {

/// Gilded tiers that narrow to a needle.
void spire(Model& model, Rect roof) {
    // The step is taken once from the starting width, so each tier loses the same amount: a roof
    // 10 wide narrows to 8, 6, 4 and 2. Depth loses as much, so it must be more than 0.8 of the
    // width.
    const double step = roof.width / 10;
    for (int tier = 0; tier < 4; ++tier) {
        const Box drum = roof.inset(step).tall(1.5);
        box(model, drum, chrome, gold);
        onWalls(model, drum, [&](const Wall& wall) {
            for (const double x : wall.bays(4 - tier)) archway(model, {x, 0.2, step, 0.7}, darkGlass);
        });
        roof = drum.top();
    }
    cone(model, roof.centre(), step * 0.8, 6, gold);
}

} // namespace

Rect towerPodium(Model& model, Hex tint, const Material& frame) {
    townLot(model);
    const Box body{1.6, 1.6, 0, model.extent() - 5.2, model.extent() - 6.8, 2 * floorHeight};
    const Rect roof = officeBlock(model, body, {.tint = tint, .frame = frame, .spandrel = 0.42});
    addEntrance(model, body, white, 5);
    patch(model, roof.inset(0.3).raised(0.015), paving);
    // Larger lots get a lawn over the paving, raised 0.003 higher so that the two faces do not
    // coincide.
    if (model.tiles() > 2) patch(model, roof.inset(1.2).raised(0.018), mown);
    const Rect garden{roof.x + roof.width - 2.1, roof.y + 0.6, 1.6, roof.depth - 1.2, roof.z};
    lawn(model, garden);
    treeRow(model, garden.point(0.5, 0), garden.point(0.5, 1), 2 * model.tiles(), 0.45);
    return roof;
}

void towerCrown(Model& model, const Rect& roof, Crown crown) {
    // Cases that return are complete in themselves. Mast and Pyramid break instead, to share the
    // antenna below. On a roof 10 wide the pyramid is 6.5 high and the antenna 9, so it stands 2.5
    // clear of the tip.
    switch (crown) {
    case Crown::Machinery: return roofClutter(model, roof.inset(0.5));
    case Crown::Garden: return roofGarden(model, roof.inset(0.6));
    case Crown::Helipad: return helipad(model, roof.centre(), std::min(roof.width, roof.depth) * 0.4);
    case Crown::Spire: return spire(model, roof);
    case Crown::Mast: roofClutter(model, roof.inset(0.5)); break;
    case Crown::Pyramid: pyramid(model, roof.inset(0.3).tall(roof.width * 0.65), ribbed(copper)); break;
    }
    antenna(model, roof.centre(), roof.width * 0.65 + 2.5);
}

Rect setbackTower(Model& model, const SetbackTower& tower) {
    // Growing the plan by one setback cancels the inset of the first pass, so the lowest tier
    // fills the plan exactly: 11 wide becomes 13.4, then 11 again.
    Rect roof = tower.plan.inset(-tower.setback);
    for (const int floors : tower.tiers) {
        const Box tier = roof.inset(tower.setback).tall(floors * floorHeight + 0.1);
        roof = tower.masonry ? terraceBlock(model, tier, *tower.masonry) : officeBlock(model, tier, tower.curtain);
        // The optional is tested before it is read. Pilasters go only on masonry without
        // balconies, spaced by the same bay as the windows.
        if (tower.masonry && tower.masonry->windows.balconyEvery == 0)
            pilasters(model, tier, tower.masonry->windows.bay, stone, 0.3);
    }
    towerCrown(model, roof, tower.crown);
    return roof;
}

void towerOnPodium(Model& model, SetbackTower tower) {
    // The tower is taken by value so that its plan can be lifted here without touching the
    // caller's. Only z changes; x and y must already suit the podium.
    tower.plan.z = towerPodium(model, tower.curtain.tint).z;
    setbackTower(model, tower);
}

} // namespace bm::baker
