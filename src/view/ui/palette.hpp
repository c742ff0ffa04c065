/// The interface's colours.
#pragma once

#include "base/color.hpp"

namespace bm {

// Panels are filled with a gradient from `uiFillTop` down to `uiFillBottom`.
inline constexpr Color uiFillTop{205 / 255.0, 205 / 255.0, 215 / 255.0, 1};
inline constexpr Color uiFillBottom{130 / 255.0, 150 / 255.0, 160 / 255.0, 1};
inline constexpr Color uiColour1{247 / 255.0, 248 / 255.0, 252 / 255.0, 1}; ///< Text on dark panels.
inline constexpr Color uiColour2{150 / 255.0, 170 / 255.0, 180 / 255.0, 1}; ///< Labels and lesser text on them.
inline constexpr Color uiColour3{50 / 255.0, 63 / 255.0, 70 / 255.0, 1};    ///< Dark panels, and text on light ones.
inline constexpr Color uiColour3Transparent{uiColour3.r, uiColour3.g, uiColour3.b, 0};
inline constexpr Color uiColour4{80 / 255.0, 95 / 255.0, 110 / 255.0, 1}; ///< Borders and dividing lines.
inline constexpr Color uiColour5{0.4, 0.5, 0.7, 1};                       ///< Progress: bars, rings and stars.
inline constexpr Color uiColour6{0.8, 0.8, 0.6, 1};                       ///< Notes and rewards.

inline constexpr Color activeColour{247 / 255.0, 208 / 255.0, 56 / 255.0, 1};
inline constexpr Color warningRed{1, 0.2, 0.2};
inline constexpr Color warningOrange{1, 0.5, 0};

} // namespace bm
