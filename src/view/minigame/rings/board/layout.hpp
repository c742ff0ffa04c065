/// The cells of the ring puzzle, and the values that stand in them.
#pragma once

#include "base/vec2.hpp"

#include <algorithm>
#include <array>
#include <cstdint>

namespace bm::rings {

constexpr int columnCount = 7;
constexpr int rowCount = 5;
constexpr int cellCount = columnCount * rowCount;
/// There is a colour for each value up to this.
constexpr int highestValue = 8;

/// Counted from 1, from the top left.
struct Cell {
    int column = 1;
    int row = 1;

    constexpr bool isOnBoard() const { return column >= 1 && column <= columnCount && row >= 1 && row <= rowCount; }
    constexpr int index() const { return (row - 1) * columnCount + column - 1; }
    constexpr bool operator==(const Cell&) const = default;
};

constexpr Cell centreCell{4, 3};

constexpr auto allCells = [] {
    std::array<Cell, cellCount> cells;
    for (int i = 0; i < cellCount; ++i) cells[i] = {i % columnCount + 1, i / columnCount + 1};
    return cells;
}();

/// For each cell, the taps and hits that its ring can still take; 0 where there is none.
struct Layout {
    std::array<std::uint8_t, cellCount> values{};

    std::uint8_t& operator[](Cell cell) { return values.at(cell.index()); }
    int operator[](Cell cell) const { return values.at(cell.index()); }
    int ringCount() const { return cellCount - static_cast<int>(std::ranges::count(values, 0)); }
    // NOLINTNEXTLINE(modernize-use-nullptr): it takes the 0 that the compiler compares with for a null pointer.
    auto operator<=>(const Layout&) const = default;
};

/// The board fills the screen, with a margin of half a cell.
constexpr Vec2 cellSizeOn(Vec2 screenSize) {
    return {screenSize.x / (columnCount + 1), screenSize.y / (rowCount + 1)};
}

/// The distances settle which ball arrives first, and so whether a level can be won. They are therefore the same in
/// every window, and only the picture is stretched.
constexpr Vec2 ruleCellSize = cellSizeOn({960, 540});

/// From the middle of the board.
constexpr Vec2 centreOf(Cell cell, Vec2 cellSize) {
    return {(cell.column - centreCell.column) * cellSize.x, (cell.row - centreCell.row) * cellSize.y};
}

/// How far to move a lopsided layout so that it looks centred: half a cell away from an edge that it alone touches.
inline Vec2 balancingShift(const Layout& layout, Vec2 cellSize) {
    const auto touches = [&](int Cell::*line, int number) {
        return std::ranges::any_of(allCells, [&](Cell cell) { return cell.*line == number && layout[cell] > 0; });
    };
    return {(touches(&Cell::column, 1) - touches(&Cell::column, columnCount)) * cellSize.x / 2,
            (touches(&Cell::row, 1) - touches(&Cell::row, rowCount)) * cellSize.y / 2};
}

} // namespace bm::rings
