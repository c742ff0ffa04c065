/*
 * Computes at compile time, for each piece code and square, the two chains that a walk over
 * reachable squares follows. pieceRays links the rays of one set of steps: nextSquare runs along a
 * ray and then into the following one, while nextRay jumps straight to the following one. pawnRays
 * joins two such results, pushes in one chain and captures in the other, and buildRayTables fills
 * the table that raysOf reads.
 */
#include "view/minigame/chess/engine/rays.hpp"

#include <span>

namespace bm::chess {
namespace {

struct Step {
    int files;
    int ranks;
};

// The order of the steps is the order in which moves are generated, and so settles ties between equal moves.
constexpr Step knightSteps[] = {{-2, 1}, {2, -1}, {2, 1}, {-2, -1}, {-1, 2}, {1, -2}, {1, 2}, {-1, -2}};
constexpr Step royalSteps[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {-1, 1}, {1, 1}, {1, -1}, {-1, -1}};
// Rook and bishop steps are views of the royal steps, so the four straight ones must stay in front
// and the four diagonal ones behind.
constexpr auto rookSteps = std::span(royalSteps).first(4);
constexpr auto bishopSteps = std::span(royalSteps).last(4);
constexpr int wholeBoard = 7;

constexpr Square stepFrom(Square square, Step step) {
    const int file = fileOf(square) + step.files;
    const int rank = rankOf(square) + step.ranks;
    return file < FileA || file > FileH || rank < 0 || rank > lastRank ? noSquare : squareAt(rank, file);
}

constexpr Rays pieceRays(Square from, std::span<const Step> steps, int stepLimit) {
    const auto home = static_cast<std::uint8_t>(from);
    Rays rays;
    // Squares off the piece's rays keep pointing home, so with no steps at all a walk ends at
    // once.
    rays.nextSquare.fill(home);
    rays.nextRay.fill(home);

    // Last ray first, so that each ray knows where the one after it begins.
    std::uint8_t followingRay = home;
    for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
        const Square first = stepFrom(from, *step);
        if (first == noSquare) continue;
        // A rook on a1 gets the ray a2 to a8 first, with a8 leading home; then b1 to h1, where h1
        // and every nextRay entry lead to a2.
        for (Square square = first, length = 1; square != noSquare; ++length) {
            const Square next = length < stepLimit ? stepFrom(square, *step) : noSquare;
            rays.nextSquare[square] = next == noSquare ? followingRay : static_cast<std::uint8_t>(next);
            rays.nextRay[square] = followingRay;
            square = next;
        }
        followingRay = static_cast<std::uint8_t>(first);
    }
    // Home leads to the first ray, or to itself if every step leaves the board.
    rays.nextSquare[from] = rays.nextRay[from] = followingRay;
    return rays;
}

constexpr Rays pawnRays(Square from, Side side) {
    const int forward = side == Side::White ? 1 : -1;
    const Step push[] = {{0, forward}};
    const Step captures[] = {{-forward, forward}, {forward, forward}};
    // Each capture is a ray of one square, so nextRay alone leads from home to one capture, then
    // the other, then home again.
    return {.nextSquare = pieceRays(from, push, rankFor(side, from) == pawnStartRank ? 2 : 1).nextSquare,
            .nextRay = pieceRays(from, captures, 1).nextRay};
}

constexpr RayTables buildRayTables() {
    RayTables tables{};
    for (Square from = 0; from < squareCount; ++from) {
        tables[codeOf(Piece::None)][from] = pieceRays(from, {}, 0);
        tables[codeOf(Piece::Pawn)][from] = pawnRays(from, Side::White);
        tables[codeOf(Piece::Knight)][from] = pieceRays(from, knightSteps, 1);
        tables[codeOf(Piece::Bishop)][from] = pieceRays(from, bishopSteps, wholeBoard);
        tables[codeOf(Piece::Rook)][from] = pieceRays(from, rookSteps, wholeBoard);
        tables[codeOf(Piece::Queen)][from] = pieceRays(from, royalSteps, wholeBoard);
        tables[codeOf(Piece::King)][from] = pieceRays(from, royalSteps, 1);
        tables[blackPawnRayType][from] = pawnRays(from, Side::Black);
    }
    return tables;
}

} // namespace

constinit const RayTables rayTables = buildRayTables();

} // namespace bm::chess
