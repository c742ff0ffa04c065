#include "engine/display/gpu/atlas.hpp"

#include "base/log.hpp"
#include "engine/display/cannot_draw.hpp"
#include "engine/display/gpu/shelf_packer.hpp"
#include "engine/display/gpu/texture.hpp"
#include "engine/display/window.hpp"
#include "engine/system/event_loop.hpp"

#include <algorithm>
#include <new>

namespace bm {

namespace {

using Kind = GpuTexture::Kind;

constexpr int mipLevelCount = 4;
/// Boxes start and end on whole texels of the smallest mip level, and their edges are repeated for half of one, so
/// that no filter ever reaches a neighbour.
constexpr int alignment = 1 << (mipLevelCount - 1);
constexpr int margin = alignment / 2;
constexpr int largestSharedArea = Atlas::pageSide * Atlas::pageSide / 3;

constexpr int mostHalvings = 2;
/// Loading everything anew stalls the game, so smaller pictures are better than doing it more often than this.
constexpr double calmMs = 60'000;
/// However early memory ran out, the driver is asked for so many.
constexpr int fewestPages = 6;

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

int marginOn(Kind kind) {
    return kind == Kind::Page ? margin : 0;
}

std::size_t bytesOf(const PixelRect& box) {
    return sizeof(Pixel) * box.width * box.height;
}

} // namespace

Parcel Parcel::of(const Bitmap& bitmap, const PixelRect& part, bool repeats) {
    const PixelSize size{part.width, part.height};
    const PixelSize box{withMargins(part.width), withMargins(part.height)};
    const bool isLarge =
        std::max(box.width, box.height) > Atlas::pageSide || box.width * box.height > largestSharedArea;
    const Kind kind = repeats ? Kind::Repeating : isLarge ? Kind::Lone : Kind::Page;

    std::vector<Bitmap> levels;
    levels.push_back(extruded(bitmap, part, kind == Kind::Page ? box : size, marginOn(kind)));
    while (levels.size() < mipLevelCount && levels.back().width() > 1 && levels.back().height() > 1)
        levels.push_back(levels.back().halved());
    return {std::move(levels), size, kind};
}

Parcel Parcel::halved() const {
    if (std::min(size.width, size.height) < alignment) return *this;
    const int inset = marginOn(kind) / 2;
    return of(mipLevels[1], {inset, inset, size.width / 2, size.height / 2}, kind == Kind::Repeating);
}

/// A texture, and the book of what is leased of it.
struct Atlas::Store {
    bool isPage() const { return texture.kind == Kind::Page; }

