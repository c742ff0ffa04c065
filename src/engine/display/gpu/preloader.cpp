#include "engine/display/gpu/preloader.hpp"

#include "engine/display/gpu/texture.hpp"

namespace bm {

namespace {

/// This bounds the threads, the decoded pixels that lie about, and the uploads of one frame.
constexpr std::size_t mostUnderWay = 4;

} // namespace

void Preloader::advance() {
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
