#include "view/vehicles/road/road_population.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/simulation/city_rates.hpp"
#include "view/vehicles/road/car.hpp"
#include "view/vehicles/traffic_manager.hpp"

namespace bm {
namespace {

constexpr int mostCars = 5000;
constexpr int maxSpecialCars = 300;
constexpr int busesPerStop = 2;
constexpr int maxTruckPercent = 10;
constexpr int maxPeopleTiles = 5000;

/// The commoner models stand in it more than once.
constexpr int ordinaryCars[] = {2,  2,  2,  10, 10, 10, 11, 11, 11, 18, 18, 18, 1, 1,  8,  8,  12, 12, 15, 15, 17,
                                17, 20, 20, 23, 23, 25, 25, 3,  4,  5,  6,  7,  9, 13, 14, 16, 19, 21, 22, 24, 26};

bool hasSpawnPiece(const Tile& tile) {
    return carSpawnPieces.contains(tile.indexRoad()) || carSpawnPieces.contains(tile.indexOverpass());
}

class CarSurvey {
public:
    explicit CarSurvey(const TrafficContext& traffic) : traffic_(traffic) {}

    CarDemand take() && {
        findStreets();
        assignDuties();
        totals_.maxCars = traffic_.thinned(std::min(static_cast<int>(demand_.streets.size()), mostCars));
        allowForPublicTransport();
        demand_.places = totals_.maxCarsAdjusted;
        return std::move(demand_);
    }

private:
    void findStreets() {
        for (const TilePos at : mapTiles) {
            const Tile& tile = map_[at];
            if ((!tile.isRoad() && !tile.isOverpass()) || tile.isOverpassExit() || tile.isTunnelExit()) continue;

            if (!hasNeighbour(at, [this](TilePos next) { return hasSpawnPiece(map_[next]); })) continue;
            ++demand_.roadCount;
            if (hasSpawnPiece(tile)) demand_.streets.push_back(at);
        }
    }

    /// The duty for a service beside the tile which has no vehicle yet.
    std::optional<Duty> claimService(TilePos at) {
        for (const Side side : {Side::Right, Side::Left, Side::Down, Side::Up}) {
            const TilePos next = neighbour(at, side);
            const Occupancy& lot = map_.getTileStats(next).occupancy;
            if (served_[next] || !lot.building || !lot.building->cityService) continue;

            for (const TilePos near : footprint(lot.anchor, lot.building->size).grownBy(1).clippedTo(gridTiles)) {
                served_[near] = true;
            }
            return Duty{lot.anchor, lot.building, at};
        }
        return std::nullopt;
    }

    bool isBusStop(TilePos at) const {
        const Piece road = map_[at].indexRoad();
        return (road == straights.along(Side::Up) || road == straights.along(Side::Left)) &&
               isBuildingABusStop(map_.getTileStats(at).occupancy.name());
    }

    /// At the lower level of animation about half of them are. That goes by their place, so that none hangs on another.
    bool isLeftOut(const Duty& duty) const {
        const int place = duty.anchor.x * maxTilesY + duty.anchor.y;
        return traffic_.isThinned() && Random(static_cast<std::uint64_t>(place)).oneIn(2);
    }

    void assignDuties() {
        const auto limit = static_cast<std::size_t>(traffic_.thinned(maxSpecialCars));
        std::vector<TilePos>& streets = demand_.streets;
        int busStops = 0;
        for (auto i = std::ssize(streets) - 1; i >= 0 && demand_.duties.size() <= limit; --i) {
            const TilePos at = streets[static_cast<std::size_t>(i)];
            std::optional<Duty> duty = claimService(at);
            if (isBusStop(at)) {
                duty = {at, map_.getTileStats(at).occupancy.building, at};
                ++busStops;
            }
            if (!duty) continue;
            streets.erase(streets.begin() + i);
            --demand_.roadCount;
            if (!isLeftOut(*duty)) demand_.duties.push_back(*duty);
        }
        totals_.totalBuses = busesPerStop * busStops;
        totals_.totalSpecialCars = static_cast<int>(demand_.duties.size());
    }

    void allowForPublicTransport() {
        using enum TransportKind;
        const CityTotals& city = traffic_.gameStats.totals;
        const auto residents = static_cast<double>(city.residential);
        const auto& seats = city.transportCapacity;
        const double capacity =
            mclamp(seats[Buses] + seats[Train] + seats[Subway], 0, maxPublicTransportShare * residents);

        totals_.totalPublicTransportCapacity = capacity;
        totals_.carsRemovedByPublicTransport = floorToInt(divideOr(totals_.maxCars * capacity, residents));
        totals_.maxCarsAdjusted = totals_.maxCars - totals_.carsRemovedByPublicTransport;
    }

