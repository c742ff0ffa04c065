#include "view/vehicles/rail/rail_traffic.hpp"

#include "base/log.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/world/networks.hpp"
#include "view/ui/fades.hpp"

namespace bm {
namespace {

constexpr PieceSet platformTrack = "5, 6, 11-22";
constexpr int trainsPerStation = 2;

/// The tiles of the railway where a train has room to start.
std::vector<TilePos> findTrainTrack(const CityMap& map) {
    const auto isTrack = [&](TilePos at) { return platformTrack.contains(map[at].indexRailway()); };
    return tilesWhere([&](TilePos at) { return isTrack(at) && liesBetween(at, isTrack); });
}

/// The stations beside that track. Their trains start from the first tile that lies there.
std::vector<Duty> findStations(const CityMap& map, const std::vector<TilePos>& track,
                               bool (*isStation)(std::string_view)) {
    std::vector<Duty> stations;
    std::vector<TileRect> claimed;
    for (const TilePos at : track) {
        if (std::ranges::any_of(claimed, [at](TileRect area) { return area.contains(at); })) continue;

        for (const Side side : {Side::Right, Side::Left, Side::Up, Side::Down}) {
            const Occupancy& lot = map.getTileStats(neighbour(at, side)).occupancy;
            if (!isStation(lot.name())) continue;

            claimed.push_back(footprint(lot.anchor, lot.building->size).grownBy(1));
            stations.push_back({lot.anchor, lot.building, at});
            break;
        }
    }
    return stations;
}

/// One in either direction.
std::vector<VehicleSpawn> planTrains(const std::vector<Duty>& stations) {
    std::vector<VehicleSpawn> spawns;
    for (const Duty& station : stations) {
        for (int route = 1; route <= trainsPerStation; ++route) {
            spawns.push_back({.tile = station.start, .route = route, .duty = station.anchor});
        }
    }
    return spawns;
}

/// Late enough for the carriages to have left the platform.
void fadeInTrains(const Group& layer) {
    snapAlpha(layer, 0);
    layer.tweenTo({.alpha = 1}, {.time = 1000, .delay = 1500});
}

} // namespace

void RailTraffic::enableTrains() {
    checkTrainStations(traffic_.city);
    if (traffic_.isAnimationOff()) return;

    const auto track = findTrainTrack(traffic_.map);
    stations_ = findStations(traffic_.map, track, isBuildingARailStation);
    const auto spawns = planTrains(stations_);
    logLine("tracks = {}, trains = {}", track.size(), spawns.size());

    TrafficTotals& totals = traffic_.gameStats.traffic;
    totals.totalHyperloopTrains = static_cast<int>(spawns.size());
    totals.totalSubwayTrains = trainsPerStation * countSubwayStations(traffic_.city);
    trains_.emplace(traffic_, Railway::Surface, rewards_, spawns);
    fadeInTrains(traffic_.layers.train);
}

void RailTraffic::disableTrains() {
    traffic_.gameStats.traffic.totalHyperloopTrains = traffic_.gameStats.traffic.totalSubwayTrains = 0;
    snapAlpha(traffic_.layers.train, 0);
    trains_.reset();
}

void RailTraffic::stopTrains() {
    snapAlpha(traffic_.layers.train, 0);
    if (trains_) trains_->stop();
}

void RailTraffic::startTrains() {
    if (traffic_.isAnimationOff()) return;
    snapAlpha(traffic_.layers.train, 1);
    if (!trains_) return;

    followStations();
    trains_->startTrains();
}

void RailTraffic::followStations() {
    std::vector<Duty> stations = findStations(traffic_.map, findTrainTrack(traffic_.map), isBuildingARailStation);
    trains_->changeShift(without(stations_, stations), planTrains(without(stations, stations_)));
    traffic_.gameStats.traffic.totalHyperloopTrains = trainsPerStation * static_cast<int>(stations.size());
    stations_ = std::move(stations);
}

void RailTraffic::followCity() {
    // While its tool is out the railway has no trains to see, and they are looked at when it is put away.
    const bool isBeingDrawn = traffic_.city.screen.uiMode.tool == Tool::Railway;
    if (trains_ && !isBeingDrawn) followStations();
}

void RailTraffic::updateMap() {
    if (trains_) trains_->updateMap();
}

void RailTraffic::enableSubway() {
    if (traffic_.isAnimationOff()) return;

    const auto isTrack = [this](TilePos at) { return platformTrack.contains(traffic_.map[at].indexSubway()); };
    const auto track = tilesWhere([&](TilePos at) { return isTrack(at) && hasNeighbour(at, isTrack); });
    const auto spawns = planTrains(findStations(traffic_.map, track, isBuildingASubwayStation));
    logLine("tracks = {}, Subway = {}", track.size(), spawns.size());

    traffic_.gameStats.traffic.totalSubwayTrains = static_cast<int>(spawns.size());
    subway_.emplace(traffic_, Railway::Subway, rewards_, spawns);
    fadeInTrains(traffic_.layers.subwayTrain);
}

void RailTraffic::disableSubway() {
    snapAlpha(traffic_.layers.subwayTrain, 0);
    subway_.reset();
}

} // namespace bm
