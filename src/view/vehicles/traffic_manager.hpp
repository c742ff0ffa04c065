/// The frame of a manager, which moves one kind of vehicle over one network.
#pragma once

#include "view/vehicles/traffic_context.hpp"
#include "view/vehicles/vehicle.hpp"

#include <algorithm>
#include <functional>
#include <optional>
#include <utility>
#include <vector>

namespace bm {

/// A vehicle has a sprite only while it is drawn, so that the layers hold no more than is on the screen.
/// All of them go with the manager.
class TrafficManager {
public:
    TrafficManager(const TrafficManager&) = delete;
    TrafficManager& operator=(const TrafficManager&) = delete;
    virtual ~TrafficManager();

    /// The vehicles stay where they are.
    void stop() { frames_.reset(); }
    /// One frame's work. Nothing moves behind an overlay, or while animation is held.
    void update();

protected:
    /// Vehicles are drawn within the view rectangle less `drawMargin`.
    TrafficManager(const TrafficContext& traffic, std::vector<Group> layers, Vec2 drawMargin);

    virtual void advance() = 0;
    /// Harmless if it is running.
    void run();

    bool isInView(const Vehicle& vehicle) const { return viewRect_.contains(vehicle.at); }
    bool isInDrawRect(const Vehicle& vehicle) const { return drawRect_.contains(vehicle.at); }

    /// Whether its next tile reaches beyond the view, where it would stand still. It then turns back, unseen: otherwise
    /// a view that is left alone would drain empty.
    bool isAtEdgeOfView(const Vehicle& vehicle) const;
    /// Puts nearer sprites in front of farther ones, by the z that each was given.
    void sortSprites() const;

    /// Tries tiles at random until one suits.
    std::optional<TilePos> findRespawnTile(const std::function<bool(TilePos)>& suits) const;

    const TrafficContext& traffic_;

private:
    std::vector<Group> layers_;
    Vec2 drawMargin_;
    Rect viewRect_;
    Rect drawRect_;
    Scope frames_;
};

/// The entry point that a spawn asks for, if the tile has it.
std::optional<Side> entryFor(const VehicleSpawn& spawn, const TileRoutes& routes, Random& random);

/// How a vehicle that has driven into a tunnel comes out again.
struct TunnelPassage {
    TilePos exit;
    Side entry;
    int tiles = 0; ///< Both mouths included.
};

/// To the first mouth that faces the way of travel. If there is none, back out of the same one after a while.
TunnelPassage passageFrom(const CityMap& map, TilePos mouth, Side heading, Network network);

/// Whether the tile's two neighbours along y, or the two along x, both pass the test.
template <typename Test>
bool liesBetween(TilePos at, Test test) {
    const auto bothEnds = [&](Side side) { return test(neighbour(at, side)) && test(neighbour(at, opposite(side))); };
    return bothEnds(Side::Up) || bothEnds(Side::Left);
}

template <typename Test>
bool hasNeighbour(TilePos at, Test test) {
    return std::ranges::any_of(allSides, [&](Side side) { return test(neighbour(at, side)); });
}

/// The tiles of the map that pass the test, y running within x.
template <typename Test>
std::vector<TilePos> tilesWhere(Test test) {
    std::vector<TilePos> tiles;
    for (const TilePos at : mapTiles) {
        if (test(at)) tiles.push_back(at);
    }
    return tiles;
}

/// Takes one out of a list that is not empty. The order of the rest is not kept.
inline TilePos drawTile(std::vector<TilePos>& tiles, Random& random) {
    std::swap(random.pick(tiles), tiles.back());
    const TilePos drawn = tiles.back();
    tiles.pop_back();
    return drawn;
}

} // namespace bm
