#include "view/scene/tools/highlights.hpp"

#include "city/actions/tunnels.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/ui.hpp"

#include <map>

namespace bm {
namespace {

constexpr Color idleRunway{0.6, 0, 0, 0.3};
constexpr Color landingGreen{0, 0.6, 0};

std::string_view arrowOf(const Runway& runway) {
    if (runway.isAlongX()) return runway.direction > 0 ? "arrowbottomright" : "arrowtopleft";
    return runway.direction > 0 ? "arrowbottomleft" : "arrowtopright";
}

} // namespace

Highlights::Highlights(SceneContext& scene) : scene_(scene) {
    scene.cameraControl->zoomChanged.connect(scope_, [this] {
        for (const Shape& circle : circles_) circle.setAlpha(circleAlpha());
    });
}

void Highlights::showServiceCircles(TilePos anchor) {
    if (!circleOthers(anchor, Entrance::Growing)) return;
    drawAreaOfEffectCircle(anchor, scene_.layers.overlay, gridToScreenXY(anchor), Entrance::Growing);
}

void Highlights::showServiceCircles(TilePos anchor, const Group& carrier, Entrance entrance) {
    if (circleOthers(anchor, Entrance::AtOnce)) drawAreaOfEffectCircle(anchor, carrier, {}, entrance);
}

bool Highlights::circleOthers(TilePos anchor, Entrance entrance) {
    const CityMap& map = scene_.city.map;
    if (!map[anchor].building || !map[anchor].building->isCityService()) return false;

    for (const Shape& circle : std::exchange(circles_, {})) circle.remove();
    for (const TilePos at : mapTiles) {
        const Building& other = map[at].building;
        if (!other || at == anchor || other->cityService != map[anchor].building->cityService) continue;
        drawAreaOfEffectCircle(at, scene_.layers.overlay, gridToScreenXY(at), entrance);
    }
    return true;
}

void Highlights::drawAreaOfEffectCircle(TilePos anchor, const Group& parent, Vec2 at, Entrance entrance) {
    const Building& building = scene_.city.map[anchor].building;
    const bool grow = entrance == Entrance::Growing;
    const double radius = 50 + 70.0 * building.reach();
    const Image circle = parent.addImage(scene_.ui.display.textures().picture("images/aoe.png"),
                                         {.at = at - Vec2{0, (building.size() - 1) * tileH / 2},
                                          .size = Vec2{2 * radius, radius},
                                          .scale = grow ? 0.01 : 1,
                                          .alpha = circleAlpha()});
    circle.setName("areaOfEffect");
    circle.setBlendMode(BlendMode::Screen);
    circle.toBack();
    if (grow) circle.tweenTo({.scale = 1}, {.time = 400, .easing = easing::outSine});
    circles_.push_back(circle);
}

double Highlights::circleAlpha() const {
    const bool isUnasked = scene_.city.screen.uiMode.tool == Tool::Building && !scene_.gameStats.settings.showAoE;
    return std::clamp(1 - scene_.camera.zoom() / 1.5, 0.1, 1.0) * (isUnasked ? 0.5 : 1);
}

void Highlights::showRunwayHighlight() const {
    const Ui& ui = scene_.ui;
    const CityMap& map = scene_.city.map;
    const Group& layer = scene_.layers.runwayHighlight;
    layer.clear();

    // Where two runways cross, the later one shows.
    std::map<TilePos, const Runway*> working;
    for (const Runway& runway : map.sites.validRunways) {
        for (const TilePos at : runway.tiles) working[at] = &runway;
    }
    for (const TilePos at : mapTiles) {
        const bool isRunway = map[at].building && map[at].building->isRunway;
        if (isRunway && !working.contains(at)) addTileImage(ui, layer, "heatmap", at, idleRunway);
    }
    for (const auto& [at, runway] : working) {
        addTileImage(ui, layer, "heatmap", at, white.withAlpha(0.45)).setBlendMode(BlendMode::Screen);
        const bool isLanding = at == runway->centre;
        ui.assets.getImage(layer, arrowOf(*runway),
                           {.at = gridToScreenXY(at),
                            .size = Vec2{16, 8},
                            .scale = isLanding ? 1.25 : 1,
                            .color = isLanding ? landingGreen : white.withAlpha(0.6)});
    }
    fadeInAnew(layer, 250);
}

void Highlights::showTunnelHighlight() const {
    scene_.layers.tunnelHighlight.clear();
    for (const TunnelPiece& piece : findTunnels(scene_.city.map, TunnelView::Highlight)) {
        addTunnelHighlight(scene_, piece);
    }
    fadeInAnew(scene_.layers.tunnelHighlight, 500);
}

void Highlights::clear() {
    const LayerStack& layers = scene_.layers;
    for (const Shape& circle : std::exchange(circles_, {})) circle.remove();
    for (const Group& layer : {layers.deleteHighlight, layers.landHighlight, layers.aoe}) layer.clear();
    for (const Group& layer : {layers.advancedMode, layers.runwayHighlight, layers.tunnelHighlight}) {
        layer.clear();
        snapAlpha(layer, 0);
    }
}

Image addTileImage(const Ui& ui, const Group& layer, std::string_view frame, TilePos at, const Color& tint) {
    return ui.assets.getImage(layer, frame, {.at = gridToScreenXY(at), .size = Vec2{tileW, tileH}, .color = tint});
}

Image addTunnelHighlight(const SceneContext& scene, const TunnelPiece& piece) {
    Image image = addTileImage(scene.ui, scene.layers.tunnelHighlight, "h" + piece.shape, piece.at);
    image.setBlendMode(BlendMode::Screen);
    return image;
}

} // namespace bm