    GpuTexture texture;
    ShelfPacker packer{pageSide}; ///< of a page
    std::size_t leasedBytes = 0;
};

Atlas::Lease::Lease(std::shared_ptr<Store> store, const PixelRect& box, PixelSize size)
    : store_(std::move(store)), box_(box) {
    const GpuTexture& texture = store_->texture;
    const double left = box.x + marginOn(texture.kind);
    const double top = box.y + marginOn(texture.kind);
    const auto [width, height] = texture.size;
    region_ = {&texture, {left / width, top / height, (left + size.width) / width, (top + size.height) / height}};
    store_->leasedBytes += bytesOf(box);
}

Atlas::Lease::~Lease() {
    if (!store_) return;
    store_->leasedBytes -= bytesOf(box_);
    if (store_->isPage()) store_->packer.giveBack(box_);
}

void Atlas::Lease::swap(Lease& other) noexcept {
    std::swap(store_, other.store_);
    std::swap(box_, other.box_);
    std::swap(region_, other.region_);
}

Atlas::Atlas(Window& window, EventLoop& loop) : window_(&window), loop_(loop) {
    loop.slept.connect(scope_, [this] {
        window_->makeCurrent();
        unloadAll();
    });
}

void Atlas::withRoom(const std::function<void()>& work) {
    if (!window_) return;
    window_->makeCurrent();
    // As it is, with only what is shown, and then with each smaller size.
    for (int attempt = 0; attempt < 2 + mostHalvings; ++attempt) {
        try {
            if (attempt > 0) retrench();
            return work();
        } catch (const std::bad_alloc&) {
            logLine("texture memory ran out at {} pages", pageCount());
        }
    }
    throw CannotDraw("there is not enough graphics memory to draw the game");
}

void Atlas::retrench() {
    // The driver needs some room too, and with software GL so does the rest of the game.
    if (const int pages = pageCount(); pages < mostPages_) mostPages_ = std::max(fewestPages, pages * 3 / 4);
    if (!isShort())
        loop_.after(scope_, 0, [this] { loop_.lowMemory.emit(); });
    else if (loop_.nowMs() < *lastShortageMs_ + calmMs)
        halvings_ = std::min(halvings_ + 1, mostHalvings);
    lastShortageMs_ = loop_.nowMs();

    preloader.forgetWaiting();
    unloadAll();
}

void Atlas::unloadAll() {
    for (Texture* texture : std::exchange(residents, {})) texture->unload();
    // What is left is texts, which are set again when they are next drawn.
    for (const auto& store : stores_)
        if (store->texture.kind != Kind::Target) store->texture.object = {};
    collect();
}

Atlas::Lease Atlas::place(const Parcel& parcel) {
    if (parcel.mipLevels.empty()) return {};
    const PixelSize box = parcel.mipLevels.front().size();
    const int levels = static_cast<int>(parcel.mipLevels.size());
    Lease lease = parcel.kind == Kind::Page
                      ? takeBox(box, parcel.size)
                      : Lease(addStore(parcel.kind, box, levels), {0, 0, box.width, box.height}, box);
    lease.region_.texture->write(lease.box_.x, lease.box_.y, parcel.mipLevels);
    return lease;
}

Atlas::Lease Atlas::makeTarget(PixelSize size) {
    Lease lease;
    withRoom([&] { lease = Lease(addStore(Kind::Target, size, 1), {0, 0, size.width, size.height}, size); });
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

Atlas::Lease Atlas::takeBox(PixelSize box, PixelSize size) {
    for (const auto& store : stores_) {
        if (!store->isPage()) continue;
        if (const auto taken = store->packer.take(box)) return {store, *taken, size};
    }
    if (pageCount() >= mostPages_) throw std::bad_alloc();
    const auto page = addStore(Kind::Page, {pageSide, pageSide}, mipLevelCount);
    return {page, *page->packer.take(box), size};
}

std::shared_ptr<Atlas::Store> Atlas::addStore(Kind kind, PixelSize size, int levels) {
    return stores_.emplace_back(std::make_shared<Store>(Store{GpuTexture::allocate(kind, size, levels)}));
}

int Atlas::pageCount() const {
    return static_cast<int>(std::ranges::count_if(stores_, &Store::isPage));
}

std::size_t Atlas::pageMemory() const {
    std::size_t texels = 0;
    for (int level = 0; level < mipLevelCount; ++level) texels += (pageSide >> level) * (pageSide >> level);
    return pageCount() * texels * sizeof(Pixel);
}

void Atlas::collect() {
    bool mayKeepOne = !isShort();
    std::erase_if(stores_, [&](const auto& store) {
        if (!store->texture.object) return true;
        if (store.use_count() > 1) return false;
        return !(store->isPage() && std::exchange(mayKeepOne, false));
    });
}

void Atlas::shutDown() {
    std::exchange(window_, nullptr)->makeCurrent();
    scope_.reset();
    for (const auto& store : std::exchange(stores_, {})) store->texture.object = {};
}

std::size_t Atlas::memoryUsed() const {
    std::size_t bytes = 0;
    for (const auto& store : stores_) bytes += store->leasedBytes;
    return bytes;
}

} // namespace bm
