#include "engine/display/gpu/preloader.hpp"

#include "engine/display/gpu/decoders.hpp"
#include "engine/display/gpu/texture.hpp"

#include <utility>

namespace bm {

namespace {

/// This bounds the decoded pixels that lie about, and the uploads of one frame.
constexpr std::size_t mostUnderWay = 4;

} // namespace

Preloader::Preloader() = default;
Preloader::~Preloader() = default;

void Preloader::addUrgent(std::weak_ptr<Texture> texture) {
    std::erase_if(urgent_, [](const std::weak_ptr<Texture>& entry) { return entry.expired(); });
    urgent_.push_back(std::move(texture));
}

void Preloader::advance() {
    bool hasTakenPage = false;
    std::erase_if(underWay_, [&](const std::weak_ptr<Texture>& entry) {
        const auto texture = entry.lock();
        if (!texture) return true;
        // With software GL a new page takes most of a frame.
        if (hasTakenPage || texture->isDecoding()) return false;
        const int pages = texture->atlas().pageCount();
        texture->upload();
        hasTakenPage = texture->atlas().pageCount() > pages;
        return true;
    });
    for (auto* queue : {&urgent_, &waiting_})
        for (; !queue->empty() && underWay_.size() < mostUnderWay; queue->pop_front()) begin(queue->front());
}

void Preloader::begin(const std::weak_ptr<Texture>& entry) {
    const auto texture = entry.lock();
    if (!texture || texture->isUploaded()) return;
    if (!decoders_) decoders_ = std::make_unique<Decoders>();
    texture->beginDecoding(*decoders_);
    underWay_.push_back(texture);
}

} // namespace bm
