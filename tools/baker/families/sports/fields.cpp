// Large grounds in the open air.
#include "families/nature/ornaments.hpp"
#include "families/shared/pitches.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

/// A straight stand that faces +y from `front`.
void grandstand(Model& model, Vec3 front, double width, int rows, const Material& seats) {
    // The plan given to stands maps a distance from the pitch to the line a row follows. Outset
    // grows towards -y, so with the front at {7, 6} and a width of 16, an outset of 2 gives the
    // line from {7, 4} to {23, 4}. The height that comes back sets the posts and the roof below.
    const double top = stands(
        model,
        [&](double outset) {
            return Points{front - Vec3{0, outset}, front + Vec3{width, -outset}};
        },
        rows, seats);
    // Rows are taken as 0.7 deep, as in the stadiums, whose walls stand 0.05 behind that depth.
    // Five rows from y 6 put the posts at y 2.5.
    const Vec3 back = front - Vec3{0, rows * 0.7};
    for (const Vec3& post : spaced(back, back + Vec3{width}, width / 3)) cylinder(model, post, 0.1, top + 2, white);
    // The roof starts on top of the posts and rises 0.4 towards the pitch. It reaches forward 0.4
    // per row against a row depth of 0.7, so five rows 3.5 deep get 2 of cover and the front ones
    // stay open.
    beam(model, back + Vec3{width / 2, 0, top + 2}, back + Vec3{width / 2, rows * 0.4, top + 2.4}, width, 0.12,
         ribbed(seats));
}

// Headings come from the vector between each foot and the middle of the lot, so the lights face
// inwards for a lot of any size or margin.
void cornerFloodlights(Model& model, double margin, double height) {
    for (const Vec3& foot : outlineOf(lotArea(model, margin)))
        floodlight(model, foot, height, headingOf(middleOf(model) - foot));
}

void localPitch(Model& model) {
    lot(model, grass);
    footballPitch(model, {2.5, 8, 25, 17});
    // Five rows fill y 2.5 to 6, which leaves 2 free before the pitch starts at y 8. On the far
    // side the pitch ends at 25, the rail stands at 26.8 and the crowd begins at 27.4, behind it.
    grandstand(model, {7, 6}, 16, 5, blue);
    cornerFloodlights(model, 1.8, 7);
    railFence(model, {{3, 26.8}, {27, 26.8}});
    crowd(model, {4, 27.4, 22, 1.4}, 12);
}

void ridingSchool(Model& model) {
    lot(model, grass);
    const Box stable{2, 1.5, 0, 20, 5.5, 3};
    gabledBlock(model, stable, {boarded(wood), sash}, greenTiles);
    addGarageDoors(model, stable, 7, green, 1.8);
    steeple(model, {11, 3.2, 4.4, 1.6, 1.6, 2.4}, white, greenTiles, 1.2, Belfry::Clock);
    // The sand and the fence both use this rectangle with a corner radius of 3. Change the radius
    // in both places or the fence leaves the edge of the sand.
    const Rect school{2, 10.5, 26, 17};
    prism(model, roundedOutline(school, 3), 0.03, sand, sand);
    railFence(model, closed(roundedOutline(school, 3)));
    // Naming Vec3 in the first element lets the type of the list be deduced; the bare braces after
    // it then convert. The other lists of spots rely on the same rule.
    for (const Vec3& jump : {Vec3{8, 14}, {16, 21}, {22, 14}}) {
        for (const double y : {0, 3}) box(model, {jump.x - 0.15, jump.y + y, 0, 0.3, 0.3, 1.3}, white);
        // The bars span the 3 between the two posts: the one at 0.5 is blue, the one at 1.0 red.
        for (const double z : {0.5, 1.0}) rod(model, jump + up * z, jump + Vec3{0, 3, z}, 0.09, z < 1 ? blue : red);
    }
    for (const Vec3& spot : {Vec3{7, 22}, {13, 15}, {22, 23}, {18, 17}}) {
        beast(model, spot, model.pick({wood, timber, white}), 1.4, 0.6);
        // The rider shares the spot of the beast and is only lifted, so the two must be moved
        // together.
        person(model, spot + up * 0.95);
    }
    oak(model, {26, 4.5});
}

