#include "view/scene/controls/message_bar.hpp"

#include "city/world/city.hpp"
#include "view/render/card_pictures.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

/// Empty for a message without a picture of the interface.
std::string_view frameFor(const MessageIcon& icon) {
    // In the order of `Need`.
    constexpr std::string_view needFrames[] = {"popupnoroad",  "popupnorail", "popupnowater", "popupnopower",
                                               "popupnowater", "popupnofood", "popupnotrash"};
    if (const auto* need = std::get_if<Need>(&icon)) return needFrames[static_cast<int>(*need)];
    if (const auto* topic = std::get_if<MessageTopic>(&icon)) {
        return *topic == MessageTopic::Income ? "getgold" : "happiness";
    }
    return {};
}

} // namespace

MessageBar::MessageBar(SceneContext& scene) : scene_(scene) {
    scene.holds.changed[Held::Tools].connect(scope_, [this](bool isHeld, double) {
        if (isHeld) close();
    });
    scene.ui.display.resized.connect(scope_, [this] {
        if (bar_) fill();
    });
}

void MessageBar::addMessage(const GameMessage& message) {
    if (message.text.empty()) return;
    close();
    message_ = message;
    if (message.isLogged) {
        using enum ActivityLog::Kind;
        scene_.gameStats.messageLog.logMessage(message.text, scene_.ui.loop.clock().unixSeconds(),
                                               message.isReminder ? Reminder : News);
    }

    waiting_.cancel();
    if (canBeSeen()) return show();
    waiting_ = scene_.ui.loop.onFrame(scope_, [this] {
        if (canBeSeen()) show();
    });
}

/// Not under a loading screen, an overlay or a reward.
bool MessageBar::canBeSeen() const {
    return scene_.gameStats.gates.loaded && !scene_.ui.scenes.isFrozen();
}

void MessageBar::show() {
    waiting_.cancel();
    bar_ = scene_.layers.ui.addGroup();
    bar_.setName("messageBar");
    shown.emit(bar_);
    fill();
    bar_.after(message_.durationMs, [bar = bar_] { bar.fadeAway(1000); });
}

void MessageBar::fill() const {
    const Screen& screen = scene_.ui.screen();
    bar_.clear();
    bar_.setPosition({screen.centre().x, screen.bottom() - 100});
    addFadedBar(bar_, {.size = {screen.width, 40}, .alpha = 0.7});
    addIcon(-screen.width / 2);
    // In the middle, clear of the picture on its left and the side buttons on its right.
    constexpr double sideRoom = 120;
    addText(scene_.ui, bar_,
            {.text = message_.text,
             .size = 24,
             .color = uiColour1,
             .width = screen.width - 2 * sideRoom,
             .font = Font::Heading,
             .oneLine = true});

    if (const auto* need = std::get_if<Need>(&message_.icon)) addLink(*need);
}

/// Once no building is in need, the touch goes to the map.
void MessageBar::addLink(Need need) const {
    const Shape area = addTouchArea(bar_, {}, {scene_.ui.screen().width, 60});
    area.onTouch([this, area, need](const Touch& touch) {
        if (touch.began() && findBuildingLacking(scene_.city.map, need)) area.takeFocus(touch);
        if (!area.hasFocus(touch)) return false;
        if (touch.ended() && area.screenBounds().contains(touch.at)) jumpTo(need);
        return true;
    });
}

void MessageBar::addIcon(double left) const {
    if (const auto* building = std::get_if<SuggestedBuilding>(&message_.icon)) {
        addSuggestion(*building, left);
    } else if (const std::string_view frame = frameFor(message_.icon); !frame.empty()) {
        scene_.ui.assets.getImage(bar_, frame, {.at = {left + 50, 0}, .size = Vec2{60, 60}});
    }
}

void MessageBar::addSuggestion(const SuggestedBuilding& building, double left) const {
    const BuildingSpec* kind = scene_.city.catalogue.getBuilding(building.name);
    if (!kind) return;
    const Group stand = bar_.addGroup({left + 70, 25});
    getBuildingImage(scene_.art, stand, *kind, {.noEmitter = true});
    stand.setScale(90.0 / kind->width);
    ShadowedText(scene_.ui, bar_, {.text = "+", .at = {left + 34, -25}, .size = 60, .color = uiColour1, .width = 50});
}

void MessageBar::jumpTo(Need need) const {
    const std::optional<TilePos> tile = findBuildingLacking(scene_.city.map, need);
    if (!tile) return;
    scene_.camera.setZoom(defaultZoom);
    scene_.camera.centreOn(*tile);
    scene_.cameraControl->resetTouch();
    close();
}

} // namespace bm
