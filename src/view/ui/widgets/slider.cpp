#include "view/ui/widgets/slider.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

constexpr double capWidth = 16;
constexpr double trackHeight = 32;
constexpr double handleSize = 64 * 0.8;

enum Frame { leftCap = 1, middle, rightCap, fill, handle };

} // namespace

struct Slider::State {
    double travel = 0; ///< between the caps
    double value = 0;
    Image fill;
    Image handle;
    std::function<void(const SliderEvent&)> onChange;

    void moveTo(double newValue) {
        value = mclamp(newValue, 0.0, 100.0);
        const double length = travel * value / 100;
        fill.setSize({std::max(length, 1.0), trackHeight});
        handle.setX(length - travel / 2);
    }

    void follow(const Group& slider, const Touch& touch) {
        if (touch.began()) slider.takeFocus(touch);
        if (!slider.hasFocus(touch)) return;
        if (touch.phase != TouchPhase::Taken) moveTo((slider.toLocal(touch.at).x + travel / 2) * 100 / travel);
        if (touch.isOver()) slider.releaseFocus(touch);
        notify(onChange, {touch.phase, value});
    }
};

Slider::Slider(const Ui& ui, const Group& parent, const SliderOptions& options) : Group(parent.addGroup(options.at)) {
    const double travel = options.width - 2 * capWidth;
    const auto state = attachState(*this, State{.travel = travel});
    state_ = state;
    setName("slider");

    const Sheet sheet = ui.display.textures().sheet("widget/slider.png");
    const auto addPart = [&](Frame frame, double left, double width, const Color& tint) {
        return addImage(sheet.frame(frame),
                        {.at = {left, 0}, .size = Vec2{width, trackHeight}, .color = tint, .anchor = anchors::left});
    };
    addTouchArea(*this, {}, {options.width + 60, 40});
    addPart(leftCap, -options.width / 2, capWidth, uiColour4);
    addPart(middle, -travel / 2, travel, uiColour4);
    addPart(rightCap, travel / 2, capWidth, uiColour4);
    state->fill = addPart(fill, -travel / 2, travel, uiColour2);
    state->handle = addImage(sheet.frame(handle), {.size = Vec2{handleSize, handleSize}});
    state->moveTo(options.value);

    if (!options.enabled) {
        addRect({.size = {options.width + 10, 40}, .cornerRadius = 20, .color = uiColour3, .alpha = 0.85});
        return;
    }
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
