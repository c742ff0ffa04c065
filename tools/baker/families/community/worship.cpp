// Houses of worship.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// One row of windows from a sill at 1, so 1 + height must stay below the wall's top: 8 in the
// cathedral's nave reaches 9 of 11.
constexpr WindowGrid lancets(double height) {
    return {.bay = 2.2,
            .width = 0.8,
            .height = height,
            .sill = 1,
            .storey = oneRow,
            .style = {.rows = 3, .isArched = true, .glass = {0x5868c0, Pattern::Glass}}};
}

void roofCross(Model& model, Vec3 base) {
    rod(model, base, base + up * 1.3, 0.07, gold);
    rod(model, base + Vec3{-0.35, 0, 0.9}, base + Vec3{0.35, 0, 0.9}, 0.07, gold);
}

void archedDoor(Model& model, const Box& shape, double width, const Material& leaf = timber) {
    const auto front = onFront(model, shape);
    // The white arch is 0.5 wider than the leaf and shows 0.25 at each side. The leaf is 0.24
    // thick against 0.22, so it stands out by 0.02 instead of being buried.
    archway(model, {shape.width / 2, 0, width + 0.5, width * 1.1}, white, 0.22);
    archway(model, {shape.width / 2, 0, width, width * 1.1}, leaf, 0.24);
}

void bellTower(Model& model, const Box& shape, const Material& wall, const Material& roof, double spire) {
    steeple(model, shape, wall, roof, spire);
    archedDoor(model, shape, shape.width * 0.42);
    // Uses the same spire height as the steeple, so the cross stays on the tip when that height
    // changes.
    roofCross(model, shape.top().centre() + up * (spire + 0.2));
}

void chapel(Model& model) {
    lot(model, mown);
    picketFence(model, threeSides(model));
    patch(model, {3.7, 7, 1.4, 2.8}, paving);
    gabledBlock(model, {2.2, 1.3, 0, 4.4, 5.4, 2.9}, {boarded(white), lancets(1)}, redTiles, Axis::Y, 0.55);
    bellTower(model, {3.4, 5.8, 0, 2, 1.9, 5.8}, boarded(white), redTiles, 2.3);
    tree(model, {8.3, 2.4}, 0.75, Foliage::Blossom);
    for (const double x : {1.2, 6.0}) flowerBed(model, {x, 8.2, 2, 0.9});
}

void church(Model& model) {
    parkLot(model);
    gabledBlock(model, {5.5, 2, 0, 7, 10.5, 4.8}, {granite, lancets(2.2)}, slate, Axis::Y, 0.6);
    gabledBlock(model, {2.5, 3.5, 0, 13, 4.5, 4.5}, {granite, lancets(2)}, slate, Axis::X, 0.6);
    bellTower(model, {7.2, 11.5, 0, 3.6, 3.6, 10}, granite, slate, 6.5);
}

void minaret(Model& model, Vec3 base, double height) {
    tube(model, base, base + up * height, 0.7, 0.45, white);
    // Each gallery's profile ends at radius 0, which closes its top. For a height of 10.5 they sit
    // at 5.78 and 8.93.
    for (const double share : {0.55, 0.85})
        lathe(model, base + up * (height * share), {{0.5, 0}, {1, 0.4}, {1, 0.8}, {0, 0.8}}, teal);
    onionDome(model, base + up * height, 0.7, gold);
}

void mosque(Model& model) {
    townLot(model);
    const Box hall{3, 3, 0, 11.5, 10, 4.8}, portal{6.3, 12, 0, 5, 1.8, 6};
    const Rect roof = terraceBlock(model, hall, {marble, lancets(2)}, teal);
    cylinder(model, roof.centre(), 3, 1.2, marble);
    onionDome(model, roof.centre() + up * 0.4, 3.5, {0x28a0a8, Pattern::Metal, 0.8});
    box(model, portal, panelled(teal), white);
    archedDoor(model, portal, 2.8, navy);
    // A negative inset widens the hall's outline, so the minarets stand 0.8 outside the walls, one
    // of them at 2.2, 2.2.
    for (const Vec3& corner : outlineOf(hall.base().inset(-0.8))) minaret(model, corner, 10.5);
}

