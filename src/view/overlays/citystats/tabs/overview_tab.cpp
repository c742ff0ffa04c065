/*
 * Builds four sub tabs from the city's statistics: demand by zone, use of utilities, jobs by
 * sector, and graphs of happiness and balance. The first two are rows of a name, a bar and value
 * cells, whose positions come from BarRows so that both pages line up. The employment page uses
 * pies and the happiness page uses history graphs. The last function binds the context to the page
 * builders and picks which sub tab opens first.
 */
#include "city/simulation/city_rates.hpp"
#include "view/overlays/citystats/figures/overview.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/ui/charts/graphs.hpp"
#include "view/ui/charts/pie_chart.hpp"
#include "view/ui/figure_texts.hpp"

namespace bm::stats {
namespace {

// The title line sits just below the top band, and BarRows measures its rows from here.
constexpr double titleY = topBandHeight + 26;
constexpr double barHeight = 28;

// translatable
constexpr EnumArray<Zone, std::string_view> zoneNames{"residential", "commercial", "industrial"};
// Filled by position, in the order of the Zone enumerators, as the names above are.
constexpr EnumArray<Zone, Color> zoneColors{residentialGreen, commercialBlue, industrialYellow};

/// The rows of a name, a bar and its figures that the demand and utilities pages are made of.
struct BarRows {
    // The bar gets what the figures leave over. In a panel 800 wide and 540 high with figures 165
    // wide, right is 782, barRight is 782 - 165 - 10 = 607 and the bars are 607 - 135 = 472 long.
    // The step is (540 - 190) / 5 = 70.
    BarRows(const StatsContext& context, double figuresWidth)
        : right(context.panel.width() - 18), barRight(right - figuresWidth - 10),
          step((context.panel.height() - 190) / 5) {}

    // Row 0 lies 48 below the title line; with a step of 70, row 2 lies 140 further down.
    double y(int row) const { return titleY + 48 + step * row; }
    BarOptions bar(double rowY, double scale, const Color& color = {}) const {
        return {.at = {left, rowY},
                .size = {barRight - left, barHeight},
                .scale = scale,
                .time = 0,
                .color = color,
                .fillColor = Color::grey(0.15)};
    }