    const TrafficContext& traffic_;
    const CityMap& map_ = traffic_.map;
    TrafficTotals& totals_ = traffic_.gameStats.traffic;

    CarDemand demand_;
    Grid<bool> served_;
};

int vehicleFor(CityService service, Random& random) {
    if (service == CityService::Emergency) return random.between(car_types::police, car_types::ambulance);
    return car_types::ofService[service];
}

/// None in a city with neither jobs nor residents.
std::optional<int> truckPercentOf(const CityTotals& city) {
    const auto jobs = static_cast<double>(city.totalJobs());
    if (city.residential == 0) return jobs > 0 ? std::optional(maxTruckPercent) : std::nullopt;
    return floorToInt(mclamp(jobs / static_cast<double>(city.residential) * 100, 0, maxTruckPercent));
}

bool isStartForPeople(const TrafficContext& traffic, TilePos at) {
    const Tile& tile = traffic.map[at];
    if (tile.isPath()) return !isHighway(tile.indexRoad());
    if (!tile.isRoad()) return false;

    const auto isWalkable = [&](Side side) { return traffic.marksAt(neighbour(at, side)).isValidForPerson; };
    const auto runsOn = [&](Side side) {
        return tile.indexRoad() == straights.along(side) && isWalkable(side) && isWalkable(opposite(side));
    };
    return runsOn(Side::Up) || runsOn(Side::Left);
}

} // namespace

CarDemand findCarDemand(const TrafficContext& traffic) {
    return CarSurvey(traffic).take();
}

std::vector<VehicleSpawn> planDuties(const std::vector<Duty>& duties, Random& random) {
    std::vector<VehicleSpawn> spawns;
    for (const auto& [anchor, building, start] : duties) {
        if (building->cityService) {
            spawns.push_back({start, random.between(1, 2), vehicleFor(*building->cityService, random), anchor});
        } else {
            for (int route = 1; route <= busesPerStop; ++route) {
                spawns.push_back({start, route, car_types::bus, anchor});
            }
        }
    }
    return spawns;
}

std::vector<VehicleSpawn> planCars(const TrafficContext& traffic, CarDemand demand) {
    Random& random = traffic.random;
    TrafficTotals& totals = traffic.gameStats.traffic;
    const std::optional<int> truckPercent = truckPercentOf(traffic.gameStats.totals);
    logLine("max cars = {}, roadCount = {}, industrial % = {}", totals.maxCars, demand.roadCount,
            truckPercent.value_or(0));
    if (totals.totalPublicTransportCapacity > 0) {
        logLine("  public transport removes {} cars", totals.carsRemovedByPublicTransport);
    }

    std::vector<VehicleSpawn> spawns = planDuties(demand.duties, random);
    totals.totalCars = totals.totalTrucks = 0;
    for (int i = 0; i < demand.places; ++i) {
        const TilePos at = drawTile(demand.streets, random);
        const int draw = random.between(0, 100);
        if (truckPercent && draw <= *truckPercent) {
            spawns.push_back({at, 1, random.between(car_types::firstTruck, car_types::lastTruck)});
            ++totals.totalTrucks;
            continue;
        }
        for (int route = 1; route <= (draw >= 50 ? 2 : 1); ++route) {
            spawns.push_back({at, route, random.pick(ordinaryCars)});
            ++totals.totalCars;
        }
    }
    return spawns;
}

std::vector<TilePos> findWalks(const TrafficContext& traffic) {
    return tilesWhere([&](TilePos at) { return isStartForPeople(traffic, at); });
}

std::vector<VehicleSpawn> planPeople(const TrafficContext& traffic, std::vector<TilePos> walks) {
    const int walkCount = static_cast<int>(walks.size());

    std::vector<VehicleSpawn> spawns;
    for (int left = traffic.thinned(std::min(walkCount, maxPeopleTiles)); left > 0; --left) {
        const TilePos at = drawTile(walks, traffic.random);
        spawns.insert(spawns.end(), traffic.map[at].isRoad() ? 2 : 1, {at});
    }
    logLine("peopleToSpawn = {}, roadCount = {}", spawns.size(), walkCount);
    return spawns;
}

} // namespace bm
