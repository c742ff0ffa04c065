#include "view/ui/widgets/button.hpp"

#include "base/utf8.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

constexpr double pressedScale = 1.02;
constexpr double pressMs = 100;
constexpr double greyingMs = 500;
constexpr double labelMargin = 10;
constexpr double inactiveLabelAlpha = 0.6;

} // namespace

struct Button::State {
    Image face;
    ShadowedText label;
    Image icon;
    bool isActive = true;
    bool isHeld = false;
    bool isSwollen = false;
    Vec2 restingScale{1, 1};
    Task swelling;
    Task greying;
    Handler<> onRelease;
    Handler<const PressEvent&> onEvent;

    void setGrey(double intensity) {
        greying.cancel();
        face.setEffect("desaturate", {{"intensity", intensity}});
    }

    void fadeGrey(bool toGrey) {
        setGrey(toGrey ? 0 : 1);
        Timing timing{.time = greyingMs};
        if (!toGrey) timing.onComplete = [face = face] { face.setEffect(""); };
        greying = face.tweenEffect("intensity", toGrey ? 1 : 0, std::move(timing));
    }

    void onPress(const Group& button, const PressEvent& event) {
        const bool isPress = event.phase == PressPhase::Press;
        const bool wasHeld = std::exchange(isHeld, isPress && isActive);
        if (!isActive || (!isPress && !wasHeld)) return;

        showPressed(button, isPress);
        onEvent(event);
        if (event.phase == PressPhase::Release) onRelease();
    }

    void showPressed(const Group& button, bool pressed) {
        if (isSwollen == pressed) return;
        isSwollen = pressed;
        if (pressed && !swelling.active()) restingScale = button.scale();
        const Vec2 scale = restingScale * (pressed ? pressedScale : 1);
        swelling.cancel();
        swelling = button.tweenTo({.xScale = scale.x, .yScale = scale.y}, {.time = pressMs});
        face.setColor(pressed ? Color::grey(0.85) : white);
    }
};

Button::Button(const Ui& ui, const Group& parent, const ButtonOptions& options) : Group(parent.addGroup(options.at)) {
    const auto state = attachState(*this, State{.isActive = !options.disabled});
    state_ = state;

    state->face = ui.assets.getImage(*this, options.isPurchase ? "buttongreen" : "button", {.size = options.size});
    state->label = ShadowedText(ui, *this,
                                {.text = utf8::upperCase(options.text),
                                 .at = {0, -1},
                                 .size = options.fontSize + (hasShortWords(ui.language) ? 3 : 1),
                                 .color = options.textColor,
                                 .width = options.size.x - 2 * labelMargin,
                                 .font = options.font,
                                 .oneLine = true,
                                 .height = options.size.y});
    if (!options.icon.empty()) {
        state->icon = ui.assets.getImage(*this, options.icon, {.size = options.iconSize});
        setName(options.icon);
    }
    if (options.disabled) {
        state->setGrey(1);
        state->label.setAlpha(inactiveLabelAlpha);
    }
    trackPresses(*this, [state, button = Group(*this)](const PressEvent& event) { state->onPress(button, event); });
}

Button Button::onRelease(std::function<void()> action) const {
    if (const auto state = state_.lock()) state->onRelease = std::move(action);
    return *this;
}

Button Button::onEvent(std::function<void(const PressEvent&)> listener) const {
    if (const auto state = state_.lock()) state->onEvent = std::move(listener);
    return *this;
}

void Button::setActive(bool active) const {
    const auto state = state_.lock();
    if (!state || std::exchange(state->isActive, active) == active) return;
    state->isHeld = false;
    state->showPressed(*this, false);
    state->fadeGrey(!active);
    state->label.setColor(white);
    state->label.setAlpha(active ? 1 : inactiveLabelAlpha);
    if (active) state->icon.setColor(uiColour1);
}

bool Button::isActive() const {
    const auto state = state_.lock();
    return state && state->isActive;
}

void Button::setGrayscale() const {
    if (const auto state = state_.lock()) state->setGrey(1);
    setColor(white);
}

void Button::setText(std::string_view text) const {
    if (const auto state = state_.lock()) state->label.setText(utf8::upperCase(text));
}

void Button::setColor(const Color& color) const {
    if (const auto state = state_.lock()) state->label.setColor(color);
}

} // namespace bm
