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
    /// A tile whose place goes to the vehicle of a service beside it or, without a service, to a stop's two buses.
    struct Duty {
        TilePos tile;
        std::optional<CityService> service;

        bool operator==(const Duty&) const = default;
    };

    std::vector<Duty> duties;
    int places = 0;               ///< The tiles that get a truck or cars,
    std::vector<TilePos> streets; ///< out of all these.
    int roadCount = 0;            ///< With the tiles where nothing may start.
};

/// It writes what it finds to `gameStats.traffic`.
CarDemand findCarDemand(const TrafficContext& traffic);

/// The service vehicles and buses.
std::vector<VehicleSpawn> planDuties(const std::vector<CarDemand::Duty>& duties, Random& random);

/// All that drive: those on duty, then cars and trucks, whose counts it writes to `gameStats.traffic`.
std::vector<VehicleSpawn> planCars(const TrafficContext& traffic, CarDemand demand);

/// It writes `totalPeople`.
std::vector<VehicleSpawn> planPeople(const TrafficContext& traffic);

} // namespace bm
