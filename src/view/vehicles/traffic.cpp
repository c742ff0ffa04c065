#include "view/vehicles/traffic.hpp"

#include "city/simulation/rebuilds.hpp"
#include "engine/display/texture_cache.hpp"

namespace bm {
namespace {

constexpr double stepIntervalMs = 30;

} // namespace

Traffic::Traffic(MapView& view, FloatingTexts& floatingTexts, bool skipsDelays)
    : context_{view, floatingTexts, fares_, skipsDelays} {
    for (const std::string_view file : {PeopleManager::sheetFile, TrainManager::sheetFile}) {
        sheets_.push_back(context_.ui.display.textures().sheet(file));
        sheets_.back().preload();
    }
    context_.city.traffic.attach(scope_, *this);
    context_.ui.loop.onFrame(scope_, [this] {
        roads.followZoom();
        clouds.followZoom();
        air.countAeroplanes();
    });
}

void Traffic::enableAllAnimations() {
    if (nextStep_.active()) disableAllAnimations();

    TrafficTotals& totals = context_.gameStats.traffic;
    totals.maxCars = totals.maxCarsAdjusted = totals.carsRemovedByPublicTransport = 0;
    totals.totalCars = totals.totalTrucks = totals.totalBuses = totals.totalSpecialCars = 0;
    totals.totalHyperloopTrains = totals.totalSubwayTrains = totals.totalSpeedBoats = 0;
    if (!context_.isAnimationOff()) runEnableStep(0);
}

void Traffic::runEnableStep(std::size_t step) {
    const EventLoop::Callback steps[] = {
        [this] { rebuildTransportation(context_.city); },
        [this] { rails.enableTrains(); },
        [this] { water.enableBoats(); },
        [this] { air.enableDrones(); },
        [this] { air.enableAeroplanes(); },
        [this] { roads.enableCars(); },
        [this] { context_.gameStats.gates.canAnimate.set(true); },
        [this] { context_.view.startStopEmitters(true); },
    };
    // A tool has put away the traffic that would be in its way, and its map is not final: the rest waits for it.
    const bool mustWait = !context_.city.screen.uiMode.isIdle();
    const std::size_t next = mustWait ? step : step + 1;
    EventLoop& loop = context_.ui.loop;
    if (next < std::size(steps)) nextStep_ = loop.after(scope_, stepIntervalMs, [this, next] { runEnableStep(next); });
    // One kind that fails must not keep the others away.
    if (!mustWait) loop.protect(steps[step]);
}

void Traffic::disableAllAnimations() {
    nextStep_.cancel();
    context_.ui.loop.protect([this] {
        roads.disableCars();
        rails.disableTrains();
        air.disableDrones();
        air.disableAeroplanes();
        water.disableBoats();
        context_.view.startStopEmitters(false);
    });
    context_.gameStats.gates.canAnimate.set(false);
}

void Traffic::suspend() {
    couldAnimate_ = context_.gameStats.gates.canAnimate;
    context_.gameStats.gates.canAnimate.set(false);
}

void Traffic::resume() {
    if (couldAnimate_) context_.gameStats.gates.canAnimate.set(true);
}

void Traffic::enableSubway() {
    context_.gameStats.gates.canAnimate.set(true);
    rails.enableSubway();
}

void Traffic::updateMap() {
    rails.updateMap();
    roads.updateMap();
}

void Traffic::followCity() {
    rails.followCity();
    roads.followCity();
}

} // namespace bm
