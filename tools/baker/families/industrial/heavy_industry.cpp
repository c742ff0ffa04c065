// Mines, mills and refineries.
#include "families/shared/machinery.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void cementWorks(Model& model) {
    worksLot(model, Load::Mixer);
    for (const double x : {3.5, 7.3, 11.1}) silo(model, {x, 3.5}, 1.8, 9, stone);
    flatBlock(model, {13.5, 1.5, 0, 3.6, 4.5, 11.5}, {ribbed(grey), works}, orange);
    // The rod climbs 1.2 over its 13 of length, yet the three boxes below share a height of 1.8.
    // Its underside is at about 0.6 over x = 4 and 1.3 over x = 12, so each box still reaches into
    // it.
    rod(model, {2, 9, 1.4}, {15, 9, 2.6}, 1, {0x9c6c50, Pattern::Metal});
    for (const double x : {4, 8, 12}) box(model, {x, 7.8, 0, 0.8, 2.4, 1.8}, concrete);
    conveyor(model, {15, 13.5, 0.6}, {15, 6, 8});
    heap(model, {5, 13}, 2, 1.8, concrete);
    heap(model, {10, 13}, 2, 1.6, sand);
}

/// Benches of rock that step up towards the back two sides.
void rockFace(Model& model, const Material& material) {
    // Each bench is a whole wall from the ground up to its own height and then level out to the
    // edge of the lot. A higher bench starts further out and hides the back of the lower ones.
    for (int bench = 0; bench < 4; ++bench) {
        std::vector<Points> courses(3);
        // The sweep is centred on 225 degrees, the back corner, and runs 95 degrees to either side
        // of it.
        for (int degrees = 130; degrees <= 320; degrees += 5) {
            // Dividing by the larger component stretches the ray to a square of half side 14.3
            // around {15, 15}. At 180 degrees it ends at {0.7, 15}, at 225 degrees at the corner
            // {0.7, 0.7}.
            const Vec3 ray = polar(1, degrees),
                       edge = Vec3{15, 15} + ray * (14.3 / std::max(std::abs(ray.x), std::abs(ray.y)));
            // The factor is 1 from 155 to 295 degrees and falls to 0 at both ends, so the rock
            // runs out into flat ground. The top bench is 4 * 1.6 = 6.4 high, but 2.56 at 140
            // degrees.
            const double height = (bench + 1) * 1.6 * std::min(1.0, (95 - std::abs(degrees - 225)) / 25.0);
            // The random part must stay below the step of 0.13, or a bench could cut into the one
            // behind it. Bench 0 starts at 0.42 to 0.455 of the way out, bench 3 at 0.81 to 0.845.
            const Vec3 foot = mix(Vec3{15, 15}, edge, 0.42 + bench * 0.13 + model.random(0, 0.035));
            courses[0].push_back(foot);
            courses[1].push_back(mix(foot, edge, 0.08) + up * height);
            courses[2].push_back(edge + up * height);
        }
        // Starts at 1 because a strip joins ray i to ray i - 1.
        for (std::size_t i = 1; i < courses[0].size(); ++i) {
            const auto band = [&](const Points& low, const Points& high, const Material& face) {
                quad(model, {low[i - 1], low[i], high[i], high[i - 1]}, face);
            };
            band(courses[0], courses[1], material.shaded(bench % 2 ? 0.5 : 0.66));
            band(courses[1], courses[2], bench == 3 ? grass : material.with(Pattern::Gravel).shaded(1.15));
            const Vec3 from = courses[2][i - 1], to = courses[2][i];
            // Closes the rock from outside, from the rim down to the ground. All four benches have
            // the same edge points, so these quads overlap in one plane; the shade differs by 0.01
            // from one bench to the next.
            quad(model, {from, to, {to.x, to.y}, {from.x, from.y}}, material.shaded(1 - 0.01 * bench));
        }
    }
    // The height 6.4 is that of the top bench at full height. The spots must lie beyond its lip,
    // at most about 0.86 of the way out, and clear of the tapering ends; {2, 2} is at 0.91.
    for (const Vec3& spot : {Vec3{2, 2, 6.4}, {8, 1.6, 6.4}, {1.6, 10, 6.4}, {15, 1.6, 6.4}}) conifer(model, spot, 0.7);
}

