#include "view/vehicles/road/road_signals.hpp"

#include "view/vehicles/traffic_manager.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr int lastFrameOfPhase = 750;
constexpr int shortClearance = 60;
constexpr int tollRestFrames = 60;
constexpr double rewardDelayMs = 1000;

} // namespace

void TrafficLights::rebuild() {
    lights_ = tilesWhere([this](TilePos at) { return traffic_.marksAt(at).isTrafficLights; });
    isGreenAlongY_ = false;
    show();
}

void TrafficLights::tick() {
    if (++counter_ <= lastFrameOfPhase) return;
    counter_ = 0;
    isGreenAlongY_ = !isGreenAlongY_;
    show();
}

void TrafficLights::show() const {
    for (const TilePos at : lights_) {
        const int firstFrame = traffic_.marksAt(at).isHighway ? 3 : 1;
        traffic_.view.showTrafficLights(at, firstFrame + (isGreenAlongY_ ? 1 : 0));
    }
}

bool TrafficLights::isRed(TilePos at, Side entry) const {
    return traffic_.marksAt(at).isTrafficLights && isAlongY(entry) != isGreenAlongY_;
}

int TrafficLights::waitAt(TilePos at) const {
    return lastFrameOfPhase - counter_ + (traffic_.marksAt(at).isHighway ? longClearance : shortClearance);
}

void TollsAndFares::charge(const Car& car, TilePos at) {
    const TransportMarks& marks = traffic_.marksAt(at);
    const auto earn = [&](Earner kind) { pending_.push_back({at, kind, traffic_.ui.loop.nowMs() + rewardDelayMs}); };

    const bool isOpen = marks.isToll && std::ranges::find(restingTolls_, at, &RestingToll::at) == restingTolls_.end();
    if (isOpen && traffic_.gameStats.gates.myMap && traffic_.view.isVisible(at)) {
        earn(Earner::Car);
        restingTolls_.push_back({at, tollRestFrames});
    } else if (marks.isBusStop && car.carType == car_types::bus && car.hasStopped > 0) {
        earn(Earner::Bus);
    }
}

void TollsAndFares::tick() {
    std::erase_if(restingTolls_, [](RestingToll& toll) { return --toll.framesLeft == 0; });

    // They fall due in the order in which they were earned.
    while (!pending_.empty() && pending_.front().dueMs <= traffic_.ui.loop.nowMs()) {
        const Reward reward = pending_.front();
        pending_.erase(pending_.begin());
        traffic_.payFare(reward.at, reward.kind);
    }
}

} // namespace bm
