/// What the city scene is occupied with. Whoever covers the city, or takes it over, holds what must make way for him.
#pragma once

#include "base/enum_array.hpp"
#include "engine/system/signal.hpp"

#include <memory>
#include <vector>

namespace bm {

class EventLoop;

/// What can make way. The part that it belongs to follows `Holds::changed`.
enum class Held {
    Tools,   ///< None is in hand, and what tools and messages have put on the screen is gone.
    Play,    ///< The live work of the game loop rests.
    Income,  ///< The city earns nothing.
    Camera,  ///< The player cannot move it.
    Map,     ///< A blurred picture stands in its place.
    Traffic, ///< There is none.
    Bars,    ///< The HUD, or the bar of a visit, is hidden.
    Count
};

/// Ends when one of its copies lets go, or the last of them is destroyed.
class Hold {
public:
    static constexpr double barFadeMs = 150;

    /// What nobody else holds comes back at once, and the bars over that time.
    void letGo(double barsMs = barFadeMs) const;

private:
    friend class Holds;
    struct Claim;

    std::shared_ptr<Claim> claim_;
};

class Holds {
public:
    explicit Holds(EventLoop& loop) : loop_(loop) {}

    /// What is still free makes way in that order, and at once; the bars over that time.
    Hold take(std::vector<Held> things, double barsMs = Hold::barFadeMs);
    bool isHeld(Held thing) const { return holders_[thing] > 0; }

    /// True with the first hold on it, false at the end of the last. The time is for the bars.
    EnumArray<Held, Signal<void(bool isHeld, double barsMs)>> changed;

private:
    friend struct Hold::Claim;

    EventLoop& loop_;
    EnumArray<Held, int> holders_;
    Scope scope_;
};

} // namespace bm
