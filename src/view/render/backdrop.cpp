#include "view/render/backdrop.hpp"

#include "engine/display/display.hpp"
#include "view/render/camera.hpp"

namespace bm {

void addWaterPlanes(const Group& layer) {
    constexpr Vec2 half{maxTilesX * tileW / 6, maxTilesY * tileH / 6};
    constexpr Vec2 period{256, 128};
    const Picture water = layer.display()->textures().repeatingPicture("images/assets/textures/waternormalmap.png");

    for (const TilePos cell : TileRect{{-1, -1}, {1, 1}}) {
        const Vec2 centre{(cell.x - cell.y) * half.x, (cell.x + cell.y) * half.y + tileH / 2};
        const Shape plane =
            layer.addPolygon({.at = centre, .points = {{0, -half.y}, {half.x, 0}, {0, half.y}, {-half.x, 0}}});
        // All count their pattern from the map's origin, so no seam shows between them.
        plane.setRepeatingPicture(water, period, -centre);
        plane.setEffect("water");
    }
}

Image addWaterGlint(const Group& layer) {
    return layer.addImage(layer.display()->textures().picture("images/assets/textures/waterglint.png"), {.alpha = 0.5});
}

void moveWaterGlint(const Image& glint, const Camera& camera) {
    if (!glint) return;
    const Screen& screen = glint.display()->screen();
    const Vec2 centre = (screen.centre() - camera.pan()) / camera.projection().zoom;
    glint.setPosition({centre.x * 0.9, centre.y * 0.95});
    glint.setSize(screen.size());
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
