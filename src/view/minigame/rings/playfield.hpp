/// One level on the screen: the board, with the rings, balls and pointer that show it.
#pragma once

#include "view/minigame/rings/board/level_files.hpp"
#include "view/minigame/rings/board/ring_board.hpp"
#include "view/minigame/rings/ring.hpp"

#include <array>
#include <functional>
#include <map>
#include <optional>

namespace bm::rings {

class Playfield : private BoardListener {
public:
    /// `onTap` hears of the player's taps on rings; whether they count is the caller's choice.
    Playfield(Ui& ui, const Group& parent, const RingLevel& level, const std::function<void(Cell)>& onTap);
    ~Playfield() override { frame_.remove(); }

    const RingBoard& board() const { return board_; }
    /// False if the board refuses it.
    bool tap(Cell cell);
    void step();

    /// A hand for beginners, until the first tap.
    void pointAt(Cell cell);
    void dimAllBut(Cell cell);
    /// Shakes the board and drops the rings.
    void collapse();
    /// A level keeps the shape with which it began, so on a screen of another size it is only scaled.
    void fitToScreen() const;

private:
    struct BallGraphic {
        Image image;
        Emitter trail;
    };

    void ringLowered(Cell cell, int value) override;
    void ballFired(const Ball& ball) override;
    void ballEnded(const Ball& ball) override;

    Ui& ui_;
    Vec2 screenSize_;
    Vec2 cellSize_ = cellSizeOn(screenSize_); ///< as drawn
    RingBoard board_;
    Group frame_; ///< at the middle of the screen
    Group layer_; ///< its origin is the middle of the board
    std::array<std::optional<Ring>, cellCount> rings_;
    std::map<int, BallGraphic> balls_;
    Image hand_;
};

} // namespace bm::rings
