/// The panel beside the chess board: the list of moves, between the trays of the pieces that each side has lost.
#pragma once

#include "engine/display/scroll_view.hpp"
#include "view/minigame/chess/chess_set.hpp"
#include "view/minigame/chess/engine/board.hpp"

#include <string>
#include <vector>

namespace bm {
struct Ui;
}

namespace bm::chess {

/// The letters of what is missing from a full set. A promoted pawn counts as lost.
std::string lostPieces(const BoardLetters& letters, Side side);

class ScoreSheet {
public:
    static constexpr double width = 230;

    ScoreSheet(const Ui& ui, const Group& parent);

    /// Builds it anew, `width` wide, with all that it showed.
    void layOut(Vec2 centre, double height);
    void clear();
    void addMove(const std::string& text);
    void showLosses(const BoardLetters& letters);
    /// Once the game is over, the list can be scrolled by hand.
    void unlock();

private:
    void drawMove(int index) const;
    void drawTrays() const;
    void scrollToEnd(double ms) const;

    const Ui& ui_;
    ChessSet set_;
    Group group_;
    ScrollView movesList_;
    PerSide<Group> trays_;
    std::vector<std::string> moves_;
    PerSide<std::string> losses_;
    bool isLocked_ = true;
};

} // namespace bm::chess
