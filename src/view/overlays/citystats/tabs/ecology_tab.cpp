#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/tabs/air_row.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/ui/charts/pie_chart.hpp"

namespace bm::stats {
namespace {

void drawAirPage(const StatsContext& context, const Group& page, const Ecology& ecology,
                 std::initializer_list<LandUse> uses) {
    const Ui& ui = context.ui;
    Table table{.area = tableBesidePie(context),
                .columns = {{ui.translate("type"), 125},
                            {ui.translate("number"), 80},
                            {ui.translate("pollution"), 95},
                            {ui.translate("ecology"), 90}},
                .maxRowHeight = context.panel.height() / 8};
    PieOptions pie{.at = pieBesideTable(context)};
    AirRow total;
    for (const LandUse use : uses) {
        const AirRow& row = ecology[use];
        const std::string name = nameOf(ui.language, use);
        table.rows.push_back(airTableRow(context, name, row, !row.buildings.empty()));
        total.add(row);

        const double net = row.ecology - row.pollution;
        pie.slices.push_back({.label = name, .value = net, .color = net < 0 ? lossRed : gainGreen});
    }
    table.rows.push_back(airTableRow(context, ui.translate("total"), total, false));
    table.rows.back().isTotal = true;

    addTable(ui, page, table);
    addPieChart(ui, page, pie);
}

} // namespace

void drawEcologyTab(const StatsContext& context, const Group& page) {
    using enum LandUse;
    const auto ecology = std::make_shared<const Ecology>(ecologyOf(context.city));
    const auto drawBuildings = [&context, ecology](Group subPage) {
        drawAirPage(context, subPage, *ecology,
                    {Residential, Commercial, Industrial, Community, Sports, Utilities, Transport});
    };
    const auto drawNature = [&context, ecology](Group subPage) {
        drawAirPage(context, subPage, *ecology, {Water, Trees, Landscape, Decorations});
    };
    addSubTabs(context.ui, page, context.panel.width(),
               {{context.ui.translate("BUILDINGS"), drawBuildings}, {context.ui.translate("ECOLOGY"), drawNature}});
}

} // namespace bm::stats
