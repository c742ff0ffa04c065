/// What lies under and over every map alike: the water, its glint and the design grid.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

namespace bm {

class Camera;
class CityMap;

/// Rippling planes that together are as large as the map, and a patch of sunlight on them. The land is drawn over
/// them, so a plane under dry land is left out: its ripples are the dearest pixels of the frame.
class WaterPlanes {
public:
    explicit WaterPlanes(const Group& layer);

    /// Water may have come or gone.
    void markStale() { isStale_ = true; }
    /// Keeps the glint near the middle of the screen. It lags a little behind the camera, as a reflection would.
    void follow(const CityMap& map, const Camera& camera);

private:
    struct Plane {
        TileRect tiles;
        Rect box; ///< in map space
        Shape shape;
        bool isWet = true;
    };

    void findWater(const CityMap& map);

    std::vector<Plane> planes_;
    Image glint_;
    bool isStale_ = true;
};

/// A line along every tile edge, each fifth one bolder.
void addDesignGrid(const Group& layer);

} // namespace bm
