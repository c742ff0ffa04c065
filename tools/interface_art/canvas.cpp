#include "canvas.hpp"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <stdexcept>

namespace bm::art {
namespace {

void check(cairo_status_t status, const std::string& path) {
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(path + ": " + cairo_status_to_string(status));
}

/// Replaces each of a row or column of values by the mean of its neighbours within the radius.
void smear(unsigned char* values, int count, int step, int radius) {
    std::vector<int> sums(count + 1);
    for (int i = 0; i < count; ++i) sums[i + 1] = sums[i] + values[i * step];
    for (int i = 0; i < count; ++i)
        values[i * step] = (sums[std::min(i + radius + 1, count)] - sums[std::max(i - radius, 0)]) / (2 * radius + 1);
}

/// Two box blurs each way come close enough to a Gaussian.
void blur(cairo_surface_t* mask, double pixels) {
    cairo_surface_flush(mask);
    unsigned char* values = cairo_image_surface_get_data(mask);
    const int width = cairo_image_surface_get_width(mask);
    const int height = cairo_image_surface_get_height(mask);
    const int stride = cairo_image_surface_get_stride(mask);
    const int radius = std::max(1, static_cast<int>(pixels / 2));
    for (int pass = 0; pass < 2; ++pass) {
        for (int y = 0; y < height; ++y) smear(values + y * stride, width, 1, radius);
        for (int x = 0; x < width; ++x) smear(values + x, height, stride, radius);
    }
    cairo_surface_mark_dirty(mask);
}

cairo_pattern_t* gradientOverPath(cairo_t* context, Paint::Run run) {
    double left, top, right, bottom;
    cairo_path_extents(context, &left, &top, &right, &bottom);
    if (run == Paint::Run::Down) return cairo_pattern_create_linear(0, top, 0, bottom);
    if (run == Paint::Run::Across) return cairo_pattern_create_linear(left, 0, right, 0);
    const Point centre{(left + right) / 2, (top + bottom) / 2};
    return cairo_pattern_create_radial(centre.x, centre.y, 0, centre.x, centre.y, right - centre.x);
}

} // namespace

Canvas::Canvas(Size size, double density)
    : size_(size), surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::lround(size.width * density),
                                                       std::lround(size.height * density)),
                            cairo_surface_destroy),
      context_(cairo_create(surface_.get()), cairo_destroy) {
    cairo_translate(context_.get(), pixelWidth() / 2.0, pixelHeight() / 2.0);
    cairo_scale(context_.get(), density, density);
    cairo_set_line_cap(context_.get(), CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(context_.get(), CAIRO_LINE_JOIN_ROUND);
}

Canvas Canvas::load(const std::string& path) {
    const Owned<cairo_surface_t> file(cairo_image_surface_create_from_png(path.c_str()), cairo_surface_destroy);
    check(cairo_surface_status(file.get()), path);
    const double width = cairo_image_surface_get_width(file.get());
    const double height = cairo_image_surface_get_height(file.get());
    Canvas canvas({width, height}, 1);
    cairo_set_source_surface(canvas.context_.get(), file.get(), -width / 2, -height / 2);
    cairo_paint(canvas.context_.get());
    return canvas;
}

void Canvas::setPaint(const Paint& paint) {
    const std::vector<Colour>& colours = paint.colours;
    if (colours.size() == 1) {
        cairo_set_source_rgba(context_.get(), colours[0].red, colours[0].green, colours[0].blue, colours[0].alpha);
        return;
    }
    cairo_pattern_t* gradient = gradientOverPath(context_.get(), paint.run);
    for (std::size_t i = 0; i < colours.size(); ++i)
        cairo_pattern_add_color_stop_rgba(gradient, i / (colours.size() - 1.0), colours[i].red, colours[i].green,
                                          colours[i].blue, colours[i].alpha);
    cairo_set_source(context_.get(), gradient);
    cairo_pattern_destroy(gradient);
}

Canvas& Canvas::fill(const Shape& shape, const Paint& paint) {
    shape.trace(context_.get());
    setPaint(paint);
    cairo_fill(context_.get());
    return *this;
}

Canvas& Canvas::stroke(const Shape& shape, const Paint& paint, double width) {
    shape.trace(context_.get());
    setPaint(paint);
    cairo_set_line_width(context_.get(), width);
    cairo_stroke(context_.get());
    return *this;
}

Canvas& Canvas::fillGrown(const Shape& shape, const Paint& paint, double margin) {
    return stroke(shape, paint, margin * 2).fill(shape, paint);
}

Canvas& Canvas::haze(const Shape& shape, Colour colour, double radius) {
    cairo_t* context = context_.get();
    cairo_matrix_t toPixels;
    cairo_get_matrix(context, &toPixels);

    const Owned<cairo_surface_t> mask(cairo_image_surface_create(CAIRO_FORMAT_A8, pixelWidth(), pixelHeight()),
                                      cairo_surface_destroy);
    const Owned<cairo_t> maskContext(cairo_create(mask.get()), cairo_destroy);
    cairo_set_matrix(maskContext.get(), &toPixels);
    shape.trace(maskContext.get());
    cairo_fill(maskContext.get());
    blur(mask.get(), radius * toPixels.xx);

    cairo_identity_matrix(context);
    setPaint(colour);
    cairo_mask_surface(context, mask.get(), 0, 0);
    cairo_set_matrix(context, &toPixels);
    return *this;
}

Canvas& Canvas::erase(const Shape& shape) {
    cairo_set_operator(context_.get(), CAIRO_OPERATOR_CLEAR);
    fill(shape, white);
    cairo_set_operator(context_.get(), CAIRO_OPERATOR_OVER);
    return *this;
}

Canvas& Canvas::place(const Canvas& picture, Point centre, Size size) {
    cairo_t* context = context_.get();
    cairo_save(context);
    cairo_translate(context, centre.x - size.width / 2, centre.y - size.height / 2);
    cairo_scale(context, size.width / picture.pixelWidth(), size.height / picture.pixelHeight());
    cairo_set_source_surface(context, picture.surface_.get(), 0, 0);
    cairo_paint(context);
    cairo_restore(context);
    return *this;
}

Canvas& Canvas::silhouette(const Canvas& picture, Point centre, Size size, Colour colour) {
    cairo_t* context = context_.get();
    cairo_push_group(context);
    place(picture, centre, size);
    const Owned<cairo_pattern_t> placed(cairo_pop_group(context), cairo_pattern_destroy);
    setPaint(colour);
    cairo_mask(context, placed.get());
    return *this;
}

Canvas& Canvas::inside(const Shape& shape, const std::function<void()>& draw) {
    cairo_save(context_.get());
    shape.trace(context_.get());
    cairo_clip(context_.get());
    draw();
    cairo_restore(context_.get());
    return *this;
}

Canvas& Canvas::at(Point origin, double scale, const std::function<void()>& draw) {
    cairo_save(context_.get());
    cairo_translate(context_.get(), origin.x, origin.y);
    cairo_scale(context_.get(), scale, scale);
    draw();
    cairo_restore(context_.get());
    return *this;
}

void Canvas::save(const std::string& path) const {
    check(cairo_status(context_.get()), path);
    check(cairo_surface_write_to_png(surface_.get(), path.c_str()), path);
}

} // namespace bm::art
