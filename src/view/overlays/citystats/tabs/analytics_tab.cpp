#include "view/overlays/citystats/building_list_popup.hpp"
#include "view/overlays/citystats/figures/analytics.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/table.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"

namespace bm::stats {
namespace {

/// What the buildings hold by themselves, and beside it what their surroundings add or take.
Cell headcountCell(const CellWriter& write, const Headcount& count) {
    if (count.actual <= 0) return {};
    const Cell effect = write.change(count.effect());
    return {.text = write.number(count.base).text, .note = effect.text, .noteColor = effect.color};
}

std::vector<Cell> cellsOf(const CellWriter& write, const std::string& name, Cell residents, Cell jobs,
                          const AnalyticsRow& row) {
    std::vector<Cell> cells{
        {name}, std::move(residents), std::move(jobs), write.balance(row.happiness), write.balance(row.ecology)};
    for (const double flow : row.resources) cells.push_back(write.balance(flow));
    return cells;
}

} // namespace

void buildAnalyticsTab(const StatsContext& context, const Group& page) {
    const Ui& ui = context.ui;
    const CellWriter write(ui.language);
    Analytics analytics = analyticsOf(context.city);

    Table table{.area = wholePage(context),
                .columns = {{ui.translate("buildings"), 118},
                            {ui.translate("residents"), 150, 62},
                            {ui.translate("employment"), 140, 62},
                            {ui.translate("happiness"), 82},
                            {ui.translate("ecology"), 82}}};
    for (const Resource resource : allResources) table.columns.push_back({ui.translate(toText(resource)), 80});

    for (const BuildingType category : categories) {
        AnalyticsRow& row = analytics.rows[category];
        table.rows.push_back({cellsOf(write, ui.translate(toText(category)), headcountCell(write, row.residents),
                                      headcountCell(write, row.jobs), row)});
        if (row.buildings.empty()) continue;
        table.rows.back().onTap = [&context, category, list = std::move(row.buildings)] {
            showRankedBuildingList(context, category, list);
        };
    }
    const AnalyticsRow& total = analytics.total;
    table.rows.push_back({.cells = cellsOf(write, ui.translate("total"), write.number(total.residents.actual),
                                           write.number(total.jobs.actual), total),
                          .isTotal = true});
    addTable(ui, page, table);
}

} // namespace bm::stats
