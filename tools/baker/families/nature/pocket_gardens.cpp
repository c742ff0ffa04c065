// Gardens and fields of one tile.
#include "families/nature/ornaments.hpp"
#include "families/shared/furnishings.hpp"

#include <cstddef>
#include <iterator>

namespace bm::baker {
namespace {

using namespace paints;
using namespace ornaments;

// The beds are given relative to the centre, and the four quarter turns carry one rectangle into
// every quarter between the walks. Its nearest corner is 2.97 from the centre, just outside the
// round place of 2.7.
void flowerGarden(Model& model) {
    crossWalks(model, 2.7);
    roundBed(model, middle, 1.9, petals::yellow, 0xe8443a);
    around(model, middle, 4, 0, [&] { flowerBed(model, {2.1, 2.1, 2.3, 2.3}); });
    person(model, {5, 8.6});
}

void benchCorner(Model& model) {
    lot(model, mown);
    stripe(model, bezier({0, 7}, {7, 7}, {10, 5.5}), 1.7, gravel);
    // Reaches y 6.6, past the path's upper edge at about 6.15, so the bench area and the path join
    // without a strip of lawn.
    patch(model, {2.2, 4.2, 5.6, 2.4}, gravel);
    growTree(model, species::maple, {2.6, 2.4}, 1.25);
    hedge(model, {4.2, 2.9, 4.2, 0.6});
    for (const double x : {3.6, 6.4}) bench(model, {x, 4.9});
    lampPost(model, {5, 4.5});
    wheelieBin(model, {8, 4.6});
    flowerBed(model, {2, 8.3, 5, 1});
    person(model, {6.5, 6.7});
}

void hedgeGarden(Model& model) {
    crossWalks(model, 1.5);
    // One quarter is described relative to the centre and repeated by turning. The two tall hedges
    // meet at (3.8, 3.8) to form the outer corner, while the low ones stop short of each other and
    // leave an opening towards the middle.
    around(model, middle, 4, 0, [&] {
        hedge(model, {1, 3.8, 3.4, 0.6}, 0.8);
        hedge(model, {3.8, 1, 0.6, 2.8}, 0.8);
        hedge(model, {1, 1.9, 0.5, 1.9}, 0.5);
        hedge(model, {1.9, 1, 1.9, 0.5}, 0.5);
        flowers(model, {1.9, 1.9, 1.6, 1.6}, petals::cream);
    });
    lathe(model, middle, {{0.5, 0}, {0.2, 0.3}, {0.2, 0.7}, {0.6, 1.2}}, white);
    // Set 0.1 below the urn's rim at 1.2, so that the bush grows out of it.
    bush(model, middle + up * 1.1, 0.5, petals::rose);
}

// The tower's front edge is at y 3.5 and its middle at x 2.65, which is where the chute begins.
// Moving the box means moving the chute as well.
void slideTower(Model& model) {
    const Box tower{1.8, 1.8, 0, 1.7, 1.7, 2.8};
    for (const Vec3& post : outlineOf(tower.base())) cylinder(model, post, 0.1, 2.8, wood);
    box(model, tower.base().raised(1.4).tall(0.45), green);
    pyramid(model, tower.top().inset(-0.3).tall(1.1), red);
    // The low control point makes the slide steep at first and nearly level at its end.
    const Points chute = bezier({2.65, 3.5, 1.6}, {2.65, 5.2, 0.1}, {2.65, 6.6, 0.15}, 6);
    for (std::size_t i = 1; i < chute.size(); ++i) beam(model, chute[i - 1], chute[i], 0.8, 0.1, yellow);
    for (const double x : {-0.42, 0.42}) pipe(model, moved(chute, {x, 0, 0.1}), 0.08, orange);
}

void merryGoRound(Model& model, Vec3 centre) {
    stripedCanvas(model, centre, {{1.1, 0}, {1.1, 0.25}, {0, 0.3}}, blue, 8);
    // The four rails bend inwards and meet above the centre at 0.8.
    around(model, centre, 4, 0, [&] { pipe(model, {{0.9, 0, 0.3}, {0.9, 0, 0.8}, up * 0.8}, 0.04, red); });
}

// The plank's midpoint is (4.2, 8.2, 0.475), just under the cone's tip at 0.5, so it appears to
// balance there. Changing one end of the plank moves that point.
void seesaw(Model& model) {
    beam(model, {3, 8.2, 0.15}, {5.4, 8.2, 0.8}, 0.35, 0.08, red);
    cone(model, {4.2, 8.2}, 0.3, 0.5, blue);
}

void playground(Model& model) {
    lot(model, mown);
    // Raised by 0.02 so that the sand does not coincide with the lawn.
    polygon(model, roundedOutline(lotArea(model, 0.8).raised(0.02), 2), sand);
    slideTower(model);
    swingSet(model, {6.6, 2.8});
    merryGoRound(model, {7.3, 6.8});
    seesaw(model);
    for (const Vec3 spot : Points{{4.4, 5}, {5.4, 6.4}, {8.4, 4.8}}) {
        // Holds place and scale for one child, which is why the person is built at the origin.
        const auto child = model.at(spot, 0, 0.75);
        person(model, {});
    }
}

void picnicArea(Model& model) {
    lot(model, grass);
    growTree(model, species::oak, {2.6, 3}, 1.15);
    for (const Vec3 spot : Points{{7, 3}, {3, 7.4}}) {
        disc(model, spot, 1.6, gravel);
        picnicTable(model, spot, spot.x > spot.y ? 90 : 0);
    }
    // Lays a cloth of five by five squares, with i % 5 as column and i / 5 as row. Colouring by
    // the parity of i gives a chequerboard only because five is odd: squares 2 and 7 are
    // neighbours in a column and differ. An even width would give stripes.
    for (int i = 0; i < 25; ++i)
        patch(model, {6.2 + i % 5 * 0.42, 6.4 + i / 5 * 0.42, 0.42, 0.42}, i % 2 ? white : red);
    box(model, {6.9, 7, 0, 0.6, 0.4, 0.35}, wood);
    crowd(model, {4.8, 5, 4, 1}, 3);
    bush(model, {9, 1.1}, 0.6, petals::yellow);
}

void fountainSquare(Model& model) {
    pavedSquare(model);
    fountain(model, middle, 2.9);
    crowd(model, {4, 8.4, 3, 0.8}, 2);
}

void pavedPlaza(Model& model) {
    pavedSquare(model);
    // Each kite spreads about 22.2 degrees to either side of its axis, so eight of them at steps
    // of 45 nearly touch without overlapping. The lift of 0.02 keeps them clear of the paving.
    around(model, middle + up * 0.02, 8, 0, [&] {
        polygon(model, {{0, 0}, {1.1, -0.45}, {3.2, 0}, {1.1, 0.45}}, {0x7c8898, Pattern::Paving});
    });
    // Covers the points where the kites meet.
    cylinder(model, middle, 1.15, 0.04, {0xb87c5c, Pattern::Paving});
    bench(model, {5, 0.8});
    bench(model, {0.8, 5}, -90);
    crowd(model, {3, 3, 5, 5}, 3);
}

void duckPond(Model& model) {
    lot(model, grass);
    // The bank can wander out to 1.13 * (3.4 + 0.35), about 4.24, which puts its far edge at x
    // 9.64, still on the lot of 10. Larger radii could cross the border.
    pond(model, {5.4, 5.5}, 3.4, 3.1);
    willow(model, {2, 2}, 0.95);
    lilyPads(model, {3, 6, 1.6, 1.4}, 5);
    for (const Vec3 spot : Points{{5.4, 4.6}, {6.6, 5.2}, {5.8, 6.8}, {7.2, 6.4}}) duck(model, spot);
    wildFlowers(model, {1.3, 8.6}, 0.8, petals::yellow);
    bush(model, {8.8, 1.3}, 0.65);
}

void gazebo(Model& model) {
    crossWalks(model, 3.1);
    pavilion(model, middle, 1.9, greenTiles);
    // Starting at 45 degrees puts the bushes in the quarters, clear of the walks.
    around(model, middle, 4, 45, [&] { bush(model, {4.8, 0}, 0.8, petals::pink); });
}

void roseGarden(Model& model) {
    crossWalks(model, 1.4, paving);
    around(model, middle, 4, 0, [&] {
        patch(model, {1.2, 1.2, 3.2, 3.2}, soil);
        // Picked inside the lambda but outside the loop, so a bed has one colour while the beds
        // may differ.
        const Hex bloom = model.pick({0xe02838, petals::rose, 0xffb0c8});
        for (const Vec3& spot : outlineOf({2, 2, 1.6, 1.6})) bush(model, spot, 0.65, bloom);
    });
    for (const double y : {4.4, 5.6}) {
        // The hoop peaks at 2.5, halfway between its ends at 1.4 and the control point at 3.6. Its
        // ends rest on the posts of 1.4.
        const Points hoop = bezier({4.1, y, 1.4}, {5, y, 3.6}, {5.9, y, 1.4}, 6);
        pipe(model, hoop, 0.06, white);
        for (const double x : {4.1, 5.9}) cylinder(model, {x, y}, 0.08, 1.4, white);
        for (const Vec3& spot : hoop) bush(model, spot, 0.28, 0xe02838);
    }
}

void wishingWell(Model& model) {
    crossWalks(model, 2.6, pavement);
    // From here on coordinates are relative to the middle of the lot: the birch at (-3.2, -3.2)
    // stands at (1.8, 1.8), and the last ring of flowers turns about the frame's origin.
    const auto frame = model.at(middle);
    // The profile goes up the outside and down the inside, leaving a hollow of radius 1 for the
    // water, whose level is 0.3 below the rim. The posts stand on the middle of the wall, at 1.15.
    lathe(model, {}, {{1.3, 0}, {1.3, 1}, {1, 1}, {1, 0}}, oldStone);
    cylinder(model, {}, 1, 0.7, pondWater);
    for (const double x : {-1.15, 1.15}) beam(model, {x, 0, 1}, {x, 0, 2.9}, 0.18, 0.18, wood);
    rod(model, {-1.5, 0, 2.2}, {1.5, 0, 2.2}, 0.1, wood);
    rod(model, up * 2.2, up * 1.5, 0.03, dark);
    cylinder(model, up * 1.2, 0.22, 0.35, steel);
    gableRoof(model, {-1.2, -0.7, 2.4, 1.4, 2.9}, {.gable = wood, .height = 0.9});
    growTree(model, species::birch, {-3.2, -3.2}, 1.1);
    around(model, {}, 4, 45, [&] {
        wildFlowers(model, {4.4, 0}, 1.1, model.pick({petals::yellow, petals::lavender}));
    });
}

void topiaryGarden(Model& model) {
    crossWalks(model, 2);
    const auto clippedBall = [&](Vec3 centre, double radius) {
        leafClump(model, centre, radius, centre, coloursOf(Foliage::Deep), 0.07);
    };
    for (const Vec3 base : Points{{2, 2}, {8, 2}, {2, 8}}) {
        cylinder(model, base, 0.09, 2.4, treeBark);
        // Balls get smaller and closer going up: heights 0.8, 1.87 and 2.78 with radii 0.75, 0.57
        // and 0.39. They overlap slightly, and the trunk of 2.4 ends inside the top one.
        for (int i = 0; i < 3; ++i) clippedBall(base + up * (0.8 + i * 1.15 - i * i * 0.08), 0.75 - i * 0.18);
    }
    clippedBall({8, 8, 0.5}, 0.65);
    around(model, middle, 4, 0, [&] {
        hedge(model, {1.1, 4.1, 3.4, 0.4}, 0.4);
        hedge(model, {4.1, 1.1, 0.4, 3}, 0.4);
    });
    cylinder(model, middle, 1.4, 0.2, white);
    // Opened last, because its turn and its scale of 1.9 would apply to whatever was built after
    // it.
    const auto frame = model.at(middle + up * 0.2, 125, 1.9);
    quadruped(model, clipped, clipped);
}

void dogPark(Model& model) {
    lot(model, grass);
    // Closing the outline adds the side from the last corner back to the first.
    picketFence(model, closed(outlineOf(lotArea(model, 0.5))));
    stripe(model, closed(ellipseOutline({5.4, 5.4}, 2.8, 2.6)), 1, sand);
    tree(model, {2, 2}, 1.05, Foliage::Lime);
    const Box kennel{6.8, 1.1, 0, 1.4, 1.5, 1};
    box(model, kennel, red);
    gableRoof(model, kennel.top(), {slate, red, 0.6, Axis::Y, 0.15});
    onWalls(model, kennel, [&](const Wall& wall) {
        // Coordinates here belong to the wall; 0.7 is half the kennel's width of 1.4.
        if (wall.isFront()) archway(model, {0.7, 0, 0.6, 0.5}, black);
    });
    beam(model, {1.4, 6.5}, {2.6, 6.5, 0.9}, 0.8, 0.08, yellow);
    beam(model, {2.6, 6.5, 0.9}, {3.8, 6.5}, 0.8, 0.08, blue);
    pipe(model, {{7.6, 6.2}, {7.6, 6.2, 0.7}, {8.8, 6.2, 0.7}, {8.8, 6.2}}, 0.06, red);
    // The first entry names its type so that the braced ones after it can be converted to the same
    // pair.
    for (const auto& [spot, coat] :
         {std::pair{Vec3{5, 7.8}, 0xc88c40}, {{6.2, 4.6}, 0xf4f0e6}, {{7.4, 7.4}, 0x3c2c24}}) {
        const auto frame = model.at(spot, model.pick({130, -40}), 0.62);
        quadruped(model, coat, 0x54351f);
    }
    crowd(model, {4, 3.5, 1.5, 2}, 2);
}

void sundial(Model& model) {
    crossWalks(model, 3.6);
    // At 5 from the centre on the diagonals, the beds with their kerbs begin at 4, outside the
    // round place of 3.6.
    around(model, middle, 4, 45, [&] { roundBed(model, {5, 0}, 0.85, petals::violet, petals::cream); });
    const auto frame = model.at(middle);
    cylinder(model, {}, 2.9, 0.2, stone);
    cylinder(model, {}, 2.6, 0.45, white);
    ring(model, up * 0.45, 2.45, 0.07, gold);
    around(model, {}, 12, 0, [&] { box(model, {1.7, -0.07, 0.45, 0.55, 0.14, 0.04}, navy); });
    // The outline lies at y -0.08 and is pushed out by 0.16, which centres the blade on the dial.
    // Its foot is at 0.45, the top of the white disc.
    extrude(model, {{1.4, -0.08, 0.45}, {-1.3, -0.08, 2.7}, {-0.6, -0.08, 0.45}}, {0, 0.16}, gold, bronze);
}

void zenGarden(Model& model) {
    // Static, so the lambda can read the positions without capturing them and they outlive this
    // call. The same positions place the moss and boulders, which keeps the raked circles centred
    // on them.
    static constexpr Vec3 stones[] = {{3.6, 6.6}, {6.9, 4.4}};
    lot(model, model.paint([](Vec3 point) {
        const double toStone = std::min(length(point - stones[0]), length(point - stones[1]));
        // Within 2.2 of the nearer stone the wave follows the distance and draws circles;
        // elsewhere it follows y and draws straight lines. A factor of 13 puts the furrows about
        // 0.48 apart, with brightness from 0.77 to 1.03.
        return Paint{rgb(0xd8d0bc) * (0.9 + 0.13 * std::sin(13 * (toStone < 2.2 ? toStone : point.y)))};
    }));
    rim(model, lotArea(model, 0.2).tall(0.2), 0.3, wood);
    for (const Vec3& spot : stones) {
        dome(model, spot, 1.1, 0.25, clipped);
        boulder(model, spot, 0.85);
        boulder(model, spot + Vec3{0.7, 0.5}, 0.45);
    }
    dome(model, {2, 2}, 1.4, 0.3, clipped);
    growTree(model, species::redMaple, {2, 2}, 0.9);
    stoneLantern(model, {8.3, 8});
}

void servingHatch(Model& model, Vec3 corner) {
    const auto frame = model.at(corner);
    pane(model, {1.6, 1.05, 2.4, 0.85}, dark);
    box(model, {0.3, 0, 0.95, 2.6, 0.35, 0.08}, white);
    awning(model, {1.6, 1.95, 2.8, 0.7}, red);
    sign(model, {1.6, 2.5, 1.2, 1}, "lunch_dining", red);
}

void foodTruck(Model& model) {
    lot(model, paving);
    lawn(model, {0.5, 0.5, 9, 1.8});
    treeRow(model, {0.5, 1.4}, {9, 1.4}, 2);
    {
        // The inner block ends this frame, so that its scale of 1.3 does not reach the hatch and
        // the parasols.
        const auto frame = model.at({4.6, 3.8}, 0, 1.3);
        truck(model, {}, 0, teal, yellow);
    }

    // Placed in lot coordinates, 0.92 in front of the truck's centre line, so it has to be
    // adjusted whenever the truck is moved or rescaled.
    servingHatch(model, {2.2, 4.72});
    parasol(model, {7.8, 7}, red);
    parasol(model, {5, 8.4}, teal);
    crowd(model, {1.8, 5.8, 2, 2}, 3);
}

void bandstand(Model& model) {
    pavedSquare(model);
    cylinder(model, {4.6, 4.6}, 3, 0.5, brick);
    pavilion(model, {4.6, 4.6, 0.5}, 2.4, redTiles);
    // The height of 0.95 is the brick base of 0.5 plus the pavilion's own floor of 0.45; with
    // another base the players would float or sink.
    for (const Vec3& spot : arc({4.6, 4.6, 0.95}, 1.7, 0, 110, 3)) {
        person(model, spot);
        tube(model, spot + up * 0.8, spot + Vec3{0.4, 0.4, 1}, 0.04, 0.2, gold);
    }
    bench(model, {5.5, 8.8}, 180);
    bench(model, {8.8, 5.5}, 90);
}

/// Calls `plant` with each spot of `rows` rows, and with the number of its row.
void field(Model& model, int rows, int perRow, const std::function<void(Vec3, int)>& plant) {
    lot(model, soil);
    int row = 0;
    // Row starts are spread along y at x 0.5, and every row then runs 9 along x, because Vec3{9}
    // sets x alone.
    for (const Vec3& start : spaced({0.5, 0.5}, {0.5, 9.5}, rows)) {
        for (const Vec3& spot : spaced(start, start + Vec3{9}, perRow)) plant(spot, row);
        ++row;
    }
}

void tulipField(Model& model) {
    static constexpr Hex blooms[] = {0xe82c2c, 0xffd028, petals::pink, petals::cream, 0x9450d0, 0xf4842c};
    // Taking the number of rows from the array keeps blooms[row] in range, so adding a colour adds
    // a row. Six rows of 110 spots with three stems each make 1980 stems, of which about 60
    // percent carry a flower.
    field(model, std::size(blooms), 110, [&](Vec3 spot, int row) {
        for (const double y : {-0.35, 0.0, 0.35}) {
            const Vec3 root = spot + Vec3{0, y + model.random(-0.15, 0.15)};
            const double height = model.random(0.4, 0.58);
            tube(model, root, root + up * height, 0.09, 0.02, 0x4c9838, 3);
            if (model.chance(0.6)) ellipsoid(model, root + up * height, {0.08, 0.08, 0.11}, blooms[row]);
        }
    });
}

void lavenderField(Model& model) {
    // Clumps of radius 0.55 stand at most 0.75 apart and so merge into unbroken rows.
    field(model, 5, 13, [&](Vec3 spot, int) {
        leafClump(model, spot + up * 0.15, 0.55, spot, {0x4c4890, 0xa888ec}, 0.08);
        grassTuft(model, spot, 0.9, 0x9c74e4, 0x7c9868);
    });
}

void sunflowerField(Model& model) {
    field(model, 7, 9, [&](Vec3 spot, int) {
        const Vec3 head = spot + Vec3{model.random(-0.2, 0.2), 0, model.random(1.2, 1.7)};
        rod(model, spot, head, 0.04, 0x4c9030);
        leafClump(model, spot + up * 0.5, 0.4, spot, coloursOf(Foliage::Green));
        // Stem and leaves are built before this, upright in lot coordinates. The head is turned
        // first and then tipped within the turned frame, so swapping the two would change where it
        // looks; both frames must last until the petals and the disc are built.
        const auto turned = model.at(head, model.random(-45, -10));
        const auto tipped = model.rolled({}, -50);
        // Petals reach from 0.10 to 0.38, and the dome of 0.15 hides their inner ends.
        around(model, up * 0.05, 10, 0, [&] { ellipsoid(model, {0.24}, {0.14, 0.07, 0.02}, 0xffc81c); });
        dome(model, up * 0.05, 0.15, 0.07, 0x5c3818);
    });
}

void snowyLot(Model& model) {
    lot(model, {0xe8eef6, Pattern::Gravel});
    for (const Vec3 drift : Points{{2, 8}, {8.2, 7.6}, {7.8, 2}}) dome(model, drift, 1.2, 0.3, 0xeef2f8);
}

void snowman(Model& model) {
    snowyLot(model);
    for (const Vec3 spot : Points{{1.6, 4.4}, {5.4, 1.6}}) conifer(model, spot, 0.9, {0x2a6450, 0xe8f4f8});
    const auto frame = model.at({5.6, 5.8}, 60);
    // Naming LathePoint once gives the list its type; it serves here as a pair of radius and
    // height. The balls overlap: the lowest ends at 2.25 and the next begins at 1.55.
    for (const auto [radius, z] : {LathePoint{1.25, 1}, {0.95, 2.5}, {0.7, 3.75}})
        ball(model, up * z, radius, 0xf8f8fc);
    cylinder(model, up * 4.25, 0.72, 0.08, black);
    cylinder(model, up * 4.25, 0.46, 0.8, black);
    cylinder(model, up * 4.33, 0.48, 0.18, red);
    ring(model, up * 3.2, 0.6, 0.17, red);
    beam(model, {0.6, 0.35, 3.2}, {0.85, 0.6, 2.3}, 0.3, 0.1, red);
    tube(model, {0.6, 0, 3.75}, {1.4, 0, 3.75}, 0.14, 0, orange);
    // These points lie on the surfaces of the balls, so a change of radius or height there must be
    // followed here. For example, at z 1.5 the lowest ball has a radius of about 1.15.
    for (const Vec3 coal :
         Points{{0.6, -0.25, 3.98}, {0.6, 0.25, 3.98}, {0.92, 0, 2.75}, {0.94, 0, 2.3}, {1.15, 0, 1.5}})
        ball(model, coal, 0.1, black);
    for (const double side : bothSides)
        pipe(model, {{0, side * 0.8, 2.7}, {0, side * 1.7, 3.1}, {0, side * 1.9, 3.6}}, 0.06, treeBark);
}

void festiveTree(Model& model) {
    snowyLot(model);
    const auto frame = model.at({4.8, 5.2});
    conifer(model, {}, 1.9);
    for (int i = 0; i < 260; ++i) {
        // Winds about five turns up the tree: from the first light to the last, the radius shrinks
        // from 2.6 to 0.32 and the height grows from 1.6 to 8.59. These numbers are fitted to the
        // conifer's scale of 1.9.
        const Vec3 spot = polar(2.6 - i * 0.0088, i * 7, 1.6 + i * 0.027);
        ball(model, spot, 0.07, lamplight);
        // Every sixth light gets a bauble, 44 in total; red is listed twice to make it twice as
        // likely.
        if (i % 6 == 0) ball(model, spot - up * 0.45, 0.2, model.pick({red, gold, red, blue}));
    }
    for (const Vec3& spot : arc({}, 3.1, -20, 130, 5)) {
        const Box parcel = squareAbout(spot, model.random(0.6, 0.9)).tall(0.6);
        box(model, parcel, model.pick({red, blue, purple, green}));
        // The ribbon stands out 0.02 at front and back and 0.03 on top, otherwise it would vanish
        // inside the parcel.
        box(model, {spot.x - 0.07, parcel.y - 0.02, 0, 0.14, parcel.depth + 0.04, 0.63}, yellow);
    }
    const auto turned = model.at(up * 9.9, -45);
    emblem(model, "star", {}, 1.6, gold, 0.15);
}

} // namespace

// Each id is tied to its builder by hand. The numbers have gaps, d10 being followed by d12, so an
// id cannot be derived from a position in this list.
void addPocketGardens(Family& family) {
    family.building("d1", flowerGarden);
    family.building("d2", benchCorner);
    family.building("d3", hedgeGarden);
    family.building("d4", playground);
    family.building("d5", picnicArea);
    family.building("d6", fountainSquare);
    family.building("d7", pavedPlaza);
    family.building("d8", duckPond);
    family.building("d9", gazebo);
    family.building("d10", roseGarden);
    family.building("d12", wishingWell);
    family.building("d14", topiaryGarden);
    family.building("d15", dogPark);
    family.building("d17", sundial);
    family.building("d18", zenGarden);
    family.building("d20", foodTruck);
    family.building("d21", bandstand);
    family.building("d22", tulipField);
    family.building("d23", lavenderField);
    family.building("d24", sunflowerField);
    family.building("d29", snowman);
    family.building("d30", festiveTree);
}

} // namespace bm::baker
