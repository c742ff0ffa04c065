#include "view/render/camera.hpp"

#include "city/state/player_settings.hpp"
#include "engine/display/screen.hpp"

namespace bm {

namespace {

/// Whatever the window's shape, its middle is that of the reference area.
constexpr Vec2 screenCentre = Screen::reference / 2;

} // namespace

Camera::Camera(Group master, const PlayerSettings& settings) : master_(std::move(master)), settings_(settings) {
    setPan(screenCentre);
    setZoom(defaultZoom);
}

void Camera::setZoom(double zoom) const {
    master_.setScale({zoom, zoom * settings_.yScaleOffset});
}

void Camera::zoomAbout(Vec2 point, double zoom) const {
    const Vec2 pivot = toMap(point);
    setZoom(std::clamp(zoom, minZoom, maxZoom));
    master_.moveBy(point - toScreen(pivot));
}

MapProjection Camera::projection() const {
    const Vec2 scale = master_.scale();
    if (scale.x <= 0 || scale.y <= 0) return {.pan = pan()};
    return {.pan = pan(), .zoom = scale.x, .yScaleOffset = scale.y / scale.x};
}

TilePos Camera::centreTile() const {
    return tileAt(screenCentre);
}

void Camera::centreOn(TilePos tile, double lift) const {
    Vec2 shift = toScreen(gridToScreenXY(centreTile())) - toScreen(gridToScreenXY(tile));
    if (std::abs(lift) > tileH / 2) shift.y += lift;
    if (std::abs(shift.x) > tileW || std::abs(shift.y) > tileH) master_.moveBy(shift);
}

} // namespace bm
