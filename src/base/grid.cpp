#include "base/grid.hpp"

#include <fmt/core.h>

#include <stdexcept>

namespace bm {

void throwOffGrid(TilePos pos) {
    throw std::out_of_range(fmt::format("tile ({}, {}) is off the grid", pos.x, pos.y));
}

} // namespace bm
