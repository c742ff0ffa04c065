#include "engine/display/bitmap.hpp"

#include <SDL_image.h>
#include <stb_image.h>
#include <stb_image_write.h>

#include <algorithm>
#include <array>
#include <bit>
#include <iterator>
#include <memory>
#include <span>

namespace bm {

namespace {

/// No picture of the game comes near this; a file that claims more is not to be trusted.
constexpr int largestSide = 8192;

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

std::uint8_t toByte(double share) {
    return static_cast<std::uint8_t>(share > 0 ? std::min(share, 1.0) * 255 + 0.5 : 0);
}

std::uint8_t scaled(unsigned channel, unsigned alpha) {
    return static_cast<std::uint8_t>((channel * alpha + 127) / 255);
}

Pixel straightened(Pixel pixel) {
    if (pixel.a == 0 || pixel.a == 255) return pixel;
    const auto divided = [&](int channel) { return static_cast<std::uint8_t>(std::min(255, channel * 255 / pixel.a)); };
    return {divided(pixel.r), divided(pixel.g), divided(pixel.b), pixel.a};
}

void appendBytes(void* text, void* bytes, int count) {
    static_cast<std::string*>(text)->append(static_cast<const char*>(bytes), static_cast<std::size_t>(count));
}

/// A running sum of pixels.
struct PixelSum {
    int r = 0, g = 0, b = 0, a = 0;

