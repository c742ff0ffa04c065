#include "view/scene/hud/bottom_bar.hpp"

#include "city/actions/catalogue_list.hpp"
#include "city/actions/warehouse_stock.hpp"
#include "city/online/online.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/help_pages.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/hud/shared_buttons.hpp"
#include "view/scene/hud/tutorial_tasks.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

constexpr int levelWithoutHelp = 10;
constexpr Vec2 badgeCorner{21, -21};
constexpr double eyeToolLabelY = -55;
constexpr double overMessageY = -113;
constexpr double notificationsDelayMs = 10'000;

struct ButtonLayout {
    std::string_view name;
    HudIcon icon;
    double x; ///< From the left end of the bar; if negative, from the right. At 0 it stands in the middle.
    double size = iconSize;
};

/// In the order of `HudButton`.
constexpr ButtonLayout buttonLayouts[] = {
    {"addBuilding", HudIcon::AddBuilding, 40, 65},
    {"addTransport", HudIcon::AddTransport, 102},
    {"tools", HudIcon::Tools, 162},
    {"eyeTool", HudIcon::EyeTool, 222},
    {"heatMap", HudIcon::HeatMap, 282},
    {"help", HudIcon::Help, 0},
    {"advisor", HudIcon::Advisor, -280},
    {"statistics", HudIcon::Statistics, -220},
    {"warehouse", HudIcon::Warehouse, -160},
    {"more", HudIcon::More, -100},
    {"leaderboard", HudIcon::Leaderboard, -37.5, 65},
};

const ButtonLayout& layoutOf(HudButton button) {
    return buttonLayouts[static_cast<int>(button)];
}

HudIcon eyeToolIconFor(const PlayerSettings& settings) {
    return settings.enhancedEyeTool ? HudIcon::EnhancedEyeTool : HudIcon::EyeTool;
}

template <typename Request>
std::function<void()> doorTo(SceneContext& scene) {
    return gated(scene, [&scene] { scene.ui.scenes.showOverlay(Request{}); });
}

} // namespace

BottomBar::BottomBar(SceneContext& scene)
    : scene_(scene), group_(scene.layers.ui.addGroup()), left_(group_.addGroup()), right_(group_.addGroup()) {
    group_.setName("bottomBar");
    group_.setAlpha(0);
    addTools();
    addHelpButton();
    addDoors();
    addEyeToolLabel();
    scene.eyeTool->hangLegendOn(group_);
    addMenus();
    scene.messageBar->shown.connect(group_, [this](const Group& message) { makeRoomFor(message); });

    group_.after(notificationsDelayMs, [this] {
        const auto count = [this](const std::vector<SystemNotification>& rows) {
            for (const SystemNotification& notification : rows) news_.push_back(notification.id);
        };
        scene_.online.log.getSystemNotifications(group_,
                                                 {count, [] {}}); // Without an answer there is nothing to count.
    });
}

Image BottomBar::addButton(HudButton button, std::function<void()> action) {
    const ButtonLayout& layout = layoutOf(button);
    const double middle = scene_.ui.screen().centre().x;
    buttons_[button] =
        layout.x == 0 ? group_.addGroup({middle, 0}) : (layout.x > 0 ? left_ : right_).addGroup({layout.x, 0});
    Image icon = addHudIcon(scene_.ui, buttons_[button], layout.icon, {}, layout.size);
    makeHudButton(scene_, icon, layout.name, std::move(action));
    return icon;
}

void BottomBar::addTools() {
    addButton(HudButton::AddBuilding, [this] { openCatalogue(); });
    newBuildingsBadge_ = CountBadge(scene_.ui, buttons_[HudButton::AddBuilding], badgeCorner);
    addButton(HudButton::AddTransport, [this] { openTransportPicker(); });
    addButton(HudButton::Tools, gated(scene_, [this] { openMenu(toolsMenu_); }));
    eyeToolIcon_ = addButton(HudButton::EyeTool, [this] {
        if (!canUseEyeTool()) return;
        scene_.tools->hideOverlays();
        scene_.eyeTool->step();
    });
    addButton(HudButton::HeatMap, [this] { scene_.heatMap->request(); });
}

