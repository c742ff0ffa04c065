// Towers to live in.
#include "families/shared/towers.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// The outline callback ignores its share, so each floor gets the same 24-sided plan. shapedTower
// returns the roof height, and the deck and pool are placed from it, so they follow a change in
// the number of floors.
void roundTower(Model& model) {
    const Vec3 base{8, 8.2, towerPodium(model, 0x2c9cb8).z};
    const double top =
        shapedTower(model, base, 13, [](double) { return regularOutline({}, 5.2, 24); },
                    {.tint = 0x2c9cb8, .frame = cream, .band = 0.6, .overhang = 0.55, .ribEvery = 2, .rib = 0.14});
    cylinder(model, {base.x, base.y, top}, 4.4, 0.2, decking);
    poolside(model, {5.6, 5.8, 4.8, 2.8, top + 0.2});
}

void verticalForest(Model& model) {
    const Box body = Rect{3, 3, 10, 10, towerPodium(model, 0x2a7090, dark).z}.tall(14 * floorHeight);
    towerCrown(model, officeBlock(model, body, {.tint = 0x2a7090, .frame = dark}), Crown::Garden);
    onWalls(model, body, [&](const Wall& wall) {
        for (int floor = 1; floor < 14; ++floor) {
            // Even floors have balconies at 1.4 and 6.2, odd floors at 3.8 and 8.6. The slabs are
            // 2.8 wide about those centres, so together they run from 0 to 10, the full length of
            // the wall.
            for (const double x : {1.4 + floor % 2 * 2.4, 6.2 + floor % 2 * 2.4}) {
                const double z = floor * floorHeight;
                box(model, Opening{x, z, 2.8, 0.55}.slab(1.3), white, soil);
                bush(model, {x - 0.7, 0.8, z + 0.4}, 0.55, model.pick({0, 0, petals::rose}));
                tree(model, {x + 0.6, 0.7, z + 0.2}, 0.48,
                     model.chance(0.15) ? Foliage::Autumn
                     : wall.isFront()   ? Foliage::Green
                                        : Foliage::Lime);
            }
        }
    });
}

void twinResidence(Model& model) {
    const double z = towerPodium(model, 0x3a90c8).z;
    const Facade facade{panelled(cream), balconies(sky, 2, Parapet::Glass)};
    setbackTower(model, {.plan = {2.6, 14, 9, 9, z}, .tiers = {13, 2}, .masonry = facade, .crown = Crown::Pyramid});
    setbackTower(model, {.plan = {14.5, 2.6, 9, 9, z}, .tiers = {13, 2}, .masonry = facade, .crown = Crown::Pyramid});
    poolside(model, {14.5, 15, 8, 5, z});
}

void ribbonTower(Model& model) {
    const Rect plan{3, 3, 10, 10, towerPodium(model, 0x2070b0).z};
    constexpr int floors = 17;
    towerCrown(model, officeBlock(model, plan.tall(floors * floorHeight), {.tint = 0x2070b0, .finEvery = 0}),
               Crown::Machinery);
    for (int floor = 1; floor < floors; ++floor) {
        Points slab = facetedPlan(7.2, 4, 45, 12);
        // The outline is still centred on the origin here, so this must happen before moved. Five
        // whole waves go round the plan, so the edge meets itself, and 0.7 radians per floor makes
        // them drift. The factor runs from 1.02 to 1.26, which takes a half side of about 5.1 to
        // at least 5.2, clear of the glass at 5.
        for (Vec3& point : slab) point = point * (1.14 + 0.12 * std::sin(radians(headingOf(point)) * 5 + floor * 0.7));
        prism(model, moved(slab, plan.centre() + up * (floor * floorHeight)), 0.3, white, white);
    }
}

// Each block stands on the roof returned by the one below. Only width and depth shrink, so the
// back left corner stays fixed and the steps open to the right and the front.
void steppedTower(Model& model) {
    Rect plan{2.4, 2.4, 11.5, 11.6, towerPodium(model, 0x3a90c8).z};
    for (const int floors : {7, 3, 3, 3, 2}) {
        plan = terraceBlock(model, plan.tall(floors * floorHeight), {paleBrick, wide});
        patch(model, plan.inset(0.3).raised(0.1), mown);
        // The trees stand in the middle of the 1.6 ledge that stays open. The fourth corner is
        // left out because the next block covers it.
        for (const Vec3& spot : {plan.inset(0.8).point(1, 0), plan.inset(0.8).point(1, 1), plan.inset(0.8).point(0, 1)})
            anyTree(model, spot, 0.5);
        plan.width -= 1.6;
        plan.depth -= 1.6;
    }
}

