#include "engine/system/event_loop.hpp"

#include <algorithm>
#include <exception>

namespace bm {

namespace {

constexpr std::size_t slot(FramePhase phase) {
    return static_cast<std::size_t>(phase);
}

} // namespace

Task EventLoop::every(Owner owner, double ms, Callback callback, int count) {
    const double intervalMs = ms > 0 ? ms : 0;
    auto timer = std::make_shared<Timer>(Timer{{std::move(owner)}, std::move(callback), intervalMs, count});
    schedule(timer, nowMs() + intervalMs);
    return Task(timer);
}

Task EventLoop::on(FramePhase phase, Owner owner, Callback callback) {
    return phases_[slot(phase)].connect(std::move(owner), std::move(callback));
}

void EventLoop::runFrame() {
    if (isSuspended_) return emitProtected(phases_[slot(FramePhase::Poll)]);

    ++frameNumber_;
    // Taken first, so that no timer made during this frame can fire in it.
    const std::vector<Appointment> due = takeDueTimers();
    emitProtected(phases_[slot(FramePhase::Poll)]);
    noticeSleep();
    for (const Appointment& appointment : due) fire(appointment);
    for (FramePhase phase : {FramePhase::Animate, FramePhase::Update, FramePhase::Late, FramePhase::Cleanup})
        emitProtected(phases_[slot(phase)]);
}

bool EventLoop::protect(const Callback& work) {
    try {
        work();
        return true;
    } catch (const std::exception& error) {
        report(error.what());
        return false;
    }
}

void EventLoop::suspend() {
    if (!staysAwake_ && !std::exchange(isSuspended_, true)) emitProtected(suspended);
}

void EventLoop::resume() {
    if (std::exchange(isSuspended_, false)) emitProtected(resumed);
}

void EventLoop::stayAwake() {
    staysAwake_ = true;
    resume();
}

void EventLoop::schedule(std::shared_ptr<Timer> timer, double dueMs) {
    appointments_.push_back({dueMs, nextSequence_++, std::move(timer)});
    std::push_heap(appointments_.begin(), appointments_.end());
}

std::vector<EventLoop::Appointment> EventLoop::takeDueTimers() {
    std::vector<Appointment> due;
    const double now = nowMs() + roundingSlackMs;
    while (!appointments_.empty() && appointments_.front().dueMs <= now) {
        std::pop_heap(appointments_.begin(), appointments_.end());
        due.push_back(std::move(appointments_.back()));
        appointments_.pop_back();
    }
    return due;
}

void EventLoop::fire(const Appointment& appointment) {
    Timer& timer = *appointment.timer;
    if (!timer.active()) return;

    if (timer.remaining != endless && --timer.remaining == 0) {
        timer.ended = true;
    } else {
        // Keep the beat, but do not make up for the beats that a long pause swallowed.
        const double next = appointment.dueMs + timer.intervalMs;
        schedule(appointment.timer, next > nowMs() ? next : nowMs() + timer.intervalMs);
    }
    protect(timer.callback);
}

void EventLoop::noticeSleep() {
    // Two clocks that are read one after the other differ a little in any frame.
    constexpr double shortestSleepMs = 1000;
    const double asleepMs = clock_.asleepMs();
    if (asleepMs - std::exchange(asleepMs_, asleepMs) >= shortestSleepMs) emitProtected(slept);
}

void EventLoop::emitProtected(const Signal<void()>& signal) {
    signal.visit([this](const Callback& listener) {
        protect(listener);
        return false;
    });
}

void EventLoop::report(const std::string& message) {
    ++errorCount_;
    // An error raised while an error is being reported is only counted.
    if (std::exchange(isReporting_, true)) return;
    protect([&] { errorCaught.emit(message); });
    isReporting_ = false;
}

} // namespace bm
