#include "engine/display/bitmap.hpp"

#include <SDL_image.h>
#include <stb_image.h>
#include <stb_image_write.h>

#include <algorithm>
#include <array>
#include <bit>
#include <memory>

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
    Pixel mean(int count) const {
        const auto share = [count](int sum) { return static_cast<std::uint8_t>((sum + count / 2) / count); };
        return {share(r), share(g), share(b), share(a)};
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
    return {scaled(pixel.r, pixel.a), scaled(pixel.g, pixel.a), scaled(pixel.b, pixel.a), pixel.a};
}

/// Most of the game's pictures have a palette, which need be premultiplied only once.
Bitmap fromPalette(SDL_Surface& surface) {
    std::array<Pixel, 256> palette{};
    for (int i = 0; i < surface.format->palette->ncolors; ++i)
        palette.at(i) = premultiplied(std::bit_cast<Pixel>(surface.format->palette->colors[i]));
    if (Uint32 clear = 0; SDL_HasColorKey(&surface) && SDL_GetColorKey(&surface, &clear) == 0) palette.at(clear) = {};

    Bitmap bitmap({surface.w, surface.h});
    for (int y = 0; y < surface.h; ++y) {
        const auto* indices = static_cast<const std::uint8_t*>(surface.pixels) + y * surface.pitch;
        std::transform(indices, indices + surface.w, bitmap.row(y), [&](std::uint8_t index) { return palette[index]; });
    }
    return bitmap;
}

/// Box-blurs each row and writes it as a column, so that doing it twice blurs both ways.
Bitmap blurRowsAndTranspose(const Bitmap& source, int radius) {
    Bitmap result({source.height(), source.width()});
    const int last = source.width() - 1;
    for (int y = 0; y < source.height(); ++y) {
        const Pixel* row = source.row(y);
        PixelSum window;
        for (int x = -radius; x <= radius; ++x) window.add(row[std::clamp(x, 0, last)]);
        for (int x = 0; x <= last; ++x) {
            result.row(x)[y] = window.mean(2 * radius + 1);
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
    const Surface decoded(IMG_Load(path.c_str()), SDL_FreeSurface);
    if (!decoded) return std::nullopt;
    if (decoded->format->format == SDL_PIXELFORMAT_INDEX8) return fromPalette(*decoded);

    Bitmap bitmap({decoded->w, decoded->h});
    const Surface rgba(SDL_CreateRGBSurfaceWithFormatFrom(bitmap.row(0), decoded->w, decoded->h, 32,
                                                          decoded->w * int{sizeof(Pixel)}, SDL_PIXELFORMAT_RGBA32),
                       SDL_FreeSurface);
    SDL_SetSurfaceBlendMode(decoded.get(), SDL_BLENDMODE_NONE);
    if (!rgba || SDL_BlitSurface(decoded.get(), nullptr, rgba.get(), nullptr) != 0) return std::nullopt;
    for (Pixel& pixel : bitmap.pixels_) pixel = premultiplied(pixel);
    return bitmap;
}

std::string Bitmap::toPng() const {
    std::vector<Pixel> straight(pixels_.size());
    std::transform(pixels_.begin(), pixels_.end(), straight.begin(), straightened);
    std::string file;
    stbi_write_png_to_func(appendBytes, &file, width(), height(), sizeof(Pixel), straight.data(), 0);
    return file;
}

std::string Bitmap::toJpeg(int quality) const {
    std::string file;
    stbi_write_jpg_to_func(appendBytes, &file, width(), height(), sizeof(Pixel), pixels_.data(), quality);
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

} // namespace bm
