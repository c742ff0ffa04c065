/// Solves ring puzzles by playing them on the game's own board. The level maker and the tests use it.
#pragma once

#include "view/minigame/rings/board/layout.hpp"

#include <optional>
#include <set>
#include <utility>
#include <vector>

namespace bm::rings {

using Taps = std::vector<Cell>;

/// What is left when every ball of the tap has gone.
Layout afterTap(const Layout& layout, Cell cell, Vec2 cellSize = ruleCellSize);

/// Remembers its dead ends, so ask one solver all that there is to ask about a level.
class Solver {
public:
    /// Taps, no more than `moves` of them, that clear the board.
    std::optional<Taps> solve(const Layout& layout, int moves);
    /// The same, beginning with that ring.
    std::optional<Taps> solveFrom(const Layout& layout, int moves, Cell first);

private:
    std::set<std::pair<int, Layout>> deadEnds_;
};

} // namespace bm::rings
