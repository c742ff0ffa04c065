#include "view/vehicles/road/road_traffic.hpp"

#include "base/log.hpp"
#include "view/ui/fades.hpp"

namespace bm {
namespace {

constexpr double peopleFadeMs = 250;

/// The crowd grows with the streets, but is not sent elsewhere for a few of them.
bool isStillFit(int planned, int now) {
    constexpr int tolerance = 10; // One in so many.
    return std::abs(now - planned) * tolerance <= planned;
}

} // namespace

void RoadTraffic::setCarAlpha(double alpha) const {
    traffic_.layers.car.setAlpha(alpha);
    traffic_.layers.carOverpass.setAlpha(alpha);
}

void RoadTraffic::enableCars() {
    if (traffic_.isAnimationOff()) return;
    const CarDemand demand = findCarDemand(traffic_);
    cars_.emplace(traffic_, signals_, planCars(traffic_, demand));
    duties_ = demand.duties;
    places_ = demand.places;
    setCarAlpha(1);
    enablePeople();

    const TrafficTotals& totals = traffic_.gameStats.traffic;
    logLine("  cars = {}, trucks = {}, buses = {}, special = {}", totals.totalCars, totals.totalTrucks,
            totals.totalBuses, totals.totalSpecialCars);
}

void RoadTraffic::disableCars() {
    setCarAlpha(0);
    cars_.reset();
    disablePeople();
}

void RoadTraffic::stopCars() {
    setCarAlpha(0);
    if (cars_) cars_->stop();
    stopPeople();
}

void RoadTraffic::startCars() {
    if (traffic_.isAnimationOff()) return;
    setCarAlpha(1);
    if (cars_) {
        CarDemand demand = findCarDemand(traffic_);
        assign(std::move(demand.duties));
        const bool isFit = isStillFit(places_, demand.places);
        const int invalid = isFit ? cars_->startVehicles() : 0;
        if (invalid > 0) logLine("invalid cars = {}", invalid);
        if (!isFit || invalid > 0) {
            disableCars();
            enableCars();
        }
    }
    startPeople();
}

void RoadTraffic::updateMap() {
    signals_.takings.openTolls();
    if (cars_) cars_->updateMap();
}

void RoadTraffic::followCity() {
    if (cars_) assign(findCarDemand(traffic_).duties);
}

void RoadTraffic::assign(std::vector<Duty> duties) {
    cars_->changeShift(without(duties_, duties), planDuties(without(duties, duties_), traffic_.random));
    duties_ = std::move(duties);
}

bool RoadTraffic::canShowPeople() const {
    return !traffic_.isAnimationOff() && !traffic_.gameStats.view.gridView && traffic_.zoom() >= zoomLevelForPeople;
}

bool RoadTraffic::isToolInTheWay() const {
    const Tool tool = traffic_.city.screen.uiMode.tool;
    return tool == Tool::Path || tool == Tool::Road || tool == Tool::Overpass || tool == Tool::Subway;
}

void RoadTraffic::enablePeople() {
    if (people_ || !canShowPeople()) return;
    std::vector<TilePos> walks = findWalks(traffic_);
    walks_ = static_cast<int>(walks.size());
    people_.emplace(traffic_, planPeople(traffic_, std::move(walks)));
    hasPeople_ = true;

    const Group& layer = traffic_.layers.people;
    layer.setVisible(true);
    fadeInAnew(layer, peopleFadeMs);
}

void RoadTraffic::disablePeople() {
    people_.reset();
    hasPeople_ = false;
    traffic_.layers.people.setVisible(false);
}

void RoadTraffic::stopPeople() {
    traffic_.layers.people.setVisible(false);
    if (people_) people_->stop();
}

void RoadTraffic::startPeople() {
    if (!canShowPeople() || isToolInTheWay()) return;
    traffic_.layers.people.setVisible(true);

    if (people_ && isStillFit(walks_, static_cast<int>(findWalks(traffic_).size()))) {
        const int invalid = people_->startPeople();
        if (invalid == 0) return;
        logLine("invalid People = {}", invalid);
    }
    disablePeople();
    enablePeople();
}

void RoadTraffic::followZoom() {
    const GameStats& stats = traffic_.gameStats;
    if (!stats.gates.canAnimate || stats.view.gridView || traffic_.isAnimationOff() || isToolInTheWay()) return;

    const bool isNear = traffic_.zoom() >= zoomLevelForPeople;
    if (isNear == hasPeople_) return;
    isNear ? startPeople() : stopPeople();
    hasPeople_ = isNear;
}

} // namespace bm
