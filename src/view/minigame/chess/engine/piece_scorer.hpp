/// What each of one side's pieces is worth where it stands, beyond its material.
#pragma once

#include "view/minigame/chess/engine/attack_map.hpp"
#include "view/minigame/chess/engine/square_tables.hpp"
#include "view/minigame/chess/engine/stage_weights.hpp"

namespace bm::chess {

// Lives for one side's turn in scorePosition and keeps references to all it is given except the
// side, so the board, tables, maps, weights and count must outlive it. Call scorePiece once for
// each piece: a second call would count its hanging pieces again.
class PieceScorer {
public:
    /// Scoring adds to `hangingPieceCount`: the side's own loose pieces, and the enemy's that it pins.
    PieceScorer(const Board& board, Side side, const PositionTables& tables, const PerSide<AttackMap>& attackMaps,
                const StageWeights& weights, PerSide<int>& hangingPieceCount);

    Score scorePiece(Square square);

private:
    struct SliderScan {
        Score score = 0;
        // Empty squares seen, those behind the first piece included.
        int mobility = 0;
    };

    // The methods that are not const can raise hangingPieceCount_, directly or through a method
    // they call.
    Score scoreByKind(Square square);
    Score scorePawn(Square square) const;
    Score scoreBackwardPawn(Square square) const;
    Score scorePassedPawn(Square square) const;
    Score scoreBishop(Square square);
    Score scoreRook(Square square);
    Score scoreQueen(Square square) const;
    Score scoreClosingIn(Square square) const;
    SliderScan scanSliderRays(Square square);
    Score scoreLineUp(Piece slider, Square front, Square behind);
    Score scoreKing(Square square) const;
    Score scoreKingFile(int file) const;
    Score scoreLinesToKing(Square square) const;
    Score scoreKingSurroundings(Square square) const;
    Score scoreThreats(Square square);
    bool isPieceTrapped(Square square) const;
    bool isPawnTrapped(Square square) const;

    const Board& board_;
    Side side_;
    // Must stay declared before enemy_, enemyHasDeveloped_ and opponentAttackMap_, which are
    // initialised with it.
    Side opponent_;
    const Army& own_;
    const Army& enemy_;
    const SquareTables& tables_;
    bool enemyHasDeveloped_;
    const AttackMap& ownAttackMap_;
    const AttackMap& opponentAttackMap_;
    const StageWeights& weights_;
    // Belongs to the caller and is shared by both sides' scorers.
    PerSide<int>& hangingPieceCount_;
};

} // namespace bm::chess