// The two slanting legs come down 5.5 from the base towards +x, so a caller has to keep that side
// free as well as the tower's own footprint.
void headframe(Model& model, Vec3 base, double height, const Material& paint) {
    lattice(model, base, base + up * height, 3, 1.8, paint);
    for (const double y : {-0.6, 0.6}) {
        beam(model, base + Vec3{5.5, y}, base + Vec3{0.5, y, height}, 0.3, 0.3, paint);
        // The wheel is drawn around the origin and gets its place from this frame. It must stay a
        // named variable, since a temporary would be gone before the ring and rods are drawn.
        const auto upright = model.rolled(base + Vec3{0, y, height + 0.8}, 90);
        ring(model, {}, 1.3, 0.12, dark);
        // Half a turn is enough, because a rod runs through the centre to the opposite side: six
        // rods make twelve spokes.
        for (int degrees = 0; degrees < 180; degrees += 30)
            rod(model, polar(1.3, degrees), polar(-1.3, degrees), 0.04, dark);
    }
}

/// The rock, the foreman's hut and the men of any mine in the open.
void openPit(Model& model, const Material& stoneFace) {
    // The lot comes from here, so a mine that calls this must not lay another. The rock takes the
    // back and left, which leaves the front right for what the mine adds.
    lot(model, stoneFace.with(Pattern::Gravel));
    rockFace(model, stoneFace);
    gabledBlock(model, {3, 24, 0, 6, 4, 2.6}, {boarded(wood), sash, red}, tinRoof);
    crowd(model, {11, 21, 5, 3}, 4);
}

void quarry(Model& model) {
    openPit(model, {0xc0b49c, Pattern::Rock});
    // The three discs overlap into one uneven pool. They end at about 9.2 towards the back, just
    // short of the lowest bench, whose foot is at 9 or further out.
    for (const Vec3& pool : {Vec3{12.5, 12.5}, {15, 12}, {12.2, 15}})
        disc(model, pool, 2.8, {0x38b8b8, Pattern::Water});
    towerCrane(model, {19, 17}, 10, 8, 150, red);
    // Integer division and remainder lay out a grid of 3 by 3: i = 5 is column 2, row 1, at {25.7,
    // 22.2}. The top layer is drawn once and counted down to 0, so no block hangs in the air.
    for (int i = 0; i < 9; ++i)
        for (int layer = model.randomIndex(2); layer >= 0; --layer)
            box(model, {20.5 + i % 3 * 2.6, 20 + i / 3 * 2.2, layer * 1.35, 2.2, 1.7, 1.3},
                white.shaded(model.random(0.8, 1.05)));
    excavator(model, {24, 13.5}, 240);
    truck(model, {15, 26.5}, 0, yellow, yellow, Load::Tipper);
}

/// Rails along y, with loaded tubs on them.
void tramway(Model& model, Vec3 from, Vec3 to, const Material& ore) {
    // The third argument is a count, about one sleeper per 0.7 of track. Sleepers are laid across
    // x and the rails are offset in x, so a track in another direction would come out wrong.
    for (const Vec3& sleeper : spaced(from, to, length(to - from) / 0.7))
        box(model, {sleeper.x - 0.9, sleeper.y, 0, 1.8, 0.3, 0.08}, timber);
    for (const double x : {-0.55, 0.55}) beam(model, from + Vec3{x}, to + Vec3{x}, 0.14, 0.3, steel);
    for (const Vec3& tub : spaced(mix(from, to, 0.3), to, 3)) {
        taper(model, {tub.x - 0.6, tub.y - 0.9, 0.3, 1.2, 1.8, 1}, -0.25, -0.25, dark, dark);
        for (const double y : {-0.5, 0.5}) boulder(model, tub + Vec3{0, y, 1.2}, 0.75, ore);
    }
}

void goldMine(Model& model) {
    openPit(model, {0xc08c58, Pattern::Rock});
    const Box adit{15, 6, 0, 5, 5, 4};
    gabledBlock(model, adit, {boarded(wood), blind}, brownTiles, Axis::Y, 0.3);
    addSign(model, adit, 3.4, 2, "paid", navy);
    // Starts at the middle of the adit's front: 15 + 5 / 2 = 17.5 and 6 + 5 = 11. Move the two
    // together.
    tramway(model, {17.5, 11}, {17.5, 28.5}, gold);
    heap(model, {24.5, 21}, 3.4, 3, gold);
    for (const Vec3& nugget : regularOutline({24.5, 21}, 3.4, 12)) boulder(model, nugget, model.random(0.4, 0.9), gold);
    lattice(model, {11.5, 14}, {11.5, 14, 4.5}, 2.6, 2, timber);
    tank(model, {11.5, 14, 4.5}, 1.7, 2.4, ribbed(wood), dark);
    // From here on coordinates are those of the adit's front wall, with x running from its left
    // corner. The frame lasts to the end of the function, so anything placed on the lot has to
    // come before it.
    const auto front = onFront(model, adit);
    pane(model, {adit.width / 2, 0, 3, 2.8}, black);
    // The posts at 0.9 and 4.1 stand 1.6 to either side of the middle, 2.5.
    pipe(model, {{0.9, 0.1}, {0.9, 0.1, 2.9}, {4.1, 0.1, 2.9}, {4.1, 0.1}}, 0.25, timber);
}

