/// The row of tools and doors to the overlays along the bottom of the screen, with its two menus.
#pragma once

#include "base/enum_array.hpp"
#include "view/scene/controls/scene_widgets.hpp"

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string_view>
#include <vector>

namespace bm {

struct SceneContext;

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

    /// The badges, the help button for beginners, and the eye tool that the settings ask for.
    void followCity();
    /// Gives it the look of `gates.gameOnline`.
    void updateLeaderboardButton() const;
    void showCityAdvisorWarning(bool isWarning) const;

    /// Whether one was open.
    bool hideUIMenus() const;

    /// Keeps the two ends at the screen's edges.
    void followScreen() const;

private:
    /// The message runs behind the reward buttons, and below the eye tool's label.
    void makeRoomFor(const Group& message) const;

    struct MenuItem {
        std::string_view name;
        HudIcon icon;
        std::function<void()> action;
        CountBadge* badge = nullptr; ///< To be put on its corner.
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
    void openNotifications();

    SceneContext& scene_;
    Group group_;
    Group left_;
    Group right_;
    EnumArray<HudButton, Group> buttons_; ///< Each holds its icon and its badges.
    Image eyeToolIcon_;
    Group eyeToolLabel_;
    Image leaderboardIcon_;
    Group toolsMenu_;
    Group moreMenu_;

    CountBadge newBuildingsBadge_;
    CountBadge warehouseBadge_;
    Image advisorBadge_;
    CountBadge moreBadge_;
    CountBadge notificationsBadge_;
    std::vector<std::int64_t> news_; ///< The ids of the server's notifications, until the player looks at them.
};

} // namespace bm
