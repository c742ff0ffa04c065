#include "base/coordinates.hpp"

#include "base/numbers.hpp"

namespace bm {

TilePos worldXYToGrid(Vec2 point) {
    const double across = point.x / (tileW / 2);
    const double down = (point.y + tileH / 2 * maxTilesY) / (tileH / 2);
    return {roundToInt((down + across) / 2), roundToInt((down - across) / 2)};
}

TilePos screenXYToGrid(Vec2 point, const MapProjection& camera) {
    return worldXYToGrid(camera.toMap(point));
}

} // namespace bm
