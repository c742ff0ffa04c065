#include "view/overlays/citystats/figures/overview.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/overlays/shared/choice_menu.hpp"
#include "view/ui/charts/graphs.hpp"

namespace bm::stats {
namespace {

struct Figure {
    std::string_view label;
    Series series;
    Color color;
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

/// The graph of one figure, and the drop-down menu that chooses which.
class HistoryPage : public std::enable_shared_from_this<HistoryPage> {
public:
    HistoryPage(const StatsContext& context, Group page) : context_(context), ui_(context.ui), page_(std::move(page)) {}

    void build() {
        const double y = topBandHeight / 2 + 3;
        addTitle(ui_, page_, ui_.translate("change over the past 60 days"), {20, y}, 600);

        selector_ = page_.addGroup({context_.panel.width() - 18 - selectorSize.x / 2, y});
        selector_.setName("selector");
        show(0);
    }

private:
    void show(int choice) {
        const Figure& figure = figures.at(choice);
        selected_ = choice;
        selector_.clear();
        addDropDownBox(ui_, selector_, Rect::around({}, selectorSize), ui_.translate(figure.label),
                       [self = shared_from_this()] { self->openMenu(); });

        const Vec2 size = context_.panel.size();
        const GraphOptions graph{.plot = {graphLabelWidth + 14, topBandHeight + 14, size.x - 18, size.y - 20},
                                 .series = dailyValues(context_.city.gameStats.history, figure.series, 0, HUGE_VAL)};
        graph_.remove();
        graph_ = addBarGraph(ui_, page_, graph, figure.color, figure.axisPrefix);
        graph_.toBack();
    }

    void openMenu() {
        ChoiceMenuOptions menu{.at = selector_.position() + Vec2{0, selectorSize.y / 2 + 4}, .chosen = selected_};
        for (const Figure& figure : figures) menu.choices.push_back({ui_.translate(figure.label)});
        showChoiceMenu(ui_, page_, menu, [self = shared_from_this()](int choice) { self->show(choice); });
    }

    const StatsContext& context_;
    Ui& ui_;
    Group page_;
    Group selector_;
    Group graph_;
    int selected_ = 0;
};

} // namespace

void drawSixtyDaysTab(const StatsContext& context, const Group& page) {
    std::make_shared<HistoryPage>(context, page)->build();
}

} // namespace bm::stats
