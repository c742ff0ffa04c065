/// A landscape seen whole, before it becomes the map.
#pragma once

#include "city/state/fresh_start.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct LandscapeChoice;
struct MapArt;

/// A diamond 680 wide around the group's origin. Land that would still be locked after the reset is darker.
Group addTerrainPreview(MapArt& art, const Group& parent, const LandscapeChoice& landscape, ResetMode mode);

} // namespace bm
