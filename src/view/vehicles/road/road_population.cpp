#include "view/vehicles/road/road_population.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/simulation/city_rates.hpp"
#include "view/vehicles/road/car.hpp"
#include "view/vehicles/traffic_manager.hpp"

namespace bm {
namespace {

constexpr int maxSpecialCars = 300;
constexpr int maxTruckPercent = 10;
constexpr int maxPeopleTiles = 5000;

/// The commoner models stand in it more than once.
constexpr int ordinaryCars[] = {2,  2,  2,  10, 10, 10, 11, 11, 11, 18, 18, 18, 1, 1,  8,  8,  12, 12, 15, 15, 17,
                                17, 20, 20, 23, 23, 25, 25, 3,  4,  5,  6,  7,  9, 13, 14, 16, 19, 21, 22, 24, 26};

bool hasSpawnPiece(const Tile& tile) {
    return carSpawnPieces.contains(tile.indexRoad()) || carSpawnPieces.contains(tile.indexOverpass());
}

class CarPlanner {
public:
    explicit CarPlanner(const TrafficContext& traffic) : traffic_(traffic) {}

    std::vector<VehicleSpawn> plan() && {
        totals_.totalCars = totals_.totalTrucks = totals_.totalBuses = totals_.totalSpecialCars = 0;
        findCandidates();
        addSpecialVehicles();

        totals_.maxCars = traffic_.thinned(std::min(static_cast<int>(candidates_.size()), maxCars));
        const std::optional<int> trucks = truckPercent();
        logLine("max cars = {}, roadCount = {}, industrial % = {}", totals_.maxCars, roadCount_, trucks.value_or(0));
        allowForPublicTransport();
        for (int i = 0; i < totals_.maxCarsAdjusted; ++i) fillPlace(drawTile(candidates_, random_), trucks);
        return std::move(spawns_);
    }

private:
    void findCandidates() {
        for (const TilePos at : mapTiles) {
            const Tile& tile = map_[at];
            if ((!tile.isRoad() && !tile.isOverpass()) || tile.isOverpassExit() || tile.isTunnelExit()) continue;

            if (!hasNeighbour(at, [this](TilePos next) { return hasSpawnPiece(map_[next]); })) continue;
            ++roadCount_;
            if (hasSpawnPiece(tile)) candidates_.push_back(at);
        }
    }

    int vehicleFor(CityService service) {
        if (service == CityService::Emergency) return random_.between(car_types::police, car_types::ambulance);
        return car_types::ofService[service];
    }

    /// That of a service beside the tile which has none yet.
    std::optional<int> claimServiceVehicle(TilePos at) {
        for (const Side side : {Side::Right, Side::Left, Side::Down, Side::Up}) {
            const TilePos next = neighbour(at, side);
            const Occupancy& lot = map_.getTileStats(next).occupancy;
            if (served_[next] || !lot.building || !lot.building->cityService) continue;

            for (const TilePos near : footprint(lot.anchor, lot.building->size).grownBy(1).clippedTo(gridTiles)) {
                served_[near] = true;
            }
            return vehicleFor(*lot.building->cityService);
        }
        return std::nullopt;
    }

    bool isBusStop(TilePos at) const {
        const Piece road = map_[at].indexRoad();
        return (road == straights.along(Side::Up) || road == straights.along(Side::Left)) &&
               isBuildingABusStop(map_.getTileStats(at).occupancy.name());
    }

    void addSpecialVehicles() {
        const int limit = traffic_.thinned(maxSpecialCars);
        int specialTiles = 0;
        for (auto i = std::ssize(candidates_) - 1; i >= 0 && totals_.totalSpecialCars <= limit; --i) {
            const TilePos at = candidates_[static_cast<std::size_t>(i)];
            std::optional<int> type = claimServiceVehicle(at);
            if (isBusStop(at)) {
                type = car_types::bus;
                totals_.totalBuses += 2;
            }
            if (!type) continue;

            candidates_.erase(candidates_.begin() + i);
            --roadCount_;
            if (++specialTiles % 2 != 0 && traffic_.isThinned()) continue;

            ++totals_.totalSpecialCars;
            if (type == car_types::bus) {
                spawns_.insert(spawns_.end(), {{at, 1, *type}, {at, 2, *type}});
            } else {
                spawns_.push_back({at, random_.between(1, 2), *type});
            }
        }
    }

    /// None in a city with neither jobs nor residents.
    std::optional<int> truckPercent() const {
        const auto jobs = static_cast<double>(city_.totalJobs());
        if (city_.residential == 0) return jobs > 0 ? std::optional(maxTruckPercent) : std::nullopt;
        return floorToInt(mclamp(jobs / static_cast<double>(city_.residential) * 100, 0, maxTruckPercent));
    }

    void allowForPublicTransport() {
        using enum TransportKind;
        const auto residents = static_cast<double>(city_.residential);
        const auto& seats = city_.transportCapacity;
        const double capacity =
            mclamp(seats[Buses] + seats[Train] + seats[Subway], 0, maxPublicTransportShare * residents);

        totals_.totalPublicTransportCapacity = capacity;
        totals_.carsRemovedByPublicTransport = floorToInt(divideOr(totals_.maxCars * capacity, residents));
        totals_.maxCarsAdjusted = totals_.maxCars - totals_.carsRemovedByPublicTransport;
        if (capacity > 0) logLine("  public transport removes {} cars", totals_.carsRemovedByPublicTransport);
    }

    void fillPlace(TilePos at, std::optional<int> truckPercent) {
        const int draw = random_.between(0, 100);
        if (truckPercent && draw <= *truckPercent) {
            spawns_.push_back({at, 1, random_.between(car_types::firstTruck, car_types::lastTruck)});
            ++totals_.totalTrucks;
            return;
        }
        for (int route = 1; route <= (draw >= 50 ? 2 : 1); ++route) {
            spawns_.push_back({at, route, random_.pick(ordinaryCars)});
            ++totals_.totalCars;
        }
    }

    const TrafficContext& traffic_;
    const CityMap& map_ = traffic_.map;
    const CityTotals& city_ = traffic_.gameStats.totals;
    TrafficTotals& totals_ = traffic_.gameStats.traffic;
    Random& random_ = traffic_.random;

    std::vector<TilePos> candidates_;
    int roadCount_ = 0;
    Grid<bool> served_;
    std::vector<VehicleSpawn> spawns_;
};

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

std::vector<VehicleSpawn> planCars(const TrafficContext& traffic) {
    return CarPlanner(traffic).plan();
}

std::vector<VehicleSpawn> planPeople(const TrafficContext& traffic) {
    std::vector<TilePos> candidates = tilesWhere([&](TilePos at) { return isStartForPeople(traffic, at); });
    const int candidateCount = static_cast<int>(candidates.size());

    std::vector<VehicleSpawn> spawns;
    for (int left = traffic.thinned(std::min(candidateCount, maxPeopleTiles)); left > 0; --left) {
        const TilePos at = drawTile(candidates, traffic.random);
        spawns.insert(spawns.end(), traffic.map[at].isRoad() ? 2 : 1, {at});
    }
    logLine("peopleToSpawn = {}, roadCount = {}", spawns.size(), candidateCount);
    traffic.gameStats.traffic.totalPeople = static_cast<int>(spawns.size());
    return spawns;
}

} // namespace bm
