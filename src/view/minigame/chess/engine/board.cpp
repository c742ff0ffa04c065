/*
 * Keeps several views of one position in step: the piece and colour on each square, each side's
 * piece list with its sums, and a history to undo from. A square's list index leads back to its
 * slot in the list, so a piece can be moved or removed without searching for it. `doMove` and
 * `undoMove` must pair up in reverse order, since each undo reads the last history entry.
 * `playMove` and `takeBackLastMove` wrap them for moves of the game itself.
 */
#include "view/minigame/chess/engine/board.hpp"

#include <stdexcept>

namespace bm::chess {
namespace {

/// The longest game and the deepest search at its end.
constexpr std::size_t historyCapacity = 530;
constexpr Score pawnStructureGain = 15;

/// The rook's part in castling.
Move rookMoveFor(Side side, Square kingTo) {
    // From e1, castling to g1 takes the rook from h1 (king + 3) to f1, and castling to c1 takes it
    // from a1 (king - 4) to d1.
    const Square king = kingStartSquare[side];
    return kingTo > king ? Move{king + 3, kingTo - 1} : Move{king - 4, kingTo + 1};
}

void requireOfDiagram(bool condition) {
    if (!condition) throw std::invalid_argument("not a chess position");
}

} // namespace

// The order matters: the diagram fills the squares, the piece lists are built from the squares,
// and the kinds are counted from the lists.
Board::Board(std::string_view diagram, Side sideToMove) : sideToMove_(sideToMove) {
    gameHistory_.reserve(historyCapacity);
    readDiagram(diagram);
    rebuildBoardStats();
    countKinds();
}

void Board::readDiagram(std::string_view diagram) {
    int squaresRead = 0;
    PerSide<int> pieceCount;
    PerSide<int> kingCount;
    for (char letter : diagram) {
        if (letter == '/') continue;
        if (letter >= '1' && letter <= '8') {
            squaresRead += letter - '0';
            continue;
        }
        const Side side = letter < 'a' ? Side::White : Side::Black;
        // The search starts at 1 because index 0 stands for no piece. Any letter that is not found
        // is refused.
        const std::size_t code = pieceLetters[side].find(letter, 1);
        requireOfDiagram(code != std::string_view::npos && squaresRead < squareCount);
        // The diagram begins at a8 while square 0 is a1, so the ranks are turned over and the
        // files kept.
        const Square square = squareAt(lastRank - rankOf(squaresRead), fileOf(squaresRead));
        pieceOnSquare_[square] = static_cast<Piece>(code);
        colourOnSquare_[square] = side;
        requireOfDiagram(pieceOn(square) != Piece::Pawn || rankFor(side, square) != lastRank);
        kingCount[side] += pieceOn(square) == Piece::King;
        ++pieceCount[side];
        ++squaresRead;
    }
    requireOfDiagram(squaresRead == squareCount);
    // An army has room for 16 squares, and its first slot must hold exactly one king.
    for (Side side : bothSides) requireOfDiagram(kingCount[side] == 1 && pieceCount[side] <= 16);
}

void Board::rebuildBoardStats() {
    armies_ = {};
    for (Square square = 0; square < squareCount; ++square) {
        if (!isEmpty(square)) addPiece(square, sideOn(square), pieceOn(square));
    }
}

void Board::countKinds() {
    kindCount_ = {};
    for (Side side : bothSides) {
        for (Square square : army(side).squares()) ++kindCount_[side][pieceOn(square)];
    }
}

// Reads the piece from the board, so it has to run while the piece stands there: after placing it,
// but before clearing the square.
void Board::countPiece(Square square, int change) {
    Army& army = armies_[sideOn(square)];
    army.totalMaterial += change * pieceValues[pieceOn(square)];
    if (pieceOn(square) != Piece::Pawn) return;
    army.pawnMaterial += change * pawnValue;
    army.pawnsPerFile[fileOf(square)] += change;
}

void Board::addPiece(Square square, Side side, Piece piece) {
    Army& army = armies_[side];
    const int index = piece == Piece::King ? 0 : ++army.nonKingPieceCount;
    army.pieceSquares[index] = square;
    listIndexOfSquare_[square] = index;
    pieceOnSquare_[square] = piece;
    colourOnSquare_[square] = side;
    countPiece(square, +1);
}

// Closes the gap by shifting later pieces down one slot, with their indexes. `addPiece` appends
// instead, so a capture that is undone can leave the list in another order than before.
void Board::removePiece(Square square) {
    countPiece(square, -1);
    Army& army = armies_[sideOn(square)];
    for (int i = listIndexOf(square); i < army.nonKingPieceCount; ++i) {
        army.pieceSquares[i] = army.pieceSquares[i + 1];
        listIndexOfSquare_[army.pieceSquares[i]] = i;
    }
    --army.nonKingPieceCount;
    pieceOnSquare_[square] = Piece::None;
}

// The destination must be empty, or the piece there would stay in its army's list and sums. The
// moved piece keeps its list slot, and only the pawn files need adjusting, as material does not
// change.
void Board::movePiece(Square from, Square to) {
    Army& army = armies_[sideOn(from)];
    if (pieceOn(from) == Piece::Pawn) {
        --army.pawnsPerFile[fileOf(from)];
        ++army.pawnsPerFile[fileOf(to)];
    }
    army.pieceSquares[listIndexOf(from)] = to;
    listIndexOfSquare_[to] = listIndexOf(from);
    colourOnSquare_[to] = sideOn(from);
    pieceOnSquare_[to] = pieceOn(from);
    pieceOnSquare_[from] = Piece::None;
}

void Board::changePiece(Square square, Piece piece) {
    countPiece(square, -1);
    pieceOnSquare_[square] = piece;
    countPiece(square, +1);
}

void Board::castle(Side side, const Move& move) {
    hasCastled_[side] = true;
    for (const Move& part : {move, rookMoveFor(side, move.toSquare)}) {
        movePiece(part.fromSquare, part.toSquare);
        // A count on both start squares is what ends the castling right; `uncastle` takes it off
        // again.
        ++movedCountOfSquare_[part.fromSquare];
    }
}

void Board::uncastle(Side side, const Move& move) {
    hasCastled_[side] = false;
    for (const Move& part : {move, rookMoveFor(side, move.toSquare)}) {
        movePiece(part.toSquare, part.fromSquare);
        --movedCountOfSquare_[part.fromSquare];
    }
}

// Works both ways: it removes the captured pawn if it is there and puts it back if not. The pawn
// stands one step beyond the skipped square, seen from its own side: when White takes on d6, it is
// the pawn on d5. The rebuild also sorts both piece lists by square.
void Board::toggleEnPassantPawn(Side capturedSide, const Move& move) {
    const Square square = move.toSquare + forwardStep(capturedSide);
    pieceOnSquare_[square] = isEmpty(square) ? Piece::Pawn : Piece::None;
    colourOnSquare_[square] = capturedSide;
    rebuildBoardStats();
}

/// What a pawn's capture, just made, has done to its side's pawn structure.
Score Board::pawnCaptureGain(const Move& move) const {
    const Army& own = army(sideOn(move.toSquare));
    const int fromFile = fileOf(move.fromSquare);
    const int toFile = fileOf(move.toSquare);
    // The counts already include the capture. If e takes d and leaves d 2, e 0, the difference is
    // 2 and the pawns are doubled: -15. With d 1, e 1 a doubled pair was split: +15. With d 1, e 0
    // it is 1, and the c file decides: a pawn there gives 0, none gives -15. Beyond the board's
    // edge there is no pawn, so b takes a falls under the last case.
    const int crowding = own.pawnsPerFile[toFile] - own.pawnsPerFile[fromFile];
    if (crowding > 1) return -pawnStructureGain;
    if (crowding < 1) return pawnStructureGain;
    return own.hasPawnOnFile(2 * toFile - fromFile) ? 0 : -pawnStructureGain;
}

Score Board::doMove(const Move& move) {
    const Side side = sideToMove_;
    const Square from = move.fromSquare;
    const Square to = move.toSquare;
    // Recorded before anything changes, since the lines below overwrite the captured piece, the en
    // passant square and the scores.
    const HistoryEntry& entry = gameHistory_.emplace_back(HistoryEntry{
        move, pieceOn(to), enPassantSquare_, fiftyMoveMark_, positionalScoreOf(from), positionalScoreOf(to)});
    sideToMove_ = opponentOf(side);
    enPassantSquare_ = noSquare;
    if (move.isCastling) {
        castle(side, move);
        return 0;
    }

    const bool isPawnMove = pieceOn(from) == Piece::Pawn;
    const bool takesOnDestination = entry.captured != Piece::None;
    if (takesOnDestination) removePiece(to);
    movePiece(from, to);
    positionalScoreOfSquare_[to] = entry.previousFromScore;
    ++movedCountOfSquare_[from];

    Score gain = 0;
    if (takesOnDestination) {
        gain = (isPawnMove ? pawnCaptureGain(move) : 0) + entry.previousToScore;
        // A rook captured on its start square thereby loses its castling right, even if another
        // rook gets there later.
        ++movedCountOfSquare_[to];
    }
    // After e2-e4 this is e3, whether or not an enemy pawn could take there.
    if (isPawnMove && to == from + 2 * forwardStep(side)) enPassantSquare_ = from + forwardStep(side);
    if (move.promotion != Piece::None) {
        changePiece(to, move.promotion);
        ++kindCount_[side][move.promotion];
        // The pawn is gone, and the positional score it carried goes with it.
        gain -= entry.previousFromScore;
    }
    if (move.isEnPassant) toggleEnPassantPawn(opponentOf(side), move);
    return gain;
}

void Board::undoMove() {
    // A copy, because `pop_back` destroys the entry while `move` is still needed. The history must
    // not be empty.
    const HistoryEntry entry = gameHistory_.back();
    const Move& move = entry.move;
    const Side side = opponentOf(sideToMove_);
    gameHistory_.pop_back();
    sideToMove_ = side;
    enPassantSquare_ = entry.previousEnPassantSquare;
    fiftyMoveMark_ = entry.previousFiftyMoveMark;
    if (move.isCastling) {
        uncastle(side, move);
        return;
    }

    if (move.promotion != Piece::None) changePiece(move.toSquare, Piece::Pawn);
    movePiece(move.toSquare, move.fromSquare);
    positionalScoreOfSquare_[move.fromSquare] = entry.previousFromScore;
    positionalScoreOfSquare_[move.toSquare] = entry.previousToScore;
    --movedCountOfSquare_[move.fromSquare];
    if (entry.captured != Piece::None) {
        // Only now is the destination free again; the capturing piece had to leave it first.
        addPiece(move.toSquare, opponentOf(side), entry.captured);
        --movedCountOfSquare_[move.toSquare];
    }
    if (move.isEnPassant) toggleEnPassantPawn(opponentOf(side), move);
}

void Board::playMove(const Move& move) {
    // Has to be asked before the move, while the piece still stands on its start square.
    const bool isIrreversible = pieceOn(move.fromSquare) == Piece::Pawn || move.isCapture || move.isCastling;
    doMove(move);
    if (isIrreversible) fiftyMoveMark_ = halfMovesPlayed();
}

void Board::takeBackLastMove() {
    undoMove();
    // Puts the piece lists back in square order, which undoing a capture may have disturbed.
    rebuildBoardStats();
}

bool Board::hasCastlingRight(Side side, Square kingTo) const {
    const Square king = kingStartSquare[side];
    const Square rook = rookMoveFor(side, kingTo).fromSquare;
    return holds(king, side, Piece::King) && holds(rook, side, Piece::Rook) && !hasSeenMove(king) && !hasSeenMove(rook);
}

bool Board::mayCastle(Side side, Square kingTo) const {
    if (!hasCastlingRight(side, kingTo)) return false;
    const Square rookTo = rookMoveFor(side, kingTo).toSquare;
    // The last test matters only on the queen's side, where it is b1 or b8: the rook crosses that
    // square, so it must be empty, but it may be attacked. On the king's side it repeats the
    // rook's square.
    if (!isEmpty(kingTo) || !isEmpty(rookTo) || !isEmpty(kingTo - 1)) return false;
    const Side enemy = opponentOf(side);
    return !isKingAttacked(side) && !isSquareAttacked(kingTo, enemy) && !isSquareAttacked(rookTo, enemy);
}

bool Board::isSquareAttacked(Square square, Side attacker) const {
    // Attack is mutual: look out from the square as each kind of piece would, for an attacker of that kind.
    const auto sees = [&](Piece kind, Piece alike) {
        bool found = false;
        // Pawns attack one way only, so the look goes out as the other side's pawn: a white pawn
        // on d4 attacks e5 just because a black pawn on e5 would attack d4.
        forEachTarget(kind, opponentOf(attacker), square,
                      [&](Square target) { found |= holds(target, attacker, kind) || holds(target, attacker, alike); });
        return found;
    };
    return kingDistance(square, army(attacker).king()) == 1 || sees(Piece::Pawn, Piece::Pawn) ||
           sees(Piece::Bishop, Piece::Queen) || sees(Piece::Rook, Piece::Queen) || sees(Piece::Knight, Piece::Knight);
}

BoardLetters lettersOf(const Board& board) {
    BoardLetters letters;
    for (Square square = 0; square < squareCount; ++square) {
        letters[square] = letterOf(board.pieceOn(square), board.sideOn(square));
    }
    return letters;
}

} // namespace bm::chess
