/// The runways and ports that are in working order. `rebuildTransportation` finds them; planes, drones and ships use
/// them.
#pragma once

#include "base/tile_pos.hpp"

#include <algorithm>
#include <vector>

namespace bm {

struct BuildingSpec;

struct Runway {
    TilePos centre; ///< Where planes are based and land.
    TileRect tiles; ///< One row or one column, at least five tiles long.
    /// +1 with a directional end piece at its low end ("+x", "+y"), -1 with one at its high end, else 0.
    int direction = 0;

    bool isAlongX() const { return tiles.width() > 1; }
    /// About half of its tiles: how far it reaches from the centre.
    int length() const { return (std::max(tiles.width(), tiles.height()) - 1) / 2 + 1; }
};

struct Port {
    TilePos anchor;
    const BuildingSpec* building = nullptr;
    bool mirrored = false;
};

struct TransportSites {
    std::vector<Runway> validRunways;
    std::vector<Port> validShipPorts;
    std::vector<Port> validDronePorts;

    /// Whether the tile is part of a working runway.
    bool isRunwayTile(TilePos at) const {
        return std::any_of(validRunways.begin(), validRunways.end(),
                           [at](const Runway& runway) { return runway.tiles.contains(at); });
    }
};

} // namespace bm
