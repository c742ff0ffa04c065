/// The map on show: its tiles, their statistics and the count of its buildings.
#pragma once

#include "base/grid.hpp"
#include "city/world/tile.hpp"
#include "city/world/tile_stats.hpp"
#include "city/world/transport_sites.hpp"
#include "engine/system/scope.hpp"

#include <vector>

namespace bm {

/// The tiles that a building of that size covers. They may reach beyond the map.
constexpr TileRect footprint(TilePos anchor, int size) {
    return {{anchor.x - size + 1, anchor.y - size + 1}, anchor};
}

/// How many buildings of each kind stand on the map. The recalculation counts them.
class BuildingCounts {
public:
    int operator[](const BuildingSpec& kind) const;
    void add(const BuildingSpec& kind, int copies = 1);
    void clear() { counts_.clear(); }

private:
    std::vector<int> counts_; ///< By `BuildingSpec::index`.
};

/// Reading is safe anywhere: beyond the grid lies locked, open water. Editing off the grid throws.
/// Keep a `TilePos` across frames, never a reference to a tile.
class CityMap {
public:
    /// Bare, locked land inside a ring of water.
    CityMap();

    const Tile& operator[](TilePos at) const { return isOnGrid(at) ? tiles_[at] : openWater; }
    /// Whoever edits a tile of a map on show tells the `MapListener`.
    Tile& edit(TilePos at) { return tiles_[at]; }

    const TileStats& getTileStats(TilePos at) const { return isOnGrid(at) ? tileStats_[at] : noStats; }
    TileStats& editTileStats(TilePos at) { return tileStats_[at]; }

    bool isTileLocked(TilePos at) const { return !isOnMap(at) || tileStats_[at].isLocked; }

    /// Whether a footprint covers the tile, as of the last `rebuildBuildings`.
    bool isTileABuilding(TilePos at) const { return getTileStats(at).occupancy.isBuilding(); }
    /// The same, but trees give way.
    bool isTileBuiltOn(TilePos at) const { return isTileABuilding(at) && !getTileStats(at).occupancy.isTree; }

    /// Makes it a new map, and ends all the work that the old one owned.
    void reset();

    /// Grows with every `reset`, so that sliced work can tell that its map has gone.
    int generation() const { return generation_; }
    /// The owner of timers and frame handlers that are about this map.
    const Scope& scope() const { return scope_; }

    BuildingCounts buildingsPlaced;
    TransportSites sites;

    /// A tile of the border ring.
    static constexpr Tile openWater = [] {
        Tile tile;
        tile.noise = 0.25;
        tile.isWater = true;
        return tile;
    }();

private:
    static constexpr TileStats noStats{};

    void floodBorder();

    Grid<Tile> tiles_;
    Grid<TileStats> tileStats_;
    int generation_ = 0;
    Scope scope_;
};

} // namespace bm
