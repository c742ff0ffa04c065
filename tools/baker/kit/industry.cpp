/*
 * Assembles the equipment of works and power stations from the kit's basic solids. The functions
 * keep no state of their own and add their parts to the model they are given. Some open a local
 * frame at their base and then use coordinates around it, while others add the base to each
 * position. The pylon and the crane share the lattice girder, and steam, containers, crates and
 * barrels take random choices from the model.
 */
#include "kit/industry.hpp"

#include "core/noise.hpp"
#include "kit/lots.hpp"

namespace bm::baker {

using namespace paints;

void yard(Model& model) {
    lot(model, concrete);
    wireFence(model, threeSides(model));
}

void steam(Model& model, Vec3 source, double radius, Hex colour) {
    constexpr int puffs = 36;
    for (int i = 0; i < puffs; ++i) {
        // Dividing by puffs - 1 makes age run from exactly 0 to 1. The drift grows with its
        // square, so the plume first rises almost straight and leans later: 0.225 at half age, 0.9
        // at the end.
        const double age = i / (puffs - 1.0), drift = age * age * 0.9;
        const Vec3 centre = source + (Vec3{drift, -drift, age * 2.8} + model.randomDirection() * 0.6) * radius;
        // The scale turns the ball of 0.35 below into one of 0.5 to 0.85 radii. With radius 1 and
        // a draw of 0.7 it is 2, which gives a ball of 0.7.
        const auto frame = model.at(centre, 0, radius * model.random(0.5, 0.85) / 0.35); // a small ball has few faces
        ball(model, {}, 0.35, {colour, Pattern::Steam, 0.8 - 0.62 * age});
    }
}

void smokestack(Model& model, Vec3 base, double radius, double height, const Material& shaft, const Material& bands) {
    constexpr int courses = 10;
    const auto level = [&](int course) { return base + up * (height * course / courses); };
    // The top is 0.7 times as wide as the foot. The factor 0.3 comes first, so the division is not
    // one of integers.
    const auto radiusAt = [&](int course) { return radius * (1 - 0.3 * course / courses); };
    // Courses 5, 7 and 9 take the bands, the rest the shaft. Each course ends at the radius where
    // the next begins, so the wall has no steps.
    for (int i = 0; i < courses; ++i)
        tube(model, level(i), level(i + 1), radiusAt(i), radiusAt(i + 1), i > 4 && i % 2 ? bands : shaft, 24);
    ring(model, level(courses), radiusAt(courses), 0.1, dark);
    // Sits a little below the rim, so that the top looks like an open flue.
    disc(model, level(courses) - up * 0.15, radiusAt(courses), black);
    ring(model, level(5), radiusAt(5) + 0.03, 0.08, steel);
}

void coolingTower(Model& model, Vec3 base, double height, const Material& bands) {
    // Everything below is drawn for a tower 14.2 high and scaled as a whole, so a height of 28.4
    // doubles the widths too.
    const auto frame = model.at(base, 0, height / 14.2);
    // A hyperbola, narrowest at z = 10.5 with 2.75. It gives about 4.49 at the shell's foot (z =
    // 1.2) and 3.09 at the top.
    const auto radiusAt = [](double z) { return 2.75 * std::hypot(1, (z - 10.5) / 7.2); };
    cylinder(model, {}, 5.1, 0.3, stone);
    cylinder(model, {}, 4.2, 1.2, dark);
    // 26 rings of 0.5 starting at 1.2 end exactly at 14.2, where the top ring sits. Change one of
    // these numbers and the others must follow.
    for (int i = 0; i < 26; ++i) {
        const double z = 1.2 + i * 0.5;
        // Rings 20, 21, 24 and 25 are banded. The others alternate slightly in shade.
        const Material shell = i >= 20 && i % 4 < 2 ? bands : Material(0xe6e0d4).shaded(i % 2 ? 1 : 0.95);
        tube(model, up * z, up * (z + 0.5), radiusAt(z), radiusAt(z + 0.5), shell);
    }
    // Feet stand 9 degrees apart and lean by 9 degrees, even ones forwards and odd ones back.
    // Strut 0 runs from 0 to 9 and strut 1 from 9 to 0, so each pair forms a cross.
    for (int i = 0; i < 40; ++i)
        rod(model, polar(4.85, i * 9, 0.3), polar(4.45, i * 9 + (i % 2 ? -9 : 9), 1.3), 0.09, white);
    ring(model, up * 14.2, radiusAt(14.2), 0.14, white);
}

void tank(Model& model, Vec3 base, double radius, double height, const Material& shell, const Material& band) {
    const auto frame = model.at(base);
    cylinder(model, {}, radius + 0.15, 0.3, concrete);
    cylinder(model, {}, radius, height, shell);
    cylinder(model, up * (height * 0.62), radius + 0.02, height * 0.14, band);
    dome(model, up * height, radius, radius * 0.3, shell);
    ring(model, up * height, radius, 0.06, steel);
    // Rises through the dome, which is radius * 0.3 high, and shows 0.2 above it.
    cylinder(model, up * height, 0.25, radius * 0.3 + 0.2, steel);
    // The ladder stands at 70 degrees just outside the shell. 160 is a right angle further, so
    // `side` runs along the wall and sets the rails 0.18 to either side.
    const Vec3 foot = polar(radius + 0.1, 70), side = polar(0.18, 160);
    for (const Vec3& rail : {foot + side, foot - side}) cylinder(model, rail, 0.03, height + 0.3, grey);
    for (const Vec3& rung : spaced(foot, foot + up * height, height * 3))
        rod(model, rung - side, rung + side, 0.025, grey);
}

void sphereTank(Model& model, Vec3 base, double radius, const Material& shell) {
    // At 1.2 radii up, the ball clears the ground by a fifth of its radius.
    const Vec3 centre = base + up * (radius * 1.2);
    ball(model, centre, radius, shell);
    ring(model, centre, radius, 0.08, steel);
    // The legs stand a full radius out and end at the height of the centre, so they meet the ball
    // at its widest.
    for (const Vec3& foot : regularOutline(base, radius, 8)) cylinder(model, foot, 0.09, radius * 1.2, grey);
    cylinder(model, centre, 0.25, radius + 0.2, steel);
}

void silo(Model& model, Vec3 base, double radius, double height, const Material& shell) {
    cylinder(model, base, radius, height, shell);
    cone(model, base + up * height, radius + 0.08, radius * 0.6, shell);
    for (double z = 1; z < height; z += 1.1) ring(model, base + up * z, radius, 0.035, grey);
}

void lattice(Model& model, Vec3 from, Vec3 to, double fromWidth, double toWidth, const Material& material) {
    const Vec3 axis = unit(to - from), side = perpendicular(axis), other = cross(axis, side);
    // Length over mean width makes the bays roughly square, and there is at least one. A pylon 20
    // high has widths 4 and 0.2, so 40 / 4.2 is cut to 9 bays.
    const int bays = std::max(1.0, 2 * length(to - from) / (fromWidth + toWidth));
    const double chord = 0.04 + 0.025 * std::max(fromWidth, toWidth);
    // Corners past 3 wrap round by their angle, so corner 4 is corner 0 again and callers may pass
    // corner + 1 freely.
    const auto node = [&](int bay, int corner) {
        const double share = double(bay) / bays;
        // A corner lies half a diagonal from the axis, which is the width times the root of a
        // half.
        const Vec3 turn = polar(mix(fromWidth, toWidth, share) * std::sqrt(0.5), 45 + 90 * corner);
        return mix(from, to, share) + side * turn.x + other * turn.y;
    };
    for (int corner = 0; corner < 4; ++corner) {
        rod(model, node(0, corner), node(bays, corner), chord, material);
        for (int bay = 0; bay < bays; ++bay) {
            // Even bays climb from this corner to the next and odd bays climb back, so the bars
            // form one unbroken zigzag up each face.
            tube(model, node(bay, corner + bay % 2), node(bay + 1, corner + 1 - bay % 2), chord * 0.6, chord * 0.6,
                 material, 4);
            tube(model, node(bay + 1, corner), node(bay + 1, corner + 1), chord * 0.6, chord * 0.6, material, 4);
        }
    }
}

void pylon(Model& model, Vec3 base, double height) {
    lattice(model, base, base + up * height, height * 0.2, 0.2, steel);
    for (const double share : {0.68, 0.86}) {
        for (const double side : bothSides) {
            const Vec3 root = base + up * (height * share), tip = root + Vec3{side * height * 0.2};
            // Out along the arm and back to the mast a little higher, which makes a braced
            // triangle.
            pipe(model, {root, tip, root + up * (height * 0.07)}, 0.045, steel);
            cylinder(model, tip - up * 0.45, 0.08, 0.45, 0xa8502c);
        }
    }
}

void windRotor(Model& model, Vec3 hub, double degrees) {
    ellipsoid(model, hub, {0.4, 0.65, 0.4}, white);
    for (int blade = 0; blade < 3; ++blade) {
        const auto turned = model.pitched(hub, degrees + 120 * blade);
        // Squeezed after the turn, so it acts in the blade's own frame. Both frames end with the
        // pass, and the next blade starts from the hub's.
        const auto flattened = model.stretched({}, {1, 0.3, 1});
        lathe(model, {}, {{0.15, 0}, {0.2, 0.6}, {0.4, 1.3}, {0.17, 5}}, white, 14);
        // Begins with the radius and height at which the white part ends, so the two meet without
        // a step.
        lathe(model, {}, {{0.17, 5}, {0.09, 5.9}, {0, 6}}, red, 14);
    }
}

void transformer(Model& model, Vec3 base) {
    const auto frame = model.at(base);
    box(model, {-0.85, -0.7, 0, 1.7, 1.4, 1.3}, {0x7f9a94, Pattern::Corrugated}, 0x8fa8a2);
    // Discs 0.1 thick every 0.18 leave gaps of 0.08, and the lowest starts just above the box.
    for (const double x : {-0.55, 0.0, 0.55})
        for (int i = 0; i < 4; ++i) cylinder(model, {x, 0, 1.33 + i * 0.18}, 0.15, 0.1, 0xa8502c);
}

void towerCrane(Model& model, Vec3 base, double height, double reach, double degrees, const Material& material) {
    const auto frame = model.at(base, degrees);
    const Vec3 tail{-reach * 0.35, 0, height}, tip{reach, 0, height}, peak = up * (height + 1.8),
                                                                      hook{reach * 0.7, 0, height * 0.55};
    box(model, {-0.9, -0.9, 0, 1.8, 1.8, 0.4}, concrete);
    lattice(model, {}, up * height, 0.8, 0.8, material);
    lattice(model, up * height, peak, 0.7, 0.1, material);
    lattice(model, tail, tip, 0.6, 0.45, material);
    // The stay runs from the tail over the peak to a point on the jib. With reach 10 the tail is
    // at -3.5 and that point at 7.3.
    pipe(model, {tail, peak, mix(tail, tip, 0.8)}, 0.03, dark);
    box(model, {tail.x, -0.45, height - 0.7, 1, 0.9, 0.9}, concrete);
    box(model, {0.3, 0.3, height - 1.1, 0.8, 0.7, 0.8}, darkGlass, white);
    rod(model, hook, {hook.x, 0, height}, 0.025, dark);
    ball(model, hook, 0.16, red);
}

void container(Model& model, Vec3 centre, double degrees, Hex colour) {
    const auto frame = model.at(centre, degrees);
    // Since 0 asks for a pick, plain black cannot be chosen as a colour.
    const Material steelwork =
        colour != 0 ? colour : model.pick({0x2f80c0, 0xd8502f, 0xf0b52c, 0x3a9a58, 0xe4e0d6, 0x9c3a34});
    const Box shape{-2.1, -0.85, 0, 4.2, 1.7, 1.68};
    // The walls lie 0.03 behind the frames at top and bottom, so those stand out.
    box(model, shape.inset(0.03), steelwork.with(Pattern::Corrugated));
    for (const double z : {0.0, 1.6}) rim(model, shape.base().raised(z).tall(0.1), 0.1, steelwork);
}

void crates(Model& model, Vec3 corner) {
    const auto frame = model.at(corner);
    // Integer division places the crates: 0 to 3 form a square of two by two, and crate 4 has i /
    // 4 = 1 and lands on top of crate 0.
    for (int i = 0; i < 5; ++i)
        box(model, {i % 2 * 0.85, i / 2 % 2 * 0.85, i / 4 * 0.7, 0.75, 0.75, 0.7},
            Material(0xcf9a58, Pattern::Siding).shaded(model.random(0.8, 1.1)));
}

void barrels(Model& model, Vec3 corner, int count) {
    for (int i = 0; i < count; ++i) {
        // Rows of three, by integer division: barrel 4 is the second of the second row, at 1.07,
        // 1.07 from the corner.
        const Vec3 base = corner + Vec3{0.35 + i % 3 * 0.72, 0.35 + i / 3 * 0.72};
        cylinder(model, base, 0.32, 0.8, model.pick({blue, green, red, blue}));
        ring(model, base + up * 0.8, 0.3, 0.03, steel);
    }
}

void heap(Model& model, Vec3 base, double radius, double height, const Material& material) {
    // `around` goes once round the heap from 0 to 1, and `inward` goes from 0 at the rim to 1 at
    // the middle.
    const auto place = [&](double around, double inward) {
        const Vec3 spot = base + polar(radius * (1 - inward), 360 * around);
        // Taken from the spot and not from `around`, so the surface closes where it comes full
        // circle and at the peak.
        const double lumps = 0.8 + 0.35 * noise(spot.x * 1.3, spot.y * 1.3);
        // The angle reaches 0.4 + 1.17 = 1.57 in the middle, about a quarter turn, so the heap is
        // round on top and meets the ground at its rim.
        return spot + up * (height * std::sin(inward * inward * 0.4 + inward * 1.17) * lumps);
    };
    surface(model, 32, 10, place, material);
}

} // namespace bm::baker
