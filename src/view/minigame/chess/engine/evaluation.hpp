/// The full evaluation: material, plus what each piece is worth where it stands.
#pragma once

#include "view/minigame/chess/engine/attack_map.hpp"
#include "view/minigame/chess/engine/square_tables.hpp"

namespace bm::chess {

struct Evaluation {
    Score score = 0;
    int hangingPieceCount = 0;
};

/// Judges the position for the side to move, and leaves each piece's positional score on the board.
Evaluation scorePosition(Board& board, const PositionTables& tables, const PerSide<AttackMap>& attackMaps);

} // namespace bm::chess
