/*
 * Scores every square for the pawns, knights, bishops and king of each side, so that the search
 * can look these values up. preparePositionTables builds one SquareAppraiser, which takes the
 * attack maps and stage weights from the board once, and then has it fill both sides' tables. The
 * scores depend on where kings, pawns and other pieces stand at that moment, so the tables
 * describe the position they were filled from and need filling again as the game moves on.
 */
#include "view/minigame/chess/engine/square_tables.hpp"

#include "view/minigame/chess/engine/attack_map.hpp"
#include "view/minigame/chess/engine/stage_weights.hpp"

namespace bm::chess {
namespace {

constexpr QuarterBoard knightBaseTable = {{0, 4, 8, 10}, {4, 8, 16, 20}, {8, 16, 24, 28}, {10, 20, 28, 32}};
constexpr QuarterBoard bishopBaseTable = {{14, 14, 14, 14}, {14, 22, 18, 18}, {14, 18, 22, 22}, {14, 18, 22, 22}};
// kingScore blends this table with the next one: here the entries fall from 0 to -24, there they
// rise from 0 to 36.
constexpr QuarterBoard kingOpeningTable = {
    {0, 0, -4, -10}, {-4, -4, -8, -12}, {-12, -16, -20, -20}, {-16, -20, -24, -24}};
constexpr QuarterBoard kingEndgameTable = {{0, 6, 12, 18}, {6, 12, 18, 24}, {12, 18, 24, 30}, {18, 24, 30, 36}};
/// The side's own ranks 1 to 8 by files a to d.
constexpr int pawnBaseTable[8][4] = {{0, 0, 0, 0},    {4, 4, 4, 0},     {6, 8, 2, 10},    {6, 8, 12, 16},
                                     {8, 12, 16, 24}, {12, 16, 24, 32}, {12, 16, 24, 32}, {0, 0, 0, 0}};

// Pawn table entries are multiplied by this and divided by 10, so 10 keeps them whole and 7 leaves
// 70 percent.
constexpr double pawnAdvanceFactor = 10;
constexpr double isolatedPawnAdvanceFactor = 7;
constexpr double pawnStormStageLimit = 5;
constexpr Score bishopPairBonus = 8;
constexpr Score knightPairBonus = 5;
constexpr int passedPawnPull = 5;

bool isQueenWing(Square square) {
    // Files d and e belong to neither wing, so a king on one of them is never opposite anything.
    return fileOf(square) <= FileC;
}
bool isKingWing(Square square) {
    return fileOf(square) >= FileF;
}
bool onOppositeWings(Square first, Square second) {
    return (isQueenWing(first) && isKingWing(second)) || (isKingWing(first) && isQueenWing(second));
}

bool minorPiecesHaveLeftHome(const Board& board, Side side) {
    const auto onHomeRank = [&](File file) { return board.pieceOn(squareAt(rankOf(kingStartSquare[side]), file)); };
    return onHomeRank(FileB) != Piece::Knight && onHomeRank(FileG) != Piece::Knight &&
           onHomeRank(FileC) != Piece::Bishop && onHomeRank(FileF) != Piece::Bishop;
}

class SquareAppraiser {
public:
    explicit SquareAppraiser(const Board& board)
        : board_(board), attackMaps_(buildAttackMaps(board)), weights_(board) {}

    void fill(Side side, SquareTables& tables) const {
        for (Square square = 0; square < squareCount; ++square) {
            tables.pawnSquareScores[square] = pawnScore(side, square);
            tables.knightSquareScores[square] = knightScore(side, square);
            tables.bishopSquareScores[square] = bishopScore(side, square);
            tables.kingSquareScores[square] = kingScore(square);
            // The distance must be exactly 1, so the king's own square earns no bonus.
            const bool isNextToKing = kingDistance(square, kingOf(opponentOf(side))) == 1;
            tables.enemyKingZoneBonus[square] = isNextToKing ? weights_.kingZoneAttackWeight : 0;
        }
    }

private:
    Square kingOf(Side side) const { return board_.army(side).king(); }

    /// No enemy pawn guards the square or any beyond it on its file.
    bool isOutpost(Side side, Square square) const {
        // The walk starts on the square itself and runs to the far edge; a square off the board
        // counts as an outpost.
        for (; isOnBoard(square); square += forwardStep(side)) {
            if (hasPawnAttack(attackMaps_[opponentOf(side)][square])) return false;
        }
        return true;
    }

    bool isPassed(Side side, Square pawn) const {
        for (Square ahead = pawn + forwardStep(side); isOnBoard(ahead); ahead += forwardStep(side)) {
            // A pawn of either side ahead on the file is in the way.
            if (board_.pieceOn(ahead) == Piece::Pawn) return false;
        }
        // The check starts one square ahead, so an enemy pawn that attacks this one only where it
        // stands does not count.
        return isOutpost(side, pawn + forwardStep(side));
    }

