/// Grounds to put things on: panels, bars, table rows and the screen lock.
#pragma once

#include "engine/display/group.hpp"
#include "view/ui/palette.hpp"

#include <functional>

namespace bm {

struct Ui;

/// Dims the whole screen and keeps touches from all that is below, even those that are down already. It is named
/// "lock". After a click that `onTouched` has answered, a quick second one can at most open a card.
Shape createScreenLock(const Ui& ui, const Group& parent, double alpha = 0.9, std::function<void()> onTouched = {});

/// Calls `layOut` now, and after every resize for as long as `owner` lives.
void followScreen(const Ui& ui, const DisplayObject& owner, const std::function<void()>& layOut);

/// Puts a group's origin at the top of the screen, above the left edge of the reference area.
void centrePopup(const Ui& ui, const Group& group);

struct PanelOptions {
    Vec2 at;
    Vec2 size;
    double strokeWidth = 1;
    double cornerRadius = 5;
    Color color = Color::grey(0.1);
};

/// A dark rounded panel.
Shape addPanel(const Group& parent, const PanelOptions& options);
/// For a panel of that place and shape, which is added next.
void addSoftShadow(const Group& parent, Vec2 at, Vec2 size, double cornerRadius);
/// The light panel of a dialog, over a soft shadow.
Shape addLightPanel(const Group& parent, Vec2 at, Vec2 size);
/// The framed slate panel under a strip of tabs.
void addFolderPanel(const Group& parent, Vec2 at, Vec2 size);

struct FadedBarOptions {
    Vec2 at;
    Vec2 size;
    Color color = uiColour3;
    double alpha = 0.75;
};

/// A bar whose ends fade to nothing.
Group addFadedBar(const Group& parent, const FadedBarOptions& options);

/// For a strip of that size that scrolls sideways.
Mask fadedEnds(const Ui& ui, Vec2 size);

struct RowOptions {
    Vec2 at; ///< the middle of the left edge
    Vec2 size;
    int index = 0;            ///< from 0: rows are darker and lighter in turn
    bool highlighted = false; ///< a total, or the player's own row
};

/// A row of a list or table on its stripe. Its origin is the middle of its left edge, and all of it takes touches.
Group addRow(const Group& parent, const RowOptions& options);

/// An unseen rectangle that takes touches, to make a small thing easier to hit.
Shape addTouchArea(const Group& parent, Vec2 at, Vec2 size);

} // namespace bm
