/// The game's one thread of events: timers, frame handlers, system events and the net that catches errors.
#pragma once

#include "engine/system/clock.hpp"
#include "engine/system/signal.hpp"

#include <array>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace bm {

/// The parts of a frame, in order. Due timers fire between `Poll` and `Animate`.
enum class FramePhase {
    Poll,    ///< replies and finished sounds are handed to the game
    Animate, ///< tweens, sprites and particles move
    Update,  ///< the game's frame handlers
    Late,    ///< after every frame handler, before drawing
    Cleanup, ///< removed objects are freed
    Count,
};

class EventLoop {
public:
    using Callback = std::function<void()>;

    static constexpr int framesPerSecond = 60;
    static constexpr double frameMs = 1000.0 / framesPerSecond;
    /// Sixty frames of that length do not add up to exactly a second.
    static constexpr double roundingSlackMs = 1e-4;
    /// As the count of `every`: until cancelled.
    static constexpr int endless = 0;

    explicit EventLoop(const Clock& clock) : clock_(clock) {}

    const Clock& clock() const { return clock_; }
    double nowMs() const { return clock_.nowMs(); }
    std::int64_t frameNumber() const { return frameNumber_; }

    /// Calls back once, on a later frame even if `ms` is 0. Timers fire in the order in which they are due.
    Task after(Owner owner, double ms, Callback callback) {
        return every(std::move(owner), ms, std::move(callback), 1);
    }
    /// Calls back `count` times, at most once a frame.
    Task every(Owner owner, double ms, Callback callback, int count = endless);

    Task on(FramePhase phase, Owner owner, Callback callback);
    Task onFrame(Owner owner, Callback callback) {
        return on(FramePhase::Update, std::move(owner), std::move(callback));
    }
    Task onLateUpdate(Owner owner, Callback callback) {
        return on(FramePhase::Late, std::move(owner), std::move(callback));
    }

    /// Runs one frame. While the game is suspended only `Poll` runs, so that a last upload can finish.
    void runFrame();

    /// Runs `work`. An exception is counted and reported through `errorCaught`, and false is returned.
    bool protect(const Callback& work);
    int errorCount() const { return errorCount_; }

    void suspend();
    void resume();
    /// Resumes, and is never suspended again: a game that is closing needs its timers to the end.
    void stayAwake();
    bool isSuspended() const { return isSuspended_; }

    /// Asks whoever runs the frames to stop.
    void quit() { hasQuit_ = true; }
    bool hasQuit() const { return hasQuit_; }

    Signal<void()> suspended;
    Signal<void()> resumed;
    /// The machine slept, and the window may not have been told: sent early in the first whole frame after it.
    Signal<void()> slept;
    Signal<void()> lowMemory;
    /// The window was closed, or the process was told to end. The listener saves and then calls `quit`.
    Signal<void()> closeRequested;
    Signal<void(const std::string& message)> errorCaught;

private:
    struct Timer : Job {
        Callback callback;
        double intervalMs = 0;
        int remaining = 0;
    };
    struct Appointment {
        double dueMs;
        std::uint64_t sequence;
        std::shared_ptr<Timer> timer;

        /// Reversed, so that the standard heap has the earliest on top.
        bool operator<(const Appointment& other) const {
            return dueMs != other.dueMs ? dueMs > other.dueMs : sequence > other.sequence;
        }
    };

    void schedule(std::shared_ptr<Timer> timer, double dueMs);
    std::vector<Appointment> takeDueTimers();
    void fire(const Appointment& appointment);
    void noticeSleep();
    void emitProtected(const Signal<void()>& signal);
    void report(const std::string& message);

    const Clock& clock_;
    std::array<Signal<void()>, static_cast<std::size_t>(FramePhase::Count)> phases_;
    std::vector<Appointment> appointments_;
    std::uint64_t nextSequence_ = 0;
    std::int64_t frameNumber_ = 0;
    double asleepMs_ = 0; ///< as the clock had it in the last whole frame
    int errorCount_ = 0;
    bool isSuspended_ = false;
    bool staysAwake_ = false;
    bool isReporting_ = false;
    bool hasQuit_ = false;
};

} // namespace bm
