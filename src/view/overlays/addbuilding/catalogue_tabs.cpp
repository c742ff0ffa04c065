#include "view/overlays/addbuilding/catalogue_tabs.hpp"

#include "city/actions/catalogue_list.hpp"
#include "city/world/city.hpp"
#include "view/overlays/shared/building_strip.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr std::array<std::string_view, catalogueTabs> tabIcons{"r180", "c166", "i96", "csp7", "g111",
                                                               "up4",  "rw56", "d6",  "a7",   "pr1"};
constexpr double barHeight = 74;
constexpr Rect iconArea{-36, -33, 36, 16};

} // namespace

CatalogueTabs::CatalogueTabs(SceneContext& scene, const Group& parent, const std::function<void(int)>& onChosen) {
    const Ui& ui = scene.ui;
    const Screen& screen = ui.screen();
    tabSize_ = {(screen.width - 30) / catalogueTabs, barHeight};
    bar_ = parent.addGroup({screen.centre().x, stripTopBarHeight + barHeight / 2});
    addFadedBar(bar_, {.size = {screen.width + 60, barHeight}, .alpha = 0.96});

    underline_ = bar_.addGroup();
    underline_.addRect({.size = tabSize_, .gradient = Gradient{white.withAlpha(0.02), white.withAlpha(0.18)}});
    underline_.addRect({.at = {0, barHeight / 2 - 1.5}, .size = {tabSize_.x, 3}, .color = activeColour});

    for (int tab = 1; tab <= catalogueTabs; ++tab) {
        const Group button = bar_.addGroup({xOf(tab), 0});
        addFittedBuilding(scene.art, button, iconArea, scene.city.catalogue.at(tabIcons[tab - 1]), {.noEmitter = true});
        addText(ui, button,
                {.text = ui.translate(tabName(tab)),
                 .at = {0, 25},
                 .size = 12,
                 .color = uiColour1,
                 .width = tabSize_.x - 6,
                 .oneLine = true});
        if (const int news = countNewBuildings(scene.city, tab)) addBadge(ui, button, {30, -22}, news, warningRed);

        const Shape area = addTouchArea(button, {}, tabSize_);
        area.setName("tab" + std::to_string(tab));
        onClick(area, [onChosen, tab] { onChosen(tab); });
    }
}

void CatalogueTabs::underline(std::optional<int> tab) const {
    underline_.setVisible(tab.has_value());
    if (tab) underline_.setX(xOf(*tab));
}

Vec2 CatalogueTabs::below(int tab) const {
    return bar_.position() + Vec2{xOf(tab), barHeight / 2 + 5};
}

double CatalogueTabs::xOf(int tab) const {
    return (tab - (catalogueTabs + 1) / 2.0) * tabSize_.x;
}

} // namespace bm
