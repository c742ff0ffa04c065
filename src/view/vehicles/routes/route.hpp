/// The ways across one tile, compiled to points, so that a step is an index and two additions.
#pragma once

#include "base/enum_array.hpp"
#include "base/vec2.hpp"
#include "city/world/pieces.hpp"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace bm {

struct Marks {
    bool hidden = false;
    bool tunnel = false; ///< On the way into a tunnel's mouth.
    bool slowDown = false;
    bool speedUp = false;
    bool pause = false; ///< The vehicle dwells here.
};

struct PathPoint {
    Vec2 offset;            ///< Of the sprite, from the tile's centre.
    std::uint8_t frame = 1; ///< The heading: 1 to 16, or for pedestrians 1 to 8.
    std::int8_t angle = 0;  ///< The sprite's tilt on a ramp, in degrees.
    Marks marks;
};

/// On which hand of the road somebody walks.
enum class Pavement : std::uint8_t { None, Right, Left };

struct Route {
    std::vector<PathPoint> path;
    Side exit = Side::Up;
    /// For cars: the speed at which it is taken, whatever the lane.
    std::optional<int> speed;
    /// For pedestrians: where it begins and ends.
    Pavement from = Pavement::None;
    Pavement onto = Pavement::None;

    int length() const { return static_cast<int>(path.size()); }
    /// Points count from 1. Before the first lies the first again, where a vehicle waits out a tunnel.
    const PathPoint& at(int point) const { return path[static_cast<std::size_t>(std::clamp(point, 1, length()) - 1)]; }
};

/// The routes open to a vehicle. Their order carries meaning; see "route_tables.hpp".
using RouteList = std::vector<Route>;

/// The directions of travel, in the order in which a tile's entry points are counted.
inline constexpr std::array entryOrder{Side::Down, Side::Left, Side::Up, Side::Right};

/// All the routes of one shape of piece, by the direction in which a vehicle is travelling when it arrives.
struct TileRoutes {
    template <typename RoutesForEntry>
    explicit TileRoutes(RoutesForEntry routesFor) {
        for (const Side entry : entryOrder) {
            routes[entry] = routesFor(entry);
            if (!routes[entry].empty()) entryPoints.push_back(entry);
        }
    }

    EnumArray<Side, RouteList> routes;
    std::vector<Side> entryPoints;
};

class RouteTable {
public:
    /// Pieces of one shape may share their routes.
    void define(Piece piece, std::shared_ptr<const TileRoutes> routes) {
        const auto index = static_cast<std::size_t>(piece);
        if (index >= tiles_.size()) tiles_.resize(index + 1);
        tiles_[index] = std::move(routes);
    }

    /// Null for a piece that is not in the table.
    const TileRoutes* find(Piece piece) const {
        const auto index = static_cast<std::size_t>(piece);
        return index < tiles_.size() ? tiles_[index].get() : nullptr;
    }

    /// Null if there is no way across the piece from that direction.
    const RouteList* find(Piece piece, Side entry) const {
        const TileRoutes* tile = find(piece);
        return tile && !tile->routes[entry].empty() ? &tile->routes[entry] : nullptr;
    }

private:
    std::vector<std::shared_ptr<const TileRoutes>> tiles_;
};

} // namespace bm
