/*
 * Grows plants out of many small faces, mostly laid over dark solid cores so that gaps between
 * leaves show shade. The trees open a frame scaled by their size, and most then describe a crown
 * in unscaled units; the crown grows a trunk, branches and clumps, and each clump scatters its
 * leaves. Conifers, palms and hedges lay their own foliage, while a bush is a single clump. Shapes
 * and tints use the model's random numbers, so the order of the draws affects what comes after.
 */
#include "kit/plants.hpp"

#include "core/noise.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

// Turning by this many degrees from one item to the next keeps them from lining up, however many
// there are.
constexpr double goldenAngle = 137.5;

// Indexed by the Foliage value, so the order must follow the enum: Deep is 4 and takes the fifth
// pair.
constexpr LeafColours foliageColours[] = {
    {0x2f7428, 0x8fc63c}, {0x4d8a22, 0xbcd544}, {0xd46a98, 0xffc4d8}, {0xc2521c, 0xf9b234}, {0x1f5c2c, 0x62a83c},
    {0xb8861c, 0xf6dc4c}, {0x8c2020, 0xe8563c}, {0x6c4cb0, 0xc0a4f0}, {0x56703a, 0xa8b874}, {0x6c9490, 0xf2f8fa},
};

Material leafOf(Colour colour) {
    return Material(0, Pattern::Leaf).coloured(colour);
}

/// A small diamond that lies across `facing` but is lit as if it faced `normal`.
void leaf(Model& model, Vec3 centre, Vec3 facing, Vec3 normal, double size, Colour colour) {
    // Both axes are perpendicular to `facing`; the random direction only turns the leaf in its
    // plane. `facing` must have length 1, or the proportions change: a size of 0.1 gives a diamond
    // 0.2 long and 0.14 wide.
    const Vec3 along = unit(cross(facing, model.randomDirection())) * size, across = cross(facing, along) * 0.7;
    model.addSmoothFace({centre - along, centre - across, centre + along, centre + across},
                        {normal, normal, normal, normal}, leafOf(colour));
}

/// Leaves keep about the same size in the picture however large the tree.
double leafSizeFor(double size) {
    // The frame multiplies this by `size` again: at size 4 a leaf is 0.075 here and 0.3 in the
    // model, twice that of a tree of size 1.
    return 0.15 / std::sqrt(size);
}

void frond(Model& model, Vec3 root, double degrees, double lift) {
    const auto frame = model.at(root, degrees);
    const Points rib = bezier({}, {0.9, 0, 0.35 + lift}, {1.8 - lift * 0.5, 0, lift * 1.3 - 0.75}, 14);
    for (std::size_t i = 1; i < rib.size(); ++i) {
        // The sine makes the leaflets short at both ends and long in the middle; the offsets keep
        // its angle below 180 degrees, so the tip still has some width.
        const double reach = 0.42 * std::sin(pi * (i + 1) / (rib.size() + 1.5));
        const Material material =
            leafOf(mix(rgb(0x2c7a2c), rgb(0x8cc63c), saturate(lift * 0.6 + model.random(0.1, 0.5))));
        for (const double side : bothSides)
            triangle(model, rib[i - 1], rib[i], rib[i] + Vec3{0.12, side * reach, -reach * 0.45}, material);
    }
}

} // namespace

LeafColours coloursOf(Foliage foliage) {
    return foliageColours[static_cast<int>(foliage)];
}

void leafClump(Model& model, Vec3 centre, double radius, Vec3 crown, LeafColours colours, double leafSize) {
    const Colour shaded = rgb(colours.shaded), lit = rgb(colours.lit);
    {
        // Scaled by radius * 8, the ball of 0.1 becomes a core of 0.8 radius, just under the
        // innermost leaves at 0.82. The block closes this frame before the leaves are laid in the
        // caller's units.
        const auto frame = model.at(centre, 0, radius * 8); // a tiny ball has few faces
        ball(model, {}, 0.1, leafOf(shaded * 0.8));
    }
    // The leaves add up to about three quarters of the sphere's surface at any leaf size: radius
    // 0.6 and leaf size 0.15 give 7 * 0.36 / 0.0225, about 112. Halving the leaf size means four
    // times the leaves.
    const int count = 7 * radius * radius / (leafSize * leafSize);
    for (int i = 0; i < count; ++i) {
        const Vec3 outward = model.randomDirection(), spot = centre + outward * (radius * model.random(0.82, 1.06));
        // Mixes the direction from the clump's middle with that from the plant's, so light rounds
        // off both the clump and the whole crown. The leaf's real tilt is drawn separately below.
        const Vec3 normal = unit(outward * 0.7 + unit(spot - crown) * 0.7 + model.randomDirection() * 0.3);
        const Vec3 facing = unit(outward + model.randomDirection() * 0.7);
        leaf(model, spot, facing, normal, leafSize,
             mix(shaded, lit, saturate(0.45 + 0.45 * normal.z + model.random(-0.25, 0.25))));
    }
}

