#include "view/vehicles/rail/train_manager.hpp"

#include "base/log.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/vehicles/countdown.hpp"
#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

constexpr Vec2 drawMargin{150, 200};
constexpr double nearZoom = 1.2;
constexpr int leastFpsOutOfView = 30;

constexpr int liveries = 8;
constexpr int surfaceCarriages = 7;
constexpr int subwayCarriages = 8;
constexpr int pointsPerCarriage = 16;

constexpr int tilesBetweenStops = 10;
constexpr double rewardDelayMs = 1000;
constexpr int pointsPerTunnelTile = 20;

constexpr int patience = 60;
constexpr int updatesIgnoredWhenNew = 30;
constexpr double obstacleReach = 5;
/// The point ahead of an engine at which it feels for other trains, by heading.
constexpr Vec2 probeOffsets[headingCount] = {
    {-8, -4}, {-3, -4}, {0, -6}, {3, -4}, {8, -4}, {6.5, -1}, {10, 2},   {6.5, 2},
    {8, 4},   {3, 4},   {0, 6},  {-3, 4}, {-8, 4}, {-6.5, 2}, {-10, -2}, {-6.5, -2},
};

constexpr PieceSet straightPieces = "5, 6";
constexpr PieceSet junctionPieces = "11-22";

const Group& trainLayer(const TrafficContext& traffic, Railway railway) {
    return railway == Railway::Subway ? traffic.layers.subwayTrain : traffic.layers.train;
}

} // namespace

TrainManager::TrainManager(const TrafficContext& traffic, Railway railway, Owner rewards,
                           const std::vector<VehicleSpawn>& spawns)
    : TrafficManager(traffic, {trainLayer(traffic, railway)}, drawMargin), railway_(railway),
      routes_(isSubway() ? subwayRoutes() : railRoutes()), layer_(trainLayer(traffic, railway)),
      sheet_(traffic.ui.display.textures().sheet(sheetFile)), rewards_(std::move(rewards)) {
    for (const VehicleSpawn& spawn : spawns) add(spawn);
    run();
}

Piece TrainManager::pieceAt(TilePos at) const {
    return isSubway() ? traffic_.marksAt(at).subwayTile : traffic_.marksAt(at).railwayTile;
}

bool TrainManager::isStation(TilePos at) const {
    return isSubway() ? traffic_.marksAt(at).isSubwayStation : traffic_.map.getTileStats(at).isStation;
}

int TrainManager::carriageSpacing() const {
    return pointsPerCarriage / trains_.numGroups();
}

Train TrainManager::assemble() const {
    const Livery livery = isSubway()
                              ? Livery{&sheet_, 1, 0.25, BlendMode::Screen}
                              : Livery{&sheet_, traffic_.random.between(0, liveries - 1) * headingCount + 1, 0.28};
    Train train{{.speed = trains_.numGroups()}};
    train.engine = VehicleSprite(livery);
    train.carriages.resize(isSubway() ? subwayCarriages : surfaceCarriages, {.sprite = train.engine});
    train.canStop = tilesBetweenStops;
    train.doNotCollisionCheck = updatesIgnoredWhenNew;
    return train;
}

void TrainManager::add(const VehicleSpawn& spawn) {
    const TileRoutes* routes = routes_.find(pieceAt(spawn.tile));
    if (!routes) return;
    const auto entry = entryFor(spawn, *routes, traffic_.random);
    if (!entry) return logLine("no valid entry point at {},{}", spawn.tile.x, spawn.tile.y);

    Train train = assemble();
    if (!pickRoute(train, spawn.tile, *entry)) {
        return logLine("invalid train spawn at {},{}", spawn.tile.x, spawn.tile.y);
    }
    train.duty = spawn.duty;
    train.settle();

    // The carriages leave the platform one by one: nobody knows what lies behind it.
    train.trail.assign(train.carriages.size() * static_cast<std::size_t>(carriageSpacing()),
                       {train.at, &train.pathPoint()});
    trains_.add(std::move(train));
}

bool TrainManager::pickRoute(Train& train, TilePos tile, Side entry) const {
    const Piece piece = pieceAt(tile);
    const RouteList* routes = routes_.find(piece, entry);
    if (!routes) return false;

    const bool isStraight = straightPieces.contains(piece);
    const bool isMainLine = junctionPieces.contains(piece) && routes->size() == 3;
    // A train draws up to the far end of a platform.
    const bool isAtPlatformEnd = isStation(tile) && !isStation(neighbour(tile, entry));

    const Route* route = &routes->front();
    if ((isStraight || isMainLine) && isAtPlatformEnd && train.canStop == 0) {
        route = &(*routes)[1];
        train.canStop = tilesBetweenStops;
        const Earner earner = isSubway() ? Earner::Subway : Earner::Train;
        traffic_.ui.loop.after(rewards_, rewardDelayMs,
                               [&traffic = traffic_, tile, earner] { traffic.payFare(tile, earner); });
    } else if (isMainLine) {
        if (traffic_.random.oneIn(4)) route = &routes->back();
    } else if (!isStraight) {
        route = &traffic_.random.pick(*routes);
    }
    train.take(*route, tile, piece);
    return true;
}

