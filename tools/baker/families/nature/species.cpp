/*
 * Draws single plants into the model it is given. growTree opens a frame at the base of the tree,
 * with a random turn and a scale of size times stature, and then picks a builder by habit. The
 * builders therefore work around the origin with z up and in unscaled units, and get their size
 * from that frame alone. Bough sizes, fruit and tufts take their variation from the model's random
 * numbers, so an added or removed random call can change what is drawn after it.
 */
#include "families/nature/species.hpp"

namespace bm::baker {
namespace {

constexpr double leafSize = 0.125;
constexpr Material redBark(0x9c5434), birchBark(0xe8e4d8, Pattern::Siding);

// Fruit lies on an ellipsoid 0.9 of a clump radius outside the crown's own radii, so that the
// leaves do not bury it. A round crown has 20 clumps, so it bears 140 balls, at up to 1.15 + 0.9 *
// 0.55 = 1.645 from the centre along x.
void leafyCrown(Model& model, const Species& kind, const TreeCrown& crown, const Material& wood = treeBark) {
    crownOf(model, crown, kind.leaves, leafSize, wood);
    if (kind.fruit == 0) return;
    const Vec3 reach = crown.radii + Vec3{1, 1, 1} * (crown.clumpRadius * 0.9);
    for (int i = 0; i < crown.clumps * 7; ++i)
        ball(model, crown.centre + model.randomDirection() * reach, 0.07, kind.fruit);
}

/// A flat cushion of needles at the end of a bough.
void bough(Model& model, Vec3 root, Vec3 tip, double radius, LeafColours colours) {
    tube(model, root, tip, 0.07, 0.04, redBark, 5);
    // The tip is the origin of the flattened frame, so the clump goes at {}, and only the clump is
    // squashed, not the branch.
    const auto flattened = model.stretched(tip, {1, 1, 0.5});
    leafClump(model, {}, radius, -up, colours, leafSize * 0.85);
}

// Needs the eleven points that ten steps give, since trunk[10] is the tip. The nine side boughs
// start at points 5, 5, 6, 6, 7, 7, 8, 8 and 9, and turn by the golden angle, which keeps them
// from lining up.
void umbrellaPine(Model& model, LeafColours colours) {
    const Points trunk = bezier({}, {-0.2, 0, 2.2}, {0.25, 0, 4.6}, 10);
    tube(model, {}, trunk[3], 0.2, 0.13, treeBark);
    pipe(model, trunk, 0.12, redBark);
    bough(model, trunk[9], trunk[10], 0.75, colours);
    for (int i = 0; i < 9; ++i) {
        const Vec3 root = trunk[5 + i / 2];
        bough(model, root, root + polar(1.1 - i * 0.05, i * 137.5, 0.35), model.random(0.55, 0.75), colours);
    }
}

void tieredCedar(Model& model, LeafColours colours) {
    tube(model, {}, up * 4.4, 0.26, 0.06, treeBark);
    for (int tier = 0; tier < 4; ++tier) {
        // The tiers stand at 1.3, 2.15, 3 and 3.85 with 7, 6, 5 and 4 boughs, each tier narrower
        // than the one below and turned by 40 degrees.
        const Vec3 root = up * (1.3 + tier * 0.85);
        for (const Vec3& tip : regularOutline(root + up * 0.15, 1.25 - tier * 0.3, 7 - tier, tier * 40))
            bough(model, root, tip, model.random(0.55, 0.72) - tier * 0.03, colours);
    }
    bough(model, up * 4, up * 4.6, 0.4, colours);
}

void giantRedwood(Model& model, LeafColours colours) {
    lathe(model, {}, {{0.5, 0}, {0.32, 0.4}, {0.2, 3.5}}, redBark, 9);
    // Opened after the trunk is drawn, so that only the foliage is narrowed and lifted; the lowest
    // 1.3 of the trunk stays bare.
    const auto narrowed = model.stretched(up * 1.3, {0.9, 0.9, 1.15});
    conifer(model, {}, 1, colours);
}

} // namespace

void growTree(Model& model, const Species& kind, Vec3 base, double size) {
    const auto frame = model.at(base, model.random(0, 360), size * kind.stature);
    // There is no default, so a new habit draws nothing until it has a case here.
    switch (kind.habit) {
    case Habit::Round: return leafyCrown(model, kind, {{0, 0, 2.6}, {1.15, 1.1, 1.05}, 20, 0.55});
    case Habit::Oval: return leafyCrown(model, kind, {{0, 0, 2.7}, {0.98, 0.98, 1.5}, 24, 0.5});
    case Habit::Spreading: return leafyCrown(model, kind, {{0, 0, 2.5}, {1.5, 1.35, 0.95}, 24, 0.56});
    case Habit::Lobed:
        leafyCrown(model, kind, {{0, 0, 3.3}, {0.8, 0.8, 0.75}, 11, 0.5});
        for (const Vec3& lobe : regularOutline(up * 2.3, 0.95, 3))
            leafyCrown(model, kind, {lobe + up * model.random(-0.2, 0.3), {0.6, 0.6, 0.5}, 8, 0.45});
        return;
    case Habit::Column: return leafyCrown(model, kind, {{0, 0, 2.5}, {0.45, 0.45, 2.3}, 34, 0.34});
    case Habit::Slender: return leafyCrown(model, kind, {{0.15, 0, 3.1}, {0.75, 0.75, 1.35}, 20, 0.4}, birchBark);
    case Habit::Shrub:
        for (const Vec3& lobe : regularOutline(up * 0.9, 0.75, 3))
            leafyCrown(model, kind, {lobe + up * model.random(0, 0.6), {0.55, 0.55, 0.6}, 8, 0.42});
        return;
    case Habit::Weeping: return willow(model, {});
    case Habit::Spire: return conifer(model, {}, 1, kind.leaves);
    case Habit::Umbrella: return umbrellaPine(model, kind.leaves);
    case Habit::Tiered: return tieredCedar(model, kind.leaves);
    case Habit::Giant: return giantRedwood(model, kind.leaves);
    case Habit::Palm: return palm(model, {});
    }
}

void grassTuft(Model& model, Vec3 base, double height, Hex head, Hex blade) {
    for (int i = 0; i < 16; ++i) {
        const Vec3 lean = polar(model.random(0.05, 0.38), model.random(0, 360));
        const Vec3 root = base + lean * 0.5, tip = base + (lean + up * model.random(0.6, 1)) * height;
        tube(model, root, tip, 0.055, 0.015, Material(blade, Pattern::Leaf).shaded(model.random(0.6, 1.4)), 3);
        // Blades 0, 4, 8 and 12 carry a head, which grows longer with the height of the tuft.
        if (head != 0 && i % 4 == 0) ellipsoid(model, tip, {0.075, 0.075, height * 0.1}, head);
    }
}

void wildFlowers(Model& model, Vec3 centre, double radius, Hex bloom) {
    // The count follows the area: a radius of 0.7 gives 19.6, hence 20 balls, of which every third
    // is green, seven in total.
    for (int i = 0; i < radius * radius * 40; ++i) {
        const Vec3 spot = centre + polar(radius * model.random(), model.random(0, 360), model.random(0.15, 0.35));
        ball(model, spot, 0.08, i % 3 ? bloom : 0x58a030);
    }
}

void undergrowth(Model& model, Vec3 base) {
    switch (model.randomIndex(7)) {
    case 0: return boulder(model, base, model.random(0.35, 0.6));
    case 1: return grassTuft(model, base, 0.7);
    case 2: return wildFlowers(model, base, 0.7, model.pick({petals::cream, petals::yellow, petals::lavender}));
    default: return bush(model, base, model.random(0.45, 0.8));
    }
}

} // namespace bm::baker
