/// How many vehicles and pedestrians the streets get, of which kinds, and where they start.
#pragma once

#include "view/vehicles/traffic_context.hpp"
#include "view/vehicles/vehicle.hpp"

#include <vector>

namespace bm {

/// Service vehicles and buses, then cars and trucks. It writes their counts to `gameStats.traffic`.
std::vector<VehicleSpawn> planCars(const TrafficContext& traffic);

/// It writes `totalPeople`.
std::vector<VehicleSpawn> planPeople(const TrafficContext& traffic);

} // namespace bm
