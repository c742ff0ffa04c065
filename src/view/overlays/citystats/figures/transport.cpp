#include "view/overlays/citystats/figures/transport.hpp"

#include "city/simulation/city_rates.hpp"

#include <cmath>

namespace bm::stats {
namespace {

void addNetworks(Transport& transport, const Tile& tile) {
    if (tile.isRoad() || tile.isOverpass()) {
        const bool isWide = isHighway(tile.indexRoad());
        ++transport.roads.number;
        transport.roads.pollution += isWide ? 2 * roadPollution : roadPollution;
        transport.roads.capacity += isWide ? 45 : 20;
    }
    if (tile.isRailway()) transport.kinds[TransportKind::Train].add({.number = 1, .ecology = trackEcology});
    if (tile.isSubway()) transport.kinds[TransportKind::Subway].add({.number = 1, .ecology = trackEcology});
}

void addBuilding(Transport& transport, TilePos at, const Building& building) {
    if (building->type != BuildingType::Transport || !building->transport) return;
    if (building->transport == TransportKind::Balloon) return;

    TransportRow& row = transport.kinds[*building->transport];
    const double pollution = building.rt.pollution;
    row.add({.number = 1, .pollution = std::max(pollution, 0.0), .ecology = std::max(-pollution, 0.0)});
    row.hasBuildings = true;
    if (building.canYield) row.buildings.push_back({at, building.spec, pollution});
}

void countVehicles(Transport& transport, const GameStats& gameStats) {
    constexpr int mostPlanes = 1000;
    const TrafficTotals& traffic = gameStats.traffic;
    auto& kinds = transport.kinds;
    transport.roads.vehicles = traffic.totalCars + traffic.totalTrucks + traffic.totalSpecialCars;
    kinds[TransportKind::Buses].vehicles = traffic.totalBuses;
    kinds[TransportKind::Train].vehicles = traffic.totalHyperloopTrains;
    kinds[TransportKind::Subway].vehicles = traffic.totalSubwayTrains;
    kinds[TransportKind::Airports].vehicles = mclamp(traffic.aeroplanes - maxRandomPlanes, 0, mostPlanes);
    kinds[TransportKind::Speedboat].vehicles = traffic.totalSpeedBoats;
    kinds[TransportKind::Passengerport].vehicles = traffic.passengerShips;
    kinds[TransportKind::Drone].vehicles = traffic.drones;
    kinds[TransportKind::Seaports].vehicles = traffic.cargoShips;
    if (gameStats.settings.detail != Detail::Off)
        kinds[TransportKind::Space].vehicles = kinds[TransportKind::Space].number;
}

/// Public transport shares the cars that it replaced by capacity; the roads have the rest.
void shareTrips(Transport& transport, const TrafficTotals& traffic) {
    if (traffic.maxCarsAdjusted <= 0) return;
    const double cars = traffic.maxCarsAdjusted;
    const double publicShare = 1 - divideOr(cars, traffic.carsRemovedByPublicTransport + cars, 1);

    transport.roads.percentOfTrips = 100;
    for (const TransportKind kind : publicTransport) {
        TransportRow& row = transport.kinds[kind];
        row.percentOfTrips = roundToInt(divideOr(row.capacity, transport.publicCapacity) * 100 * publicShare);
        transport.roads.percentOfTrips -= row.percentOfTrips;
    }
}

} // namespace

Transport transportOf(const City& city) {
    const GameStats& gameStats = city.gameStats;
    Transport transport;
    for (const TilePos at : mapTiles) {
        const Tile& tile = city.map[at];
        addNetworks(transport, tile);
        if (tile.building) addBuilding(transport, at, tile.building);
    }

    transport.roads.capacity = std::ceil(transport.roads.capacity / 1000) * 1000;
    transport.total.add(transport.roads);
    for (const TransportKind kind : enumValues<TransportKind>()) {
        transport.kinds[kind].capacity = gameStats.totals.transportCapacity[kind];
        transport.total.add(transport.kinds[kind]);
    }
    for (const TransportKind kind : publicTransport) transport.publicCapacity += transport.kinds[kind].capacity;
    transport.carsReplaced = gameStats.traffic.maxCars - gameStats.traffic.maxCarsAdjusted;

    countVehicles(transport, gameStats);
    shareTrips(transport, gameStats.traffic);
    return transport;
}

} // namespace bm::stats
