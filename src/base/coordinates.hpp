/// Conversions between tiles, map space (where tile graphics are placed) and the screen. None of them clamps.
#pragma once

#include "base/constants.hpp"
#include "base/tile_pos.hpp"
#include "base/vec2.hpp"

#include <cmath>

namespace bm {

/// How map space lies on the screen.
struct MapProjection {
    Vec2 pan; ///< the screen point of the map's origin
    double zoom = 1;
    double yScaleOffset = defaultYScaleOffset;

    Vec2 toScreen(Vec2 point) const { return {pan.x + point.x * zoom, pan.y + point.y * zoom * yScaleOffset}; }
    Vec2 toMap(Vec2 point) const { return {(point.x - pan.x) / zoom, (point.y - pan.y) / (zoom * yScaleOffset)}; }
};

/// The centre of a tile's diamond in map space; fractions give the points between. Tile (100, 100) is the origin.
constexpr Vec2 gridToScreenXY(double x, double y) {
    return {(x - y) * tileW / 2, (x + y) * tileH / 2 - tileH / 2 * maxTilesY};
}

constexpr Vec2 gridToScreenXY(TilePos tile) {
    return gridToScreenXY(tile.x, tile.y);
}

/// The tile whose diamond holds a point of map space.
TilePos worldXYToGrid(Vec2 point);

/// The tile under a point of the screen.
TilePos screenXYToGrid(Vec2 point, const MapProjection& camera);

/// The straight distance between two points.
inline double getRadius(Vec2 from, Vec2 to) {
    return (to - from).length();
}

/// The same in tiles.
inline double getRadius(TilePos from, TilePos to) {
    return std::hypot(to.x - from.x, to.y - from.y);
}

} // namespace bm
