/// Outlines as plain values: made once, then moved, joined, filled and stroked.
#pragma once

#include <cairo.h>

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace bm::art {

/// A Cairo object with the function that destroys it.
template <typename Object>
using Owned = std::unique_ptr<Object, void (*)(Object*)>;

struct Point {
    double x = 0;
    double y = 0;
};

struct Size {
    double width = 0;
    double height = 0;
};

class Shape {
public:
    using Tracer = std::function<void(cairo_t*)>;

    explicit Shape(Tracer tracer) : tracer_(std::move(tracer)) {}

    /// Adds the outline to the context's current path.
    void trace(cairo_t* context) const { tracer_(context); }

    Shape moved(double x, double y) const;
    Shape scaled(double x, double y) const;
    Shape scaled(double factor) const { return scaled(factor, factor); }
    Shape turned(double degreesClockwise) const;
    /// Lays a figure drawn in tiles on the isometric map, where a tile is 100 by 50.
    Shape onGround() const;

    Shape operator+(const Shape& other) const;

private:
    Shape transformed(cairo_matrix_t matrix) const;

    Tracer tracer_;
};

enum class Typeface { Icons, Heavy, Chess };

/// The point at a distance from the origin, at an angle clockwise from straight up.
Point polar(double distance, double degrees);

// Unless they are given points, shapes are centred on the origin.
Shape circle(double radius);
Shape ring(double innerRadius, double outerRadius);
Shape box(double width, double height, double cornerRadius = 0);
Shape star(double outerRadius, double innerRadius, int points = 5);
Shape arc(double radius, double fromDegrees, double toDegrees);
Shape sector(double radius, double fromDegrees, double toDegrees);
Shape line(std::vector<Point> points);
Shape polygon(std::vector<Point> points);
/// Blank-separated SVG path data, with the absolute commands M, L, C and Z only.
Shape curve(std::string data);
Shape lettering(std::string text, double size, Typeface typeface = Typeface::Heavy);
/// A pictogram of the icon font, by name. Tracing it throws if the font has none of that name.
Shape glyph(std::string name, double size);

} // namespace bm::art
