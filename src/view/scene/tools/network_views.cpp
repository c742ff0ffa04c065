#include "view/scene/tools/network_views.hpp"

#include "city/actions/tunnels.hpp"
#include "city/world/city.hpp"
#include "city/world/map_rebuild.hpp"
#include "view/render/map_art.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr double fadeMs = 150;
constexpr Vec2 tunnelSize{tileW, 62.5};

void setAlpha(std::initializer_list<Group> layers, double alpha) {
    for (const Group& layer : layers) snapAlpha(layer, alpha);
}

/// Draws the network's stations once more, above the faded city.
void copyStations(SceneContext& scene, Network network) {
    const Group& layer = scene.layers.subwayOverlay;
    layer.clear();
    for (const TilePos at : mapTiles) {
        const Building& building = scene.city.map[at].building;
        if (!building) continue;
        if (network == Network::Subway ? !building->hasSubway : !isBuildingARailStation(building->name)) continue;

        const Image copy = layer.addImage(scene.art.textureBuffer.getTexture(building->name),
                                          {.at = gridToScreenXY(at) + Vec2{0, tileH / 2},
                                           .size = Vec2{1.0 * building->width, 1.0 * building->height},
                                           .anchor = anchors::bottom});
        copy.setScale({building.mirrorBuilding ? -1.0 : 1.0, 1});
        copy.setZ(depthKey(at, building->size));
        if (network == Network::Subway) continue;
        addTint(copy, Tint::Yellow);
        copy.setAlpha(0.75);
    }
    layer.sortByZ();
    layer.fadeIn(fadeMs);
}

void drawTunnels(SceneContext& scene) {
    const Group& layer = scene.layers.tunnel;
    const Sheet sheet = scene.ui.display.textures().sheet("images/assets/textures/tunnels.png");
    layer.clear();
    for (const TunnelPiece& piece : findTunnels(scene.city.map, TunnelView::Subway)) {
        const Image image =
            layer.addImage(sheet.frame(piece.shape), {.at = gridToScreenXY(piece.at), .size = tunnelSize});
        image.setZ(depthKey(piece.at, 1) + (piece.isExit ? 1 : 0));
    }
    layer.sortByZ();
}

void dimSurface(const LayerStack& layers, bool dimmed) {
    setAlpha({layers.land, layers.building, layers.transportOverlay}, dimmed ? 0.1 : 1);
    setAlpha({layers.landWater}, dimmed ? 0.1 : LayerStack::foamAlpha);
    setAlpha({layers.path, layers.streets, layers.overpasses, layers.railways}, dimmed ? 0.25 : 1);
    for (const Group& layer : {layers.weather, layers.balloon, layers.cloud, layers.water}) layer.setVisible(!dimmed);
}

void showSubwayView(SceneContext& scene) {
    const LayerStack& layers = scene.layers;
    dimSurface(layers, true);
    setAlpha({layers.subway, layers.tunnel, layers.subwayOverlay}, 0);
    copyStations(scene, Network::Subway);
    drawTunnels(scene);
    layers.subway.fadeIn(fadeMs);
    layers.tunnel.fadeIn(fadeMs);
}

void hideSubwayView(SceneContext& scene) {
    const LayerStack& layers = scene.layers;
    setAlpha({layers.subway, layers.subwayOverlay, layers.tunnel}, 0);
    layers.tunnel.clear();
    dimSurface(layers, false);
    if (scene.gameStats.view.raining) layers.weather.setAlpha(1);
}

/// Only for the networks that lie on the ground, where others can cover them.
void fadeOtherNetworks(const LayerStack& layers, Network network, double alpha) {
    if (network != Network::Road && network != Network::Path) return;
    if (network == Network::Path) setAlpha({layers.streets}, alpha);
    setAlpha({layers.overpasses, layers.railways}, alpha);
}

} // namespace

void showNetworkView(SceneContext& scene, Network network) {
    scene.tools->showGrid(0.15);
    if (network == Network::Subway) return showSubwayView(scene);

    if (network == Network::Railway) copyStations(scene, network);
    scene.map.setBuildingTransparency(0.3);
    fadeOtherNetworks(scene.layers, network, 0.4);
}

void hideNetworkView(SceneContext& scene, Network network) {
    if (network == Network::Subway) hideSubwayView(scene);
    scene.layers.subwayOverlay.clear();
    fadeOtherNetworks(scene.layers, network, 1);
}

} // namespace bm
