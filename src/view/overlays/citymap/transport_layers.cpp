/*
 * Turns the city's tiles into tinted images, one for each tile and switched-on layer that has
 * something there. addPieces walks the map and sets the order, pictureOf picks the frame from the
 * tile and its transport marks, addPiece places and colours it, and dress makes the layer's own
 * adjustments. Nothing of the city is kept between calls, so each call draws it as it is at that
 * moment.
 */
#include "view/overlays/citymap/transport_layers.hpp"

#include "base/coordinates.hpp"
#include "city/world/city.hpp"
#include "engine/display/display.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/render/map_art.hpp"
#include "view/ui/theme.hpp"

namespace bm {
namespace {

using Layer = TransportLayer;

/// From the bottom up, above the tunnels.
constexpr Layer drawingOrder[] = {Layer::Subway,   Layer::Paths,     Layer::Roads,  Layer::Highway,
                                  Layer::Overpass, Layer::Hyperloop, Layer::Runways};

constexpr Piece stationPiece = 10;
constexpr Piece tunnelPiece = 154;

/// Gives an image the size and the light of its layer.
void dress(const Image& piece, Layer layer, const Tile& tile) {
    switch (layer) {
    case Layer::Roads:
    case Layer::Highway:
    case Layer::Hyperloop: piece.setAlpha(tile.isTunnelExit() ? 0.5 : 1); break;
    // Pieces are anchored at the bottom, so the extra quarter of height goes upwards.
    case Layer::Overpass: piece.setScale({1, 1.25}); break;
    case Layer::Subway: piece.setColor(lightened(layerLooks[layer].color, 0.2)); break;
    case Layer::Runways:
        // The negative width flips the picture for a mirrored building; either way it is a tenth
        // larger.
        piece.setScale({tile.building.mirrorBuilding ? -1.1 : 1.1, 1.1});
        piece.setEffect("brightness", {{"intensity", 2}});
        break;
    default: break;
    }
}

} // namespace

LayerPainter::LayerPainter(MapArt& art)
    : art_(art), roads_(art.display.textures().sheet("images/assets/textures/citymaproads.png")),
      railway_(art.display.textures().sheet("images/assets/textures/citymaprailway.png")),
      paths_(art.display.textures().sheet("images/assets/textures/citymappaths.png")) {}

void LayerPainter::addPieces(const Group& parent, const LayerSwitches& switches) const {
    // Tunnels get a pass of their own over the whole map. In the walk below, a tile's tunnel could
    // cover the pieces of neighbours drawn before it.
    if (switches[Layer::Tunnels]) {
        for (const TilePos at : mapTiles) addPiece(parent, Layer::Tunnels, at);
    }
    for (const TilePos at : mapTiles) {
        for (const Layer layer : drawingOrder) {
            if (switches[layer]) addPiece(parent, layer, at);
        }
    }
}

void LayerPainter::addPiece(const Group& parent, Layer layer, TilePos at) const {
    const Picture picture = pictureOf(layer, at);
    if (!picture) return;
    // With the anchor at the bottom, going half a tile down centres an unstretched piece on the
    // tile's own point.
    const Image piece = parent.addImage(picture, {.at = gridToScreenXY(at) + Vec2{0, tileSize.y / 2},
                                                  .size = tileSize,
                                                  .color = layerLooks[layer].color,
                                                  .anchor = anchors::bottom});
    dress(piece, layer, art_.city.map[at]);
}

/// Empty where the tile has nothing of that layer.
Picture LayerPainter::pictureOf(Layer layer, TilePos at) const {
    const Tile& tile = art_.city.map[at];
    const TransportMarks& marks = art_.city.map.getTileStats(at).transport;
    // The sheet is asked only where the layer applies, so the marks of other tiles don't reach it.
    const auto frameIf = [](bool applies, const Sheet& sheet, Piece piece) {
        return applies ? sheet.frame(piece) : Picture();
    };

    switch (layer) {
    // isHighway divides the road tiles between two layers that share a sheet and a piece number,
    // so no tile is drawn by both.
    case Layer::Roads: return frameIf(tile.isRoad() && !marks.isHighway, roads_, marks.roadTile);
    case Layer::Highway: return frameIf(tile.isRoad() && marks.isHighway, roads_, marks.roadTile);
    case Layer::Overpass: return frameIf(tile.isOverpass(), roads_, marks.overpassTile);
    case Layer::Paths: return frameIf(tile.isPath(), paths_, marks.indexPath);
    case Layer::Hyperloop: return frameIf(tile.isRailway(), railway_, marks.railwayTile);
    case Layer::Subway:
        // A station takes the place of any track on the same tile.
        if (tile.building.hasSubway()) return railway_.frame(stationPiece);
        return frameIf(tile.isSubway(), railway_, marks.subwayTile);
    case Layer::Tunnels: return frameIf(marks.isTunnel, roads_, tunnelPiece);
    case Layer::Runways:
        if (tile.building && tile.building->isRunway) return art_.textureBuffer.getTexture(tile.building.name());
        break;
    case Layer::Count: break;
    }
    return {};
}

} // namespace bm
