/// Lists the moves of the side to move, each with a guess at its worth so that the search tries the best first.
/// Moves that leave their own king attacked are listed too.
#pragma once

#include "view/minigame/chess/engine/board.hpp"

#include <array>
#include <cstdint>
#include <vector>

namespace bm::chess {

/// How often each move has been the best one so far in this search.
class MoveHistory {
public:
    int scoreOf(Side side, const Move& move) const { return scores_[side][move.fromSquare][move.toSquare]; }
    void reward(Side side, const Move& move, int depth);

private:
    PerSide<PerSquare<PerSquare<std::uint8_t>>> scores_;
};

struct OrderingHints {
    /// The expected move, then four killers, the most promising first.
    std::array<PackedMove, 5> moves{};
    Square recaptureSquare = noSquare;
    const MoveHistory* history = nullptr;
};

/// Puts the guesses of `generateMoves` below every score that a search can give.
constexpr Score unsearchedScoreOffset = -20000;

/// Appends every move to the list.
void generateMoves(const Board& board, const OrderingHints& hints, std::vector<TreeMove>& list);

/// Appends captures and queen promotions, scored by what they may win. En passant is left out.
void generateCaptures(const Board& board, std::vector<TreeMove>& list);

} // namespace bm::chess
