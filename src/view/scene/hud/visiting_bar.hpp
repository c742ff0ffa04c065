/// Takes the place of the HUD while another player's city is on show.
#pragma once

#include "city/online/replies.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

class VisitingBar {
public:
    explicit VisitingBar(SceneContext& scene);

    /// Replaces the bar, and starts play in that city, whose map is in the grid.
    void showVisitingBar(const LeaderboardEntry& city);
    bool isUp() const;
    /// At once without a time. Does nothing at home.
    void fade(double alpha, double ms = 0) const;
};

} // namespace bm
