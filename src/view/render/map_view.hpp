/// The city as it is seen: the layers, the camera, and graphics that follow the map.
///
/// Late in every frame the view catches up by itself with the camera, with what its listener was told, and with:
///  - `gameStats.view`: the eye tool and its category, and `gridView`;
///  - `settings.detail`, and the zoom, for the emitters;
///  - `screen.uiMode`: the subway tool greys every tile; the road and path tools dim lights and spans;
///  - `screen.uiMoveObject`, while placing or moving: the building on `start` is hidden, for its outline stands in
///    for it, but takes touches at `dragged`, and the buildings around it fade.
/// A tile's graphics are made when it first comes into view. Whatever is asked for a tile is remembered until then.
#pragma once

#include "engine/system/signal.hpp"
#include "view/render/camera.hpp"
#include "view/render/layer_stack.hpp"
#include "view/render/tile_looks.hpp"

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace bm {

class Renderer;
struct MapArt;

class MapView {
public:
    /// Builds the layers in `view`, and attaches itself as the city's `MapListener`.
    MapView(MapArt& art, const Group& view);
    ~MapView();

    MapArt& art;
    const LayerStack layers;
    const Camera camera;

    /// A touch on the picture of the building anchored there. Padlocks, the player's locked land and buildings
    /// that the eye tool has hidden or faded report none.
    Signal<bool(TilePos, const Touch&)> buildingTouched;
    /// A touch on one of the eye tool's coloured diamonds.
    Signal<bool(TilePos, const Touch&)> diamondTouched;

    /// Catches up now, for whoever cannot wait for the end of the frame. Nothing happens until the city is loaded.
    void preRender();
    /// In map units: the centres of the tiles under the screen's corners, and that box with a margin around it.
    Rect miniMapRect() const;
    Rect viewRect() const;
    /// Whether the tile is in or near the view.
    bool isVisible(TilePos at) const;

    /// Shows the whole map, without padlocks, lights or particles, and calls back on the 21st frame.
    /// The camera is not followed until `fullRenderEnd`.
    void fullRender(Owner owner, std::function<void()> whenShown);
    void fullRenderEnd();

    /// The picture that reports a building's touches: give it the focus to drag it. Dead without a building.
    Image buildingImage(TilePos at);
    /// The name of the texture that the building is drawn with; for a car park, its variant.
    std::string textureReference(TilePos at);

    // Marks on a building. They end when it is redrawn, that is with `buildingChanged`.
    void addTint(TilePos at, Tint tint);
    /// Its alpha, whatever the tools would make it; 0 hides a tree under a guide. Without one, it is as it was.
    /// Returns the alpha that this replaces.
    std::optional<double> setBuildingFill(TilePos at, std::optional<double> alpha);
    /// Hides its sprite animation while a pop-up's outline stands over it.
    void setAnimationHidden(TilePos at, bool hidden);

    // Marks on the ground. They end with `groundChanged`.
    /// Reddens the pieces that the bulldozer would take.
    void markTransport(TilePos at, bool marked);
    /// Lightens locked land that is on offer, and shows its building in full colour.
    void highlightLand(TilePos at, bool highlighted);

    /// Frame 1 or 2 on a road crossing, 3 or 4 on a highway's.
    void showTrafficLights(TilePos at, int frame);

    /// Fades all buildings while a tool is open, and shows their footprints unless `keepMarkers`. 1 ends it.
    void setBuildingTransparency(double alpha, bool keepMarkers = false);

    /// Colours the tiles for as long as `gameStats.view.gridView` is set, or until the next layer.
    void showHeatMap(HeatLayer layer);
    /// That of the layer on show; a blank cell if there is none.
    HeatCell heatAt(TilePos at) const;

    void startStopEmitters(bool on);
    /// Starts the building's balloon flight, launch or eruption, if it has one and the view allows it.
    void runEmitter(TilePos at);
    bool isAnimating(TilePos at) const;
    /// Lets the flames die down, after `isOnFire` has been cleared. A fire starts by itself once that is set and
    /// the buildings have been rebuilt.
    void putOutFire(TilePos at);

private:
    std::unique_ptr<Renderer> renderer_;
};

} // namespace bm
