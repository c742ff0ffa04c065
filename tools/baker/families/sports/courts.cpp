// Small grounds and sports halls.
#include "families/shared/pitches.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// The accent colours the trim, the tiles and the sign. The sign sits at the middle of the front
// edge, 0.3 below the top of the walls.
void clubhouse(Model& model, const Box& shape, const Material& accent, std::string_view emblemName) {
    hippedBlock(model, shape, {boarded(white), wide, accent}, accent.with(Pattern::RoofTiles));
    roofSign(model, shape.top().point(0.5, 1) - up * 0.3, 1.5, emblemName, accent);
}

void basketballCourt(Model& model) {
    lot(model, pavement);
    wireFence(model, threeSides(model), 1.6);
    const Rect court{1, 1.8, 8, 5.6};
    patch(model, court.inset(-0.4), blue.shaded(0.8));
    patch(model, court, 0xd8803c);
    chalkLine(model, closed(outlineOf(court)));
    chalkLine(model, {court.point(0.5, 0), court.point(0.5, 1)});
    for (const double end : {0, 1}) {
        // Turning the frame by 180 degrees at the far end lets one description serve both baskets,
        // with local x pointing into the court.
        const auto frame = model.at(court.point(end, 0.5), 180 * end);
        chalkLine(model, arc({}, 2.3, -90, 90));
        cylinder(model, {}, 0.07, 2.4, dark);
        box(model, {0.1, -0.6, 1.9, 0.06, 1.2, 0.85}, white);
        // The hoop spans 0.17 to 0.67 from the baseline, so it begins just clear of the board,
        // whose face is at 0.16.
        ring(model, {0.42, 0, 2.05}, 0.25, 0.04, red);
    }
    for (const Hex shirt : {0xf5be2a, 0x8a56c0}) players(model, court.inset(1), 2, shirt);
    for (const double x : {3, 7}) bench(model, {x, 8.8}, 180);
}

void outdoorGym(Model& model) {
    lot(model, mown);
    prism(model, roundedOutline({1, 1, 8, 8}, 2), 0.04, white, runningTrack);
    for (int bar = 0; bar < 3; ++bar)
        pipe(model, moved({{}, up * (2.2 - 0.35 * bar), {1.4, 0, 2.2 - 0.35 * bar}, {1.4}}, {2.3 + 1.5 * bar, 2.4}),
             0.06, yellow);
    for (const double y : {4.6, 5.3}) pipe(model, {{2, y}, {2, y, 1}, {4.5, y, 1}, {4.5, y}}, 0.06, blue);
    box(model, {6, 5.2, 0, 0.6, 1.8, 0.45}, dark);
    rod(model, {5.3, 5.4, 1}, {7.3, 5.4, 1}, 0.04, steel);
    for (const double x : {5.4, 7.0}) rod(model, {x, 5.4, 1}, {x + 0.2, 5.4, 1}, 0.35, black);
    players(model, {2, 6.3, 3.5, 2}, 3, 0x27a596);
    signPost(model, {8.6, 8.8}, 1.7, 1.2, "fitness_center", teal);
    tree(model, {8.6, 1.5}, 0.65);
}

void tennisClub(Model& model) {
    lot(model, pavement);
    wireFence(model, threeSides(model), 1.8);
    clubhouse(model, {1.2, 1, 0, 8, 3.2, 2.4}, green, "sports_tennis");
    for (const double x : {12, 15, 18}) parasol(model, {x, 2.8}, green);
    for (const double y : {6.2, 13.0}) {
        const Rect court{3.5, y, 13, 5.4};
        patch(model, {1.5, y - 0.6, 17, 6.6}, 0x4c9460);
        patch(model, court, y < 10 ? 0xc8683c : 0x3c78b8);
        chalkLine(model, closed(outlineOf(court)));
        // The inner rectangle and the lines below agree: 0.7 of a depth of 5.4 is 0.13, and 3 of a
        // length of 13 is 0.23. Resizing the court means working out these shares again.
        chalkLine(model, closed(outlineOf({6.5, y + 0.7, 7, 4})));
        for (const double across : {0.13, 0.87}) chalkLine(model, {court.point(0, across), court.point(1, across)});
        chalkLine(model, {court.point(0.23, 0.5), court.point(0.77, 0.5)});
        courtNet(model, court.point(0.5, 0), court.point(0.5, 1), 0, 0.75);
        for (const double x : {4, 14}) players(model, {x, y + 1, 2, 3}, 1, 0xffffff);
    }
}

