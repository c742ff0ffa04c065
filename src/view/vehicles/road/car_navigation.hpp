/// A driver's choices on coming to a tile: the network, the lane, the turn, and whether to pull over.
#pragma once

#include "view/vehicles/road/car.hpp"

namespace bm {

struct City;

struct Arrival {
    TilePos tile;
    Side entry;
    bool mayStop = false;
};

/// Gives the car a route across the tile, with its speed for two update groups. False if there is none.
bool pickRoute(const City& city, Car& car, const Arrival& arrival);

} // namespace bm
