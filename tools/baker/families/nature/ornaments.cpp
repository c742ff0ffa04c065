/*
 * Furnishes parks and squares by composing primitives such as boxes, lathes and pipes on a Model.
 * Some functions lay the ground of a whole lot and so come first; the others set one object on
 * what is already there. Objects that can be turned or scaled open a local frame and hold it in a
 * named variable, and the coordinates after it are relative to that frame until the scope ends.
 * Variation is drawn from the model itself, so adding or reordering a random call changes what
 * later calls draw.
 */
#include "families/nature/ornaments.hpp"

#include <cstddef>

namespace bm::baker::ornaments {

using namespace paints;

// The frame must be a named local: it has to last while build runs and end before the next turn. A
// count of 4 starting at 45 gives headings of 45, 135, 225 and 315; a count of 0 builds nothing.
void around(Model& model, Vec3 centre, int count, double startDegrees, const std::function<void()>& build) {
    for (int i = 0; i < count; ++i) {
        const auto frame = model.at(centre, startDegrees + 360.0 * i / count);
        build();
    }
}

void crossWalks(Model& model, double placeRadius, const Material& walk) {
    lot(model, mown);
    // With one tile and an extent of 10, the walks are 1.5 wide and start at 4.25, which centres
    // them on 5.
    const double width = 1 + 0.5 * model.tiles(), side = (model.extent() - width) / 2;
    patch(model, {side, 0, width, model.extent()}, walk);
    patch(model, {0, side, model.extent(), width}, walk);
    disc(model, middleOf(model), placeRadius, walk);
}

void pavedSquare(Model& model, const Material& inlay) {
    lot(model, paving);
    const double radius = model.extent() * 0.4;
    disc(model, middleOf(model), radius, {0xb87c5c, Pattern::Paving});
    // Covers all but the outer 0.45 of the disc below, and that remainder is the visible ring.
    disc(model, middleOf(model), radius - 0.45, inlay);
    const bool hasRoomForTrees = model.tiles() > 1;
    for (const Vec3& corner : outlineOf(lotArea(model, hasRoomForTrees ? 2.1 : 1.1))) {
        if (hasRoomForTrees) {
            roundBed(model, corner, 1.4, petals::yellow, petals::rose);
            // Leaves the front corner without a tree. At an extent of 20 the corner sums are 4.2,
            // 20, 20 and 35.8, and only the last exceeds the limit of 30.
            if (corner.x + corner.y < model.extent() * 1.5) tree(model, corner, 0.95, Foliage::Lime);
            continue;
        }
        cylinder(model, corner, 0.65, 0.3, white);
        bush(model, corner + up * 0.25, 0.55, petals::rose);
    }
    lampPost(model, {0.7, model.extent() * 0.72});
    lampPost(model, {model.extent() * 0.72, 0.7});
}

void backTrees(Model& model, int perSide, double size) {
    for (const Vec3& spot : spaced({1.7, 0}, {1.7, model.extent() - 0.6}, perSide)) anyTree(model, spot, size);
    // Starts at 3.5 with one tree fewer, because the first row already fills the shared back
    // corner.
    for (const Vec3& spot : spaced({3.5, 1.7}, {model.extent() - 0.6, 1.7}, perSide - 1)) anyTree(model, spot, size);
}

void roundBed(Model& model, Vec3 centre, double radius, Hex inner, Hex outer) {
    lathe(model, centre, {{radius + 0.15, 0}, {radius + 0.15, 0.22}, {radius, 0.22}, {radius, 0}}, white);
    dome(model, centre, radius, 0.35, 0x3f6e26);
    // The number of heads follows the area, which keeps the density equal at different sizes:
    // radius 1.9 gives 3.61 * 190 = 685.9, hence 686 heads.
    for (int i = 0; i < radius * radius * 190; ++i) {
        // The square root spreads heads evenly over the disc; a plain random reach would crowd
        // them at the centre.
        const double reach = std::sqrt(model.random());
        const Material head = i % 5 == 0 ? 0x58a030 : reach < 0.68 ? inner : outer;
        // Heads sink from 0.5 in the middle to 0.25 at the edge, following the mound. Taking 0.1
        // off the radius keeps balls of 0.09 inside the kerb.
        ball(model, centre + polar(reach * (radius - 0.1), model.random(0, 360), 0.5 - 0.25 * reach * reach), 0.09,
             head.shaded(model.random(0.75, 1.1)));
    }
}

void pond(Model& model, Vec3 centre, double radiusX, double radiusY) {
    // Drawn once, outside the lambda, so that the outlines share one shape and nest. A new phase
    // per outline would let the water cross the sand.
    const double phase = model.random(0, 2 * pi);
    const auto bank = [&](double margin) {
        Points outline;
        for (int degrees = 0; degrees < 360; degrees += 6) {
            // The factor stays between 0.87 and 1.13. The frequencies 3 and 5 are whole numbers,
            // so the bank closes on itself at 360 degrees.
            const double wander =
                1 + 0.09 * std::sin(3 * radians(degrees) + phase) + 0.04 * std::sin(5 * radians(degrees));
            outline.push_back(centre + polar(wander, degrees) * Vec3{radiusX + margin, radiusY + margin});
        }
        return outline;
    };
    // The three layers rise by 0.005 each, so their surfaces do not coincide and the narrower one
    // shows on top.
    polygon(model, moved(bank(0.35), up * 0.02), sand);
    polygon(model, moved(bank(0), up * 0.025), {0x5cbcc4, Pattern::Water});
    polygon(model, moved(bank(-0.45), up * 0.03), pondWater);
    // These 60 spots lie on the sand strip, between margins 0 and 0.35. About ten become boulders;
    // reeds are limited to the back half, where x + y is below that of the centre, which keeps the
    // front open.
    for (const Vec3& spot : bank(0.15)) {
        if (model.chance(0.16))
            boulder(model, spot, model.random(0.22, 0.45));
        else if (spot.x + spot.y < centre.x + centre.y && model.chance(0.2))
            grassTuft(model, spot, 1, 0x6c4024);
    }
}

void lilyPads(Model& model, const Rect& area, int count) {
    for (int i = 0; i < count; ++i) {
        const Vec3 spot = model.randomPoint(area);
        cylinder(model, spot, model.random(0.18, 0.3), 0.04, 0x5ca838);
        if (i % 2 == 0) ball(model, spot + up * 0.1, 0.1, 0xffb0d0);
    }
}

void duck(Model& model, Vec3 at) {
    const auto frame = model.at(at, model.random(0, 360));
    // The body reaches 0.06 below the given point, so the duck sits in the water and not on it.
    ellipsoid(model, up * 0.1, {0.3, 0.18, 0.16}, white);
    ball(model, {0.22, 0, 0.33}, 0.11, model.pick({white, green}));
    tube(model, {0.28, 0, 0.32}, {0.46, 0, 0.3}, 0.06, 0.02, orange);
}

void waterJet(Model& model, Vec3 from, Vec3 to, double rise) {
    // A quadratic curve rises only half as far as its control point, hence twice the rise. Higher
    // jets get more drops: a rise of 1 asks for 19.
    for (const Vec3& drop : bezier(from, mix(from, to, 0.5) + up * (2 * rise), to, 10 + 9 * rise))
        ellipsoid(model, drop, {0.1, 0.1, 0.17}, spray);
    ellipsoid(model, to, {0.4, 0.4, 0.22}, spray);
}

void footbridge(Model& model, Vec3 centre, double degrees, double span, const Material& material) {
    const auto frame = model.at(centre, degrees);
    // The hump is half the control height: a span of 4 puts the control at 1.2 and the crown at
    // 0.6.
    const Points deck = bezier({-span / 2}, up * (span * 0.3), {span / 2}, 8);
    for (std::size_t i = 1; i < deck.size(); ++i) beam(model, deck[i - 1], deck[i], 1.5, 0.18, decking);
    for (const double y : {-0.75, 0.75}) {
        pipe(model, moved(deck, {0, y, 0}), 0.12, material);
        pipe(model, moved(deck, {0, y, 0.7}), 0.07, material);
        for (const Vec3& foot : moved(deck, {0, y})) cylinder(model, foot, 0.06, 0.8, material);
    }
}

void pavilion(Model& model, Vec3 base, double radius, const Material& roof) {
    const auto frame = model.at(base);
    prism(model, regularOutline({}, radius + 0.55, 8), 0.18, stone, stone);
    prism(model, regularOutline({}, radius + 0.2, 8), 0.45, white, decking);
    const Points posts = regularOutline(up * 0.45, radius, 8);
    for (const Vec3& post : posts) column(model, post, 0.09, 2.4);
    // Seven steps of 45 degrees leave the side between 45 and 90 degrees open as the way in, on
    // the side that faces the viewer.
    railing(model, arc(up * 0.45, radius, 90, 405, 7), 0.6, white);
    // Starts 0.1 below the post tops at 2.85, so no gap shows.
    prism(model, regularOutline(up * 2.75, radius + 0.15, 8), 0.25, white, white);
    const double peak = 3 + radius * 0.75;
    // The middle point lies below the straight line from eaves to peak, which makes the roof sweep
    // inwards. For radius 1.9 the peak is 4.425 and the middle point 3.64, where a straight slope
    // would have about 3.97.
    lathe(model, {}, {{radius + 0.4, 2.95}, {radius * 0.5, mix(3, peak, 0.45)}, {0.35, peak}}, roof, 8);
    cylinder(model, up * (peak - 0.1), 0.3, 0.45, white);
    cone(model, up * (peak + 0.35), 0.5, 0.55, roof);
    ball(model, up * (peak + 0.95), 0.14, gold);
}

void picnicTable(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    box(model, {-0.9, -0.35, 0.58, 1.8, 0.7, 0.08}, decking);
    for (const double side : bothSides) {
        box(model, {-0.9, side * 0.7 - 0.14, 0.3, 1.8, 0.28, 0.07}, wood);
        for (const double x : {-0.65, 0.65}) beam(model, {x, side * 0.75}, {x, side * 0.15, 0.58}, 0.08, 0.08, wood);
    }
    cylinder(model, {0.3, 0, 0.66}, 0.15, 0.12, red);
}

// The stripe count is also the number of flat sides, and it should be even, or two white stripes
// meet where the circle closes. List the profile from the foot upwards: the corners then run
// counterclockwise seen from outside. A point of radius 0 narrows its panels to triangles.
void stripedCanvas(Model& model, Vec3 base, const std::vector<LathePoint>& profile, const Material& colour,
                   int stripes) {
    for (int i = 0; i < stripes; ++i) {
        const auto at = [&](LathePoint point, int seam) {
            return base + polar(point.radius, 360.0 * seam / stripes, point.z);
        };
        for (std::size_t row = 1; row < profile.size(); ++row)
            quad(model,
                 {at(profile[row - 1], i), at(profile[row - 1], i + 1), at(profile[row], i + 1), at(profile[row], i)},
                 i % 2 ? colour : white);
    }
}

void stoneLantern(Model& model, Vec3 base) {
    lathe(model, base, {{0.35, 0}, {0.14, 0.2}, {0.14, 0.7}, {0.36, 0.85}, {0, 0.85}}, stone, 6);
    box(model, squareAbout(base + up * 0.85, 0.32).tall(0.3), lamplight);
    lathe(model, base, {{0.52, 1.15}, {0.12, 1.4}, {0, 1.65}}, grey, 6);
}

Vec3 plinth(Model& model, Vec3 base, double side, double height) {
    box(model, squareAbout(base, side * 1.55).tall(0.18), stone);
    box(model, squareAbout(base, side * 1.25).tall(0.4), stone);
    const Box block = squareAbout(base, side).tall(height - 0.1);
    box(model, block, marble);
    // The cap sinks 0.1 into the block and ends exactly at height, where the returned point lies.
    // For height 1.2 the block ends at 1.1 and the cap spans 1.0 to 1.2.
    box(model, block.top().inset(-0.14).raised(-0.1).tall(0.2), white);
    onWalls(model, block, [&](const Wall& wall) {
        pane(model, {wall.length / 2, height * 0.45, side * 0.45, height * 0.25}, gold);
    });
    return base + up * height;
}

// The height is that of the shaft alone: 8 gives a total of 1.2 + 8 + 0.96 = 10.16. Taper and tip
// share the inset of 0.18 sides so that their edges meet.
void obelisk(Model& model, Vec3 base, double height) {
    const double side = height * 0.15;
    const Box shaft = squareAbout(plinth(model, base, side * 1.4, 1.2), side).tall(height);
    taper(model, shaft, side * 0.18, side * 0.18, sandstone, sandstone);
    pyramid(model, shaft.top().inset(side * 0.18).tall(side * 0.8), gold);
}

void globe(Model& model, Vec3 centre, double radius) {
    const Material oceans = model.paint(
        [=](Vec3 point) {
            const Vec3 on = (point - centre) * (1 / radius);
            // Flattens the sphere to two coordinates before sampling; moving along (1, 1, 0.83)
            // changes neither, so the land pattern runs straight through the ball.
            const double across = on.x - on.y, down = (on.x + on.y) * 0.5 - on.z * 1.2;
            const double land = noise(across * 1.5 + 4, down * 1.5 + 9) * 0.72 + noise(across * 5, down * 5) * 0.28;
            return Paint{rgb(land > 0.52 ? 0x78b448 : 0x2880cc)};
        },
        0.5);
    ball(model, centre, radius, oceans);
    for (const double tilt : {-24, 58}) {
        const auto frame = model.pitched(centre, tilt);
        ring(model, {}, radius * 1.16, radius * 0.035, gold);
    }
    // The centre must be 1.5 radii above the ground for the stand to rest on it. The stand's top,
    // 0.9 radii below the centre, is hidden inside the ball.
    const Vec3 foot = centre - up * (radius * 1.5);
    lathe(model, foot, {{radius * 0.55, 0}, {radius * 0.14, radius * 0.25}, {radius * 0.35, radius * 0.6}}, gold);
}

void knotSculpture(Model& model, Vec3 base, double size, const Material& material) {
    const auto frame = model.at(base, -35, size);
    cylinder(model, {}, 1.2, 0.45, white);
    Points trefoil;
    // Includes 360 so that the last point meets the first and closes the knot. The swing in y
    // keeps strands apart where they cross, and the lowest loop dips into the base.
    for (int degrees = 0; degrees <= 360; degrees += 4) {
        const double turn = radians(degrees);
        trefoil.push_back({0.6 * (std::sin(turn) + 2 * std::sin(2 * turn)), 0.6 * std::sin(3 * turn),
                           2.35 + 0.6 * (std::cos(turn) - 2 * std::cos(2 * turn))});
    }
    pipe(model, trefoil, 0.24, material);
    ball(model, up * 2.35, 0.32, chrome);
}

void torchBearer(Model& model, Vec3 base, double size, const Material& material) {
    const auto frame = model.at(base, towardsViewer, size);
    surface(
        model, 72, 10,
        [](double turn, double rise) {
            // Eleven whole waves make the robe join at its seam. The folds are deepest at the hem,
            // with factor 1.1, and fade to 0.1 at the top.
            const double folds = 0.028 * std::sin(2 * pi * (11 * turn + rise)) * (1.1 - rise);
            return polar(mix(0.37, 0.17, rise) + folds, 360 * turn, 1.2 * rise) * Vec3{0.85, 1, 1};
        },
        material);
    ellipsoid(model, up * 1.35, {0.18, 0.24, 0.33}, material);
    pipe(model, {{0, -0.22, 1.55}, {0, 0.22, 1.55}}, 0.09, material);
    pipe(model, {{0.05, -0.2, 1.58}, {0.17, 0, 1.33}, {0.05, 0.2, 1.08}}, 0.05, material.shaded(0.8));
    cylinder(model, up * 1.6, 0.06, 0.15, material);
    ellipsoid(model, up * 1.83, {0.125, 0.115, 0.15}, material);
    ball(model, {0.125, 0, 1.82}, 0.025, material);
    for (const Vec3& leaf : regularOutline(up * 1.91, 0.125, 12)) ball(model, leaf, 0.035, gold);
    pipe(model, {{0, 0.24, 1.55}, {0.04, 0.42, 1.82}, {0.08, 0.44, 2.15}}, 0.06, material);
    lathe(model, {0.08, 0.44, 2.05}, {{0.03, 0}, {0.04, 0.22}, {0.13, 0.32}, {0, 0.32}}, material);
    lathe(model, {0.08, 0.44, 2.36}, {{0.05, 0}, {0.1, 0.1}, {0.06, 0.2}, {0, 0.34}}, gold);
    pipe(model, {{0, -0.24, 1.55}, {0.02, -0.38, 1.25}, {0.18, -0.36, 1.05}}, 0.06, material);
    ellipsoid(model, {0.22, -0.38, 0.85}, {0.05, 0.25, 0.36}, material);
    ball(model, {0.26, -0.38, 0.85}, 0.07, gold);
}

// Opens no frame of its own, so the caller sets place, heading and scale first.
void quadruped(Model& model, const Material& coat, const Material& mane) {
    pipe(model, {{-0.38, 0, 0.8}, {0.35, 0, 0.82}}, 0.22, coat);
    for (const double y : {-0.12, 0.12})
        pipe(model, {{-0.38, y, 0.75}, {-0.52, y, 0.38}, {-0.45 + y, y, 0}}, 0.065, coat);
    pipe(model, {{0.38, -0.12, 0.75}, {0.4, -0.12, 0}}, 0.06, coat);
    pipe(model, {{0.38, 0.12, 0.75}, {0.72, 0.12, 0.6}, {0.66, 0.12, 0.3}}, 0.06, coat);
    tube(model, {0.38, 0, 0.85}, {0.62, 0, 1.35}, 0.19, 0.1, coat);
    pipe(model, {{0.62, 0, 1.36}, {0.87, 0, 1.2}}, 0.095, coat);
    for (const double y : {-0.06, 0.06}) cone(model, {0.58, y, 1.42}, 0.04, 0.14, mane);
    pipe(model, {{0.25, 0, 1.02}, {0.52, 0, 1.4}}, 0.055, mane);
    pipe(model, bezier({-0.55, 0, 0.92}, {-0.85, 0, 0.98}, {-0.82, 0, 0.45}, 4), 0.055, mane);
}

} // namespace bm::baker::ornaments
