/*
 * Builds the flying things: airliners, drones and hot-air balloons. Aircraft point along +x with
 * their sides in y. An airliner takes its size, colours and engine layout from one Livery row,
 * chosen by a kind that counts from 1; the fuselage, wing and engine helpers then draw in a frame
 * raised to the body's axis. Drones and balloons need no such frame, and are built directly from
 * the ground up.
 */
#include "families/vehicles/aircraft.hpp"

#include "kit/kit.hpp"

namespace bm::baker {

using namespace paints;

namespace {

/// A tapered slab from a root chord to a tip chord, each given by its leading point.
void wing(Model& model, Vec3 root, double rootChord, Vec3 tip, double tipChord, const Material& material) {
    // Crossing the nose direction with the span gives the slab's normal, so one function serves
    // wings, upright fins and winglets; the slab is 0.1 thick in all. Root and tip must differ in
    // y or z, or there is no normal. On the -y side the normal and the corner order flip together,
    // so the faces keep their orientation.
    const Vec3 thickness = unit(cross({1, 0, 0}, tip - root)) * 0.05;
    const auto face = [&](Vec3 shift) {
        return Corners{root + shift, tip + shift, tip + shift - Vec3{tipChord}, root + shift - Vec3{rootChord}};
    };
    hexahedron(model, face(-thickness), face(thickness), material, material);
}

// The table below fills this by position, so the order of the fields matters. The tail colour is
// also used for the side stripes, winglets and engines.
struct Livery {
    Hex tail, body;
    double length, radius;
    int engines; ///< on each wing; 0 puts them on the tail
};

// Row kind - 1 belongs to a kind. If airlinerKinds grows without a new row here, the code still
// compiles, but the missing row is all zeros and has no length.
constexpr Livery liveries[airlinerKinds] = {
    {0x2678c4, 0xf6f6f2, 10, 0.58, 1},  {0xd8392c, 0xf6f6f2, 9.6, 0.55, 1}, {0x2f9a56, 0xf6f6f2, 10.2, 0.62, 1},
    {0xf5be2a, 0x234a78, 9.4, 0.55, 1}, {0xee7a28, 0xf6f6f2, 8.8, 0.52, 1}, {0x234a78, 0xf6f6f2, 10.6, 0.72, 2},
    {0x8a56c0, 0xf6f6f2, 8.4, 0.46, 0}, {0xf6f6f2, 0x58b4e8, 10.4, 0.7, 2}, {0xd8392c, 0xf5c62a, 10, 0.62, 1},
    {0x27a596, 0xf6f6f2, 9.2, 0.52, 0}, {0xe85898, 0xf6f6f2, 9.4, 0.55, 1}, {0xd8b050, 0x30343c, 8.2, 0.46, 0},
};

// The front is the intake and the engine extends towards -x. The dark core is longer than the
// cowling and shows 0.15 behind it as the exhaust.
void jetEngine(Model& model, Vec3 front, const Material& cowling) {
    tube(model, front, front - Vec3{1}, 0.27, 0.19, cowling, 14);
    rod(model, front - Vec3{0.05}, front - Vec3{1.15}, 0.15, dark);
    rod(model, front - Vec3{0.04}, front - Vec3{0.08}, 0.25, dark, 14);
}

void fuselage(Model& model, const Livery& livery) {
    const double half = livery.length / 2, radius = livery.radius;
    surface(model, 20, 36,
            [&](double around, double along) {
                // The cosine packs the cross-sections closer at both ends, where the shape bends
                // most. Nose rises from 0 to 1 over the front 1.5 and tail does the same over the
                // rear 3; in between both are 0 and the body is a plain cylinder.
                const double x = -half * std::cos(pi * along), nose = saturate((x - half + 1.5) / 1.5),
                             tail = saturate((-x - half + 3) / 3);
                // The nose rounds off to a point, while the tail narrows to a tenth of the radius.
                // The next line lifts the tail by 0.6 of the radius, so the belly sweeps up, and
                // lowers the nose by 0.25.
                const Vec3 turn = polar(radius * std::sqrt(1 - nose * nose) * (1 - 0.9 * tail * tail), 360 * around);
                return Vec3{x, turn.x, turn.y + radius * (0.6 * tail * tail - 0.25 * nose * nose)};
            },
            {livery.body, Pattern::Plain, 0.5});
    ellipsoid(model, {half - 0.85, 0, radius * 0.33}, {0.4, radius * 0.72, radius * 0.47}, 0x1c3048);
    for (const double side : bothSides) {
        rod(model, {-half + 2.4, side * radius * 0.9, -0.06}, {half - 1.3, side * radius * 0.9, -0.06}, 0.1,
            livery.tail);
        // Windows are spaced by length, 17 a side for a length of 10. Their centres lie just under
        // the skin, about 0.95 of the radius out, so a shallow bulge shows.
        for (const Vec3& port : spaced({-half + 2.3, side * radius * 0.86, radius * 0.4},
                                       {half - 1.5, side * radius * 0.86, radius * 0.4}, livery.length * 1.7))
            ball(model, port, 0.085, 0x1c3048);
    }
}

} // namespace

// Kind runs from 1 to airlinerKinds. The frame's origin is the body's axis, lifted so that the
// belly clears the ground by 0.45 even with the wheels up.
void airliner(Model& model, int kind, Wheels wheels) {
    const Livery& livery = liveries[kind - 1];
    const double half = livery.length / 2, radius = livery.radius, clearance = 0.45;
    const Material alloy(0xd4d8dc, Pattern::Plain, 0.3);
    const auto frame = model.at(up * (radius + clearance));
    fuselage(model, livery);
    wing(model, {-half + 2.1, 0, radius * 0.7}, 1.7, {-half + 0.55, 0, radius + 1.5}, 0.65, livery.tail);
    for (const double side : bothSides) {
        const Vec3 root{1.3, side * radius * 0.6, -radius * 0.5}, tip{-1.2, side * half * 0.92, 0.15};
        wing(model, root, 2.3, tip, 0.5, alloy);
        // Begins with the wing's tip point and tip chord, so the winglet joins it without a step.
        wing(model, tip, 0.5, tip + Vec3{-0.35, side * 0.1, 0.4}, 0.25, livery.tail);
        // Without wing engines the tailplane moves up to just below the fin's tip and further back
        // to follow its sweep, leaving room for the engines beside the rear body. Otherwise it
        // sits low on the fuselage.
        const double tailplane = livery.engines == 0 ? radius + 1.45 : radius * 0.5,
                     lead = livery.engines == 0 ? 0.7 : 1.4;
        wing(model, {-half + lead, 0, tailplane}, 0.9, {-half + lead - 0.9, side * 1.7, tailplane + 0.1}, 0.35, alloy);
        // Engines hang 0.27 and 0.54 of the way along the wing, slightly ahead of it and below.
        for (int i = 0; i < livery.engines; ++i)
            jetEngine(model, mix(root, tip, 0.27 + 0.27 * i) + Vec3{0.6, 0, -0.28}, livery.tail);
        if (livery.engines == 0) jetEngine(model, {-half + 2.7, side * (radius + 0.2), 0.25}, livery.tail);
    }
    if (wheels == Wheels::Up) return;
    for (const Vec3& leg : {Vec3{half - 1.5, 0}, {-0.3, -0.8}, {-0.3, 0.8}}) {
        // Undoes the lift of the outer frame, so that each wheel stands on the ground. The strut
        // reaches 0.75, and at the nose that is 0.3 inside the belly.
        const auto wheel = model.at(leg - up * (radius + clearance));
        axle(model, 0, 0.12, 0.15);
        cylinder(model, up * 0.15, 0.05, 0.6, steel);
    }
}

void drone(Model& model, int kind) {
    constexpr Hex colours[droneKinds] = {0xf6f6f2, 0xf5be2a, 0xd8392c, 0x2678c4, 0x27a596};
    const Material paint(colours[kind - 1], Pattern::Plain, 0.6);
    // Odd kinds have four rotors and even kinds six. The start angle of half a step, 45 or 30
    // degrees, leaves the way ahead free between two arms.
    const int rotors = kind % 2 ? 4 : 6;
    ellipsoid(model, up * 0.62, {0.9, 0.48, 0.42}, paint);
    ellipsoid(model, {0.3, 0, 0.74}, {0.55, 0.4, 0.34}, darkGlass);
    for (const Vec3& hub : regularOutline(up * 1.05, 1.3, rotors, 180.0 / rotors)) {
        rod(model, up * 0.7, hub, 0.06, dark);
        ring(model, hub, 0.5, 0.06, paint);
        disc(model, hub, 0.48, {0x9098a0, Pattern::Clear, 0.35});
        ball(model, hub, 0.1, dark);
    }
    // The skids' centre line is 0.04 high, the same as their radius, so they touch the ground.
    for (const double side : bothSides)
        pipe(model, {{-0.6, side * 0.42, 0.04}, {0.6, side * 0.42, 0.04}, {0.3, side * 0.25, 0.4}}, 0.04, dark);
}

void balloon(Model& model, Hex first, Hex second) {
    constexpr int gores = 12;
    constexpr double radius = 2.7, equator = 5.6, mouth = 1.7;
    // An even number of gores lets the two colours alternate all the way round.
    for (int gore = 0; gore < gores; ++gore) {
        surface(model, 4, 24,
                [&](double across, double rise) {
                    // The lower 0.3 is a straight throat from the mouth, radius 0.5 at height 1.7,
                    // to the shoulder; above it the outline follows a sphere from -40 degrees.
                    // Both give about (2.07, 3.86) at the join, so no step shows. Stopping at 89.5
                    // keeps the top ring from shrinking to a single point.
                    const Vec3 crown = polar(radius, mix(-40, 89.5, (rise - 0.3) / 0.7)), shoulder = polar(radius, -40);
                    const Vec3 section = rise < 0.3 ? mix(Vec3{0.5, mouth - equator}, shoulder, rise / 0.3) : crown;
                    // The 5 percent bulge is greatest in mid gore and zero at the seams, so
                    // neighbouring gores still meet.
                    return polar(section.x * (1 + 0.05 * std::sin(pi * across)), 360 * (gore + across) / gores,
                                 equator + section.y);
                },
                {gore % 2 ? first : second, Pattern::Plain, 0.15});
    }
    const Box basket{-0.42, -0.42, 0, 0.84, 0.84, 0.6};
    box(model, basket, wood.with(Pattern::Siding), dark);
    // Ropes lean in to 0.8 of the corner's position, which puts them 0.475 from the axis, just
    // inside the mouth's 0.5.
    for (const Vec3& corner : outlineOf(basket.top()))
        rod(model, corner, {corner.x * 0.8, corner.y * 0.8, mouth}, 0.025, dark);
    ellipsoid(model, up * 1.4, {0.13, 0.13, 0.3}, orange.with(Pattern::Glow));
}

} // namespace bm::baker
