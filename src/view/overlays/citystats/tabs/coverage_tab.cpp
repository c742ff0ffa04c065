/*
 * Fills a page with a coverage table: one row for each basic service, then ecology, then the
 * total. The figures are computed once and passed through rowOf, which turns them into cells and
 * attaches a tap that opens the row's buildings grouped by band. Both the band headers and the
 * band cells are made by walking bandColumns, so they stay in the same order.
 */
#include "view/overlays/citystats/building_list_popup.hpp"
#include "view/overlays/citystats/figures/coverage.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/table.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"

namespace bm::stats {
namespace {

struct BandColumn {
    CoverageBand band;
    std::string_view header;
    std::string_view range;
    Color color;
};

// translatable
constexpr std::array<BandColumn, 5> bandColumns{{
    {CoverageBand::Max, "max\ncoverage", "< 100%", {0, 1, 0}},
    {CoverageBand::High, "high\ncoverage", "< 75%", {0.5, 1, 0}},
    {CoverageBand::Medium, "medium\ncoverage", "< 50%", {1, 1, 0}},
    {CoverageBand::Low, "low\ncoverage", "< 25%", {1, 0.5, 0.25}},
    {CoverageBand::None, "no\ncoverage", "0%", lossRed},
}};

// Filled by position, so the four colours must follow the order of the CityService enumerators.
constexpr EnumArray<CityService, Color> barColors{{{{0.1, 0.25, 0.8}, {0.6, 0, 0}, {0, 0.6, 0}, {0.6, 0.6, 0}}}};

// The row comes in by value so that its building list can be moved into the tap handler; callers
// that are done with their copy move it in.
TableRow rowOf(const StatsContext& context, const std::string& name, CoverageRow row, const BarStyle& bar) {
    const CellWriter write(context.ui.language);
    TableRow shown{{{name}, write.number(row.number), write.change(row.residents), write.change(row.jobs)}};
    for (const BandColumn& column : bandColumns)
        shown.cells.push_back(write.number(row.bands[column.band], column.color));
    // A row without buildings gets no tap handler, so an empty list is never opened.
    if (!row.buildings.empty()) {
        // The handler owns the name, bar style and list, because the figures die with
        // buildCoverageTab. The context is only referenced and must outlive the table.
        shown.onTap = [&context, name, bar, list = std::move(row.buildings)] {
            showBandedBuildingList(context, name, coverageBands(context.ui.language, list), bar);
        };
    }
    return shown;
}

} // namespace

void buildCoverageTab(const StatsContext& context, const Group& page) {
    const Ui& ui = context.ui;
    Coverage coverage = coverageOf(context.city);

    Table table{.area = wholePage(context),
                .columns = {{ui.translate("services"), 110},
                            {ui.translate("number"), 85},
                            {ui.translate("residents"), 105},
                            {ui.translate("employment"), 115}},
                .headerHeight = 84,
                .maxRowHeight = 90};
    // The four fixed columns take 415 and the five bands add 5 * 90 = 450, which makes 865 in
    // total.
    for (const BandColumn& column : bandColumns) {
        table.columns.push_back(
            {.header = ui.translate(column.header), .width = 90, .subheader = std::string(column.range)});
    }

    for (const CityService service : basicServices) {
        table.rows.push_back(rowOf(context, ui.translate(toText(service)), std::move(coverage.services[service]),
                                   {BarStyle::Kind::Plain, barColors[service]}));
    }
    table.rows.push_back(
        rowOf(context, ui.translate("ecology"), std::move(coverage.ecology), {BarStyle::Kind::TwoSided}));
    table.rows.push_back(rowOf(context, ui.translate("total"), coverage.total, {}));
    table.rows.back().isTotal = true;
    addTable(ui, page, table);
}

} // namespace bm::stats
