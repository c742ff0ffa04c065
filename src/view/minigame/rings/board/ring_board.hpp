/// The rules of the ring puzzle: taps, balls in flight, and how a level ends.
#pragma once

#include "view/minigame/rings/board/layout.hpp"

#include <cstddef>
#include <optional>
#include <vector>

namespace bm::rings {

/// It flies along a row or a column, by the frame and not by the second.
struct Ball {
    int id = 0;
    int value = 1; ///< what its ring was worth when it fired, which gives the colour
    Cell origin;
    int dx = 0; ///< one of the two is 0, the other -1 or 1
    int dy = 0;
    double travelled = 0;
    double speed = 1; ///< in steps of 8 units a frame
    double speedUp = 0;
    /// Its own count of the cells that it has crossed, which lags by what each crossing overshot.
    int cellsCounted = 0;
    double countedAt = 0;

    Cell cellAfter(int cells) const { return {origin.column + dx * cells, origin.row + dy * cells}; }
};

/// Told of all that happens on the board, so that a view can follow it.
struct BoardListener {
    virtual ~BoardListener() = default;
    /// At 0 the ring has popped.
    virtual void ringLowered(Cell cell, int value) = 0;
    virtual void ballFired(const Ball& ball) = 0;
    virtual void ballEnded(const Ball& ball) = 0;
};

enum class BoardState { AwaitingTap, Resolving, Won, Lost };

class RingBoard {
public:
    RingBoard(const Layout& layout, int moves, BoardListener* listener = nullptr, Vec2 cellSize = ruleCellSize);

    /// Spends a move. False, and nothing happens, for an empty cell or unless the board awaits a tap.
    bool tap(Cell cell);
    /// Moves every ball by one frame.
    void step();
    /// Steps until the last ball has gone.
    void settle();

    BoardState state() const;
    const Layout& layout() const { return layout_; }
    int movesLeft() const { return movesLeft_; }
    /// In the order in which they were fired.
    const std::vector<Ball>& balls() const { return balls_; }
    /// From the middle of a board that is drawn with cells of that size.
    Vec2 positionOf(const Ball& ball, Vec2 drawnCellSize) const;

private:
    void stepBall(std::size_t index);
    double cellLengthFor(const Ball& ball) const { return ball.dx != 0 ? cellSize_.x : cellSize_.y; }
    std::optional<Cell> ringReachedBy(const Ball& ball) const;
    void lower(Cell cell);
    void fireFrom(Cell cell, int value);

    Layout layout_;
    int movesLeft_;
    Vec2 cellSize_;
    BoardListener* listener_;
    std::vector<Ball> balls_;
    int ballsFired_ = 0;
};

} // namespace bm::rings
