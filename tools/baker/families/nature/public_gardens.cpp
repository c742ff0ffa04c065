// Parks and gardens of several tiles.
#include "families/nature/ornaments.hpp"
#include "families/vehicles/boats.hpp"

#include <cctype>
#include <cstddef>
#include <iterator>

namespace bm::baker {
namespace {

using namespace paints;
using namespace ornaments;

// Each ring is open over 40 degrees, since its arc runs from gap + 20 to gap + 340. Blue opens
// around 20 degrees at radius 6.6, green around 135 at 5.15, so neighbouring openings do not line
// up.
void puzzleGarden(Model& model) {
    crossWalks(model, 7.8, paving);
    const Vec3 centre = middleOf(model);
    double radius = 6.6, gap = 20;
    for (const Material& colour : {blue, green, yellow, red}) {
        pipe(model, arc(centre + up * 0.35, radius, gap + 20, gap + 340, 40), 0.38, colour);
        // The ball sits about midway to the next ring, 0.72 being half of the 1.45 step, and its
        // height equals its radius so that it touches the ground.
        ball(model, centre + polar(radius - 0.72, gap + 130, 0.5), 0.5, chrome);
        radius -= 1.45;
        gap += 115;
    }
    ball(model, plinth(model, centre, 1.2, 1.2) + up * 0.9, 0.95, gold);
    around(model, centre, 4, 45, [&] { tree(model, {10.8, 0}, 0.9, Foliage::Lime); });
    crowd(model, {9, 17, 2, 2.5}, 3);
}

// The letter must be lower case; the side shows only in the material. A letter other than p, k, r
// or b gets the middle height of 1.5 and a round head.
void chessman(Model& model, Vec3 base, char piece, const Material& material) {
    const double height = piece == 'p' ? 0.95 : piece == 'k' ? 2.1 : 1.5;
    // Profile points are radius and height. The last three follow the piece's height, so a taller
    // piece grows in the neck and keeps the same foot.
    lathe(model, base, {{0.55, 0}, {0.55, 0.2}, {0.3, 0.4}, {0.17, height - 0.15}, {0.38, height - 0.05}, {0, height}},
          material);
    const Vec3 top = base + up * height;
    // The rook's crown replaces the rounded head, so it has to leave before the ellipsoid is
    // added.
    if (piece == 'r')
        return lathe(model, top, {{0.3, -0.1}, {0.45, 0.1}, {0.45, 0.5}, {0.3, 0.5}, {0.3, 0.2}, {0, 0.2}}, material,
                     8);
    ellipsoid(model, top + up * 0.25, {0.3, 0.3, piece == 'b' ? 0.5 : 0.3}, material);
    if (piece != 'k') return;
    // The arms of the cross at 0.9 clear the king's head, which ends at 0.25 + 0.3 = 0.55 above
    // the body.
    beam(model, top, top + up * 1.2, 0.15, 0.15, gold);
    beam(model, top + Vec3{-0.3, 0, 0.9}, top + Vec3{0.3, 0, 0.9}, 0.15, 0.15, gold);
}

void chessPark(Model& model) {
    // Eight rows of eight are joined without separators, so a row of another length would shift
    // every square after it. Upper case is the light side and a dot an empty square.
    constexpr std::string_view position = "r.b.k..r"
                                          "pp...ppp"
                                          "..p..b.."
                                          "...p...."
                                          "....P..."
                                          "..B..P.."
                                          "PP....PP"
                                          "R...K.BR";
    constexpr double square = 1.6;
    lot(model, mown);
    patch(model, {3.4, 3.4, 16.4, 16.4}, paving);
    box(model, {4.6, 4.6, 0, 13.6, 13.6, 0.15}, wood);
    for (int i = 0; i < std::ssize(position); ++i) {
        // The integer division happens before the scaling. For i = 13 the column is 5 and the row
        // 1, which puts the corner at 13, 6.6.
        const Box field{5 + i % 8 * square, 5 + i / 8 * square, 0, square, square, 0.2};
        // Adding the row flips the pattern on each line; i alone would give stripes, because a row
        // has an even number of squares. For i = 13 the sum is 14, so the square is stone.
        box(model, field, (i + i / 8) % 2 ? Material(0x5c7c68) : stone);
        if (position[i] == '.') continue;
        chessman(model, field.top().centre(), std::tolower(position[i]),
                 {std::isupper(position[i]) ? 0xfaf6ec : 0x2c2c38, Pattern::Plain, 0.7});
    }
    backTrees(model, 5);
    crowd(model, {5, 18.6, 12, 0.7}, 4);
}

void tent(Model& model, Vec3 at, double degrees, const Material& cloth) {
    // The frame lets the calls below use the tent's own coordinates, so it must stay in scope
    // until the last of them.
    const auto frame = model.at(at, degrees);
    extrude(model, {{-1.4, -1.6}, {1.4, -1.6}, {0, -1.6, 1.9}}, {0, 3.2}, cloth, cloth.shaded(1.2));
    // The cloth ends at y = 1.6. The doorway stands 0.02 in front of it, as two surfaces in one
    // plane would compete for the same pixels.
    triangle(model, {-0.55, 1.62}, {0.55, 1.62}, {0, 1.62, 1.55}, black);
    pipe(model, {{0, -2.8}, {0, -1.6, 1.95}, {0, 1.6, 1.95}, {0, 2.8}}, 0.03, white);
}

void campsite(Model& model) {
    lot(model, grass);
    stripe(model, bezier({12, 12}, {16, 14}, {15, 20}), 2.2, gravel);
    disc(model, {11.5, 11.5}, 3.2, gravel);
    for (const Vec3 spot : Points{{2, 2.4}, {6, 2}, {2, 7}, {11, 1.9}, {2.2, 17}, {17, 2.4}})
        growTree(model, model.pick({species::spruce, species::pine, species::fir}), spot, 1.25);
    // The turns aim the doorways, which are at the +y end, roughly at the fire at 11.5, 11.5. For
    // the green tent, -80 swings the doorway almost to +x.
    tent(model, {9, 6}, 0, orange);
    tent(model, {14.5, 6.4}, 20, blue);
    tent(model, {5.6, 10.4}, -80, green);
    tent(model, {6.6, 15.4}, -100, red);
    // Stones, flames, logs and the gravel disc each repeat the fire's centre, so they have to move
    // together.
    for (const Vec3& spot : regularOutline({11.5, 11.5}, 0.8, 9)) boulder(model, spot, 0.25);
    for (const Vec3& flame : regularOutline({11.5, 11.5}, 0.2, 5))
        cone(model, flame, 0.28, model.random(0.7, 1.3), {model.pick({0xff8a1c, 0xffc83c}), Pattern::Glow});
    // Each log lies across its radius, 2.1 from the fire, and the three come 120 degrees apart,
    // starting at 100.
    around(model, {11.5, 11.5}, 3, 100, [&] { pipe(model, {{2.1, -0.8, 0.2}, {2.1, 0.8, 0.2}}, 0.24, treeBark); });
    car(model, {15.2, 17.5}, 270, CarShape::Van, teal);
    picnicTable(model, {17.3, 11.5}, 90);
    crowd(model, {10, 13, 4, 2}, 3);
}

void villageGreen(Model& model) {
    lot(model, mown);
    stripe(model, bezier({0, 12}, {11, 12}, {12, 0}), 1.5, gravel);
    stripe(model, bezier({8.5, 9}, {10, 14}, {9, 20}), 1.5, gravel);
    growTree(model, species::oak, {4.8, 5}, 1.9);
    pond(model, {4.6, 16}, 2.8, 2.3);
    for (const Vec3 spot : Points{{4, 16}, {5.4, 15.6}}) duck(model, spot);
    const Vec3 maypole{14.6, 13.4};
    cylinder(model, maypole, 0.12, 5.5, white);
    bush(model, maypole + up * 5.2, 0.45, petals::rose);
    // The origin of each turn is the foot of the pole, so all eight ribbons start from one point
    // at 5.2 and end at radius 2.6, just short of the dancers at 2.8. The colour is picked anew
    // for each.
    around(model, maypole, 8, 0, [&] {
        rod(model, up * 5.2, {2.6, 0, 0.8}, 0.05, model.pick({red, yellow, blue, pink}));
        person(model, {2.8, 0});
    });
    growTree(model, species::apple, {16.6, 3.6}, 1.25);
    bench(model, {4, 10.4});
    lampPost(model, {11, 9});
    picketFence(model, threeSides(model));
}

void hedgeMaze(Model& model) {
    // Each # is a node of the hedge grid, not a block. The gaps in the right-hand column and the
    // last row are the ways in, and the open three by three room in the middle holds the pavilion.
    constexpr std::string_view plan[] = {"#############", "#...#.....#.#", "#.#.#.###.#.#", "#.#.....#...#",
                                         "#.#####.###.#", "#...#...#...#", "###.#...#.###", "#...#...#....",
                                         "#.#######.#.#", "#.#.....#.#.#", "#.#.###.#.#.#", "#.....#...#.#",
                                         "###.#########"};
    // Twelve steps of 1.5 plus one thickness make 18.7, so the maze runs from 0.65 to 19.35. The
    // middle of node x lies at 1 + 1.5 * x.
    constexpr double cell = 1.5, thickness = 0.7, margin = 0.65;
    lot(model, gravel);
    // Nodes past the right or lower edge count as empty, so the loops can ask for x + 1 and y + 1
    // freely. The row is checked before it is used as an index.
    const auto isHedge = [&](std::size_t x, std::size_t y) {
        return y < std::size(plan) && x < plan[y].size() && plan[y][x] == '#';
    };
    for (std::size_t y = 0; y < std::size(plan); ++y) {
        for (std::size_t x = 0; x < plan[y].size(); ++x) {
            if (!isHedge(x, y)) continue;
            // Looking only right and down draws each link once. A piece is one thickness longer
            // than the cell, so that it fills the node at its far end and corners close.
            if (isHedge(x + 1, y))
                hedge(model, {margin + x * cell, margin + y * cell, cell + thickness, thickness}, 1.1);
            // These pieces are slightly lower than the others, 1.08 against 1.1, so that their
            // tops do not coincide where they overlap.
            if (isHedge(x, y + 1))
                hedge(model, {margin + x * cell, margin + y * cell, thickness, cell + thickness}, 1.08);
        }
    }
    pavilion(model, middleOf(model), 1.2, redTiles);
    // The spots must fall on open nodes of the plan: 14.5, 13 is column 9, row 8.
    for (const Vec3 spot : Points{{5.5, 18.5}, {14.5, 13}, {2.5, 6}}) person(model, spot);
}

void grandFountain(Model& model) {
    pavedSquare(model);
    // From here to the end the origin is the middle of the square, which is why the crowd's
    // rectangle starts at a negative x.
    const auto frame = model.at(middleOf(model));
    for (const auto [radius, z] : {LathePoint{6.8, 0.5}, {3.8, 1.3}}) {
        lathe(model, {}, {{radius, 0}, {radius, z}, {radius - 0.4, z}, {radius - 0.4, 0}}, white, 64);
        // The water reaches 0.1 into the wall, whose inner face is at radius - 0.4, so no gap
        // shows at the edge.
        cylinder(model, {}, radius - 0.3, z - 0.12, poolWater);
    }
    // This profile starts at z = 1, so its widest rim is at 3.3, level with the water disc, and
    // its top at 5 carries the torch bearer.
    lathe(model, up, {{1, 0}, {0.5, 1.4}, {2.3, 2.3}, {0.4, 2.2}, {0.3, 3.4}, {1.2, 4}, {0, 4}}, white);
    disc(model, up * 3.3, 2.1, poolWater);
    torchBearer(model, up * 5, 1.2, gold);
    around(model, {}, 12, 0, [&] {
        ball(model, {6.6, 0, 0.7}, 0.3, gold);
        // The outer jets land in the inner basin at 1.2, just above its water at 1.3 - 0.12 =
        // 1.18. The second set spills from the bowl's rim into the same basin.
        waterJet(model, {6.4, 0, 0.7}, {3, 0, 1.2}, 1.7);
        waterJet(model, {2.2, 0.5, 3.3}, {2.9, 0.7, 1.2}, 0.7);
    });
    crowd(model, {-5, 7.4, 11, 1.5}, 7);
}

void toriiGate(Model& model, Vec3 at) {
    const auto frame = model.at(at);
    for (const double x : {-1.1, 1.1}) cylinder(model, {x, 0}, 0.16, 2.9, vermilion);
    beam(model, {-1.5, 0, 2.3}, {1.5, 0, 2.3}, 0.16, 0.2, vermilion);
    // The middle control point pulls the curve only halfway down: the lintel's middle is at 2.9,
    // exactly the height of the posts, while its ends stay at 3.15.
    const Points lintel = bezier({-1.9, 0, 3.15}, up * 2.65, {1.9, 0, 3.15}, 6);
    pipe(model, lintel, 0.14, vermilion);
    pipe(model, moved(lintel, up * 0.17), 0.13, dark);
}

/// One storey of a temple, under a roof whose corners sweep upwards.
void templeStorey(Model& model, Vec3 base, double side) {
    const Box walls = squareAbout(base, side).tall(2.4);
    box(model, walls, cream);
    pilasters(model, walls, side / 3, vermilion, 0.26);
    onWalls(model, walls, [&](const Wall& wall) { pane(model, {wall.length / 2, 0.2, side / 4, 1.5}, dark); });
    // A negative inset widens the outline, so the railing runs 0.35 outside the walls.
    railing(model, closed(outlineOf(walls.base().inset(-0.35))), 0.55, vermilion);
    // One side of the roof, with along running from corner to corner and rise from eave to top.
    // Scaling y by reach keeps both edges on the diagonals, so the four turned sides meet. The
    // eave is at 2 and the top at 3.4; the fourth power lifts the corners by 0.5 at the eave and
    // leaves the middle nearly flat.
    const auto slope = [side](double along, double rise) {
        const double reach = mix(side / 2 + 1.3, side * 0.2, rise), across = 2 * along - 1;
        return Vec3{reach, reach * across,
                    2 + 1.4 * rise * (0.5 + 0.5 * rise) + 0.5 * std::pow(across, 4) * (1 - rise)};
    };
    around(model, base, 4, 0, [&] {
        surface(model, 12, 6, slope, greenTiles);
        // Each turn draws only the ridge at along = 0; the next side supplies the other one.
        pipe(model, {slope(0, 0), slope(0, 0.3), slope(0, 0.65), slope(0, 1)}, 0.09, gold);
    });
    // The cap closes the square hole left by the four sides, whose top edge has a half width of
    // side * 0.2.
    pyramid(model, squareAbout(base + up * 3.4, side * 0.4).tall(0.5), greenTiles);
}

void japaneseGarden(Model& model) {
    lot(model, grass);
    // The path, bridge, temple and gate share the axis x = 11. The bridge is 7 long against a pond
    // about 5.8 across, so it rests on both banks.
    stripe(model, {{11, 20}, {11, 4}}, 1.4, gravel);
    pond(model, {10.5, 11}, 7, 2.9);
    footbridge(model, {11, 11}, 90, 7, vermilion);
    templeStorey(model, {11, 3.8}, 3.2);
    toriiGate(model, {11, 17.8});
    lilyPads(model, {5, 10, 3, 2.5}, 8);
    for (int i = 0; i < 5; ++i) ellipsoid(model, model.randomPoint({13, 10, 3, 2}), {0.3, 0.1, 0.09}, orange);
    growTree(model, species::cherry, {3.6, 4.6}, 1.5);
    growTree(model, species::pine, {17, 4}, 1.15);
    growTree(model, species::redMaple, {3, 16.5}, 0.95);
    for (const Vec3 spot : Points{{8.4, 16}, {14, 16}}) stoneLantern(model, spot);
    for (const Vec3 spot : Points{{16.5, 17}, {17.8, 15.6}, {6.2, 18}}) bush(model, spot, 0.8, petals::pink);
}

void pagoda(Model& model) {
    lot(model, mown);
    patch(model, {8.3, 12, 2.4, 8}, paving);
    box(model, {4.5, 4.5, 0, 10, 10, 0.8}, oldStone, pavement);
    stairs(model, {8, 14.5, 0, 3, 1.4, 0.8}, 4, stone);
    // Storeys are 3 apart but each roof rises to 3.4, so the walls above stand in the roof below
    // and hide its cap. The sides shrink from 6.4 to 3.
    for (int i = 0; i < 5; ++i) templeStorey(model, {9.5, 9.5, 0.8 + i * 3}, 6.4 - i * 0.85);
    // The top roof ends at 0.8 + 12 + 3.4 = 16.2 and its cap at 16.7, so the spire starts inside
    // the cap.
    cone(model, {9.5, 9.5, 16.4}, 0.15, 3.2, gold);
    for (int i = 0; i < 4; ++i) ring(model, {9.5, 9.5, 17.1 + i * 0.45}, 0.45 - i * 0.08, 0.07, gold);
    for (const Vec3 spot : Points{{2.6, 16.8}, {17, 3}, {17, 16.6}}) growTree(model, species::cherry, spot, 1.1);
    for (const double x : {7.2, 11.8}) stoneLantern(model, {x, 17.5});
    crowd(model, {8.5, 16.5, 2, 3}, 3);
}

void cityPark(Model& model) {
    crossWalks(model, 4);
    backTrees(model, 4, 1.25);
    fountain(model, middleOf(model), 2.3);
    pavilion(model, {15.2, 5.6}, 1.4, greenTiles);
    pond(model, {5.6, 15.4}, 2.3, 2.6);
    duck(model, {5.6, 15.6});
    roundBed(model, {15.4, 15.4}, 1.9, petals::yellow, petals::rose);
    growTree(model, species::cherry, {5.6, 5.6}, 1.3);
    hedge(model, {11.5, 18.8, 7.9, 0.6});
    hedge(model, {18.8, 11.5, 0.6, 7.3});
    around(model, middleOf(model), 4, 45, [&] {
        bench(model, {3.6, 0}, 90);
        lampPost(model, {4.4, 1.6});
        // The 45 here adds to the turn of the frame, so people stand along the axes, while benches
        // and lamps stay near the diagonals.
        person(model, polar(model.random(4, 9), 45));
    });
}

void boatingLake(Model& model) {
    lot(model, grass);
    stripe(model, closed(roundedOutline({3.6, 3.6, 25, 25}, 8)), 1.4, gravel);
    pond(model, {16.2, 16.2}, 10, 9.8);
    backTrees(model, 7, 1.25);
    // The island is laid over the pond, and the boats' fixed spots keep clear of its 2.2 radius.
    dome(model, {19, 13}, 2.2, 0.5, grass);
    willow(model, {19, 13, 0.3}, 1.1);
    const Box boathouse{6, 5.5, 0, 5, 4, 2.6};
    box(model, boathouse, white.with(Pattern::Siding));
    windowGrid(model, boathouse, {.style = {.shutters = blue}});
    gableRoof(model, boathouse.top(), {});
    box(model, {6, 9.5, 0, 6.5, 2, 0.3}, decking);
    box(model, {10.8, 11.5, 0, 1.4, 4, 0.3}, decking);
    for (const Vec3 spot : Points{{13.4, 14}, {11, 19.5}, {16, 21.5}, {21.5, 19.5}, {16.5, 17.5}})
        rowingBoat(model, spot, model.random(0, 360), model.pick({red, yellow, blue, green}));
    for (int i = 0; i < 4; ++i) duck(model, model.randomPoint({17, 22, 3, 2}));
    crowd(model, {12, 28.2, 9, 0.8}, 5);
    // The last value lifts these people to 0.3, the top of the landing stage.
    crowd(model, {7, 10, 5, 1, 0.3}, 3);
    bush(model, {28.2, 28.2}, 0.9, petals::pink);
}

void palaceGarden(Model& model) {
    crossWalks(model, 5);
    const Vec3 centre = middleOf(model);
    // One quarter is laid out in positive coordinates and turned four times. The place nearest the
    // centre has no bed, which leaves room for the statue and the fountain.
    around(model, centre, 4, 0, [&] {
        patch(model, {1.2, 1.2, 12.4, 12.4}, gravel);
        for (const Rect& bed : {Rect{7.8, 2, 5, 5}, Rect{2, 7.8, 5, 5}, Rect{7.8, 7.8, 5, 5}}) {
            patch(model, bed, mown);
            // Each hedge stops 0.4 short of one corner, where the next turned piece fills in, so
            // the four close a 5 by 5 square without overlapping.
            around(model, bed.centre(), 4, 0, [&] { hedge(model, {-2.5, 2.1, 4.6, 0.4}, 0.45); });
            // Comparing exactly is fine because both values come from the same literal. It picks
            // the bed on the diagonal; the other two differ by which side of it they lie on.
            if (bed.x == bed.y)
                roundBed(model, bed.centre(), 1.7, petals::yellow, 0xe8443a);
            else
                flowerBed(model, bed.inset(1.1), bed.x > bed.y ? petals::violet : petals::pink);
        }
        for (const Vec3 spot : Points{{1.7, 13.9}, {13.9, 1.7}, {13.8, 13.8}})
            growTree(model, species::cypress, spot, 0.65);
        torchBearer(model, plinth(model, {5.4, 5.4}, 0.9, 1), 0.9, white);
        person(model, {model.random(5, 13), 0.3});
    });
    fountain(model, centre, 3.9);
}

void centralPark(Model& model) {
    lot(model, mown);
    const Points loop = closed(roundedOutline({4.5, 4.5, 31.5, 31.5}, 9));
    stripe(model, loop, 1.8, gravel);
    stripe(model, bezier({18, 0}, {14, 22}, {21, 40}), 1.8, gravel);
    stripe(model, bezier({17.5, 25}, {28, 20}, {40, 22}), 1.8, gravel);
    disc(model, {18, 26}, 4.4, paving);
    pond(model, {18.5, 13}, 11, 4.2);
    // The bridge follows the first curved path, which crosses y = 13 near x = 16.6 heading about
    // 92 degrees. Changing that curve means moving the bridge.
    footbridge(model, {16.8, 13}, 92, 10, white);
    rowingBoat(model, {23, 13.5}, 20, red);
    rowingBoat(model, {11.5, 12.6}, 150, yellow);
    fountain(model, {18, 26}, 2.8);
    pavilion(model, {28.5, 28}, 2.2, greenTiles);
    roundBed(model, {24, 32}, 1.6, petals::yellow, petals::rose);
    obelisk(model, {9, 27}, 5);
    backTrees(model, 10, 1.35);
    for (const Vec3 spot : Points{{8, 20.5},
                                  {11.5, 21},
                                  {12, 32},
                                  {32.5, 17.5},
                                  {32, 9.5},
                                  {25, 19},
                                  {6, 37.5},
                                  {37, 6},
                                  {37.3, 34},
                                  {33.5, 37.6},
                                  {12, 38}})
        anyTree(model, spot, model.random(1.05, 1.4));
    // People stand on the points of the path itself, so they follow it when its outline changes.
    for (std::size_t i = 0; i < loop.size(); i += 2) person(model, loop[i]);
    for (const Vec3& spot : regularOutline({18, 26}, 4.3, 5, 20)) lampPost(model, spot);
    for (const double x : {25, 30}) bench(model, {x, 23.6}, 180);
    crowd(model, {20, 22, 3, 7}, 6);
}

} // namespace

// The builders use fixed coordinates, up to 20 in the small gardens but up to 40 in centralPark,
// so a key must belong to a plot of the size its builder expects.
void addPublicGardens(Family& family) {
    family.building("d0", puzzleGarden);
    family.building("d00", chessPark);
    family.building("d31", campsite);
    family.building("d32", villageGreen);
    family.building("d33", hedgeMaze);
    family.building("d36", grandFountain);
    family.building("d37", japaneseGarden);
    family.building("d38", cityPark);
    family.building("d43", pagoda);
    family.building("d44", boatingLake);
    family.building("d45", palaceGarden);
    family.building("d47", centralPark);
}

} // namespace bm::baker
