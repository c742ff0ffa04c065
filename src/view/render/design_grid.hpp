/// The design grid that the player can lay over the map.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

/// A line along every tile edge, each fifth one bolder.
void addDesignGrid(const Group& layer);

} // namespace bm
