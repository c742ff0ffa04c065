#include "view/overlays/citystats/figures/usage.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/table.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/ui/charts/pie_chart.hpp"
#include "view/ui/figure_texts.hpp"

namespace bm::stats {
namespace {

void buildUsagePage(const StatsContext& context, const Group& page, const LandUsage& usage) {
    const Ui& ui = context.ui;
    const CellWriter write(ui.language);
    Table table{.area = tableBesidePie(context),
                .columns = {{ui.translate("type"), 150}, {ui.translate("number"), 120}, {ui.translate("usage"), 110}},
                .rightMargin = 30};
    PieOptions pie{.at = pieBesideTable(context)};
    for (const LandUse use : usageRows) {
        const LandTally& tally = usage.uses[use];
        const std::string name = nameOf(ui.language, use);
        table.rows.push_back({{{name}, write.number(tally.number), {usage.shareText(tally.tiles)}}});
        pie.slices.push_back({.label = name, .value = 1.0 * tally.tiles, .color = {0.5, 0.5, 0.8}});
    }

    const LandTally total = usage.total();
    const int percentUsed = usage.percentOfLand(total.tiles);
    table.rows.push_back(
        {.cells = {{ui.translate("total")}, write.number(total.number), {percentText(percentUsed)}}, .isTotal = true});
    if (percentUsed < 100) {
        pie.slices.push_back({.label = ui.translate("not used"),
                              .value = 1.0 * (usage.land - total.tiles),
                              .color = Color::grey(0.17),
                              .percent = 100 - percentUsed,
                              .isRemainder = true});
    }
    addTable(ui, page, table);
    addPieChart(ui, page, pie);
}

} // namespace

void buildUsageTab(const StatsContext& context, const Group& page) {
    const Usage usage = usageOf(context.city);
    if (usage.unlocked.land >= usage.wholeMap.land) return buildUsagePage(context, page, usage.unlocked);

    const auto pageOf = [&context](const LandUsage& land) {
        return [&context, land](Group subPage) { buildUsagePage(context, subPage, land); };
    };
    addSubTabs(context.ui, page, context.panel.width(),
               {{context.ui.translate("UNLOCKED"), pageOf(usage.unlocked)},
                {context.ui.translate("TOTAL"), pageOf(usage.wholeMap)}});
}

} // namespace bm::stats
