/// A picture to draw on, in screen units, with the origin at its centre.
#pragma once

#include "paint.hpp"
#include "shape.hpp"

#include <functional>
#include <string>

namespace bm::art {

class Canvas {
public:
    /// The density is the number of pixels to a unit.
    Canvas(Size size, double density);
    /// A PNG file, at one pixel to the unit.
    static Canvas load(const std::string& path);

    Size size() const { return size_; }
    int pixelWidth() const { return cairo_image_surface_get_width(surface_.get()); }
    int pixelHeight() const { return cairo_image_surface_get_height(surface_.get()); }

    Canvas& fill(const Shape& shape, const Paint& paint);
    Canvas& stroke(const Shape& shape, const Paint& paint, double width);
    /// Fills the shape grown by a margin, which rounds its corners.
    Canvas& fillGrown(const Shape& shape, const Paint& paint, double margin);
    /// Fills the shape out of focus: a shadow or a glow.
    Canvas& haze(const Shape& shape, Colour colour, double radius);
    Canvas& erase(const Shape& shape);
    /// Draws another picture, centred on a point and stretched to a size.
    Canvas& place(const Canvas& picture, Point centre, Size size);
    /// The same in one flat colour.
    Canvas& silhouette(const Canvas& picture, Point centre, Size size, Colour colour);

    /// Runs the drawing with everything outside the shape protected.
    Canvas& inside(const Shape& shape, const std::function<void()>& draw);
    /// Runs the drawing about another origin and at another scale.
    Canvas& at(Point origin, double scale, const std::function<void()>& draw);

    void save(const std::string& path) const;

private:
    void setPaint(const Paint& paint);

    Size size_;
    Owned<cairo_surface_t> surface_;
    Owned<cairo_t> context_;
};

} // namespace bm::art
