#include "engine/display/gpu/atlas.hpp"

#include "engine/display/window.hpp"

#include <GLES3/gl3.h>

namespace bm {

namespace {

constexpr int pageSide = 2048;
constexpr int mipLevelCount = 4;
/// Boxes start and end on whole texels of the smallest mip level, and their edges are repeated for half of one, so
/// that no filter ever reaches a neighbour.
constexpr int alignment = 1 << (mipLevelCount - 1);
constexpr int margin = alignment / 2;
constexpr int largestSharedArea = pageSide * pageSide / 3;
/// Enough for the interface and a young city. Growing copies every page, so it should be rare.
constexpr int usualPageCount = 12;
constexpr double usableBytesPerPage = 0.85 * sizeof(Pixel) * pageSide * pageSide;

int withMargins(int length) {
    return (length + 2 * margin + alignment - 1) / alignment * alignment;
}

/// The part in a box of the given size, `inset` from its corner, with its edge pixels drawn out to fill the box.
Bitmap extruded(const Bitmap& bitmap, const PixelRect& part, PixelSize size, int inset) {
    Bitmap box(size);
    for (int y = 0; y < size.height; ++y) {
        const Pixel* from = bitmap.row(part.y + std::clamp(y - inset, 0, part.height - 1)) + part.x;
        Pixel* to = box.row(y);
        std::fill_n(to, inset, from[0]);
        std::copy_n(from, part.width, to + inset);
        std::fill(to + inset + part.width, to + size.width, from[part.width - 1]);
    }
    return box;
}

GpuTexture createTexture(PixelSize size, int layers, int levels, bool repeats) {
    GpuTexture texture{0, size, layers, repeats};
    glGenTextures(1, &texture.id);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture.id);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, size.width, size.height, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D_ARRAY, axis, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    return texture;
}

void upload(const GpuTexture& texture, int x, int y, int layer, const Parcel& parcel) {
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture.id);
    for (int level = 0; const Bitmap& pixels : parcel.mipLevels) {
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, x >> level, y >> level, layer, pixels.width(), pixels.height(), 1,
                        GL_RGBA, GL_UNSIGNED_BYTE, pixels.row(0));
        ++level;
    }
}

/// Into the texture that is bound.
void copyPages(const GpuTexture& from) {
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    for (int layer = 0; layer < from.layers; ++layer) {
        for (int level = 0; level < mipLevelCount; ++level) {
            glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, from.id, level, layer);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, 0, 0, pageSide >> level, pageSide >> level);
        }
    }
    glDeleteFramebuffers(1, &framebuffer);
}

} // namespace

Parcel Parcel::of(const Bitmap& bitmap, const PixelRect& part, bool repeats) {
    const PixelSize size{part.width, part.height};
    const PixelSize box{withMargins(part.width), withMargins(part.height)};
    const bool standsAlone =
        repeats || box.width > pageSide || box.height > pageSide || box.width * box.height > largestSharedArea;

    std::vector<Bitmap> levels;
    levels.push_back(standsAlone ? extruded(bitmap, part, size, 0) : extruded(bitmap, part, box, margin));
    while (levels.size() < mipLevelCount && levels.back().width() > 1 && levels.back().height() > 1)
        levels.push_back(levels.back().halved());
    return {std::move(levels), size, standsAlone, repeats};
}

Atlas::Lease::~Lease() {
    if (atlas_) atlas_->giveBack(*this);
}

void Atlas::Lease::swap(Lease& other) noexcept {
    std::swap(atlas_, other.atlas_);
    std::swap(region_, other.region_);
    std::swap(box_, other.box_);
}

