/// What lies under and over every map alike: the water, its glint and the design grid.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

class Camera;

/// Nine rippling planes that together are as large as the map.
void addWaterPlanes(const Group& layer);

/// A patch of sunlight, to lie on the planes.
Image addWaterGlint(const Group& layer);
/// Keeps it near the middle of the screen. It lags a little behind the camera, as a reflection would.
void moveWaterGlint(const Image& glint, const Camera& camera);

/// A line along every tile edge, each fifth one bolder.
void addDesignGrid(const Group& layer);

} // namespace bm
