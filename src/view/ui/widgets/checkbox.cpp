/*
 * Draws a tick box with an optional label, and ties several boxes into a set with one choice. The
 * state belongs to the display object, while each Checkbox is a handle that refers to it weakly,
 * so copies act on the same box. A click flips the state and picture first and then tells the
 * listener; setting a box from code tells nobody, which is what lets a set correct its boxes
 * without calling itself.
 */
#include "view/ui/widgets/checkbox.hpp"

#include "view/ui/ui.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/press.hpp"
#include "view/ui/widgets/widget_state.hpp"

#include <iterator>

namespace bm {

struct Checkbox::State {
    const AssetsManager& assets;
    Image box;
    bool isChecked = false;
    Handler<bool> onToggle;
};

Checkbox::Checkbox(const Ui& ui, const Group& parent, const CheckboxOptions& options)
    : Group(parent.addGroup(options.at)) {
    const Image box = addImage(ui.assets.checkboxPicture(options.checked), {.scale = options.scale});
    const auto state = attachState(*this, State{ui.assets, box, options.checked, {}});
    state_ = state;

    // At the default scale the box is 36 wide, so its right edge is at 18 and the label starts at
    // 28. The touch area then spans both.
    Rect area = box.boundsInParent();
    if (!options.text.empty()) {
        const Label label = addText(ui, *this,
                                    {.text = options.text,
                                     .at = {area.xMax + 10, 0},
                                     .size = options.fontSize,
                                     .color = options.textColor,
                                     .width = options.textWidth,
                                     .align = Align::Left,
                                     .oneLine = true});
        area = area.united(label.boundsInParent());
    }
    addTouchArea(*this, area.centre(), area.size());
    setName("checkbox");
    countEveryClick();
    // The handler copies `*this`, so `state_` must be set by now; an earlier copy would have no
    // state, and its setChecked would do nothing.
    onClick(*this, [checkbox = *this, state] {
        checkbox.setChecked(!state->isChecked);
        state->onToggle(state->isChecked);
    });
}

Checkbox Checkbox::onToggle(std::function<void(bool)> listener) const {
    if (const auto state = state_.lock()) state->onToggle = std::move(listener);
    return *this;
}

void Checkbox::setChecked(bool checked) const {
    const auto state = state_.lock();
    if (!state) return;
    state->isChecked = checked;
    state->box.setPicture(state->assets.checkboxPicture(checked));
}

bool Checkbox::isChecked() const {
    const auto state = state_.lock();
    // False also for a default-made handle or a box that is gone.
    return state && state->isChecked;
}

void makeRadioGroup(const std::vector<Checkbox>& boxes, int chosen, std::function<void(int)> onChoice) {
    const auto tickOnly = [boxes](int index) {
        for (int i = 0; i < std::ssize(boxes); ++i) boxes[i].setChecked(i == index);
    };
    // An index outside the list, such as -1, leaves all boxes unticked until the first choice.
    tickOnly(chosen);
    const Handler<int> choose(std::move(onChoice));
    for (int i = 0; i < std::ssize(boxes); ++i) {
        // This takes the place of a box's own listener, and a later onToggle would cut the box out
        // of the set. A click on the ticked box has just unticked it, and tickOnly ticks it again.
        boxes[i].onToggle([tickOnly, choose, i](bool) {
            tickOnly(i);
            choose(i);
        });
    }
}

} // namespace bm
