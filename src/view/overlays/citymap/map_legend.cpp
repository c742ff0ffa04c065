/*
 * Builds the legend as one group of a touch lock, a card, a row for each layer and a cross, each
 * lying over those before it. A press on a row goes to the caller's onSwitched with the layer and
 * its new state; a press on the lock or the cross fades the group away and calls onClosed. The
 * rows keep their own state and don't look at the caller's switches again.
 */
#include "view/overlays/citymap/map_legend.hpp"

#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr Vec2 rowSize{legendWidth, 40};
constexpr double padding = 6;
constexpr double fadeMs = 100;

/// The legend acts as soon as it is touched.
void onPress(const DisplayObject& object, std::function<void()> action) {
    trackPresses(object, [action = std::move(action)](const PressEvent& event) {
        if (event.phase == PressPhase::Press) action();
    });
}

/// The row's origin is the middle of its left edge.
void fillRow(const Ui& ui, const Group& row, const LayerLook& look, bool isOn, std::function<void(bool)> onSwitched) {
    const Image tick = row.addImage(ui.assets.checkboxPicture(isOn), {.at = {26, 0}, .scale = 0.4});
    row.addRect({.at = {62, 0}, .size = {20, 20}, .cornerRadius = 4, .color = look.color, .alpha = 0.8});
    addText(ui, row,
            {.text = ui.translate(look.label),
             .at = {84, 0},
             .size = 16,
             .color = uiColour1,
             .width = rowSize.x - 94,
             .align = Align::Left,
             .oneLine = true});
    const Shape area = addTouchArea(row, {rowSize.x / 2, 0}, rowSize);
    area.countEveryClick();
    onPress(area, [&ui, tick, onSwitched = std::move(onSwitched)] {
        // The picture of the tick is the only state the row has, so a press compares it with the
        // ticked one and shows the opposite.
        const bool isNowOn = tick.picture() != ui.assets.checkboxPicture(true);
        tick.setPicture(ui.assets.checkboxPicture(isNowOn));
        onSwitched(isNowOn);
    });
}

} // namespace

void showLegend(const Ui& ui, const Group& parent, Vec2 at, const LayerSwitches& switches,
                const std::function<void(TransportLayer, bool isOn)>& onSwitched, std::function<void()> onClosed) {
    const Group legend = parent.addGroup(at);
    const auto close = [legend, onClosed = std::move(onClosed)] {
        legend.fadeAway(fadeMs);
        onClosed();
    };
    onPress(createScreenLock(ui, legend, 0), close);

    constexpr auto layers = enumValues<TransportLayer>();
    // Eight rows of 40 and two paddings of 6 make a height of 332.
    const Vec2 size{rowSize.x, layers.size() * rowSize.y + 2 * padding};
    // Without this, a press on the card's padding would reach the lock behind it and close the
    // legend.
    addCardPanel(legend.addGroup({0, size.y / 2}), size).swallowTouches();

    Vec2 rowAt{-size.x / 2, padding + rowSize.y / 2};
    for (const TransportLayer layer : layers) {
        fillRow(ui, legend.addGroup(rowAt), layerLooks[layer], switches[layer],
                [onSwitched, layer](bool isOn) { onSwitched(layer, isOn); });
        rowAt.y += rowSize.y;
    }
    const Image cross =
        ui.assets.getImage(legend, "close", {.at = {size.x / 2 - 18, 18}, .scale = 0.65, .color = uiColour2});
    cross.setName("close");
    onPress(cross, close);

    legend.setAlpha(0);
    legend.fadeIn(fadeMs);
}

} // namespace bm
