// Where the city's water comes from.
#include "families/shared/machinery.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// The sign hangs 1.7 below the top of the wall, so the house must be taller than that: 4.6 gives
// 2.9, and the reservoir's 2.8 gives 1.1.
void pumpHouse(Model& model, const Box& house) {
    hippedBlock(model, house, {brick, arched}, slate);
    quoins(model, house);
    addSign(model, house, house.height - 1.7, 1.5, "water_drop", blue);
}

void waterTower(Model& model) {
    lot(model, mown);
    picketFence(model, threeSides(model));
    const Vec3 foot{4.8, 4.8};
    patch(model, {2.2, 2.2, 5.2, 5.2}, paving);
    // The legs narrow from 4 to 2.8 and end at 6, inside the bowl that starts at 5.4, so their
    // tops are hidden.
    lattice(model, foot, foot + up * 6, 4, 2.8, white);
    cylinder(model, foot, 0.3, 6, blue);
    // The bowl is closed at the bottom and its wall ends at 5.4 + 3.6 = 9, where the cone,
    // slightly wider, forms the lid. The blue band has radius 2.43 against the wall's 2.4, so it
    // lies just outside it.
    lathe(model, foot + up * 5.4, {{0, 0}, {1.8, 0.4}, {2.4, 1.1}, {2.4, 3.6}}, white);
    cylinder(model, foot + up * 7.1, 2.43, 1.5, blue);
    cone(model, foot + up * 9, 2.65, 1.3, ribbed(blue));
    railing(model, closed(regularOutline(foot + up * 6.4, 2.8, 16)), 0.55, white);
    for (const Vec3& spot : {Vec3{1.6, 8.4}, {8.4, 8.4}, {8.4, 1.8}}) bush(model, spot, 0.6, 0xffffff);
    const auto facing = model.at(foot, -30);
    // In the turned frame, y 2.43 is the band's surface and 7.85 its mid height, 7.1 + 0.75.
    // Change the band and these must follow.
    emblem(model, "water_drop", {0, 2.43, 7.85}, 1.4, white);
}

void pumpingStation(Model& model) {
    parkLot(model);
    pumpHouse(model, {2, 2.5, 0, 9, 6, 4.6});
    tank(model, {14, 4.8}, 2.3, 5.4);
    pool(model, {2.5, 12, 13, 3.6});
    for (const double x : {3.5, 6.5, 12.5}) {
        // Two pipes start inside the pump house, whose front is at y 8.5; the third, at x 12.5,
        // starts against the tank instead. All cross at 0.9 and drop into the pool, which begins
        // at y 12.
        pipe(model, {{x, 7, 0.9}, {x, 12.8, 0.9}, {x, 12.8}}, 0.42, blue);
        ring(model, {x, 11, 1.6}, 0.4, 0.07, red);
    }
}

void reservoir(Model& model) {
    lot(model, grass);
    taper(model, {0.8, 0.8, 0, 18, 15.5, 1.4}, 1.6, 1.6, grass, pavement);
    // The bank's insets of 1.6 leave a top from 2.4 to 17.2 in x and from 2.4 to 14.7 in y, so
    // this pool keeps an even rim of 0.6. Its base is the bank's height, 1.4.
    pool(model, {3, 3, 13.6, 11.1, 1.4});
    turret(model, {9.8, 8, 1.4}, 1.2, 3, granite, copper);
    // The footbridge ends on that front rim, and the stairs, centred on the same x of 9.8, carry
    // on down to the ground.
    beam(model, {9.8, 8, 2}, {9.8, 14.5, 1.6}, 1, 0.2, white);
    stairs(model, {9, 14.6, 0, 1.6, 2.6, 1.4}, 6, stone);
    pumpHouse(model, {2, 16, 0, 4.5, 3, 2.8});
    treeRow(model, {12, 18}, {19, 18}, 3, 0.6);
}

void treatmentWorks(Model& model) {
    worksLot(model, Load::Tank);
    pumpHouse(model, {2, 2, 0, 11, 6, 4.8});
    for (const double x : {17, 23}) tank(model, {x, 5}, 2.5, 5);
    // The first pair of basins, at y 13, holds murky water and the second clear. Material is
    // spelled out so that both branches of the choice have one type.
    for (const Vec3& spot : {Vec3{6, 13}, {6, 21}, {14.3, 13}, {14.3, 21}})
        clarifier(model, spot, 3.7, spot.y < 15 ? Material(0x4c9c88, Pattern::Water) : poolWater);
    for (const double y : {10.5, 15.2, 19.9}) pool(model, {19.5, y, 7, 4.2, 0.3});
    pipeRack(model, {13, 8.8}, {26, 8.8}, 1.6);
}

