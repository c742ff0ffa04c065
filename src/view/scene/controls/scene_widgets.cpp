#include "view/scene/controls/scene_widgets.hpp"

#include "city/state/game_stats.hpp"
#include "engine/system/calendar.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/kit.hpp"

namespace bm {

double hudLeft(const Ui& ui) {
    return ui.screen().left + cornerOffset(ui.screen());
}

double hudRight(const Ui& ui) {
    return ui.screen().right() - cornerOffset(ui.screen());
}

Picture iconPicture(const Ui& ui, HudIcon icon) {
    return ui.display.textures().gridSheet("images/icons.png", {120, 120}).frame(static_cast<int>(icon));
}

Image addHudIcon(const Ui& ui, const Group& parent, HudIcon icon, Vec2 at, double size) {
    return parent.addImage(iconPicture(ui, icon), {.at = at, .size = Vec2{size, size}});
}

void setGreyed(const DisplayObject& button, bool greyed) {
    button.setEffect(greyed ? "grayscale" : "");
}

bool isGreyed(const DisplayObject& button) {
    return button.effectName() == "grayscale";
}

void showLeaderboardIcon(const Ui& ui, const Image& icon) {
    const bool isOnline = ui.gameStats.gates.gameOnline;
    icon.setPicture(iconPicture(ui, isOnline ? HudIcon::Leaderboard : HudIcon::LeaderboardOffline));
    setGreyed(icon, !isOnline);
}

void makeHudButton(SceneContext& scene, const DisplayObject& button, std::string_view name,
                   std::function<void()> action) {
    constexpr double pressedScale = 0.93;

    button.setName(name);
    trackPresses(button, [&scene, button, action = std::move(action)](const PressEvent& event) {
        if (!action) return;
        const bool isDown = event.phase == PressPhase::Press;
        button.setScale(isDown ? pressedScale : 1);
        if (!isDown) scene.cameraControl->resetTouch();
        if (event.phase == PressPhase::Release) action();
    });
}

Group addCornerControl(SceneContext& scene, const Group& parent, const CornerControlOptions& options,
                       std::function<void()> action) {
    Group control = parent.addGroup();
    control.addRect({.size = {50, 50}, .cornerRadius = 6, .color = black.withAlpha(0.5)});
    scene.ui.assets.getImage(control, options.icon, {.size = Vec2{options.iconSize, options.iconSize}});
    makeHudButton(scene, control, options.name, std::move(action));

    control.setAlpha(0);
    control.tweenTo({.alpha = 1, .scale = 1.5}, {.time = 150, .delay = options.delayMs});
    control.tweenTo({.scale = 1}, {.time = 150, .delay = options.delayMs + 200, .easing = easing::outQuad});
    return control;
}

CountBadge::CountBadge(const Ui& ui, const Group& parent, Vec2 at) : Group(parent.addGroup(at)) {
    ui.assets.getImage(*this, "roundall", {.size = Vec2{22, 22}});
    label_ = addText(ui, *this, {.size = 11, .color = black, .width = 20, .font = Font::Bold, .oneLine = true});
    setAlpha(0);
}

void CountBadge::showCount(std::int64_t count, std::string_view unit) {
    const bool hasCount = count > 0;
    if (hasCount) label_.setText(std::to_string(count) + std::string(unit));
    if (std::exchange(isShown_, hasCount) != hasCount) fadeTo(*this, hasCount ? 1 : 0, 500);
}

void keepTurning(const DisplayObject& object, double msPerTurn, double degrees) {
    object.animate({.time = msPerTurn, .iterations = forever},
                   [object, degrees](double share) { object.setRotation(share * degrees); });
}

std::string countdownText(std::int64_t seconds) {
    return dateText(utcDate(seconds), "%H : %M : %S");
}

} // namespace bm
