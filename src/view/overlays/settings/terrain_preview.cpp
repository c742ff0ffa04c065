#include "view/overlays/settings/terrain_preview.hpp"

#include "city/world/city.hpp"
#include "city/world/terrain/new_map.hpp"
#include "city/world/water.hpp"
#include "engine/display/bitmap.hpp"
#include "engine/display/display.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/overlays/settings/settings_rules.hpp"
#include "view/render/map_art.hpp"

#include <numbers>

namespace bm {
namespace {

constexpr double previewWidth = 680;
constexpr Color waterColour{0.3, 0.4, 0.55};
/// The share of a shore tile that is land.
constexpr double shoreCover = 0.6;

/// A tile is a speck at this size, so the colour of its middle can stand for all of it.
Color colourOfGround(MapArt& art, int groundType) {
    const Group sample = art.display.offstage().addGroup();
    sample.addImage(art.groundBuffer.getTexture(groundType).frame(landPiece), {.size = tileSize});
    const Bitmap middle = art.display.capture(sample, Rect::around({}, {16, 16}), 1);
    sample.remove();
    const Pixel mean = middle.halved().halved().halved().halved().pixel(0, 0);
    return {mean.r / 255.0, mean.g / 255.0, mean.b / 255.0};
}

/// One pixel to a tile, seen from above.
Bitmap paintTerrain(const CityMap& map, const TerrainGrid& grid, const Color& ground, ResetMode mode) {
    Bitmap bitmap({maxTilesX, maxTilesY}, Pixel::of(waterColour));
    for (const TilePos at : mapTiles) {
        const TerrainCell& cell = grid[at];
        if (cell.index == 0) continue;
        const bool isLocked = mode == ResetMode::Hard ? isLockedAfterHardReset(at) : map.isTileLocked(at);
        const Color land = mix(black, ground, previewShade(cell.noise, isLocked));
        bitmap.setPixel(at.x - 1, at.y - 1, mix(waterColour, land, cell.index == landPiece ? 1 : shoreCover));
    }
    return bitmap;
}

} // namespace

Group addTerrainPreview(MapArt& art, const Group& parent, const LandscapeChoice& landscape, ResetMode mode) {
    const Color ground = colourOfGround(art, landscape.groundType);
    const Picture picture = art.display.textures().fromBitmap(paintTerrain(art.city.map, landscape.grid, ground, mode));
    const double side = previewWidth / std::numbers::sqrt2;

    const Group preview = parent.addGroup();
    preview.setScale({1, tileH / tileW * art.city.gameStats.settings.yScaleOffset});
    const Group turned = preview.addGroup();
    turned.setRotation(45);
    turned.addImage(picture, {.size = Vec2{side, side}});
    turned.addRect({.size = {side, side}, .color = transparent, .stroke = {3, uiColour3}});
    return preview;
}

} // namespace bm
