/// Where the map lies on the screen.
#pragma once

#include "base/coordinates.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct PlayerSettings;

inline constexpr double defaultZoom = 1;
inline constexpr double minZoom = 0.45;
inline constexpr double maxZoom = 2.5;
/// From here on the water is lit.
inline constexpr double zoomLevelForWater = 0.75;

/// It keeps nothing of its own: the pan is the camera group's position and the zoom its x scale, so the group may
/// also be tweened directly.
class Camera {
public:
    /// Starts with the map's middle under the screen's, at the default zoom.
    Camera(Group master, const PlayerSettings& settings);

    /// The screen point of the map's origin.
    Vec2 pan() const { return master_.position(); }
    void setPan(Vec2 pan) const { master_.setPosition(pan); }

    double zoom() const { return master_.scale().x; }
    /// About the map's origin, in the player's present perspective. It is not held to the limits.
    void setZoom(double zoom) const;
    /// Held to the limits. What lies under that screen point stays there.
    void zoomAbout(Vec2 point, double zoom) const;

    MapProjection projection() const;
    Vec2 toScreen(Vec2 mapPoint) const { return projection().toScreen(mapPoint); }
    Vec2 toMap(Vec2 screenPoint) const { return projection().toMap(screenPoint); }
    /// The tile under a screen point, which may lie off the map.
    TilePos tileAt(Vec2 screenPoint) const { return screenXYToGrid(screenPoint, projection()); }
    TilePos centreTile() const;

    /// Brings a tile to the middle of the screen, unless it is within a tile of it. A `lift` of more than half a
    /// tile's height leaves it that many screen units lower.
    void centreOn(TilePos tile, double lift = 0) const;

private:
    Group master_;
    const PlayerSettings& settings_;
};

} // namespace bm
