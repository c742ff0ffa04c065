/// The one error of drawing that the game cannot play on from.
#pragma once

#include <stdexcept>

namespace bm {

/// Not even the least that a frame needs is to be had. Its message is one line, for the player.
struct CannotDraw : std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace bm