void baseballPark(Model& model) {
    lot(model, mown);
    const Vec3 home{8, 8};
    // A quarter circle from {21.5, 8} to {8, 21.5}; the point pushed next, just behind home,
    // closes it into a fan. The small lift keeps the gravel from lying in the same plane as the
    // lot.
    Points infield = arc(home + up * 0.004, 13.5, 0, 90);
    infield.push_back(home + Vec3{-1, -1, 0.004});
    polygon(model, infield, {0xc8905c, Pattern::Gravel});
    patch(model, {9, 9, 6, 6}, mown);
    disc(model, {12, 12}, 0.9, 0xc8905c);
    chalkLine(model, {{28.5, 8}, home, {8, 28.5}});
    // A base grows from its corner towards +x and +y, so the outline starts at 7.8 instead of 8.
    // The first base then covers 7.8 to 8.3 and lies over home.
    for (const Vec3& base : outlineOf({7.8, 7.8, 8, 8})) box(model, {base.x, base.y, 0, 0.5, 0.5, 0.08}, white);
    stands(
        model,
        [](double outset) {
            // Two straight wings joined by a cut corner behind home. The corner points slide by
            // half the outset, which moves the cut out by 1.5 / √2, about 1.06 per unit, so rows
            // stay nearly as deep there as on the wings. Seven rows end at an outset of 4.9, with
            // the wings at 1.1.
            return Points{
                {6 - outset, 24}, {6 - outset, 7 - outset / 2}, {7 - outset / 2, 6 - outset}, {24, 6 - outset}};
        },
        7, green);
    // The wall runs 5 degrees past both chalk lines. These are 20.5 long, so they stop 0.3 short
    // of it.
    lowWall(model, arc(home, 20.8, -5, 95), 1, green);
    players(model, {10, 10, 12, 12}, 9, 0xd8392c);
    for (const Vec3& foot : {Vec3{26.5, 2.5}, {2.5, 26.5}}) floodlight(model, foot, 9, headingOf(Vec3{15, 15} - foot));
    for (const Vec3& spot : arc(home, 24, 30, 60, 2)) anyTree(model, spot, 0.7);
}

void athleticsTrack(Model& model) {
    lot(model, grass);
    // The track is 24 deep, so a radius of 11.9 makes its ends almost half circles. Insets below
    // take the same amount off the radius, which keeps the curves concentric: the last lane line
    // is inset 4.3 with radius 7.6, the infield 4.5 with 7.4.
    const Rect track{1.5, 11, 37, 24};
    prism(model, roundedOutline(track, 11.9), 0.03, white, runningTrack);
    for (int lane = 0; lane < 5; ++lane)
        chalkLine(model, closed(roundedOutline(track.inset(0.3 + lane).raised(0.03), 11.6 - lane)));
    prism(model, roundedOutline(track.inset(4.5), 7.4), 0.06, white, mown);
    // Run-up and sand lie at 0.06, the top of the infield. The run-up ends at x 23, where the sand
    // begins, and both are centred on y 20.5.
    patch(model, {11, 20, 12, 1, 0.06}, runningTrack);
    patch(model, {23, 19.4, 5, 2.2, 0.06}, sand);
    box(model, {13, 24.5, 0, 3.5, 2.5, 0.6}, blue);
    // The runners' area, y 31 to 34.5 at height 0.03, lies on the track between the infield's edge
    // at 30.5 and the outer edge at 35.
    for (const Hex shirt : {0xf5be2a, 0x2678c4, 0x2f9a56}) players(model, {13, 31, 14, 3.5, 0.03}, 2, shirt);
    grandstand(model, {7, 9.5}, 26, 9, orange);
    cornerFloodlights(model, 2.5, 10);
    treeRow(model, {6, 37.6}, {34, 37.6}, 6, 0.6);
}

// Built round the origin with its length along x, so the caller must set a frame that places and
// turns it.
void goKart(Model& model) {
    box(model, {-0.7, -0.3, 0.1, 1.4, 0.6, 0.25}, brightPaint(model));
    for (const double x : {-0.45, 0.45}) axle(model, x, 0.42, 0.17);
    ball(model, {-0.1, 0, 0.6}, 0.24, white);
}

