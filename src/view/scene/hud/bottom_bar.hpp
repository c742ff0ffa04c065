/// The row of tools and doors to the overlays along the bottom of the screen, with its two menus.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

enum class HudButton {
    addBuilding,
    addTransport,
    tools,
    eyeTool,
    heatMap,
    help,
    advisor,
    statistics,
    warehouse,
    more,
    leaderboard,
    count
};

class BottomBar {
public:
    explicit BottomBar(SceneContext& scene);

    /// Its x is the screen's; its y is 35 above the bottom edge.
    const Group& group() const { return group_; }
    /// The middle of a button, on the screen.
    Vec2 positionOf(HudButton button) const;

    /// The tutorial reveals the buttons one by one. A button's badges come and go with it.
    void setVisible(HudButton button, bool isVisible) const;
    void setAllVisible(bool isVisible) const;

    void updateNewBuildingsBadge() const;
    void updateWarehouseBadge() const;
    /// Gives it the look of `gates.gameOnline`.
    void updateLeaderboardButton() const;
    void showCityAdvisorWarning(bool isWarning) const;
    /// After `enhancedEyeTool` was switched: turns the tool off and changes its icon.
    void setEyeTool() const;

private:
    Group group_;
};

} // namespace bm
