/// Drives the cars over roads, highways and overpasses.
#pragma once

#include "view/vehicles/road/car_navigation.hpp"
#include "view/vehicles/road/car_queues.hpp"
#include "view/vehicles/road/road_signals.hpp"
#include "view/vehicles/traffic_manager.hpp"

#include <optional>
#include <set>
#include <vector>

namespace bm {

/// From close by, and if the frame rate allows, the simulation is full: cars queue, heed the lights, and drive on out
/// of view. Otherwise those in view simply drive, and the rest stand still.
class CarManager : public TrafficManager {
public:
    /// Requests that cannot be placed are dropped.
    CarManager(const TrafficContext& traffic, RoadSignals& signals, const std::vector<VehicleSpawn>& spawns);

    void updateMap();
    /// After an edit: moves the cars whose road has changed, and drives on unless some could not be placed.
    /// Returns how many those are.
    int startVehicles();
    /// Those on these duties go, and the newcomers set out. The others drive on.
    void changeShift(const std::vector<Duty>& gone, const std::vector<VehicleSpawn>& newcomers);

    const Fleet<Car>& cars() const { return cars_; }

private:
    void add(const VehicleSpawn& spawn);
    bool enter(Car& car, const Arrival& arrival);
    bool respawn(Car& car);

    void advance() override;
    void drive(Car& car, bool isDrawn);
    /// True if the car was waiting, and so does not move.
    bool wait(Car& car, bool isDrawn);
    /// False if it could not go on, and is somewhere else now.
    bool leaveTile(Car& car, bool isDrawn);
    void draw(Car& car);
    void lookAhead(Car& car);

    RoadSignals& signals_;
    Fleet<Car> cars_;
    CarQueues queues_;
    std::optional<std::vector<TilePos>> respawnTiles_;
    std::set<TilePos> busyKerbs_; ///< The tiles on which a car has pulled over.
    bool isFullSimulation_ = false;
};

} // namespace bm
