#include "view/vehicles/water/ship.hpp"

namespace bm {
namespace {

/// In the order of `ShipKind`.
constexpr const char* hullNames[] = {"ship_1", "ship_3", "ship_4"};
constexpr double hullScale = 0.45;
constexpr double restMs = 60'000;

} // namespace

Ship::Ship(const TrafficContext& traffic, const Port& port, const Berth& berth, double delayMs)
    : FreeMover(traffic, traffic.layers.ship, "ship"), port_(port), berth_(berth),
      delayMs_(traffic.skipsDelays ? 0 : delayMs),
      livery_(Livery::named(traffic.art.boats, hullNames[static_cast<int>(berth.kind)], hullScale)),
      hull_(livery_.addTo(graphic_, berth.heading)), wake_(graphic_, "effects/shipwake.json", traffic.layers.ship) {
    wake_.emitter.setPosition({0, 5});
    graphic_.setPosition(berth.restingPoint());
    sortInto(traffic.layers.ship, depthAt(position()));
    sailAfter(delayMs_);
}

void Ship::sailAfter(double ms) {
    graphic_.after(ms, [this] { sail(); });
}

void Ship::sail() {
    std::vector<TravelLeg> voyage = planVoyage(traffic_.map, berth_, traffic_.random);
    if (voyage.empty()) return;

    wake_.emitter.start();
    underWay_ = graphic_.onFrame([this] {
        wake_.fitToZoom(traffic_.zoom());
        keepSortedIn(traffic_.layers.ship);
    });
    travel(
        std::move(voyage), [this] { dock(); }, easing::outSine);
}

void Ship::dock() {
    underWay_.cancel();
    wake_.emitter.stop();
    traffic_.payFare(port_.anchor, Earner::Ship, position());
    sailAfter(restMs + delayMs_);
}

} // namespace bm
