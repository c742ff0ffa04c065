/*
 * Fills a page with a table of money and job figures, one row per building category and a total.
 * Tapping a category lists its upgradable buildings, and tapping the total opens a popup that
 * explains the income. The handlers carry their own copies of what they show, because the computed
 * figures last only as long as the build function.
 */
#include "view/overlays/citystats/building_list_popup.hpp"
#include "view/overlays/citystats/figures/finance.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/table.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/overlays/shared/verdicts.hpp"

namespace bm::stats {
namespace {

// The cells must keep the column order set in buildFinanceTab. Income is rounded down, so 12.9 is
// written as 12, and spending is negated, so 500 is passed on as -500.
std::vector<Cell> cellsOf(const CellWriter& write, const std::string& name, const FinanceRow& row) {
    return {{name},
            write.number(row.number),
            write.number(row.jobs),
            write.money(row.value),
            write.money(std::floor(row.incomePerHour), gainGreen),
            write.money(-row.spent),
            write.money(row.collected, gainGreen),
            write.number(row.upgrades)};
}

void showIncomeAnalysis(const StatsContext& context, const Earnings& earnings) {
    // Filled by position, in the order of the AdviceTone enumerators.
    constexpr EnumArray<AdviceTone, Color> toneColors{uiColour6, warningOrange, warningRed};
    const Ui& ui = context.ui;
    const double multiplier = context.city.gameStats.totals.incomeMultiplier;
    // Amounts below zero are raised to zero, so an hourly income of -50 is written as 0 would be.
    const auto dollars = [&ui](double amount) {
        return CellWriter(ui.language).moneyOrZero(std::max(amount, 0.0)).text;
    };
    showBullets(context, ui.translate("income analysis"), 700,
                {{incomeHint(ui.language), uiColour6},
                 {incomeShareText(ui.language, multiplier), toneColors[incomeTone(multiplier)]},
                 {ui.translate("your city will collect <> per hour while you are playing", dollars(earnings.perHour))},
                 {ui.translate("your city will collect a maximum of <> when you are not playing",
                               dollars(earnings.offlineMaximum))}});
}

} // namespace

void buildFinanceTab(const StatsContext& context, const Group& page) {
    const Ui& ui = context.ui;
    const CellWriter write(ui.language);
    Finance finance = financeOf(context.city);

    Table table{.area = wholePage(context),
                .columns = {{ui.translate("buildings"), 115},
                            {ui.translate("number"), 90},
                            {ui.translate("employment"), 115},
                            {ui.translate("value"), 110},
                            {ui.translate("income / hr"), 115},
                            {ui.translate("spent"), 115},
                            {ui.translate("collected"), 110},
                            {ui.translate("upgrades"), 95}}};
    for (const BuildingType category : categories) {
        // A mutable reference, because the upgradable list is moved out of the row below. Nothing
        // may read that list from the figures afterwards.
        FinanceRow& row = finance.rows[category];
        const std::string name = ui.translate(toText(category));
        table.rows.push_back({cellsOf(write, name, row)});
        // The row is already in the table here, so a category with nothing to upgrade still shows
        // but can't be tapped.
        if (row.upgradable.empty()) continue;
        table.rows.back().onTap = [&context, name, list = std::move(row.upgradable)] {
            showBandedBuildingList(context, name, upgradeBands(context.ui.language, list), {});
        };
    }

    table.rows.push_back({.cells = cellsOf(write, ui.translate("total"), finance.total), .isTotal = true});
    // Copied into a small value for the handler, which runs after the local figures are gone.
    const Earnings earnings{finance.total.incomePerHour, finance.offlineMaximum};
    // Only an income of exactly 0 leaves the total without a tap. A negative one still opens the
    // popup.
    if (earnings.perHour != 0)
        table.rows.back().onTap = [&context, earnings] { showIncomeAnalysis(context, earnings); };
    addTable(ui, page, table);
}

} // namespace bm::stats