    Score kingCover(Side side, Square square) const {
        // Once a move has touched the king's start square, the full bonus goes to pawns on the
        // wings within two squares of the king. Until then, half of it goes to pawns on files a,
        // b, g and h that are still on their side's first three ranks.
        if (board_.hasSeenMove(kingStartSquare[side])) {
            const bool shieldsKing =
                (isQueenWing(square) || isKingWing(square)) && kingDistance(square, kingOf(side)) < 3;
            return shieldsKing ? weights_.kingCoverPawnBonus : 0;
        }
        const bool couldShieldKing = rankFor(side, square) < 3 && (fileOf(square) <= FileB || fileOf(square) >= FileG);
        return couldShieldKing ? weights_.kingCoverPawnBonus / 2 : 0;
    }

    Score pawnScore(Side side, Square square) const {
        const int rank = rankFor(side, square);
        const int file = fileOf(square);
        const double factor = board_.army(side).hasPawnBeside(file) ? pawnAdvanceFactor : isolatedPawnAdvanceFactor;
        // Files e to h mirror d to a. A pawn on e5 for White reads 24; with no friendly pawn
        // beside its file that becomes 7 * 24 / 10 = 16.8 before the stage bonus.
        Score score = factor * pawnBaseTable[rank][std::min(file, FileH - file)] / 10 + weights_.pawnStageBonus;
        score += kingCover(side, square);

        const bool isPawnStorm =
            weights_.gameStage < pawnStormStageLimit && onOppositeWings(kingOf(Side::White), kingOf(Side::Black));
        // This is a penalty that shrinks with each step, from -18 on the side's second rank to -3
        // on its seventh, and so drives pawns forward against the enemy king's wing.
        if (isPawnStorm && onOppositeWings(kingOf(side), square)) score += 3 * (rank - lastRank);
        return score;
    }

    Score knightScore(Side side, Square square) const {
        Score score = mirroredEntry(knightBaseTable, square);
        // Each king, friend or foe, gives 4 points when next to the square and takes 2 off at
        // distance 7.
        for (Side kingSide : bothSides) score += 5 - kingDistance(square, kingOf(kingSide));
        for (Square enemy : board_.army(opponentOf(side)).squares()) {
            if (kingDistance(square, enemy) < 3) score += weights_.knightNearEnemyBonus;
        }
        if (isOutpost(side, square)) score += weights_.knightOutpostBonus;
        if (board_.kindCount(side, Piece::Knight) == 2) score += knightPairBonus;
        return score;
    }

    Score bishopScore(Side side, Square square) const {
        Score score = mirroredEntry(bishopBaseTable, square) + weights_.bishopStageBonus;
        if (isOutpost(side, square)) score += weights_.bishopOutpostBonus;
        if (board_.kindCount(side, Piece::Bishop) == 2) score += bishopPairBonus;
        return score;
    }

    /// The king hides in the opening; late in the game it makes for the centre and the pawns.
    Score kingScore(Square square) const {
        const double stage = weights_.gameStage;
        // At stage 0 only the opening table counts and at finalStage only the endgame one;
        // halfway, entries of -24 and 36 give 6.
        const Score blend = (mirroredEntry(kingOpeningTable, square) * (finalStage - stage) +
                             mirroredEntry(kingEndgameTable, square) * stage) /
                            finalStage;
        return blend - distanceToPawns(square) * weights_.lateGameStage / finalStage;
    }

    int distanceToPawns(Square square) const {
        int sum = 0;
        for (Side side : bothSides) {
            for (Square pawn : board_.army(side).squares()) {
                if (board_.pieceOn(pawn) != Piece::Pawn) continue;
                // Pawns of both sides count, to be escorted or stopped. At distance 3 a passed
                // pawn adds 15 and any other 3, and kingScore subtracts the weighted sum.
                sum += (isPassed(side, pawn) ? passedPawnPull : 1) * taxicabDistance(square, frontSquareOf(side, pawn));
            }
        }
        return sum;
    }

    const Board& board_;
    PerSide<AttackMap> attackMaps_;
    StageWeights weights_;
};

} // namespace

void preparePositionTables(const Board& board, PositionTables& tables) {
    const SquareAppraiser appraiser(board);
    for (Side side : bothSides) {
        // Once set, the flag stays set, even if a knight or bishop later returns home.
        tables[side].hasDeveloped |= minorPiecesHaveLeftHome(board, side);
        appraiser.fill(side, tables[side]);
    }
}

} // namespace bm::chess
