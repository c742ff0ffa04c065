/// The streets, highways, bridges, tracks and paths of the metropolis.
#pragma once

#include "support/metropolis/town_plan.hpp"

#include <span>

namespace bm {
struct City;
}

namespace bm::metropolis {

/// On a map that has its water, and no buildings yet.
void layNetworks(City& city, std::span<const Block> blocks);

} // namespace bm::metropolis
