/// How a view follows the map without the map knowing of it.
#pragma once

#include "base/tile_pos.hpp"

namespace bm {

enum class TileEffect {
    Build,   ///< Dust on the footprint.
    Destroy, ///< The building or span bursts apart, with dust.
    Burst,   ///< The same without dust.
    Unlock,  ///< Dust on land that was just bought, which is redrawn with its building.
};

/// Told of every change to the map, after it is made. One edit can report a tile many times, so a view does best to
/// mark the tile and redraw it before the next frame. A listener must not change the map.
struct MapListener {
    virtual ~MapListener() = default;

    /// The ground, the shore, a platform or a piece of any network looks different.
    virtual void groundChanged(TilePos) {}
    /// Only the subway piece does.
    virtual void subwayChanged(TilePos) {}
    /// The building anchored here came, went or was replaced.
    virtual void buildingChanged(TilePos) {}
    /// The building is the same, but the needs that it shows a warning for may not be.
    virtual void needsChanged(TilePos) {}
    /// The footprints were marked anew: the time to gather the buildings that smoke, spray or burn.
    virtual void buildingsRebuilt() {}

    /// An effect to play. `destroy` comes before the change, while the tile still holds what is to burst apart.
    /// `order` counts the tiles of a run, so that its dust ripples.
    virtual void animate(TilePos, TileEffect, int /*order*/) {}

    /// Every tile is gone; a new map is about to be filled in without a word for each tile.
    virtual void mapCleared() {}
    /// The new map is complete.
    virtual void mapBuilt() {}
};

} // namespace bm
