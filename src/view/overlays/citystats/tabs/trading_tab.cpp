/*
 * Shows how much of each resource is bought, used, sold and available, with a button per row that
 * opens the trade dialog, and below the table the income and cost of trading. The table is laid
 * out first, since the pictures and buttons are added to the row groups that it returns. The two
 * totals go into a strip cut from the bottom of the table's area.
 */
#include "view/overlays/citystats/figures/trading.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/table.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/overlays/citystats/trade_dialog.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/ui/figure_texts.hpp"

namespace bm::stats {
namespace {

constexpr double totalsHeight = 104;

// The first cell stays blank because addPicturesAndButton draws the resource there later. The
// shares must be listed in the order of the columns.
TableRow rowOf(const CellWriter& write, const TradeRow& row) {
    const Color color = row.isShort ? warningRed : uiColour1;
    TableRow shown{{Cell{}, write.number(row.total, color)}};
    for (const std::optional<TradeShare>& share : {row.buying, row.used, row.selling, row.available}) {
        // Added before the share is checked, so a missing share leaves a blank cell and the later
        // ones stay under their headers.
        Cell& cell = shown.cells.emplace_back();
        if (!share) continue;
        cell = write.number(share->amount, color);
        cell.note = percentText(share->percent);
    }
    return shown;
}

void addPicturesAndButton(const StatsContext& context, const Group& row, Resource resource) {
    const Ui& ui = context.ui;
    const Vec2 size = row.size();
    ui.assets.getImage(row, resourceIcons[resource], {.at = {26, 0}, .size = Vec2{35, 35}});
    // Leaves 8 free in low rows and stops at 68 in high ones: a row of 60 gives 52, a row of 90
    // gives 68.
    const Vec2 box{90, std::min(size.y - 8, 68.0)};
    addBuildingPicture(context.art, row, context.city.catalogue.at(suppliers[resource]), {96, box.y / 2}, box);
    newButton(ui, row, {.text = ui.translate("CHANGE"), .at = {size.x - 90, 0}, .size = {150, 42}, .fontSize = 13})
        .onRelease([&context, resource] { showTradeDialog(context, resource); })
        .setName(toText(resource));
}

void addTotal(const Ui& ui, const Group& page, Vec2 at, const std::string& caption, double amount) {
    const Cell money = CellWriter(ui.language).moneyOrZero(amount, gainGreen);
    const Group box = page.addGroup(at);
    addPanel(box, {.size = {240, 76}, .strokeWidth = 0, .color = Color::grey(0.15)});
    addText(ui, box, {.text = caption, .at = {0, -21}, .size = 14, .color = uiColour1, .width = 220, .oneLine = true});
    addText(ui, box,
            {.text = money.text, .at = {0, 11}, .size = 25, .color = money.color, .width = 220, .oneLine = true});
}

} // namespace

void buildTradingTab(const StatsContext& context, const Group& page) {
    const Ui& ui = context.ui;
    const GameStats& gameStats = context.city.gameStats;

    // The right margin of 180 is for the button, which is 150 wide and centred 90 from the row's
    // end.
    Table table{.area = wholePage(context),
                .columns = {{ui.translate("resource"), 128},
                            {ui.translate("total"), 98},
                            {ui.translate("buying"), 135, 44},
                            {ui.translate("using"), 125, 44},
                            {ui.translate("selling"), 125, 44},
                            {ui.translate("available"), 125, 44}},
                .maxRowHeight = 120,
                .rightMargin = 180};
    // Has to come before addTable, which would otherwise be given the strip for the totals as
    // well.
    table.area.yMax -= totalsHeight;
    for (const Resource resource : allResources)
        table.rows.push_back(rowOf(CellWriter(ui.language), tradeRowOf(gameStats, resource)));
    const std::vector<Group> rows = addTable(ui, page, table);
    // Rows were added in the order of allResources with no total row, so one index serves both.
    for (std::size_t i = 0; i < rows.size(); ++i) addPicturesAndButton(context, rows[i], allResources[i]);

    const TradeProceeds proceeds = tradeProceeds(gameStats);
    const Vec2 corner{table.area.xMax - 15, table.area.yMax + totalsHeight / 2};
    // The boxes are 240 wide with middles 255 apart, which leaves 15 between them; the second ends
    // exactly at the corner.
    addTotal(ui, page, corner - Vec2{375, 0}, ui.translate("income / 5 mins"), proceeds.income);
    // Negated so that a cost of 300 is passed on as -300.
    addTotal(ui, page, corner - Vec2{120, 0}, ui.translate("cost / 5 mins"), -proceeds.cost);
}

} // namespace bm::stats
