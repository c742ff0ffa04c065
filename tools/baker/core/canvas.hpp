/// The camera: how a model is laid on a picture.
#pragma once

#include "core/geometry.hpp"

namespace bm::baker {

constexpr int tilePixelsWide = 200, tilePixelsHigh = 100;
/// On the map a metre is 10 pixels sideways and 5 down along x or y, and this many upwards along z.
constexpr double pixelsPerMetreUp = 12.2474487;
/// Opaque ground runs this far past its tile, so that neighbours overlap and no seam shows.
constexpr double tileBleed = 0.14;

/// An orthographic view from the front corner of the lot, with the sun to the left.
struct Canvas {
    int width = tilePixelsWide, height = tilePixelsHigh;
    double originX = tilePixelsWide / 2, originY = 0; ///< the pixel on which the model's origin lands
    double zoom = 1;                                  ///< 1 is the scale of the map
    double elevation = 30;                            ///< degrees above the horizon; 30 is the map's

    /// A footprint of `tiles` whose front corner is the bottom centre of a picture `height` pixels high.
    static constexpr Canvas footprint(int tiles, int height) {
        return {tiles * tilePixelsWide, height, tiles * tilePixelsWide / 2.0, 1.0 * height - tiles * tilePixelsHigh};
    }
    /// The model's origin in the middle of the picture.
    static constexpr Canvas centred(int width, int height, double zoom = 1) {
        return {width, height, width / 2.0, height / 2.0, zoom};
    }
};

/// The point at height `z` that the game shows (right, down) screen units away from the centre of the front tile of a
/// footprint of `tiles`. The game places emitters, drones and rockets by such offsets.
constexpr Vec3 pointAtOffset(int tiles, double right, double down, double z = 0) {
    const double centre = (tiles - 0.5) * tileMetres, sum = (2 * down + z * pixelsPerMetreUp) / 5,
                 difference = right / 5;
    return {centre + (sum + difference) / 2, centre + (sum - difference) / 2, z};
}

} // namespace bm::baker
