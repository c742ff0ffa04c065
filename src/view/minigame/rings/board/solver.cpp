#include "view/minigame/rings/board/solver.hpp"

#include "view/minigame/rings/board/ring_board.hpp"

namespace bm::rings {

Layout afterTap(const Layout& layout, Cell cell, Vec2 cellSize) {
    RingBoard board(layout, 1, nullptr, cellSize);
    board.tap(cell);
    board.settle();
    return board.layout();
}

std::optional<Taps> Solver::solve(const Layout& layout, int moves) {
    if (layout.ringCount() == 0) return Taps{};
    if (moves == 0 || deadEnds_.contains({moves, layout})) return std::nullopt;
    for (const Cell cell : allCells) {
        if (auto taps = solveFrom(layout, moves, cell)) return taps;
    }
    deadEnds_.emplace(moves, layout);
    return std::nullopt;
}

std::optional<Taps> Solver::solveFrom(const Layout& layout, int moves, Cell first) {
    if (layout[first] == 0) return std::nullopt;
    auto taps = solve(afterTap(layout, first), moves - 1);
    if (taps) taps->insert(taps->begin(), first);
    return taps;
}

} // namespace bm::rings
