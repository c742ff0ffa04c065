/// How far the game has gone, judged by the pieces left, and the weights that follow from it.
#pragma once

#include "view/minigame/chess/engine/board.hpp"

#include <algorithm>

namespace bm::chess {

/// The stage runs from 0, the opening, to this, the bare endgame.
constexpr double finalStage = 10;

struct StageWeights {
    /// `material` is both sides' together, without pawns and kings.
    explicit StageWeights(int material)
        : gameStage(std::clamp((6600 - material) / 520.0, 0.0, finalStage)),
          lateGameStage(std::clamp((3600 - material) / 220.0, 0.0, finalStage)) {}
    explicit StageWeights(const Board& board)
        : StageWeights(board.army(Side::White).nonPawnMaterial() + board.army(Side::Black).nonPawnMaterial()) {}

    double gameStage;
    double lateGameStage; ///< Like the stage, but starts to rise only when half the pieces have gone.

    Score kingCoverPawnBonus = 10 - gameStage;
    Score pawnStageBonus = gameStage;
    Score knightNearEnemyBonus = (gameStage + 2) / 3;
    Score knightOutpostBonus = (gameStage + 6) / 2;
    Score bishopOutpostBonus = (gameStage + 6) / 2;
    Score bishopStageBonus = 2 * gameStage;
    Score rookStageBonus = 6 * gameStage;
    Score kingFileNoOwnPawnPenalty = (3 * gameStage - 30) / 2;
    Score kingFileNoEnemyPawnPenalty = kingFileNoOwnPawnPenalty / 2;
    Score castledKingBonus = 10 - gameStage;
    Score uncastledKingMovedPenalty = -40 / (gameStage + 1);
    Score kingZoneAttackWeight = (10 - gameStage) / 2;
    Score kingSafetyWeight = gameStage < 8 ? 16 - 2 * gameStage : 0;
};

} // namespace bm::chess
