/*
 * Builds two sub tabs, one for buildings and one for natural cover and decorations, both drawn by
 * the same page function. That function turns a list of land uses into table rows and matching pie
 * slices, and adds them up for the total row. The figures are computed once for the tab and shared
 * by both pages.
 */
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/tabs/air_row.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/ui/charts/pie_chart.hpp"

namespace bm::stats {
namespace {

void buildAirPage(const StatsContext& context, const Group& page, const Ecology& ecology,
                  std::initializer_list<LandUse> uses) {
    const Ui& ui = context.ui;
    Table table{.area = tableBesidePie(context),
                .columns = {{ui.translate("type"), 125},
                            {ui.translate("number"), 80},
                            {ui.translate("pollution"), 95},
                            {ui.translate("ecology"), 90}},
                .maxRowHeight = context.panel.height() / 8};
    PieOptions pie{.at = pieBesideTable(context)};
    // Sums just the uses listed on this page, so the two sub tabs show different totals.
    AirRow total;
    for (const LandUse use : uses) {
        const AirRow& row = ecology[use];
        const std::string name = nameOf(ui.language, use);
        table.rows.push_back(airTableRow(context, name, row));
        if (!row.buildings.empty()) table.rows.back().onTap = airListOpener(context, name, row);
        total.add(row);

        // Ecology 30 against pollution 50 gives -20, a slice in the loss colour; 50 against 30
        // gives +20 in the gain colour. A net of exactly 0 counts as a gain. The slice keeps its
        // sign.
        const double net = row.ecology - row.pollution;
        pie.slices.push_back({.label = name, .value = net, .color = net < 0 ? lossRed : gainGreen});
    }
    table.rows.push_back(airTableRow(context, ui.translate("total"), total));
    table.rows.back().isTotal = true;

    addTable(ui, page, table);
    addPieChart(ui, page, pie);
}

} // namespace

void buildEcologyTab(const StatsContext& context, const Group& page) {
    using enum BuildingType;
    // The page builders can run after this function has returned, so both share ownership of the
    // figures instead of referring to a local.
    const auto ecology = std::make_shared<const Ecology>(ecologyOf(context.city));
    const auto buildBuildings = [&context, ecology](Group subPage) {
        buildAirPage(context, subPage, *ecology,
                     {Residential, Commercial, Industrial, Community, Sports, Utilities, Transport});
    };
    const auto buildNature = [&context, ecology](Group subPage) {
        buildAirPage(context, subPage, *ecology, {Cover::Water, Cover::Trees, Cover::Landscape, Decorations});
    };
    addSubTabs(context.ui, page, context.panel.width(),
               {{context.ui.translate("BUILDINGS"), buildBuildings}, {context.ui.translate("ECOLOGY"), buildNature}});
}

} // namespace bm::stats
