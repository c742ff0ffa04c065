#include "view/vehicles/road/car_manager.hpp"

#include "base/log.hpp"
#include "view/vehicles/countdown.hpp"
#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

constexpr Vec2 drawMargin{200, 250};
constexpr double nearZoom = 0.8;
constexpr int leastFpsForFullSimulation = 20;
constexpr int framesBetweenSorts = 8;

constexpr int patience = 40;
constexpr int updatesIgnoredAtKerb = 300;
constexpr int pointsPerTunnelTile = 40;
constexpr int pointsHiddenInMouth = 20;

constexpr PieceSet roadLayerSpawnPieces = "5-32, 39-74, 79-88, 99-120";

void place(Car& car) {
    car.settle();
    if (car.isLarge()) car.at.y -= 1;
}

void moveTo(Car& car, RoadLayer layer) {
    // It is made anew on the other layer when it is next drawn.
    if (car.drawnOn != layer) car.sprite.hide();
    car.roadType = car.drawnOn = layer;
}

void switchLayers(Car& car) {
    for (std::optional<LayerSwitch>& planned : car.layerSwitches) {
        if (planned && planned->point <= car.point) moveTo(car, std::exchange(planned, {})->to);
    }
}

} // namespace

CarManager::CarManager(const TrafficContext& traffic, RoadSignals& signals, const std::vector<VehicleSpawn>& spawns)
    : TrafficManager(traffic, {traffic.layers.car, traffic.layers.carOverpass}, drawMargin), signals_(signals) {
    signals_.lights.rebuild();
    for (const VehicleSpawn& spawn : spawns) add(spawn);
    run();
}

void CarManager::add(const VehicleSpawn& spawn) {
    const TransportMarks& marks = traffic_.marksAt(spawn.tile);
    const bool isOnRoad = roadLayerSpawnPieces.contains(marks.roadTile);
    const TileRoutes* routes = carRoutes().find(isOnRoad ? marks.roadTile : marks.overpassTile);
    if (!routes) return logLine("WARNING: invalid car at {},{}", spawn.tile.x, spawn.tile.y);

    Car car{{.duty = spawn.duty}, spawn.carType};
    car.sprite = VehicleSprite({&traffic_.art.cars, (car.carType - 1) * headingCount + 1, car.isLarge() ? 0.45 : 0.5});
    moveTo(car, isOnRoad ? RoadLayer::Road : RoadLayer::Overpass);

    const auto entry = entryFor(spawn, *routes, traffic_.random);
    if (!entry || !enter(car, {spawn.tile, *entry})) {
        return logLine("WARNING: invalid car spawn at {},{}", spawn.tile.x, spawn.tile.y);
    }
    const int length = car.route->length();
    car.point = car.carType <= car_types::police ? traffic_.random.between(1, length) : length / 2;
    place(car);
    queues_.add(cars_.add(std::move(car)));
}

bool CarManager::enter(Car& car, const Arrival& arrival) {
    const bool hasRoute = pickRoute(traffic_.city, car, arrival);
    if (isOnMap(arrival.tile)) signals_.takings.charge(car, arrival.tile);
    if (hasRoute) car.speed *= cars_.numGroups() / Fleet<Car>::nearGroups;
    car.leavesTunnel = false;
    return hasRoute;
}

bool CarManager::respawn(Car& car) {
    if (!respawnTiles_) {
        const auto isPaved = [this](TilePos at) {
            return traffic_.marksAt(at).roadTile != 0 || traffic_.marksAt(at).overpassTile != 0;
        };
        respawnTiles_ =
            tilesWhere([&](TilePos at) { return traffic_.marksAt(at).roadTile != 0 && liesBetween(at, isPaved); });
    }
    car.sprite.hide();
    car.stopWaiting();
    car.doNotCollisionCheck.reset();
    moveTo(car, RoadLayer::Road);

    car.isValid = false;
    if (respawnTiles_->empty()) return false;
    const TilePos tile = traffic_.random.pick(*respawnTiles_);
    const TileRoutes* routes = carRoutes().find(traffic_.marksAt(tile).roadTile);
    car.isValid = routes && enter(car, {tile, traffic_.random.pick(routes->entryPoints)});
    if (car.isValid) queues_.add(car);
    return car.isValid;
}

void CarManager::updateMap() {
    respawnTiles_.reset();
    busyKerbs_.clear();
}

