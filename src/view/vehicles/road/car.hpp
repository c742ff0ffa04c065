/// A road vehicle, and the kinds that there are.
#pragma once

#include "city/catalogue/building_kinds.hpp"
#include "view/vehicles/vehicle.hpp"
#include "view/vehicles/vehicle_sprite.hpp"

#include <array>
#include <cstdint>
#include <optional>

namespace bm {

/// The rows of the cars' sheet. Those from 1 to `lastOrdinary` are private cars.
namespace car_types {
inline constexpr int lastOrdinary = 26;
inline constexpr int police = 27;
inline constexpr int fireEngine = 28;
inline constexpr int ambulance = 29;
inline constexpr int firstTruck = 30;
inline constexpr int lastTruck = 31;
inline constexpr int bus = 32;
inline constexpr int schoolBus = 33;

/// The one that stops at the kerb outside each service.
inline constexpr EnumArray<CityService, int> ofService{police, fireEngine, ambulance, schoolBus, police};
} // namespace car_types

enum class RoadLayer : std::uint8_t { Road, Overpass };

/// A highway lane is also the place of its route in the list, counted from 1.
namespace lanes {
inline constexpr int slow = 1;
inline constexpr int fast = 2;
} // namespace lanes

struct LayerSwitch {
    int point = 0;
    RoadLayer to = RoadLayer::Road;
};

struct Car : Vehicle {
    int carType = 1;
    RoadLayer roadType = RoadLayer::Road; ///< The network that it follows, where a tile has both.
    RoadLayer drawnOn = RoadLayer::Road;
    std::array<std::optional<LayerSwitch>, 2> layerSwitches; ///< Along its present route.
    std::optional<int> lane;
    bool leavesTunnel = false;

    // Counters that are still set at 0, and end below it.
    std::optional<int> pause;               ///< It waits behind another.
    std::optional<int> trafficLightPause;   ///< It waits for green.
    std::optional<int> doNotCollisionCheck; ///< The others drive through it.
    /// The tiles left before it may stop at a kerb again.
    int hasStopped = 0;

    VehicleSprite sprite;

    bool isLarge() const { return carType >= car_types::firstTruck; }

    void stopWaiting() {
        pause.reset();
        trafficLightPause.reset();
    }
};

} // namespace bm
