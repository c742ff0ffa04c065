/// The collector who goes round the map for ever, half a column in each frame.
#pragma once

#include "base/tile_pos.hpp"
#include "city/state/activity_log.hpp"
#include "city/world/income.hpp"

#include <vector>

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

    // Told by the log's newest rows, to which the next round adds unless other news has come between.
    Income logged_;
    std::vector<ActivityLogEntry> loggedRows_;
};

} // namespace bm
