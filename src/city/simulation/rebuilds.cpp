#include "city/simulation/rebuilds.hpp"

#include "city/world/map_rebuild.hpp"

namespace bm {

void rebuildWholeMap(City& city) {
    rebuildIsTileLocked(city);
    rebuildBuildings(city);
    rebuildTransportation(city);
    rebuildWater(city);
    rebuildTileStats(city);
}

} // namespace bm
