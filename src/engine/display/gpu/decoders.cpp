#include "engine/display/gpu/decoders.hpp"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace bm {

namespace {

constexpr int threadCount = 3;

/// Left to itself, glibc keeps the largest picture's worth of freed memory for each thread that has decoded one.
void returnLargeBlocksWhenFreed() {
#ifdef __GLIBC__
    constexpr int largeBlockBytes = 4'000'000; // Any less, and each save would ask the system for fresh pages.
    mallopt(M_MMAP_THRESHOLD, largeBlockBytes);
    mallopt(M_TRIM_THRESHOLD, 2 * largeBlockBytes);
#endif
}

} // namespace

void Decoding::finish() {
    const std::scoped_lock lock(mutex_);
    if (isFinished_) return;
    image_ = PackedImage::ofFile(path_, layout_);
    isFinished_ = true;
}

PackedImage Decoding::takeImage() {
    finish();
    return std::move(image_);
}

Decoders::Decoders() {
    returnLargeBlocksWhenFreed();
    for (int i = 0; i < threadCount; ++i) threads_.emplace_back([this](const std::stop_token& stop) { work(stop); });
}

void Decoders::add(std::weak_ptr<Decoding> decoding) {
    const std::scoped_lock lock(mutex_);
    queue_.push_back(std::move(decoding));
    hasWork_.notify_one();
}

void Decoders::work(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
        std::unique_lock lock(mutex_);
        if (!hasWork_.wait(lock, stop, [this] { return !queue_.empty(); })) return;
        const std::shared_ptr<Decoding> decoding = queue_.front().lock();
        queue_.pop_front();
        lock.unlock();
        if (decoding) decoding->finish();
    }
}

} // namespace bm