void BottomBar::addHelpButton() {
    addButton(HudButton::Help, gated(scene_, [this] { openHelpPage(scene_, HelpPage::HowToPlay); }));

    const Image rays = scene_.ui.assets.getImage(buttons_[HudButton::Help], "sunburst", {.size = Vec2{90, 90}});
    rays.setBlendMode(BlendMode::Screen);
    rays.toBack();
    keepTurning(rays, 15'000);
}

void BottomBar::addDoors() {
    addButton(HudButton::Advisor, doorTo<screens::CityAdvisor>(scene_));
    advisorBadge_ = scene_.ui.assets.getImage(buttons_[HudButton::Advisor], "roundallredwarning",
                                              {.at = badgeCorner, .size = Vec2{22, 22}, .alpha = 0});
    addButton(HudButton::Statistics, doorTo<screens::CityStats>(scene_));
    addButton(HudButton::Warehouse, gated(scene_, [this] { openWarehouse(); }));
    warehouseBadge_ = CountBadge(scene_.ui, buttons_[HudButton::Warehouse], badgeCorner);
    addButton(HudButton::More, gated(scene_, [this] { openMenu(moreMenu_); }));
    moreBadge_ = CountBadge(scene_.ui, buttons_[HudButton::More], badgeCorner);
    leaderboardIcon_ = addButton(HudButton::Leaderboard, [this] { openLeaderboard(scene_); });
    updateLeaderboardButton();

    // A badge overhangs its right-hand neighbour.
    for (const HudButton button : {HudButton::More, HudButton::Warehouse, HudButton::Advisor, HudButton::AddBuilding}) {
        buttons_[button].toFront();
    }
}

void BottomBar::addEyeToolLabel() {
    const Group label = eyeToolLabel_ = left_.addGroup({layoutOf(HudButton::EyeTool).x, eyeToolLabelY});
    label.addRect({.size = {190, 36}, .cornerRadius = 18, .color = uiColour3.withAlpha(0.75)});
    const Label text =
        addText(scene_.ui, label, {.at = {-8, 0}, .size = 24, .width = 140, .font = Font::Heading, .oneLine = true});
    scene_.ui.assets.getImage(label, "close", {.at = {76, 0}, .size = Vec2{24, 24}});
    label.setAlpha(0);

    makeHudButton(scene_, label, "eyeToolLabel", [this] {
        if (canUseEyeTool()) scene_.eyeTool->turnOff();
    });
    scene_.eyeTool->labelChanged.connect(label, [label, text](const std::string& category) {
        if (!category.empty()) text.setText(category);
        fadeTo(label, category.empty() ? 0 : 1, 150);
    });
}

void BottomBar::addMenus() {
    const auto tool = [this](void (Tools::*open)()) {
        return gated(scene_, [this, open] { (*scene_.tools.*open)(); });
    };
    toolsMenu_ = addMenu(HudButton::Tools, {
                                               {"water", HudIcon::Water, tool(&Tools::openWater)},
                                               {"textures", HudIcon::Textures, tool(&Tools::openTextures)},
                                               {"trees", HudIcon::Trees, tool(&Tools::openForest)},
                                               {"bulldoze", HudIcon::Bulldoze, tool(&Tools::openBulldozer)},
                                           });
    moreMenu_ =
        addMenu(HudButton::More, {
                                     {"notifications", HudIcon::Notifications,
                                      gated(scene_, [this] { openNotifications(); }), &notificationsBadge_},
                                     {"cityMap", HudIcon::CityMap, [this] { openCityMap(scene_); }},
                                     {"achievements", HudIcon::Achievements, doorTo<screens::CityAchievements>(scene_)},
                                     {"hideHud", HudIcon::HideHud, gated(scene_, [this] { scene_.hud->slideAway(); })},
                                     {"settings", HudIcon::Settings, doorTo<screens::Settings>(scene_)},
                                 });
}

Group BottomBar::addMenu(HudButton button, std::initializer_list<MenuItem> items) const {
    constexpr double widerThanAnyScreen = 20'000;
    Group menu = buttons_[button].parent().addGroup(buttons_[button].position());
    menu.setVisible(false);
    const Shape beside = addTouchArea(menu, {}, {widerThanAnyScreen, widerThanAnyScreen});
    beside.setName("besideMenu");
    onClick(beside, [this] {
        hideUIMenus();
        scene_.ui.display.input().forgetClick();
    });

    double y = -iconSize * static_cast<double>(items.size());
    menu.addRect({.at = {0, y / 2},
                  .size = {iconSize + 2, iconSize + 2 - y},
                  .cornerRadius = iconSize / 2 + 1,
                  .gradient = uiFill,
                  .alpha = 0.75});
    for (const MenuItem& item : items) {
        makeHudButton(scene_, addHudIcon(scene_.ui, menu, item.icon, {0, y}), item.name, item.action);
        if (item.badge) *item.badge = CountBadge(scene_.ui, menu, Vec2{0, y} + badgeCorner);
        y += iconSize;
    }
    // The column covers its button, so a likeness stands in for that. A touch on it closes the menu.
    addHudIcon(scene_.ui, menu, layoutOf(button).icon);
    return menu;
}

void BottomBar::openMenu(const Group& menu) const {
    group_.toFront();
    menu.parent().toFront();
    menu.toFront();
    menu.setVisible(true);
}

bool BottomBar::hideUIMenus() const {
    const bool wasOpen = toolsMenu_.isVisible() || moreMenu_.isVisible();
    toolsMenu_.setVisible(false);
    moreMenu_.setVisible(false);
    return wasOpen;
}

bool BottomBar::canUseEyeTool() const {
    const GameStats& stats = scene_.gameStats;
    return canUseButtons(scene_) && !stats.tutorial.firstLoad && !stats.view.gridView;
}

void BottomBar::openCatalogue() const {
    if (!canUseButtons(scene_) || scene_.gameStats.view.gridView) return;
    if (!tutorialAllows(scene_.gameStats.tutorial, HudButton::AddBuilding)) return;
    scene_.ui.scenes.showOverlay(screens::AddBuilding{});
}

void BottomBar::openTransportPicker() const {
    if (!canUseButtons(scene_) || !tutorialAllows(scene_.gameStats.tutorial, HudButton::AddTransport)) return;
    scene_.ui.scenes.showOverlay(screens::AddRoad{});
}

void BottomBar::openWarehouse() const {
    if (scene_.gameStats.progress.level < warehouseLevel) {
        return msgbox(scene_.ui, "warehouse", "your warehouse is unlocked when you have reached level 10");
    }
    scene_.ui.scenes.showOverlay(screens::CityWarehouse{});
}

void BottomBar::openNotifications() {
    scene_.ui.scenes.showOverlay(screens::SystemNotifications{});
    news_.clear();
}

void BottomBar::makeRoomFor(const Group& message) const {
    group_.toFront();
    eyeToolLabel_.setY(overMessageY);
    message.onRemoved(eyeToolLabel_, [label = eyeToolLabel_] { label.setY(eyeToolLabelY); });
}

void BottomBar::followScreen() const {
    left_.setX(hudLeft(scene_.ui));
    right_.setX(hudRight(scene_.ui));
}

Vec2 BottomBar::positionOf(HudButton button) const {
    return buttons_[button].toScreen({});
}

void BottomBar::setVisible(HudButton button, bool isVisible) const {
    buttons_[button].setVisible(isVisible);
}

void BottomBar::fadeIn(HudButton button) const {
    fadeInAnew(buttons_[button], 500);
}

void BottomBar::setAllVisible(bool isVisible) const {
    for (const Group& button : buttons_) button.setVisible(isVisible);
}

void BottomBar::followCity() {
    const GameStats& stats = scene_.gameStats;
    const int level = stats.progress.level;
    const bool isNewcomer = stats.tutorial.firstLoad || level <= 1;
    newBuildingsBadge_.showCount(isNewcomer ? 0 : countNewBuildings(scene_.city));

    const int stored = level < warehouseLevel ? 0 : stats.warehouse.getCountOfBuildings();
    stored < 1000 ? warehouseBadge_.showCount(stored) : warehouseBadge_.showCount(stored / 1000, "k");

    const auto unread = std::ranges::count_if(news_, [&](auto id) { return id > stats.account.lastNotificationID; });
    moreBadge_.showCount(unread);
    notificationsBadge_.showCount(unread);

    // Whether it is visible is up to the tutorial.
    buttons_[HudButton::Help].setAlpha(level < levelWithoutHelp ? 1 : 0);
    eyeToolIcon_.setPicture(iconPicture(scene_.ui, eyeToolIconFor(stats.settings)));
    eyeToolIcon_.countEveryClick(stats.settings.enhancedEyeTool); // That has many positions.
}

void BottomBar::updateLeaderboardButton() const {
    showLeaderboardIcon(scene_.ui, leaderboardIcon_);
}

void BottomBar::showCityAdvisorWarning(bool isWarning) const {
    if (!scene_.gameStats.tutorial.firstLoad) advisorBadge_.setAlpha(isWarning ? 1 : 0);
}

} // namespace bm
