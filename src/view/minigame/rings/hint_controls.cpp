#include "view/minigame/rings/hint_controls.hpp"

#include "city/state/game_stats.hpp"
#include "view/minigame/rings/raised_image.hpp"

namespace bm::rings {
namespace {

constexpr double badgeSize = 100;
constexpr double buttonShownY = -badgeSize / 2;
constexpr double buttonHiddenY = buttonShownY + 200;
constexpr double drawerHeight = 90;
constexpr double drawerTravel = 80;
constexpr double drawerMs = 150;

} // namespace

HintControls::HintControls(const Ui& ui, const Group& parent, std::function<void()> onHint)
    : ui_(ui), onHint_(std::move(onHint)), edge_(parent.addGroup()) {
    addButton();
    addDrawer();
}

void HintControls::addButton() {
    button_ = edge_.addGroup({0, buttonHiddenY});
    ui_.assets.getImage(button_, "mg_corner");
    addText(ui_, button_, {.text = "?", .at = {-12, 10}, .size = 48, .width = 0, .font = Font::Heading, .stretch = 1})
        .tweenTo({.scale = 1.2}, {.time = 1000, .easing = easing::continuousLoop, .iterations = forever});
    onClick(button_, [this] { showHintPopup(); });
}

void HintControls::addDrawer() {
    catcher_ = addTouchArea(edge_, {}, {1, 1});
    catcher_.setHitTestable(false);
    onClick(catcher_, [this] { closeDrawer(); });

    drawer_ = edge_.addGroup({Screen::reference.x / 2, drawerTravel});
    bar_ = drawer_.addRect({.size = {1, drawerHeight}, .color = black.withAlpha(0.5)});
    addText(ui_, drawer_,
            {.text = ui_.translate("need a hint?"),
             .at = {0, -15},
             .size = 30,
             .width = 360,
             .font = Font::Heading,
             .oneLine = true});
    count_ = addText(ui_, drawer_, {.at = {0, 20}, .size = 18, .width = 360, .oneLine = true});

    onClick(RaisedImage(ui_, drawer_, "mg_no", {-230, 0}).group, [this] { closeDrawer(); });
    onClick(RaisedImage(ui_, drawer_, "mg_yes", {230, 0}).group, [this] {
        if (closeDrawer()) onHint_();
    });
}

void HintControls::layOut() const {
    const Screen& screen = ui_.screen();
    edge_.setY(screen.bottom());
    button_.setX(screen.left + badgeSize / 2);
    catcher_.setPosition(edge_.toLocal(screen.centre()));
    catcher_.setSize(screen.size() * 2);
    bar_.setSize({screen.width, drawerHeight});
}

void HintControls::offer(bool isOffered) {
    isOffered_ = isOffered;
    button_.cancelTweens();
    button_.tweenTo({.y = isOffered ? buttonShownY : buttonHiddenY}, {.time = 250});
}

void HintControls::showHintPopup() {
    if (!isOffered_) return;
    isOpen_ = true;
    count_.setText(ui_.translate("you have <> remaining...", ui_.gameStats.progress.miniGameHintsRemaining));
    catcher_.setHitTestable(true);
    drawer_.cancelTweens();
    drawer_.tweenTo({.y = -drawerTravel}, {.time = drawerMs, .easing = easing::outSine});
}

bool HintControls::closeDrawer() {
    if (!std::exchange(isOpen_, false)) return false;
    catcher_.setHitTestable(false);
    drawer_.cancelTweens();
    drawer_.tweenTo({.y = drawerTravel}, {.time = drawerMs, .easing = easing::inSine});
    return true;
}

} // namespace bm::rings