void goKartTrack(Model& model) {
    lot(model, grass);
    Points circuit;
    // The radius swings between 5.7 and 10.9 three times a turn, which gives three lobes. Both 0
    // and 360 are included, so the last of the 91 points repeats the first and closes the loop.
    for (int degrees = 0; degrees <= 360; degrees += 4)
        circuit.push_back(Vec3{15.5, 17} + polar(8.3 + 2.6 * std::cos(radians(3 * degrees - 60)), degrees));
    // Ninety pieces, an even number, so red and white still alternate where the loop closes. The
    // narrower asphalt laid 0.01 higher leaves 0.4 of them showing on either side as kerbs.
    for (std::size_t i = 1; i < circuit.size(); ++i)
        stripe(model, {circuit[i - 1], circuit[i]}, 3.9, i % 2 ? red : white);
    stripe(model, moved(circuit, up * 0.01), 3.1, asphalt);
    for (const int i : {3, 7, 24, 40, 44, 66, 80}) {
        // The frame is held, not read: it keeps the kart's placement in force until the loop body
        // ends. The heading needs the next point, so an index may be 89 at most.
        const auto frame = model.at(circuit[i], headingOf(circuit[i + 1] - circuit[i]));
        goKart(model);
    }
    for (const Vec3& spot : regularOutline({15.5, 17, 0.15}, 2.6, 18)) ring(model, spot, 0.28, 0.16, black);
    tree(model, {15.5, 17});
    const Box pits{1.5, 1, 0, 11, 3.5, 2.8};
    // The block is built while the arguments are evaluated, and what it returns tells the sign
    // where to stand.
    roofSign(model, terraceBlock(model, pits, {white, wide}, red).point(0.5, 0.8), 1.8, "sports_score", dark);
    addGarageDoors(model, pits, 4, red, 1.8);
    grandstand(model, {18, 4.2}, 10, 4, yellow);
    for (const Vec3& spot : {Vec3{2.5, 11}, {27, 27.5}, {18, 27.8}}) anyTree(model, spot, 0.8);
}

void golfCourse(Model& model) {
    lot(model, {0x5c9438, Pattern::Grass});
    for (const Points& fairway : {bezier({6, 14}, {3, 32}, {15, 34}), bezier({19, 6}, {35, 3}, {34, 16}),
                                  bezier({14, 16}, {28, 18}, {32, 32})}) {
        stripe(model, fairway, 5.5, {0x8cc04c, Pattern::Lawn});
        // Half the fairway's width as radius, which rounds off its square start.
        disc(model, fairway.front(), 2.75, {0x8cc04c, Pattern::Lawn});
        disc(model, fairway.back(), 3.8, 0xa0d058);
        flagPole(model, fairway.back(), 2.4, red);
        // The curve must have at least 13 points for these indices. The bunkers' radii are 1.9,
        // 1.4 and 1.9, and their centres lie about 3.3 from the middle line, outside the fairway's
        // half width of 2.75.
        for (const int i : {10, 11, 12}) disc(model, fairway[i] + Vec3{-2.4, 2.2}, 1.9 - 0.5 * (i % 2), sand);
        crowd(model, {fairway[1].x - 1, fairway[1].y - 1, 2, 2}, 2);
    }
    ornaments::pond(model, {20, 27.5}, 4, 4.6);
    treeRow(model, {1.8, 11}, {1.8, 33}, 6, 1.1);
    treeRow(model, {19, 1.6}, {34, 1.6}, 4, 1.1);
    const Box club{2, 2, 0, 11, 5.5, 4.3};
    hippedBlock(model, club, {boarded(white), shuttered(green), green}, greenTiles);
    addVeranda(model, club, greenTiles);
    car(model, {12, 11}, 30, CarShape::Convertible, white);
    for (const Vec3& spot :
         {Vec3{11, 22}, {22, 12}, {26, 13}, {37, 23}, {37, 37}, {23, 37}, {2.5, 36.5}, {37, 3}, {16, 2.5}})
        anyTree(model, spot, model.random(0.9, 1.3));
}

void waterPark(Model& model) {
    lot(model, poolDeck);
    poolside(model, {4, 14, 22, 11});
    // Posts, decks and roof are all centred on {5, 5}, and the roof starts at 12, where the posts
    // end. The slides begin just above the decks, so their heights depend on the deck heights in
    // the next line.
    for (const Vec3& corner : outlineOf({3, 3, 4, 4})) cylinder(model, corner, 0.2, 12, white);
    for (const double z : {3.3, 6.6, 9.9}) box(model, {2.8, 2.8, z, 4.4, 4.4, 0.2}, decking);
    pyramid(model, {2.4, 2.4, 12, 5.2, 5.2, 2}, ribbed(red));
    const auto flume = [&](Vec3 axis, double radius, double top, const Material& paint) {
        Points run{{6, 6, top}};
        // The coil sinks evenly over almost two and a half turns. In steps of 15 it ends at 1070
        // degrees, 10 short of three full circles, where it already heads nearly along +y; the
        // point pushed after the loop leads straight on into the pool.
        for (int degrees = 200; degrees <= 1080; degrees += 15)
            run.push_back(axis + polar(radius, degrees, mix(top, 1.5, (degrees - 200) / 880.0)));
        run.push_back({axis.x + radius, 16, 0.4});
        pipe(model, run, 0.55, paint);
        cylinder(model, axis, 0.3, top, white);
    };
    flume({12, 8}, 2.8, 10.4, yellow);
    flume({21, 7}, 3.4, 7.5, green);
    pipe(model, bezier({5, 7, 10.4}, {5.5, 10, 0}, {6, 17, 0.4}), 0.55, red);
    for (int i = 0; i < 10; ++i) ring(model, model.randomPoint({6, 17, 18, 7, 0.12}), 0.38, 0.16, brightPaint(model));
    disc(model, {17, 20, 0.08}, 1.7, sand);
    for (const Vec3& spot : {Vec3{17, 20}, {27.8, 3}, {28, 12}, {28, 27.5}, {2, 27.5}}) palm(model, spot, 1.1);
    crowd(model, {5, 27.5, 20, 1.5}, 8);
}

