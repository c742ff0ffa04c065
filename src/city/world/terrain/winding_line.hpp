/// Midpoint displacement: what makes rivers meander and shores ragged.
#pragma once

#include "base/tile_pos.hpp"

#include <vector>

namespace bm {

class Random;

enum class Sway {
    InX,
    InY,
    AcrossSegment, ///< In y for a segment that runs mostly along x, and otherwise in x.
};

struct Winding {
    /// The first round moves its midpoints by up to `rounds` times `swayPerRound`, and each later one by one less.
    double rounds = 0;
    double swayPerRound = 0;
    Sway sway = Sway::AcrossSegment;
};

/// Halves every segment once for each whole round, and pushes each new point aside.
std::vector<TilePos> wind(std::vector<TilePos> line, const Winding&, Random&);

} // namespace bm
