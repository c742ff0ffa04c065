/// Keeps a plane that is landing or taking off in front of the buildings that it passes over.
#pragma once

#include "base/vec2.hpp"
#include "city/world/pieces.hpp"

#include <optional>

namespace bm {

class CityMap;
struct Occupancy;

class LowFlightDepth {
public:
    /// The plane's depth key, now that it is `height` above that point of the ground.
    double follow(const CityMap& map, Vec2 ground, double height, Side heading);

private:
    double leastDepthOver(const Occupancy& lot, TilePos at, double z, double height, bool approaches);

    std::optional<double> minZ_;
    std::optional<double> lastMinZ_;
    std::optional<TilePos> lastBuilding_;
};

} // namespace bm
