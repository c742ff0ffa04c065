#include "view/scene/cities/loading_card.hpp"

#include "base/utf8.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/icons.hpp"
#include "view/ui/widgets/panels.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {
namespace {

constexpr int longestName = 30;

/// The label ends, and the value starts, at `at`.
void addFact(const Ui& ui, const Group& card, Vec2 at, std::string label, std::string value) {
    const Vec2 gap{8, 0};
    addText(ui, card,
            {.text = std::move(label),
             .at = at - gap,
             .size = 26,
             .color = uiColour2,
             .width = 160,
             .align = Align::Right,
             .font = Font::Heading,
             .oneLine = true});
    addText(ui, card,
            {.text = std::move(value),
             .at = at + gap,
             .size = 20,
             .color = uiColour1,
             .width = 280,
             .align = Align::Left,
             .oneLine = true});
}

} // namespace

Group addLoadingCard(const Ui& ui, const Group& parent, const CityCard& city) {
    Group cover = parent.addGroup();
    createScreenLock(ui, cover, 0.2);
    const Group card = cover.addGroup(ui.screen().centre());
    const Group ground = card.addGroup();
    followScreen(ui, ground, [ground, &screen = ui.display.screen()] {
        ground.clear();
        addPanel(ground, {.size = {screen.width - 100, 180}, .color = uiColour3});
    });
    addText(ui, card,
            {.text = ui.translate("loading, please wait..."),
             .at = {0, -58},
             .size = 34,
             .color = uiColour2,
             .font = Font::Heading,
             .oneLine = true});
    if (city.rating) get5StarRatingImage(ui, card, {.rating = *city.rating, .at = {0, -18}});

    addFact(ui, card, {-200, 22}, ui.translate("city name"), std::string(utf8::left(city.name, longestName)));
    addFact(ui, card, {-200, 58}, ui.translate("population"), countText(ui.language, city.population));
    addFact(ui, card, {250, 22}, ui.translate("likes"), countText(ui.language, city.likes));
    addFact(ui, card, {250, 58}, ui.translate("level"), std::to_string(city.level));
    return cover;
}

} // namespace bm