void skatePark(Model& model) {
    lot(model, {0x9c9ca0, Pattern::Panels});
    stripe(model, bezier({0.6, 9.6}, {14, 7.5}, {10.2, 19.4}), 1.5, yellow);
    stripe(model, bezier({0.6, 10.6}, {12.6, 9}, {9.2, 19.4}), 0.5, pink);
    // Maps two shares to a point on the ramp. The fourth power keeps the middle nearly flat at 0.1
    // and lifts both ends to 2.9, the height of the platforms.
    const auto halfPipe = [](double along, double across) {
        return Vec3{2 + 12 * along, 1.5 + 6 * across, 0.1 + 2.8 * std::pow(2 * along - 1, 4)};
    };
    surface(model, 24, 1, halfPipe, {0xc89858, Pattern::Planks});
    person(model, halfPipe(0.17, 0.5));
    // Closes the ramp's side at y 7.5: multiplying height by `down` stretches the sheet from the
    // ground at 0 to the ramp's edge at 1.
    surface(
        model, 24, 1,
        [&](double along, double down) {
            return halfPipe(along, 1) * Vec3{1, 1, down};
        },
        purple);
    for (const double x : {1.0, 14.0}) {
        const Box platform{x, 1.5, 0, 1, 6, 2.9};
        box(model, platform, teal, decking);
        // The rail goes on the side away from the ramp, which is the left edge of the left
        // platform and the right edge of the right one.
        const double outer = x < 5 ? 0 : 1;
        railing(model, {platform.top().point(outer, 0), platform.top().point(outer, 1)}, 0.7, red);
        person(model, platform.top().centre());
        // The platform's side becomes the frame until the pass ends, so the railing and the
        // person, given in lot coordinates, come first.
        const auto side = onSide(model, platform);
        if (outer == 1) emblem(model, "bolt", {3, 0, 1.4}, 2.6, yellow);
    }
    taper(model, {3, 11, 0, 6, 6, 1}, 2, 2, orange, stone);
    lathe(model, {14.5, 14}, {{3.6, 0}, {3.4, 1.2}, {3, 1.2}, {2.5, 0.4}, {1.5, 0.1}, {0, 0.05}}, 0x3890c8);
    ring(model, {14.5, 14, 1.2}, 3.2, 0.2, white);
    person(model, {14, 13.5, 0.1});
    pipe(model, {{4, 18.5}, {4, 18.5, 0.6}, {9, 18.5, 0.6}, {9, 18.5}}, 0.07, red);
    crowd(model, {3, 8.3, 13, 2}, 5);
    // This person stands on the tapered block, whose centre is (6, 14) and whose top is at 1.
    person(model, {6, 14, 1});
    treeRow(model, {18, 1}, {18, 9}, 2);
    signPost(model, {1.6, 18.5}, 2, 1.5, "skateboarding", purple);
}

void lido(Model& model) {
    lot(model, poolDeck);
    clubhouse(model, {1.2, 1, 0, 10, 3.4, 2.5}, blue, "pool");
    const Rect water{3, 7, 14.5, 8.5};
    poolside(model, water);
    // Four lines of floats make five lanes. Dividing by 37 keeps the 36 floats off both ends, and
    // the colour changes after every third one.
    for (int lane = 1; lane < 5; ++lane)
        for (int i = 0; i < 36; ++i)
            ball(model, water.point((i + 1) / 37.0, lane / 5.0) + up * 0.08, 0.11, i / 3 % 2 ? red : white);
    for (int i = 0; i < 6; ++i) ball(model, model.randomPoint(water.inset(1).raised(0.1)), 0.19, brightPaint(model));
    box(model, {1.2, 10.5, 0, 0.8, 1.2, 3.4}, white);
    // The higher board is the shorter: at 1.6 it is 4.2 long and at 3.3 it is 3.35. Both pass x 3,
    // where the water starts.
    for (const double z : {1.6, 3.3}) box(model, {1.2, 10.6, z, 5 - z * 0.5, 1, 0.12}, teal);
    for (const double x : {13.5, 17.5}) palm(model, {x, 2.6});
    hedge(model, {0.5, 19, 19, 0.5});
    crowd(model, {3, 5.2, 14, 1}, 5);
}

void beachVolleyball(Model& model) {
    lot(model, sand);
    stripe(model, closed(outlineOf({1.5, 3, 7, 4.5})), 0.12, blue);
    // The posts stand 0.3 outside the court on both sides, and the net hangs between heights 1 and
    // 1.8.
    courtNet(model, {5, 2.7}, {5, 7.8}, 1, 1.8);
    players(model, {2, 3.5, 2.4, 3.5}, 2, 0xd8392c);
    players(model, {5.6, 3.5, 2.4, 3.5}, 2, 0x27a596);
    ball(model, {4.3, 5, 2.5}, 0.2, yellow);
    palm(model, {8.3, 1.5}, 0.9);
    parasol(model, {1.6, 8.6}, orange);
}

