/// A picture in memory: sRGB bytes with straight alpha.
#pragma once

#include <cstdint>
#include <vector>

namespace bm::baker {

struct Pixel {
    std::uint8_t red = 0, green = 0, blue = 0, alpha = 0;

    /// From shares of 1, which are clamped.
    static Pixel of(double red, double green, double blue, double alpha);
};

struct Region {
    int x = 0, y = 0, width = 0, height = 0;
};

struct Image {
    int width = 0, height = 0;
    std::vector<Pixel> pixels;

    Image() = default;
    Image(int width, int height, Pixel fill = {}) : width(width), height(height), pixels(width * height, fill) {}

    Pixel& at(int x, int y) { return pixels[y * width + x]; }
    Pixel at(int x, int y) const { return pixels[y * width + x]; }

    /// The smallest region that holds everything visible; one pixel if nothing is.
    Region visibleRegion() const;
    /// The region may reach beyond the picture, where it is transparent.
    Image cropped(Region region) const;
    Image resized(int newWidth, int newHeight) const;
    /// Lays `other` over this picture with its top left corner at (left, top).
    void draw(const Image& other, int left, int top);
};

} // namespace bm::baker
