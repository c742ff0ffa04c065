/// Points and boxes on the plane. x runs to the right and y downwards.
#pragma once

#include <algorithm>
#include <cmath>

namespace bm {

/// A point, an offset or a size.
struct Vec2 {
    double x = 0;
    double y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
    friend constexpr Vec2 operator*(Vec2 a, double factor) { return {a.x * factor, a.y * factor}; }
    friend constexpr Vec2 operator/(Vec2 a, double divisor) { return {a.x / divisor, a.y / divisor}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    constexpr bool operator==(const Vec2&) const = default;

    double length() const { return std::sqrt(x * x + y * y); }
};

/// An upright box.
struct Rect {
    double xMin = 0;
    double yMin = 0;
    double xMax = 0;
    double yMax = 0;

    static constexpr Rect around(Vec2 centre, Vec2 size) {
        return {centre.x - size.x / 2, centre.y - size.y / 2, centre.x + size.x / 2, centre.y + size.y / 2};
    }

    constexpr double width() const { return xMax - xMin; }
    constexpr double height() const { return yMax - yMin; }
    constexpr Vec2 size() const { return {width(), height()}; }
    constexpr Vec2 centre() const { return {(xMin + xMax) / 2, (yMin + yMax) / 2}; }

    constexpr bool contains(Vec2 p) const { return p.x >= xMin && p.x <= xMax && p.y >= yMin && p.y <= yMax; }
    constexpr bool overlaps(const Rect& other) const {
        return xMin < other.xMax && other.xMin < xMax && yMin < other.yMax && other.yMin < yMax;
    }
    constexpr Rect united(const Rect& other) const {
        return {std::min(xMin, other.xMin), std::min(yMin, other.yMin), std::max(xMax, other.xMax),
                std::max(yMax, other.yMax)};
    }
    /// The common part; it has no area if the two lie apart.
    constexpr Rect intersected(const Rect& other) const {
        const double left = std::max(xMin, other.xMin);
        const double top = std::max(yMin, other.yMin);
        return {left, top, std::max(left, std::min(xMax, other.xMax)), std::max(top, std::min(yMax, other.yMax))};
    }
    constexpr bool operator==(const Rect&) const = default;
};

} // namespace bm