    void add(Pixel pixel, int weight = 1) {
        r += pixel.r * weight;
        g += pixel.g * weight;
        b += pixel.b * weight;
        a += pixel.a * weight;
    }
    /// Given one over the count, since dividing would be most of a blur's work.
    Pixel mean(float share) const {
        // NOLINTNEXTLINE(bugprone-incorrect-roundings): a sum is never negative, and lround is a call
        const auto of = [share](int sum) { return static_cast<std::uint8_t>(static_cast<float>(sum) * share + 0.5F); };
        return {of(r), of(g), of(b), of(a)};
    }
};

/// Adds two channels at a time, with a byte of room above each: every mip level of every picture passes through here.
Pixel meanOf(const std::array<Pixel, 4>& pixels) {
    constexpr std::uint32_t everyOtherByte = 0x00FF00FF;
    constexpr std::uint32_t rounding = 0x00020002;
    const auto meanOfPair = [&](int shift) {
        const auto pair = [&](int i) { return std::bit_cast<std::uint32_t>(pixels[i]) >> shift & everyOtherByte; };
        return ((pair(0) + pair(1) + pair(2) + pair(3) + rounding) >> 2 & everyOtherByte) << shift;
    };
    return std::bit_cast<Pixel>(meanOfPair(0) | meanOfPair(8));
}

Pixel premultiplied(Pixel pixel) {
    if (pixel.a == 255) return pixel;
    if (pixel.a == 0) return {};
    return {scaled(pixel.r, pixel.a), scaled(pixel.g, pixel.a), scaled(pixel.b, pixel.a), pixel.a};
}

template <typename Stored, typename Convert>
Bitmap convertedRows(const SDL_Surface& surface, const Convert& convert) {
    Bitmap bitmap({surface.w, surface.h});
    const auto* bytes = static_cast<const std::uint8_t*>(surface.pixels);
    for (int y = 0; y < surface.h; ++y, bytes += surface.pitch) {
        const auto* stored = reinterpret_cast<const Stored*>(bytes);
        std::transform(stored, stored + surface.w, bitmap.row(y), convert);
    }
    return bitmap;
}

/// Most of the game's pictures have a palette, which need be premultiplied only once.
Bitmap fromPalette(SDL_Surface& surface) {
    std::array<Pixel, 256> palette{};
    for (int i = 0; i < surface.format->palette->ncolors; ++i)
        palette.at(i) = premultiplied(std::bit_cast<Pixel>(surface.format->palette->colors[i]));
    if (Uint32 clear = 0; SDL_HasColorKey(&surface) && SDL_GetColorKey(&surface, &clear) == 0) palette.at(clear) = {};
    return convertedRows<std::uint8_t>(surface, [&](std::uint8_t index) { return palette[index]; });
}

/// Box-blurs each row and writes it as a column, so that doing it twice blurs both ways.
Bitmap blurRowsAndTranspose(const Bitmap& source, int radius) {
    Bitmap result({source.height(), source.width()});
    const int last = source.width() - 1;
    const float share = 1.0F / static_cast<float>(2 * radius + 1);
    for (int y = 0; y < source.height(); ++y) {
        const Pixel* row = source.row(y);
        PixelSum window;
        for (int x = -radius; x <= radius; ++x) window.add(row[std::clamp(x, 0, last)]);
        for (int x = 0; x <= last; ++x) {
            result.row(x)[y] = window.mean(share);
            window.add(row[std::min(x + radius + 1, last)]);
            window.add(row[std::max(x - radius, 0)], -1);
        }
    }
    return result;
}

} // namespace

Pixel Pixel::of(const Color& color) {
    const std::uint8_t alpha = toByte(color.a);
    return {scaled(toByte(color.r), alpha), scaled(toByte(color.g), alpha), scaled(toByte(color.b), alpha), alpha};
}

Bitmap::Bitmap(PixelSize size, Pixel fill)
    : size_(size), pixels_(static_cast<std::size_t>(size.width) * static_cast<std::size_t>(size.height), fill) {}

std::optional<PixelSize> Bitmap::measure(const std::string& path) {
    PixelSize size;
    if (!stbi_info(path.c_str(), &size.width, &size.height, nullptr)) return std::nullopt;
    if (size.width > largestSide || size.height > largestSide) return std::nullopt;
    return size;
}

std::optional<Bitmap> Bitmap::load(const std::string& path) {
    if (!measure(path)) return std::nullopt;
    Surface decoded(IMG_Load(path.c_str()), SDL_FreeSurface);
    if (!decoded) return std::nullopt;
    if (decoded->format->format == SDL_PIXELFORMAT_INDEX8) return fromPalette(*decoded);

    if (decoded->format->format != SDL_PIXELFORMAT_RGBA32)
        decoded.reset(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!decoded) return std::nullopt;
    return convertedRows<Pixel>(*decoded, [](Pixel pixel) { return premultiplied(pixel); });
}

std::string Bitmap::toPng() const {
    std::vector<Pixel> straight(pixels_.size());
    std::transform(pixels_.begin(), pixels_.end(), straight.begin(), straightened);
    std::string file;
    stbi_write_png_to_func(appendBytes, &file, width(), height(), sizeof(Pixel), straight.data(), 0);
    return file;
}

void Bitmap::setPixel(int x, int y, const Color& color) {
    if (holds(x, y)) row(y)[x] = Pixel::of(color);
}

Bitmap Bitmap::halved() const {
    Bitmap half({width() / 2, height() / 2});
    for (int y = 0; y < half.height(); ++y) {
        const Pixel* upper = row(2 * y);
        const Pixel* lower = row(2 * y + 1);
        Pixel* out = half.row(y);
        for (int x = 0; x < half.width(); ++x)
            out[x] = meanOf({upper[2 * x], upper[2 * x + 1], lower[2 * x], lower[2 * x + 1]});
    }
    return half;
}

Bitmap Bitmap::blurred(int radius) const {
    Bitmap result = *this;
    if (empty() || radius <= 0) return result;
    for (int pass = 0; pass < 4; ++pass) result = blurRowsAndTranspose(result, radius);
    return result;
}

TrimmedBitmap::TrimmedBitmap(const Bitmap& bitmap) : size_(bitmap.size()) {
    const auto isSeen = [](Pixel pixel) { return pixel != Pixel{}; };
    std::size_t count = 0;
    for (int y = 0; y < size_.height; ++y) {
        const std::span row(bitmap.row(y), size_.width);
        const auto first = std::ranges::find_if(row, isSeen);
        const auto last = std::find_if(row.rbegin(), std::reverse_iterator(first), isSeen).base();
        rows_.push_back({static_cast<int>(first - row.begin()), static_cast<int>(last - first)});
        count += last - first;
    }

    pixels_.reserve(count);
    for (int y = 0; y < size_.height; ++y) {
        const Pixel* start = bitmap.row(y) + rows_[y].start;
        pixels_.insert(pixels_.end(), start, start + rows_[y].length);
    }
}

Bitmap TrimmedBitmap::whole() const {
    Bitmap bitmap(size_);
    auto from = pixels_.begin();
    for (int y = 0; y < size_.height; ++y) {
        const auto [start, length] = rows_[y];
        std::copy_n(from, length, bitmap.row(y) + start);
        from += length;
    }
    return bitmap;
}

} // namespace bm
