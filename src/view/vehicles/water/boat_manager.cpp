#include "view/vehicles/water/boat_manager.hpp"

#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

constexpr Vec2 drawMargin{200, 250};
constexpr double nearZoom = 1.2;
constexpr int designs = 5;

void hide(Speedboat& boat) {
    boat.sprite.hide();
    boat.wake.emitter.remove();
}

} // namespace

BoatManager::BoatManager(const TrafficContext& traffic) : TrafficManager(traffic, {traffic.layers.boat}, drawMargin) {
    run();
}

void BoatManager::changeShift(const std::vector<Duty>& gone, const std::vector<VehicleSpawn>& newcomers) {
    boats_.dismiss(gone, hide);
    for (const VehicleSpawn& spawn : newcomers) add(spawn);
}

void BoatManager::add(const VehicleSpawn& spawn) {
    Speedboat boat{{.speed = boats_.numGroups(), .duty = spawn.duty}};
    const std::string design = "yacht_" + std::to_string(traffic_.random.between(1, designs));
    boat.sprite = VehicleSprite(Livery::named(traffic_.art.boats, design, artScale));
    if (!putOn(boat, spawn.tile)) return;
    boat.settleAnywhere(traffic_.random);
    boats_.add(std::move(boat));
}

bool BoatManager::pickRoute(Speedboat& boat, TilePos tile, Side entry) const {
    const RouteList* routes = isOnMap(tile) ? boatRoutes().find(shapeAt(tile), entry) : nullptr;
    if (!routes) return false;

    // It leaves the first route one time in three at a fork, and one in six on open water.
    const int others = static_cast<int>(routes->size()) - 1;
    const bool strays = others > 0 && traffic_.random.oneIn(3 * others);
    boat.take((*routes)[static_cast<std::size_t>(strays ? traffic_.random.between(1, others) : 0)], tile,
              shapeAt(tile));
    return true;
}

bool BoatManager::putOn(Speedboat& boat, TilePos tile) const {
    const TileRoutes* routes = boatRoutes().find(shapeAt(tile));
    return routes && pickRoute(boat, tile, traffic_.random.pick(routes->entryPoints));
}

void BoatManager::leaveTile(Speedboat& boat) const {
    if (isAtEdgeOfView(boat) && pickRoute(boat, boat.tile, opposite(boat.route->exit))) return;
    if (pickRoute(boat, boat.nextTile(), boat.route->exit)) return;
    hide(boat);
    const auto tile = findRespawnTile([this](TilePos at) { return shapeAt(at) > 0; });
    boat.isValid = tile && putOn(boat, *tile);
}

void BoatManager::advance() {
    boats_.changeGroups(traffic_.zoom(), nearZoom);
    for (Speedboat* boat : boats_.nextGroup()) {
        if (boat->isValid && isInView(*boat)) {
            if (boat->stepOffRoute()) leaveTile(*boat);
            boat->settle();
        }
        if (boat->isValid && isInDrawRect(*boat)) {
            draw(*boat);
        } else {
            hide(*boat);
        }
    }
}

void BoatManager::draw(Speedboat& boat) const {
    const Group& layer = traffic_.layers.boat;
    if (!boat.sprite.isShown()) {
        boat.wake = ParticleTrail(layer, "effects/boatwake.json", layer);
        boat.wake.emitter.start();
    }
    boat.wake.fitToZoom(traffic_.zoom());
    boat.wake.emitter.setPosition(boat.at);
    boat.sprite.show(layer, boat.at, boat.pathPoint());
}

} // namespace bm
