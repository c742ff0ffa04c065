/// The speedboats of the marinas and the ships of the ports. See `TrafficControl` for the verbs.
#pragma once

#include "view/vehicles/water/boat_manager.hpp"
#include "view/vehicles/water/ship.hpp"

#include <functional>
#include <optional>
#include <vector>

namespace bm {

/// No port is ever given ships while it has one.
class WaterTraffic {
public:
    explicit WaterTraffic(const TrafficContext& traffic) : traffic_(traffic) {}

    void enableBoats();
    void enableSpeedboats();
    void enableBoatsAt(TilePos anchor);
    void disableBoats();
    void checkBoats();

    /// Null while there are none.
    const BoatManager* boatManager() const { return boats_ ? &*boats_ : nullptr; }
    const Movers<Ship>& ships() const { return ships_; }

private:
    /// Spawns on water that has been surveyed anew, and fades the boats in.
    void launch(const std::function<void()>& spawn);
    /// Gives new marinas their speedboats, and takes away those of others.
    void followMarinas();
    void spawnShipsIn(TileRect area);
    /// Each ship waits `staggerMs` longer than the one before.
    void spawnShips(const Port& port, double& delayMs, double staggerMs);
    void countShips() const;

    const TrafficContext& traffic_;
    std::optional<BoatManager> boats_;
    std::vector<Duty> marinas_; ///< Those that have their speedboats.
    Movers<Ship> ships_;
};

} // namespace bm
