/*
 * Draws pictures by asking a painter for the colour at points spread over each pixel. Both kinds
 * of picture share the same loop and differ in how a pixel maps to the painter's coordinates and
 * in what is done to the averaged colour. The work starts only when the returned function is
 * called, so it holds copies of all it needs.
 */
#include "core/painting.hpp"

#include "core/lighting.hpp"

namespace bm::baker {
namespace {

/// The mean of a rotated grid of samples over one pixel.
Paint average(const Painter& painter, int x, int y) {
    constexpr int samples = 8, stride = 3;
    Paint sum{{}, 0};
    for (int i = 0; i < samples; ++i) {
        // Since 3 and 8 share no factor, the eight samples use each of the eight columns and rows
        // of the pixel once.
        const Paint paint = painter({x + (i + 0.5) / samples, y + (i * stride % samples + 0.5) / samples});
        sum.colour += paint.colour * paint.cover;
        sum.cover += paint.cover;
    }
    // Dividing by the total cover keeps see-through samples from darkening an edge: four red
    // samples and four empty ones give full red at cover 0.5. A pixel without cover skips the
    // division by zero.
    return sum.cover > 0 ? Paint{sum.colour * (1 / sum.cover), sum.cover / samples} : sum;
}

Image fill(int width, int height, const Painter& atPixel, Colour (*finish)(Colour)) {
    Image image(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const Paint paint = average(atPixel, x, y);
            // Finishing follows the averaging, so ground is averaged in linear light and only then
            // toned.
            const Colour colour = finish(paint.colour);
            image.at(x, y) = Pixel::of(colour.x, colour.y, colour.z, paint.cover);
        }
    }
    return image;
}

} // namespace

Draw paintedGround(const Canvas& canvas, Painter painter) {
    return [=](const Quality&) {
        const auto atPixel = [&](Vec3 pixel) {
            // Undoes the slanted view: at zoom 1, 20 pixels to the right of the origin is the
            // point (1, -1), and 10 pixels down is (1, 1).
            const double across = (pixel.x - canvas.originX) / 20, down = (pixel.y - canvas.originY) / 10;
            return painter(Vec3{down + across, down - across} * (1 / canvas.zoom));
        };
        return fill(canvas.width, canvas.height, atPixel,
                    [](Colour colour) { return toneMapped(colour * levelDaylight()); });
    };
}

Draw paintedTexture(int width, int height, Painter painter) {
    return [=](const Quality&) {
        const auto atPixel = [&](Vec3 pixel) { return painter({pixel.x / width, pixel.y / height}); };
        return fill(width, height, atPixel, [](Colour colour) { return colour; });
    };
}

} // namespace bm::baker