int CarManager::startVehicles() {
    int invalidCars = 0;
    for (Car& car : cars_) {
        const TransportMarks& marks = traffic_.marksAt(car.tile);
        if (car.isValid && (car.piece == marks.roadTile || car.piece == marks.overpassTile)) continue;

        queues_.remove(car);
        if (respawn(car)) {
            car.settleAnywhere(traffic_.random);
        } else {
            ++invalidCars;
        }
    }
    signals_.lights.rebuild();
    if (invalidCars == 0) {
        run();
    } else {
        logLine("warning: invalidCars = {}", invalidCars);
    }
    return invalidCars;
}

void CarManager::changeShift(const std::vector<Duty>& gone, const std::vector<VehicleSpawn>& newcomers) {
    cars_.dismiss(gone, [this](Car& car) {
        queues_.remove(car);
        car.sprite.hide();
    });
    for (const VehicleSpawn& spawn : newcomers) add(spawn);
}

void CarManager::advance() {
    signals_.lights.tick();
    signals_.takings.tick();

    if (cars_.changeGroups(traffic_.zoom(), nearZoom) == Fleet<Car>::Regrouping::Split) {
        for (Car& car : cars_) car.stopWaiting();
    }
    const bool isNear = cars_.numGroups() == Fleet<Car>::nearGroups;
    isFullSimulation_ = isNear && traffic_.gameStats.view.avgFPS >= leastFpsForFullSimulation;

    for (Car* car : cars_.nextGroup()) {
        if (car->isValid && (isFullSimulation_ || isInView(*car))) {
            drive(*car, isInDrawRect(*car));
        } else {
            car->sprite.hide();
        }
    }
    if (isNear && traffic_.ui.loop.frameNumber() % framesBetweenSorts == 0) sortSprites();
}

void CarManager::drive(Car& car, bool isDrawn) {
    countDown(car.doNotCollisionCheck);
    if (wait(car, isDrawn)) return;
    if (car.stepOffRoute() && !leaveTile(car, isDrawn)) isDrawn = false;
    if (!car.isValid) return;

    const Marks& marks = car.pathPoint().marks;
    if (marks.slowDown) car.doNotCollisionCheck = updatesIgnoredAtKerb;
    if (marks.speedUp) car.doNotCollisionCheck.reset();
    if (marks.slowDown && isDrawn) busyKerbs_.insert(car.tile);
    // A car that pulls out frees the kerb, whether or not anybody sees it.
    if (marks.speedUp) busyKerbs_.erase(car.tile);
    place(car);
    switchLayers(car);

    if (isDrawn) {
        draw(car);
        if (isFullSimulation_ && !car.trafficLightPause) lookAhead(car);
    } else {
        car.sprite.hide();
    }
}

bool CarManager::wait(Car& car, bool isDrawn) {
    if (car.trafficLightPause) {
        countDown(car.trafficLightPause, Fleet<Car>::nearGroups);
        if (!car.trafficLightPause) car.stopWaiting();
        return true;
    }
    if (!car.pause) return false;
    if (waitPatiently(car, patience) && isFullSimulation_ && isDrawn) lookAhead(car);
    return true;
}

bool CarManager::leaveTile(Car& car, bool isDrawn) {
    queues_.remove(car);
    TunnelPassage way{car.nextTile(), car.route->exit};
    if (car.route->path.back().marks.tunnel) {
        way = passageFrom(traffic_.map, car.tile, way.entry, Network::Road);
    } else if (!isFullSimulation_ && isAtEdgeOfView(car)) {
        way = {car.tile, opposite(way.entry)};
    }

    if (!enter(car, {.tile = way.exit, .entry = way.entry, .mayStop = isDrawn && !busyKerbs_.contains(way.exit)})) {
        respawn(car);
        return false;
    }
    queues_.add(car);
    car.point -= way.tiles * pointsPerTunnelTile;
    car.leavesTunnel = way.tiles > 0;

    car.stopWaiting();
    if (isFullSimulation_ && isDrawn && signals_.lights.isRed(car.tile, way.entry)) {
        car.trafficLightPause = signals_.lights.waitAt(car.tile);
    }
    return true;
}

void CarManager::draw(Car& car) {
    if (car.leavesTunnel && car.point <= pointsHiddenInMouth) return car.sprite.hide();
    const Group& layer = car.drawnOn == RoadLayer::Road ? traffic_.layers.car : traffic_.layers.carOverpass;
    car.sprite.show(layer, car.at, car.pathPoint());
}

void CarManager::lookAhead(Car& car) {
    const Car* obstacle = queues_.findObstacle(car);
    holdIf(obstacle != nullptr, car.pause);
    // A queue moves off together.
    if (obstacle && obstacle->trafficLightPause > TrafficLights::longClearance) {
        car.trafficLightPause = signals_.lights.waitAt(car.tile);
    }
}

} // namespace bm