void crystalCluster(Model& model, Vec3 base, double size) {
    constexpr Material diamond(0x9ce4f8, Pattern::Metal, 1);
    for (int i = 0; i < 6; ++i) {
        // Crystal 0 is the large upright one in the middle. The other five are 72 degrees apart,
        // and as the random turn stays below 30 degrees no two can point the same way.
        const auto turned = model.at(base, 72 * i + model.random(0, 30), size * (i == 0 ? 1.3 : model.random(0.6, 1)));
        // Leaning inside the turned frame sends each crystal its own way; with the two frames
        // swapped they would all tilt to the same side.
        const auto leaning = model.pitched({}, i == 0 ? 0 : 35);
        lathe(model, {}, {{0.3, 0}, {0.5, 2}, {0, 2.8}}, diamond, 6);
    }
}

void diamondMine(Model& model) {
    openPit(model, {0x7c8494, Pattern::Rock});
    headframe(model, {13, 13}, 9, red);
    conveyor(model, {15, 17, 0.5}, {22, 16, 3.6});
    heap(model, {23, 16}, 2.6, 2.4, coal);
    crystalCluster(model, {24.5, 24}, 1.7);
    for (const Vec3& vein : {Vec3{17, 5.6, 3}, {22, 7, 1.5}, {5.6, 15, 3}, {7.4, 19, 1.5}, {10, 4, 4.6}})
        crystalCluster(model, vein, 0.7);
    signPost(model, {10.5, 27.5}, 2.6, 2.2, "diamond", navy);
    truck(model, {16.5, 26}, 20, yellow, yellow, Load::Tipper);
}

void coalMine(Model& model) {
    worksLot(model, Load::Tipper);
    headframe(model, {6, 6}, 12, red);
    gabledBlock(model, {11, 2.5, 0, 8, 6, 4.5}, {darkBrick, arched}, slate);
    smokingStack(model, {22, 3.5}, 0.9, 13, darkBrick, dark, 0x908c88);
    gabledBlock(model, {2.5, 14, 0, 7, 8, 6.5}, {ribbed(grey), works}, tinRoof, Axis::Y);
    // Runs from the right wall of the hall, 2.5 + 7 = 9.5, to a point above the heap, which is 5
    // high against the belt's 6.5.
    conveyor(model, {9.5, 17, 3}, {20, 17, 6.5}, red);
    heap(model, {20.5, 17}, 5.5, 5, coal);
    excavator(model, {13, 22.5}, -20);
}

void paperMill(Model& model) {
    worksLot(model, Load::Logs);
    gabledBlock(model, {1.5, 2, 0, 17, 8, 6.2}, {ribbed(sky), works}, tinRoof, Axis::X, 0.22);
    const Box boiler{18.5, 2, 0, 7.5, 9, 10.5};
    flatBlock(model, boiler, {panelled(white), works}, blue);
    addSign(model, boiler, 7, 2.6, "description", blue);
    smokingStack(model, {24, 13.5}, 0.9, 15, white, blue);
    for (const double x : {2, 6}) logPile(model, {x, 14}, 9, 5);
    clarifier(model, {22.5, 20.5}, 3.4);
    // Four columns by three rows of rolls. Lying at z = 0.8, their own radius, they rest on the
    // ground, and a spacing of 1.7 leaves 0.1 between neighbours.
    for (int i = 0; i < 12; ++i)
        rod(model, {11.5 + i % 4 * 1.7, 15 + i / 4 * 3, 0.8}, {11.5 + i % 4 * 1.7, 17.2 + i / 4 * 3, 0.8}, 0.8, white);
}

