/// The levels of play. All search alike; the easier ones then settle for a lesser move.
#pragma once

#include <algorithm>

namespace bm::chess {

enum class Difficulty { Easy, Medium, Hard };

/// Places in the ranking of moves, 1 being the best; both ends included.
struct PickRange {
    int lowest;
    int highest;

    bool operator==(const PickRange&) const = default;
};

constexpr PickRange pickRangeFor(Difficulty difficulty, int moveCount) {
    if (difficulty == Difficulty::Hard) return {1, 1};
    if (difficulty == Difficulty::Medium) return {1, std::min(3, moveCount)};
    const int bestQuarter = moveCount / 4;
    return bestQuarter < 3 ? PickRange{1, moveCount} : PickRange{3, bestQuarter};
}

} // namespace bm::chess
