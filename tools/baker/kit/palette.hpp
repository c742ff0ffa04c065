/// The city's shared materials. Light brightens and saturates them, so choose new colours duller than wanted.
#pragma once

#include "core/material.hpp"

namespace bm::baker {

namespace paints {

// Many functions of the kit take these as default arguments, white, red, blue and dark among them.
// Changing one recolours the models that leave the argument out as well as those that name it.
constexpr Material white(0xf4f0e6), cream(0xf8ecd4), stone(0xd9cfba), grey(0x8f969c), dark(0x3a4048), black(0x1c1e22);
constexpr Material red(0xd8392c), orange(0xee8a24), yellow(0xf5be2a), green(0x2f9a56), teal(0x27a596), blue(0x2678c4),
    navy(0x234a78), purple(0x8a56c0), pink(0xf0789c);

constexpr Material brick(0xc4613f, Pattern::Brick), sandstone(0xe2cc9e, Pattern::Ashlar), wood(0xa9713f),
    decking(0xc0925c, Pattern::Planks), steel(0xb4bec6, Pattern::Plain, 0.5), chrome(0xc4ced8, Pattern::Metal, 0.8),
    gelcoat(0xf6f6f2, Pattern::Plain, 0.5), gold(0xf0b43c, Pattern::Metal, 1), copper(0x45ae9a, Pattern::Plain, 0.4);
constexpr Material redTiles(0xbf5a3e, Pattern::RoofTiles), orangeTiles(0xcf7a42, Pattern::RoofTiles),
    slate(0x56657e, Pattern::RoofTiles), greenTiles(0x3f8a86, Pattern::RoofTiles), roofFelt(0x8f9296, Pattern::Gravel);
constexpr Material glass(0x3f8fc4, Pattern::Glass), darkGlass(0x2a5678, Pattern::Glass),
    clearGlass(0xa8dcf0, Pattern::Clear, 0.22), lamplight(0xfff2c4, Pattern::Glow);

// Concrete, gravel, sand and soil share one pattern and differ only in colour, so keep their
// colours well apart.
constexpr Material grass(0x7aa842, Pattern::Grass), mown(0x76a83e, Pattern::Lawn), paving(0xc6b79e, Pattern::Paving),
    pavement(0xbab4a8, Pattern::Paving), asphalt(0x6c7078, Pattern::Asphalt), concrete(0xaea799, Pattern::Gravel),
    gravel(0xd6b986, Pattern::Gravel), sand(0xdcc48c, Pattern::Gravel), soil(0x7a5636, Pattern::Gravel),
    rock(0x9c978c, Pattern::Rock), poolWater(0x2fb4d8, Pattern::Water), seaWater(0x2b8fc4, Pattern::Water);

// Used by shadowLot in place of a ground; what matters here is the pattern, not the colour.
constexpr Material shadowCatcher(0, Pattern::ShadowCatcher);

} // namespace paints

namespace petals {
// Bare colours, not materials. Pink, yellow and cream also exist among the paints with other
// values, so files that use that namespace should write petals:: in front.
constexpr Hex rose = 0xf0587c, pink = 0xf070a8, yellow = 0xffd23c, cream = 0xfff4e0, violet = 0xb070e0,
              lavender = 0xb890e8;
} // namespace petals

/// The toy scale, in metres.
constexpr double floorHeight = 2.1, doorHeight = 1.65;

} // namespace bm::baker
