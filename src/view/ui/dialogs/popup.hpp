/// The frame of every dialog: a light panel over a dimmed screen, with a title and a close icon.
#pragma once

#include "view/ui/widgets/button.hpp"

#include <functional>
#include <memory>
#include <string>

namespace bm {

struct PopupOptions {
    std::string title; ///< already translated; may be empty
    Vec2 size{600, 250};
    Vec2 offset; ///< from the middle of the screen
    Color titleColor = uiColour3;
    double dim = 0.3;
    bool hasCloseIcon = true;       ///< named "close"; without one Escape does nothing either
    bool closesFromOutside = false; ///< a touch beside the panel dismisses it
    Group parent;                   ///< to end with a screen; otherwise it lies on top of everything
    bool isDark = false;            ///< a slate panel, for light text; the title is light whatever `titleColor` says
};

/// Fill it as a group whose origin is the middle of the panel. It fades in, and while it is up it has the Escape key.
class Popup : public Group {
public:
    Popup() = default;
    Popup(Ui& ui, const PopupOptions& options);

    /// A button on the panel's bottom edge.
    Button addButton(const std::string& text, double x = 0) const;
    /// The same in green.
    Button addPurchaseButton(const std::string& text, double x = 0) const;
    /// Dark text that shrinks to fit the panel.
    Label addMessage(std::string text, double y = 10, double height = 140) const;

    /// What the close icon, Escape and a touch outside do, in place of just closing it.
    void onDismiss(std::function<void()> action) const;

    /// Goes deaf, fades out, is removed, and then calls `afterwards`. Only the first call counts, and returns true.
    bool close(std::function<void()> afterwards = {}, double fadeMs = 150) const;
    bool isOpen() const;

private:
    struct State;
    Button addEdgeButton(ButtonOptions options) const;
    void dismiss() const;

    std::weak_ptr<State> state_;
};

} // namespace bm
