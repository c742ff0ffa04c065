/// A drop-down list of which one row is marked.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct Ui;

struct Choice {
    std::string text;      ///< already translated
    std::string_view icon; ///< a frame name, or empty
};

struct ChoiceMenuOptions {
    Vec2 at; ///< the middle of its top edge; it moves aside to stay on the screen
    std::vector<Choice> choices;
    int chosen = 0;
};

/// The closed form of a drop-down list, named "filter". With no `onOpen` it is dimmed.
void addDropDownBox(const Ui& ui, const Group& parent, const Rect& area, std::string text,
                    std::function<void()> onOpen);

/// It goes after a choice, or a touch elsewhere, which still reaches what lies there. Only a change is reported.
Group showChoiceMenu(const Ui& ui, const Group& parent, const ChoiceMenuOptions& options,
                     std::function<void(int)> onChoice);

} // namespace bm
