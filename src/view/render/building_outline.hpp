/// The glowing copy of the building that is selected, placed or moved.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

namespace bm {

class MapView;

struct BuildingOutline {
    Group group;
    Image border;
    Image image;

    /// White where the building fits; red where it does not.
    void setValid(bool valid) const;
    void setMirrored(bool mirrored) const;
};

/// A white outline of the building anchored there, mirrored like it and in the heat map coloured like it.
/// The parent's origin stands for the anchor tile's centre. All three are dead if there is no building.
BuildingOutline addBorder(MapView& view, const Group& parent, TilePos anchor);

} // namespace bm
