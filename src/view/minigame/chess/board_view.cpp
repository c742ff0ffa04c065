/*
 * Draws the squares once and keeps what changes in layers of its own (last move, threats,
 * selection, pieces), so that each can be cleared without touching the others. Taps on the squares
 * go to the caller's callback. `drawPieces` lays out a whole position and `slide` moves single
 * images between two such redraws; they share `pieces_`, which finds the image by its square.
 */
#include "view/minigame/chess/board_view.hpp"

#include "view/ui/kit.hpp"

namespace bm::chess {
namespace {

constexpr Color lightSquare = Color::grey(0.8);
constexpr Color darkSquare = Color::grey(0.4);
/// Blue-greys for the coordinates, each of which shows on its square.
constexpr Color inkOnLight{0.4, 0.47, 0.58};
constexpr Color inkOnDark{0.75, 0.81, 0.9};
constexpr Color selectedBlue{0.2, 0.4, 0.8};
constexpr Color captureRed{0.8, 0, 0};
constexpr Color threatOrange{0.8, 0.4, 0};
constexpr Color checkRed{0.6, 0, 0};
constexpr Color lastMoveGreen{0, 0.6, 0};

constexpr double side = BoardView::squareSize;
// Fits the height of a piece's frame to one square, whatever size the set's images have.
constexpr double pieceScale = side / ChessSet::frameSize.y;

Vec2 centreOf(Square square) {
    // The origin is the middle of the board and rank 0 is at the bottom. File 4 on rank 1 lands at
    // (0.5 * 60, 2.5 * 60), which is (30, 150).
    return {(fileOf(square) - 3.5) * side, (3.5 - rankOf(square)) * side};
}

} // namespace

// The layers are created in the order in which the header declares them, so moving a member there
// changes its place in the group.
BoardView::BoardView(const Ui& ui, const Group& parent, const std::function<void(Square)>& onTap)
    : set_(ui.display.textures()), group_(parent.addGroup()), squares_(group_.addGroup()), lastMove_(group_.addGroup()),
      threats_(group_.addGroup()), selection_(group_.addGroup()), pieceLayer_(group_.addGroup()) {
    squares_.addRect({.size = {outerSize, outerSize}, .cornerRadius = 8, .color = uiColour3, .stroke = {2, uiColour4}});
    squares_.addRect({.size = {8 * side + 4, 8 * side + 4}, .color = Color::grey(0.1)});
    for (Square square = 0; square < squareCount; ++square) addSquare(ui, square, onTap);
}

void BoardView::addSquare(const Ui& ui, Square square, const std::function<void(Square)>& onTap) const {
    // File 0 on rank 0 gives an even sum, so that corner is dark, as on a real board.
    const bool isLight = (fileOf(square) + rankOf(square)) % 2 == 1;
    const std::string name = squareName(square);
    const Shape tile =
        squares_.addRect({.at = centreOf(square), .size = {side, side}, .color = isLight ? lightSquare : darkSquare});
    tile.setName(name);
    tile.countEveryClick();
    // Both are captured by copy, because a tap comes long after the constructor's reference has
    // ended.
    onClick(tile, [onTap, square] { onTap(square); });

    const Color ink = isLight ? inkOnLight : inkOnDark;
    const auto addCoordinate = [&](char letter, Vec2 offset) {
        addText(ui, squares_,
                {.text = {letter}, .at = centreOf(square) + offset, .size = 12, .color = ink, .width = 0});
    };
    // Digits go down the first file and letters along the bottom rank, so the corner square
    // carries both.
    if (fileOf(square) == FileA) addCoordinate(name[1], {-24, -22});
    if (rankOf(square) == 0) addCoordinate(name[0], {25, 22});
}

void BoardView::drawPieces(const BoardLetters& letters) {
    pieceLayer_.clear();
    for (Square square = 0; square < squareCount; ++square) {
        if (letters[square] == '.') continue;
        pieces_[square] =
            pieceLayer_.addImage(set_.piece(letters[square]), {.at = centreOf(square), .scale = pieceScale});
    }
}

double BoardView::slide(Square from, Square to) {
    const Vec2 goal = centreOf(to);
    // A slide takes 2 ms per unit, held between 150 and 400. One square would take 120 and is
    // raised to 150, three in a line take 360, and four would take 480 and are cut to 400.
    const double ms = std::clamp(2 * (goal - centreOf(from)).length(), 150.0, 400.0);
    // The taken piece starts to shrink 50 ms before the other arrives and is gone 50 ms after. It
    // has to be told now, since the next line replaces its handle.
    pieces_[to].tweenTo({.alpha = 0, .scale = 0.001}, {.time = 100, .delay = ms - 50});
    // The handle travels with the piece and leaves `from` empty, so that a later slide finds it
    // under its new square.
    pieces_[to] = std::exchange(pieces_[from], {});
    pieces_[to].toFront();
    pieces_[to].tweenTo({.x = goal.x, .y = goal.y}, {.time = ms, .easing = easing::inOutSine});
    return ms;
}

Image BoardView::addMarker(const Group& layer, Square square, const Color& color, double alpha) const {
    return layer.addImage(set_.highlight(),
                          {.at = centreOf(square), .size = Vec2{side + 2, side + 2}, .color = color, .alpha = alpha});
}

// Adds to what the layer already holds, so an earlier selection must be cleared first.
void BoardView::showSelection(Square from, const std::vector<Move>& moves) const {
    addMarker(selection_, from, selectedBlue).setName("selected");
    for (const Move& move : moves) {
        if (move.isCapture) {
            addMarker(selection_, move.toSquare, captureRed).setName("capture");
        } else {
            const ImageOptions dot{.at = centreOf(move.toSquare), .scale = 0.4 * pieceScale, .color = selectedBlue};
            selection_.addImage(set_.targetDot(), dot).setName("target");
        }
    }
}

void BoardView::showThreats(const Board& board) {
    threats_.clear();
    for (Square square = 0; square < squareCount; ++square) {
        const bool isThreatened = board.holds(square, Side::White) && board.isSquareAttacked(square, Side::Black);
        // The flag is stored before the early `continue`, so that a square whose threat has passed
        // is remembered as free and a new threat there fades in again.
        const bool wasThreatened = std::exchange(isThreatened_[square], isThreatened);
        if (!isThreatened) continue;
        const Color color = board.pieceOn(square) == Piece::King ? checkRed : threatOrange;
        // A threat already shown by the last call starts at full strength, so it does not blink at
        // each redraw. The flag belongs to the square, so another piece attacked there counts as
        // an old threat.
        const Image marker = addMarker(threats_, square, color, wasThreatened ? 1 : 0);
        marker.setName("threat");
        marker.fadeIn(1000);
    }
}

void BoardView::showLastMove(Square from, Square to) const {
    lastMove_.clear();
    // The square left is marked at half strength and the one reached at full, which shows the
    // direction.
    for (const auto& [square, alpha] : {std::pair{from, 0.5}, std::pair{to, 1.0}}) {
        const Image marker = addMarker(lastMove_, square, lastMoveGreen, alpha);
        marker.setName("lastMove");
        marker.fadeAway(10'000);
    }
}

void BoardView::clearMarkers() {
    for (const Group& layer : {lastMove_, threats_, selection_}) layer.clear();
    // The flags must go with the markers, or threats on the same squares in the next game would
    // appear without fading in.
    isThreatened_ = {};
}

} // namespace bm::chess
