/// The city's figures as the last recalculation left them, and the player's trade in resources.
#pragma once

#include "base/enum_array.hpp"
#include "city/catalogue/building_kinds.hpp"

#include <array>
#include <cstdint>
#include <optional>

namespace bm {

struct ResourceBalance {
    double produced = 0;
    double required = 0;
    double remaining = 0; ///< Production - sales + purchases - consumption.
};

struct Trade {
    /// Units at each settlement.
    double selling = 0;
    double buying = 0;
    /// Units over the city's life.
    double totalSold = 0;
    double totalPurchased = 0;
};

/// The three demand bars, each from 0.01 to 1.
struct Demand {
    double residential = 1;
    double commercial = 1;
    double industrial = 1;
};

struct CityTotals {
    // Saved.
    std::int64_t residential = 0; ///< Residents.
    std::int64_t commercial = 0;  ///< Jobs in commercial, community and sports buildings.
    std::int64_t industrial = 0;  ///< Jobs in industrial, transport and utility buildings.
    double happiness = 100;
    double startHappiness = 100; ///< That of the landscape when the city was made.
    std::int64_t pollution = 0;
    std::int64_t ecology = 0;

    // Worked out anew after every load.
    std::int64_t netWorth = 0;
    EnumArray<BuildingType, std::int64_t> jobs{}; ///< An arcology's jobs count as commercial or industrial.
    EnumArray<Resource, ResourceBalance> resources{};
    EnumArray<TransportKind, double> transportCapacity{};
    double incomeMultiplier = 1; ///< 0 to 1.5.
    double happinessRatio = 1;   ///< 0.5 to 1.5; the percentage on the top bar.
    Demand demand;
    int buildingsWithWarnings = 0;
    int buildingsWithoutRoads = 0;
    int buildingsWithoutRailway = 0;
    std::optional<std::array<std::int64_t, 6>> ranking; ///< Sent with every upload.

    std::int64_t totalJobs() const { return commercial + industrial; }
    /// Residents without a job; negative when jobs go unfilled.
    std::int64_t balance() const { return residential - totalJobs(); }
};

/// The aeroplanes that only pass over the city.
inline constexpr int maxRandomPlanes = 12;

/// The vehicles on the move, as the transport statistics show them. Not saved.
struct TrafficTotals {
    int maxCars = 0;
    int maxCarsAdjusted = 0;
    int carsRemovedByPublicTransport = 0;
    double totalPublicTransportCapacity = 0;
    int totalCars = 0;
    int totalTrucks = 0;
    int totalBuses = 0;
    int totalSpecialCars = 0;
    int totalHyperloopTrains = 0;
    int totalSubwayTrains = 0;
    int totalSpeedBoats = 0;
    int aeroplanes = 0; ///< With those that fly without an airport.
    int drones = 0;
    int passengerShips = 0;
    int cargoShips = 0;
};

} // namespace bm
