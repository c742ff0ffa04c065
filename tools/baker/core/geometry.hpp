/// Points, rectangles and boxes in model space: metres, +x down-right on screen, +y down-left, +z up.
#pragma once

#include <algorithm>
#include <cmath>

namespace bm::baker {

constexpr double pi = 3.14159265358979323846;
constexpr double tileMetres = 10;
/// For building a thing and its mirror image.
constexpr double bothSides[] = {-1, 1};

/// A point or a direction. `{x, y}` is a point on the ground.
struct Vec3 {
    double x = 0, y = 0, z = 0;
    bool operator==(const Vec3&) const = default;
};

constexpr Vec3 up{0, 0, 1};

constexpr Vec3 operator+(Vec3 a, Vec3 b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z};
}
constexpr Vec3 operator-(Vec3 a, Vec3 b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z};
}
constexpr Vec3 operator-(Vec3 a) {
    return {-a.x, -a.y, -a.z};
}
constexpr Vec3 operator*(Vec3 a, Vec3 b) {
    return {a.x * b.x, a.y * b.y, a.z * b.z};
}
constexpr Vec3 operator*(Vec3 a, double factor) {
    return {a.x * factor, a.y * factor, a.z * factor};
}
constexpr Vec3& operator+=(Vec3& a, Vec3 b) {
    return a = a + b;
}
constexpr double dot(Vec3 a, Vec3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
constexpr Vec3 cross(Vec3 a, Vec3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline double length(Vec3 a) {
    return std::sqrt(dot(a, a));
}
inline Vec3 unit(Vec3 a) {
    return a * (1 / (length(a) + 1e-12));
}
/// Some unit vector at right angles to `axis`; a level one unless the axis is nearly upright.
inline Vec3 perpendicular(Vec3 axis) {
    return unit(cross(axis, std::abs(axis.z) < 0.9 ? up : Vec3{1, 0, 0}));
}

constexpr double mix(double from, double to, double share) {
    return from + (to - from) * share;
}
constexpr Vec3 mix(Vec3 from, Vec3 to, double share) {
    return from + (to - from) * share;
}
constexpr double saturate(double value) {
    return std::clamp(value, 0.0, 1.0);
}
inline double fraction(double value) {
    return value - std::floor(value);
}
/// 0 at `from`, 1 at `to`, and an S-curve between; `to` may be the smaller.
constexpr double smoothStep(double from, double to, double value) {
    const double share = saturate((value - from) / (to - from));
    return share * share * (3 - 2 * share);
}

constexpr double radians(double degrees) {
    return degrees * pi / 180;
}
/// Angles run from +x (0) to +y (90): clockwise on screen.
inline Vec3 polar(double radius, double degrees, double z = 0) {
    return {radius * std::cos(radians(degrees)), radius * std::sin(radians(degrees)), z};
}
inline double headingOf(Vec3 direction) {
    return std::atan2(direction.y, direction.x) * 180 / pi;
}

struct Box;

/// A level rectangle by its back corner; `z` is its height above the ground.
struct Rect {
    double x = 0, y = 0, width = 0, depth = 0, z = 0;

    constexpr Vec3 point(double alongX, double alongY) const { return {x + width * alongX, y + depth * alongY, z}; }
    constexpr Vec3 centre() const { return point(0.5, 0.5); }
    /// Smaller by `margin` on every side; a negative margin grows it.
    constexpr Rect inset(double margin) const {
        return {x + margin, y + margin, width - 2 * margin, depth - 2 * margin, z};
    }
    constexpr Rect raised(double rise) const { return {x, y, width, depth, z + rise}; }
    /// The box of this height that stands on the rectangle.
    constexpr Box tall(double height) const;
};

constexpr Rect squareAbout(Vec3 centre, double side) {
    return Rect{centre.x, centre.y, 0, 0, centre.z}.inset(-side / 2);
}

/// An upright box by its lower back corner.
struct Box {
    double x = 0, y = 0, z = 0, width = 0, depth = 0, height = 0;

    constexpr Rect base() const { return {x, y, width, depth, z}; }
    constexpr Rect top() const { return {x, y, width, depth, z + height}; }
    constexpr Box inset(double margin) const { return base().inset(margin).tall(height); }
};

constexpr Box Rect::tall(double height) const {
    return {x, y, z, width, depth, height};
}

} // namespace bm::baker