void temple(Model& model) {
    parkLot(model);
    box(model, {2.5, 2.5, 0, 13, 11.5, 0.8}, granite, pavement);
    stairs(model, {7, 14, 0, 4, 1.6, 0.8}, 4, stone);
    for (int tier = 0; tier < 3; ++tier) {
        // Each tier starts 3.1 higher and is 1.2 narrower on every side, so the plans shrink from
        // 10 by 8.5 to 7.6 by 6.1 and 5.2 by 3.7. The first hall's walls end at 3.4 and the next
        // start at 3.9; the eaves rise from 3.2 to 4.0 and close that gap.
        const Box hall = Rect{4, 4, 10, 8.5, 0.8 + 3.1 * tier}.inset(1.2 * tier).tall(2.6);
        walls(model, hall, {red, {.width = 1.1, .style = {.frame = gold, .columns = 3, .rows = 3, .glass = dark}}});
        const Rect eaves = hall.top().inset(-1.3).raised(-0.2);
        taper(model, eaves.tall(0.8), 1.8, 1.8, greenTiles, greenTiles);
        cornice(model, eaves.tall(0), -0.1, gold, 0.02, 0.12);
        // Only the last tier gets a roof, so change this test along with the loop's count. The
        // inset of 1.8 matches the taper above, and 0.7 sinks the roof 0.1 into its top.
        if (tier == 2)
            hipRoof(model, eaves.inset(1.8).raised(0.7), {.covering = greenTiles, .height = 1.8, .eaves = 0.1});
        for (const Vec3& tip : outlineOf(eaves)) {
            tube(model, tip, tip + unit(tip - eaves.centre()) * 0.5 + up * 0.55, 0.2, 0.03, gold);
            ball(model, tip - up * 0.5, 0.25, orange);
        }
    }
    tree(model, {14.3, 15.6}, 0.7, Foliage::Blossom);
}

void starWindow(Model& model, Vec3 centre) {
    // Stands the flat shapes below upright, facing the front, so up in this frame points out of
    // the wall. The two triangles, half a turn apart, then make a six-pointed star.
    const auto upright = model.rolled(centre, -90);
    cylinder(model, {}, 1.5, 0.05, navy);
    for (const double degrees : {-90, 90}) pipe(model, closed(regularOutline(up * 0.1, 1.3, 3, degrees)), 0.08, white);
}

void synagogue(Model& model) {
    townLot(model);
    const Box hall{4.5, 2.5, 0, 8.5, 11, 6.6};
    gableRoof(model, walls(model, hall, {paleBrick, lancets(1.8)}), {slate, paleBrick, 2.6, Axis::Y});
    archedDoor(model, hall, 1.9);
    for (const double x : {2.0, 12.6})
        onionDome(model, terraceBlock(model, {x, 11, 0, 3, 3, 8.5}, {paleBrick, arched}).centre(), 1.6, copper);
    starWindow(model, {8.75, 13.55, 5.6});
}

void roseWindow(Model& model, Vec3 centre) {
    const auto upright = model.rolled(centre, -90);
    ring(model, {}, 2.2, 0.2, white);
    cylinder(model, {}, 2.2, 0.05, navy);
    // Ten petals at radius 1.45 are about 0.9 apart and 0.8 wide, so they do not touch. They are
    // twice as thick as the navy pane and so stand out from it.
    for (const Vec3& petal : regularOutline({}, 1.45, 10)) cylinder(model, petal, 0.4, 0.1, brightPaint(model));
    cylinder(model, {}, 0.7, 0.1, gold);
}

// The places in x are tied to the nave's right wall at 17.5, so only y can vary. It must stay
// between the cross wing, which ends at y 11, and the tower at 18.5.
void flyingButtress(Model& model, double y) {
    box(model, {22, y - 0.35, 0, 1, 0.7, 7}, sandstone);
    pyramid(model, {22, y - 0.35, 7, 1, 0.7, 1.6}, white);
    beam(model, {22.3, y, 6.3}, {17.5, y, 10}, 0.4, 0.5, sandstone);
}

void cathedral(Model& model) {
    townLot(model);
    const Box nave{9.5, 2, 0, 8, 20, 11};
    gableRoof(model, walls(model, nave, {sandstone, lancets(8)}), {greenTiles, sandstone, 5, Axis::Y});
    gabledBlock(model, {2.5, 5, 0, 22.5, 6, 10.5}, {sandstone, lancets(6.5)}, greenTiles, Axis::X, 0.7);
    for (const double x : {5.5, 17.5})
        gabledBlock(model, {x, 11, 0, 4, 8, 5}, {sandstone, lancets(2.5)}, greenTiles, Axis::Y);
    for (const double y : {12.5, 15.0, 17.5}) flyingButtress(model, y);
    for (const double x : {5.5, 17.0}) bellTower(model, {x, 18.5, 0, 4.5, 4.5, 17}, sandstone, greenTiles, 8);
    cone(model, {13.5, 8, 15}, 1, 7, copper);
    // Fills the space between the towers, from x 10 to 17. Its face is at y 22.3, where the rose
    // window is set, so move both together.
    const Box westFront{10, 22, 0, 7, 0.3, 11};
    box(model, westFront, sandstone);
    archedDoor(model, westFront, 3);
    roseWindow(model, {13.5, 22.3, 8.3});
}

} // namespace

void addWorship(Family& family) {
    family.building("cm1", chapel);
    family.building("cm5", church);
    family.building("cm6", mosque);
    family.building("cm7", temple);
    family.building("cm8", synagogue);
    family.building("cm16", cathedral);
}

} // namespace bm::baker
