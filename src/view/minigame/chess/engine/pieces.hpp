/// The vocabulary of chess: squares, sides and pieces.
#pragma once

#include "base/enum_array.hpp"

#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace bm::chess {

/// a1 = 0, b1 = 1, ... h8 = 63. Files and ranks count from 0.
using Square = int;
constexpr Square noSquare = -1;
constexpr int squareCount = 64;

enum class Side : std::uint8_t { White, Black, Count };
constexpr auto bothSides = enumValues<Side>();

/// In order of value: the evaluation compares pieces with < and >.
enum class Piece : std::uint8_t { None, Pawn, Knight, Bishop, Rook, Queen, King, Count };

template <typename Value>
using PerSide = EnumArray<Side, Value>;
template <typename Value>
using PerPiece = EnumArray<Piece, Value>;
template <typename Value>
using PerSquare = std::array<Value, squareCount>;

/// In hundredths of a pawn.
using Score = double;

constexpr int pawnValue = 100;
constexpr int knightValue = 350;
constexpr int bishopValue = 355;
constexpr int rookValue = 550;
constexpr int queenValue = 1050;
constexpr int kingValue = 1200;
constexpr PerPiece<int> pieceValues{{0, pawnValue, knightValue, bishopValue, rookValue, queenValue, kingValue}};

constexpr PerSide<Square> kingStartSquare{{4, 60}};
constexpr PerSide<std::string_view> pieceLetters{{".PNBRQK", ".pnbrqk"}};

enum File : int { FileA, FileB, FileC, FileD, FileE, FileF, FileG, FileH };
constexpr int pawnStartRank = 1;
constexpr int seventhRank = 6;
constexpr int lastRank = 7;

constexpr Side opponentOf(Side side) {
    return side == Side::White ? Side::Black : Side::White;
}
constexpr int codeOf(Piece piece) {
    return static_cast<int>(piece);
}

/// Upper case for White, lower case for Black, '.' for no piece.
constexpr char letterOf(Piece piece, Side side = Side::White) {
    return pieceLetters[side][codeOf(piece)];
}

constexpr int fileOf(Square square) {
    return square & 7;
}
constexpr int rankOf(Square square) {
    return square >> 3;
}
constexpr Square squareAt(int rank, int file) {
    return rank << 3 | file;
}
constexpr bool isOnBoard(Square square) {
    return square >= 0 && square < squareCount;
}

/// The rank counted from the side's own end of the board.
constexpr int rankFor(Side side, Square square) {
    return side == Side::White ? rankOf(square) : lastRank - rankOf(square);
}

/// What one rank forward adds to a square.
constexpr int forwardStep(Side side) {
    return side == Side::White ? 8 : -8;
}

constexpr int gapBetween(int first, int second) {
    return first < second ? second - first : first - second;
}
constexpr int kingDistance(Square from, Square to) {
    return std::max(gapBetween(fileOf(from), fileOf(to)), gapBetween(rankOf(from), rankOf(to)));
}
constexpr int taxicabDistance(Square from, Square to) {
    return gapBetween(fileOf(from), fileOf(to)) + gapBetween(rankOf(from), rankOf(to));
}

inline std::string squareName(Square square) {
    return {static_cast<char>('a' + fileOf(square)), static_cast<char>('1' + rankOf(square))};
}

constexpr std::optional<Square> squareNamed(std::string_view name) {
    if (name.size() != 2 || name[0] < 'a' || name[0] > 'h' || name[1] < '1' || name[1] > '8') return std::nullopt;
    return squareAt(name[1] - '1', name[0] - 'a');
}

} // namespace bm::chess