std::optional<TilePos> TrainManager::drawRespawnTile() {
    const auto isStraight = [this](TilePos at) { return straightPieces.contains(pieceAt(at)); };
    if (isSubway()) {
        return findRespawnTile([&](TilePos at) { return pieceAt(at) > 0 && hasNeighbour(at, isStraight); });
    }
    if (!respawnTiles_) {
        respawnTiles_ = tilesWhere([&](TilePos at) { return isStraight(at) && liesBetween(at, isStraight); });
    }
    return respawnTiles_->empty() ? std::nullopt : std::optional(traffic_.random.pick(*respawnTiles_));
}

bool TrainManager::respawn(Train& train) {
    train.hide();
    const std::optional<TilePos> found = drawRespawnTile();
    const TilePos tile = found.value_or(TilePos{});
    const TileRoutes* routes = routes_.find(pieceAt(tile));
    train.isValid = routes && pickRoute(train, tile, traffic_.random.pick(routes->entryPoints));

    const char* outcome = train.isValid ? "respawn" : found ? "no route for" : "no tile for";
    logLine("{} {}{},{}", outcome, isSubway() ? "subway at \t" : "train at ", tile.x, tile.y);
    return train.isValid;
}

void TrainManager::startTrains() {
    for (Train& train : trains_) {
        if (train.isValid && pieceAt(train.tile) == train.piece) continue;
        train.pause.reset();
        train.doNotCollisionCheck.reset();
        if (respawn(train)) train.settleAnywhere(traffic_.random);
    }
    run();
}

void TrainManager::changeShift(const std::vector<Duty>& gone, const std::vector<VehicleSpawn>& newcomers) {
    trains_.dismiss(gone, [](Train& train) { train.hide(); });
    for (const VehicleSpawn& spawn : newcomers) add(spawn);
}

void TrainManager::changeGroups() {
    using Regrouping = Fleet<Train>::Regrouping;
    const Regrouping change = trains_.changeGroups(traffic_.zoom(), nearZoom);
    if (change == Regrouping::None) return;

    // With steps of another length, the trail needs half or twice as many records to be as long as it was.
    for (Train& train : trains_) {
        std::deque<Train::TrailRecord> trail;
        for (std::size_t i = 0; i < train.trail.size(); ++i) {
            const std::size_t copies = change == Regrouping::Joined ? 2 : (i + 1) % 2;
            trail.insert(trail.end(), copies, train.trail[i]);
        }
        train.trail = std::move(trail);
    }
}

void TrainManager::advance() {
    if (!isSubway()) changeGroups();
    movesOutOfView_ = !isSubway() && traffic_.gameStats.view.avgFPS >= leastFpsOutOfView;

    for (Train* train : trains_.nextGroup()) {
        if (!train->isValid) continue;
        // Its carriages may be in view at the other mouth.
        const bool isUnderground = train->isInTunnel() || train->pathPoint().marks.tunnel;
        if (movesOutOfView_ || isUnderground || isInView(*train)) drive(*train, isUnderground || isInDrawRect(*train));
    }
    sortSprites();
}

void TrainManager::drive(Train& train, bool isDrawn) {
    countDown(train.doNotCollisionCheck);
    if (train.pause) {
        if (waitPatiently(train, patience) && (movesOutOfView_ || isDrawn)) holdIf(isBlocked(train), train.pause);
        return;
    }
    if (!train.pathPoint().marks.pause) {
        train.trail.push_front({train.at, &train.pathPoint()});
        train.trail.pop_back();
    }
    if (train.stepOffRoute() && !leaveTile(train)) isDrawn = false;
    train.settle();

    if (!isDrawn) return train.hide();
    draw(train);
    holdIf(isBlocked(train), train.pause);
}

bool TrainManager::leaveTile(Train& train) {
    TunnelPassage way{train.nextTile(), train.route->exit};
    if (train.route->path.back().marks.tunnel) {
        way = passageFrom(traffic_.map, train.tile, way.entry, Network::Railway);
    } else if (!movesOutOfView_ && isAtEdgeOfView(train)) {
        way = {train.tile, opposite(way.entry)};
    }

    const bool goesOn = pickRoute(train, way.exit, way.entry);
    if (goesOn) {
        train.point -= way.tiles * pointsPerTunnelTile;
    } else {
        logLine("{}{},{}", isSubway() ? "ooops at \t" : "warning: invalid train at ", way.exit.x, way.exit.y);
        respawn(train);
    }
    train.canStop = std::max(train.canStop - 1, 0);
    return goesOn;
}

void TrainManager::draw(Train& train) const {
    if (train.isInTunnel() || (train.pathPoint().marks.hidden && !isSubway())) {
        train.engine.hide();
    } else {
        train.engine.show(layer_, train.at, train.pathPoint());
    }

    const auto spacing = static_cast<std::size_t>(carriageSpacing());
    for (std::size_t i = 0; i < train.carriages.size(); ++i) {
        const Train::TrailRecord& record = train.trail[(i + 1) * spacing - 1];
        train.carriages[i].at = record.at;
        train.carriages[i].sprite.show(layer_, record.at, *record.point);
    }
}

bool TrainManager::isBlocked(const Train& train) const {
    const Vec2 probe = train.at + probeOffsets[train.pathPoint().frame - 1];
    const auto isHit = [&](const Train::Carriage& carriage) { return touches(probe, carriage.at, obstacleReach); };

    return std::ranges::any_of(trains_, [&](const Train& other) {
        if (&other == &train || !other.engine.isShown() || other.doNotCollisionCheck) return false;
        return touches(probe, other.at, obstacleReach) || std::ranges::any_of(other.carriages, isHit);
    });
}

} // namespace bm
