/// The rippling water that lies under every map, and the patch of sunlight on it.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

#include <optional>
#include <vector>

namespace bm {

class Camera;
class CityMap;

/// The water is cut into planes, and the land is drawn over them. Ripples are the dearest pixels of a frame, so a
/// plane has a shape only while it is in view and some of it is wet.
class WaterPlanes {
public:
    WaterPlanes(const Group& layer, const CityMap& map);

    /// Water may have come or gone there.
    void markStale(const TileRect& tiles);
    /// Shows the planes that reach into a box of map space, and no others.
    void show(const Rect& view);
    void showAll();
    /// Keeps the glint near the middle of the screen. It lags a little behind the camera, as a reflection would.
    void moveGlint(const Camera& camera) const;

private:
    struct Plane {
        Rect box; ///< in map space
        TileRect tiles;
        std::optional<bool> isWet; ///< absent until it has been looked at
        Shape shape;
    };

    bool isWet(Plane& plane) const;
    Shape addShape(Vec2 centre) const;

    const CityMap& map_;
    Group layer_;
    Picture ripples_;
    Image glint_;
    std::vector<Plane> planes_; ///< row by row
    std::vector<Plane*> shown_;
};

} // namespace bm
