/// One value for every tile of the map and its border ring.
#pragma once

#include "base/tile_pos.hpp"

#include <cstddef>
#include <vector>

namespace bm {

/// Throws std::out_of_range.
[[noreturn]] void throwOffGrid(TilePos pos);

template <typename T>
class Grid {
public:
    static constexpr int columns = gridTiles.width();
    static constexpr int rows = gridTiles.height();

    Grid() : cells_(cellCount) {}
    explicit Grid(const T& value) : cells_(cellCount, value) {}

    /// Throws for a place off the grid; use `find` where that is to be expected.
    decltype(auto) operator[](TilePos pos) { return cells_[indexOf(pos)]; }
    decltype(auto) operator[](TilePos pos) const { return cells_[indexOf(pos)]; }

    /// Null for a place off the grid.
    T* find(TilePos pos) { return isOnGrid(pos) ? &cells_[indexOf(pos)] : nullptr; }
    const T* find(TilePos pos) const { return isOnGrid(pos) ? &cells_[indexOf(pos)] : nullptr; }

    T valueOr(TilePos pos, T offGrid) const { return isOnGrid(pos) ? T(cells_[indexOf(pos)]) : offGrid; }

    void fill(const T& value) { cells_.assign(cellCount, value); }

    /// Every cell, in the order of `gridTiles`.
    auto begin() { return cells_.begin(); }
    auto end() { return cells_.end(); }
    auto begin() const { return cells_.begin(); }
    auto end() const { return cells_.end(); }

    bool operator==(const Grid&) const = default;

private:
    static constexpr std::size_t cellCount = std::size_t{columns} * rows;

    // Whole-map passes come through here millions of times, so it stays cheap in unoptimised builds too.
    [[gnu::always_inline]] static std::size_t indexOf(TilePos pos) {
        const auto x = static_cast<unsigned>(pos.x);
        const auto y = static_cast<unsigned>(pos.y);
        if (x >= columns || y >= rows) throwOffGrid(pos);
        return x * rows + y;
    }

    std::vector<T> cells_;
};

} // namespace bm
