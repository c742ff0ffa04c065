/// Turns generated terrain into a map with forests, water plants and padlocks. Both fill a map that was just cleared.
#pragma once

#include "city/world/terrain/landscape.hpp"

#include <functional>

namespace bm {

struct City;

/// What the player chose in the reset wizard.
struct LandscapeChoice {
    TerrainGrid grid;
    int water = 10; ///< 0 to 100, as given to `generateNewMap`.
    int trees = 50; ///< 0 to 100.
    int groundType = 0;
};

/// `placeStartCity` is called once the forests stand, to replace the tiles in the middle.
void fillFirstMap(City&, const std::function<void()>& placeStartCity);

void fillResetMap(City&, const LandscapeChoice&);

/// Puts a padlock on the last tile of every locked area. A visited city gets none.
void placePadlocks(City&);

} // namespace bm
