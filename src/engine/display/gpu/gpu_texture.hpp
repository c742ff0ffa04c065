/// A texture in the GL driver's memory.
#pragma once

#include "engine/display/bitmap.hpp"
#include "engine/display/gpu/gl_object.hpp"

#include <span>

namespace bm {

struct GpuTexture {
    enum class Kind {
        Page,      ///< of the atlas; all are alike, and a draw call may use many
        Lone,      ///< one large picture
        Repeating, ///< one picture without end
        Target,    ///< drawn into
    };

    /// Like all here, it throws `std::bad_alloc` if the driver refuses the memory.
    static GpuTexture allocate(Kind kind, PixelSize size, int mipLevelCount);

    void write(int x, int y, std::span<const Bitmap> mipLevels) const;
    /// Copies a part into the bitmap, at (x, y) of that.
    void read(const PixelRect& part, Bitmap& into, int x = 0, int y = 0) const;
    /// Drawing goes into the texture for as long as the result lives, and then into the window again.
    [[nodiscard]] GlObject bindAsFramebuffer() const;

    GlObject object;
    Kind kind = Kind::Page;
    PixelSize size;
};

} // namespace bm
