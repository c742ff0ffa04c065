#include "view/vehicles/air/aeroplane.hpp"

#include "base/coordinates.hpp"
#include "view/render/motion.hpp"
#include "view/vehicles/air/flight_plans.hpp"

#include <utility>

namespace bm {
namespace {

constexpr double normalScale = 0.8;
constexpr double landingScale = 0.6;
constexpr double cruisingY = -6 * tileH;
constexpr double shortFinalY = -tileH / 2 - 6;
constexpr double standLift = 12;
constexpr double shadowAlpha = 0.1;
constexpr double appearMs = 5000;

constexpr int descentTiles = 15;
constexpr int skyMargin = 20;
constexpr double bankDegrees = 6;

/// The runway planes have four frames.
constexpr EnumArray<Side, int> frameTowards{2, 3, 4, 1};

Livery drawAirliner(const TrafficContext& traffic) {
    return Livery::named(traffic.art.planes, "landingplane_" + std::to_string(traffic.random.between(2, 12)),
                         normalScale);
}

} // namespace

Aeroplane::Aeroplane(const TrafficContext& traffic, const Livery& livery)
    : FreeMover(traffic, traffic.layers.plane, "aeroplane"), livery_(livery),
      shadow_(asShadow(livery.addTo(graphic_, 1), shadowAlpha)), aloft_(graphic_.addGroup()),
      plane_(livery.addTo(aloft_, 1)), contrail_(aloft_, "effects/contrail.json", traffic.layers.master),
      shadowLivery_(livery) {
    graphic_.setAlpha(0);
    graphic_.setScale(normalScale);
    graphic_.onFrame([this] { contrail_.fitToZoom(traffic_.zoom()); });
}

void Aeroplane::face(int frame) {
    plane_.setPicture(livery_.facing(frame));
    shadow_.setPicture(shadowLivery_.facing(frame));
}

void Aeroplane::appearAt(Vec2 point) {
    traffic_.layers.plane.insert(graphic_);
    graphic_.setPosition(point);
    graphic_.fadeIn(appearMs);
    aloft_.setY(cruisingY);
    contrail_.emitter.setAlpha(1);
    contrail_.emitter.restart();
}

OverflyingPlane::OverflyingPlane(const TrafficContext& traffic)
    : Aeroplane(traffic, Livery::named(traffic.art.planes, "plane_1", normalScale)) {
    fly();
}

void OverflyingPlane::fly() {
    Overflight flight = planOverflight(traffic_.random, drawPace());
    appearAt(flight.start);
    travel(std::move(flight.legs), [this] {
        contrail_.emitter.stop();
        graphic_.tweenTo({.alpha = 0}, {.time = 2000, .onComplete = [this] { fly(); }});
    });
}

RunwayPlane::RunwayPlane(const TrafficContext& traffic, std::set<TilePos>& basesInUse, const Runway& runway,
                         double delayMs)
    : Aeroplane(traffic, drawAirliner(traffic)), basesInUse_(basesInUse), delayMs_(traffic.skipsDelays ? 0 : delayMs) {
    // Drawn this much lower, it has its wheels on the centre line at the stand.
    plane_.setY(standLift);
    shadow_.setY(standLift);
    contrail_.emitter.setY(standLift);
    approach(runway);
}

void RunwayPlane::approach(const Runway& runway) {
    runway_ = runway;
    basesInUse_.insert(base());
    holdsRunway_ = true;
    timeToFlyOneTile_ = drawPace();
    livery_ = drawAirliner(traffic_);
    graphic_.after(delayMs_, [this] { flyIn(); });
}

void RunwayPlane::release() {
    // Once it has taken off, the runway may be another's.
    if (std::exchange(holdsRunway_, false)) basesInUse_.erase(base());
}

Side RunwayPlane::heading() const {
    const Side forwards = runway_.isAlongX() ? Side::Right : Side::Down;
    return runway_.direction > 0 ? forwards : opposite(forwards);
}

Vec2 RunwayPlane::pointAt(int tilesAlong) const {
    return gridToScreenXY(neighbour(base(), heading(), tilesAlong));
}

int RunwayPlane::tilesToSky(Side side) const {
    const EnumArray<Side, int> toEdge{base().y, maxTilesX - base().x, maxTilesY - base().y, base().x};
    // A long runway near the edge must not have its planes fly backwards.
    return std::max(toEdge[side] + skyMargin, glidePath());
}

int RunwayPlane::glidePath() const {
    return runway_.length() + descentTiles;
}

double RunwayPlane::timeToLand() const {
    return descentTiles * timeToFlyOneTile_;
}

double RunwayPlane::timeToTaxi() const {
    return timeToFlyOneTile_ * runway_.length() * 1.5;
}

double RunwayPlane::bank() const {
    return heading() == Side::Right || heading() == Side::Up ? -bankDegrees : bankDegrees;
}

void RunwayPlane::moveTo(Vec2 point, double time, Easing easing, void (RunwayPlane::*next)()) {
    addMotion(graphic_, {.to = point, .time = time, .easing = easing, .onComplete = [this, next] { (this->*next)(); }});
}

void RunwayPlane::tweenPictures(const TweenGoal& goal, const Timing& timing) const {
    plane_.tweenTo(goal, timing);
    shadow_.tweenTo(goal, timing);
}

void RunwayPlane::flyAmongBuildings() {
    depth_ = {};
    sorting_ = graphic_.onFrame([this] {
        sortInto(traffic_.layers.building, depth_.follow(traffic_.map, position(), -aloft_.y(), heading()));
    });
}

void RunwayPlane::flyIn() {
    const int tilesOut = tilesToSky(opposite(heading()));
    const double flightInTime = (tilesOut - glidePath()) * timeToFlyOneTile_;
    face(frameTowards[heading()]);
    appearAt(pointAt(-tilesOut));
    moveTo(pointAt(-glidePath()), flightInTime, easing::linear, &RunwayPlane::descend);
    contrail_.emitter.tweenTo({.alpha = 0}, {.time = appearMs,
                                             .delay = std::max(flightInTime - appearMs, 0.0),
                                             .easing = easing::inCubic,
                                             .onComplete = [this] { contrail_.emitter.stop(); }});
}

void RunwayPlane::descend() {
    const double time = timeToLand();
    flyAmongBuildings();
    moveTo(pointAt(-runway_.length()), time, easing::linear, &RunwayPlane::rollOut);
    aloft_.tweenTo({.y = shortFinalY}, {.time = time});
    tweenPictures({.scale = landingScale}, {.time = time});
    tweenPictures({.rotation = bank()}, {.time = time / 2, .easing = easing::inSine});
}

void RunwayPlane::rollOut() {
    const double time = timeToTaxi();
    moveTo(pointAt(0) - Vec2{0, standLift}, time, easing::outSine, &RunwayPlane::park);
    aloft_.tweenTo({.y = 0}, {.time = time, .easing = easing::outQuint});
    tweenPictures({.rotation = 0}, {.time = time / 1.5, .easing = easing::outSine});
}

void RunwayPlane::park() {
    sorting_.cancel();
    traffic_.payFare(base(), Earner::Aeroplane);
    graphic_.after(traffic_.random.between(6000, 20'000), [this] { takeOff(); });
}

void RunwayPlane::takeOff() {
    const double time = timeToTaxi();
    release();
    flyAmongBuildings();
    moveTo(pointAt(runway_.length()), time, easing::inSine, &RunwayPlane::climb);
    aloft_.tweenTo({.y = shortFinalY}, {.time = time, .easing = easing::inQuart});
    tweenPictures({.rotation = bank()}, {.time = time, .easing = easing::inSine});
}

void RunwayPlane::climb() {
    const double time = timeToLand();
    moveTo(pointAt(glidePath()), time, easing::linear, &RunwayPlane::flyOut);
    aloft_.tweenTo({.y = cruisingY}, {.time = time});
    tweenPictures({.scale = normalScale, .rotation = 0}, {.time = time, .easing = easing::inSine});
}

void RunwayPlane::flyOut() {
    sorting_.cancel();
    traffic_.layers.plane.insert(graphic_);
    contrail_.emitter.start();
    contrail_.emitter.fadeIn(3000);

    const int tilesOut = tilesToSky(heading());
    const double flightOutTime = (tilesOut - glidePath()) * timeToFlyOneTile_;
    graphic_.tweenTo({.alpha = 0}, {.time = std::min(flightOutTime, 1000.0),
                                    .delay = std::max(flightOutTime - appearMs, 0.0),
                                    .onComplete = [this] { contrail_.emitter.stop(); }});
    moveTo(pointAt(tilesOut), flightOutTime, easing::linear, &RunwayPlane::chooseNextRunway);
}

void RunwayPlane::chooseNextRunway() {
    std::vector<Runway> free = traffic_.map.sites.validRunways;
    std::erase_if(free, [this](const Runway& runway) { return basesInUse_.contains(runway.centre); });
    if (free.empty()) return graphic_.remove();
    approach(traffic_.random.pick(free));
}

} // namespace bm
