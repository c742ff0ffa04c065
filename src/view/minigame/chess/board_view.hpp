/// The chess board on the screen, with its pieces and markers. It knows squares and letters, and none of the rules.
#pragma once

#include "engine/display/group.hpp"
#include "view/minigame/chess/chess_set.hpp"
#include "view/minigame/chess/engine/board.hpp"

#include <functional>
#include <vector>

namespace bm {
struct Ui;
}

namespace bm::chess {

class BoardView {
public:
    static constexpr double squareSize = 60;
    /// With its frame, before it is scaled.
    static constexpr double outerSize = 8 * squareSize + 20;

    /// Each square is named for the driver: "e2".
    BoardView(const Ui& ui, const Group& parent, const std::function<void(Square)>& onTap);

    /// Its origin is the middle of the board.
    const Group& group() const { return group_; }

    void drawPieces(const BoardLetters& letters);
    /// Takes whatever stands on `to`. Returns how long it lasts, in ms.
    double slide(Square from, Square to);

    void showSelection(Square from, const std::vector<Move>& moves) const;
    void clearSelection() const { selection_.clear(); }
    /// Marks White's pieces that Black attacks; the new ones fade in.
    void showThreats(const Board& board);
    void showLastMove(Square from, Square to) const;
    void clearMarkers();

private:
    void addSquare(const Ui& ui, Square square, const std::function<void(Square)>& onTap) const;
    Image addMarker(const Group& layer, Square square, const Color& color, double alpha = 1) const;

    ChessSet set_;
    Group group_;
    Group squares_;
    Group lastMove_;
    Group threats_;
    Group selection_;
    Group pieceLayer_;
    PerSquare<Image> pieces_;
    PerSquare<bool> isThreatened_{};
};

} // namespace bm::chess
