#include "view/scene/rewards/reward_popup.hpp"

#include "city/catalogue/building_spec.hpp"
#include "view/render/card_pictures.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double fadeMs = 150;
/// The player finds his way back before the city runs on.
constexpr double playDelayMs = 750;

Button addWideButton(const Ui& ui, const Group& popup, std::string_view name, ButtonOptions options) {
    options.size = {250, 50};
    options.fontSize = 16;
    Button button = newButton(ui, popup, options);
    button.setName(name);
    return button;
}

} // namespace

RewardPopup::RewardPopup(SceneContext& scene, double fadeInMs)
    : Group(scene.layers.popup.addGroup(scene.ui.screen().centre())), scene_(scene),
      lock_(createScreenLock(scene.ui, *this, 0.5)),
      hold_(scene.holds.take({Held::Tools, Held::Play, Held::Map, Held::Bars})) {
    scene.ui.display.holdLayout(*this);
    scene.ui.scenes.holdInput(*this);

    setAlpha(0);
    setHitTestable(true); // It shields the screen from its first, unseen frame.
    fadeIn(fadeInMs);
}

void RewardPopup::addRays(double y) const {
    const Image rays =
        scene_.ui.assets.getImage(*this, "sunburstiap", {.at = {0, y}, .size = scene_.ui.screen().size(), .alpha = 0});
    rays.setEffect("grayscale");
    rays.setBlendMode(BlendMode::Screen);
    rays.tweenTo({.alpha = 0.5}, {.time = 600});
}

void RewardPopup::addTitle(const std::string& title, double y, double stretch) const {
    ShadowedText(scene_.ui, *this,
                 {.text = title,
                  .at = {0, y},
                  .size = 60,
                  .color = uiColour1,
                  .width = 800,
                  .font = Font::Black,
                  .oneLine = true,
                  .stretch = stretch},
                 {2, 2});
}

Button RewardPopup::addSpinButton(Vec2 at) const {
    return addWideButton(scene_.ui, *this, "spin",
                         {.at = at, .isPurchase = true, .icon = "next", .iconSize = {50, 30}});
}

Button RewardPopup::addBuildButton(Vec2 at) const {
    const Ui& ui = scene_.ui;
    return addWideButton(ui, *this, "confirm", {.text = ui.translate("BUILD"), .at = at, .isPurchase = true});
}

Button RewardPopup::addCloseButton(Vec2 at, const std::function<void()>& action) const {
    Ui& ui = scene_.ui;
    ui.scenes.holdInput(*this, action);
    return addWideButton(ui, *this, "close", {.text = ui.translate("CLOSE"), .at = at}).onRelease(action);
}

Group RewardPopup::addBuilding(const Group& parent, const BuildingSpec& kind, Vec2 room) const {
    Group stand = parent.addGroup();
    getBuildingImage(scene_.art, stand, kind, {.noEmitter = true});
    stand.setScale(std::min(room.x / kind.width, room.y / kind.height));
    return stand;
}

void RewardPopup::onTouchOutside(std::function<void()> action) const {
    onClick(lock_, std::move(action));
}

void RewardPopup::close(std::function<void()> afterwards) const {
    if (!lock_) return;
    lock_.remove();
    createScreenLock(scene_.ui, *this, 0);

    const Hold play = scene_.holds.take({Held::Play});
    hold_.letGo();
    scene_.ui.loop.after(scene_.layers.popup, fadeMs + playDelayMs, [play] { play.letGo(); });
    cancelTweens();
    fadeAway(fadeMs, std::move(afterwards));
}

} // namespace bm
