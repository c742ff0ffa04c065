/*
 * Builds small walking people out of pipes, balls and ellipsoids. A crowd scatters persons over an
 * area; each draws its direction, clothes and moment of the stride at random and hands them to the
 * figure, which poses the limbs from that one stride number. The draws come from the model in
 * sequence, so adding or moving one changes what later draws get.
 */
#include "kit/people.hpp"

namespace bm::baker {

void figure(Model& model, const Outfit& outfit, double stride) {
    const double swing = std::sin(2 * pi * stride), lift = std::cos(2 * pi * stride);
    const auto bob = model.at(up * (-0.03 * swing * swing));
    for (const double side : bothSides) {
        // A foot lifts only while it swings forward, when side * lift is positive: at stride 0.5
        // lift is -1, so the foot with side -1 is 0.07 up. Stride 0 is a standing pose with both
        // feet down.
        const double raised = stride > 0 ? 0.07 * std::max(0.0, side * lift) : 0;
        const Vec3 hip{0, side * 0.07, 0.52}, foot{side * swing * 0.22, side * 0.07, 0.07 + raised};
        // The raised amount also pushes the knee forward. A skirt takes the trouser colour, and
        // the legs under it are bare.
        pipe(model, {hip, mix(hip, foot, 0.5) + Vec3{raised}, foot}, 0.062,
             outfit.hasSkirt ? outfit.skin : outfit.trousers);
        ellipsoid(model, foot + Vec3{0.04, 0, -0.02}, {0.1, 0.06, 0.05}, paints::black);
        const Vec3 shoulder{0, side * 0.17, 0.88}, hand{-side * swing * 0.19, side * 0.21, 0.56};
        pipe(model, {shoulder, mix(shoulder, hand, 0.75)}, 0.05, outfit.top);
        ball(model, hand, 0.05, outfit.skin);
    }
    ellipsoid(model, {0, 0, 0.73}, {0.135, 0.175, 0.26}, outfit.top);
    if (outfit.hasSkirt) tube(model, up * 0.34, up * 0.66, 0.22, 0.12, outfit.trousers, 10);
    if (outfit.bag != 0) box(model, {-0.24, -0.11, 0.62, 0.14, 0.22, 0.28}, outfit.bag);
    ball(model, up * 1.08, 0.125, outfit.skin);
    ellipsoid(model, {-0.03, 0, 1.125}, {0.125, 0.133, 0.105}, outfit.hair);
    if (outfit.hasLongHair) ellipsoid(model, {-0.08, 0, 1}, {0.08, 0.125, 0.17}, outfit.hair);
    if (outfit.hat == 0) return;
    cylinder(model, {0.02, 0, 1.16}, 0.17, 0.02, outfit.hat);
    dome(model, up * 1.16, 0.13, 0.11, outfit.hat);
}

void person(Model& model, Vec3 base) {
    using namespace looks;
    const auto frame = model.at(base, model.random(0, 360));
    const bool isWoman = model.chance(0.5);
    // Braces evaluate the picks from left to right. A skirt needs two draws, 0.5 * 0.6 = 30% of
    // people, and a man skips the second.
    const Outfit outfit{model.pick({0xe8443a, 0x2f86e0, 0xffc934, 0xf6f6f6, 0xb05ad0, 0x2fae6a, 0xf08a2a}),
                        model.pick({denim, flannel, khaki}),
                        model.pick({fairSkin, fairSkin, tannedSkin, darkSkin}),
                        model.pick({brownHair, blackHair, blondHair}),
                        isWoman && model.chance(0.6),
                        isWoman};
    figure(model, outfit, model.random());
}

void crowd(Model& model, const Rect& area, int count) {
    for (int i = 0; i < count; ++i) person(model, model.randomPoint(area));
}

} // namespace bm::baker
