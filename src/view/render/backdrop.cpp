#include "view/render/backdrop.hpp"

#include "city/world/city.hpp"
#include "engine/display/display.hpp"
#include "view/render/camera.hpp"

namespace bm {

WaterPlanes::WaterPlanes(const Group& layer) {
    constexpr int side = 5;
    static_assert(maxTilesX % side == 0 && maxTilesY % side == 0);
    constexpr Vec2 half{side * tileW / 2, side * tileH / 2};
    constexpr Vec2 period{256, 128};
    TextureCache& textures = layer.display()->textures();
    const Picture water = textures.repeatingPicture("images/assets/textures/waternormalmap.png");

    for (const TilePos cell : TileRect{{0, 0}, {maxTilesX / side - 1, maxTilesY / side - 1}}) {
        const TileRect tiles{{cell.x * side + 1, cell.y * side + 1}, {(cell.x + 1) * side, (cell.y + 1) * side}};
        const Vec2 centre = (gridToScreenXY(tiles.first) + gridToScreenXY(tiles.last)) / 2;
        const Shape shape =
            layer.addPolygon({.at = centre, .points = {{0, -half.y}, {half.x, 0}, {0, half.y}, {-half.x, 0}}});
        // All count their pattern from the map's origin, so no seam shows between them.
        shape.setRepeatingPicture(water, period, -centre);
        shape.setEffect("water");
        planes_.push_back({tiles, Rect::around(centre, half * 2), shape});
    }
    glint_ = layer.addImage(textures.picture("images/assets/textures/waterglint.png"), {.alpha = 0.5});
}

void WaterPlanes::follow(const CityMap& map, const Camera& camera) {
    if (!glint_) return;
    if (std::exchange(isStale_, false)) findWater(map);

    const Screen& screen = glint_.display()->screen();
    const Vec2 centre = (screen.centre() - camera.pan()) / camera.projection().zoom;
    const Rect patch = Rect::around({centre.x * 0.9, centre.y * 0.95}, screen.size());
    glint_.setPosition(patch.centre());
    glint_.setSize(patch.size());
    glint_.setVisible(std::any_of(planes_.begin(), planes_.end(),
                                  [&](const Plane& plane) { return plane.isWet && plane.box.overlaps(patch); }));
}

void WaterPlanes::findWater(const CityMap& map) {
    for (Plane& plane : planes_) {
        plane.isWet = false;
        // The soft edge of a shore reaches a little into the next tile.
        for (const TilePos at : plane.tiles.grownBy(1).clippedTo(mapTiles)) plane.isWet |= map[at].isWater;
        plane.shape.setVisible(plane.isWet);
    }
}

void addDesignGrid(const Group& layer) {
    const auto topCorner = [](int x, int y) { return gridToScreenXY(x, y) - Vec2{0, tileH / 2}; };
    for (int i = 1; i <= maxTilesX + 1; ++i) {
        const Stroke stroke = i % 5 == 1 ? Stroke{2, white} : Stroke{1, white.withAlpha(0.5)};
        layer.addLine({topCorner(i, 1), topCorner(i, maxTilesY + 1)}, stroke);
        layer.addLine({topCorner(1, i), topCorner(maxTilesX + 1, i)}, stroke);
    }
}

} // namespace bm
