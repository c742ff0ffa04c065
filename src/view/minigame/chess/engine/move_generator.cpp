/*
 * Lists moves in two ways: in full with ordering guesses, or only captures and queen promotions
 * with an estimate of their gain. In the full list every move passes through addTreeMove, which
 * gathers the bonuses and shifts the sum by unsearchedScoreOffset. The capture list carries no
 * such shift. MoveHistory feeds the guesses with what earlier searching found good.
 */
#include "view/minigame/chess/engine/move_generator.hpp"

namespace bm::chess {
namespace {

constexpr int historyScoreLimit = 150;
// Runs parallel to OrderingHints::moves, so both must keep the same length and order.
constexpr int hintBonuses[] = {2000, 60, 50, 40, 30};
constexpr int recaptureBonus = 500;
constexpr int pawnThreatBonus = 600;

struct Promotion {
    Piece piece;
    int bonus;
};
// The knight comes second because it reaches squares that a queen cannot, while rook and bishop
// moves are all queen moves too.
constexpr Promotion promotions[] = {
    {Piece::Queen, 800}, {Piece::Knight, 600}, {Piece::Rook, 550}, {Piece::Bishop, 500}};

class MoveLister {
public:
    MoveLister(const Board& board, const OrderingHints& hints, std::vector<TreeMove>& list)
        : board_(board), hints_(hints), list_(list), side_(board.sideToMove()) {}

    void generatePieceMoves(Square from) {
        if (board_.pieceOn(from) == Piece::Pawn) return generatePawnMoves(from);
        board_.forEachTarget(board_.pieceOn(from), side_, from, [&](Square to) {
            // The targets include squares held by the mover's own pieces, which are dropped here.
            if (!board_.holds(to, side_)) addTreeMove({from, to, Piece::None, !board_.isEmpty(to)});
        });
    }

    void generateCastling() {
        const Square king = kingStartSquare[side_];
        for (Square to : {king + 2, king - 2}) {
            if (board_.mayCastle(side_, to)) addTreeMove({.fromSquare = king, .toSquare = to, .isCastling = true});
        }
    }

private:
    void generatePawnMoves(Square from) {
        const auto& pushes = raysOf(Piece::Pawn, side_, from).nextSquare;
        // The table leads back to `from` after the last push. A blocked first square ends the
        // loop, so no pawn jumps over a piece.
        for (Square to = pushes[from]; to != from && board_.isEmpty(to); to = pushes[to]) addPawnMove({from, to});
        board_.forEachTarget(Piece::Pawn, side_, from, [&](Square to) {
            // The en passant square is empty, so the test for an enemy piece would reject it.
            const bool isEnPassant = to == board_.enPassantSquare();
            if (!isEnPassant && !board_.holds(to, opponentOf(side_))) return;
            addPawnMove({.fromSquare = from, .toSquare = to, .isCapture = true, .isEnPassant = isEnPassant});
        });
    }

    void addPawnMove(Move move) {
        const int rank = rankFor(side_, move.toSquare);
        // A black pawn reaching a2 has rank 6 from its own side and is a threat; on a1 it has rank
        // 7 and becomes four moves.
        if (rank != lastRank) {
            move.isPawnThreat = rank == seventhRank;
            return addTreeMove(move, move.isPawnThreat ? pawnThreatBonus : 0);
        }
        for (const Promotion& promotion : promotions) {
            move.promotion = promotion.piece;
            addTreeMove(move, promotion.bonus);
        }
    }

    void addTreeMove(const Move& move, int bonus = 0) {
        // A packed move leaves out the promotion, so a hint lifts all four promotions alike and
        // their own bonuses still order them.
        const auto hint = std::ranges::find(hints_.moves, move.packed());
        if (hint != hints_.moves.end()) bonus += hintBonuses[hint - hints_.moves.begin()];
        if (hints_.history) bonus += hints_.history->scoreOf(side_, move);
        if (!board_.isEmpty(move.toSquare)) {
            if (move.toSquare == hints_.recaptureSquare) bonus += recaptureBonus;
            // Dear victims come first, then cheap attackers: pawn takes queen gives 1050 - 1 =
            // 1049, queen takes queen 1045. With no other bonus the former is listed at -18951.
            bonus += pieceValues[board_.pieceOn(move.toSquare)] - codeOf(board_.pieceOn(move.fromSquare));
        }
        list_.push_back({move, bonus + unsearchedScoreOffset});
    }

    const Board& board_;
    const OrderingHints& hints_;
    std::vector<TreeMove>& list_;
    Side side_;
};

} // namespace

void MoveHistory::reward(Side side, const Move& move, int depth) {
    std::uint8_t& score = scores_[side][move.fromSquare][move.toSquare];
    // Scores grow in even steps, so 148 is the highest that still grows. Depths up to 53 keep the
    // sum within the byte: 148 + 106 = 254.
    if (score < historyScoreLimit) score += 2 * depth;
}

void generateMoves(const Board& board, const OrderingHints& hints, std::vector<TreeMove>& list) {
    MoveLister lister(board, hints, list);
    board.army(board.sideToMove()).forEachSquareKingLast([&](Square from) { lister.generatePieceMoves(from); });
    lister.generateCastling();
}

void generateCaptures(const Board& board, std::vector<TreeMove>& list) {
    const Side side = board.sideToMove();
    for (Square from : board.army(side).squares()) {
        const Piece piece = board.pieceOn(from);
        const bool promotes = piece == Piece::Pawn && rankFor(side, from) == seventhRank;
        board.forEachTarget(piece, side, from, [&](Square to) {
            if (!board.holds(to, opponentOf(side))) return;
            const Move capture{from, to, promotes ? Piece::Queen : Piece::None, true};
            // A pawn taking a knight whose positional score is 20 is listed at 350 + 20 - 1 = 369.
            const Score booty = pieceValues[board.pieceOn(to)] + board.positionalScoreOf(to) - codeOf(piece);
            list.push_back({capture, promotes ? queenValue : booty});
        });
        const Square ahead = from + forwardStep(side);
        // `promotes` is tested first: only then is the square ahead sure to be on the board.
        if (promotes && board.isEmpty(ahead)) list.push_back({{from, ahead, Piece::Queen}, queenValue});
    }
}

} // namespace bm::chess
