/*
 * Allocates a texture's storage, fills it level by level, and reads it back through a temporary
 * framebuffer. The methods bind what they work on, so a binding made earlier does not outlast a
 * call.
 */
#include "engine/display/gpu/gpu_texture.hpp"

#include <GLES3/gl3.h>

#include <new>

namespace bm {

GpuTexture GpuTexture::allocate(Kind kind, PixelSize size, int mipLevelCount) {
    GpuTexture texture{GlObject::texture(), kind, size};
    glBindTexture(GL_TEXTURE_2D, texture.object.id());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, mipLevelCount > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, axis, kind == Kind::Repeating ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    // Deals with older errors first, so that the check after the storage call judges that call
    // alone.
    checkGl();

    // A size beyond the device's limit is a refusal too.
    glTexStorage2D(GL_TEXTURE_2D, mipLevelCount, GL_RGBA8, size.width, size.height);
    if (glGetError() != GL_NO_ERROR) throw std::bad_alloc();
    return texture;
}

void GpuTexture::write(int x, int y, std::span<const Bitmap> mipLevels) const {
    glBindTexture(GL_TEXTURE_2D, object.id());
    for (int level = 0; const Bitmap& pixels : mipLevels) {
        // Each level is half the size of the one before: a picture at x 64 goes to 32 on level 1
        // and to 16 on level 2.
        glTexSubImage2D(GL_TEXTURE_2D, level, x >> level, y >> level, pixels.width(), pixels.height(), GL_RGBA,
                        GL_UNSIGNED_BYTE, pixels.row(0));
        ++level;
    }
    checkGl(); // Some drivers look for the memory only now.
}

void GpuTexture::read(const PixelRect& part, Bitmap& into, int x, int y) const {
    const GlObject framebuffer = bindAsFramebuffer();
    // Rows are stepped by the bitmap's full width, so a narrower part leaves the pixels beside it
    // alone. The zero afterwards restores GL's default for later reads.
    glPixelStorei(GL_PACK_ROW_LENGTH, into.width());
    glReadPixels(part.x, part.y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, into.row(y) + x);
    glPixelStorei(GL_PACK_ROW_LENGTH, 0);
    checkGl();
}

// When a bound framebuffer is deleted, GL binds 0 in its place, which is how the end of the result
// undoes this.
GlObject GpuTexture::bindAsFramebuffer() const {
    GlObject framebuffer = GlObject::framebuffer();
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, object.id(), 0);
    return framebuffer;
}

} // namespace bm
