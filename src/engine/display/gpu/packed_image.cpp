/*
 * Cuts a decoded image into one parcel per frame and samples where it is solid, without touching
 * GL. A file that fails to load is treated as an empty bitmap, inside which no frame lies.
 */
#include "engine/display/gpu/packed_image.hpp"

namespace bm {

namespace {

constexpr int solidAlpha = 96;

bool liesWithin(const PixelRect& part, const Bitmap& bitmap) {
    return part.width > 0 && part.height > 0 && part.x >= 0 && part.y >= 0 && part.x + part.width <= bitmap.width() &&
           part.y + part.height <= bitmap.height();
}

} // namespace

Solidity Solidity::of(const Bitmap& bitmap) {
    // Rounded up, so that an odd last column or row keeps its own bit: 5 pixels give 3 bits,
    // sampled at 0, 2 and 4.
    const int width = (bitmap.width() + 1) / 2;
    std::vector<bool> bits(static_cast<std::size_t>(width) * ((bitmap.height() + 1) / 2));
    auto bit = bits.begin();
    for (int y = 0; y < bitmap.height(); y += 2)
        for (int x = 0; x < bitmap.width(); x += 2) *bit++ = bitmap.row(y)[x].a >= solidAlpha;
    return {std::move(bits), width};
}

PackedImage PackedImage::of(const Bitmap& bitmap, const TextureLayout& layout) {
    PackedImage image{.solidity = Solidity::of(bitmap)};
    // A frame that lies outside the image still gets a parcel, an empty one, so that parcels and
    // frames share their indexes.
    for (const TextureFrame& frame : layout.frames)
        image.parcels.push_back(liesWithin(frame.part, bitmap) ? Parcel::of(bitmap, frame.part, layout.repeats)
                                                               : Parcel());
    return image;
}

PackedImage PackedImage::ofFile(const std::string& path, const TextureLayout& layout) {
    return of(Bitmap::load(path).value_or(Bitmap()), layout);
}

} // namespace bm
