/// The dark card on which buildings and menus are shown. A card's origin is its middle.
#pragma once

#include "view/ui/widgets/text.hpp"

#include <functional>
#include <string>

namespace bm {

/// The height of the band that holds a card's title and icons.
inline constexpr double cardTitleHeight = 50;

/// A slate panel over a soft shadow. It takes no touches.
Shape addCardPanel(const Group& card, Vec2 size);
/// The same with a title band and a close icon, named "close".
Shape addCardFrame(const Ui& ui, const Group& card, Vec2 size, std::function<void()> onClose);
/// At the left of the title band, leaving room for the icons.
Label addCardTitle(const Ui& ui, const Group& card, Vec2 size, std::string text);
/// The place of an icon in the title band, counted from the right, where the close icon has place 0.
Vec2 cardIconPosition(Vec2 size, int place);
/// A tip under the card, as near to `x` as its corners allow.
void addCardPointer(const Group& card, Vec2 size, double x);

/// A darker hollow in a card.
Shape addWell(const Group& parent, Vec2 at, Vec2 size);
/// Makes a well a button, which lights up under the finger.
void onTileClick(const Shape& well, std::function<void()> action);
/// A red bar with a message that is already translated.
Group addWarningBar(const Ui& ui, const Group& parent, Vec2 at, double width, std::string message);

} // namespace bm
