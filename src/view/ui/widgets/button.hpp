/// The game's button: a picture under a label in capitals, or under an icon.
#pragma once

#include "view/ui/widgets/press.hpp"
#include "view/ui/widgets/text.hpp"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace bm {

struct ButtonOptions {
    std::string text;
    Vec2 at;
    Vec2 size{180, 42};
    double fontSize = 14; ///< drawn a little larger, and smaller again if it would not fit
    Color textColor = uiColour1;
    Font font = Font::Body;
    bool isPurchase = false; ///< green
    bool disabled = false;
    std::string icon; ///< a frame name
    Vec2 iconSize{36, 36};
};

class Button : public Group {
public:
    Button() = default;
    Button(const Ui& ui, const Group& parent, const ButtonOptions& options);

    // Each replaces the handler before it, and returns the button.
    Button onRelease(std::function<void()> action) const;
    Button onEvent(std::function<void(const PressEvent&)> listener) const;

    /// An inactive button is grey and deaf, but still shields what is below. A change makes the label white.
    void setActive(bool active = true) const;
    void setInactive() const { setActive(false); }
    bool isActive() const;
    /// Grey, but as active as before: the lesser of two choices.
    void setGrayscale() const;

    void setText(std::string_view text) const;
    /// Of the label.
    void setColor(const Color& color) const;

private:
    struct State;
    std::weak_ptr<State> state_;
};

inline Button newButton(const Ui& ui, const Group& parent, const ButtonOptions& options) {
    return {ui, parent, options};
}

} // namespace bm
