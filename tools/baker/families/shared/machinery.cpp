/*
 * Builds industrial equipment out of the kit's simple shapes. Conveyors, pipe racks and gantry
 * cranes are stretched between two given points, the last two finding their sideways direction
 * from a cross product with up. Round equipment is stacked above a base point, and the excavator
 * and forklift are laid out along x in a frame that is turned as a whole.
 */
#include "families/shared/machinery.hpp"

namespace bm::baker {

using namespace paints;

void smokingStack(Model& model, Vec3 base, double radius, double height, const Material& shaft, const Material& bands,
                  Hex smoke) {
    smokestack(model, base, radius, height, shaft, bands);
    steam(model, base + up * height, radius * 1.1, smoke);
}

void conveyor(Model& model, Vec3 from, Vec3 to, const Material& cover) {
    beam(model, from, to, 0.9, 0.55, cover);
    // There are at least two supports, however short the belt; one of 21 metres gets 6. They rise
    // from height 0 to the belt, so they lengthen along a slope.
    for (const Vec3& top : spaced(from, to, std::max(2.0, length(to - from) / 3.5)))
        lattice(model, {top.x, top.y}, top, 0.8, 0.5, grey);
}

void processColumn(Model& model, Vec3 base, double radius, double height, const Material& shell) {
    cylinder(model, base, radius, height, shell);
    dome(model, base + up * height, radius, radius * 0.6, shell);
    // A column 9 metres high has galleries at 3 and 6 but none at 9, where the dome begins.
    for (double z = 3; z < height; z += 3) {
        cylinder(model, base + up * z, radius + 0.45, 0.1, dark);
        ring(model, base + up * (z + 0.55), radius + 0.45, 0.05, yellow);
    }
    // Standing 0.7 out, the riser clears the galleries, which reach 0.45. It crosses at height +
    // radius, above the dome's 0.6 of a radius, before coming down on the top.
    const Vec3 riser = base + polar(radius + 0.7, 80);
    pipe(model, {riser, riser + up * (height + radius), base + up * (height + radius), base + up * height}, 0.16, red);
}

void pipeRack(Model& model, Vec3 from, Vec3 to, double height) {
    // The run must have some horizontal length, or the cross product is zero and gives no sideways
    // direction. The same holds for gantryCrane.
    const Vec3 side = unit(cross(to - from, up)) * 0.45, lift = up * height;
    for (const int i : {-1, 0, 1})
        rod(model, from + side * i + lift, to + side * i + lift, 0.19, std::array{yellow, chrome, green}[i + 1]);
    for (const Vec3& foot : spaced(from, to, length(to - from) / 2.5))
        pipe(model,
             {foot - side * 1.6, foot - side * 1.6 + lift * 0.92, foot + side * 1.6 + lift * 0.92, foot + side * 1.6},
             0.07, dark);
}

void gantryCrane(Model& model, Vec3 firstFoot, Vec3 secondFoot, double height, const Material& paint) {
    // The legs spread at the ground by 0.15 of the height to either side and meet at the girder,
    // so a crane 10 metres high has feet 1.5 out from the centre.
    const Vec3 splay = unit(cross(secondFoot - firstFoot, up)) * (height * 0.15), lift = up * height;
    for (const Vec3& foot : {firstFoot, secondFoot}) {
        for (const double side : bothSides) beam(model, foot + splay * side, foot + lift, 0.4, 0.4, paint);
        beam(model, foot - splay + up * 0.3, foot + splay + up * 0.3, 0.5, 0.5, dark);
    }
    beam(model, mix(firstFoot, secondFoot, -0.04) + lift, mix(firstFoot, secondFoot, 1.04) + lift, 0.9, 0.9, paint);
    const Vec3 trolley = mix(firstFoot, secondFoot, 0.4) + lift;
    box(model, {trolley.x - 0.7, trolley.y - 0.7, trolley.z - 0.9, 1.4, 1.4, 1.6}, white);
    pipe(model, {trolley, trolley - lift * 0.45}, 0.07, dark);
}

void excavator(Model& model, Vec3 at, double degrees, const Material& paint) {
    const auto frame = model.at(at, degrees);
    for (const double y : {-0.8, 0.35}) box(model, {-1.1, y, 0, 2.2, 0.45, 0.45}, black);
    box(model, {-1.1, -0.7, 0.45, 1.9, 1.4, 0.6}, paint);
    box(model, {-0.1, -0.05, 1.05, 0.9, 0.75, 0.7}, darkGlass, paint);
    // The boom ends where the second arm starts, and that arm ends inside the bucket below. Move
    // these shared points together, or the arm comes apart.
    beam(model, {0.4, -0.35, 0.9}, {1.9, -0.35, 2.5}, 0.3, 0.35, paint);
    beam(model, {1.9, -0.35, 2.5}, {2.9, -0.35, 1}, 0.25, 0.25, paint);
    box(model, {2.5, -0.7, 0.5, 0.6, 0.7, 0.55}, dark);
}

void forklift(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    box(model, {-0.6, -0.38, 0.15, 1.2, 0.76, 0.5}, orange);
    for (const double x : {-0.35, 0.4}) axle(model, x, 0.38, 0.2);
    for (const double y : {-0.33, 0.33})
        pipe(model, {{-0.4, y, 0.6}, {-0.4, y, 1.4}, {0.65, y, 1.4}, {0.65, y, 0.2}}, 0.04, black);
    box(model, {0.7, -0.4, 0.3, 0.8, 0.8, 0.7}, wood);
}

void clarifier(Model& model, Vec3 centre, double radius, const Material& liquid) {
    lathe(model, centre, {{radius, 0}, {radius, 1}, {radius - 0.3, 1}, {radius - 0.3, 0.6}}, stone);
    // The liquid lies above the wall's inner lower edge at 0.6 and is 0.1 wider than the opening,
    // so no gap shows round it.
    disc(model, centre + up * 0.75, radius - 0.2, liquid);
    cylinder(model, centre, 0.6, 1.3, white);
    const Points bridge{centre + up * 1.15, centre + polar(radius, model.random(0, 360), 1.15)};
    beam(model, bridge[0], bridge[1], 0.6, 0.15, yellow);
    railing(model, bridge, 0.55, yellow, 0.6);
}

void rubbishHeap(Model& model, Vec3 base, double radius, const Material& ground) {
    const double height = radius * 0.55;
    heap(model, base, radius, height, ground);
    for (int i = 0; i < radius * radius * 22; ++i) {
        // The square root spreads the rubbish evenly over the area instead of crowding it at the
        // centre. At radius 4 the height is 2.2, and a draw of 0.25 gives a share of 0.5: 2 metres
        // out and 1.1 up the slope.
        const double share = std::sqrt(model.random()), size = model.random(0.2, 0.5);
        const auto frame =
            model.at(base + polar(radius * share, model.random(0, 360), height * (1 - share)), model.random(0, 90));
        box(model, {0, 0, -0.1, size, size * 0.7, size * 0.8},
            model.chance(0.4) ? brightPaint(model).shaded(0.8) : model.pick({white, black, grey, wood}));
    }
}

void switchyard(Model& model, Vec3 corner, int transformers) {
    // Two transformers make the yard 7.2 wide: they stand at 1.3 and 3.5, and the pylon at 5.8.
    const Rect area{corner.x, corner.y, transformers * 2.2 + 2.8, 3.2};
    patch(model, area, granite.with(Pattern::Gravel));
    wireFence(model, closed(outlineOf(area)));
    for (int i = 0; i < transformers; ++i) transformer(model, corner + Vec3{1.3 + 2.2 * i, 1.6});
    pylon(model, corner + Vec3{area.width - 1.4, 1.6}, 6);
}

void palletStacks(Model& model, const Rect& area, const Material& goods) {
    // A pallet is placed only if it fits with room to spare, so a width of 5 takes three, at 0,
    // 1.5 and 3, and a width of 1.2 or less takes none.
    for (double x = 0; x + 1.2 < area.width; x += 1.5) {
        for (double y = 0; y + 1.2 < area.depth; y += 1.5) {
            const int layers = 1 + model.randomIndex(2);
            for (int layer = 0; layer < layers; ++layer) {
                // Layers are 0.75 apart and 0.74 thick, pallet and goods together, so a stack can
                // be raised without overlaps.
                const Rect pallet{area.x + x, area.y + y, 1.2, 1.2, area.z + layer * 0.75};
                box(model, pallet.tall(0.12), wood);
                box(model, pallet.inset(0.05).raised(0.12).tall(0.62), goods.shaded(model.random(0.8, 1.15)));
            }
        }
    }
}

} // namespace bm::baker