void crownOf(Model& model, const TreeCrown& crown, LeafColours colours, double leafSize, const Material& wood) {
    tube(model, {}, crown.centre, 0.11 + crown.radii.x * 0.09, 0.08, wood);
    ellipsoid(model, crown.centre, crown.radii * 0.9, leafOf(rgb(colours.shaded) * 0.8));
    for (int i = 0; i < crown.clumps; ++i) {
        // Equal steps in height spread points evenly over a sphere. With 14 clumps `rise` goes
        // from 0.94 down to -0.49, and it never passes -0.55, so the underside stays open round
        // the trunk.
        const double rise = 1 - 1.55 * (i + 0.5) / crown.clumps;
        const Vec3 spot = crown.centre + polar(std::sqrt(1 - rise * rise), i * goldenAngle, rise) * crown.radii *
                                             model.random(0.85, 1.1);
        tube(model, crown.centre * 0.45, spot, 0.07, 0.04, wood, 4);
        leafClump(model, spot, crown.clumpRadius * model.random(0.82, 1.18), crown.centre, colours, leafSize);
    }
}

void tree(Model& model, Vec3 base, double size, Foliage foliage) {
    const auto frame = model.at(base, model.random(0, 360), size);
    crownOf(model, {{0, 0, 2.7}, {1, 1, model.random(0.95, 1.2)}, 14, 0.6}, coloursOf(foliage), leafSizeFor(size));
}

void oak(Model& model, Vec3 base, double size, Foliage foliage) {
    const auto frame = model.at(base, model.random(0, 360), size);
    crownOf(model, {{0, 0, 2.6}, {1.55, 1.4, 0.95}, 21, 0.62}, coloursOf(foliage), leafSizeFor(size));
}

void poplar(Model& model, Vec3 base, double size, Foliage foliage) {
    const auto frame = model.at(base, model.random(0, 360), size);
    crownOf(model, {{0, 0, 2.6}, {0.42, 0.42, 2.3}, 24, 0.38}, coloursOf(foliage), leafSizeFor(size) * 0.85);
}

void birch(Model& model, Vec3 base, double size, Foliage foliage) {
    const auto frame = model.at(base, model.random(0, 360), size);
    crownOf(model, {{0.15, 0, 3.2}, {0.68, 0.68, 1.3}, 15, 0.42}, coloursOf(foliage), leafSizeFor(size) * 0.85,
            {0xe8e4d8, Pattern::Siding});
}

void willow(Model& model, Vec3 base, double size) {
    constexpr LeafColours colours{0x4f8a2c, 0xb4d45a};
    const auto frame = model.at(base, 0, size);
    crownOf(model, {{0, 0, 2.9}, {1.15, 1.15, 0.7}, 12, 0.55}, colours, leafSizeFor(size));
    for (int strand = 0; strand < 90; ++strand) {
        const Vec3 outward = polar(1, strand * goldenAngle);
        const double reach = model.random(1.4, 1.95), shade = model.random(0.2, 1);
        for (const Vec3& spot :
             bezier(outward + up * 3.4, outward * reach + up * 3.3, outward * reach + up * model.random(0.5, 1.5), 20))
            leaf(model, spot, outward, unit(outward + up * 0.5), 0.11,
                 mix(rgb(colours.shaded), rgb(colours.lit), shade));
    }
}

void conifer(Model& model, Vec3 base, double size, LeafColours colours) {
    const auto frame = model.at(base, 0, size);
    tube(model, {}, up * 2, 0.18, 0.1, treeBark);
    for (int tier = 0; tier < 7; ++tier) {
        const double z = 0.7 + tier * 0.56, radius = 1.3 - tier * 0.165;
        tube(model, up * (z + 0.1), up * (z + 1.1), radius * 0.72, 0, leafOf(rgb(colours.shaded) * 0.8), 8);
        for (int i = 0; i < 170 * radius; ++i) {
            const double reach = model.random(0.35, 1.08);
            const Vec3 outward = polar(1, model.random(0, 360)), side = cross(up, outward) * 0.1,
                       normal = outward + up * 0.7;
            // The further out a tip lies, the lower it hangs: at reach 0.35 it is 0.68 above the
            // tier's z, at reach 1 level with it, before the random lift.
            const Vec3 tip = outward * (radius * reach) + up * (z + 1.05 * (1 - reach) + model.random(0, 0.12));
            const Vec3 middle = tip - outward * 0.22 + up * 0.16;
            model.addSmoothFace({tip, middle + side, middle - outward * 0.2 + up * 0.2, middle - side},
                                {normal, normal, normal, normal},
                                leafOf(mix(rgb(colours.shaded), rgb(colours.lit), reach * model.random(0.4, 1))));
        }
    }
}

