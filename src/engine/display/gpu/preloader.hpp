/// Has pictures decoded on other threads before they are first drawn, so that no frame waits for a file.
#pragma once

#include <deque>
#include <memory>
#include <utility>
#include <vector>

namespace bm {

class Decoders;
class Texture;

/// It keeps no picture alive, and one that is drawn before its turn simply loads at once.
class Preloader {
public:
    Preloader();
    ~Preloader();

    /// To be brought in over the coming frames.
    void add(std::weak_ptr<Texture> texture) { waiting_.push_back(std::move(texture)); }
    /// The next frame would draw it, so it goes before those.
    void addUrgent(std::weak_ptr<Texture> texture);
    /// Once a frame, before drawing: uploads what has been decoded, and begins on the next.
    void advance();
    void forgetWaiting() { waiting_.clear(); }

private:
    void begin(const std::weak_ptr<Texture>& entry);

    std::deque<std::weak_ptr<Texture>> waiting_;
    std::deque<std::weak_ptr<Texture>> urgent_;
    std::vector<std::weak_ptr<Texture>> underWay_;
    std::unique_ptr<Decoders> decoders_; ///< started when first needed
};

} // namespace bm
