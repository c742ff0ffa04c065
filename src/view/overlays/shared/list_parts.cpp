#include "view/overlays/shared/list_parts.hpp"

#include "view/ui/kit.hpp"

namespace bm {

Label addSectionHeading(const Ui& ui, const Group& parent, std::string text, Vec2 at, double width) {
    return addText(ui, parent,
                   {.text = std::move(text),
                    .at = at,
                    .size = 28,
                    .color = uiColour2,
                    .width = width,
                    .align = Align::Left,
                    .font = Font::Heading,
                    .oneLine = true});
}

Label addListHeader(const Ui& ui, const Group& row, double width, std::string name) {
    const Vec2 start{0, listHeaderHeight / 2};
    row.addRect({.at = start,
                 .size = {width, listHeaderHeight - 6},
                 .gradient = Gradient{uiColour4, uiColour4.withAlpha(0), Gradient::Direction::Right},
                 .anchor = anchors::left});
    return addText(ui, row,
                   {.text = std::move(name),
                    .at = start + Vec2{10, 0},
                    .size = 16,
                    .color = uiColour1,
                    .width = 0,
                    .align = Align::Left});
}

void addSeparator(const Group& parent, Vec2 at, double width) {
    parent.addRect({.at = at, .size = {width, 1}, .color = uiColour4, .anchor = anchors::left});
}

void addBottomFade(const Group& parent, const Rect& list) {
    parent.addRect({.at = {list.centre().x, list.yMax},
                    .size = {list.width(), 40},
                    .gradient = Gradient{uiColour3Transparent, uiColour3},
                    .anchor = anchors::bottom});
}

} // namespace bm
