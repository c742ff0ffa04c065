#include "engine/display/gpu/texture.hpp"

#include "base/log.hpp"

#include <future>

namespace bm {

namespace {

constexpr int solidAlpha = 96;

TextureLayout wholeImage(PixelSize size, double density) {
    return {density, {TextureFrame::untrimmed({0, 0, size.width, size.height})}};
}

bool liesWithin(const PixelRect& part, const Bitmap& bitmap) {
    return part.width > 0 && part.height > 0 && part.x >= 0 && part.y >= 0 && part.x + part.width <= bitmap.width() &&
           part.y + part.height <= bitmap.height();
}

Bitmap decode(const std::string& path) {
    return Bitmap::load(path).value_or(Bitmap());
}

} // namespace

Solidity Solidity::of(const Bitmap& bitmap) {
    const int width = (bitmap.width() + 1) / 2;
    std::vector<bool> bits(static_cast<std::size_t>(width) * ((bitmap.height() + 1) / 2));
    auto bit = bits.begin();
    for (int y = 0; y < bitmap.height(); y += 2)
        for (int x = 0; x < bitmap.width(); x += 2) *bit++ = bitmap.row(y)[x].a >= solidAlpha;
    return {std::move(bits), width};
}

PackedImage PackedImage::of(const Bitmap& bitmap, const TextureLayout& layout) {
    PackedImage image{.solidity = Solidity::of(bitmap)};
    for (const TextureFrame& frame : layout.frames)
        image.parcels.push_back(liesWithin(frame.part, bitmap) ? Parcel::of(bitmap, frame.part, layout.repeats)
                                                               : Parcel());
    return image;
}

struct Texture::Decoding {
    std::future<PackedImage> result;
};

Texture::Texture(std::shared_ptr<Atlas> atlas, TextureLayout layout, std::string path)
    : atlas_(std::move(atlas)), layout_(std::move(layout)), path_(std::move(path)) {}

Texture::Texture(std::shared_ptr<Atlas> atlas, Bitmap bitmap, double density)
    : atlas_(std::move(atlas)), layout_(wholeImage(bitmap.size(), density)), waitingPixels_(std::move(bitmap)) {}

Texture::Texture(Atlas::Lease target, double density) : layout_(wholeImage(target.region().texture->size, density)) {
    leases_.push_back(std::move(target));
}

Texture::~Texture() = default;

void Texture::rewrite(Bitmap bitmap) {
    layout_ = wholeImage(bitmap.size(), layout_.density);
    waitingPixels_ = std::move(bitmap);
    leases_.clear();
    solidity_ = {};
}

void Texture::beginDecoding() {
    if (path_.empty() || isUploaded() || decoding_) return;
    const auto work = [path = path_, layout = layout_] { return PackedImage::of(decode(path), layout); };
    decoding_ = std::make_unique<Decoding>(std::async(std::launch::async, work));
}

bool Texture::isDecoding() const {
    return decoding_ && decoding_->result.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

void Texture::upload() {
    if (isUploaded()) return;
    PackedImage image = takePixels();
    if (image.solidity.bits.empty() && !path_.empty()) logLine("warning: could not decode image {}", path_);
    solidity_ = std::move(image.solidity);
    for (const Parcel& parcel : image.parcels) leases_.push_back(atlas_->place(parcel));
}

PackedImage Texture::takePixels() {
    if (decoding_) return std::exchange(decoding_, nullptr)->result.get();
    return PackedImage::of(path_.empty() ? std::move(waitingPixels_) : decode(path_), layout_);
}

bool Texture::isSolidAt(int index, Vec2 point) {
    if (solidity_.bits.empty()) solidity_ = Solidity::of(path_.empty() ? waitingPixels_ : decode(path_));
    const TextureFrame& f = frame(index);
    if (!f.stored().contains(point)) return false;

    const int x = f.part.x + std::min(static_cast<int>(point.x * f.full.width) - f.offsetX, f.part.width - 1);
    const int y = f.part.y + std::min(static_cast<int>(point.y * f.full.height) - f.offsetY, f.part.height - 1);
    const auto bit = static_cast<std::size_t>(y / 2 * solidity_.width + x / 2);
    // Without pixels to ask, the whole box counts.
    return bit >= solidity_.bits.size() || solidity_.bits[bit];
}

} // namespace bm
