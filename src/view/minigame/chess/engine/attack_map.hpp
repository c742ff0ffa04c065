/// For each square, which of one side's pieces attack it.
#pragma once

#include "view/minigame/chess/engine/board.hpp"

namespace bm::chess {

/// The low byte counts the attackers and the bits above name their kinds. A cheaper piece sets a higher bit, so of
/// two words the greater has the stronger grip on the square.
using AttackWord = int;
using AttackMap = PerSquare<AttackWord>;

constexpr AttackWord pawnAttackBit = 1 << 14;
constexpr AttackWord knightOnlyAttackBit = 1 << 13;
constexpr AttackWord bishopOnlyAttackBit = 1 << 12;
constexpr AttackWord minorPieceAttackBit = 1 << 11;
constexpr AttackWord rookAttackBit = 1 << 10;
constexpr AttackWord queenAttackBit = 1 << 9;
constexpr AttackWord kingAttackBit = 1 << 8;
constexpr PerPiece<AttackWord> attackBitsOfPiece{{0, pawnAttackBit, knightOnlyAttackBit | minorPieceAttackBit,
                                                  bishopOnlyAttackBit | minorPieceAttackBit, rookAttackBit,
                                                  queenAttackBit, kingAttackBit}};

constexpr int attackerCount(AttackWord word) {
    return word & 0xFF;
}
constexpr bool hasPawnAttack(AttackWord word) {
    return word > pawnAttackBit;
}
/// Makes knights and bishops count alike.
constexpr AttackWord withMinorsAlike(AttackWord word) {
    return word & ~(knightOnlyAttackBit | bishopOnlyAttackBit);
}

inline AttackMap buildAttackMap(const Board& board, Side side) {
    AttackMap map{};
    for (Square from : board.army(side).squares()) {
        const Piece piece = board.pieceOn(from);
        board.forEachTarget(piece, side, from, [&](Square to) { map[to] = (map[to] + 1) | attackBitsOfPiece[piece]; });
    }
    return map;
}

inline PerSide<AttackMap> buildAttackMaps(const Board& board) {
    return {{buildAttackMap(board, Side::White), buildAttackMap(board, Side::Black)}};
}

} // namespace bm::chess
