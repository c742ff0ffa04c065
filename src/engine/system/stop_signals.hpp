/// The system's requests that the process end (Ctrl-C, a shutdown, a closed terminal), held until the game asks.
#pragma once

#include <csignal>
#include <initializer_list>

namespace bm {

class StopSignals {
public:
    /// To be made before any other thread starts, since a thread inherits what is held back.
    StopSignals() {
        sigemptyset(&signals_);
        for (const int number : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&signals_, number);
        pthread_sigmask(SIG_BLOCK, &signals_, nullptr);
        std::signal(SIGPIPE, SIG_IGN); // a closed log must not end the game before it has saved
    }

    /// Whether one has ever come.
    bool arrived() {
        const timespec noWait{};
        hasArrived_ = hasArrived_ || sigtimedwait(&signals_, nullptr, &noWait) > 0;
        return hasArrived_;
    }

    /// From now on one ends the process at once.
    void letThrough() const { pthread_sigmask(SIG_UNBLOCK, &signals_, nullptr); }

private:
    sigset_t signals_;
    bool hasArrived_ = false;
};

} // namespace bm
