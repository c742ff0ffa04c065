#include "view/overlays/addbuilding/filter_panel.hpp"

#include "city/actions/catalogue_list.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/building_strip.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"

#include <iterator>

namespace bm {
namespace {

constexpr Vec2 panelSize{450, 220};
constexpr double rowHeight = 38;
constexpr Vec2 firstSwitch{-192, -76};
constexpr Vec2 firstSizeSwitch = firstSwitch + Vec2{292, rowHeight};
constexpr double fadeMs = 150;

} // namespace

void FilterPanel::show() {
    hide();
    hasBeenShown_ = true;
    layer_ = root_.addGroup();
    const auto dismiss = [layer = layer_] { layer.fadeAway(fadeMs); };
    createScreenLock(ui_, layer_, 0.3, dismiss);

    const Group panel = layer_.addGroup(Vec2{ui_.screen().left + 12, stripTopBarHeight + 6} + panelSize / 2);
    addCardPanel(panel, panelSize).swallowTouches();
    addIconButton(ui_, panel, "close", {.at = cardIconPosition(panelSize, 0), .scale = 0.9}, dismiss);
    panel.addRect({.at = firstSwitch + Vec2{116, 2.5 * rowHeight}, .size = {260, 1}, .color = uiColour4});
    switches_ = panel.addGroup();
    drawSwitches();

    layer_.setAlpha(0);
    layer_.fadeIn(fadeMs);
}

void FilterPanel::drawSwitches() {
    const auto row = [](double number) { return Vec2{0, number * rowHeight}; };

    switches_.clear();
    addSwitch(ui_.translate("show new buildings only"), firstSwitch, query_.showNew, &query_.showFavourites);
    addSwitch(ui_.translate("show my favourites only"), firstSwitch + row(1), query_.showFavourites, &query_.showNew);
    addSwitch(ui_.translate("hide locked buildings"), firstSwitch + row(2), query_.hideLocked);
    addSwitch(ui_.translate("show money"), firstSwitch + row(3), query_.includeMoney);
    addSwitch(ui_.translate("show gold"), firstSwitch + row(4), query_.includeGold);
    for (int i = 0; i < std::ssize(query_.sizes); ++i) {
        addSwitch(sizeText(i + 1), firstSizeSwitch + row(i), query_.sizes[i]);
    }
}

void FilterPanel::addSwitch(std::string text, Vec2 at, bool& flag, bool* switchedOff) {
    Checkbox(ui_, switches_, {.text = std::move(text), .at = at, .checked = flag, .textWidth = 230})
        .onToggle([this, &flag, switchedOff](bool isOn) {
            flag = isOn;
            if (switchedOff) {
                *switchedOff = false;
                query_.search.clear();
                query_.includeEverySizeAndPrice();
            }
            onChanged_();
            drawSwitches();
        });
}

} // namespace bm
