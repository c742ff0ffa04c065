#include "view/vehicles/air/drone.hpp"

#include "base/coordinates.hpp"
#include "city/world/map_rebuild.hpp"
#include "view/render/drone_pads.hpp"
#include "view/vehicles/air/flight_plans.hpp"

namespace bm {
namespace {

constexpr double highHoverLift = 10;
constexpr int kinds = 5;
constexpr double restingScale = 0.4;
constexpr double flyingScale = 0.5;
constexpr double shadowAlpha = 0.1;
constexpr double shadowFadeMs = 2000;
constexpr double wobbleHeight = 3;

} // namespace

std::vector<DronePad> dronePads(const Port& port, Hover hover) {
    std::vector<DronePad> pads;
    for (const DronePadRow& row : dronePadRows) {
        if (row.port != port.building->name) continue;
        const double lift = hover == Hover::High && row.port.starts_with('m') ? highHoverLift : 0;
        const Vec2 offset{port.mirrored ? -row.offset.x : row.offset.x, row.offset.y + tileH / 4 - lift};
        pads.push_back({gridToScreenXY(port.anchor) + offset, port.mirrored ? mirrorOf(row.heading) : row.heading});
    }
    return pads;
}

Drone::Drone(const TrafficContext& traffic, const Port& port, const DronePad& pad)
    : FreeMover(traffic, traffic.layers.drone, "drone"), port_(port), pad_(pad),
      msPerUnit_(traffic.random.between(1500, 4500)), flightHeight_(traffic.random.between(-150, -100)),
      livery_(
          Livery::named(traffic.art.planes, "drone_" + std::to_string(traffic.random.between(1, kinds)), restingScale)),
      drone_(livery_.addTo(graphic_, pad.heading)),
      shadow_(asShadow(livery_.addTo(traffic.layers.drone, pad.heading), 0)) {
    graphic_.setPosition(pad.at);
    shadow_.setPosition(pad.at);
    rest();
}

void Drone::face(int heading) {
    drone_.setPicture(livery_.facing(heading));
    shadow_.setPicture(livery_.facing(heading));
}

void Drone::sortOntoPort() {
    sortInto(traffic_.layers.building, depthKey(port_.anchor, port_.building->size) + 1);
}

void Drone::rest() {
    sortOntoPort();
    graphic_.after(traffic_.random.between(100, 500), [this] { wobble(-wobbleHeight); });
    graphic_.after(traffic_.random.between(10'000, 60'000), [this] { takeOff(); });
}

void Drone::wobble(double by) {
    const double time = traffic_.random.between(2500, 5000);
    graphic_.tweenTo({.y = by, .relative = true},
                     {.time = time, .easing = easing::inOutSine, .onComplete = [this, by] { wobble(-by); }});
}

double Drone::changeHeight(double y, double scale, std::function<void()> then) const {
    const double time = traffic_.random.between(5000, 10'000);
    drone_.tweenTo({.y = y, .scale = scale},
                   {.time = time, .easing = easing::inOutSine, .onComplete = std::move(then)});
    return time;
}

void Drone::takeOff() {
    graphic_.cancelTweens();
    shadow_.tweenTo({.alpha = shadowAlpha}, {.time = 2 * shadowFadeMs});
    changeHeight(flightHeight_, flyingScale, [this] { fly(); });
}

void Drone::fly() {
    following_ = graphic_.onFrame([this] {
        shadow_.setPosition(position());
        keepSortedIn(traffic_.layers.building);
    });
    travel(planDroneFlight(traffic_.random, pad_.at, pad_.heading, msPerUnit_), [this] { land(); });
}

void Drone::land() {
    following_.cancel();
    sortOntoPort();
    const double time = changeHeight(0, restingScale, [this] {
        traffic_.payFare(port_.anchor, Earner::Drone, position());
        rest();
    });
    shadow_.tweenTo({.alpha = 0}, {.time = shadowFadeMs, .delay = time - shadowFadeMs});
}

} // namespace bm
