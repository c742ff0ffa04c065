#include "view/vehicles/air/air_traffic.hpp"

#include "base/log.hpp"

namespace bm {
namespace {

constexpr int longestPlaneDelayMs = 60'000;

} // namespace

void AirTraffic::enableAeroplanes() {
    disableAeroplanes();
    if (traffic_.isAnimationOff()) return;

    for (int i = 0; i < maxRandomPlanes; ++i) overflights_.push_back(std::make_unique<OverflyingPlane>(traffic_));
    for (const Runway& runway : traffic_.map.sites.validRunways) addPlaneFor(runway);
    traffic_.layers.plane.setAlpha(1);
    countAeroplanes();
    logLine("planes = {}", traffic_.gameStats.traffic.aeroplanes);
}

void AirTraffic::addPlaneFor(const Runway& runway) {
    const double delayMs = traffic_.random.between(0, longestPlaneDelayMs);
    runwayPlanes_.push_back(std::make_unique<RunwayPlane>(traffic_, basesInUse_, runway, delayMs));
}

void AirTraffic::disableAeroplanes() {
    overflights_.clear();
    runwayPlanes_.clear();
    traffic_.layers.plane.setAlpha(0);
    countAeroplanes();
}

void AirTraffic::checkAeroplanes() {
    if (traffic_.isAnimationOff()) return;
    countAeroplanes();

    const std::vector<Runway>& runways = traffic_.map.sites.validRunways;
    std::erase_if(runwayPlanes_, [&](const auto& plane) {
        const auto isItsOwn = [&](const Runway& runway) { return runway.centre == plane->base(); };
        if (std::ranges::any_of(runways, isItsOwn)) return false;
        logLine("WARNING: plane has no runway");
        return true;
    });
    if (runwayPlanes_.size() <= runways.size()) {
        for (const Runway& runway : runways) {
            if (isFree(runway)) addPlaneFor(runway);
        }
    }
    countAeroplanes();
}

void AirTraffic::countAeroplanes() {
    std::erase_if(runwayPlanes_, [](const auto& plane) { return plane->isGone(); });
    traffic_.gameStats.traffic.aeroplanes = static_cast<int>(overflights_.size() + runwayPlanes_.size());
}

void AirTraffic::reconcileDrones(Hover hover) {
    if (traffic_.isAnimationOff()) return;

    const std::vector<Port>& ports = traffic_.map.sites.validDronePorts;
    for (auto gone = removeHomeless(drones_, ports); gone > 0; --gone) logLine("WARNING: drone has no port");
    for (const Port& port : ports) {
        if (isServed(port, drones_)) continue;
        for (const DronePad& pad : dronePads(port, hover)) {
            drones_.push_back(std::make_unique<Drone>(traffic_, port, pad));
        }
    }
    traffic_.gameStats.traffic.drones = static_cast<int>(drones_.size());
}

void AirTraffic::disableDrones() {
    drones_.clear();
    traffic_.gameStats.traffic.drones = 0;
}

} // namespace bm
