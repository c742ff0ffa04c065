/// The level ring, the demand bars, the city's figures and the purse, along the top of the screen.
#pragma once

#include "city/storage/storage_listener.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

class TopBar {
public:
    explicit TopBar(SceneContext& scene);

    const Group& group() const { return group_; }
    /// Where flying notes and coins land, on the screen.
    Vec2 yieldIcon() const;
    Vec2 goldIcon() const;

    /// Once a live second: money, gold and population count towards their values.
    void updateFigures();
    /// Eases the ring to that share of the level.
    void showLevelProgress(double progress, double ms = 1000);
    void showDemand() const;
    void showSaveIcon(SaveIcon icon) const;
    /// Adds to the badge on the ring; 0 hides it.
    void showNewVisits(std::int64_t count);

private:
    Group group_;
};

} // namespace bm
