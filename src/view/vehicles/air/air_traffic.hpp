/// Keeps the aeroplanes and drones in step with the runways and ports. See `TrafficControl` for the verbs.
#pragma once

#include "view/vehicles/air/aeroplane.hpp"
#include "view/vehicles/air/drone.hpp"

namespace bm {

class AirTraffic {
public:
    explicit AirTraffic(const TrafficContext& traffic) : traffic_(traffic) {}

    void enableAeroplanes();
    void disableAeroplanes();
    void checkAeroplanes();
    /// Strikes off the planes that found no runway, and counts the rest.
    void countAeroplanes();

    void enableDrones() { reconcileDrones(Hover::Low); }
    void checkDrones() { reconcileDrones(Hover::High); }
    void disableDrones();

private:
    void addPlaneFor(const Runway& runway);
    void reconcileDrones(Hover hover);

    const TrafficContext& traffic_;
    Movers<OverflyingPlane> overflights_;
    Movers<RunwayPlane> runwayPlanes_;
    Movers<Drone> drones_;
};

} // namespace bm
