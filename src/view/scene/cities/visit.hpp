/// The player's visit to another city, from its arrival to the way home.
#pragma once

#include "engine/system/signal.hpp"

namespace bm {

class CitySwitch;
struct LeaderboardEntry;
struct SceneTools;

class Visit {
public:
    Visit(SceneTools& scene, CitySwitch& citySwitch) : scene_(scene), citySwitch_(citySwitch) {}

    /// Starts play in that city, whose map is in the grid. It may follow upon another visit.
    void begin(const LeaderboardEntry& city);
    bool isOn() const { return isOn_; }
    /// Fetches the player's own city. Ignored while a city is on its way, and under the heat map.
    void goHome();

    Signal<void(const LeaderboardEntry& city)> begun;
    Signal<void()> ended;

private:
    SceneTools& scene_;
    CitySwitch& citySwitch_;
    bool isOn_ = false;
    Scope scope_;
};

} // namespace bm
