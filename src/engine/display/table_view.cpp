/*
 * Keeps the height and top of each row, but gives a row a group only while it overlaps the view.
 * Scrolling, adding, deleting a row and reloading lead to showIfInView, which builds or removes
 * that group. Rows lie end to end, and each call that changes the list passes their total length
 * on to the scroll view.
 */
#include "engine/display/table_view.hpp"

#include "engine/display/nodes/node.hpp"

namespace bm {

struct TableView::Rows {
    struct Row {
        double top;
        double height;
        RowBuilder builder;
        Group group;
    };

    double length() const { return list.empty() ? 0 : list.back().top + list.back().height; }

    void showIfInView(std::size_t index) {
        Row& row = list[index];
        const double top = row.top + view.offset();
        // In a view 300 high, a row at 400 is out of view at offset -100, where its top is exactly
        // 300, and appears at -101.
        if (top >= viewHeight || top + row.height <= 0) return row.group.remove();
        if (row.group) return;
        row.group = view.content().addGroup({0, row.top});
        // A copy, since building a row may add rows.
        RowBuilder(row.builder)(row.group);
    }

    void refresh() {
        // Goes by index and reads the size each time, since a builder may add rows and so move the
        // list's elements.
        for (std::size_t i = 0; i < list.size(); ++i) showIfInView(i);
    }

    ScrollView view;
    double viewHeight = 0;
    std::vector<Row> list;
};

// The length is given as 0 rather than left to be measured, because the content holds only the
// rows in view.
TableView::TableView(const Group& parent, Vec2 at, Vec2 size)
    : ScrollView(parent, {.at = at, .size = size, .contentLength = 0}) {
    if (!alive()) return;
    rows_ = std::make_shared<Rows>(Rows{*this, size.y});
    onScroll([rows = rows_](ScrollEvent event) {
        if (event == ScrollEvent::Moved) rows->refresh();
    });
    content().node()->ensureExtras().onRelease = [rows = rows_] { rows->list.clear(); };
}

void TableView::addRow(double height, RowBuilder builder) const {
    if (!alive()) return;
    // The new top is the old length: after rows of 40 and 60 it is 100.
    rows_->list.push_back({rows_->length(), height, std::move(builder)});
    setContentLength(rows_->length());
    rows_->showIfInView(rows_->list.size() - 1);
}

void TableView::deleteRow(int index) const {
    // rowCount is 0 for a dead view, so this also covers that case.
    if (index < 0 || index >= rowCount()) return;
    auto row = rows_->list.begin() + index;
    const double height = row->height;
    row->group.remove();
    for (row = rows_->list.erase(row); row != rows_->list.end(); ++row) {
        row->top -= height;
        row->group.setY(row->top);
    }
    // The tops must be right by now, because an offset beyond the new end jumps back here and
    // refreshes the rows. The call below serves the case where the offset stays.
    setContentLength(rows_->length());
    rows_->refresh();
}

void TableView::deleteAllRows() const {
    if (!alive()) return;
    // The list is emptied before the groups go, so the table already counts no rows while they are
    // removed.
    for (const Rows::Row& row : std::exchange(rows_->list, {})) row.group.remove();
    setContentLength(0);
}

void TableView::reload() const {
    if (!alive()) return;
    // showIfInView leaves a row alone that has its group, so the groups must go first to be built
    // anew.
    for (const Rows::Row& row : rows_->list) row.group.remove();
    rows_->refresh();
}

int TableView::rowCount() const {
    return alive() ? static_cast<int>(rows_->list.size()) : 0;
}

} // namespace bm
