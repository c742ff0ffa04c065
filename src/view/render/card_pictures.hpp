/// Pictures of buildings, transport pieces and ground for cards, lists and pickers.
#pragma once

#include "base/tile_pos.hpp"
#include "city/world/pieces.hpp"
#include "engine/display/group.hpp"

#include <optional>
#include <string>

namespace bm {

struct BuildingSpec;
struct MapArt;

struct BuildingImageOptions {
    bool noEmitter = false;
    bool mirror = false;         ///< turns the moving parts only; the caller mirrors the picture
    std::string textureName;     ///< a car park's variant, from `MapView::textureReference`
    bool withTransport = false;  ///< an edge tree is shown with the piece that it fits
    std::optional<TilePos> tile; ///< whose kind of ground it stands on
    double emitterScale = 0;     ///< on the size of its particles; at 0 none are seen
};

struct BuildingImage {
    Group group; ///< its origin is the footprint's bottom corner; it is squashed by the player's perspective
    Image image;
    double scaledHeight = 0; ///< the picture's height after that squash
};

/// A whole building: on ground or water if it needs a base, with its animation, emitter, drones and ships.
BuildingImage getBuildingImage(MapArt& art, const Group& parent, const BuildingSpec& kind,
                               const BuildingImageOptions& options = {});

enum class PieceBase {
    Ground,    ///< for a picker: on plain ground, squashed by the player's perspective
    Highlight, ///< for a guide on the map: on a diamond that can be tinted, not squashed
    None,      ///< squashed like `ground`
};

struct TransportImage {
    Group group; ///< its origin is the tile's centre
    Image base;  ///< dead if there is none, as under a subway piece
    Image piece;
};

/// One piece of a network. Piece 0 is the bulldozer.
TransportImage getTransportImage(MapArt& art, const Group& parent, Network network, Piece piece,
                                 PieceBase base = PieceBase::Ground);

/// A diamond of `size` by `size` tiles around the group's origin.
Group drawGroundPolygon(MapArt& art, const Group& parent, int size = 1, int groundType = 0);
Group drawWaterPolygon(MapArt& art, const Group& parent, int size = 1);

} // namespace bm