void twistingResidence(Model& model) {
    const Vec3 base{8, 8.2, towerPodium(model, 0x3aa0c8).z};
    // The square turns 90 degrees over 19 floors, about 4.7 for each, and ends lined up as it
    // began. Six points a side match ribEvery, which puts the thick ribs on the corners only.
    const auto plan = [](double share) { return facetedPlan(6.2, 4, 45 + 90 * share, 6); };
    helipad(model,
            {base.x, base.y,
             shapedTower(model, base, 19, plan,
                         {.tint = 0x3aa0c8, .band = 0.75, .overhang = 0.2, .ribEvery = 6, .rib = 0.22})},
            3.4);
}

void skyGardenTrio(Model& model) {
    const double z = towerPodium(model, 0x2c9cb8).z, height = 17 * floorHeight;
    const auto diagonal = model.at({13, 13, z}, -45);
    for (const double x : {-12.4, -3.2, 6.0}) {
        // Turning back by 45 sets each tower square to the lot, centred at -9.2, 0 or 9.2 along
        // the diagonal. This frame ends with the pass, so the deck below follows the diagonal
        // again.
        const auto upright = model.at({x + 3.2}, 45);
        glassBlock(model, {-3, -3, 0, 6, 6, height}, {.tint = 0x2c9cb8, .spandrel = 0.5});
    }
    // A tower's corner lies about 4.24 from its centre, so the row needs 4.24 across and 13.44
    // along, within the deck's 4.4 and 15.
    prism(model, roundedOutline({-15, -4.4, 30, 8.8, height}, 4), 1.1, white, mown);
    poolside(model, {-8, 0, 16, 2.2, height + 1.1});
    for (const Vec3& spot : spaced({-14, -2, height + 1.1}, {14, -2, height + 1.1}, 8)) palm(model, spot, 0.7);
}

void cloverTower(Model& model) {
    const Vec3 centre{8, 8.2, towerPodium(model, 0x7a70c8).z};
    for (int leaf = 0; leaf < 4; ++leaf) {
        const Vec3 base = centre + polar(3.3, 45 + 90 * leaf);
        // Needs one entry for each leaf. The heights differ, so each leaf has a garden at its own
        // returned top.
        const int floors = std::array{13, 17, 21, 15}[leaf];
        const double top = shapedTower(model, base, floors, [](double) { return regularOutline({}, 3.1, 16); },
                                       {.tint = 0x7a70c8, .band = 0.45, .overhang = 0.25});
        disc(model, {base.x, base.y, top + 0.05}, 2.8, mown);
        tree(model, {base.x, base.y, top}, 0.65, Foliage::Blossom);
    }
}

void stackedTower(Model& model) {
    double z = towerPodium(model, 0x3a90c8).z;
    for (int stack = 0; stack < 10; ++stack) {
        // The offsets repeat every four blocks: (0, 0), (1.8, 1.8), (0, 1.8), (1.8, 0).
        const Rect plan{3 + stack % 2 * 1.8, 3 + (stack + 1) / 2 % 2 * 1.8, 9.2, 9.2, z};
        const Rect roof = officeBlock(model, plan.tall(2 * floorHeight),
                                      {.tint = stack % 3 ? 0x3a90c8 : 0xd09838, .spandrel = 0.4, .finEvery = 0});
        patch(model, roof.inset(0.3).raised(0.1), mown);
        for (const Vec3& spot : outlineOf(roof.inset(0.8))) bush(model, spot, 0.6);
        z = roof.z;
        if (stack == 9) poolside(model, {roof.x + 2, roof.y + 2, 5, 3.4, z + 0.1});
    }
}

