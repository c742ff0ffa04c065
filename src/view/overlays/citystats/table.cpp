#include "view/overlays/citystats/table.hpp"

#include "view/overlays/citystats/stats_context.hpp"

namespace bm::stats {
namespace {

constexpr double cellFontSize = 17;
constexpr double smallFontSize = 14;
constexpr double cellGap = 10;
/// Lighter than `warningRed`, to be read on the total's stripe too.
constexpr Color negativeRed{1, 0.4, 0.38};

/// Where a column's texts end, and how much room they and the notes after them have.
struct ColumnPlace {
    double right = 0;
    double width = 0;
    double noteWidth = 0;
};

std::vector<ColumnPlace> placeColumns(const Table& table) {
    double totalWidth = 0;
    for (const Column& column : table.columns) totalWidth += column.width;
    const double scale = (table.area.width() - table.rightMargin) / totalWidth;

    std::vector<ColumnPlace> places;
    double edge = 0;
    for (const Column& column : table.columns) {
        edge += column.width * scale;
        const double noteWidth = column.noteWidth * scale;
        places.push_back({edge - noteWidth, column.width * scale - noteWidth - cellGap, noteWidth});
    }
    return places;
}

void addLine(const Ui& ui, const Group& parent, TextOptions options) {
    options.oneLine = true;
    if (!options.text.empty()) addText(ui, parent, std::move(options));
}

void addHeaders(const Ui& ui, const Group& parent, const Table& table, const std::vector<ColumnPlace>& places) {
    const Group headers = parent.addGroup({table.area.xMin, table.area.yMin + table.headerHeight - 7});
    for (std::size_t i = 0; i < places.size(); ++i) {
        const Column& column = table.columns[i];
        TextOptions line{.text = column.header,
                         .at = {places[i].right, column.subheader.empty() ? 0.0 : -20.0},
                         .size = smallFontSize,
                         .color = captionGrey,
                         .width = places[i].width + (i > 0 ? places[i - 1].noteWidth : 0),
                         .align = Align::Right,
                         .anchor = TextAnchor::Bottom};
        addLine(ui, headers, line);

        line.text = column.subheader;
        line.at.y = 0;
        line.color = uiColour6;
        line.font = Font::Bold;
        addLine(ui, headers, line);
    }
}

void addCell(const Ui& ui, const Group& row, const Cell& cell, const ColumnPlace& place) {
    addLine(ui, row,
            {.text = cell.text,
             .at = {place.right, 0},
             .size = cellFontSize,
             .color = cell.color,
             .width = place.width,
             .align = Align::Right});
    addLine(ui, row,
            {.text = cell.note,
             .at = {place.right + 6, 1},
             .size = smallFontSize,
             .color = cell.noteColor,
             .width = place.noteWidth - 6,
             .align = Align::Left});
}

} // namespace

Cell CellWriter::number(double value, const Color& color) const {
    return {language_.comma_value(value), color};
}

Cell CellWriter::balance(double value) const {
    return number(value, value < 0 ? negativeRed : gainGreen);
}

Cell CellWriter::change(double value) const {
    Cell cell = balance(value);
    if (value > 0 && !cell.text.empty()) cell.text.insert(0, "+");
    return cell;
}

Cell CellWriter::money(double amount, const Color& color) const {
    Cell cell = number(std::abs(amount), amount < 0 ? negativeRed : color);
    if (!cell.text.empty()) cell.text.insert(0, amount < 0 ? "-$" : "$");
    return cell;
}

Cell CellWriter::moneyOrZero(double amount, const Color& color) const {
    const Cell cell = money(amount, color);
    return cell.text.empty() ? Cell{"$0"} : cell;
}

std::vector<Group> addTable(const Ui& ui, const Group& parent, const Table& table) {
    const std::vector<ColumnPlace> places = placeColumns(table);
    addHeaders(ui, parent, table, places);

    const double evenShare = (table.area.height() - table.headerHeight) / static_cast<double>(table.rows.size());
    const Vec2 size{table.area.width(), std::min(evenShare, table.maxRowHeight)};
    std::vector<Group> groups;
    for (const TableRow& content : table.rows) {
        const int index = static_cast<int>(groups.size());
        const Vec2 at{table.area.xMin, table.area.yMin + table.headerHeight + (index + 0.5) * size.y};
        const Group row = groups.emplace_back(
            addRow(parent, {.at = at, .size = size, .index = index, .highlighted = content.isTotal}));
        if (content.tint) row.addRect({.size = size, .color = *content.tint, .anchor = anchors::left});

        for (std::size_t i = 0; i < content.cells.size(); ++i) addCell(ui, row, content.cells[i], places.at(i));
        if (content.onTap) {
            ui.assets.getImage(row, "info", {.at = {size.x - 23, 0}, .size = Vec2{30, 30}});
            onClick(row, content.onTap);
        }
    }
    return groups;
}

} // namespace bm::stats
