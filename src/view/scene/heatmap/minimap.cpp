#include "view/scene/heatmap/minimap.hpp"

#include "base/numbers.hpp"
#include "city/world/city.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr PixelSize pixels{2 * maxTilesX, maxTilesY};
constexpr Vec2 extent{pixels.width, pixels.height};
constexpr double mapUnitsPerPixel = tileW / 2;

/// Each tile is two pixels wide and one high, which makes the map a diamond.
void paintTile(Bitmap& bitmap, TilePos at, const Color& color) {
    const int column = at.x - at.y + maxTilesX - 1;
    const int row = (at.x + at.y) / 2 - 1;
    bitmap.setPixel(column, row, color);
    bitmap.setPixel(column + 1, row, color);
}

TilePos tileAt(Vec2 point) {
    const double diagonal = point.y + extent.y / 2;
    return clampToMap({floorToInt(diagonal + point.x / 2), floorToInt(diagonal - point.x / 2)});
}

Bitmap paintIsland(const CityMap& map) {
    Bitmap bitmap(pixels);
    for (const TilePos at : mapTiles) {
        if (!map[at].isWater) paintTile(bitmap, at, Color::grey(0.6));
    }
    for (const TilePos at : mapTiles) {
        const Occupancy& occupancy = map.getTileStats(at).occupancy;
        if (occupancy.isBuilding()) paintTile(bitmap, at, Color::grey(occupancy.isTree ? 0.5 : 0.3));
    }
    return bitmap;
}

void addViewport(const Group& minimap, const MapView& map) {
    const Shape frame = minimap.addRect({.color = white.withAlpha(0.25), .stroke = {1, white.withAlpha(0.75)}});
    frame.setName("viewport");
    frame.setBlendMode(BlendMode::Screen);
    const auto follow = [frame, &map] {
        const Rect view = map.miniMapRect();
        frame.setPosition(view.centre() / mapUnitsPerPixel);
        frame.setSize(view.size() / mapUnitsPerPixel);
    };
    follow();
    frame.onFrame(follow);
}

} // namespace

Minimap::Minimap(SceneContext& scene, const Group& parent) : Group(parent.addGroup()) {
    setScale(0.75);
    const Vec2 half = extent / 2;
    addPolygon({.at = {0, 0.5},
                .points = {{-half.x, 0}, {0, -half.y}, {half.x, 0}, {0, half.y}},
                .color = {0.23, 0.4, 0.6},
                .stroke = {3, uiColour3}});
    TextureCache& textures = scene.ui.display.textures();
    addImage(textures.fromBitmap(paintIsland(scene.city.map)));
    heat_ = addImage(textures.fromBitmap(Bitmap(pixels)), {.alpha = 0.6});
    addViewport(*this, scene.map);

    const Shape area = addTouchArea(*this, {}, extent);
    area.setName("minimap");
    area.onTouch([&scene, area](const Touch& touch) {
        if (touch.ended()) scene.camera.centreOn(tileAt(area.toLocal(touch.at)));
        return true;
    });
}

void Minimap::showHeat(const HeatLayer& layer) const {
    constexpr double faintest = 0.1;
    constexpr Color red{0.65, 0, 0};

    Bitmap bitmap(pixels);
    for (const TilePos at : mapTiles) {
        const HeatCell& cell = layer.cells[at];
        if (cell.strength() >= faintest) paintTile(bitmap, at, cell.isBad ? red : heatGood);
    }
    TextureCache::rewrite(heat_.picture(), bitmap);
}

} // namespace bm
