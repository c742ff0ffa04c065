#include "engine/display/gpu/decoders.hpp"

#include "engine/system/heap.hpp"

#include <chrono>
#include <new>

namespace bm {

namespace {

constexpr int threadCount = 3;
/// After so long without work, what was decoded has been uploaded and freed.
constexpr std::chrono::milliseconds restingTime{250};

} // namespace

void Decoding::finish() {
    const std::scoped_lock lock(mutex_);
    if (isFinished_) return;
    try {
        image_ = PackedImage::ofFile(path_, layout_);
    } catch (const std::bad_alloc&) {
        image_.reset(); // The game's thread can make room.
    }
    isFinished_ = true;
}

PackedImage Decoding::takeImage() {
    finish();
    if (!image_) throw std::bad_alloc();
    return std::move(*image_);
}

Decoders::Decoders() {
    for (int i = 0; i < threadCount; ++i) threads_.emplace_back([this](const std::stop_token& stop) { work(stop); });
}

void Decoders::add(std::weak_ptr<Decoding> decoding) {
    const std::scoped_lock lock(mutex_);
    queue_.push_back(std::move(decoding));
    hasWork_.notify_one();
}

void Decoders::work(const std::stop_token& stop) {
    const auto hasWork = [this] { return !queue_.empty(); };
    while (!stop.stop_requested()) {
        std::unique_lock lock(mutex_);
        if (!hasWork_.wait_for(lock, stop, restingTime, hasWork)) {
            lock.unlock();
            returnFreeMemory(); // Decoding leaves tens of megabytes of small blocks free.
            lock.lock();
        }
        if (!hasWork_.wait(lock, stop, hasWork)) return;
        const std::shared_ptr<Decoding> decoding = queue_.front().lock();
        queue_.pop_front();
        lock.unlock();
        if (decoding) decoding->finish();
    }
}

} // namespace bm
