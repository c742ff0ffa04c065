/*
 * Blends, crops and scales pictures whose colours are not multiplied by their alpha. draw() clips
 * the overlap and blends it pixel by pixel through over(), and cropped() is such a draw onto an
 * empty picture.
 */
#include "core/image.hpp"

#include "core/geometry.hpp"

#include <stb_image_resize.h>

namespace bm::baker {
namespace {

Pixel over(Pixel front, Pixel back) {
    if (front.alpha == 0) return back;
    // With front alpha 128 over a solid back, behind is 127 and alpha 255, so red 200 over red 100
    // gives 150. The front's alpha is at least 1 here, so blend never divides by zero.
    const int behind = back.alpha * (255 - front.alpha) / 255, alpha = front.alpha + behind;
    const auto blend = [&](int near, int far) -> std::uint8_t {
        return (near * front.alpha + far * behind + alpha / 2) / alpha;
    };
    return {blend(front.red, back.red), blend(front.green, back.green), blend(front.blue, back.blue),
            static_cast<std::uint8_t>(alpha)};
}

} // namespace

Pixel Pixel::of(double red, double green, double blue, double alpha) {
    const auto byte = [](double share) -> std::uint8_t { return saturate(share) * 255 + 0.5; };
    return byte(alpha) == 0 ? Pixel{} : Pixel{byte(red), byte(green), byte(blue), byte(alpha)};
}

Region Image::visibleRegion() const {
    int left = width, top = height, right = -1, bottom = -1;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            if (at(x, y).alpha == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = y;
        }
    }
    // An empty picture yields its bottom left pixel, so a height measured up from the bottom edge
    // is 1.
    return right < 0 ? Region{0, height - 1, 1, 1} : Region{left, top, right - left + 1, bottom - top + 1};
}

Image Image::cropped(Region region) const {
    Image part(region.width, region.height);
    // A region that starts at y = -20 puts the picture 20 rows down and leaves the rows above
    // clear.
    part.draw(*this, -region.x, -region.y);
    return part;
}

Image Image::resized(int newWidth, int newHeight) const {
    Image result(newWidth, newHeight);
    // Channel 3 is passed as alpha, so colours are weighted by it and clear pixels do not darken
    // the edges. Neither picture may be empty.
    stbir_resize_uint8_srgb(&pixels.front().red, width, height, 0, &result.pixels.front().red, newWidth, newHeight, 0,
                            4, 3, 0);
    return result;
}

void Image::draw(const Image& other, int left, int top) {
    for (int y = std::max(0, top); y < std::min(height, top + other.height); ++y)
        for (int x = std::max(0, left); x < std::min(width, left + other.width); ++x)
            at(x, y) = over(other.at(x - left, y - top), at(x, y));
}

} // namespace bm::baker
