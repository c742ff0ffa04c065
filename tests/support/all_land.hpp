/// The land of a player who has bought all that there is.
#pragma once

#include "base/tile_pos.hpp"
#include "city/state/unlocked_areas.hpp"

namespace bm {

inline UnlockedAreas allLand() {
    constexpr int side = UnlockedAreas::areasPerSide;
    UnlockedAreas land;
    for (const TilePos area : TileRect{{1, 1}, {side, side}}) land.unlock(area.x, area.y);
    return land;
}

} // namespace bm