Atlas::Lease Atlas::place(const Parcel& parcel) {
    if (!window_ || parcel.mipLevels.empty()) return {};
    if (parcel.standsAlone) return placeAlone(parcel);

    window_->makeCurrent();
    const auto [page, box] = takeBox(parcel.mipLevels.front().size());
    upload(pages_, box.x, box.y, page, parcel);

    Lease lease;
    lease.atlas_ = shared_from_this();
    lease.box_ = box;
    const Vec2 corner = Vec2{1.0 * box.x + margin, 1.0 * box.y + margin} / pageSide;
    const Vec2 extent = Vec2{1.0 * parcel.size.width, 1.0 * parcel.size.height} / pageSide;
    lease.region_ = {&pages_, static_cast<float>(page), {corner.x, corner.y, corner.x + extent.x, corner.y + extent.y}};
    memoryUsed_ += bytesOf(lease);
    return lease;
}

Atlas::Lease Atlas::placeAlone(const Parcel& parcel) {
    Lease lease = leaseAlone(parcel.size, static_cast<int>(parcel.mipLevels.size()), parcel.repeats);
    upload(*lease.region_.texture, 0, 0, 0, parcel);
    return lease;
}

Atlas::Lease Atlas::makeTarget(PixelSize size) {
    return leaseAlone(size, 1, false);
}

Atlas::Lease Atlas::leaseAlone(PixelSize size, int levels, bool repeats) {
    window_->makeCurrent();
    Lease lease;
    lease.atlas_ = shared_from_this();
    lease.box_ = {0, 0, size.width, size.height};
    lease.region_ = {&loners_.emplace_back(createTexture(size, 1, levels, repeats)), 0, {0, 0, 1, 1}};
    memoryUsed_ += bytesOf(lease);
    return lease;
}

const Region& Atlas::whiteSpot() {
    if (!whiteLease_) {
        whiteLease_ = place(Parcel::of(Bitmap({1, 1}, Pixel::of(white)), {0, 0, 1, 1}));
        whiteSpot_ = whiteLease_.region();
        whiteSpot_.uv = Rect::around(whiteSpot_.uv.centre(), {});
    }
    return whiteSpot_;
}

std::pair<int, PixelRect> Atlas::takeBox(PixelSize size) {
    for (int page = 0;; ++page) {
        // One page holds the splash, whose fade would stall while a software driver cleared all the others.
        if (page == pages_.layers) growPages(page == 0 ? 1 : std::max(usualPageCount, page + page / 4));
        if (const auto box = packers_[page].take(size)) return {page, *box};
    }
}

void Atlas::reserve(std::size_t bytes) {
    const int count = static_cast<int>(std::ceil(static_cast<double>(bytes) / usableBytesPerPage));
    if (!window_ || count <= std::max(pages_.layers, usualPageCount)) return;
    window_->makeCurrent();
    growPages(count);
}

void Atlas::growPages(int count) {
    const GpuTexture larger = createTexture({pageSide, pageSide}, count, mipLevelCount, false);
    copyPages(pages_);
    glDeleteTextures(1, &pages_.id);
    pages_ = larger;
    packers_.resize(count, ShelfPacker(pageSide));
}

void Atlas::giveBack(const Lease& lease) {
    memoryUsed_ -= bytesOf(lease);
    if (lease.region_.texture == &pages_)
        packers_[static_cast<std::size_t>(lease.region_.layer)].giveBack(lease.box_);
    else
        abandoned_.push_back(lease.region_.texture);
}

std::size_t Atlas::bytesOf(const Lease& lease) {
    return sizeof(Pixel) * lease.box_.width * lease.box_.height;
}

void Atlas::collect() {
    for (const GpuTexture* texture : abandoned_) {
        glDeleteTextures(1, &texture->id);
        loners_.remove_if([&](const GpuTexture& loner) { return &loner == texture; });
    }
    abandoned_.clear();
}

void Atlas::shutDown() {
    window_->makeCurrent();
    whiteLease_ = {};
    for (const GpuTexture& loner : loners_) glDeleteTextures(1, &loner.id);
    glDeleteTextures(1, &pages_.id);
    window_ = nullptr;
}

} // namespace bm
