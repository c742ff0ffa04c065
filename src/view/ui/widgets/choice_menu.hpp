/// A drop-down list of which one row is marked.
#pragma once

#include "engine/display/group.hpp"
#include "view/ui/widgets/press.hpp"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

struct Ui;

struct Choice {
    std::string text;      ///< already translated
    std::string_view icon; ///< a frame name, or empty
};

struct ChoiceMenuOptions {
    std::vector<Choice> choices;
    int chosen = 0;
    bool isModal = false;                  ///< the touch beside it that closes it goes no further
    bool canChooseAgain = true;            ///< the marked row answers too
    bool takesEscape = true;               ///< not for one that comes up unasked
    PressPhase actsOn = PressPhase::Press; ///< `Release` over the map, which would take the end of the touch for a tap
};

/// The closed form of a drop-down list, named "filter". With no `onOpen` it is dimmed.
void addDropDownBox(const Ui& ui, const Group& parent, const Rect& area, std::string text, std::function<void()> onOpen,
                    PressPhase opensOn = PressPhase::Press);

/// It goes after a choice, a touch elsewhere or Escape.
/// `at` is the middle of its top edge; it moves aside to stay on the screen.
Group showChoiceMenu(Ui& ui, const Group& parent, Vec2 at, const ChoiceMenuOptions& options,
                     std::function<void(int)> onChoice);

/// A box that names the chosen row, and opens the menu below itself.
Group addDropDown(Ui& ui, const Group& parent, const Rect& area, ChoiceMenuOptions options,
                  std::function<void(int)> onChoice);

} // namespace bm
