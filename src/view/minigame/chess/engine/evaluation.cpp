/*
 * Sums what each piece earns from PieceScorer, sets the two sides against each other together with
 * the material, and adjusts the result for endings that are hard or easy to win. Both scorers
 * share one count of hanging pieces, so it is complete only when the second has run. The result is
 * seen from the side to move.
 */
#include "view/minigame/chess/engine/evaluation.hpp"

#include "view/minigame/chess/engine/piece_scorer.hpp"

namespace bm::chess {
namespace {

constexpr Score severalHangingPenalty = -12;
constexpr Score sideToMoveBonus = 10;
constexpr Score loneKingBonus = 200;

/// Without pawns a small lead is hard to win with, and a lone minor piece cannot win at all.
Score dampedLead(Score lead, const Army& leader) {
    if (leader.pawnMaterial > 0) return lead;
    if (leader.nonPawnMaterial() < rookValue) return 0;
    // Rook against bishop without pawns leads by 195 in material, which is halved to 97.5.
    return lead < rookValue ? lead / 2 : lead;
}

bool huntsLoneKing(const Army& hunter, const Army& prey) {
    return prey.isBareKing() && hunter.nonPawnMaterial() > bishopValue;
}

} // namespace

Evaluation scorePosition(Board& board, const PositionTables& tables, const PerSide<AttackMap>& attackMaps) {
    const StageWeights weights(board);
    PerSide<int> hangingPieceCount;
    PerSide<Score> sums;
    for (Side side : bothSides) {
        PieceScorer scorer(board, side, tables, attackMaps, weights, hangingPieceCount);
        board.army(side).forEachSquareKingLast([&](Square square) {
            const Score term = scorer.scorePiece(square);
            sums[side] += term;
            // generateCaptures later adds this to the value of a piece that can be taken.
            board.setPositionalScore(square, term);
        });
    }
    // Needs both scorers finished, since each can raise the other side's count through a pin. The
    // penalty is charged once; a single trapped piece counts as two and is enough.
    for (Side side : bothSides) {
        if (hangingPieceCount[side] > 1) sums[side] += severalHangingPenalty;
    }

    const Side side = board.sideToMove();
    const Army& own = board.army(side);
    const Army& enemy = board.army(opponentOf(side));
    Score score = board.materialLead(side) + sums[side] - sums[opponentOf(side)] + sideToMoveBonus;
    // dampedLead expects a lead that is not negative, so a deficit is turned round and judged as
    // the enemy's lead.
    score = score > 0 ? dampedLead(score, own) : -dampedLead(-score, enemy);
    if (huntsLoneKing(own, enemy)) score += loneKingBonus;
    if (huntsLoneKing(enemy, own)) score -= loneKingBonus;
    return {score, hangingPieceCount[side]};
}

} // namespace bm::chess
