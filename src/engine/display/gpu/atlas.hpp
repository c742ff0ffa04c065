/// Texture memory. Nearly all pictures and texts share pages, which are taken from the driver one at a time and given
/// back when they are empty.
#pragma once

#include "base/vec2.hpp"
#include "engine/display/gpu/gpu_texture.hpp"
#include "engine/display/gpu/preloader.hpp"
#include "engine/system/scope.hpp"

#include <cstddef>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <unordered_set>
#include <vector>

namespace bm {

class EventLoop;
class Window;

/// Where some pixels lie in texture memory.
struct Region {
    const GpuTexture* texture = nullptr;
    Rect uv;
};

/// Part of a bitmap, made ready for texture memory. It needs no GL, so any thread may pack one.
struct Parcel {
    /// What repeats, or is too large for a page, is packed for a texture of its own.
    static Parcel of(const Bitmap& bitmap, const PixelRect& part, bool repeats = false);
    /// Half as wide and high, unless it is tiny.
    Parcel halved() const;

    std::vector<Bitmap> mipLevels; ///< none in an empty parcel
    PixelSize size;                ///< without the margins
    GpuTexture::Kind kind = GpuTexture::Kind::Page;
};

class Atlas {
    struct Store;

public:
    /// Holds a region, and gives it back when it goes.
    class Lease {
    public:
        Lease() = default;
        Lease(Lease&& other) noexcept { swap(other); }
        Lease& operator=(Lease other) noexcept {
            swap(other);
            return *this;
        }
        ~Lease();

        /// False if it is empty, or the atlas has had to take the region back.
        explicit operator bool() const { return region_.texture && region_.texture->object; }
        const Region& region() const { return region_; }

    private:
        friend Atlas;
        Lease(std::shared_ptr<Store> store, const PixelRect& box, PixelSize size);
        void swap(Lease& other) noexcept;

        std::shared_ptr<Store> store_;
        PixelRect box_; ///< with the margins
        Region region_;
    };

    static constexpr int pageSide = 2048;

    /// The loop hears `lowMemory` when memory first runs out. After the machine has slept everything is uploaded anew,
    /// for some graphics cards forget their memory in the meantime.
    Atlas(Window& window, EventLoop& loop);

    /// Does work that may need texture memory. If that is refused, every picture is let go and the work begins again,
    /// so that only what is shown comes back; if that is not enough, pictures come back smaller. When nothing helps it
    /// throws `CannotDraw`. Not while a frame is being built.
    void withRoom(const std::function<void()>& work);
    /// Whether memory has ever run out. From then on nothing is loaded ahead.
    bool isShort() const { return lastShortageMs_.has_value(); }
    /// How often a picture is to be halved before it is placed.
    int halvings() const { return halvings_; }

    /// Uploads it, within `withRoom`. An empty parcel gives an empty lease.
    Lease place(const Parcel& parcel);
    /// A texture to draw into, which is never taken back.
    Lease makeTarget(PixelSize size);
    /// A white spot, with which plain shapes are drawn.
    const Region& whiteSpot();

    /// Deletes the textures that nobody holds any more, save for one page that the next screen will want. Not while a
    /// frame is being built.
    void collect();
    /// Deletes everything, before the GL context goes. Leases may live on, but hold nothing.
    void shutDown();
    /// The bytes of the pixels that are leased.
    std::size_t memoryUsed() const;
    int pageCount() const;
    /// The bytes of all pages, full or empty.
    std::size_t pageMemory() const;

    /// Brings pictures in ahead of their first use.
    Preloader preloader;
    /// The textures that are uploaded, and can be unloaded.
    std::unordered_set<Texture*> residents;

private:
    Lease takeBox(PixelSize box, PixelSize size);
    std::shared_ptr<Store> addStore(GpuTexture::Kind kind, PixelSize size, int levels);
    void retrench();
    void unloadAll();

    Window* window_;
    EventLoop& loop_;
    std::vector<std::shared_ptr<Store>> stores_;
    Lease whiteLease_;
    Region whiteSpot_;
    int mostPages_ = std::numeric_limits<int>::max();
    int halvings_ = 0;
    std::optional<double> lastShortageMs_;
    Scope scope_;
};

} // namespace bm