void palm(Model& model, Vec3 base, double size) {
    const auto frame = model.at(base, model.random(0, 360), size);
    const Points trunk = bezier({}, {0, 0, 2}, {model.random(0.2, 0.7), 0, model.random(3.4, 4)}, 12);
    for (std::size_t i = 1; i < trunk.size(); ++i)
        tube(model, trunk[i - 1], trunk[i], 0.15 - i * 0.004, 0.19 - i * 0.005, 0xa07c50);
    // The first frond, with lift 0, droops to 0.75 below the trunk's top; the last, with lift 1,
    // ends 0.55 above it.
    for (int i = 0; i < 16; ++i) frond(model, trunk.back(), i * goldenAngle, i / 15.0);
    for (const Vec3& nut : regularOutline(trunk.back() - up * 0.15, 0.17, 3)) ball(model, nut, 0.12, treeBark);
}

void anyTree(Model& model, Vec3 base, double size) {
    using enum Foliage;
    switch (model.randomIndex(9)) {
    case 0: return conifer(model, base, size);
    case 1: return birch(model, base, size);
    case 2: return poplar(model, base, size);
    case 3: return oak(model, base, size * 0.85);
    default: return tree(model, base, size, model.pick({Green, Green, Green, Lime, Lime, Blossom, Autumn}));
    }
}

void treeRow(Model& model, Vec3 from, Vec3 to, int count, double size) {
    // One species serves the whole row. A function pointer has no default arguments, so the
    // foliage is passed each time, and only trees with this same signature can be listed.
    const auto plant = model.pick({tree, tree, tree, birch, poplar});
    for (const Vec3& spot : spaced(from, to, count))
        plant(model, spot, size * model.random(0.92, 1.08), model.pick({Foliage::Green, Foliage::Lime}));
}

void bush(Model& model, Vec3 base, double radius, Hex bloom) {
    // The middle is only 0.6 radius up, so the lowest part of the ball sinks into the ground.
    const Vec3 centre = base + up * (radius * 0.6);
    leafClump(model, centre, radius, centre, {0x2c702a, 0x7cb83a}, 0.09);
    if (bloom == 0) return;
    for (int i = 0; i < radius * 70; ++i) ball(model, centre + model.randomDirection() * radius, 0.075, bloom);
}

void hedge(Model& model, const Rect& area, double height) {
    box(model, area.inset(0.04).tall(height - 0.04), 0x3b7c2a);
    // Covers one face, spanned by `along` and `across`, with 120 leaves per unit of area. The tint
    // can come near full sunlight only at the top, since the height of the spot limits the mix.
    const auto cover = [&](Vec3 corner, Vec3 along, Vec3 across, Vec3 outward) {
        for (int i = 0; i < length(along) * length(across) * 120; ++i) {
            const Vec3 spot = corner + along * model.random() + across * model.random();
            const Vec3 facing = unit(outward + model.randomDirection() * 0.6);
            leaf(model, spot, facing, facing, 0.09,
                 mix(rgb(0x2c702a), rgb(0x74b036), model.random() * (spot.z - area.z) / height));
        }
    };
    cover(area.point(0, 0) + up * height, {area.width}, {0, area.depth}, up);
    for (const double side : {0, 1}) {
        cover(area.point(0, side), {area.width}, up * height, {0, 2 * side - 1});
        cover(area.point(side, 0), {0, area.depth}, up * height, {2 * side - 1});
    }
}

void flowers(Model& model, const Rect& area, Hex bloom) {
    for (int i = 0; i < area.width * area.depth * 70; ++i) {
        // Every third ball is green: of 140 balls, 47 are green and 93 in bloom.
        const Material head = i % 3 ? Material(bloom).shaded(model.random(0.7, 1.1)) : Material(0x58a030);
        const Vec3 spot = model.randomPoint(area);
        ball(model, spot + up * model.random(0.15, 0.3), 0.085, head);
    }
}

void flowerBed(Model& model, const Rect& area, Hex bloom) {
    rim(model, area.tall(0.16), 0.1, paints::stone);
    patch(model, area.inset(0.05).raised(0.1), 0x3f6e26);
    flowers(model, area.inset(0.15),
            bloom != 0 ? bloom : model.pick({petals::rose, petals::yellow, petals::violet, 0xf4683c}));
}

void planter(Model& model, Vec3 base, Hex bloom) {
    tube(model, base, base + up * 0.4, 0.22, 0.32, 0xc8703f);
    bush(model, base + up * 0.35, 0.33, bloom);
}

void boulder(Model& model, Vec3 base, double radius, const Material& material) {
    constexpr int around = 7, rows = 3;
    const int seed = model.randomIndex(1 << 20);
    const auto corner = [&](int row, int column) {
        const Vec3 rise = polar(1, 90.0 * row / rows);
        // A hash and not a random draw, because neighbouring faces ask for the same corner again
        // and must get the same point. The modulo closes the ring at column 7, and the top row
        // shares one value so that it meets in a single point.
        const double reach = radius * (0.78 + 0.4 * hash(row, row == rows ? 0 : column % around, seed));
        return base + polar(rise.x * reach, 360.0 * column / around + seed + row * 14, rise.y * reach * 0.8);
    };
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < around; ++i)
            quad(model, {corner(row, i), corner(row, i + 1), corner(row + 1, i + 1), corner(row + 1, i)}, material);
}

} // namespace bm::baker