/// With its three stoves.
void blastFurnace(Model& model) {
    constexpr Material rust(0x9c5638, Pattern::Panels);
    lathe(model, {6, 6}, {{3, 0}, {3.4, 4}, {2, 11}, {1.2, 12}, {1.2, 14}, {0, 14}}, rust);
    lattice(model, {6, 6}, {6, 6, 13}, 7.5, 4.5, dark);
    for (const double x : {13, 17, 21}) processColumn(model, {x, 4}, 1.6, 10, grey);
    // Leaves the furnace at its top, z = 14, passes over all three stoves at 12.5 and comes down
    // on the last one, which is 10 high.
    pipe(model, {{6, 6, 14}, {6, 6, 16}, {13, 4, 12.5}, {21, 4, 12.5}, {21, 4, 10}}, 0.55, rust);
}

void steelMill(Model& model) {
    worksLot(model);
    blastFurnace(model);
    smokingStack(model, {25, 4}, 0.9, 17, grey, red, 0xa09890);
    const Box hall{2, 13, 0, 15, 8, 5};
    sawtoothBlock(model, hall, {ribbed(navy), works});
    addGarageDoors(model, hall, 3, embers, 2.6);
    gantryCrane(model, {18.5, 17}, {26.5, 17}, 5.5);
    for (int i = 0; i < 7; ++i) box(model, {19.5 + i * 0.9, 13, 0, 0.6, 9, 0.5}, i < 2 ? embers : steel);
}

void chemicalPlant(Model& model) {
    worksLot(model, Load::Tank);
    for (const double x : {4, 9, 14}) processColumn(model, {x, 4}, 1.2, 16 - x * 0.5);
    smokingStack(model, {19, 3}, 0.7, 15, white, green, 0xe4f0b8);
    for (const double y : {5, 11, 17}) sphereTank(model, {24, y}, 2.3);
    pipeRack(model, {2, 10}, {21, 10});
    pipeRack(model, {19.5, 10}, {19.5, 23}, 3);
    const Box lab{2, 14, 0, 9, 8, 5.4};
    flatBlock(model, lab, {panelled(white), wide}, green);
    addSign(model, lab, 3, 2, "science", green);
    for (const double y : {15.0, 20.5}) tank(model, {15, y}, 2.1, 3.4, white, green);
}

void flare(Model& model, Vec3 base, double height) {
    lattice(model, base, base + up * height, 1.6, 0.5, red);
    lathe(model, base + up * height, {{0.1, 0}, {0.6, 0.7}, {0.35, 1.6}, {0, 2.6}}, {0xffa020, Pattern::Glow});
}

void oilRefinery(Model& model) {
    worksLot(model, Load::Tank);
    for (int i = 0; i < 6; ++i)
        processColumn(model, {4 + i * 3.6, 4 + i % 2 * 3.5}, 1.1 + i % 2 * 0.3, model.random(11, 19));
    flare(model, {34, 4}, 18);
    smokingStack(model, {28, 4}, 1, 17);
    for (const double y : {12.0, 13.8}) pipeRack(model, {2, y}, {36, y}, y / 4);
    pipeRack(model, {19, 14}, {19, 34});
    for (const double y : {20, 29})
        for (const double x : {6, 14}) tank(model, {x, y}, 3.5, 4.2, white, red);
    for (const double x : {25, 32}) sphereTank(model, {x, 19.5}, 2.7);
    flatBlock(model, {23, 27, 0, 11, 6, 4.4}, {panelled(cream), wide, red}, red);
}

void shipOnTheSlip(Model& model) {
    // The outline of the hull at height z: a square stern, straight sides for 14, shoulders at
    // 0.65 of the half beam and a pointed bow. Every outline has the same seven points in the same
    // order, so two of them can be lofted corner to corner.
    const auto waterline = [](double halfBeam, double bow, double z) {
        return moved({{-halfBeam, 0},
                      {halfBeam, 0},
                      {halfBeam, 14},
                      {halfBeam * 0.65, 18},
                      {0, bow},
                      {-halfBeam * 0.65, 18},
                      {-halfBeam, 14}},
                     {17.5, 4.5, z});
    };
    loft(model, {waterline(1.8, 20, 0.3), waterline(3, 21, 2.2)}, red);
    // Begins with the very outline the red part ends with; change both, or a gap opens along the
    // hull.
    loft(model, {waterline(3, 21, 2.2), waterline(3.4, 23, 4.8)}, navy);
    // The deck lies 0.2 below the top of the sides, which leaves a low bulwark around it.
    polygon(model, waterline(3.35, 22.9, 4.6), {0xb07858, Pattern::Panels});
    cylinder(model, terraceBlock(model, {15, 5.5, 4.6, 5, 4.5, 4.2}, {white, wide}).centre(), 0.9, 2, yellow);
    for (const double y : {12, 16}) box(model, {15.5, y, 4.6, 4, 3, 0.4}, green);
}

