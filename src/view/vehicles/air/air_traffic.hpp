/// Keeps the aeroplanes and drones in step with the runways and ports. See `TrafficControl` for the verbs.
#pragma once

#include "view/vehicles/air/aeroplane.hpp"
#include "view/vehicles/air/drone.hpp"

#include <set>

namespace bm {

class AirTraffic {
public:
    explicit AirTraffic(const TrafficContext& traffic) : traffic_(traffic) {}

    void enableAeroplanes();
    void disableAeroplanes();
    void checkAeroplanes();
    /// Strikes off the planes that found no runway, and counts the rest.
    void countAeroplanes();
    bool isFree(const Runway& runway) const { return !basesInUse_.contains(runway.centre); }

    void enableDrones() { reconcileDrones(Hover::Low); }
    void checkDrones() { reconcileDrones(Hover::High); }
    void disableDrones();

private:
    void addPlaneFor(const Runway& runway);
    void reconcileDrones(Hover hover);

    const TrafficContext& traffic_;
    Movers<OverflyingPlane> overflights_;
    std::set<TilePos> basesInUse_; ///< The centres of the runways that have a plane.
    Movers<RunwayPlane> runwayPlanes_;
    Movers<Drone> drones_;
};

} // namespace bm
