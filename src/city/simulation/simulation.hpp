/// The running city: its clock, and the recalculation of its figures over several frames.
/// What takes no time is a free function of a `City&`: see the headers included here.
#pragma once

#include "city/simulation/achievement_evaluation.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/simulation/simulation_listener.hpp"
#include "engine/system/scope.hpp"

#include <cstdint>
#include <functional>
#include <memory>

namespace bm {

class EventLoop;

class Simulation {
public:
    /// Both must outlive the simulation.
    Simulation(City& city, EventLoop& loop);
    ~Simulation();

    void attach(Owner owner, SimulationListener& listener);

    /// From now on a second of game time passes with each of the device's, and income is collected. What else
    /// happens depends on `gameStats.gates`. Calling it again does no harm.
    void startClock();
    /// For good: the game is being left.
    void stopClock();

    /// Call it after every change to the city. It takes about two seconds; a run under way starts over.
    void reCalculateStats();
    /// The same behind a loading bar, for a map that has just arrived. `onDone` is dropped if the map is replaced.
    void reCalculateStatsFull(Owner owner, std::function<void()> onDone);
    bool isRecalculating() const;

    /// The daily bonus was collected: the history moves on a day and the daily limits are lifted.
    void newDay();

    /// The advisor's next turn comes after so many idle seconds.
    void setHintCountdown(int seconds);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

/// A whole recalculation before it returns, without the achievements: for tools and tests that run no frames.
void recalculateAtOnce(City& city);

/// Until the next bonus building can be collected; 0 when it is ready.
std::int64_t secondsUntilBonusBuilding(const GameStats& gameStats);

} // namespace bm
