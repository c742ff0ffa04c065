#include "view/overlays/shared/choice_menu.hpp"

#include "view/overlays/shared/card_frame.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr Vec2 rowSize{190, 32};
constexpr double padding = 6;
constexpr double fadeMs = 150;

Group addChoiceRow(const Ui& ui, const Group& panel, double y, const Choice& choice, bool isChosen) {
    Group row = panel.addGroup({0, y});
    addTouchArea(row, {}, rowSize);
    row.addImage(ui.assets.checkboxPicture(isChosen), {.at = {22 - rowSize.x / 2, 0}, .scale = 0.36});
    addText(ui, row,
            {.text = choice.text,
             .at = {44 - rowSize.x / 2, 0},
             .size = 16,
             .color = isChosen ? uiColour1 : uiColour2,
             .width = rowSize.x - (choice.icon.empty() ? 54 : 84),
             .align = Align::Left,
             .oneLine = true});
    if (!choice.icon.empty()) ui.assets.getImage(row, choice.icon, {.at = {rowSize.x / 2 - 22, 0}, .scale = 0.7});
    return row;
}

} // namespace

void addDropDownBox(const Ui& ui, const Group& parent, const Rect& area, std::string text,
                    std::function<void()> onOpen) {
    const Group dropDown = parent.addGroup(area.centre());
    const Shape box = addWell(dropDown, {}, area.size());
    box.setName("filter");
    ui.assets.getImage(dropDown, "dropdownarrow", {.at = {area.width() / 2 - 22, 0}, .scale = 0.6});
    addText(ui, dropDown,
            {.text = std::move(text), .at = {-14, 0}, .size = 17, .width = area.width() - 50, .oneLine = true});
    if (!onOpen) return dropDown.setAlpha(0.5);
    onTileClick(box, std::move(onOpen));
}

Group showChoiceMenu(const Ui& ui, const Group& parent, const ChoiceMenuOptions& options,
                     std::function<void(int)> onChoice) {
    const Screen& screen = ui.screen();
    Group menu = parent.addGroup();
    addTouchArea(menu, menu.toLocal(screen.centre()), screen.size()).onTouch([menu](const Touch& touch) {
        if (touch.began()) menu.fadeAway(fadeMs);
        return false;
    });

    const int count = static_cast<int>(options.choices.size());
    const Vec2 size{rowSize.x, count * rowSize.y + 2 * padding};
    const double margin = size.x / 2 + 8;
    const Group panel =
        menu.addGroup({mclamp(options.at.x, screen.left + margin, screen.right() - margin), options.at.y + size.y / 2});
    addCardPanel(panel, size).swallowTouches();

    for (int i = 0; i < count; ++i) {
        const bool isChosen = i == options.chosen;
        const Group row = addChoiceRow(ui, panel, (i - (count - 1) / 2.0) * rowSize.y, options.choices[i], isChosen);
        onClick(row, [menu, onChoice, i, isChosen] {
            menu.fadeAway(fadeMs);
            if (!isChosen) onChoice(i);
        });
    }
    menu.setAlpha(0);
    menu.fadeIn(100);
    return menu;
}

} // namespace bm
