#include "shape.hpp"

#include <pango/pangocairo.h>

#include <cmath>
#include <istream>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace bm::art {
namespace {

/// Text is laid out this large and scaled down, so that rounding to pixels does not shift it.
constexpr double layoutSize = 512;
constexpr const char* fontNames[] = {"Material Icons", "Roboto Heavy", "DejaVu Sans"};

double radians(double degrees) {
    return degrees * std::numbers::pi / 180;
}

void traceText(cairo_t* context, const std::string& text, Typeface typeface) {
    // With the same fonts, HarfBuzz 12 no longer joins some pictograms' names once it has joined others.
    pango_cairo_font_map_set_default(nullptr);
    // A context of its own keeps the canvas's scale and slant from reaching the font.
    const Owned<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1), cairo_surface_destroy);
    const Owned<cairo_t> scratch(cairo_create(surface.get()), cairo_destroy);
    const std::unique_ptr<PangoLayout, decltype(&g_object_unref)> layout(pango_cairo_create_layout(scratch.get()),
                                                                         g_object_unref);
    PangoFontDescription* font = pango_font_description_from_string(fontNames[static_cast<int>(typeface)]);
    pango_font_description_set_absolute_size(font, layoutSize * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font);
    pango_font_description_free(font);
    pango_layout_set_text(layout.get(), text.c_str(), -1);

    PangoRectangle ink;
    PangoRectangle cell;
    pango_layout_get_pixel_extents(layout.get(), &ink, &cell);
    // A name that the icon font does not know is spelt out instead of being joined into one square pictogram.
    if (typeface == Typeface::Icons && std::abs(cell.width - layoutSize) > layoutSize / 10)
        throw std::runtime_error("the icon font has no \"" + text + '"');

    const PangoRectangle& bounds = typeface == Typeface::Icons ? cell : ink;
    cairo_move_to(scratch.get(), -bounds.x - bounds.width / 2.0, -bounds.y - bounds.height / 2.0);
    pango_cairo_layout_path(scratch.get(), layout.get());
    const Owned<cairo_path_t> outline(cairo_copy_path(scratch.get()), cairo_path_destroy);
    cairo_append_path(context, outline.get());
    cairo_new_sub_path(context);
}

Point readPoint(std::istream& words) {
    Point point;
    if (!(words >> point.x >> point.y)) throw std::runtime_error("a curve lacks a point");
    return point;
}

Shape closed(const Shape& open) {
    return open + Shape(cairo_close_path);
}

} // namespace

Shape Shape::transformed(cairo_matrix_t matrix) const {
    return Shape([tracer = tracer_, matrix](cairo_t* context) {
        cairo_save(context);
        cairo_transform(context, &matrix);
        tracer(context);
        cairo_restore(context);
    });
}

Shape Shape::moved(double x, double y) const {
    return transformed({1, 0, 0, 1, x, y});
}

Shape Shape::scaled(double x, double y) const {
    return transformed({x, 0, 0, y, 0, 0});
}

Shape Shape::turned(double degreesClockwise) const {
    cairo_matrix_t matrix;
    cairo_matrix_init_rotate(&matrix, radians(degreesClockwise));
    return transformed(matrix);
}

Shape Shape::onGround() const {
    return transformed({50, 25, -50, 25, 0, 0});
}

Shape Shape::operator+(const Shape& other) const {
    return Shape([first = tracer_, second = other.tracer_](cairo_t* context) {
        first(context);
        second(context);
    });
}

Point polar(double distance, double degrees) {
    return {distance * std::sin(radians(degrees)), -distance * std::cos(radians(degrees))};
}

Shape arc(double radius, double fromDegrees, double toDegrees) {
    return Shape([=](cairo_t* context) {
        cairo_new_sub_path(context);
        cairo_arc(context, 0, 0, radius, radians(fromDegrees - 90), radians(toDegrees - 90));
    });
}

Shape sector(double radius, double fromDegrees, double toDegrees) {
    return closed(arc(radius, fromDegrees, toDegrees) + Shape([](cairo_t* context) { cairo_line_to(context, 0, 0); }));
}

Shape circle(double radius) {
    return closed(arc(radius, 0, 360));
}

Shape ring(double innerRadius, double outerRadius) {
    // Mirroring reverses the winding, which makes the inner circle a hole.
    return circle(outerRadius) + circle(innerRadius).scaled(-1, 1);
}

Shape box(double width, double height, double cornerRadius) {
    return Shape([=](cairo_t* context) {
        const double x = width / 2 - cornerRadius;
        const double y = height / 2 - cornerRadius;
        double angle = 0;
        cairo_new_sub_path(context);
        for (const Point corner : {Point{x, y}, {-x, y}, {-x, -y}, {x, -y}}) {
            cairo_arc(context, corner.x, corner.y, cornerRadius, radians(angle), radians(angle + 90));
            angle += 90;
        }
        cairo_close_path(context);
    });
}

Shape star(double outerRadius, double innerRadius, int points) {
    std::vector<Point> corners;
    for (int i = 0; i < points * 2; ++i)
        corners.push_back(polar(i % 2 ? innerRadius : outerRadius, i * 180.0 / points));
    return polygon(corners);
}

Shape line(std::vector<Point> points) {
    return Shape([points = std::move(points)](cairo_t* context) {
        cairo_new_sub_path(context);
        for (const Point point : points) cairo_line_to(context, point.x, point.y);
    });
}

Shape polygon(std::vector<Point> points) {
    return closed(line(std::move(points)));
}

Shape curve(std::string data) {
    return Shape([data = std::move(data)](cairo_t* context) {
        std::istringstream words(data);
        for (char command; words >> command;) {
            if (command == 'Z') {
                cairo_close_path(context);
            } else if (command == 'C') {
                const Point points[] = {readPoint(words), readPoint(words), readPoint(words)};
                cairo_curve_to(context, points[0].x, points[0].y, points[1].x, points[1].y, points[2].x, points[2].y);
            } else {
                const Point point = readPoint(words);
                (command == 'M' ? cairo_move_to : cairo_line_to)(context, point.x, point.y);
            }
        }
    });
}

Shape lettering(std::string text, double size, Typeface typeface) {
    return Shape([text = std::move(text), typeface](cairo_t* context) { traceText(context, text, typeface); })
        .scaled(size / layoutSize);
}

Shape glyph(std::string name, double size) {
    return lettering(std::move(name), size, Typeface::Icons);
}

} // namespace bm::art
