/// The table that most tabs are: headers over striped rows of right-aligned cells, which shrink to fit their column.
#pragma once

#include "view/ui/ui.hpp"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace bm::stats {

struct Cell {
    std::string text;
    Color color = uiColour1;
    std::string note; ///< smaller, after the text
    Color noteColor = uiColour6;
};

/// Writes figures as cells. A zero is left blank.
class CellWriter {
public:
    explicit CellWriter(const Language& language) : language_(language) {}

    Cell number(double value, const Color& color = uiColour1) const;
    /// Green above 0 and red below.
    Cell balance(double value) const;
    /// Likewise, with a plus sign above 0.
    Cell change(double value) const;
    /// A negative amount is red, with its sign before the "$".
    Cell money(double amount, const Color& color = uiColour1) const;

    /// Likewise, but a plain "$0" in place of a blank.
    Cell moneyOrZero(double amount, const Color& color = uiColour1) const;

private:
    const Language& language_;
};

struct Column {
    std::string header;   ///< already translated
    double width = 100;   ///< relative to the other columns
    double noteWidth = 0; ///< the part of that which is kept for notes
    std::string subheader;
};

struct TableRow {
    std::vector<Cell> cells;
    std::function<void()> onTap; ///< a row that has one is marked with the "info" icon
    bool isTotal = false;
    std::optional<Color> tint;
};

struct Table {
    Rect area; ///< the rows share what the headers leave
    std::vector<Column> columns;
    std::vector<TableRow> rows;
    double headerHeight = 42;
    double maxRowHeight = 70;
    double rightMargin = 50; ///< after the last column
};

/// Returns the rows' groups, whose origins are the middle of their left edges.
std::vector<Group> addTable(const Ui& ui, const Group& parent, const Table& table);

} // namespace bm::stats
