/// What a bulldozer's selection comes to, for bridges and overpasses cannot be taken down in part.
#pragma once

#include "base/tile_pos.hpp"

#include <vector>

namespace bm {

class CityMap;

enum class Clearance {
    Selected,  ///< Inside the selection: all surface transport goes.
    Bridge,    ///< Part of a bridge that the selection touches: likewise.
    Overpass,  ///< A single selected tile with an overpass, which alone goes.
    OverpassX, ///< On an overpass that was followed along y. One that crosses it along x stays.
    OverpassY, ///< The same the other way round.
};

struct BulldozeMark {
    TilePos at;
    Clearance type = Clearance::Selected;
};

/// At most one for each tile, and none on locked land.
std::vector<BulldozeMark> findBulldozeMarks(const CityMap& map, TileRect selection);

} // namespace bm
