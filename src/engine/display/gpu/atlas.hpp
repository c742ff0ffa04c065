/// Texture memory. Nearly all pictures and texts share the pages of one array texture, so that a whole frame can be
/// drawn without changing textures.
#pragma once

#include "base/vec2.hpp"
#include "engine/display/gpu/preloader.hpp"
#include "engine/display/gpu/shelf_packer.hpp"

#include <list>
#include <memory>

namespace bm {

class Window;

/// A GL array texture. Those that stand alone have one layer, so that one shader serves all.
struct GpuTexture {
    unsigned id = 0;
    PixelSize size;
    int layers = 1;
    bool repeats = false;
};

/// Where some pixels lie in texture memory.
struct Region {
    const GpuTexture* texture = nullptr;
    float layer = 0;
    Rect uv;
};

/// Part of a bitmap, made ready for texture memory. It needs no GL, so any thread may pack one.
struct Parcel {
    /// What repeats, or is too large for a page, is packed for a texture of its own.
    static Parcel of(const Bitmap& bitmap, const PixelRect& part, bool repeats = false);

    std::vector<Bitmap> mipLevels; ///< none in an empty parcel
    PixelSize size;                ///< without the margins
    bool standsAlone = false;
    bool repeats = false;
};

class Atlas : public std::enable_shared_from_this<Atlas> {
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

        explicit operator bool() const { return atlas_ != nullptr; }
        const Region& region() const { return region_; }

    private:
        friend Atlas;
        void swap(Lease& other) noexcept;

        std::shared_ptr<Atlas> atlas_;
        Region region_;
        PixelRect box_;
    };

    explicit Atlas(Window& window) : window_(&window) {}

    /// Uploads it. An empty parcel gives an empty lease.
    Lease place(const Parcel& parcel);
    /// A transparent texture to draw into.
    Lease makeTarget(PixelSize size);

    /// Makes room in one step for so many bytes of pictures in all.
    void reserve(std::size_t bytes);

    /// A white spot, with which plain shapes are drawn.
    const Region& whiteSpot();
    /// Deletes the lone textures that nobody holds any more. Not while a frame is being built.
    void collect();
    /// Deletes everything, before the GL context goes. Leases may live on, but hold nothing.
    void shutDown();
    std::size_t memoryUsed() const { return memoryUsed_; }

    /// Brings pictures in ahead of their first use.
    Preloader preloader;

private:
    Lease placeAlone(const Parcel& parcel);
    std::pair<int, PixelRect> takeBox(PixelSize size);
    void growPages(int count);
    Lease leaseAlone(PixelSize size, int levels, bool repeats);
    void giveBack(const Lease& lease);
    static std::size_t bytesOf(const Lease& lease);

    Window* window_;
    GpuTexture pages_{.layers = 0};
    std::vector<ShelfPacker> packers_;
    std::list<GpuTexture> loners_;
    std::vector<const GpuTexture*> abandoned_;
    Lease whiteLease_;
    Region whiteSpot_;
    std::size_t memoryUsed_ = 0;
};

} // namespace bm
