/// The interface's look beyond its palette, and the places that all screens agree on.
#pragma once

#include "engine/display/screen.hpp"
#include "engine/display/shape.hpp"
#include "view/ui/palette.hpp"

#include <algorithm>

namespace bm {

/// The light fill of dialogs.
inline constexpr Gradient uiFill{uiFillTop, uiFillBottom};

/// The colour with `amount` added to red, green and blue, each held between 0 and 1.
constexpr Color lightened(const Color& color, double amount) {
    const auto shift = [amount](double channel) { return std::clamp(channel + amount, 0.0, 1.0); };
    return {shift(color.r), shift(color.g), shift(color.b), color.a};
}

/// `uiColour5` for text, light enough to be read on slate.
inline constexpr Color accentInk = lightened(uiColour5, 0.15);

/// From a darker shade of the colour to a lighter one, which at an `amount` of 1 is the colour itself.
Gradient getGradientFill(const Color& color, Gradient::Direction direction = Gradient::Direction::Right,
                         double amount = 1);

/// The margin of buttons in the screen's corners.
double cornerOffset(const Screen& screen);

// In an overlay's root, whose y counts from the top of the screen.
inline constexpr Vec2 headingPosition{Screen::reference.x / 2, 20};
Vec2 closeButtonPosition(const Screen& screen);

} // namespace bm