void shipyard(Model& model) {
    yard(model);
    vaultedBlock(model, {1.5, 1.5, 0, 7, 20, 5}, {ribbed(blue), works}, tinRoof, Axis::Y);
    patch(model, {12, 2, 11, 27.8}, asphalt);
    shipOnTheSlip(model);
    gantryCrane(model, {11, 16}, {24.5, 16}, 12);
    // A girder lying along the slip. With a half width of 0.7 it begins at x = 21, just clear of
    // the hull, which reaches 17.5 + 3.4 = 20.9.
    lattice(model, {21.7, 6, 1.5}, {21.7, 19, 1.5}, 1.4, 1.4, steel);
    palletStacks(model, {25.5, 20, 3.5, 8}, steel);
    truck(model, {6, 26}, 0);
    crowd(model, {9, 23, 4, 5}, 4);
}

void freightYard(Model& model) {
    worksLot(model);
    for (const double y : {3.0, 6.5}) {
        patch(model, {0.5, y - 1.3, 26.5, 2.6}, asphalt);
        // The spots are at z = 0.5, the top of the wagon bed (0.1 + 0.4), so a container can be
        // set down on one as it is.
        for (const Vec3& spot : spaced({1, y, 0.5}, {26, y, 0.5}, 5)) {
            box(model, {spot.x - 2.3, y - 0.8, 0.1, 4.6, 1.6, 0.4}, dark);
            if (model.chance(0.75)) container(model, spot);
        }
    }
    for (int i = 0; i < 20; ++i)
        for (int level = model.randomIndex(3); level >= 0; --level)
            container(model, {4 + i % 5 * 4.8, 12 + i / 5 * 3.2, level * 1.7});
    // The legs stand in the gaps between the stacks: columns are at 4, 8.8, 13.6, 18.4 and 23.2,
    // and 6.4 and 20.8 are midway between two of them.
    for (const double x : {6.4, 20.8}) gantryCrane(model, {x, 1.2}, {x, 24}, 8.5, orange);
}

void oilRig(Model& model) {
    shadowLot(model);
    const Rect deck{3, 3, 13, 13, 4};
    // Lowering by 4 brings the outline from the deck's height to the ground. The same 4 is the
    // length of the legs and the rise of the braces, so it has to follow the deck.
    const Points legs = outlineOf(deck.inset(1.5).raised(-4));
    for (int i = 0; i < 4; ++i) {
        cylinder(model, legs[i], 1, 4, yellow);
        // An inverted V from foot to foot, with its peak under the deck. The remainder joins the
        // last leg to the first.
        pipe(model, {legs[i], mix(legs[i], legs[(i + 1) % 4], 0.5) + up * 4, legs[(i + 1) % 4]}, 0.2, yellow);
    }
    box(model, deck.tall(0.8), red, concrete);
    railing(model, closed(outlineOf(deck.raised(0.8))), 0.6, yellow, 0.7);
    // 4.8 is the deck's height plus its thickness of 0.8. What follows is measured from the deck,
    // so the derrick's 12 ends 16.8 above the ground.
    const auto onDeck = model.at(up * 4.8);
    lattice(model, {7, 6.5}, {7, 6.5, 12}, 3.6, 0.9, white);
    helipad(model, terraceBlock(model, {3.5, 10.5, 0, 6, 5, 4.2}, {white, sash}).centre() + up * 0.3, 3);
    flare(model, {14.5, 4.5}, 8);
    tank(model, {13.5, 9}, 1.4, 2.4);
    container(model, {13, 14});
}

} // namespace

// The builders are local to this file and reachable just through these keys. No key is repeated
// here or in the two sister families.
void addHeavyIndustry(Family& family) {
    family.building("i14", cementWorks);
    family.building("i21", quarry);
    family.building("i22", coalMine);
    family.building("i23", paperMill);
    family.building("i25", steelMill);
    family.building("i26", chemicalPlant);
    family.building("i27", oilRefinery);
    family.building("i29", shipyard);
    family.building("i30", freightYard);
    family.building("i39", oilRig);
    family.building("i111", goldMine);
    family.building("i146", diamondMine);
}

} // namespace bm::baker
