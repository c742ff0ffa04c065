// Things that go round: the windmill, the carousel and the circus.
#include "families/nature/ornaments.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace ornaments;

void windmill(Model& model) {
    lot(model, grass);
    stripe(model, {{8.5, 9}, {8.5, 20}}, 1.6, gravel);
    picketFence(model, threeSides(model));
    for (int row = 0; row < 4; ++row) flowers(model, {11, 13 + row * 1.6, 7.8, 1}, row % 2 ? 0xffd028 : 0xe82c2c);
    tree(model, {17, 4}, 1.1);
    for (const Vec3 spot : Points{{3, 16}, {5, 17.4}}) heap(model, spot, 1, 1.4, {0xdcb850, Pattern::Gravel});
    // From here on points are measured from the mill's axis, so {} is its foot. The frames nest:
    // `turned` and `upright` below are each set within the one before.
    const auto frame = model.at({8.5, 8.5});
    lathe(model, {}, {{3.2, 0}, {3, 2.8}}, brick);
    cylinder(model, up * 2.8, 3.9, 0.15, decking);
    // The deck's top is 2.8 + 0.15 = 2.95, so the railing must move with the deck; its radius
    // keeps it 0.1 inside the rim.
    railing(model, closed(regularOutline(up * 2.95, 3.8, 16)), 0.6, white);
    lathe(model, {}, {{2.8, 2.8}, {1.8, 9}}, white.with(Pattern::Siding), 8);
    dome(model, up * 9, 2.1, 2, redTiles);
    box(model, {-0.6, 2.7, 0, 1.2, 0.55, 1.9}, green);
    const auto turned = model.at(up * 9.4, -20);
    rod(model, {}, {0, 3.2}, 0.2, dark);
    // The sails are laid out flat about the hub, and this frame tips the whole wheel upright. It
    // has to come before the hub and the arms.
    const auto upright = model.rolled({0, 3.1}, -82);
    ball(model, {}, 0.4, red);
    around(model, {}, 4, 35, [&] {
        beam(model, {}, {6.2}, 0.2, 0.2, wood);
        box(model, {1.3, 0.1, -0.06, 4.8, 1.3, 0.04}, cream);
        for (const Vec3& rung : spaced({1}, {6.4}, 9)) beam(model, rung, rung + Vec3{0, 1.45}, 0.07, 0.08, wood);
        beam(model, {1.3, 1.42}, {6.1, 1.42}, 0.09, 0.09, wood);
    });
}

// A round tent standing on `base`, with its doorway towards +y. The roof rises by 0.85 of the
// radius: a radius of 8.8 on walls of 3.8 peaks at 3.8 + 7.48 = 11.28.
void bigTop(Model& model, Vec3 base, double radius, double wallHeight, const Material& colour) {
    const auto frame = model.at(base);
    const double peak = wallHeight + radius * 0.85;
    stripedCanvas(model, {}, {{radius, 0}, {radius, wallHeight}}, colour, 24);
    // The eaves overhang the wall by 6 per cent. At 0.6 of the radius the roof has made 30 per
    // cent of its rise, where a straight cone would have made 43, so the canvas sags inwards.
    stripedCanvas(model, {},
                  {{radius * 1.06, wallHeight},
                   {radius * 0.6, mix(wallHeight, peak, 0.3)},
                   {radius * 0.25, mix(wallHeight, peak, 0.68)},
                   {0, peak}},
                  colour, 24);
    for (const Vec3& scallop : regularOutline(up * wallHeight, radius * 1.04, 48))
        ball(model, scallop, radius * 0.06, yellow);
    flagPole(model, up * (peak - 0.3), 2, yellow);
    const auto doorway = model.at({0, radius});
    archway(model, {0, 0, radius * 0.4, wallHeight * 0.5}, black, 0.1);
}

void carousel(Model& model) {
    pavedSquare(model);
    bigTop(model, {2.9, 14.8}, 1.3, 1.8, blue);
    crowd(model, {6, 16.8, 10, 2}, 8);
    const auto frame = model.at({10, 9.6});
    cylinder(model, {}, 6, 0.25, red);
    cylinder(model, {}, 5.6, 0.5, decking);
    stripedCanvas(model, {}, {{1.5, 0}, {1.5, 5}}, teal, 12);
    around(model, {}, 12, 0, [&] {
        cylinder(model, {4.7, 0}, 0.06, 5, gold);
        // The frame turns the mount by 90 degrees, since `quadruped` faces along x and x points
        // outwards here; it then looks along the ride. Its lowest height, 0.6, still clears the
        // deck at 0.5.
        const auto mount = model.at({4.7, 0, model.random(0.6, 1.2)}, 90, 1.15);
        quadruped(model, model.pick({white, white, wood, pink}), gold);
        ellipsoid(model, up * 0.92, {0.22, 0.25, 0.15}, model.pick({red, blue}));
    });
    lathe(model, {}, {{5.5, 4.5}, {5.6, 5.2}}, teal, 48);
    for (const Vec3& bulb : regularOutline(up * 4.85, 5.6, 36)) ball(model, bulb, 0.14, lamplight);
    ring(model, up * 5.2, 5.6, 0.12, gold);
    stripedCanvas(model, {}, {{5.6, 5.2}, {2.4, 6.4}, {0, 8.2}}, red, 24);
    ball(model, up * 8.3, 0.4, gold);
}

void circus(Model& model) {
    lot(model, grass);
    disc(model, {14, 13}, 11.5, sand);
    patch(model, {11.5, 20, 5, 10}, sand);
    bigTop(model, {14, 12.5}, 8.8, 3.8, red);
    bigTop(model, {4.8, 24}, 3.2, 2.3, blue);
    bigTop(model, {24.6, 22.5}, 3.2, 2.3, purple);
    truck(model, {27, 6}, 90, red, yellow);
    truck(model, {27, 12}, 90, blue, white);
    for (const double x : {11, 17}) flagPole(model, {x, 28.8}, 4, red);
    // The string sags from 3.2 at the poles to 2.7 halfway, as the middle control point pulls the
    // curve half of the way down to 2.2.
    for (const Vec3& pennant : bezier({11, 28.8, 3.2}, {14, 28.8, 2.2}, {17, 28.8, 3.2}, 12))
        triangle(model, pennant - Vec3{0.22}, pennant + Vec3{0.22}, pennant - up * 0.55,
                 model.pick({red, yellow, blue}));
    // The seven strings start from one point, 0.7 up, beside the person placed below.
    for (int i = 0; i < 7; ++i) {
        const Vec3 balloon = Vec3{19, 27, 2.6} + model.randomDirection() * 0.6;
        rod(model, {19, 27, 0.7}, balloon, 0.012, white);
        ball(model, balloon, 0.3, model.pick({red, yellow, blue, green}));
    }
    person(model, {19.2, 27});
    picketFence(model, threeSides(model));
    crowd(model, {11.8, 22, 4.4, 7}, 14);
}

} // namespace

void addFairground(Family& family) {
    family.building("d34", windmill);
    family.building("d35", carousel);
    family.building("d46", circus);
}

} // namespace bm::baker
