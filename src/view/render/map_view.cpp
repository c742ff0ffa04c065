#include "view/render/map_view.hpp"

#include "view/render/building_effects.hpp"
#include "view/render/renderer.hpp"

#include <utility>

namespace bm {

MapView::MapView(MapArt& mapArt, const Group& view)
    : art(mapArt), layers(view), camera(layers.master, art.city.gameStats.settings),
      renderer_(std::make_unique<Renderer>(*this)) {}

MapView::~MapView() {
    layers.hidden.remove();
}

void MapView::preRender() {
    renderer_->preRender();
}

Rect MapView::miniMapRect() const {
    return renderer_->miniMapRect();
}

Rect MapView::viewRect() const {
    return renderer_->viewRect();
}

bool MapView::isVisible(TilePos at) const {
    return (*renderer_)[at].presence != Presence::Hidden;
}

void MapView::fullRender(Owner owner, std::function<void()> whenShown) {
    renderer_->fullRender(std::move(owner), std::move(whenShown));
}

void MapView::fullRenderEnd() {
    renderer_->fullRenderEnd();
}

Image MapView::buildingImage(TilePos at) {
    const BuildingGraphic* graphic = renderer_->building(at);
    return graphic ? graphic->image() : Image();
}

std::string MapView::textureReference(TilePos at) {
    const BuildingGraphic* graphic = renderer_->building(at);
    return graphic ? graphic->textureReference() : "";
}

void MapView::addTint(TilePos at, Tint tint) {
    renderer_->edit(at).buildingMarks.tint = tint;
}

std::optional<double> MapView::setBuildingFill(TilePos at, std::optional<double> alpha) {
    return std::exchange(renderer_->edit(at).buildingMarks.alpha, alpha);
}

void MapView::setAnimationHidden(TilePos at, bool hidden) {
    renderer_->edit(at).buildingMarks.isAnimationHidden = hidden;
}

void MapView::markTransport(TilePos at, bool marked) {
    renderer_->edit(at).groundMarks.isBulldozed = marked;
}

void MapView::highlightLand(TilePos at, bool highlighted) {
    renderer_->edit(at).groundMarks.isHighlighted = highlighted;
}

void MapView::showTrafficLights(TilePos at, int frame) {
    renderer_->edit(at).groundMarks.trafficLightFrame = static_cast<std::uint8_t>(frame);
}

void MapView::setBuildingTransparency(double alpha, bool keepMarkers) {
    ViewMode& mode = renderer_->nextMode();
    mode.buildingAlpha = alpha;
    if (!keepMarkers) mode.showsFootprints = alpha < 1;
}

void MapView::showHeatMap(HeatLayer layer) {
    renderer_->showHeatMap(std::move(layer));
}

HeatCell MapView::heatAt(TilePos at) const {
    return renderer_->context().heatAt(at);
}

void MapView::startStopEmitters(bool on) {
    renderer_->nextMode().emittersOn = on;
}

void MapView::runEmitter(TilePos at) {
    preRender();
    if (BuildingEffects* effects = (*renderer_)[at].effects()) effects->runEmitter();
}

bool MapView::isAnimating(TilePos at) const {
    const BuildingEffects* effects = (*renderer_)[at].effects();
    return effects && effects->isAnimating();
}

void MapView::putOutFire(TilePos at) {
    renderer_->needsChanged(at);
}

} // namespace bm
