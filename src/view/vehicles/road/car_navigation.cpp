#include "view/vehicles/road/car_navigation.hpp"

#include "city/world/city.hpp"
#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

constexpr int roadSpeed = 2;
constexpr int slowLaneSpeed = 3;
constexpr int fastLaneSpeed = 4;
constexpr int tilesBetweenStops = 5;
constexpr int leastFpsForStops = 25;
/// A car changes layers this many points from the foot of a ramp, when it is clear of it.
constexpr int rampClearance = 20;

const TransportMarks& marksAt(const City& city, TilePos at) {
    return city.map.getTileStats(at).transport;
}

bool isRampAhead(const City& city, TilePos at, Side heading) {
    return marksAt(city, neighbour(at, heading)).overpassTile == ramps.towards(heading);
}

bool callsAt(const Car& car, BuildingType type) {
    if (type == BuildingType::Decorations) return false;
    const bool isWorks =
        type == BuildingType::Industrial || type == BuildingType::Utilities || type == BuildingType::Transport;
    return isWorks ? car.isLarge() && car.carType != car_types::bus : car.carType <= car_types::lastOrdinary;
}

bool wantsToStop(const City& city, const Car& car, const Arrival& arrival) {
    const TileStats& here = city.map.getTileStats(arrival.tile);
    const TilePos kerb = neighbour(arrival.tile, clockwise(arrival.entry));
    if (!arrival.mayStop || car.hasStopped > 0 || city.gameStats.view.avgFPS < leastFpsForStops) return false;
    if (here.waterTile > 0 || !isOnMap(kerb)) return false;
    if (here.transport.isBusStop) return car.carType == car_types::bus;

    const BuildingSpec* building = city.map.getTileStats(kerb).occupancy.building;
    if (!building) return false;
    if (building->cityService) return car.carType == car_types::ofService[*building->cityService];
    return city.random.oneIn(5) && !here.occupancy.isBuilding() && callsAt(car, building->type);
}

const Route& plainRoute(const City& city, Car& car, const Arrival& arrival, Piece piece, const RouteList& routes) {
    car.speed = roadSpeed;
    if (piece != straights.along(arrival.entry)) return city.random.pick(routes);
    if (!wantsToStop(city, car, arrival)) return routes.front();

    car.hasStopped = tilesBetweenStops;
    return routes.back();
}

void chooseLane(const City& city, Car& car, const Arrival& arrival, int routeCount) {
    const bool isTunnel = city.map[arrival.tile].isTunnelExit();
    if (!car.lane) car.lane = car.isLarge() ? lanes::slow : city.random.between(1, routeCount);

    // The fast lane is the one that lines up with a ramp.
    const bool adjoinsRamp = car.roadType == RoadLayer::Overpass || isRampAhead(city, arrival.tile, arrival.entry);
    if (isTunnel && adjoinsRamp) car.lane = lanes::fast;
}

const Route& highwayRoute(const City& city, Car& car, const RouteList& routes) {
    constexpr int toTurningRoute = 2;
    const int count = static_cast<int>(routes.size());
    int lane = *car.lane % 2 == 0 && count > 1 ? lanes::fast : lanes::slow;
    car.speed = lane == lanes::fast ? fastLaneSpeed : slowLaneSpeed;
    if (lane + toTurningRoute <= count && city.random.oneIn(3)) {
        lane += toTurningRoute;
        if (count == 3) car.speed = roadSpeed;
    }
    car.lane = lane;
    return routes[static_cast<std::size_t>(lane - 1)];
}

void planLayerSwitches(const City& city, Car& car, RoadLayer followed) {
    using enum RoadLayer;
    const TransportMarks& marks = marksAt(city, car.tile);
    const Side exit = car.route->exit;
    const int length = car.route->length();
    const bool rampAhead = isRampAhead(city, car.tile, exit);
    // Under a deck the car must stay on the lower layer for as long as it can.
    const bool underDeck = rampAhead && marks.overpassTile != 0;

    car.layerSwitches = {};
    if (car.roadType == Road) {
        if (rampAhead || followed == Overpass) {
            car.layerSwitches = {LayerSwitch{length - (underDeck ? 2 : rampClearance), Overpass}};
        }
    } else if (followed == Road && rampAhead) {
        const bool leavesAtTheBack = exit == Side::Left || exit == Side::Up;
        car.layerSwitches = {LayerSwitch{underDeck ? 2 : rampClearance, Road},
                             LayerSwitch{length - (underDeck && leavesAtTheBack ? 10 : rampClearance), Overpass}};
    } else if (followed == Road) {
        car.layerSwitches = {LayerSwitch{rampClearance, Road}};
        if (marks.isTrafficLights) car.roadType = Road;
    }
}

} // namespace

bool pickRoute(const City& city, Car& car, const Arrival& arrival) {
    if (!isOnMap(arrival.tile)) return false;

    const TransportMarks& marks = marksAt(city, arrival.tile);
    const auto pieceOn = [&](RoadLayer layer) {
        return layer == RoadLayer::Road ? marks.roadTile : marks.overpassTile;
    };
    RoadLayer followed = car.roadType;
    if (!carRoutes().find(pieceOn(followed), arrival.entry)) {
        followed = followed == RoadLayer::Road ? RoadLayer::Overpass : RoadLayer::Road;
    }
    const Piece piece = pieceOn(followed);
    const RouteList* routes = carRoutes().find(piece, arrival.entry);
    if (!routes) return false;

    if (car.hasStopped > 0) --car.hasStopped;
    if (isHighway(piece)) {
        chooseLane(city, car, arrival, static_cast<int>(routes->size()));
    } else {
        car.lane.reset();
    }

    const Route& route = car.lane ? highwayRoute(city, car, *routes) : plainRoute(city, car, arrival, piece, *routes);
    car.take(route, arrival.tile, piece);
    car.speed = route.speed.value_or(car.speed);
    planLayerSwitches(city, car, followed);
    return true;
}

} // namespace bm
