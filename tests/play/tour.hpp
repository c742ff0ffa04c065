/// The fixture of the tests that walk through the game as a player would, and can take a picture at every stop.
#pragma once

#include "play/double_clicks.hpp"
#include "play/play_test.hpp"

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

/// These environment variables change a tour; docs/driver.md has an example.
///
///     TOUR_PICTURES  the folder for the pictures; without it none are taken
///     TOUR_SIZE      the window, as "1024x768"
///     TOUR_LANGUAGE  a language code
///     TOUR_RESIZE    another size, which the window takes for a moment at every stop
class Tour : public PlayTest {
protected:
    /// Each is "#" and a name, "=" and a text as it is shown, or the English of a text.
    using Controls = std::initializer_list<std::string_view>;

    Tour();

    /// Waits for each control in turn, taps it, and lets the screen settle.
    void press(Controls controls);
    /// Presses the controls, which must lead to a screen with `landmark` on it, and pictures that screen.
    void stop(std::string_view name, Controls controls, std::string_view landmark);
    /// Whoever comes here also finds every control in reach.
    void picture(std::string_view name);

    bool offers(std::string_view control) { return find(control).has_value(); }
    void await(std::string_view control);
    /// Turns the wheel until the control is well within the screen.
    void scrollTo(std::string_view control);
    void tapAt(Vec2 point);
    void tapTile(TilePos tile);
    void escape();
    /// Until the city takes touches again, with its bars on show.
    void awaitCity();
    /// Until its menu of sub-categories, which would take the next touch, has faded.
    void awaitCatalogue();

private:
    std::optional<Rect> find(std::string_view control);
    /// A touch on the middle of a control that can be seen must not go to another.
    void expectControlsInReach(std::string_view stop);

    DoubleClicks doubleClicks_;
    std::string folder_;
    std::optional<PixelSize> otherSize_;
    int stops_ = 0;
};

} // namespace bm
