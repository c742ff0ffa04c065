/// The collector who goes round the map for ever, half a column in each frame.
#pragma once

#include "base/tile_pos.hpp"
#include "city/world/income.hpp"

namespace bm {

class EventLoop;

class IncomeSweep {
public:
    IncomeSweep(City& city, EventLoop& loop) : city_(city), loop_(loop) {}

    /// Collects from the next hundred tiles. Returns true when that has ended a round.
    bool advance();

private:
    void collectFrom(TileRect tiles);
    void logTakings();

    City& city_;
    EventLoop& loop_;
    int frame_ = 1;
    Income takings_;
    Income logged_; ///< since the last news; the next round adds to its rows in the log
};

} // namespace bm
