/// The one error of drawing that the game cannot play on from.
#pragma once

#include "base/cannot_play.hpp"

#include <string>

namespace bm {

/// Not even the least that a frame needs is to be had.
struct CannotDraw : CannotPlay {
    explicit CannotDraw(const std::string& reason) : CannotPlay("your graphics driver cannot show the game.", reason) {}
};

} // namespace bm