void marinaSail(Model& model) {
    const double z = towerPodium(model, 0x28a8c0, white).z;
    const auto plan = [](double share) {
        // The chord goes from 10.5 at the base to about 3.2 at the top, slowly at first and fast
        // near the end. The 0.98 keeps the value under the root above zero at share 1.
        const double chord = 2 + 8.5 * std::sqrt(1 - share * share * 0.98);
        // With the chord as both centre and radius, one end stays at x 0 on each floor. That edge
        // is upright beside the mast, and the other shows the curve.
        return ellipseOutline({chord}, chord, 2 + chord * 0.3, 28);
    };
    const double top = shapedTower(model, {2.6, 9, z}, 23, plan,
                                   {.tint = 0x28a8c0, .band = 0.55, .overhang = 0.45, .ribEvery = 7, .rib = 0.3});
    tube(model, {2.4, 9, z}, {2.4, 9, top + 6}, 0.7, 0.15, white);
    poolside(model, {5, 17, 16, 4.5, z});
}

void cloudResidence(Model& model) {
    const Vec3 base{13, 13, towerPodium(model, 0x58b0e0, white).z};
    const auto plan = [](double share) { return regularOutline({}, 6.5 - 2 * share, 24); };
    const double top = shapedTower(model, base, 25, plan,
                                   {.tint = 0x58b0e0, .band = 0.3, .overhang = 0.15, .ribEvery = 3, .rib = 0.18});
    for (int terrace = 0; terrace < 7; ++terrace) {
        // Terraces alternate between two headings 140 degrees apart. Their distance from the axis
        // falls from 6.2 to 4.4, following the taper of the tower.
        const Vec3 centre = base + polar(6.2 - 0.3 * terrace, terrace % 2 ? -25 : 115, 7 + terrace * 6.3);
        // Each pair is a radius and a height. The profile climbs from a point below to the rim,
        // then over a lip and down inside it, leaving a tray of radius 4.5 that the disc fills.
        lathe(model, centre, {{0, -2}, {3.5, -1.2}, {4.8, -0.2}, {4.8, 0.3}, {4.5, 0.3}, {4.5, 0}}, white);
        disc(model, centre + up * 0.1, 4.5, terrace % 3 == 1 ? poolWater : mown);
        for (const Vec3& spot : regularOutline(centre, 3.5, 5))
            tree(model, spot, 0.55, terrace % 3 ? Foliage::Lime : Foliage::Blossom);
    }
    ribbedDome(model, {base.x, base.y, top}, 4.4, 4, glass);
}

} // namespace

// Plain stacks of setbacks are passed as data to towerOnPodium; the other towers have a function
// each. r186 sets a curtain where the other data entries set masonry.
void addResidentialTowers(Family& family) {
    family.building("r181", towerOnPodium,
                    SetbackTower{.plan = usualPlan, .tiers = {9, 2}, .masonry = Facade{brick, sash}});
    family.building("r182", towerOnPodium,
                    SetbackTower{.plan = usualPlan,
                                 .tiers = {8, 3, 1},
                                 .masonry = Facade{peach, balconies(red, 2)},
                                 .crown = Crown::Garden});
    family.building("r183", towerOnPodium,
                    SetbackTower{.plan = usualPlan,
                                 .tiers = {13},
                                 .masonry = Facade{mint, balconies(white, 1, Parapet::Glass)},
                                 .crown = Crown::Garden});
    family.building("r184", roundTower);
    family.building(
        "r185", towerOnPodium,
        SetbackTower{.plan = usualPlan, .tiers = {8, 3, 2}, .masonry = Facade{ochre, sash}, .crown = Crown::Pyramid});
    family.building("r186", towerOnPodium,
                    SetbackTower{.plan = usualPlan,
                                 .tiers = {13, 2},
                                 .curtain = {.tint = 0x38a8d0, .spandrel = 0.55, .finEvery = 0},
                                 .crown = Crown::Helipad});
    family.building("r187", verticalForest);
    family.building("r188", twinResidence);
    family.building("r189", ribbonTower);
    family.building("r190", steppedTower);
    family.building("r191", twistingResidence);
    family.building("r192", skyGardenTrio);
    family.building("r193", cloverTower);
    family.building("r194", stackedTower);
    family.building("r195", marinaSail);
    family.building("r196", cloudResidence);
}

} // namespace bm::baker
