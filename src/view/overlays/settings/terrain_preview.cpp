#include "view/overlays/settings/terrain_preview.hpp"

#include "base/coordinates.hpp"
#include "city/world/city.hpp"
#include "city/world/terrain/new_map.hpp"
#include "engine/display/bitmap.hpp"
#include "engine/display/display.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/render/map_art.hpp"
#include "view/ui/palette.hpp"

namespace bm {
namespace {

constexpr Vec2 previewSize{680, 340};
constexpr double widestCapture = 4000;
constexpr Color waterColor{0.3, 0.4, 0.55};

bool isLockedAfterHardReset(TilePos tile) {
    constexpr int reach = 10;
    return std::abs(tile.x - maxTilesX / 2) > reach || std::abs(tile.y - maxTilesY / 2) > reach;
}

Color shadeOf(const TerrainCell& cell, bool isLocked) {
    const double light = mclamp(cell.noise, 0.25, 0.6) + 0.4 - (isLocked ? 0.2 : 0);
    return Color::grey(std::floor(light * 100) / 100);
}

/// The land's tiles on transparency.
Bitmap paintLand(MapArt& art, const LandscapeChoice& landscape, ResetMode mode) {
    const Sheet ground = art.groundBuffer.getTexture(landscape.groundType);
    const Group land = art.display.offstage().addGroup();
    for (const TilePos at : mapTiles) {
        const TerrainCell& cell = landscape.grid[at];
        if (cell.index == 0) continue;
        const bool isLocked = mode == ResetMode::Hard ? isLockedAfterHardReset(at) : art.city.map.isTileLocked(at);
        land.addImage(ground.frame(cell.index),
                      {.at = gridToScreenXY(at), .size = tileSize, .color = shadeOf(cell, isLocked)});
    }

    // A tile is only a few pixels wide here, so it is drawn at twice the size and then halved.
    const Rect wholeMap = Rect::around({0, tileH / 2}, tileSize * maxTilesX);
    const double pixelsWide = std::min(2 * previewSize.x * art.display.screen().pixelsPerUnit, widestCapture);
    const Bitmap large = art.display.capture(land, wholeMap, pixelsWide / wholeMap.width());
    land.remove();
    return large.halved();
}

} // namespace

Group addTerrainPreview(MapArt& art, const Group& parent, const LandscapeChoice& landscape, ResetMode mode) {
    const Vec2 half = previewSize / 2;
    Group preview = parent.addGroup();
    preview.setScale({1, art.city.gameStats.settings.yScaleOffset});
    preview.addPolygon({.points = {{-half.x, 0}, {0, -half.y}, {half.x, 0}, {0, half.y}},
                        .color = waterColor,
                        .stroke = {3, uiColour3}});
    preview.addImage(art.display.textures().fromBitmap(paintLand(art, landscape, mode)), {.size = previewSize});
    return preview;
}

} // namespace bm