    double left = 135;
    // Must stay declared before barRight, which is initialised from it; members are initialised in
    // order of declaration.
    double right;
    double barRight;
    double step;
};

// Zero and negative counts become a word. Other counts are written with exact digits, whereas
// supplyText leaves the digits to the default.
std::string peopleText(const Ui& ui, double people) {
    return people <= 0 ? ui.translate({"none", "people"}) : ui.comma_value(people, Digits::Exact);
}

std::string supplyText(const Ui& ui, double amount) {
    return amount <= 0 ? ui.translate({"none", "amount"}) : ui.comma_value(amount);
}

// The name ends 12 before the bar. For a bar that starts at 135 it ends at 123 and may reach back
// 112, to 11.
void addName(const Ui& ui, const Group& parent, std::string name, Vec2 barStart) {
    addText(ui, parent,
            {.text = std::move(name),
             .at = barStart - Vec2{12, 0},
             .size = 17,
             .color = uiColour1,
             .width = 112,
             .align = Align::Right,
             .oneLine = true});
}

void addCaption(const Ui& ui, const Group& parent, std::string text, Vec2 at) {
    addText(ui, parent,
            {.text = std::move(text), .at = at, .size = 15, .color = uiColour2, .width = 115, .oneLine = true});
}

// The text is kept 50 narrower than the cell, 25 on either side, which leaves room for a trend
// arrow at the right end.
void addValueCell(const Ui& ui, const Group& parent, Vec2 middle, double width, std::string text,
                  const Color& color = uiColour1) {
    parent.addRect({.at = middle, .size = {width, 30}, .color = Color::grey(0.15), .stroke = {1, uiColour4}});
    addText(ui, parent,
            {.text = std::move(text), .at = middle, .size = 17, .color = color, .width = width - 50, .oneLine = true});
}

// One picture serves both directions, turned by 180 degrees for a fall. A steady trend draws
// nothing.
void addArrow(const Ui& ui, const Group& parent, Vec2 at, double size, Trend trend) {
    if (trend == Trend::Steady) return;
    const Color color = trend == Trend::Up ? Color{0, 0.7, 0} : Color{0.8, 0.1, 0.1};
    ui.assets.getImage(parent, "uparrow", {.at = at, .size = Vec2{size, size}, .color = color})
        .setRotation(trend == Trend::Up ? 0 : 180);
}

std::string adviceOn(const StatsContext& context, AdviceTopic topic) {
    return cityAdvice(context.ui.language, context.city.gameStats.totals, topic);
}

// The text hangs from 23 below the row's line and is up to 56 high, so it can reach 79 below that
// line and into the space of the next row.
void addAdvice(const StatsContext& context, const Group& page, const BarRows& rows, double rowY, AdviceTopic topic) {
    addText(context.ui, page,
            {.text = adviceOn(context, topic),
             .at = {rows.left, rowY + 23},
             .size = 15,
             .color = uiColour6,
             .width = rows.right - rows.left,
             .align = Align::Left,
             .anchor = TextAnchor::Top,
             .height = 56});
}

// Compares, zone by zone, what the city has with its target. The thin bars are stacked together at
// the top, 9 apart, and the value cells stand in rows below them.
void showBalancePopup(const StatsContext& context) {
    const Ui& ui = context.ui;
    const Popup popup = showExplanation(context, ui.translate("how to balance your city"), {700, 350});
    constexpr double width = 165;
    constexpr double haveX = -70;
    constexpr double targetX = 180;
    addCaption(ui, popup, ui.translate({"you have", "people"}), {haveX, -66});
    addCaption(ui, popup, ui.translate("target"), {targetX, -66});

    const auto demand = zoneDemand(context.city.gameStats.totals);
    for (const Zone zone : enumValues<Zone>()) {
        // The enumerator's value serves as the row number, so the cells of rows 0, 1 and 2 lie at
        // -30, 16 and 62.
        const int row = static_cast<int>(zone);
        const double y = -30 + 46.0 * row;
        const auto addColumn = [&](double x, double barFill, double count) {
            newStatsBar(ui, popup,
                        {.at = {x - width / 2, -108 + 9.0 * row},
                         .size = {width, 7},
                         .scale = barFill,
                         .color = zoneColors[zone],
                         .strokeWidth = 0});
            addValueCell(ui, popup, {x, y}, width, peopleText(ui, count));
        };
        addName(ui, popup, ui.translate(zoneNames[zone]), {haveX - width / 2, y});
        addColumn(haveX, demand[zone].barFill, demand[zone].have);
        // The target's bar is drawn at the full scale of 1, while the bar for what the city has
        // uses the zone's own fill.
        addColumn(targetX, 1, demand[zone].target);
    }
    // Halfway between the columns, (-70 + 180) / 2 = 55, and level with the middle row at 16.
    getChevron(
        ui, popup,
        {.at = {(haveX + targetX) / 2, 16}, .direction = ChevronOptions::Direction::Right, .noBackground = true});
    addText(ui, popup,
            {.text = ui.translate("to balance your city try and aim for twice the amount of commercial as industrial"),
             .at = {0, 116},
             .size = 15,
             .color = uiColour6,
             .width = 650,
             .height = 50});
}

void buildDemand(const StatsContext& context, const Group& page) {
    constexpr double cellWidth = 165;
    const Ui& ui = context.ui;
    const CityTotals& totals = context.city.gameStats.totals;
    const BarRows rows(context, cellWidth);
    // Value cells are placed by their middle, so half a width is taken off to make the cell end at
    // rows.right.
    const double cellX = rows.right - cellWidth / 2;
    addTitle(ui, page, ui.translate("demand in your city"), {20, titleY}, 560);

    // Caption and icon share one group with a touch area 185 by 40, so a tap anywhere on that
    // strip opens the popup.
    const Group help = page.addGroup({cellX, rows.y(0) - 36});
    addTouchArea(help, {}, {cellWidth + 20, 40});
    addCaption(ui, help, ui.translate({"you have", "people"}), {});
    ui.assets.getImage(help, "info", {.at = {cellWidth / 2 - 14, 0}, .size = Vec2{32, 32}});
    onClick(help, [&context] { showBalancePopup(context); });

    const auto demand = zoneDemand(totals);
    for (const Zone zone : enumValues<Zone>()) {
        const double y = rows.y(static_cast<int>(zone));
        addName(ui, page, ui.translate(zoneNames[zone]), {rows.left, y});
        newStatsBar(ui, page, rows.bar(y, demand[zone].barFill, zoneColors[zone]));
        addValueCell(ui, page, {cellX, y}, cellWidth, peopleText(ui, demand[zone].have));
        // Centred 14 from the cell's right end and 20 wide, the arrow covers the last 24 to 4
        // units, just outside the text, which stops at 25.
        addArrow(ui, page, {rows.right - 14, y}, 20, demand[zone].trend);
    }
    // This advice fills the place of row 3, which is why happiness comes in row 4.
    addAdvice(context, page, rows, rows.y(2), AdviceTopic::Population);

    addName(ui, page, ui.translate("happiness"), {rows.left, rows.y(4)});
    newCityHappinessBar(ui, page, rows.bar(rows.y(4), totals.happinessRatio));
    // The bar takes the ratio and the cell a whole percentage: 0.734 is shown as 73.
    addValueCell(ui, page, {cellX, rows.y(4)}, cellWidth, percentText(roundToInt(totals.happinessRatio * 100)));
    addAdvice(context, page, rows, rows.y(4), AdviceTopic::Happiness);
}

void buildUtilities(const StatsContext& context, const Group& page) {
    constexpr double cellWidth = 125;
    const Ui& ui = context.ui;
    // Two cells of 125 with a gap of 6 need 256, which BarRows takes off the bars.
    const BarRows rows(context, 2 * cellWidth + 6);
    const double totalX = rows.right - cellWidth / 2;
    // The middles are 125 + 6 = 131 apart, which leaves the gap of 6 between the two cells.
    const double usedX = totalX - cellWidth - 6;
    addTitle(ui, page, ui.translate("usage in your city"), {20, titleY}, 560);
    addCaption(ui, page, ui.translate("using"), {usedX, rows.y(0) - 30});
    addCaption(ui, page, ui.translate("total"), {totalX, rows.y(0) - 30});

    // The bar shows the share that is still spare, not the share in use; the cells beside it give
    // the used and total amounts. A shortage turns both amounts red.
    const auto addSupply = [&](int row, std::string name, const Supply& supply) {
        const double y = rows.y(row);
        const Color color = supply.isShort ? warningRed : uiColour1;
        addName(ui, page, std::move(name), {rows.left, y});
        newStatsBar(ui, page, rows.bar(y, supply.spareShare, {0, 0.6, 0}));
        addValueCell(ui, page, {usedX, y}, cellWidth, supplyText(ui, supply.used), color);
        addValueCell(ui, page, {totalX, y}, cellWidth, supplyText(ui, supply.total), color);
    };
    const GameStats& gameStats = context.city.gameStats;
    int row = 0;
    for (const Resource resource : allResources)
        addSupply(row++, ui.translate(toText(resource)), resourceSupply(gameStats, resource));
    // After the loop the counter stands one past the last resource, so ecology takes the next row
    // and the advice hangs below it.
    addSupply(row, ui.translate("ecology"), ecologySupply(gameStats.totals));
    addAdvice(context, page, rows, rows.y(row), AdviceTopic::Utilities);
}

void buildEmployment(const StatsContext& context, const Group& page) {
    using enum BuildingType;
    // One inner array per half of the page. Its first type gives the half its title, and the index
    // also selects the slice colour and the job share, so the order of the halves must match the
    // result of jobShares.
    constexpr std::array sectors{std::array{Commercial, Community, Sports},
                                 std::array{Industrial, Utilities, Transport}};
    constexpr std::array colors{commercialBlue, industrialYellow};

    const Ui& ui = context.ui;
    const CityTotals& totals = context.city.gameStats.totals;
    const Vec2 size = context.panel.size();
    const auto shares = jobShares(totals);
    for (std::size_t side = 0; side < sectors.size(); ++side) {
        // In a panel 1000 wide the halves are centred at 260 and 740.
        const Group half = page.addGroup({size.x * (side == 0 ? 0.26 : 0.74), 0});
        addTitle(ui, half, ui.translate(toText(sectors[side].front())), {0, titleY}, 400, Align::Centre);

        PieOptions pie{.at = {0, (size.y + titleY) / 2 - 16}, .labelWidth = 80};
        for (const BuildingType type : sectors[side]) {
            pie.slices.push_back({ui.translate(toText(type)), static_cast<double>(totals.jobs[type]), colors[side]});
        }
        addPieChart(ui, half, pie);

        // Without shares the pies are still drawn, but no percentage or arrow is put under them.
        if (!shares) continue;
        const JobShare& share = (*shares)[side];
        const Label percent = addText(ui, half,
                                      {.text = percentText(share.percent),
                                       .at = {0, size.y - 32},
                                       .size = 36,
                                       .color = Color::grey(0.75),
                                       .width = 0,
                                       .font = Font::Bold});
        // Placed from the measured text so that it clears longer figures: a text 60 wide puts the
        // arrow 30 + 22 = 52 right of its middle.
        addArrow(ui, half, percent.position() + Vec2{percent.textWidth() / 2 + 22, 0}, 30, share.trend);
    }
}

void buildHappiness(const StatsContext& context, const Group& page) {
    const Ui& ui = context.ui;
    const History& history = context.city.gameStats.history;
    const Vec2 size = context.panel.size();
    const Rect left{graphLabelWidth, titleY + 48, size.x / 2 - 18, size.y - 24};
    // The same plot moved by half the panel. At a width of 1000 the left plot ends at 482 and the
    // right one at 982, so both keep 18 free at their right.
    const Rect right = Rect::around(left.centre() + Vec2{size.x / 2, 0}, left.size());

    addTitle(ui, page, ui.translate("city happiness"), {left.centre().x, titleY}, left.width(), Align::Centre);
    addHappinessGraph(ui, page, {left, dailyValues(history, Series::HappinessRatio, 0, bestFactor)});

    addTitle(ui, page, ui.translate("city balance"), {right.centre().x, titleY}, right.width(), Align::Centre);
    // Balance is given infinite bounds at both ends, so negative values stay in range, unlike
    // happiness, which is bounded by 0 and bestFactor.
    addBalanceGraph(ui, page, {right, dailyValues(history, Series::Balance, -HUGE_VAL, HUGE_VAL)});
    addText(ui, page,
            {.text = adviceOn(context, AdviceTopic::Balance),
             .at = {right.centre().x, titleY + 30},
             .size = 14,
             .color = uiColour6,
             .width = right.width(),
             .oneLine = true});
}

} // namespace

void buildOverviewTab(const StatsContext& context, const Group& page, bool openAtHappiness) {
    const Ui& ui = context.ui;
    // std::bind_front stores copies of its arguments, so std::cref is needed to keep referring to
    // the caller's context. That context must outlive the sub tabs and the tap handlers made in
    // them.
    const std::vector<SubTab> subTabs{
        {ui.translate("OVERVIEW"), std::bind_front(buildDemand, std::cref(context))},
        {ui.translate("UTILITIES"), std::bind_front(buildUtilities, std::cref(context))},
        {ui.translate("EMPLOYMENT"), std::bind_front(buildEmployment, std::cref(context))},
        {ui.translate("HAPPINESS"), std::bind_front(buildHappiness, std::cref(context))}};
    // Position of the happiness entry in the list above; it has to change when the entries are
    // reordered.
    constexpr int happinessTab = 3;
    addSubTabs(context.ui, page, context.panel.width(), subTabs, openAtHappiness ? happinessTab : 0);
}

} // namespace bm::stats
