#include "app/frame_pacer.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr int mostFramesPerPicture = 3;

} // namespace

void FramePacer::runDueFrames() {
    const double startMs = loop_.nowMs();
    for (int frame = 0; frame < mostFramesPerPicture; ++frame) {
        loop_.runFrame();
        nextFrameMs_ += EventLoop::frameMs;
        const bool hasCaughtUp = nextFrameMs_ > startMs;
        // When the game's own work is what takes the time, more of it would only hold the picture back.
        const bool isBusy = loop_.nowMs() - startMs > EventLoop::frameMs / 2;
        if (hasCaughtUp || isBusy || loop_.hasQuit()) break;
    }
    // What could not be made up for is forgotten, or the game would race after every pause.
    nextFrameMs_ = std::max(nextFrameMs_, loop_.nowMs() - EventLoop::frameMs);
}

double FramePacer::idleMs() const {
    return std::max(0.0, nextFrameMs_ - loop_.nowMs());
}

} // namespace bm
