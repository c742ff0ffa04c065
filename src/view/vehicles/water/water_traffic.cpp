#include "view/vehicles/water/water_traffic.hpp"

#include "base/log.hpp"
#include "city/simulation/rebuilds.hpp"
#include "view/ui/fades.hpp"

namespace bm {
namespace {

constexpr int boatsPerMarina = 8;
constexpr int triesPerBoat = 200;
/// The shapes of water up to this one are dead ends.
constexpr int lastDeadEnd = 4;
/// The tiles along a marina's four sides, from its anchor.
constexpr TilePos moorings[] = {{1, 0}, {1, -1}, {1, -2}, {-3, 0}, {-3, -1}, {-3, -2},
                                {0, 1}, {-1, 1}, {-2, 1}, {0, -3}, {-1, -3}, {-2, -3}};

constexpr double shipDelayMs = 5000;
constexpr double shipStaggerMs = 1000;
constexpr double fadeMs = 1000;

std::optional<TilePos> findMooring(const CityMap& map, TilePos marina, Random& random) {
    for (int i = 0; i < triesPerBoat; ++i) {
        const TilePos at = marina + random.pick(moorings);
        if (isOnMap(at) && map.getTileStats(at).waterTile > lastDeadEnd && !map.isTileABuilding(at)) return at;
    }
    return std::nullopt;
}

} // namespace

void WaterTraffic::enableBoats() {
    launch([this] {
        boats_.emplace(traffic_);
        marinas_.clear();
        followMarinas();
        spawnShipsIn(mapTiles);
    });
}

void WaterTraffic::enableSpeedboats() {
    launch([this] { followMarinas(); });
}

void WaterTraffic::enableBoatsAt(TilePos anchor) {
    launch([this, anchor] { spawnShipsIn({anchor, anchor}); });
}

void WaterTraffic::launch(const std::function<void()>& spawn) {
    if (traffic_.isAnimationOff()) return;
    rebuildWater(traffic_.city);
    spawn();
    countShips();
    logLine("boats = {}, ships = {}", traffic_.gameStats.traffic.totalSpeedBoats, ships_.size());
    for (const Group& layer : {traffic_.layers.ship, traffic_.layers.boat}) layer.fadeIn(fadeMs);
}

void WaterTraffic::spawnShipsIn(TileRect area) {
    double delayMs = shipDelayMs;
    for (const TilePos at : area.clippedTo(mapTiles)) {
        const Building& building = traffic_.map[at].building;
        if (building) spawnShips({at, building.spec, building.mirrorBuilding}, delayMs, shipStaggerMs);
    }
}

void WaterTraffic::followMarinas() {
    if (!boats_) return;
    std::vector<Duty> marinas;
    for (const TilePos at : mapTiles) {
        const Building& building = traffic_.map[at].building;
        if (building && isBuildingAMarina(building.name())) marinas.push_back({at, building.spec});
    }

    std::vector<VehicleSpawn> spawns;
    for (const Duty& marina : without(marinas, marinas_)) {
        for (int i = 0; i < traffic_.thinned(boatsPerMarina); ++i) {
            const auto mooring = findMooring(traffic_.map, marina.anchor, traffic_.random);
            if (mooring) spawns.push_back({.tile = *mooring, .duty = marina.anchor});
        }
    }
    boats_->changeShift(without(marinas_, marinas), spawns);
    marinas_ = std::move(marinas);
    traffic_.gameStats.traffic.totalSpeedBoats = boats_->boats().size();
}

void WaterTraffic::spawnShips(const Port& port, double& delayMs, double staggerMs) {
    if (!isBuildingAPort(port.building->name) || isServed(port, ships_)) return;
    for (const Berth& berth : shipBerths(port)) {
        ships_.push_back(std::make_unique<Ship>(traffic_, port, berth, delayMs += staggerMs));
    }
}

void WaterTraffic::checkBoats() {
    if (traffic_.isAnimationOff()) return;
    followMarinas();

    const std::vector<Port>& ports = traffic_.map.sites.validShipPorts;
    for (auto gone = removeHomeless(ships_, ports); gone > 0; --gone) logLine("WARNING: ship has no port");
    double delayMs = shipDelayMs;
    for (const Port& port : ports) spawnShips(port, delayMs, 0);
    countShips();
}

void WaterTraffic::disableBoats() {
    for (const Group& layer : {traffic_.layers.ship, traffic_.layers.boat}) snapAlpha(layer, 0);
    boats_.reset();
    ships_.clear();
    countShips();
}

void WaterTraffic::countShips() const {
    TrafficTotals& totals = traffic_.gameStats.traffic;
    totals.passengerShips = totals.cargoShips = 0;
    for (const auto& ship : ships_) ++(ship->carriesPassengers() ? totals.passengerShips : totals.cargoShips);
}

} // namespace bm
