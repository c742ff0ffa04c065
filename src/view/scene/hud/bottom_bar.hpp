/// The row of tools and doors to the overlays along the bottom of the screen, with its two menus.
#pragma once

#include "base/enum_array.hpp"
#include "view/scene/hud/hud_widgets.hpp"

#include <array>
#include <functional>
#include <initializer_list>
#include <span>
#include <string_view>

namespace bm {

struct SceneContext;
struct SystemNotification;

enum class HudButton {
    AddBuilding,
    AddTransport,
    Tools,
    EyeTool,
    HeatMap,
    Help,
    Advisor,
    Statistics,
    Warehouse,
    More,
    Leaderboard,
    Count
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
    void fadeIn(HudButton button) const;
    void setAllVisible(bool isVisible) const;

    void updateNewBuildingsBadge() const;
    void updateWarehouseBadge() const;
    /// Gives it the look of `gates.gameOnline`.
    void updateLeaderboardButton() const;
    void showCityAdvisorWarning(bool isWarning) const;
    /// After `enhancedEyeTool` was switched: turns the tool off and changes its icon.
    void setEyeTool() const;

    void removeHelpButton() const { buttons_[HudButton::Help].remove(); }
    void hideUIMenus() const;

    /// Keeps the two ends at the screen's edges.
    void followScreen() const;

private:
    struct MenuItem {
        std::string_view name;
        HudIcon icon;
        std::function<void()> action;
    };

    Image addButton(HudButton button, std::function<void()> action);
    void addTools();
    void addDoors();
    void addHelpButton();
    void addEyeToolLabel();
    void addMenus();
    Group addMenu(HudButton button, std::initializer_list<MenuItem> items) const;
    void openMenu(const Group& menu) const;

    bool canUseEyeTool() const;
    void openCatalogue() const;
    void openTransportPicker() const;
    void openWarehouse() const;
    void openNotifications() const;
    void showNotificationBadges(std::span<const SystemNotification> notifications);

    SceneContext& scene_;
    Group group_;
    Group left_;
    Group right_;
    EnumArray<HudButton, Group> buttons_; ///< Each holds its icon and its badges.
    Image eyeToolIcon_;
    Image leaderboardIcon_;
    Group toolsMenu_;
    Group moreMenu_;

    CountBadge newBuildingsBadge_;
    CountBadge warehouseBadge_;
    Image advisorBadge_;
    std::array<CountBadge, 2> notificationBadges_;
};

} // namespace bm
