/// Affine maps of the plane.
#pragma once

#include "base/vec2.hpp"

#include <cmath>
#include <numbers>
#include <optional>

namespace bm {

constexpr double radians(double degrees) {
    return degrees * std::numbers::pi / 180;
}

struct Transform {
    Vec2 xAxis{1, 0};
    Vec2 yAxis{0, 1};
    Vec2 origin;

    /// Scales, then turns, then moves.
    static Transform of(Vec2 position, Vec2 scale, double degrees = 0) {
        if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
        const double cos = std::cos(radians(degrees));
        const double sin = std::sin(radians(degrees));
        return {{cos * scale.x, sin * scale.x}, {-sin * scale.y, cos * scale.y}, position};
    }

    /// Maps the square from (0, 0) to (1, 1) onto a box.
    static Transform onto(const Rect& box) { return of({box.xMin, box.yMin}, box.size()); }

    Vec2 vector(Vec2 v) const { return xAxis * v.x + yAxis * v.y; }
    Vec2 point(Vec2 p) const { return vector(p) + origin; }
    /// The upright box around the mapped box.
    Rect box(const Rect& r) const {
        const Vec2 across = xAxis * r.width();
        const Vec2 down = yAxis * r.height();
        return Rect::around(point(r.centre()),
                            {std::abs(across.x) + std::abs(down.x), std::abs(across.y) + std::abs(down.y)});
    }

    /// First `inner`, then this.
    Transform operator*(const Transform& inner) const {
        return {vector(inner.xAxis), vector(inner.yAxis), point(inner.origin)};
    }

    /// Nothing if the map flattens the plane.
    std::optional<Transform> inverse() const {
        const double area = determinant();
        if (area == 0) return std::nullopt;
        Transform back{{yAxis.y / area, -xAxis.y / area}, {-yAxis.x / area, xAxis.x / area}, {}};
        back.origin = -back.vector(origin);
        return back;
    }

    double determinant() const { return xAxis.x * yAxis.y - xAxis.y * yAxis.x; }
    bool isUpright() const { return xAxis.y == 0 && yAxis.x == 0; }
};

} // namespace bm
