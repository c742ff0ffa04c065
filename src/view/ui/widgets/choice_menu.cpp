/*
 * Shows a list of choices as a card of rows, either on its own or opened from a box that names the
 * current choice. The menu is a group holding a touch area larger than the screen and, above it,
 * the panel with the rows. A choice or a touch beside the panel fades the whole group away. The
 * drop-down keeps its options in a state attached to its box, and redraws the box from them after
 * each choice.
 */
#include "view/ui/widgets/choice_menu.hpp"

#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"
#include "view/ui/widgets/widget_state.hpp"

namespace bm {
namespace {

constexpr Vec2 rowSize{190, 32};
constexpr double padding = 6;
constexpr double fadeMs = 150;

void onPhase(const DisplayObject& object, PressPhase phase, std::function<void()> action) {
    trackPresses(object, [phase, action = std::move(action)](const PressEvent& event) {
        if (event.phase == phase) action();
    });
}

Group addChoiceRow(const Ui& ui, const Group& panel, double y, const Choice& choice, bool isChosen) {
    // In a row 190 wide the tick box is at -73 and the text runs from -51 to 85, or to 55 if an
    // icon stands at 73.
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

/// Unlike a screen lock, this lets the wheel scroll what lies below.
void closeOnTouchBeside(Ui& ui, const Group& menu, const ChoiceMenuOptions& options) {
    // It must be added before the panel, so that it lies below the rows and gets just the touches
    // that miss them.
    const Shape beside = addTouchArea(menu, menu.toLocal(ui.screen().centre()), ui.screen().size() * 3);
    beside.setName("besideMenu");
    const auto close = [menu] { menu.fadeAway(fadeMs); };
    if (options.takesEscape) ui.scenes.holdInput(menu, close);
    if (options.isModal) {
        return onPhase(beside, options.actsOn, [close, &input = ui.display.input()] {
            close();
            // Otherwise the end of the touch that closed the menu could still count as a click on
            // something else.
            input.forgetClick();
        });
    }
    beside.onTouch([close](const Touch& touch) {
        if (touch.began()) close();
        // The touch goes on to whatever lies below, so one touch can close the menu and press
        // another button.
        return false;
    });
}

/// The box of a drop-down list, which draws itself anew after each choice.
struct DropDown {
    Ui& ui;
    Group box;
    Vec2 size;
    ChoiceMenuOptions menu;
    std::function<void(int)> onChoice;

    void draw() {
        // Only the contents are cleared. The box itself stays, and with it this state, which the
        // new contents point to.
        box.clear();
        // `at` throws if `chosen` is not an index of `choices`, so a drop-down needs at least one
        // choice.
        addDropDownBox(
            ui, box, Rect::around({}, size), menu.choices.at(menu.chosen).text, [this] { open(); }, menu.actsOn);
    }

    void open() {
        const Vec2 below = box.position() + Vec2{0, size.y / 2 + 4};
        // The menu goes into the box's parent, because draw() empties the box, and because `below`
        // is in the parent's coordinates.
        showChoiceMenu(ui, box.parent(), below, menu, [this, shown = box](int chosen) {
            if (!shown) return; // The menu may outlast the box, and so this.
            menu.chosen = chosen;
            // The box shows the new choice before `onChoice` hears of it.
            draw();
            onChoice(chosen);
        });
    }
};

} // namespace

void addDropDownBox(const Ui& ui, const Group& parent, const Rect& area, std::string text, std::function<void()> onOpen,
                    PressPhase opensOn) {
    const Group dropDown = parent.addGroup(area.centre());
    const Shape box = addWell(dropDown, {}, area.size());
    box.setName("filter");
    ui.assets.getImage(dropDown, "dropdownarrow", {.at = {area.width() / 2 - 22, 0}, .scale = 0.6});
    addText(ui, dropDown,
            {.text = std::move(text), .at = {-14, 0}, .size = 17, .width = area.width() - 50, .oneLine = true});
    // Leaving here also skips the outline and the press handler, so a dimmed box does not answer.
    if (!onOpen) return dropDown.setAlpha(0.5);
    box.setStroke({1, uiColour4});
    onPhase(box, opensOn, std::move(onOpen));
}

Group showChoiceMenu(Ui& ui, const Group& parent, Vec2 at, const ChoiceMenuOptions& options,
                     std::function<void(int)> onChoice) {
    Group menu = parent.addGroup();
    closeOnTouchBeside(ui, menu, options);

    const int count = static_cast<int>(options.choices.size());
    const Vec2 size{rowSize.x, count * rowSize.y + 2 * padding};
    // The panel keeps 8 from the sides of the screen: at a width of 960, `room` is 377, and 377 +
    // 95 is 8 short of 480. Only x is limited.
    const double room = (ui.screen().width - size.x) / 2 - 8;
    const double middle = menu.toLocal(ui.screen().centre()).x;
    const Group panel = menu.addGroup({mclamp(at.x, middle - room, middle + room), at.y + size.y / 2});
    addCardPanel(panel, size).swallowTouches();

    for (int i = 0; i < count; ++i) {
        // Rows are spread evenly about the panel's middle: three lie at -32, 0 and 32, two at -16
        // and 16. Dividing by 2.0 keeps the half rows.
        const double y = (i - (count - 1) / 2.0) * rowSize.y;
        const Group row = addChoiceRow(ui, panel, y, options.choices[i], i == options.chosen);
        // Without a handler the marked row leaves the menu open when touched.
        if (i == options.chosen && !options.canChooseAgain) continue;
        onPhase(row, options.actsOn, [menu, onChoice, i] {
            menu.fadeAway(fadeMs);
            onChoice(i);
        });
    }
    menu.setAlpha(0);
    menu.fadeIn(100);
    return menu;
}

Group addDropDown(Ui& ui, const Group& parent, const Rect& area, ChoiceMenuOptions options,
                  std::function<void(int)> onChoice) {
    Group box = parent.addGroup(area.centre());
    // It is the attached state that must draw, not the temporary passed in, since the box's press
    // handler keeps its `this`.
    attachState(box, DropDown{ui, box, area.size(), std::move(options), std::move(onChoice)})->draw();
    return box;
}

} // namespace bm
