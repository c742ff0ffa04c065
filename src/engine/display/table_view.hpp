/// A vertical list that makes its rows as they come into view, and drops them as they leave.
#pragma once

#include "engine/display/scroll_view.hpp"

#include <functional>
#include <memory>

namespace bm {

class TableView : public ScrollView {
public:
    /// Fills a row's group, whose origin is the row's top left corner. It may be asked again for the same row.
    using RowBuilder = std::function<void(Group row)>;

    TableView() = default;
    TableView(const Group& parent, Vec2 at, Vec2 size);

    void addRow(double height, RowBuilder builder) const;
    /// Rows count from 0. Those below move up.
    void deleteRow(int index) const;
    void deleteAllRows() const;
    /// Makes the rows on show anew.
    void reload() const;
    int rowCount() const;

private:
    struct Rows;
    std::shared_ptr<Rows> rows_;
};

} // namespace bm
