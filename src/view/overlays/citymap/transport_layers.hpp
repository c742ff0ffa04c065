/// The transport networks, as the city map lays them over its picture in colour.
#pragma once

#include "base/enum_array.hpp"
#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

#include <string_view>

namespace bm {

struct MapArt;

/// In the order of the legend.
enum class TransportLayer { Roads, Highway, Overpass, Paths, Hyperloop, Subway, Tunnels, Runways, Count };

using LayerSwitches = EnumArray<TransportLayer, bool>;

struct LayerLook {
    std::string_view label; ///< an English key
    Color color;
};

// translatable
inline constexpr EnumArray<TransportLayer, LayerLook> layerLooks{
    LayerLook{"roads", {1, 0.15, 0.15}},   LayerLook{"highway", {1, 0.5, 0.1}},  LayerLook{"overpass", {1, 1, 0.3}},
    LayerLook{"paths", {0.15, 0.8, 0.15}}, LayerLook{"hyperloop", {0.15, 1, 1}}, LayerLook{"subway", {0.7, 0.5, 0.9}},
    LayerLook{"tunnels", {0.2, 0.2, 1}},   LayerLook{"runways", {1, 1, 1}},
};

class LayerPainter {
public:
    explicit LayerPainter(MapArt& art);

    /// Adds every piece of the layers that are on, in map units.
    void addPieces(const Group& parent, const LayerSwitches& switches) const;

private:
    void addPiece(const Group& parent, TransportLayer layer, TilePos at) const;
    Picture pictureOf(TransportLayer layer, TilePos at) const;

    MapArt& art_;
    Sheet roads_;
    Sheet railway_;
    Sheet paths_;
};

} // namespace bm
