#include "view/vehicles/air/low_flight_depth.hpp"

#include "base/coordinates.hpp"
#include "view/vehicles/traffic_context.hpp"

namespace bm {
namespace {

/// A plane seems to clear a roof that is less than this above it.
constexpr double grace = 50;

} // namespace

double LowFlightDepth::leastDepthOver(const Occupancy& lot, TilePos at, double z, double height, bool approaches) {
    const double buildingZ = std::ceil(lot.buildingZ);
    const bool isAbove = buildingZ <= z || lot.isTree || lot.buildingHeight - height < grace;
    if (!isAbove) {
        const bool isAtFront = at.x == lot.anchor.x || at.y == lot.anchor.y;
        return buildingZ + (approaches && isAtFront ? 1 : -1);
    }
    if (lot.isRunway()) return buildingZ + tileH / 2 - 1;
    // Its tail is still over the building before.
    if (!approaches && lastMinZ_ > buildingZ + 1) return *std::exchange(lastMinZ_, {});
    return buildingZ + 1;
}

double LowFlightDepth::follow(const CityMap& map, Vec2 ground, double height, Side heading) {
    const double z = depthAt(ground);
    const TilePos at = worldXYToGrid(ground);
    if (!isOnMap(at)) return z;

    // Flying towards the viewer, its nose reaches the next building first.
    const bool approaches = heading == Side::Right || heading == Side::Down;
    const Occupancy& ahead = map.getTileStats(neighbour(at, heading)).occupancy;
    const bool looksAhead = approaches && ahead.isBuilding() && !ahead.isRunway();
    const Occupancy& lot = looksAhead ? ahead : map.getTileStats(at).occupancy;

    if (!lot.isBuilding()) {
        *this = {};
        return z;
    }
    if (lastBuilding_ != at) minZ_ = leastDepthOver(lot, at, z, height, approaches);
    lastBuilding_ = at;
    if (minZ_ <= z) return z;
    lastMinZ_ = minZ_;
    return *minZ_;
}

} // namespace bm
