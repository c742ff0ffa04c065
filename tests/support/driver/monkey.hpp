/// A player with no plan and no patience, to shake out what careful players never find.
#pragma once

#include "base/random.hpp"
#include "base/vec2.hpp"

#include <cstdint>
#include <deque>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

class Driver;
struct Invariant;

class Monkey {
public:
    Monkey(Driver& driver, std::uint64_t seed) : driver_(driver), random_(seed) {}

    /// Makes that many random inputs, or fewer if one of them quits the game. Leaves no finger down.
    /// Now and then it lets the game come to rest and checks the invariants. Returns a report on each that is broken
    /// for the first time, with the inputs that led there.
    std::vector<std::string> play(int inputs);
    /// In all, with the one that quit the game.
    int inputsMade() const { return inputsMade_; }

private:
    Vec2 anyPoint();
    Vec2 likelyPoint();
    Vec2 likelyControl();
    std::vector<Vec2> placesOf(std::span<const std::string_view> controls) const;

    void tap();
    void doubleTap();
    void hurry();
    void startSpree();
    void continueSpree();
    void holdPress();
    void drag();
    void useTwoFingers();
    void turnWheel();
    void pressKey();
    void type();
    void lookAway();
    void pause();

    // These leave a line in the trail.
    void tapAt(Vec2 at);
    void wait(int ms);
    void note(std::string command, std::string_view remark = {});

    std::vector<std::string> rest();
    std::string report(const Invariant& invariant, const std::string& breach) const;

    Driver& driver_;
    Random random_;
    int inputsMade_ = 0;
    std::span<const std::string_view> spree_; ///< The controls that it means to press next.
    std::deque<std::string> trail_;           ///< The latest inputs, as the driver's commands.
    std::set<std::string_view> broken_;
};

} // namespace bm