void desalinationPlant(Model& model) {
    worksLot(model, Load::Tank);
    const Box hall{2, 2, 0, 15, 8, 5};
    vaultedBlock(model, hall, {panelled(white), wide}, ribbed(teal));
    addSign(model, hall, 2.6, 2, "waves", teal);
    for (const double y : {5, 12}) tank(model, {23, y}, 3, 6, white, teal);
    // Six tubes to a layer, three layers: i / 6 is a whole number, so heights are 0.7, 1.7 and
    // 2.7. Tube 8 is the third in the second layer, at y 17.1. As six is even, a vertical stack
    // keeps one colour. The yellow braces at 3.3 clear the top layer, which reaches 3.12.
    for (int i = 0; i < 18; ++i)
        rod(model, {2.5, 13.5 + i % 6 * 1.8, 0.7 + i / 6}, {15, 13.5 + i % 6 * 1.8, 0.7 + i / 6}, 0.42,
            i % 2 ? white : blue);
    for (const double x : {4, 9, 14}) lattice(model, {x, 12.5, 3.3}, {x, 23.5, 3.3}, 0.4, 0.4, yellow);
    pool(model, {18, 17, 8.5, 7});
    heap(model, {24.5, 22}, 1.6, 1.6, white);
    pipe(model, {{15, 18, 2}, {20, 18, 2}, {20, 18}}, 0.5, blue);
}

void fogHarvester(Model& model) {
    parkLot(model);
    for (const Vec3& foot : {Vec3{5, 5}, {13, 6}, {6, 13}}) {
        const auto frame = model.at(foot, 0, model.random(0.85, 1.15));
        // The tower's outline by share of height: about 2.6 at the foot, 1.2 at the waist 0.45 of
        // the way up, and 3.3 at the top. Net, strands and top ring use this one function so that
        // they stay in contact, with the net drawn 0.1 inside.
        const auto radius = [](double share) { return 1.2 + 7 * std::pow(share - 0.45, 2); };
        cylinder(model, {}, 2.8, 0.5, white);
        disc(model, up * 0.5, 2.5, poolWater);
        surface(model, 20, 10,
                [&](double around, double share) { return polar(radius(share) - 0.1, 360 * around, share * 11); },
                {0xf0a050, Pattern::Clear, 0.55});
        // Strands start 18 degrees apart and turn 120 degrees on the way up. Odd and even ones
        // turn opposite ways, so they cross as a lattice. Ten steps of 1.1 end at 11, the height
        // of the net and the ring.
        for (int strand = 0; strand < 20; ++strand) {
            Points helix;
            for (int i = 0; i <= 10; ++i)
                helix.push_back(polar(radius(i / 10.0), strand * 18 + (strand % 2 ? 12 : -12) * i, i * 1.1));
            pipe(model, helix, 0.06, white);
        }
        ring(model, up * 11, radius(1), 0.14, white);
    }
    tank(model, {13.5, 13.5}, 1.8, 2.2);
}

void purificationDome(Model& model) {
    townLot(model);
    const Vec3 centre{18, 17};
    cylinder(model, centre, 12, 2.2, panelled(white));
    disc(model, centre + up * 2.2, 11.5, poolWater);
    // Three stacked basins with radii 8, 5.4 and 2.8, each 1.6 above the last.
    for (int tier = 0; tier < 3; ++tier) clarifier(model, centre + up * (2.2 + tier * 1.6), 8 - tier * 2.6);
    ribbedDome(model, centre + up * 2.2, 11.6, 10, clearGlass);
    // Starts 0.2 below the dome's peak at 2.2 + 10 = 12.2, so the finial is seated in the glass.
    lathe(model, centre + up * 12, {{0, 0}, {1.5, 0.5}, {2, 1.8}, {1.5, 3.2}, {0, 5.6}}, {0x38a8e8, Pattern::Metal, 1});
    for (const Vec3& spot : {Vec3{5, 30.5}, {32, 30.5}, {32, 4.5}}) {
        tank(model, spot, 3, 4.5);
        // Stops halfway to the centre, under 10 from it, which is inside the 12 wide platform. At
        // height 1.5 the end is hidden below the platform's top at 2.2.
        pipe(model, {spot + up * 1.5, mix(spot, centre, 0.5) + up * 1.5}, 0.6, blue);
    }
}

} // namespace

void addWaterworks(Family& family) {
    family.building("uw1", waterTower);
    family.building("uw2", pumpingStation);
    family.building("uw3", reservoir);
    family.building("uw4", treatmentWorks);
    family.building("uw5", desalinationPlant);
    family.building("uw6", fogHarvester);
    family.building("uw7", purificationDome);
}

} // namespace bm::baker
