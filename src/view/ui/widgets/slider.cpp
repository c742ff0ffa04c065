#include "view/ui/widgets/slider.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

constexpr double capWidth = 16;
constexpr double trackHeight = 14;
constexpr double handleSize = 64 * 0.8;
constexpr double disabledAlpha = 0.25;

} // namespace

struct Slider::State {
    double travel = 0; ///< between the caps
    double value = 0;
    Shape fill;
    Image handle;
    Handler<const SliderEvent&> onChange;

    void moveTo(double newValue) {
        value = mclamp(newValue, 0.0, 100.0);
        const double length = travel * value / 100;
        fill.setSize({capWidth + length, trackHeight});
        handle.setX(length - travel / 2);
    }

    void follow(const Group& slider, const Touch& touch) {
        if (touch.began()) slider.takeFocus(touch);
        if (!slider.hasFocus(touch)) return;
        if (touch.phase != TouchPhase::Taken) moveTo((slider.toLocal(touch.at).x + travel / 2) * 100 / travel);
        if (touch.isOver()) slider.releaseFocus(touch);
        onChange({touch.phase, value});
    }
};

Slider::Slider(const Ui& ui, const Group& parent, const SliderOptions& options) : Group(parent.addGroup(options.at)) {
    const double travel = options.width - 2 * capWidth;
    const auto state = attachState(*this, State{.travel = travel});
    state_ = state;
    setName("slider");

    const auto addTrack = [&](const Color& color) {
        return addRect({.at = {-options.width / 2, 0},
                        .size = {options.width, trackHeight},
                        .cornerRadius = trackHeight / 2,
                        .color = color,
                        .anchor = anchors::left});
    };
    addTouchArea(*this, {}, {options.width + 60, 40});
    addTrack(uiColour4);
    state->fill = addTrack(uiColour2);
    state->handle =
        addImage(ui.display.textures().picture("widget/sliderhandle.png"), {.size = Vec2{handleSize, handleSize}});
    state->moveTo(options.value);

    if (!options.enabled) {
        setAlpha(disabledAlpha);
        state->handle.setColor(uiColour2);
        return;
    }
    countEveryClick();
    onTouch([state, slider = Group(*this)](const Touch& touch) {
        state->follow(slider, touch);
        return true;
    });
}

Slider Slider::onChange(std::function<void(const SliderEvent&)> listener) const {
    if (const auto state = state_.lock()) state->onChange = std::move(listener);
    return *this;
}

void Slider::setValue(double value) const {
    if (const auto state = state_.lock()) state->moveTo(value);
}

int Slider::getValue() const {
    return roundToInt(value());
}

double Slider::value() const {
    const auto state = state_.lock();
    return state ? state->value : 0;
}

} // namespace bm
