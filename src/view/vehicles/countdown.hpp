/// The waits of cars and trains.
#pragma once

#include "base/vec2.hpp"

#include <cmath>
#include <optional>

namespace bm {

/// A counter is still set at 0, and ends below it.
inline void countDown(std::optional<int>& counter, int by = 1) {
    if (counter && (*counter -= by) < 0) counter.reset();
}

/// Lengthens the pause of a vehicle whose way is blocked, and ends that of one whose way is free.
inline void holdIf(bool isBlocked, std::optional<int>& pause) {
    constexpr int perBlockedTest = 3;
    pause = isBlocked ? std::optional(pause.value_or(0) + perBlockedTest) : std::nullopt;
}

/// One update of a vehicle that waits behind another. Past the limit it gives up and is no obstacle for a while, which
/// unties any knot. True if it is still patient.
template <typename Waiting>
bool waitPatiently(Waiting& vehicle, int limit) {
    constexpr int decay = 2, updatesIgnored = 20;
    if (*vehicle.pause > limit) {
        vehicle.pause.reset();
        vehicle.doNotCollisionCheck = updatesIgnored;
        return false;
    }
    countDown(vehicle.pause, decay);
    return true;
}

/// Whether the probe lies strictly within the square around the obstacle.
inline bool touches(Vec2 probe, Vec2 obstacle, double reach) {
    return std::abs(probe.x - obstacle.x) < reach && std::abs(probe.y - obstacle.y) < reach;
}

} // namespace bm
