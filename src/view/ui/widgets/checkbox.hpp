/// Boxes to tick: alone, or as a set of which one is ticked.
#pragma once

#include "view/ui/widgets/text.hpp"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace bm {

struct CheckboxOptions {
    std::string text; ///< to the right of the box; it takes touches too
    Vec2 at;          ///< the middle of the box
    bool checked = false;
    double scale = 0.45; ///< of the box, which is 80 x 70
    double fontSize = 16;
    Color textColor = uiColour1;
    double textWidth = 300; ///< the text shrinks to fit
};

class Checkbox : public Group {
public:
    Checkbox() = default;
    Checkbox(const Ui& ui, const Group& parent, const CheckboxOptions& options);

    /// Told after the player has flipped it. Returns the checkbox.
    Checkbox onToggle(std::function<void(bool checked)> listener) const;
    void setChecked(bool checked) const;
    bool isChecked() const;

private:
    struct State;
    std::weak_ptr<State> state_;
};

/// From now on exactly one of the boxes is ticked. `onChoice` hears of each choice, also of the ticked box again.
void makeRadioGroup(const std::vector<Checkbox>& boxes, int chosen, std::function<void(int)> onChoice);

} // namespace bm
