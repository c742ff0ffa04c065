#include "engine/display/gpu/texture.hpp"

#include "base/log.hpp"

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

} // namespace

Texture::Texture(std::shared_ptr<Atlas> atlas, TextureLayout layout, std::string path)
    : atlas_(std::move(atlas)), layout_(std::move(layout)), path_(std::move(path)) {}

Texture::Texture(std::shared_ptr<Atlas> atlas, Bitmap bitmap, double density)
    : atlas_(std::move(atlas)), layout_(wholeImage(bitmap.size(), density)), waitingPixels_(std::move(bitmap)) {}

Texture::Texture(Atlas::Lease target, double density) : layout_(wholeImage(target.region().texture->size, density)) {
    leases_.push_back(std::move(target));
}

void Texture::rewrite(Bitmap bitmap) {
    layout_ = wholeImage(bitmap.size(), layout_.density);
    waitingPixels_ = std::move(bitmap);
    leases_.clear();
    solidity_.clear();
}

void Texture::upload() {
    const Bitmap bitmap = takePixels();
    if (solidity_.empty()) noteSolidity(bitmap);
    for (const TextureFrame& frame : layout_.frames) {
        if (!liesWithin(frame.part, bitmap))
            leases_.emplace_back();
        else if (layout_.repeats)
            leases_.push_back(atlas_->placeAlone(bitmap, frame.part, true));
        else
            leases_.push_back(atlas_->place(bitmap, frame.part));
    }
}

Bitmap Texture::takePixels() {
    if (path_.empty()) return std::move(waitingPixels_);
    if (auto bitmap = Bitmap::load(path_)) return std::move(*bitmap);
    logLine("warning: could not decode image {}", path_);
    return {};
}

void Texture::noteSolidity(const Bitmap& bitmap) {
    solidityWidth_ = (bitmap.width() + 1) / 2;
    solidity_.assign(static_cast<std::size_t>(solidityWidth_) * ((bitmap.height() + 1) / 2), false);
    auto bit = solidity_.begin();
    for (int y = 0; y < bitmap.height(); y += 2)
        for (int x = 0; x < bitmap.width(); x += 2) *bit++ = bitmap.row(y)[x].a >= solidAlpha;
}

bool Texture::isSolidAt(int index, Vec2 point) {
    if (solidity_.empty()) noteSolidity(path_.empty() ? waitingPixels_ : takePixels());
    const TextureFrame& f = frame(index);
    if (!f.stored().contains(point)) return false;

    const int x = f.part.x + std::min(static_cast<int>(point.x * f.full.width) - f.offsetX, f.part.width - 1);
    const int y = f.part.y + std::min(static_cast<int>(point.y * f.full.height) - f.offsetY, f.part.height - 1);
    const auto bit = static_cast<std::size_t>(y / 2 * solidityWidth_ + x / 2);
    // Without pixels to ask, the whole box counts.
    return bit >= solidity_.size() || solidity_[bit];
}

} // namespace bm
