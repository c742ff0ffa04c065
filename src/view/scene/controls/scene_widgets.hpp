/// What the scene's bars are made of: icons, badges, and the way that their buttons answer to a finger.
#pragma once

#include "engine/display/group.hpp"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace bm {

struct SceneContext;
struct Ui;

/// The side of a button in a bar.
inline constexpr double iconSize = 60;

/// Frames of the icon sheet.
enum class HudIcon {
    Confirm = 1,
    Like = Confirm,
    Cancel = 2,
    AddBuilding = 3,
    Copy = AddBuilding,
    Tools = 4,
    Remove = 5,
    WatchAd = 6,
    HeatMap = 7,
    Mirror = 8,
    Help = 9,
    EyeTool = 10,
    Settings = 11,
    Advisor = 12,
    Upgrade = 13,
    Textures = 14,
    More = 15,
    Bulldoze = 16,
    Water = 18,
    Achievements = 19,
    Statistics = 20,
    Leaderboard = 21,
    GoHome = 22,
    AddFriend = 23,
    IsFriend = 24,
    LeaderboardOffline = 25,
    Notifications = 26,
    Info = 28,
    Warehouse = 29,
    Play = 30,
    Recentre = 31,
    HideHud = 32,
    CityMap = 33,
    EnhancedEyeTool = 34,
    Ratings = 35,
    AddTransport = 37,
    Trees = 41,
};

/// From the bottom edge up to the middle of a bar of icons.
inline constexpr double barLift = 35;

/// The screen's sides, less the margin of its corners.
double hudLeft(const Ui& ui);
double hudRight(const Ui& ui);

Picture iconPicture(const Ui& ui, HudIcon icon);
Image addHudIcon(const Ui& ui, const Group& parent, HudIcon icon, Vec2 at = {}, double size = 60);
/// Grey while the game is offline.
void showLeaderboardIcon(const Ui& ui, const Image& icon);

/// Shows a button as one that cannot be used now, or takes that look off.
void setGreyed(const DisplayObject& button, bool greyed);
bool isGreyed(const DisplayObject& button);

/// Makes it a button of that name, which gives way under the finger. No touch on it reaches the map.
/// Without an action it only shields the map.
void makeHudButton(SceneContext& scene, const DisplayObject& button, std::string_view name,
                   std::function<void()> action);

/// From the top edge down to the middle of a corner control.
inline constexpr double cornerControlDrop = 30;

struct CornerControlOptions {
    std::string_view name;
    std::string_view icon;
    double iconSize = 50;
    double delayMs = 200;
};

/// A white icon on a dark square, which pops up to be noticed.
Group addCornerControl(SceneContext& scene, const Group& parent, const CornerControlOptions& options,
                       std::function<void()> action);

/// A small dark number on a white disc, which is there only while there is something to count.
class CountBadge : public Group {
public:
    CountBadge() = default;
    CountBadge(const Ui& ui, const Group& parent, Vec2 at);

    void showCount(std::int64_t count, std::string_view unit = {});

private:
    Label label_;
    bool isShown_ = false;
};

/// Turns it for ever, clockwise unless `degrees` says otherwise.
void keepTurning(const DisplayObject& object, double msPerTurn, double degrees = 360);

/// "11 : 59 : 59".
std::string countdownText(std::int64_t seconds);

} // namespace bm
