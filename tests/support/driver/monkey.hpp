/// A player with no plan at all, to shake out what careful players never find.
#pragma once

#include "base/random.hpp"
#include "base/vec2.hpp"

namespace bm {

class Driver;

class Monkey {
public:
    Monkey(Driver& driver, std::uint64_t seed) : driver_(driver), random_(seed) {}

    /// Makes that many random inputs, or fewer if one of them quits the game. Leaves no finger down.
    void play(int inputs);

private:
    Vec2 anyPoint();
    Vec2 likelyPoint();

    void tap();
    void doubleTap();
    void drag();
    void useTwoFingers();
    void turnWheel();
    void pressKey();
    void type();
    void lookAway();
    void pause();

    Driver& driver_;
    Random random_;
};

} // namespace bm
