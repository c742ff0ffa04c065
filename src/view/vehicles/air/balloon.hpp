/// The hot-air balloon that drifts over the map every half hour, with a piece of gold for whoever taps it.
#pragma once

#include "view/vehicles/traffic_context.hpp"

namespace bm {

class Balloon {
public:
    explicit Balloon(const TrafficContext& traffic) : traffic_(traffic) {}

    /// The first comes after five to eight minutes.
    void scheduleLaunches();

    /// The gold has been credited; it is for the listener to tell the player.
    Signal<void()> collected;

private:
    void newBalloon();
    void cross() const;
    bool touched(const Touch& touch);

    const TrafficContext& traffic_;
    Group graphic_; ///< Dead between crossings.
    bool isActive_ = false;
    Scope launches_;
};

} // namespace bm
