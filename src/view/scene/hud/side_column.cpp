#include "view/scene/hud/side_column.hpp"

#include "city/actions/bonus_awards.hpp"
#include "city/actions/daily_bonus.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/state/game_stats.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/shared_buttons.hpp"
#include "view/scene/rewards/bonus_carousel.hpp"
#include "view/scene/rewards/daily_bonus_wheel.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr Vec2 pictureSize{70, 70};
constexpr double slowFadeMs = 3000;

/// Of the buttons, counted from the bottom bar up.
double heightOf(int place) {
    return -75.0 - 70 * place;
}

Timing pulse(double ms, double delayMs = 0) {
    return {.time = ms, .delay = delayMs, .easing = easing::continuousLoop, .iterations = forever};
}

void addGlow(const Ui& ui, const Group& button) {
    const Image glow = ui.assets.getImage(button, "sunburstiap", {.size = Vec2{100, 100}});
    glow.tweenTo({.scale = 0.7}, pulse(2000, 1000));
    keepTurning(glow, 10'000);
    glow.setEffect("brightness");
    glow.tweenEffect("intensity", 0.3, pulse(2000));
}

} // namespace

SideColumn::SideColumn(SceneContext& scene, const Group& bottomBar) : scene_(scene), group_(bottomBar.addGroup()) {
    scene.rewards->dailyBonusDue.connect(group_, [this] { return offerDailyBonus(); });
    scene.rewards->adAsked.connect(group_, [this] { hideFreeGold(); });
    buildAfterTutorial(1000);
}

void SideColumn::buildAfterTutorial(double delayMs) {
    group_.after(delayMs, [this] {
        if (scene_.gameStats.tutorial.firstLoad) return buildAfterTutorial(10'000);
        addFreeGold();
        addBonusBuilding();
        addDailyBonus();
        followCity();
    });
}

Group SideColumn::addButton(std::string_view name, std::function<void()> action) const {
    Group button = group_.addGroup({0, heightOf(group_.childCount())});
    addGlow(scene_.ui, button);
    makeHudButton(scene_, addTouchArea(button, {}, pictureSize), name, gated(scene_, std::move(action)));
    button.setAlpha(0);
    return button;
}

Image SideColumn::addRedDot(const Group& button) const {
    Image dot =
        scene_.ui.assets.getImage(button, "roundallredwarning", {.at = {22, -22}, .size = Vec2{20, 20}, .alpha = 0.75});
    dot.tweenTo({.alpha = 1, .scale = 1.1}, pulse(1000));
    return dot;
}

void SideColumn::addFreeGold() {
    freeGold_ = addButton("freeGold", [this] { scene_.rewards->playRewardedAd(); });
    scene_.ui.assets.getImage(freeGold_, "freegold", {.size = pictureSize});
    addRedDot(freeGold_);
    if (scene_.online.ads.isAdAvailable()) freeGold_.fadeIn(slowFadeMs);
}

void SideColumn::addBonusBuilding() {
    bonusBuilding_ = addButton("bonusBuilding", [this] { showBonusBuildingCarousel(scene_); });
    scene_.ui.assets.getImage(bonusBuilding_, "freebuilding", {.size = pictureSize});
    bonusReadyDot_ = addRedDot(bonusBuilding_);
    bonusBuilding_.addRect({.at = {0, 26}, .size = {66, 15}, .cornerRadius = 7.5, .color = uiColour3.withAlpha(0.9)});
    countdown_ = ShadowedText(
        scene_.ui, bonusBuilding_,
        {.at = {0, 26}, .size = 12.5, .color = {0.9, 0.8, 0.35}, .width = 60, .font = Font::Heading, .oneLine = true});
    showCountdown();
    bonusBuilding_.fadeIn(slowFadeMs);
}

void SideColumn::addDailyBonus() {
    dailyBonus_ = addButton("dailyBonus", [this] {
        withdrawDailyBonus();
        if (isDailyBonusDue(scene_.gameStats)) showDailyBonusWheel(scene_);
    });
    const Group wheel = dailyBonus_.addGroup();
    scene_.ui.assets.getImage(wheel, "dailybonus", {.size = pictureSize});
    sparkles_ = addWheelSparkles(wheel, "effects/dailybonusicon.json", 10);
    keepTurning(wheel, 5000);
    addRedDot(dailyBonus_);
}

void SideColumn::tick() const {
    if (dailyBonus_.alpha() > 0 && !isDailyBonusDue(scene_.gameStats)) withdrawDailyBonus();
    showCountdown();
    const bool canCollect = bonusBuilding_.isVisible() && scene_.gameStats.gates.myMap;
    if (canCollect && secondsUntilBonusBuilding(scene_.gameStats) == 1) {
        scene_.messageBar->addMessage({scene_.ui.translate("your bonus building is ready - collect it now!")});
    }
    if (!freeGold_) return;
    const bool hasAd = scene_.online.ads.isAdAvailable();
    if (freeGold_.alpha() == (hasAd ? 0 : 1)) fadeTo(freeGold_, hasAd ? 1 : 0, 500);
}

void SideColumn::followCity() const {
    const bool hasBonusBuilding = scene_.gameStats.hasBonusBuildingsLeft();
    bonusBuilding_.setVisible(hasBonusBuilding);
    dailyBonus_.setY(heightOf(hasBonusBuilding ? 2 : 1));
}

void SideColumn::showCountdown() const {
    const std::int64_t remaining = secondsUntilBonusBuilding(scene_.gameStats);
    countdown_.setText(countdownText(remaining));
    bonusReadyDot_.setVisible(remaining == 0);
}

void SideColumn::hideFreeGold() const {
    fadeTo(freeGold_, 0, 250);
}

bool SideColumn::offerDailyBonus() const {
    for (const Emitter& sparkle : sparkles_) sparkle.start();
    fadeTo(dailyBonus_, 1, 500);
    return dailyBonus_.alive();
}

void SideColumn::withdrawDailyBonus() const {
    fadeTo(dailyBonus_, 0, 100);
    for (const Emitter& sparkle : sparkles_) sparkle.stop();
}

void SideColumn::followScreen() const {
    group_.setX(hudRight(scene_.ui) - 40);
}

} // namespace bm
