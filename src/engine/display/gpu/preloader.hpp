/// Has pictures decoded on other threads before they are first drawn, so that no frame waits for a file.
#pragma once

#include <deque>
#include <memory>
#include <vector>

namespace bm {

class Texture;

/// It keeps no picture alive, and one that is drawn before its turn simply loads at once.
class Preloader {
public:
    void add(std::weak_ptr<Texture> texture) { waiting_.push_back(std::move(texture)); }
    /// Once a frame: uploads what has been decoded, and begins on the next.
    void advance();

private:
    std::deque<std::weak_ptr<Texture>> waiting_;
    std::vector<std::weak_ptr<Texture>> underWay_;
};

} // namespace bm
