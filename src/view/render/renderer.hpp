/// Keeps the graphics of the tiles near the screen in the drawn layers, up to date and in order of depth.
#pragma once

#include "view/render/building_graphic.hpp"
#include "view/render/tile_background.hpp"
#include "view/render/water_planes.hpp"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace bm {

/// The graphics of one tile. They are made when the tile comes into view, and thrown away when it is edited.
struct TileGraphics {
    std::unique_ptr<TileBackground> background;
    std::unique_ptr<BuildingGraphic> building;
    GroundMarks groundMarks;
    BuildingMarks buildingMarks;
    Presence presence = Presence::Hidden;
    bool isStale = true; ///< something has changed since it was last looked at

    BuildingEffects* effects() const { return building ? building->effects() : nullptr; }
};

class Renderer final : public MapListener {
public:
    explicit Renderer(MapView& view);

    void preRender();
    void fullRender(Owner owner, std::function<void()> whenShown);
    void fullRenderEnd();

    const Rect& miniMapRect() const { return miniMapRect_; }
    Rect viewRect() const;
    const RenderContext& context() const { return context_; }

    /// A blank record off the grid.
    const TileGraphics& operator[](TilePos at) const { return isOnGrid(at) ? tiles_[at] : blank_; }
    /// For changing a tile's marks, which show from the next pass on. Off the grid they are written on scrap.
    TileGraphics& edit(TilePos at);
    /// Makes the graphic if need be. Null without a building.
    BuildingGraphic* building(TilePos at);

    /// The part of the view mode that the view is told; the rest is read from the city.
    ViewMode& nextMode() { return nextMode_; }
    void showHeatMap(HeatLayer layer);

    void groundChanged(TilePos at) override;
    void subwayChanged(TilePos at) override;
    void buildingChanged(TilePos at) override;
    void needsChanged(TilePos at) override { edit(at); }
    void buildingsRebuilt() override { markAllStale(); }
    void animate(TilePos at, TileEffect effect, int order) override;
    void mapCleared() override;
    void mapBuilt() override;

private:
    void followMode();
    void followCamera();
    void markAllStale();
    void discardGraphics();

    void cull();
    bool isInView(TilePos at, const Rect& view) const;
    bool isHeldInView(TilePos at) const;
    void setPresence(TilePos at, Presence presence);
    void sortLayers() const;
    void raiseDustOver(TilePos anchor, std::string_view name, int order);

    RenderContext context_;
    ViewMode nextMode_;
    Grid<TileGraphics> tiles_;
    const TileGraphics blank_;
    TileGraphics scrap_;
    std::vector<TilePos> shown_;

    WaterPlanes water_{context_.layers.water, context_.city.map};
    Rect miniMapRect_;
    double zoom_ = 0;
    double tallestPicture_ = 0;
    bool needsPass_ = true;
    bool isFullRender_ = false;
    Task fullRenderSteps_;
    Scope scope_;
};

} // namespace bm
