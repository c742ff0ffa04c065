#include "view/scene/tools/tool_banner.hpp"

#include "city/world/city.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/tool_texts.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double fadeMs = 150;
constexpr double buttonPitch = 85;
/// The foot is nearly solid, or the pieces on it could be taken for roads of the map.
constexpr Color shadeColor = Color::hex(0x0E1417).withAlpha(0.9);
constexpr double footHeight = 84;
constexpr double shadeHeight = 40;

} // namespace

ToolBanner::ToolBanner(SceneContext& scene) : scene_(scene), root_(scene.layers.ui.addGroup()) {
    const Ui& ui = scene.ui;
    root_.setName("toolBanner");
    shade_ = root_.addGroup();
    bottom_ = root_.addGroup();

    strip_ = root_.addRect({.color = Color::grey(0.05), .alpha = 0.7});
    strip_.swallowTouches();
    const std::string heading = ui.translate(textsOf(scene.city.screen.uiMode.tool).heading);
    heading_ = addTextNoWidth(ui, root_, {.text = heading, .size = 22, .color = uiColour1});

    costPlate_ = root_.addGroup();
    costPlate_.addRect({.size = {150, 32}, .cornerRadius = 16, .color = Color::grey(0.05), .alpha = 0.7});
    cost_ = addText(ui, costPlate_, {.size = 20, .width = 130, .font = Font::Heading, .oneLine = true});
    costPlate_.setVisible(false);

    right_ = root_.addGroup();
    left_ = root_.addGroup();
    addIconButton(ui, left_, "info", {.at = {32, 0}, .size = Vec2{34, 34}}, [this] { showHelp(); }).setName("toolHelp");

    fitToScreen();
    ui.display.resized.connect(root_, [this] { fitToScreen(); });
    root_.setAlpha(0);
    root_.fadeIn(fadeMs);
}

void ToolBanner::fitToScreen() const {
    const Screen& screen = scene_.ui.screen();
    const Vec2 middle{screen.centre().x, screen.top + height / 2};
    strip_.setPosition(middle);
    strip_.setSize({screen.width, height});
    left_.setPosition({screen.left, middle.y});
    right_.setPosition({screen.right(), middle.y});
    costPlate_.setPosition(middle + Vec2{0, height - 4});

    const double taken = std::max(2.5, right_.childCount() + 0.2) * buttonPitch;
    heading_.setPosition(middle);
    heading_.shrinkToFit({(screen.width - 2 * taken) / heading_.scale().x, 0});

    bottom_.setPosition({middle.x, screen.bottom()});
    shade_.setPosition(bottom_.position());
    shade_.setScale({screen.width, 1});
}

void ToolBanner::shadeBottom() const {
    shade_.addRect({.size = {1, footHeight}, .color = shadeColor, .anchor = anchors::bottom});
    shade_.addRect({.at = {0, -footHeight},
                    .size = {1, shadeHeight},
                    .gradient = Gradient{shadeColor.withAlpha(0), shadeColor},
                    .anchor = anchors::bottom});
}

Image ToolBanner::addButton(std::string_view name, std::string_view frame, std::function<void()> action) {
    Image button = scene_.ui.assets.getImage(right_, frame, {.at = {-50 - right_.childCount() * buttonPitch, 0}});
    const auto act = [button, action = std::move(action)] {
        if (!isGreyed(button)) action();
    };
    // A finger that came down beside the button and slid onto it counts too.
    button.onTouch([button, act](const Touch& touch) {
        const bool hasSlidOn = touch.ended() && !button.hasFocus(touch);
        if (hasSlidOn) act();
        return hasSlidOn;
    });
    makeHudButton(scene_, button, name, act);
    fitToScreen();
    return button;
}

void ToolBanner::addSwitch(const std::string& label, bool& setting, std::function<void()> onFlipped) const {
    const Checkbox box(scene_.ui, left_,
                       {.text = label, .at = {80, 0}, .checked = setting, .fontSize = 14, .textWidth = 105});
    box.onToggle([&setting, onFlipped = std::move(onFlipped)](bool checked) {
        setting = checked;
        if (onFlipped) onFlipped();
    });
}

void ToolBanner::showCost(const std::string& text, const Color& color) const {
    cost_.setText(text);
    cost_.setColor(color);
    costPlate_.setVisible(!text.empty());
}

void ToolBanner::showHelp() {
    Ui& ui = scene_.ui;
    TextureCache& textures = ui.display.textures();
    const Group box = root_.addGroup();
    const auto dismiss = [box] { box.fadeAway(fadeMs); };
    createScreenLock(ui, box, 0, dismiss);
    ui.scenes.holdInput(box, dismiss);

    const Vec2 middle = ui.screen().centre();
    box.addImage(textures.picture("images/tutorial.png"), {.at = middle + Vec2{-306, 150}, .scale = 0.75});
    const Group panel = box.addGroup(middle + Vec2{90, -10});
    panel.addImage(textures.picture("images/helppopup.png"));

    const Label words = addText(ui, panel,
                                {.text = ui.translate(textsOf(scene_.city.screen.uiMode.tool).help),
                                 .at = {7, 0},
                                 .size = 20,
                                 .color = uiColour3,
                                 .width = 460,
                                 .font = Font::Heading,
                                 .height = 215});
    words.setEffect("linearWipe", {{"progress", 0}, {"downwards", 1}});
    words.tweenEffect("progress", 1, {.time = 1000});

    ui.assets.getImage(panel, "close", {.at = {254, -106}, .scale = 0.7, .color = uiColour3, .alpha = 0})
        .tweenTo({.alpha = 1}, {.time = 500, .delay = 500});
    box.setAlpha(0);
    box.fadeIn(fadeMs);
}

Shape addChoiceMarker(const Group& parent) {
    return parent.addRect({.size = {56, 6}, .cornerRadius = 3, .color = uiColour2});
}

} // namespace bm
