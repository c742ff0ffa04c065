/// What a surface looks like: a colour, a pattern and a gloss.
#pragma once

#include "core/geometry.hpp"

namespace bm::baker {

/// Linear red, green and blue.
using Colour = Vec3;

/// A colour written as 0xRRGGBB.
using Hex = int;

constexpr Colour rgb(Hex hex) {
    // A cubic that follows the 2.2 gamma curve to within 0.003.
    const auto linear = [](int byte) {
        const double value = byte / 255.0;
        return value * value * (0.76 + 0.24 * value);
    };
    return {linear(hex >> 16 & 255), linear(hex >> 8 & 255), linear(hex & 255)};
}

enum class Pattern {
    Plain,
    Brick,
    Ashlar,     ///< large blocks of stone
    Siding,     ///< level boards
    Corrugated, ///< upright ribs
    Panels,
    RoofTiles,
    Planks, ///< a deck of boards
    Paving,
    Asphalt,
    Gravel,
    Rock,
    Grass,
    Lawn, ///< mown in stripes
    Water,
    Metal,   ///< polished, with a painted horizon
    Glass,   ///< a window pane
    Curtain, ///< a pane of a glass tower: the sky runs across the whole building
    Leaf,
    Glow,          ///< its own colour whatever the light
    Clear,         ///< see-through glass; `gloss` is its opacity
    Steam,         ///< a soft ball; `gloss` is its opacity
    ShadowCatcher, ///< invisible but for the shadows that fall on it
    Painted,       ///< see Model::paint
};

/// A bare 0xRRGGBB converts to a plain material.
struct Material {
    Colour colour;
    Pattern pattern = Pattern::Plain;
    double gloss = 0;
    int painter = 0;

    constexpr Material(Hex hex = 0, Pattern pattern = Pattern::Plain, double gloss = 0)
        : colour(rgb(hex)), pattern(pattern), gloss(gloss) {}

    /// Lighter above 1, darker below.
    constexpr Material shaded(double factor) const { return coloured(colour * factor); }
    constexpr Material coloured(Colour other) const {
        Material changed = *this;
        changed.colour = other;
        return changed;
    }
    constexpr Material with(Pattern other) const {
        Material changed = *this;
        changed.pattern = other;
        return changed;
    }
};

/// The colour of a patterned surface at a point, before lighting.
Colour albedo(const Material& material, Vec3 point, Vec3 normal);

} // namespace bm::baker
