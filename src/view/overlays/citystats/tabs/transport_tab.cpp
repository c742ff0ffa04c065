/*
 * Fills a page with a table of roads, the kinds of transport and a total, giving their effect on
 * the air along with vehicles, capacity and usage. The rows start from the shared air row and get
 * the transport cells appended. The public transport rows are tinted and framed as a block, and
 * tapping the total explains how much car traffic they replace. The tinting and framing count on
 * roads being row 0 with public transport right after it.
 */
#include "city/simulation/city_rates.hpp"
#include "view/overlays/citystats/figures/transport.hpp"
#include "view/overlays/citystats/page_parts.hpp"
#include "view/overlays/citystats/tabs/air_row.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/ui/figure_texts.hpp"

namespace bm::stats {
namespace {

struct KindRow {
    TransportKind kind;
    std::string_view name;
};

/// Under the roads, with public transport first.
// translatable
constexpr std::array<KindRow, 9> kindRows{{
    {TransportKind::Buses, "buses"},
    {TransportKind::Train, "hyperloop"},
    {TransportKind::Subway, "subway"},
    {TransportKind::Airports, "airports"},
    {TransportKind::Speedboat, "marinas"},
    {TransportKind::Passengerport, "passenger ports"},
    {TransportKind::Drone, "drones"},
    {TransportKind::Space, "space"},
    {TransportKind::Seaports, "seaports"},
}};

// The shared air row fills the first four columns, and this adds the rest in column order. Roads
// pass no kind.
TableRow rowOf(const StatsContext& context, const std::string& name, const TransportRow& row,
               std::optional<TransportKind> kind) {
    TableRow shown = airTableRow(context, name, row);
    if (row.hasBuildings) shown.onTap = airListOpener(context, name, row);
    shown.cells.push_back(CellWriter(context.ui.language).number(row.vehicles));
    // A capacity of 0 still adds a blank cell, or the usage would slip into its column. Usage is
    // last, so it can simply be left out.
    shown.cells.push_back({row.capacity > 0 ? capacityText(context.ui, kind, row.capacity) : ""});
    if (row.percentOfTrips > 0) shown.cells.push_back({percentText(row.percentOfTrips)});
    return shown;
}

// The line on replaced cars is left out when there are none. The other two are shown in either
// case, the last worded by whether the capacity is exactly 0.
void showPublicTransport(const StatsContext& context, int carsReplaced, double capacity) {
    const Ui& ui = context.ui;
    std::vector<Bullet> bullets;
    if (carsReplaced > 0)
        bullets.push_back(
            {ui.translate("<> cars replaced by public transport", ui.comma_value(carsReplaced)), uiColour6});
    bullets.push_back({ui.translate("public transport replaces car traffic, up to <>% max",
                                    roundToInt(maxPublicTransportShare * 100))});
    bullets.push_back({capacity == 0
                           ? ui.translate("you have no public transport in your city")
                           : ui.translate("public transport capacity is <> people", ui.comma_value(capacity))});
    showBullets(context, ui.translate("public transport"), 600, bullets);
}

/// Makes one block of the rows from `first` to `last`.
void addRules(const Group& page, const Group& first, const Group& last) {
    // The box around both end rows also spans the rows between them, so two lines, at its top and
    // bottom, are enough.
    const Rect block = first.boundsInParent().united(last.boundsInParent());
    for (const double y : {block.yMin, block.yMax})
        page.addLine({{block.xMin, y}, {block.xMax, y}}, {1, Color::grey(0.75, 0.6)});
}

} // namespace

void buildTransportTab(const StatsContext& context, const Group& page) {
    const Ui& ui = context.ui;
    const Transport transport = transportOf(context.city);

    Table table{.area = wholePage(context),
                .columns = {{ui.translate("type"), 155},
                            {ui.translate("number"), 100},
                            {ui.translate("pollution"), 115},
                            {ui.translate("ecology"), 110},
                            {ui.translate("vehicles"), 110},
                            {ui.translate("capacity"), 180},
                            {ui.translate("usage"), 95}}};
    table.rows.push_back(rowOf(context, ui.translate("roads"), transport.roads, std::nullopt));
    for (const KindRow& row : kindRows) {
        table.rows.push_back(rowOf(context, ui.translate(row.name), transport.kinds[row.kind], row.kind));
    }
    // Starts at 1 to skip the roads. With three public kinds it tints rows 1 to 3, so kindRows
    // must list those kinds first, and their number must match publicTransport.
    for (std::size_t i = 1; i <= publicTransport.size(); ++i) table.rows[i].tint = Color{0.05, 0.24, 0.08, 0.5};

    // The reference is good only until another row is added, since the vector may then move its
    // rows. The total has just the air cells.
    TableRow& total = table.rows.emplace_back(airTableRow(context, ui.translate("total"), transport.total));
    total.isTotal = true;
    // Copies the two numbers, because the handler runs after the local transport figures are gone.
    total.onTap = [&context, cars = transport.carsReplaced, capacity = transport.publicCapacity] {
        showPublicTransport(context, cars, capacity);
    };

    const std::vector<Group> rows = addTable(ui, page, table);
    // Needs the groups returned by addTable, as the lines are placed from the rows' final bounds.
    addRules(page, rows[1], rows[publicTransport.size()]);
}

} // namespace bm::stats
