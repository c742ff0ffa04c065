/// The threads that decode image files.
#pragma once

#include "engine/display/gpu/packed_image.hpp"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <stop_token>
#include <string>
#include <thread>
#include <utility>
#include <vector>

namespace bm {

/// The work on one file. Whichever thread comes to it first does it.
class Decoding {
public:
    Decoding(std::string path, TextureLayout layout) : path_(std::move(path)), layout_(std::move(layout)) {}

    /// Does the work, or waits for the thread that is at it.
    void finish();
    bool isFinished() const { return isFinished_; }
    /// Throws `std::bad_alloc` if there was no memory for the work.
    PackedImage takeImage();

private:
    std::string path_;
    TextureLayout layout_;
    std::mutex mutex_;
    std::atomic<bool> isFinished_ = false;
    std::optional<PackedImage> image_;
};

class Decoders {
public:
    Decoders();

    /// Work that nobody holds any more is dropped.
    void add(std::weak_ptr<Decoding> decoding);

private:
    void work(const std::stop_token& stop);

    std::mutex mutex_;
    std::condition_variable_any hasWork_;
    std::deque<std::weak_ptr<Decoding>> queue_;
    std::vector<std::jthread> threads_; ///< last, so that they are the first to go
};

} // namespace bm
