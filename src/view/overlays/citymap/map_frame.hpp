/// How the whole map lies on the screen when it is fitted to it. Points count from the middle of the frame.
#pragma once

#include "base/constants.hpp"
#include "base/tile_pos.hpp"
#include "base/vec2.hpp"

#include <optional>

namespace bm {

struct MapFrame {
    /// The city map has a perspective of its own, whatever the player's.
    static constexpr double squash = 0.9;
    /// In map units: the map with its border ring, and room for the towers on its far corner.
    static constexpr Rect pictured = Rect::around({}, {tileW * (maxTilesX + 2.0), tileH*(maxTilesY + 16.0)});

    /// As large as the screen allows.
    static MapFrame fittedTo(Vec2 screenSize);

    /// Where a point of map space lies.
    Vec2 fromMap(Vec2 point) const { return {point.x * scale, point.y * scale * squash}; }
    /// Of the map's diamond.
    Vec2 size() const { return fromMap({1.0 * tileW * maxTilesX, 1.0 * tileH * maxTilesY}); }

    /// A point just beyond the map gives the nearest tile on its edge; one further out, none.
    std::optional<TilePos> tileAt(Vec2 point) const;

    double scale = 1;
};

} // namespace bm
