/// What a bulldozer's selection comes to, for bridges and overpasses cannot be taken down in part.
#pragma once

#include "base/tile_pos.hpp"

#include <vector>

namespace bm {

class CityMap;

enum class Clearance {
    selected,  ///< Inside the selection: all surface transport goes.
    bridge,    ///< Part of a bridge that the selection touches: likewise.
    overpass,  ///< A single selected tile with an overpass, which alone goes.
    overpassX, ///< On an overpass that was followed along y. One that crosses it along x stays.
    overpassY, ///< The same the other way round.
};

struct BulldozeMark {
    TilePos at;
    Clearance type = Clearance::selected;
};

/// At most one for each tile, and none on locked land.
std::vector<BulldozeMark> findBulldozeMarks(const CityMap& map, TileRect selection);

} // namespace bm
