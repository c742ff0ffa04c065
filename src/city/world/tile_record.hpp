/// The saved form of a tile: up to fourteen comma-separated fields, such as "42" or "50,,r1,1,3".
#pragma once

#include "city/world/tile.hpp"

#include <cstdint>
#include <string>
#include <string_view>

namespace bm {

class Catalogue;

/// What to read in place of a record that is missing or is not text.
inline constexpr std::string_view blankTileRecord = "1";

/// Any text at all gives a tile that is safe to play and to draw: records also come from other players' cities.
/// A building that earns, and has no time of its last collection, starts its clock just before `gameTime`.
Tile readTileRecord(std::string_view record, const Catalogue& catalogue, std::int64_t gameTime);

/// Appends to `out`, so that one buffer can take a whole map.
void appendTileRecord(std::string& out, const Tile& tile);

std::string tileRecord(const Tile& tile);

} // namespace bm
