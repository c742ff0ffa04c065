/*
 * Fits the pictured area to the screen by its tighter side, and turns a point of the fitted map
 * back into a tile.
 */
#include "view/overlays/citymap/map_frame.hpp"

#include "base/numbers.hpp"

namespace bm {
namespace {

constexpr int edgeTolerance = 10;
/// Keeps the far corner clear of the heading.
constexpr double headingRoom = 40;

bool isNearMap(int coordinate, int tiles) {
    return coordinate > -edgeTolerance && coordinate <= tiles + edgeTolerance;
}

} // namespace

MapFrame MapFrame::fittedTo(Vec2 screenSize) {
    return {std::min(screenSize.x / pictured.width(), (screenSize.y - headingRoom) / (pictured.height() * squash))};
}

std::optional<TilePos> MapFrame::tileAt(Vec2 point) const {
    // Going right raises x and lowers y, while going down raises both, so the tile is the middle
    // one moved by their sum and difference.
    const double across = point.x * maxTilesX / size().x;
    const double down = point.y * maxTilesY / size().y;
    const TilePos tile{floorToInt(maxTilesX / 2.0 + 0.5 + across + down),
                       floorToInt(maxTilesY / 2.0 + 0.5 + down - across)};
    if (!isNearMap(tile.x, maxTilesX) || !isNearMap(tile.y, maxTilesY)) return std::nullopt;
    return clampToMap(tile);
}

} // namespace bm
