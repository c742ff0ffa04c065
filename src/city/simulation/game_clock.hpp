/// The city's main loop: what happens in every frame, and what happens once a second.
#pragma once

#include "city/simulation/income_sweep.hpp"
#include "city/simulation/recalculation.hpp"

#include <array>
#include <cstdint>
#include <optional>

namespace bm {

struct Settlement;

class GameClock {
public:
    GameClock(City& city, EventLoop& loop, Recalculation& recalculation, ListenerSlot<SimulationListener>& listener);

    void start();
    void stop() { scope_.reset(); }
    void setHintCountdown(int seconds) { hintCountdown_ = seconds; }

private:
    static constexpr int secondsToFirstHint = 30;

    double passedMs() const;
    void onGameFrame();
    void passTimeAway();
    void measureFrameRate();
    void collect();

    // On every tick.
    void passSecond();
    /// Returns false when a purchase could not be paid for.
    bool tradeIfDue();
    void announce(const Settlement& settlement);

    // On idle ticks.
    void onIdleTick(bool mayEarn);
    void followExperience(bool mayEarn);
    void followDemand();
    void payAchievement();
    void countDownToHint();

    City& city_;
    GameStats& gameStats_;
    EventLoop& loop_;
    Recalculation& recalculation_;
    ListenerSlot<SimulationListener>& listener_;
    IncomeSweep sweep_;

    std::int64_t lastTickSecond_ = 0;
    double lastTickMs_ = 0;
    double lastFrameMs_ = 0;
    std::int64_t liveTicks_ = 0;
    int hintCountdown_ = secondsToFirstHint;
    int hintTurns_ = 0;

    // What the listener was last told of.
    double reportedXp_ = 0;
    std::optional<std::array<std::int64_t, 3>> reportedPeople_;

    Task frameHandler_;
    Task ratePromptTimer_;
    Scope scope_;
};

} // namespace bm
