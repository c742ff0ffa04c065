#include "engine/display/gpu/preloader.hpp"

#include "engine/display/gpu/texture.hpp"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace bm {

namespace {

/// This bounds the threads, the decoded pixels that lie about, and the uploads of one frame.
constexpr std::size_t mostUnderWay = 4;

/// Left to itself, glibc keeps the largest picture's worth of freed memory for each thread that has decoded one.
void returnLargeBlocksWhenFreed() {
#ifdef __GLIBC__
    constexpr int largeBlockBytes = 4'000'000; // Any less, and each save would ask the system for fresh pages.
    mallopt(M_MMAP_THRESHOLD, largeBlockBytes);
    mallopt(M_TRIM_THRESHOLD, 2 * largeBlockBytes);
#endif
}

} // namespace

void Preloader::advance() {
    [[maybe_unused]] static const bool isTuned = (returnLargeBlocksWhenFreed(), true);
    std::erase_if(underWay_, [](const std::weak_ptr<Texture>& entry) {
        const auto texture = entry.lock();
        if (texture && texture->isDecoding()) return false;
        if (texture) texture->upload();
        return true;
    });
    for (; !waiting_.empty() && underWay_.size() < mostUnderWay; waiting_.pop_front()) {
        const auto texture = waiting_.front().lock();
        if (!texture) continue;
        texture->beginDecoding();
        underWay_.push_back(texture);
    }
}

} // namespace bm
