/// All the pictures that the map is made of. There is one for the whole game: the map and every card draw on it.
#pragma once

#include "base/constants.hpp"
#include "view/render/ground_buffer.hpp"
#include "view/render/texture_buffer.hpp"

#include <string_view>

namespace bm {

class Display;
struct City;
struct Ui;

/// The map's pictures have two pixels to a unit.
inline constexpr double artScale = 0.5;
inline constexpr Vec2 tileSize{tileW, tileH};

struct MapArt {
    /// Both must outlive it. No pixels are read until they are drawn.
    MapArt(Ui& interface, City& shownCity);
    MapArt(const MapArt&) = delete;
    MapArt& operator=(const MapArt&) = delete;

    /// A frame of the interface's sheets.
    Picture icon(std::string_view name) const;
    /// The lamps of a road or overpass piece; empty if it has none.
    Picture lightsOf(int piece) const;
    /// What is left of a tile on the edge of the map: "up", "north" and so on.
    Picture edgeMask(std::string_view edge) const;

    Ui& ui;
    City& city;
    Display& display;

    TextureBuffer textureBuffer;
    GroundBuffer groundBuffer;

    // In the piece sheets, frame n is piece n.
    Sheet roads;      ///< roads, highways and overpasses
    Sheet roadLights; ///< "5a" for piece 5; not every piece has lights
    Sheet trafficLights;
    Sheet paths;
    Sheet railway;
    Sheet railwayTunnels;
    Sheet subway;
    Sheet bridges;
    Sheet foam;
    Picture waterTile;
    Picture standingPadlock;

    Sheet turbine;
    Sheet landingLights;
    Sheet cars;
    Sheet planes;
    Sheet boats;
};

} // namespace bm
