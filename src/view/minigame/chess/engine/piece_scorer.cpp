/*
 * Scores one piece at a time from its own side's view, adding what its kind earns on the square to
 * what enemy attacks on it cost. Most judgements compare the two attack maps, so these must match
 * the board. Sliders also look through the first piece on a line, and a pin found there can raise
 * the enemy's hanging count. Threats raise the side's own count, which the caller weighs after
 * scoring both sides.
 */
#include "view/minigame/chess/engine/piece_scorer.hpp"

#include "view/minigame/chess/engine/bare_king.hpp"

namespace bm::chess {
namespace {

constexpr Score blockedCentrePawnPenalty = -15;
constexpr Score blockedBackwardPawnPenalty = -4;
constexpr Score doubledPawnPenalty = -14;
constexpr Score backwardOnOpenFilePenalty = -4;
constexpr Score rookFileNoOwnPawnBonus = 10;
constexpr Score rookFileNoEnemyPawnBonus = 4;
constexpr Score rookOnSeventhBonus = 10;
constexpr Score queenNearKingBonus = 12;
constexpr Score discoveredAttackBonus = 8;
constexpr Score pinBonus = 10;
constexpr Score attackedPiecePenalty = -6;
constexpr Score hangingPiecePenalty = -8;
constexpr Score guardedKingLinePenalty = -3;

// By the pawn's rank, counted from its own side.
constexpr int passedPawnUnstoppableBonus[] = {0, 60, 80, 120, 200, 360, 600, 800};
constexpr int passedPawnFreePathBonus[] = {0, 30, 40, 60, 100, 180, 300, 800};
constexpr int passedPawnHinderedBonus[] = {0, 15, 25, 35, 50, 90, 140, 800};
constexpr int passedPawnStoppedByPawnBonus[] = {0, 5, 10, 15, 20, 30, 140, 800};

// An isolated pawn costs more towards the centre: 12 on the a-file, 24 on the d-file.
constexpr int isolatedPawnPenaltyByFile[] = {-12, -16, -20, -24, -24, -20, -16, -12};

// By a count; the last entry serves for all higher counts.
constexpr int backwardPawnPenaltyByAttackers[] = {-6, -10, -15, -21, -28};
// A bishop with 5 free squares earns 8, and one with 11 or more earns 16.
constexpr int bishopMobilityBonus[] = {-2, 0, 2, 4, 6, 8, 10, 12, 13, 14, 15, 16};
constexpr int rookMobilityBonus[] = {0, 2, 4, 6, 8, 10, 11, 12, 13, 14};
constexpr int kingThreatPenaltyByCount[] = {0, -8, -20, -36, -52, -68, -80};

// The count must not be negative: converted to an unsigned size it would select the last entry.
int entryFor(std::span<const int> table, int count) {
    return table[std::min<std::size_t>(count, table.size() - 1)];
}

/// By the king's file: another file that it would not like to see open.
constexpr std::optional<File> secondKingFile[8] = {{}, {}, FileA, {}, {}, FileH, FileH, FileG};

/// The ways to come at a king: along whose lines, and which attackers can use them.
struct KingLine {
    Piece piece;
    // Keeps the line in play when the enemy has a queen but no piece of this kind left.
    bool suitsQueen;
    AttackWord attackers;
};
constexpr KingLine kingLines[] = {
    {Piece::Bishop, true, bishopOnlyAttackBit | queenAttackBit},
    {Piece::Rook, true, rookAttackBit | queenAttackBit},
    {Piece::Knight, false, knightOnlyAttackBit},
};

} // namespace

PieceScorer::PieceScorer(const Board& board, Side side, const PositionTables& tables,
                         const PerSide<AttackMap>& attackMaps, const StageWeights& weights,
                         PerSide<int>& hangingPieceCount)
    : board_(board), side_(side), opponent_(opponentOf(side)), own_(board.army(side)), enemy_(board.army(opponent_)),
      tables_(tables[side]), enemyHasDeveloped_(tables[opponent_].hasDeveloped), ownAttackMap_(attackMaps[side]),
      opponentAttackMap_(attackMaps[opponent_]), weights_(weights), hangingPieceCount_(hangingPieceCount) {}

Score PieceScorer::scorePiece(Square square) {
    // Both terms may raise hangingPieceCount_ but neither reads it, so the order in which they are
    // evaluated does not matter.
    return scoreByKind(square) + scoreThreats(square);
}

Score PieceScorer::scoreByKind(Square square) {
    switch (board_.pieceOn(square)) {
    case Piece::Pawn: return scorePawn(square);
    case Piece::Knight: return tables_.knightSquareScores[square];
    case Piece::Bishop: return scoreBishop(square);
    case Piece::Rook: return scoreRook(square);
    case Piece::Queen: return scoreQueen(square);
    case Piece::King: return scoreKing(square);
    default: return 0;
    }
}

Score PieceScorer::scorePawn(Square square) const {
    const int file = fileOf(square);
    // Stays on the board because a pawn never stands on its last rank; the attack map is indexed
    // with it below.
    const Square ahead = square + forwardStep(side_);
    Score score = tables_.pawnSquareScores[square];

    const bool isCentrePawnAtHome = (file == FileD || file == FileE) && rankFor(side_, square) == pawnStartRank;
    if (isCentrePawnAtHome && !board_.isEmpty(ahead)) score += blockedCentrePawnPenalty;
    // A pawn alone on its files pays for isolation and not for doubling as well.
    if (!own_.hasPawnBeside(file)) {
        score += isolatedPawnPenaltyByFile[file];
    } else if (own_.pawnsPerFile[file] > 1) {
        score += doubledPawnPenalty;
    }
    // Neither the pawn nor the square before it is guarded by a pawn of its own side. An isolated
    // pawn falls in here too: on the c-file, unattacked and unblocked with an enemy pawn on the
    // file, it loses 20 + 6 = 26.
    if (!hasPawnAttack(ownAttackMap_[square]) && !hasPawnAttack(ownAttackMap_[ahead]))
        score += scoreBackwardPawn(square);
    // Looks at the pawn's own file only. Enemy pawns on the neighbouring files are met in
    // scorePassedPawn, through the squares they attack.
    if (!enemy_.hasPawnOnFile(file)) score += scorePassedPawn(square);
    return score;
}

// A pawn attacked twice, blocked, and on a file without enemy pawns gets -15 - 4 - 4 = -23.
Score PieceScorer::scoreBackwardPawn(Square square) const {
    Score score = entryFor(backwardPawnPenaltyByAttackers, attackerCount(opponentAttackMap_[square]));
    if (!enemy_.hasPawnOnFile(fileOf(square))) score += backwardOnOpenFilePenalty;
    if (!board_.isEmpty(square + forwardStep(side_))) score += blockedBackwardPawnPenalty;
    return score;
}

// Picks the bonus by the worst obstacle. An enemy pawn guarding the path outweighs a hindrance,
// and a hindrance outweighs a free path. For a white pawn on e6 the table values are 30, 90 and
// 180, scaled by the stage of the game; with no enemy pieces left and the king too far off it gets
// 360 unscaled.
Score PieceScorer::scorePassedPawn(Square square) const {
    const int rank = rankFor(side_, square);
    const auto byStage = [&](int bonus) { return weights_.gameStage * bonus / finalStage; };

    // An attack on the pawn itself counts only when the enemy is to move and could take it at
    // once.
    bool isHindered = opponentAttackMap_[square] > 0 && board_.sideToMove() == opponent_;
    for (Square ahead = square + forwardStep(side_); isOnBoard(ahead); ahead += forwardStep(side_)) {
        if (hasPawnAttack(opponentAttackMap_[ahead])) return byStage(passedPawnStoppedByPawnBonus[rank]);
        // Any piece in the way hinders, the pawn's own side's included. The loop goes on because a
        // pawn's guard further ahead would still lower the bonus.
        isHindered |= opponentAttackMap_[ahead] > 0 || !board_.isEmpty(ahead);
    }
    if (isHindered || kingCatchesPawn(board_, square)) return byStage(passedPawnHinderedBonus[rank]);
    if (enemy_.nonPawnMaterial() > 0) return byStage(passedPawnFreePathBonus[rank]);
    return passedPawnUnstoppableBonus[rank];
}

Score PieceScorer::scoreBishop(Square square) {
    const SliderScan scan = scanSliderRays(square);
    return tables_.bishopSquareScores[square] + scan.score + entryFor(bishopMobilityBonus, scan.mobility);
}

Score PieceScorer::scoreRook(Square square) {
    const SliderScan scan = scanSliderRays(square);
    // On a file without pawns both file bonuses apply, 14 in all. The seventh rank pays only while
    // the enemy has at least two pawns.
    Score score = weights_.rookStageBonus + scan.score + entryFor(rookMobilityBonus, scan.mobility);
    if (!own_.hasPawnOnFile(fileOf(square))) score += rookFileNoOwnPawnBonus;
    if (!enemy_.hasPawnOnFile(fileOf(square))) score += rookFileNoEnemyPawnBonus;
    if (enemy_.pawnMaterial > pawnValue && rankFor(side_, square) == seventhRank) score += rookOnSeventhBonus;
    return score + scoreClosingIn(square);
}

Score PieceScorer::scoreQueen(Square square) const {
    return (kingDistance(square, enemy_.king()) < 3 ? queenNearKingBonus : 0) + scoreClosingIn(square);
}

/// Once the opening is over, heavy pieces are drawn to the enemy king.
Score PieceScorer::scoreClosingIn(Square square) const {
    // The distance from corner to corner, 7 files and 7 ranks, so the result does not go below
    // zero. A rook 3 files and 4 ranks from the king earns 7.
    constexpr int greatestDistance = 14;
    return weights_.gameStage > 2 ? greatestDistance - taxicabDistance(square, enemy_.king()) : 0;
}

/// Follows each ray through its first piece, unless that is a pawn or a king, to see what stands behind.
PieceScorer::SliderScan PieceScorer::scanSliderRays(Square square) {
    const Piece slider = board_.pieceOn(square);
    const Rays& rays = raysOf(slider, side_, square);
    SliderScan scan;
    // The first piece met on the present ray, or noSquare while the way is clear.
    Square lookedThrough = noSquare;
    // nextSquare goes outwards and nextRay skips to the start of another ray; the walk ends when
    // either leads back to the slider's square.
    for (Square at = rays.nextSquare[square]; at != square;) {
        scan.score += tables_.enemyKingZoneBonus[at];
        const Piece piece = board_.pieceOn(at);
        // On the last square of a ray both tables name the same successor.
        bool endsRay = rays.nextSquare[at] == rays.nextRay[at];
        if (piece == Piece::None) {
            // Free squares behind the first piece count too. A rook on a1 with a knight on a4 and
            // a queen on a8 has 5 on that file, and the pair is judged at a8.
            ++scan.mobility;
        } else if (lookedThrough == noSquare) {
            lookedThrough = at;
            endsRay |= piece == Piece::Pawn || piece == Piece::King;
        } else {
            scan.score += scoreLineUp(slider, lookedThrough, at);
            endsRay = true;
        }
        // Without this reset a piece on one ray would be paired with a piece on the next.
        if (endsRay) lookedThrough = noSquare;
        at = endsRay ? rays.nextRay[at] : rays.nextSquare[at];
    }
    return scan;
}

/// Two pieces in a slider's line make a pin or a discovered attack, if the one behind is worth taking.
Score PieceScorer::scoreLineUp(Piece slider, Square front, Square behind) {
    if (board_.sideOn(behind) == side_) return 0;
    // Knight, bishop and the rest compare by their order in Piece. A guarded pawn behind is no
    // prize for a bishop; a rook behind is, guarded or not.
    if (board_.pieceOn(behind) <= slider && opponentAttackMap_[behind] > 0) return 0;
    if (board_.sideOn(front) == side_) return discoveredAttackBonus;
    // The pinned piece counts as loose when it is unguarded, or attacked by something cheaper than
    // itself or by an equal with support. This comes on top of what scoreThreats counts for the
    // same piece.
    if (opponentAttackMap_[front] == 0 || ownAttackMap_[front] > attackBitsOfPiece[board_.pieceOn(front)] + 1) {
        ++hangingPieceCount_[opponent_];
    }
    return pinBonus;
}

Score PieceScorer::scoreKing(Square square) const {
    Score score = tables_.kingSquareScores[square];
    // Enemy threats are ignored while the game is at its first stage and the enemy is still
    // undeveloped.
    if (weights_.kingSafetyWeight > 0 && (enemyHasDeveloped_ || weights_.gameStage > 0)) {
        score += scoreLinesToKing(square) + scoreKingSurroundings(square);
    }
    if (board_.hasCastled(side_)) {
        score += weights_.castledKingBonus;
    } else if (board_.hasSeenMove(kingStartSquare[side_])) {
        // A king that has neither castled nor lost its start square gets neither term.
        score += weights_.uncastledKingMovedPenalty;
    }
    score += scoreKingFile(fileOf(square));
    // A king on g1 is judged by the g-file and the h-file, one on c1 by the c-file and the a-file.
    if (const auto file = secondKingFile[fileOf(square)]) score += scoreKingFile(*file);
    return score;
}

Score PieceScorer::scoreKingFile(int file) const {
    return (own_.hasPawnOnFile(file) ? 0 : weights_.kingFileNoOwnPawnPenalty) +
           (enemy_.hasPawnOnFile(file) ? 0 : weights_.kingFileNoEnemyPawnPenalty);
}

/// Counts the squares from which the enemy could give check next move.
Score PieceScorer::scoreLinesToKing(Square square) const {
    // Looks outwards from the king as if it were each attacker in turn, which works because
    // bishops, rooks and knights move alike in both directions.
    const bool enemyHasQueen = board_.kindCount(opponent_, Piece::Queen) > 0;
    Score score = 0;
    int threats = 0;
    for (const KingLine& line : kingLines) {
        if (board_.kindCount(opponent_, line.piece) == 0 && !(line.suitsQueen && enemyHasQueen)) continue;
        board_.forEachTarget(line.piece, side_, square, [&](Square at) {
            // An enemy piece must be able to reach the square, so squares that the enemy already
            // occupies do not count.
            if (!(opponentAttackMap_[at] & line.attackers) || board_.holds(at, opponent_)) return;
            // A lone attacker on a guarded square costs only the small penalty, since it could be
            // taken there.
            if (ownAttackMap_[at] == 0 || attackerCount(opponentAttackMap_[at]) > 1) {
                ++threats;
            } else {
                score += guardedKingLinePenalty;
            }
        });
    }
    // Three threats at a weight of 8 give -36 * 8 / 16 = -18.
    return score + weights_.kingSafetyWeight * entryFor(kingThreatPenaltyByCount, threats) / 16;
}

Score PieceScorer::scoreKingSurroundings(Square square) const {
    bool hasPawnNearby = false;
    int dominatedSquares = 0;
    int dangers = 0;
    board_.forEachTarget(Piece::King, side_, square, [&](Square at) {
        const AttackWord enemy = opponentAttackMap_[at];
        const AttackWord own = ownAttackMap_[at];
        hasPawnNearby |= board_.pieceOn(at) == Piece::Pawn;
        if (enemy <= own) return;
        ++dominatedSquares;
        // Beyond the queen's own bit and a count of one there must be another attacker, and
        // nothing cheaper than a queen, nor a queen, may guard the square. The king could then not
        // take the queen that lands there.
        const bool backedQueenCanLand = (enemy & queenAttackBit) && enemy > queenAttackBit + 1 && own < queenAttackBit;
        if (backedQueenCanLand) dangers += 4;
    });
    if (!hasPawnNearby) ++dangers;
    if (dominatedSquares > 1) ++dangers;
    // No pawn beside the king, two dominated squares and one landing square for the queen make 1 +
    // 1 + 4 = 6 dangers, each costing the weight.
    return -dangers * weights_.kingSafetyWeight;
}

/// A piece hangs when it is undefended, or attacked by something cheaper or by an equal with support.
Score PieceScorer::scoreThreats(Square square) {
    // Knight and bishop are made equal, so that a knight attacking a bishop does not pass for a
    // cheaper attacker.
    const AttackWord attack = withMinorsAlike(opponentAttackMap_[square]);
    if (attack == 0) return 0;
    const Piece piece = board_.pieceOn(square);
    const AttackWord defence = withMinorsAlike(ownAttackMap_[square]);
    const AttackWord equalAttacker = withMinorsAlike(attackBitsOfPiece[piece]);
    if (defence == 0 || attack > equalAttacker + 1) {
        // A trapped piece counts double, enough by itself for the penalty in scorePosition. The
        // king is not tested for flight.
        hangingPieceCount_[side_] += piece != Piece::King && isPieceTrapped(square) ? 2 : 1;
        return hangingPiecePenalty;
    }
    if (piece == Piece::Pawn) return defence < attack ? attackedPiecePenalty : 0;
    // A knight attacked by a rook costs nothing when a pawn guards it, 6 when only a rook does,
    // and 8 when it is unguarded.
    return piece == Piece::King || attack >= equalAttacker || !hasPawnAttack(defence) ? attackedPiecePenalty : 0;
}

bool PieceScorer::isPieceTrapped(Square square) const {
    const Piece piece = board_.pieceOn(square);
    if (piece == Piece::Pawn) return isPawnTrapped(square);
    bool canFlee = false;
    board_.forEachTarget(piece, side_, square, [&](Square to) {
        // An attacked square still serves if the piece captures its equal or better there. An
        // empty one does not, as Piece::None ranks below every piece.
        canFlee |= !board_.holds(to, side_) && (opponentAttackMap_[to] == 0 || piece <= board_.pieceOn(to));
    });
    return !canFlee;
}

// One push to a square where the guard at least matches the attack is enough to escape, and so is
// any capture.
bool PieceScorer::isPawnTrapped(Square square) const {
    const auto& pushes = raysOf(Piece::Pawn, side_, square).nextSquare;
    for (Square to = pushes[square]; to != square && board_.isEmpty(to); to = pushes[to]) {
        if (ownAttackMap_[to] >= opponentAttackMap_[to]) return false;
        // The pawn would be taken there, or en passant if it ran past with a double step.
        if (hasPawnAttack(opponentAttackMap_[to])) break;
    }
    bool canCapture = false;
    board_.forEachTarget(Piece::Pawn, side_, square, [&](Square to) { canCapture |= board_.holds(to, opponent_); });
    return !canCapture;
}

} // namespace bm::chess
