/// The position and the moves that led to it, kept up to date as moves are played and taken back.
#pragma once

#include "view/minigame/chess/engine/move.hpp"
#include "view/minigame/chess/engine/rays.hpp"

#include <array>
#include <span>
#include <string_view>
#include <vector>

namespace bm::chess {

/// Ranks from the eighth down, parted by '/'; a digit is a run of empty squares.
constexpr std::string_view startPosition = "rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR";

/// One side's pieces and the sums over them.
struct Army {
    std::array<Square, 16> pieceSquares{}; ///< The king first.
    int nonKingPieceCount = 0;
    std::array<int, 8> pawnsPerFile{};
    int totalMaterial = 0; ///< The king included.
    int pawnMaterial = 0;

    Square king() const { return pieceSquares[0]; }
    std::span<const Square> squares() const { return std::span(pieceSquares).first(nonKingPieceCount + 1); }
    /// Visits the squares from the last piece down to the king.
    void forEachSquareKingLast(auto visit) const {
        for (int i = nonKingPieceCount; i >= 0; --i) visit(pieceSquares[i]);
    }
    int nonPawnMaterial() const { return totalMaterial - pawnMaterial - kingValue; }
    bool isBareKing() const { return nonKingPieceCount == 0; }
    bool hasPawnOnFile(int file) const { return file >= FileA && file <= FileH && pawnsPerFile[file] > 0; }
    bool hasPawnBeside(int file) const { return hasPawnOnFile(file - 1) || hasPawnOnFile(file + 1); }
};

/// One played half-move, with all that is needed to take it back.
struct HistoryEntry {
    Move move;
    Piece captured = Piece::None; ///< What stood on the destination: nothing, for en passant.
    Square previousEnPassantSquare = noSquare;
    int previousFiftyMoveMark = 0;
    Score previousFromScore = 0;
    Score previousToScore = 0;
};

class Board {
public:
    /// Throws std::invalid_argument unless the diagram fills the board and gives each side one king and at most 16
    /// pieces. Kings and rooks on their start squares may castle.
    explicit Board(std::string_view diagram = startPosition, Side sideToMove = Side::White);

    Piece pieceOn(Square square) const { return pieceOnSquare_[square]; }
    /// Of an occupied square only.
    Side sideOn(Square square) const { return colourOnSquare_[square]; }
    bool isEmpty(Square square) const { return pieceOn(square) == Piece::None; }
    bool holds(Square square, Side side) const { return !isEmpty(square) && sideOn(square) == side; }
    bool holds(Square square, Side side, Piece piece) const {
        return pieceOn(square) == piece && sideOn(square) == side;
    }
    const Army& army(Side side) const { return armies_[side]; }
    int listIndexOf(Square square) const { return listIndexOfSquare_[square]; }
    /// The side's material less its opponent's.
    int materialLead(Side side) const { return army(side).totalMaterial - army(opponentOf(side)).totalMaterial; }

    Side sideToMove() const { return sideToMove_; }
    /// The square that a pawn has just skipped, or `noSquare`.
    Square enPassantSquare() const { return enPassantSquare_; }
    bool hasCastled(Side side) const { return hasCastled_[side]; }
    /// Whether a piece has ever left the square or been taken on it.
    bool hasSeenMove(Square square) const { return movedCountOfSquare_[square] != 0; }

    const std::vector<HistoryEntry>& gameHistory() const { return gameHistory_; }
    int halfMovesPlayed() const { return static_cast<int>(gameHistory_.size()); }
    /// The number of White's latest move.
    int fullMoveNumber() const { return (halfMovesPlayed() + 1) / 2; }
    Square lastMoveDestination() const { return gameHistory_.empty() ? noSquare : gameHistory_.back().move.toSquare; }
    /// The number of the game's last half-move that moved a pawn, captured or castled.
    int fiftyMoveMark() const { return fiftyMoveMark_; }

    /// What the last full evaluation thought of the piece on the square; it travels with the piece.
    Score positionalScoreOf(Square square) const { return positionalScoreOfSquare_[square]; }
    void setPositionalScore(Square square, Score score) { positionalScoreOfSquare_[square] = score; }

    /// As of `countKinds`, plus every promotion tried since: the search stays wary of a queen it has seen coming.
    int kindCount(Side side, Piece piece) const { return kindCount_[side][piece]; }
    void countKinds();

    /// Tries a generated move for the side to move, and returns an estimate of what it gains in position.
    Score doMove(const Move& move);
    void undoMove();
    /// Makes a move of the game itself, which also restarts the fifty-move count if it cannot be reversed.
    void playMove(const Move& move);
    void takeBackLastMove();

    /// Whether the king and the rook for castling towards `kingTo` both still stand where they began.
    bool hasCastlingRight(Side side, Square kingTo) const;
    bool mayCastle(Side side, Square kingTo) const;

    bool isSquareAttacked(Square square, Side attacker) const;
    bool isKingAttacked(Side side) const { return isSquareAttacked(army(side).king(), opponentOf(side)); }

    /// Visits what such a piece on `from` would attack: each ray up to and including the first piece in the way.
    template <class Visit>
    void forEachTarget(Piece piece, Side side, Square from, Visit visit) const {
        const Rays& rays = raysOf(piece, side, from);
        const auto& afterEmpty = piece == Piece::Pawn ? rays.nextRay : rays.nextSquare;
        for (Square to = rays.nextRay[from]; to != from; to = isEmpty(to) ? afterEmpty[to] : rays.nextRay[to])
            visit(to);
    }

private:
    void readDiagram(std::string_view diagram);
    void rebuildBoardStats();
    void addPiece(Square square, Side side, Piece piece);
    void removePiece(Square square);
    void movePiece(Square from, Square to);
    void changePiece(Square square, Piece piece);
    void countPiece(Square square, int change);
    void castle(Side side, const Move& move);
    void uncastle(Side side, const Move& move);
    void toggleEnPassantPawn(Side capturedSide, const Move& move);
    Score pawnCaptureGain(const Move& move) const;

    PerSquare<Piece> pieceOnSquare_{};
    PerSquare<Side> colourOnSquare_{};
    PerSquare<int> listIndexOfSquare_{};
    PerSquare<int> movedCountOfSquare_{};
    PerSquare<Score> positionalScoreOfSquare_{};
    PerSide<Army> armies_;
    PerSide<PerPiece<int>> kindCount_;
    PerSide<bool> hasCastled_;
    Side sideToMove_;
    Square enPassantSquare_ = noSquare;
    int fiftyMoveMark_ = 1;
    std::vector<HistoryEntry> gameHistory_;
};

/// The whole board as letters: "PNBRQK" for White, "pnbrqk" for Black, '.' for an empty square.
using BoardLetters = PerSquare<char>;
BoardLetters lettersOf(const Board& board);

} // namespace bm::chess