void miniGolf(Model& model) {
    lot(model, gravel);
    hedge(model, {0.3, 0.3, 0.5, 19.2});
    clubhouse(model, {1.5, 1, 0, 5, 3, 2.3}, red, "golf_course");
    for (const Points& hole : {bezier({9, 2.5}, {17, 1}, {17, 7}), bezier({3, 7}, {8, 10}, {13, 6.5}),
                               bezier({3, 11.5}, {2, 18}, {8, 17}), bezier({12, 17.5}, {18, 18}, {17, 11})}) {
        // The green is laid over a wider white strip, leaving a border of 0.2 on both sides. The
        // discs at the hole repeat this with radii 1.5 and 1.3.
        stripe(model, hole, 2.4, white);
        stripe(model, hole, 2, 0x3ca050);
        disc(model, hole.back(), 1.5, white);
        disc(model, hole.back(), 1.3, 0x3ca050);
        flagPole(model, hole.back(), 1.6, brightPaint(model));
        person(model, hole[1]);
    }
    disc(model, {12.5, 12.5}, 2, poolWater);
    turret(model, {8, 12.5}, 1, 2.6, white, red);
    // The two beams are mirror images that cross at (8, 2.6). They lie at y 13.8, in front of the
    // tower's wall at 13.5.
    for (const double lean : bothSides)
        beam(model, {8 - 1.4, 13.8, 2.6 - 1.4 * lean}, {8 + 1.4, 13.8, 2.6 + 1.4 * lean}, 0.06, 0.45, wood);
    for (const Vec3& spot : {Vec3{14, 4.5}, {6, 14.8}, {10, 18.6}}) bush(model, spot, 0.6, petals::rose);
}

void giantPinAndBall(Model& model) {
    // The profile narrows to 0.5 at height 5, and the red rings go around this neck.
    lathe(model, {15.2, 12.5},
          {{0.7, 0}, {1.2, 1.6}, {1.25, 2.6}, {0.8, 4}, {0.5, 5}, {0.7, 6.2}, {0.5, 6.9}, {0, 7.1}}, white);
    for (const double z : {4.5, 5.1}) ring(model, {15.2, 12.5, z}, 0.55, 0.12, red);
    ball(model, {12.6, 14.3, 1.1}, 1.1, {0x284090, Pattern::Metal, 1});
}

void bowlingAlley(Model& model) {
    retailLot(model);
    const Box hall{2, 2, 0, 11.5, 11, 3.6};
    vaultedBlock(model, hall, {cream, wide}, ribbed(teal), Axis::Y);
    addEntrance(model, hall, red, 4);
    addSign(model, hall, 3.2, 1.9, "star", red);
    giantPinAndBall(model);
}

void iceRink(Model& model) {
    lot(model, pavement);
    clubhouse(model, {2, 1, 0, 9, 3.2, 2.5}, navy, "ice_skating");
    const Rect ice{1.5, 6, 17, 11, 0.08};
    // The slab starts on the ground and is 0.07 high, while `ice` itself stays at 0.08, so lines
    // drawn on it lie just above the surface.
    prism(model, roundedOutline(ice.raised(-0.08), 3), 0.07, white, {0xd0e8f4, Pattern::Plain, 0.8});
    // The boards follow the rounded outline side by side, each as long as its side, so the corners
    // need no treatment of their own.
    onSides(model, roundedOutline(ice, 3), 0, [&](const Wall& side) {
        box(model, {0, 0, 0, side.length, 0.12, 0.6}, white, red);
    });
    for (const double along : {0.33, 0.5, 0.67})
        stripe(model, {ice.point(along, 0), ice.point(along, 1)}, 0.2, along == 0.5 ? red : blue);
    for (const Vec3& spot : outlineOf(ice.inset(3))) stripe(model, arc(spot, 1.3, 0, 360), 0.1, red);
    crowd(model, ice.inset(1.5), 13);
    for (const double x : {14.0, 17.5}) conifer(model, {x, 2.8}, 1, {0x3c7058, 0xe0f0f0});
    for (const double x : {4, 10, 16}) bench(model, {x, 18.5}, 180);
}

void climbingCentre(Model& model) {
    townLot(model);
    flatBlock(model, {2, 6, 0, 5, 7.5, 3}, {boarded(wood), wide, orange});
    for (int face = 0; face < 3; ++face) {
        // The three slabs touch along x, since each is 3 wide, and the middle one stands 1 further
        // forward. Both arrays need an entry for each face.
        const Box slab{7 + 3 * face, 3 + face % 2, 0, 3, 6, std::array{9.0, 13.0, 10.5}[face]};
        box(model, slab, panelled(std::array{orange, stone, teal}[face]));
        onWalls(model, slab, [&](const Wall& wall) {
            // The number of holds follows the wall's area: 3 by 9 gives 27. The margins keep them
            // off the edges, and their centres lie on the surface, so half of each stands out.
            for (int hold = 0; hold < wall.length * wall.height; ++hold)
                ball(model, {model.random(0.2, wall.length - 0.2), 0, model.random(0.4, wall.height - 0.3)}, 0.15,
                     brightPaint(model));
            person(model, {1.5, 0.25, model.random(2, 7)});
        });
    }
    patch(model, {7, 9, 9.5, 4.5}, blue);
    crowd(model, {8, 11, 7, 2}, 4);
}

} // namespace

void addCourts(Family& family) {
    family.building("g1", basketballCourt);
    family.building("g2", outdoorGym);
    family.building("g3", tennisClub);
    family.building("g4", skatePark);
    family.building("g6", lido);
    family.building("g7", beachVolleyball);
    family.building("g8", miniGolf);
    family.building("g9", bowlingAlley);
    family.building("g10", iceRink);
    family.building("g11", climbingCentre);
}

} // namespace bm::baker
