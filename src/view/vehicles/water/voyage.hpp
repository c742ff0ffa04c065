/// Where a port's ships lie, and the way that each takes out to sea and home again.
#pragma once

#include "city/world/transport_sites.hpp"
#include "view/vehicles/headings.hpp"

#include <cstdint>
#include <vector>

namespace bm {

class CityMap;
class Random;

enum class ShipKind : std::uint8_t { Ferry, ContainerShip, Tanker };

struct Berth {
    TilePos tile; ///< Within the port's footprint.
    ShipKind kind = ShipKind::Ferry;
    int heading = 1; ///< Towards the open water.

    /// In map units.
    Vec2 restingPoint() const;
};

/// One for a cargo port, two for a passenger port, and none for any other building.
std::vector<Berth> shipBerths(const Port& port);

/// It ends on the resting point. Empty if the ship cannot get out.
std::vector<TravelLeg> planVoyage(const CityMap& map, const Berth& berth, Random& random);

} // namespace bm
