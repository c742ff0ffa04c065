/*
 * Builds a card from shapes laid around its middle, with y growing downwards, so the title band
 * runs from -size.y / 2 to cardTitleHeight - size.y / 2. Nothing here remembers a card's size:
 * calls for the same card must be given the same `size`, or title, icons and tip drift off the
 * panel. The panel comes first, as the other pieces are drawn over it.
 */
#include "view/ui/widgets/card_frame.hpp"

#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double cornerRadius = 10;
constexpr double iconPitch = 42;
constexpr Color wellColor = Color::hex(0x273238);

} // namespace

Shape addCardPanel(const Group& card, Vec2 size) {
    addSoftShadow(card, {}, size, cornerRadius);
    return card.addRect({.size = size, .cornerRadius = cornerRadius, .color = uiColour3, .stroke = {1.5, uiColour4}});
}

Shape addCardFrame(const Ui& ui, const Group& card, Vec2 size, std::function<void()> onClose) {
    Shape panel = addCardPanel(card, size);
    card.addRect({.at = {0, cardTitleHeight - size.y / 2}, .size = {size.x - 2, 1}, .color = uiColour4});
    addIconButton(ui, card, "close", {.at = cardIconPosition(size, 0), .scale = 0.9}, std::move(onClose));
    return panel;
}

Label addCardTitle(const Ui& ui, const Group& card, Vec2 size, std::string text) {
    // The text ends 180 short of the right edge, which leaves room for icons with their middles 28
    // to 154 from it, places 0 to 3.
    return addText(ui, card,
                   {.text = std::move(text),
                    .at = {20 - size.x / 2, cardIconPosition(size, 0).y},
                    .size = 28,
                    .color = uiColour1,
                    .width = size.x - 200,
                    .align = Align::Left,
                    .font = Font::Heading,
                    .oneLine = true});
}

Vec2 cardIconPosition(Vec2 size, int place) {
    // On a card of 400 by 300, place 0 is {172, -125} and place 1 is {130, -125}.
    return {size.x / 2 - 28 - place * iconPitch, (cardTitleHeight - size.y) / 2};
}

void addCardPointer(const Group& card, Vec2 size, double x) {
    // Half the tip is 17 wide, so 28 leaves 11 beside it, just clear of the rounded corner.
    const double reach = size.x / 2 - 28;
    const Group tip = card.addGroup({mclamp(x, -reach, reach), size.y / 2});
    // The fill starts 1.5 above the edge to cover the card's outline, and only the slanting sides
    // are stroked, so card and tip look like one piece.
    tip.addPolygon({.points = {{-17, -1.5}, {17, -1.5}, {0, 16}}, .color = uiColour3});
    tip.addLine({{-16, 0}, {0, 16}, {16, 0}}, {1.5, uiColour4});
}

Shape addWell(const Group& parent, Vec2 at, Vec2 size) {
    return addPanel(parent, {.at = at, .size = size, .strokeWidth = 0, .cornerRadius = 7, .color = wellColor});
}

void onTileClick(const Shape& well, std::function<void()> action) {
    well.setStroke({1, uiColour4});
    trackPresses(well, [well, action = std::move(action)](const PressEvent& event) {
        // Any phase but Press brings back `wellColor`, so a press that ends without a release
        // leaves no lit well.
        well.setColor(event.phase == PressPhase::Press ? uiColour4 : wellColor);
        if (event.phase == PressPhase::Release) action();
    });
}

Group addWarningBar(const Ui& ui, const Group& parent, Vec2 at, double width, std::string message) {
    Group bar = parent.addGroup(at);
    bar.addRect({.size = {width, 42}, .gradient = Gradient{Color::hex(0xC9362F), Color::hex(0x9E211D)}});
    addText(ui, bar, {.text = std::move(message), .size = 19, .width = width - 30, .oneLine = true});
    return bar;
}

} // namespace bm
