/// What the graphics of every tile are made with, and the way in which the map is being looked at.
#pragma once

#include "city/world/city.hpp"
#include "view/render/map_art.hpp"
#include "view/render/map_view.hpp"

#include <cstdint>
#include <optional>

namespace bm {

/// Everything outside a tile that bears on its look. When it changes, all the tiles in view are looked at again.
struct ViewMode {
    /// The building that is being placed or moved.
    struct Drag {
        TilePos start;
        TilePos at;
        bool mirrored = false;
        bool fadesNeighbours = false;

        bool operator==(const Drag&) const = default;
    };

    Tool tool = Tool::None;
    std::optional<Drag> drag;
    bool eyeTool = false;
    std::optional<BuildingType> eyeToolCategory;
    bool gridView = false;
    bool hasDetail = true;

    // The view is told these.
    int heatLayersShown = 0;
    bool emittersOn = true;
    double buildingAlpha = 1;
    bool showsFootprints = false;

    /// Layers are numbered as they are shown; 0 while there is none.
    int heatLayerOnShow() const { return gridView ? heatLayersShown : 0; }
    bool isSubwayView() const { return tool == Tool::Subway; }
    /// Whether the map is seen in its own colours.
    bool isNatural() const { return !gridView && !isSubwayView(); }
    bool operator==(const ViewMode&) const = default;
};

/// Where a tile's graphics are.
enum class Presence : std::uint8_t {
    Hidden,
    Unlit, ///< in view, from too far away for street lights
    Lit,
    Portrait, ///< in the picture of the whole city
};

/// Of the player's locked land and all that stands on it.
inline constexpr Color lockedShade = Color::grey(0.8);

struct RenderContext {
    MapView& view;
    MapArt& art;
    const LayerStack& layers;
    const City& city;
    Random& random;

    ViewMode mode = {};
    std::optional<HeatLayer> heat = {};

    HeatCell heatAt(TilePos at) const { return heat ? heat->cells.valueOr(at, {}) : HeatCell{}; }
    /// Another city's locked land is not ours to buy, so it is not greyed.
    bool isForSale(TilePos at) const { return city.gameStats.gates.myMap && city.map.isTileLocked(at); }

    /// Moves a graphic into its layer, or into the pool.
    void put(const DisplayObject& graphic, const Group& layer, bool shown) const {
        const Group& home = shown ? layer : layers.hidden;
        if (graphic && graphic.parent() != home) home.insert(graphic);
    }
};

} // namespace bm
