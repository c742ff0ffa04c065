/// Pictures that need no rays: level ground coloured point by point, and plain textures.
#pragma once

#include "core/family.hpp"

#include <algorithm>
#include <cmath>

namespace bm::baker {

/// Whether a point, measured from a tile's centre, lies on the tile or within `margin` of it.
inline bool isOnTile(Vec3 point, double margin = tileBleed) {
    return std::max(std::abs(point.x), std::abs(point.y)) <= tileMetres / 2 + margin;
}

/// A tile's picture of the given height, with the model's origin at the centre of the tile. `below` pixels of it lie
/// under the tile's front corner.
constexpr Canvas tileCanvas(int height = tilePixelsHigh, int below = 0) {
    return {tilePixelsWide, height, tilePixelsWide / 2.0, height - below - tilePixelsHigh / 2.0};
}

/// Level ground in daylight, as the tracer would show it.
Draw paintedGround(const Canvas& canvas, Painter painter);

/// Colours as they are to be stored, for a point whose x and y run from 0 to 1 across the picture.
Draw paintedTexture(int width, int height, Painter painter);

} // namespace bm::baker
