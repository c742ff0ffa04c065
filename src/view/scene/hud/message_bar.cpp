#include "view/scene/hud/message_bar.hpp"

#include "city/world/city.hpp"
#include "view/render/card_pictures.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/scene_core.hpp"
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

MessageBar::MessageBar(SceneCore& scene, CameraControl& cameraControl, Group bottomBar)
    : scene_(scene), cameraControl_(cameraControl), bottomBar_(std::move(bottomBar)) {
    scene.ui.display.resized.connect(scope_, [this] {
        if (bar_) fill();
    });
}

void MessageBar::addMessage(const GameMessage& message) {
    if (message.text.empty()) return;
    close();
    message_ = message;
    bar_ = scene_.layers.ui.addGroup();
    bar_.setName("messageBar");
    bottomBar_.toFront(); // The bar runs behind the reward buttons.
    fill();
    bar_.after(message.durationMs, [bar = bar_] { bar.fadeAway(1000); });

    if (message.isLogged) scene_.gameStats.messageLog.logMessage(message.text, scene_.ui.loop.clock().unixSeconds());
}

void MessageBar::fill() const {
    const Screen& screen = scene_.ui.screen();
    bar_.clear();
    bar_.setPosition({screen.centre().x, screen.bottom() - 100});
    addFadedBar(bar_, {.size = {screen.width, 40}, .alpha = 0.7});
    addIcon(-screen.width / 2);
    addText(scene_.ui, bar_,
            {.text = message_.text, .size = 24, .color = uiColour1, .width = 740, .font = Font::Heading, .height = 42});

    if (const auto* need = std::get_if<Need>(&message_.icon)) {
        addTouchArea(bar_, {}, {screen.width, 60}).onTouch([this, need = *need](const Touch& touch) {
            return touch.ended() && jumpTo(need);
        });
    }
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

bool MessageBar::jumpTo(Need need) const {
    const std::optional<TilePos> tile = findBuildingLacking(scene_.city.map, need);
    if (!tile) return false;
    scene_.camera.setZoom(defaultZoom);
    scene_.camera.centreOn(*tile);
    cameraControl_.resetTouch();
    close();
    return true;
}

} // namespace bm