void skiJump(Model& model) {
    constexpr Material snow(0xd4e0f0, Pattern::Gravel);
    constexpr LeafColours snowyNeedles{0x2c6048, 0xd0e8e0};
    lot(model, snow);
    // Every edge of the hill comes down to 0, so it meets the flat lot without a step. It is 7
    // high along the middle where `along` is 0.15 to 0.35: hill(0.5, 0.25) is {13, 6.5, 7}. Marks,
    // flags and the trees beside them take their points from this function, so they follow the
    // slope when it changes.
    const auto hill = [](double across, double along) {
        return Vec3{3 + 20 * across, 1 + 22 * along,
                    7 * std::sin(pi * across) * smoothStep(1, 0.35, along) * smoothStep(0, 0.15, along)};
    };
    surface(model, 20, 24, hill, snow);
    for (const double along : {0.62, 0.72, 0.82}) {
        Points mark;
        for (int i = 0; i <= 8; ++i) mark.push_back(hill(mix(0.33, 0.67, i / 8.0), along));
        pipe(model, mark, 0.13, along < 0.8 ? blue : red);
    }
    for (const double across : {0.3, 0.7}) {
        for (int i = 0; i < 6; ++i) flagPole(model, hill(across, 0.5 + i * 0.08), 1.8, i % 2 ? red : blue);
        for (int i = 0; i < 4; ++i)
            conifer(model, hill(mix(0.5, across, model.random(1.5, 2.1)), 0.2 + i * 0.15), 0.8, snowyNeedles);
    }
    // The middle control point lies lower than the end, 8 against 8.3, so the run turns slightly
    // upwards at its lip.
    const Points inrun = bezier({13, 3, 19}, {13, 8, 8}, {13, 13, 8.3});
    for (std::size_t i = 1; i < inrun.size(); ++i) {
        beam(model, inrun[i - 1], inrun[i], 2.2, 0.3, white);
        for (const double x : {-1.2, 1.2}) beam(model, inrun[i - 1] + Vec3{x}, inrun[i] + Vec3{x}, 0.2, 0.9, red);
        // Multiplying by {1, 1} leaves z at 0, which gives the foot of the trestle straight below
        // the run.
        if (i % 5 == 0) lattice(model, inrun[i] * Vec3{1, 1}, inrun[i], 1.8, 1.6, steel);
    }
    // The tower is as high as the start of the run, 19, and centred on the same x; the cabin
    // stands on top of it.
    box(model, {11.8, 1, 0, 2.4, 2.2, 19}, concrete);
    officeBlock(model, {11, 0.8, 19, 4, 3, 2.1}, {.frame = red});
    // An area without width or depth pins the jumper to one point, at height 8 in the air over the
    // slope.
    players(model, {13, 16, 0, 0, 8}, 1, 0xee8a24);
    lowWall(model, arc({13, 22}, 5.5, -10, 190), 0.7, blue);
    for (const Vec3& spot : arc({13, 22}, 6.6, 0, 180, 22)) person(model, spot);
    for (const Vec3& spot : {Vec3{26, 4}, {27, 10}, {25, 15}, {2, 20}, {3, 26}})
        conifer(model, spot, 1.3, snowyNeedles);
    gabledBlock(model, {22.5, 21, 0, 5, 5, 2.5}, {boarded(wood), shuttered(red), red}, snow, Axis::Y);
}

} // namespace

// The builders place things at fixed coordinates, so a key must belong to a lot of the size its
// builder was laid out for: the crowd of localPitch reaches y 28.8, the track of athleticsTrack x
// 38.5.
void addFields(Family& family) {
    family.building("g5", localPitch);
    family.building("g12", ridingSchool);
    family.building("g13", baseballPark);
    family.building("g14", athleticsTrack);
    family.building("g15", goKartTrack);
    family.building("g16", golfCourse);
    family.building("g17", waterPark);
    family.building("g20", skiJump);
}

} // namespace bm::baker
