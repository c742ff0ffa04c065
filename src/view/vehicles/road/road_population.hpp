/// How many vehicles and pedestrians the streets get, of which kinds, and where they start.
#pragma once

#include "city/catalogue/building_kinds.hpp"
#include "view/vehicles/traffic_context.hpp"
#include "view/vehicles/vehicle.hpp"

#include <optional>
#include <vector>

namespace bm {

/// What the city calls for. The rest is chance.
struct CarDemand {
    std::vector<Duty> duties;     ///< Of the services, with a vehicle each, and the stops, with two buses.
    int places = 0;               ///< The tiles that get a truck or cars,
    std::vector<TilePos> streets; ///< out of all these.
    int roadCount = 0;            ///< With the tiles where nothing may start.
};

/// It writes what it finds to `gameStats.traffic`.
CarDemand findCarDemand(const TrafficContext& traffic);

/// The service vehicles and buses.
std::vector<VehicleSpawn> planDuties(const std::vector<Duty>& duties, Random& random);

/// All that drive: those on duty, then cars and trucks, whose counts it writes to `gameStats.traffic`.
std::vector<VehicleSpawn> planCars(const TrafficContext& traffic, CarDemand demand);

/// The tiles where a pedestrian may start.
std::vector<TilePos> findWalks(const TrafficContext& traffic);

std::vector<VehicleSpawn> planPeople(const TrafficContext& traffic, std::vector<TilePos> walks);

} // namespace bm
