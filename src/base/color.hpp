/// Colours, with channels from 0 to 1 and straight (not premultiplied) alpha.
#pragma once

namespace bm {

struct Color {
    double r = 1;
    double g = 1;
    double b = 1;
    double a = 1;

    static constexpr Color grey(double level, double alpha = 1) { return {level, level, level, alpha}; }
    /// From 0xRRGGBB.
    static constexpr Color hex(unsigned rgb) {
        return {(rgb >> 16 & 0xFF) / 255.0, (rgb >> 8 & 0xFF) / 255.0, (rgb & 0xFF) / 255.0};
    }

    constexpr Color withAlpha(double alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

/// The colour a share `t` of the way from one colour to another.
constexpr Color mix(const Color& from, const Color& to, double t) {
    return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
            from.a + (to.a - from.a) * t};
}

inline constexpr Color white{1, 1, 1};
inline constexpr Color black{0, 0, 0};
inline constexpr Color transparent{0, 0, 0, 0};

} // namespace bm
