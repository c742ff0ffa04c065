/// One cell of the map as a plain value: its ground, its transport layers and the building anchored on it.
/// It knows neither its position nor its graphics.
#pragma once

#include "base/enum_array.hpp"
#include "city/world/building.hpp"
#include "city/world/pieces.hpp"

#include <cstdint>

namespace bm {

/// The highest ground type; they count from 0.
inline constexpr int maxGroundTextures = 9;

/// What a tile holds of one network. `Tile::setPiece` keeps the two in step; only a saved record can part them.
struct NetworkLayer {
    bool present = false;
    std::uint8_t piece = 0;

    bool operator==(const NetworkLayer&) const = default;
};

struct Tile {
    double noise = 0.5;          ///< The terrain value, which shades the ground.
    std::uint8_t groundType = 0; ///< The ground texture, 0 to `maxGroundTextures`.
    bool isWater = false;

    EnumArray<Network, NetworkLayer> layers{};
    /// 0 off bridges. 1 to 3 along y and 4 to 6 along x are a bare span; from `firstSpanArt` on it is decorated.
    std::uint8_t indexBridge = 0;

    /// Only on the anchor, the footprint's tile with the largest x and y. `TileStats` tells what covers the others.
    Building building;

    bool has(Network network) const { return layers[network].present; }
    Piece piece(Network network) const { return layers[network].piece; }

    /// Lays the piece, or with 0 takes the network off the tile.
    void setPiece(Network network, Piece piece) { layers[network] = {piece > 0, static_cast<std::uint8_t>(piece)}; }

    /// A subway station takes the place of the tile's own subway piece.
    void setBuilding(const Building& newcomer) {
        building = newcomer;
        if (building.hasSubway()) setPiece(Network::Subway, 0);
    }

    bool isRoad() const { return has(Network::Road); }
    bool isPath() const { return has(Network::Path); }
    bool isRailway() const { return has(Network::Railway); }
    bool isOverpass() const { return has(Network::Overpass); }
    bool isSubway() const { return has(Network::Subway); }

    Piece indexRoad() const { return piece(Network::Road); }
    Piece indexPath() const { return piece(Network::Path); }
    Piece indexRailway() const { return piece(Network::Railway); }
    Piece indexOverpass() const { return piece(Network::Overpass); }
    Piece indexSubway() const { return piece(Network::Subway); }

    /// Any network but the subway.
    bool hasSurfaceTransport() const { return isRoad() || isPath() || isRailway() || isOverpass(); }

    bool isBridge() const { return indexBridge != 0; }
    bool isOverpassExit() const { return ramps.contains(indexOverpass()); }

    bool isTunnelExit() const {
        return roadExits.contains(indexRoad()) || highwayExits.contains(indexRoad()) ||
               railwayExits.contains(indexRailway());
    }

    bool isBridgeExit() const {
        constexpr PieceSet roadEnds = "99, 101, 102, 104, 105, 107, 108, 110";
        constexpr PieceSet pathEnds = "30, 32, 33, 35-37";
        return roadEnds.contains(indexRoad()) || pathEnds.contains(indexPath());
    }

    /// Open road at ground level, on which a bus stop or a toll booth may stand.
    bool isOnRoad() const { return isRoad() && !isTunnelExit() && !isBridge() && !isOverpass(); }

    bool operator==(const Tile&) const = default;
};

} // namespace bm
