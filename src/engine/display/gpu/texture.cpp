/*
 * Brings an image from a file or from kept pixels into the atlas, and lets it go again. Holding
 * leases is what counts as being uploaded: upload fills them, unload and rewrite empty them, and
 * the next use uploads anew. Decoding may run ahead on another thread, in which case upload
 * collects its result.
 */
#include "engine/display/gpu/texture.hpp"

#include "base/log.hpp"
#include "engine/display/gpu/decoders.hpp"

#include <utility>

namespace bm {

namespace {

TextureLayout wholeImage(PixelSize size, double density) {
    return {density, {TextureFrame::untrimmed({0, 0, size.width, size.height})}};
}

} // namespace

Texture::Texture(std::shared_ptr<Atlas> atlas, TextureLayout layout, std::string path)
    : atlas_(std::move(atlas)), layout_(std::move(layout)), path_(std::move(path)) {}

Texture::Texture(std::shared_ptr<Atlas> atlas, const Bitmap& bitmap, double density)
    : atlas_(std::move(atlas)), layout_(wholeImage(bitmap.size(), density)), pixels_(bitmap) {}

// Holds its lease from the start and has no atlas, so it counts as uploaded and upload returns
// before it needs one.
Texture::Texture(Atlas::Lease target, double density) : layout_(wholeImage(target.region().texture->size, density)) {
    leases_.push_back(std::move(target));
}

Texture::~Texture() {
    if (atlas_) atlas_->residents.erase(this);
}

void Texture::rewrite(const Bitmap& bitmap) {
    layout_ = wholeImage(bitmap.size(), layout_.density);
    pixels_ = TrimmedBitmap(bitmap);
    // Without leases the next draw uploads the new pixels, and the cleared solidity is worked out
    // again.
    leases_.clear();
    solidity_ = {};
}

void Texture::beginDecoding(Decoders& decoders) {
    if (!hasFile() || isUploaded() || decoding_) return;
    decoding_ = std::make_shared<Decoding>(path_, layout_);
    decoders.add(decoding_);
}

bool Texture::isDecoding() const {
    return decoding_ && !decoding_->isFinished();
}

void Texture::hurry() {
    // The flag queues it once at most. The preloader gets a weak pointer, so the texture must be
    // owned by a shared_ptr.
    if (!isUploaded() && !std::exchange(isHurried_, true)) atlas_->preloader.addUrgent(weak_from_this());
}

bool Texture::putOff() {
    // In a shortage a frame must ask for all that it needs, to learn whether that fits.
    if (!hasFile() || wasTaken_ || atlas_->isShort()) return false;
    if (layout_.isPackedSheet) hurry(); // They take several frames to decode.
    return isHurried_;
}

void Texture::upload() {
    // A texture drawn before its turn is already here when the preloader comes to it.
    if (isUploaded()) return;
    PackedImage image = takePixels();
    if (image.solidity.bits.empty() && hasFile()) logLine("warning: could not decode image {}", path_);
    solidity_ = std::move(image.solidity);

    // Leases are gathered aside, so if the atlas throws midway they are returned and the texture
    // still counts as not uploaded.
    std::vector<Atlas::Lease> leases;
    for (Parcel& parcel : image.parcels) {
        for (int i = 0; i < atlas_->halvings(); ++i) parcel = parcel.halved();
        leases.push_back(atlas_->place(parcel));
    }
    atlas_->residents.insert(this);
    leases_ = std::move(leases);
}

void Texture::unload() {
    leases_.clear();
    wasTaken_ = true;
    atlas_->residents.erase(this);
}

PackedImage Texture::takePixels() {
    // Taking the decoding out of the member lets a later upload, after an unload, start afresh.
    if (decoding_) return std::exchange(decoding_, nullptr)->takeImage();
    return hasFile() ? PackedImage::ofFile(path_, layout_) : PackedImage::of(pixels_.whole(), layout_);
}

bool Texture::isSolidAt(int index, Vec2 point) {
    // Asked before any upload, it decodes the image here, for the solidity alone.
    if (solidity_.bits.empty())
        solidity_ = Solidity::of(hasFile() ? Bitmap::load(path_).value_or(Bitmap()) : pixels_.whole());
    const TextureFrame& f = frame(index);
    if (!f.stored().contains(point)) return false;

    // From the full frame to the image's pixels: with a full width of 40, an offset of 5 and a
    // part 20 wide at x 10, point 0.5 gives 20 - 5 + 10 = 25. The minimum keeps a point on the far
    // edge within the last pixel.
    const int x = f.part.x + std::min(static_cast<int>(point.x * f.full.width) - f.offsetX, f.part.width - 1);
    const int y = f.part.y + std::min(static_cast<int>(point.y * f.full.height) - f.offsetY, f.part.height - 1);
    // Two by two pixels share a bit, so pixel (25, 6) is bit 12 of row 3.
    const auto bit = static_cast<std::size_t>(y / 2) * solidity_.width + x / 2;
    // Without pixels to ask, the whole box counts.
    return bit >= solidity_.bits.size() || solidity_.bits[bit];
}

} // namespace bm
