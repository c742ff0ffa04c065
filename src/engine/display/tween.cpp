/*
 * Moves values over time: run queues a tween, and on each frame advanceAll hands every due one its
 * eased share of the way. Cancelling or finishing only marks a tween as ended; the list is cleared
 * after the loop, so callbacks may start and cancel tweens freely.
 */
#include "engine/display/tween.hpp"

#include "engine/system/event_loop.hpp"

#include <cmath>

namespace bm {

struct Tweens::Tween : Job {
    Timing timing;
    Step step;
    const void* subject = nullptr;
    double startMs = 0;
    bool started = false;
};

Tweens::Tweens(EventLoop& loop) : loop_(loop) {
    loop_.on(FramePhase::Animate, scope_, [this] { advanceAll(); });
}

Task Tweens::run(Owner owner, Timing timing, Step step, const void* subject) {
    if (!owner.alive()) return {};
    const double startMs = loop_.nowMs() + timing.delay;
    tweens_.push_back(
        std::make_shared<Tween>(Tween{{std::move(owner)}, std::move(timing), std::move(step), subject, startMs}));
    return Task(tweens_.back());
}

// Null matches all tweens that were started without a subject.
void Tweens::cancelSubject(const void* subject) {
    for (const auto& tween : tweens_)
        if (tween->subject == subject) tween->ended = true;
}

void Tweens::advanceAll() {
    const double now = loop_.nowMs() + EventLoop::roundingSlackMs;
    // Callbacks add tweens; those wait for the next frame.
    const std::size_t count = tweens_.size();
    for (std::size_t i = 0; i < count; ++i) {
        // The reference survives growth of the vector, which moves only the shared pointers.
        Tween& tween = *tweens_[i];
        if (now < tween.startMs || !tween.active()) continue;
        if (!loop_.protect([&] { advance(tween, now); })) tween.ended = true;
    }
    std::erase_if(tweens_, [](const auto& tween) { return !tween->active(); });
}

void Tweens::advance(Tween& tween, double now) {
    const Timing& timing = tween.timing;
    if (!std::exchange(tween.started, true) && timing.onStart) {
        timing.onStart();
        if (!tween.active()) return;
    }

    // With a time of 500, 750 ms are 1.5 rounds and give a share of 0.5.
    const double rounds = timing.time > 0 ? (now - tween.startMs) / timing.time : 0;
    const bool finished = !(timing.time > 0) || (timing.iterations > 0 && rounds >= timing.iterations);
    tween.step(timing.easing(finished ? 1 : rounds - std::floor(rounds)));
    if (!finished || !tween.active()) return;

    // Set first, so that onComplete cannot run twice.
    tween.ended = true;
    if (timing.onComplete) timing.onComplete();
}

} // namespace bm
