/// Where a building may stand.
#pragma once

#include "base/tile_pos.hpp"

#include <optional>

namespace bm {

struct BuildingSpec;
struct City;
class CityMap;

/// A building in search of a place: `canPlace(map, at, {.spec = row})` asks for a new one.
struct Placeable {
    const BuildingSpec& spec;
    /// The anchor on which it stands already, if it does. It is never in its own way, and may always go back.
    std::optional<TilePos> start = std::nullopt;
    bool mirrored = false;
};

bool canPlace(const CityMap& map, TilePos anchor, const Placeable& object);

/// The nearest anchor to `from` at which it fits, not counting `from` itself. Outside the tutorial it first tries
/// the four places wall to wall with `from`, so that copies line up.
std::optional<TilePos> getFreeTile(const City& city, TilePos from, const Placeable& object);

} // namespace bm
