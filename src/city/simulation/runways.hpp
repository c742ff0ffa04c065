/// Finds the rows of runway pieces that are long enough for a plane.
#pragma once

#include "city/world/transport_sites.hpp"

#include <span>
#include <vector>

namespace bm {

class CityMap;

/// `pieces` are the tiles from which a runway may be traced, in grid order.
std::vector<Runway> findRunways(const CityMap& map, std::span<const TilePos> pieces);

} // namespace bm
