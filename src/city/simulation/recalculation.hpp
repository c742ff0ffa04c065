/// Takes the city through the steps of its recalculation, a little in every frame, so that no frame has to wait.
#pragma once

#include "city/simulation/recalculation_steps.hpp"
#include "city/simulation/simulation_listener.hpp"
#include "engine/system/event_loop.hpp"

#include <cstddef>
#include <functional>
#include <optional>
#include <vector>

namespace bm {

/// A background run and a full run share their place in the steps. While both are on, each takes a step a frame, and
/// the one that is left when the other ends goes round again.
///
/// A background run stands still while the map holds anything unconfirmed. A cancel puts back the very map that the run
/// last saw, so it goes on from there; a confirm starts it over.
class Recalculation {
public:
    Recalculation(City& city, EventLoop& loop, ListenerSlot<SimulationListener>& listener);

    void startInBackground();
    void startFull(Owner owner, std::function<void()> onDone);
    bool isBusy() const { return isBusy_ || full_; }

private:
    struct Run {
        int frames = 0;
        int failures = 0;
        double stepBeganMs = 0;
    };

    struct Waiter {
        Owner owner;
        std::function<void()> onDone;
    };

    void onFrame();
    void beginBackgroundRun();
    void continueBackgroundRun();
    void continueFullRun();
    void logStepEnded(std::size_t step);
    void dropWorkOnOldMap();

    /// Does a frame's share. Returns false when there was nothing left to do, and the run is over.
    bool advance(Run& run, bool evaluatesAchievements);
    void runSlice();
    void runWholeStep(Run& run);
    void rewind();

    City& city_;
    EventLoop& loop_;
    ListenerSlot<SimulationListener>& listener_;

    Survey survey_{city_};
    int mapGeneration_ = city_.map.generation();
    std::size_t step_ = 0;
    int nextColumn_ = 1;
    bool isBusy_ = false; ///< Running, or about to start over.

    std::optional<Run> background_;
    std::optional<Run> full_;
    std::vector<Waiter> waiters_;
    Scope restarts_;
    Scope scope_;
};

} // namespace bm
