/// The layers in which the city scene is drawn, from the subway up to the reward pop-ups.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

/// The layers stand in the order in which they are drawn. Each is named after its member, for the driver.
struct LayerStack {
    /// Adds the camera group and the five screen layers to the scene's view.
    explicit LayerStack(const Group& view);

    /// Empties the layers for another map. The water, the design grid and the balloon stay.
    void clearMapLayers() const;

    /// The camera group, which holds the map's layers. It starts at alpha 0.
    Group master;

    // In map units. Those marked "tiles" are filled by the `MapView`.
    Group subway; ///< tiles; starts at alpha 0
    Group subwayTrain;
    Group tunnel;    ///< starts at alpha 0
    Group water;     ///< the planes and the glint
    Group landWater; ///< tiles: foam, at `foamAlpha`
    Group land;      ///< tiles
    Group deleteHighlight;
    Group grid;    ///< the design grid; at `gridToolAlpha` if the player wants it, else 0
    Group eyeTool; ///< tiles: footprint diamonds
    Group boat;
    Group ship;
    Group path; ///< tiles
    Group pathTop;
    Group road;   ///< tiles, with runways and taxiways
    Group people; ///< starts invisible
    Group car;
    Group transportOverlay; ///< tiles: tunnel mouths
    Group landHighlight;
    Group overpass; ///< tiles
    Group carOverpass;
    Group graph; ///< tiles: the heat map's tints; starts at alpha 0
    Group runwayHighlight;
    Group railway; ///< tiles
    Group train;
    Group railwayTop; ///< tiles
    Group aoe;
    Group building;     ///< tiles: buildings, spans and lights, sorted by z. Add to it with `insertByZ`.
    Group eyeToolLevel; ///< tiles: upgrade badges
    Group tunnelHighlight;
    Group advancedMode; ///< starts at alpha 0
    Group subwayOverlay;
    Group balloon;
    Group drone;
    Group plane;
    Group cloud;
    Group overlay; ///< pop-ups that are anchored on the map
    Group message; ///< floating texts

    // Each of these holds the layers of a network and of what moves on it. A tool dims a network through these, and so
    // the alpha of a layer of vehicles is the traffic's alone.
    Group streets;    ///< road, people, car
    Group overpasses; ///< overpass, carOverpass
    Group railways;   ///< railway, train, railwayTop

    // In screen units.
    Group weather;
    Group screenCapture;
    Group ui;       ///< the HUD; starts at alpha 0
    Group tutorial; ///< starts at alpha 0
    Group popup;

    /// Never drawn: the pool in which the graphics of tiles out of view wait.
    Group hidden;

    static constexpr double foamAlpha = 0.75;
    static constexpr double gridToolAlpha = 0.2;
};

} // namespace bm
