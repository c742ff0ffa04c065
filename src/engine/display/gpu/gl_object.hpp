/// The owner of a GL object, and the check of GL's errors.
#pragma once

#include <utility>

namespace bm {

/// Its context must be current when it is made and when it goes.
class GlObject {
public:
    static GlObject texture();
    static GlObject buffer();
    static GlObject vertexArray();
    static GlObject framebuffer();
    static GlObject shader(unsigned stage);
    static GlObject program();

    GlObject() = default;
    GlObject(GlObject&& other) noexcept : id_(std::exchange(other.id_, 0)), release_(other.release_) {}
    GlObject& operator=(GlObject other) noexcept {
        std::swap(id_, other.id_);
        std::swap(release_, other.release_);
        return *this;
    }
    ~GlObject() {
        if (id_) release_(id_);
    }

    explicit operator bool() const { return id_ != 0; }
    unsigned id() const { return id_; }

private:
    using Release = void (*)(unsigned id);

    GlObject(unsigned id, Release release) : id_(id), release_(release) {}

    unsigned id_ = 0;
    Release release_ = nullptr;
};

/// Throws `std::bad_alloc` if the driver has refused memory since the last check. Any other GL error is a mistake of
/// ours, for which a debug build throws `std::logic_error`.
void checkGl();

} // namespace bm
