/// Pixels in ordinary memory: what is decoded from a file, read back from the screen or painted by hand.
#pragma once

#include "base/color.hpp"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace bm {

struct PixelSize {
    int width = 0;
    int height = 0;

    bool operator==(const PixelSize&) const = default;
};

struct PixelRect {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
};

/// One pixel, with its colour premultiplied by its alpha.
struct Pixel {
    std::uint8_t r = 0;
    std::uint8_t g = 0;
    std::uint8_t b = 0;
    std::uint8_t a = 0;

    /// Channels outside 0 to 1 are held to that range.
    static Pixel of(const Color& color);
    bool operator==(const Pixel&) const = default;
};

/// Rows run from the top; x and y count from 0.
class Bitmap {
public:
    Bitmap() = default;
    explicit Bitmap(PixelSize size, Pixel fill = {});

    /// Decodes a PNG or JPEG file.
    static std::optional<Bitmap> load(const std::string& path);
    /// The size of a PNG or JPEG file, read without decoding it.
    static std::optional<PixelSize> measure(const std::string& path);
    std::string toPng() const;

    PixelSize size() const { return size_; }
    int width() const { return size_.width; }
    int height() const { return size_.height; }
    bool empty() const { return pixels_.empty(); }

    Pixel* row(int y) { return pixels_.data() + static_cast<std::size_t>(y) * size_.width; }
    const Pixel* row(int y) const { return pixels_.data() + static_cast<std::size_t>(y) * size_.width; }
    /// Transparent outside the bitmap.
    Pixel pixel(int x, int y) const { return holds(x, y) ? row(y)[x] : Pixel{}; }
    /// Does nothing outside the bitmap.
    void setPixel(int x, int y, const Color& color);

    /// Half as wide and high: each pixel is the mean of four.
    Bitmap halved() const;
    /// A soft blur that reaches about twice `radius` pixels.
    Bitmap blurred(int radius) const;

private:
    bool holds(int x, int y) const { return x >= 0 && y >= 0 && x < size_.width && y < size_.height; }

    PixelSize size_;
    std::vector<Pixel> pixels_;
};

/// A bitmap that is only kept. What is clear at either end of its rows, which is half of a building's, takes no memory.
class TrimmedBitmap {
public:
    TrimmedBitmap() = default;
    explicit TrimmedBitmap(const Bitmap& bitmap);
    Bitmap whole() const;

private:
    struct Span {
        int start;
        int length;
    };

    PixelSize size_;
    std::vector<Span> rows_;
    std::vector<Pixel> pixels_; ///< of all rows, one after another
};

} // namespace bm
