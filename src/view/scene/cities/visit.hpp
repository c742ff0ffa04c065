/// The player's visit to another city, from its arrival to the way home.
#pragma once

#include "engine/system/signal.hpp"

namespace bm {

struct LeaderboardEntry;
struct SceneContext;

class Visit {
public:
    explicit Visit(SceneContext& scene) : scene_(scene) {}

    /// Starts play in that city, whose map is in the grid. It may follow upon another visit.
    void begin(const LeaderboardEntry& city);
    bool isOn() const { return isOn_; }
    /// Fetches the player's own city. Ignored while a city is on its way, and under the heat map.
    void goHome();

    Signal<void(const LeaderboardEntry& city)> begun;
    Signal<void()> ended;

private:
    SceneContext& scene_;
    bool isOn_ = false;
    Scope scope_;
};

} // namespace bm
