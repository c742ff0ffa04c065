/// Trees, hedges and flowers, built leaf by leaf. A tree of size 1 is about 4.4 metres high.
#pragma once

#include "kit/solids.hpp"

namespace bm::baker {

enum class Foliage { Green, Lime, Blossom, Autumn, Deep, Gold, Crimson, Lilac, Olive, Frost };

/// The colours of the shaded and of the sunlit leaves.
struct LeafColours {
    Hex shaded, lit;
};
LeafColours coloursOf(Foliage foliage);

/// A ball of leaves. `crown` is the middle of the whole plant, which rounds the shading across its clumps.
void leafClump(Model& model, Vec3 centre, double radius, Vec3 crown, LeafColours colours, double leafSize = 0.15);

constexpr Material treeBark(0x76502f);

struct TreeCrown {
    Vec3 centre, radii;
    int clumps;
    double clumpRadius;
};
/// A trunk from the origin, and clumps spread over the upper three quarters of an ellipsoid, each on its own branch.
void crownOf(Model& model, const TreeCrown& crown, LeafColours colours, double leafSize,
             const Material& wood = treeBark);

/// A round crown.
void tree(Model& model, Vec3 base, double size = 1, Foliage foliage = Foliage::Green);
/// Low and spreading.
void oak(Model& model, Vec3 base, double size = 1, Foliage foliage = Foliage::Deep);
/// Tall and narrow; with Foliage::Deep and a small size, a cypress.
void poplar(Model& model, Vec3 base, double size = 1, Foliage foliage = Foliage::Green);
void birch(Model& model, Vec3 base, double size = 1, Foliage foliage = Foliage::Lime);
void willow(Model& model, Vec3 base, double size = 1);
void conifer(Model& model, Vec3 base, double size = 1, LeafColours colours = {0x1f6238, 0x62a844});
void palm(Model& model, Vec3 base, double size = 1);
/// Any of the garden trees, mostly green.
void anyTree(Model& model, Vec3 base, double size = 1);
void treeRow(Model& model, Vec3 from, Vec3 to, int count, double size = 0.8);

/// `bloom` is the colour of its flowers, or 0 for none.
void bush(Model& model, Vec3 base, double radius = 0.45, Hex bloom = 0);
void hedge(Model& model, const Rect& area, double height = 0.7);
void flowers(Model& model, const Rect& area, Hex bloom);
/// Flowers inside a stone edge; `bloom` 0 picks a colour.
void flowerBed(Model& model, const Rect& area, Hex bloom = 0);
void planter(Model& model, Vec3 base, Hex bloom = 0);
void boulder(Model& model, Vec3 base, double radius, const Material& material = paints::rock);

} // namespace bm::baker
