/// The ring puzzle's "?" in the bottom left corner, and the drawer that it opens.
#pragma once

#include "engine/display/group.hpp"

#include <functional>

namespace bm {
struct Ui;
}

namespace bm::rings {

class HintControls {
public:
    /// `onHint` is called when the player says yes.
    HintControls(const Ui& ui, const Group& parent, std::function<void()> onHint);
    HintControls(const HintControls&) = delete;

    void layOut() const;
    /// Slides the button in or out.
    void offer(bool isOffered);

private:
    void addButton();
    void addDrawer();
    void showHintPopup();
    /// False if it was not open.
    bool closeDrawer();

    const Ui& ui_;
    std::function<void()> onHint_;
    Group edge_; ///< at the bottom of the screen
    Group button_;
    Shape catcher_;
    Group drawer_;
    Shape bar_;
    Label count_;
    bool isOffered_ = false;
    bool isOpen_ = false;
};

} // namespace bm::rings
