/// The kinds of tree that grow on the map, and the small plants at their feet.
#pragma once

#include "kit/kit.hpp"

namespace bm::baker {

enum class Habit {
    Round,
    Oval,
    Spreading,
    Lobed,
    Column,
    Slender,
    Weeping,
    Spire,
    Umbrella,
    Tiered,
    Giant,
    Palm,
    Shrub
};

struct Species {
    Habit habit;
    LeafColours leaves{};
    double stature = 1;
    Hex fruit = 0; ///< berries or blossom among the leaves; 0 for none
};

namespace species {

using enum Habit;

constexpr Species spruce{Spire, {0x1f6238, 0x62a844}, 1.08}, fir{Spire, {0x185238, 0x4c9850}, 1.15},
    larch{Spire, {0x4c8428, 0xb0cc50}}, blueSpruce{Spire, {0x2a6660, 0x7cb8a8}}, pine{Umbrella, {0x205c34, 0x6ca848}},
    cedar{Tiered, {0x1e5c40, 0x62a462}}, redwood{Giant, {0x205a30, 0x66a03c}},
    cypress{Column, {0x1a5230, 0x4f9440}, 0.9}, juniper{Column, {0x2a6448, 0x78ac70}, 0.65};

constexpr Species oak{Spreading, {0x27682a, 0x7cb63a}}, beech{Oval, {0x2f7428, 0x8fc63c}},
    maple{Round, {0x3c7c24, 0xa4cc40}}, lime{Oval, {0x4d8a22, 0xb4d248}},
    chestnut{Lobed, {0x1f5c2c, 0x68ac3c}, 1, 0xf4ecd0}, elm{Lobed, {0x2f7428, 0x88c040}, 1.05},
    ash{Oval, {0x387838, 0x94c45c}}, hornbeam{Oval, {0x27702c, 0x78b83c}, 0.9},
    sycamore{Round, {0x256428, 0x74ac38}, 1.05}, plane{Lobed, {0x44842c, 0xa8cc54}},
    walnut{Spreading, {0x3c7028, 0x98b844}}, alder{Oval, {0x226434, 0x6cb04c}, 0.9};

constexpr Species birch{Slender, {0x4d8a22, 0xbcd544}}, aspen{Slender, {0x7c9420, 0xe0dc54}},
    poplar{Column, {0x387c28, 0x9cc844}, 1.1}, willow{Weeping, {}, 0.95}, palm{Palm, {}, 1.05},
    hazel{Shrub, {0x3c8028, 0x9cc848}}, azalea{Shrub, {0x2c702a, 0x7cb83a}, 0.85, petals::pink};

constexpr Species rowan{Round, {0x34782c, 0x8cc044}, 0.85, 0xe8482c}, cherry{Lobed, {0xd46a98, 0xffc4d8}, 0.88},
    apple{Spreading, {0x34802c, 0x90c844}, 0.8, 0xe03428}, hawthorn{Round, {0x2f7428, 0x84bc44}, 0.8, 0xfff4ec},
    copperBeech{Oval, {0x6c2c28, 0xbc6440}}, goldenMaple{Round, {0xb8861c, 0xf6d44c}},
    amberMaple{Lobed, {0xc2521c, 0xf9b234}}, redMaple{Round, {0x982820, 0xec6038}},
    jacaranda{Spreading, {0x7c5cb8, 0xcab0f0}, 0.85}, magnolia{Round, {0xc8a0a8, 0xfff0ec}, 0.85};

} // namespace species

void growTree(Model& model, const Species& kind, Vec3 base, double size = 1);
/// A tuft of blades; `head` is the colour of the flowers or spikes on them, or 0 for none.
void grassTuft(Model& model, Vec3 base, double height, Hex head = 0, Hex blade = 0x6ca438);
/// A loose patch of wild flowers.
void wildFlowers(Model& model, Vec3 centre, double radius, Hex bloom);
/// A bush, a stone, some grass or a few flowers.
void undergrowth(Model& model, Vec3 base);

} // namespace bm::baker
