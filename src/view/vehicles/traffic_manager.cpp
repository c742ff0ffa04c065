#include "view/vehicles/traffic_manager.hpp"

namespace bm {
namespace {

constexpr int respawnTries = 10'001;
constexpr int tilesToTurnBack = 10;

bool isMouthTowards(const TransportMarks& marks, Side side, Network network) {
    if (network == Network::Railway) return marks.railwayTile == railwayExits.towards(side);
    return marks.roadTile == roadExits.towards(side) || marks.roadTile == highwayExits.towards(side);
}

} // namespace

TrafficManager::TrafficManager(const TrafficContext& traffic, std::vector<Group> layers, Vec2 drawMargin)
    : traffic_(traffic), layers_(std::move(layers)), drawMargin_(drawMargin) {}

TrafficManager::~TrafficManager() {
    for (const Group& layer : layers_) layer.clear();
}

void TrafficManager::run() {
    frames_.reset();
    traffic_.ui.loop.onFrame(frames_, [this] { update(); });
}

void TrafficManager::update() {
    if (traffic_.ui.scenes.isFrozen() || !traffic_.gameStats.gates.canAnimate) return;

    viewRect_ = traffic_.view.viewRect();
    drawRect_ = Rect::around(viewRect_.centre(), viewRect_.size() - drawMargin_ * 2);
    advance();
}

bool TrafficManager::isAtEdgeOfView(const Vehicle& vehicle) const {
    const Rect wholeTiles = Rect::around(viewRect_.centre(), viewRect_.size() - Vec2{tileW, tileH} * 2);
    return !wholeTiles.contains(gridToScreenXY(vehicle.nextTile()));
}

void TrafficManager::sortSprites() const {
    for (const Group& layer : layers_) layer.sortByZ();
}

std::optional<TilePos> TrafficManager::findRespawnTile(const std::function<bool(TilePos)>& suits) const {
    for (int i = 0; i < respawnTries; ++i) {
        const TilePos at{traffic_.random.between(1, maxTilesX), traffic_.random.between(1, maxTilesY)};
        if (suits(at)) return at;
    }
    return std::nullopt;
}

std::optional<Side> entryFor(const VehicleSpawn& spawn, const TileRoutes& routes, Random& random) {
    if (!spawn.route) return random.pick(routes.entryPoints);
    const auto index = static_cast<std::size_t>(*spawn.route - 1);
    return index < routes.entryPoints.size() ? std::optional(routes.entryPoints[index]) : std::nullopt;
}

TunnelPassage passageFrom(const CityMap& map, TilePos mouth, Side heading, Network network) {
    int tiles = 1;
    for (TilePos at = mouth; isOnMap(at); at = neighbour(at, heading), ++tiles) {
        if (isMouthTowards(map.getTileStats(at).transport, heading, network)) return {at, heading, tiles};
    }
    return {mouth, opposite(heading), tilesToTurnBack};
}

} // namespace bm
