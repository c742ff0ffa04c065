/*
 * Shows one city figure at a time as a bar graph of its daily history, chosen from a drop-down.
 * The figures array supplies both the menu entries and the graphs, so the chosen index leads
 * straight back to its figure. The graph has a group of its own, which is emptied and redrawn
 * while the title and selector stay.
 */
#include "view/overlays/citystats/figures/overview.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/ui/charts/graphs.hpp"
#include "view/ui/widgets/choice_menu.hpp"

namespace bm::stats {
namespace {

struct Figure {
    std::string_view label;
    Series series;
    Color color;
    // Given for the two money figures, total value and income; the others leave it empty.
    std::string_view axisPrefix;
};

// translatable
constexpr std::array<Figure, 10> figures{{
    {"residential", Series::Residential, residentialGreen},
    {"commercial", Series::Commercial, commercialBlue},
    {"industrial", Series::Industrial, {0.9, 0.9, 0}},
    {"community", Series::Community, {1, 0.5, 0}},
    {"transport", Series::Transport, {0.8, 0, 0}},
    {"pollution", Series::Pollution, {0.55, 0.1, 0.1}},
    {"ecology", Series::Ecology, {0.1, 0.55, 0.1}},
    {"total value", Series::NetWorth, {0.6, 0, 0.6}, "$"},
    {"happiness", Series::Happiness, Color::grey(0.8)},
    {"income", Series::Income, {0, 0.8, 0.8}, "$"},
}};

constexpr Vec2 selectorSize{190, 36};
/// The menu is out of the way before the new graph comes.
constexpr double graphDelayMs = 200;

void showGraph(const StatsContext& context, const Group& place, const Figure& figure) {
    const Vec2 size = context.panel.size();
    const GraphOptions graph{.plot = {graphLabelWidth + 14, topBandHeight + 14, size.x - 18, size.y - 20},
                             .series = dailyValues(context.city.gameStats.history, figure.series, 0, HUGE_VAL)};
    // The group is reused for each choice; without this the new bars would be drawn over the old
    // ones.
    place.clear();
    addBarGraph(context.ui, place, graph, figure.color, figure.axisPrefix);
}

} // namespace

void buildSixtyDaysTab(const StatsContext& context, const Group& page) {
    constexpr double y = topBandHeight / 2 + 3;
    Ui& ui = context.ui;
    addTitle(ui, page, ui.translate("change over the past 60 days"), {20, y}, 600);

    const Group graph = page.addGroup();
    showGraph(context, graph, figures.front());

    ChoiceMenuOptions menu;
    for (const Figure& figure : figures) menu.choices.push_back({ui.translate(figure.label)});
    // Ends 18 from the panel's right edge: at a width of 800 the middle is 687 and the box runs
    // from 592 to 782.
    const Rect selector = Rect::around({context.panel.width() - 18 - selectorSize.x / 2, y}, selectorSize);
    // The handler copies the group handle and refers to the context, which must outlive the page.
    // An index outside the array makes at() throw.
    addDropDown(ui, page, selector, menu, [&context, graph](int chosen) {
        graph.after(graphDelayMs, [&context, graph, chosen] { showGraph(context, graph, figures.at(chosen)); });
    }).setName("selector");
}

} // namespace bm::stats
