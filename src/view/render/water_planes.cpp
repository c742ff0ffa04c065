#include "view/render/water_planes.hpp"

#include "city/world/city_map.hpp"
#include "engine/display/display.hpp"
#include "view/render/camera.hpp"
#include "view/render/map_art.hpp"

namespace bm {

namespace {

constexpr int side = 5; // in tiles
static_assert(maxTilesX % side == 0 && maxTilesY % side == 0);
constexpr int planesPerRow = maxTilesX / side;
constexpr Vec2 planeSize = tileSize * side;
constexpr Vec2 ripplePeriod{256, 128};

/// The soft edge of a shore reaches a little into the next tile.
TileRect withSoftEdge(const TileRect& tiles) {
    return tiles.grownBy(1).clippedTo(mapTiles);
}

TilePos planeOf(TilePos tile) {
    return {(tile.x - 1) / side, (tile.y - 1) / side};
}

} // namespace

WaterPlanes::WaterPlanes(const Group& layer, const CityMap& map) : map_(map), layer_(layer.addGroup()) {
    TextureCache& textures = layer.display()->textures();
    ripples_ = textures.repeatingPicture("images/assets/textures/waternormalmap.png");
    glint_ = layer.addImage(textures.picture("images/assets/textures/waterglint.png"), {.alpha = 0.5});

    for (int y = 1; y <= maxTilesY; y += side) {
        for (int x = 1; x <= maxTilesX; x += side) {
            const TileRect tiles{{x, y}, {x + side - 1, y + side - 1}};
            const Vec2 centre = (gridToScreenXY(tiles.first) + gridToScreenXY(tiles.last)) / 2;
            planes_.push_back({Rect::around(centre, planeSize), tiles});
        }
    }
}

void WaterPlanes::markStale(const TileRect& tiles) {
    const TileRect reach = withSoftEdge(tiles);
    if (reach.empty()) return;
    for (const TilePos cell : TileRect{planeOf(reach.first), planeOf(reach.last)}) {
        planes_[cell.y * planesPerRow + cell.x].isWet.reset();
    }
}

void WaterPlanes::show(const Rect& view) {
    const auto isWanted = [&](Plane& plane) { return plane.box.overlaps(view) && isWet(plane); };
    std::erase_if(shown_, [&](Plane* plane) {
        if (isWanted(*plane)) return false;
        std::exchange(plane->shape, {}).remove();
        return true;
    });
    for (Plane& plane : planes_) {
        if (!isWanted(plane) || plane.shape) continue;
        plane.shape = addShape(plane.box.centre());
        shown_.push_back(&plane);
    }
}

void WaterPlanes::showAll() {
    show({-HUGE_VAL, -HUGE_VAL, HUGE_VAL, HUGE_VAL});
}

void WaterPlanes::moveGlint(const Camera& camera) const {
    if (!glint_) return;
    const Screen& screen = glint_.display()->screen();
    const Vec2 centre = (screen.centre() - camera.pan()) / camera.projection().zoom;
    const Rect patch = Rect::around({centre.x * 0.9, centre.y * 0.95}, screen.size());
    glint_.setPosition(patch.centre());
    glint_.setSize(patch.size());
    glint_.setVisible(std::ranges::any_of(shown_, [&](const Plane* plane) { return plane->box.overlaps(patch); }));
}

bool WaterPlanes::isWet(Plane& plane) const {
    if (!plane.isWet) {
        plane.isWet = false;
        for (const TilePos at : withSoftEdge(plane.tiles)) *plane.isWet |= map_[at].isWater;
    }
    return *plane.isWet;
}

Shape WaterPlanes::addShape(Vec2 centre) const {
    constexpr Vec2 half = planeSize / 2;
    Shape shape = layer_.addPolygon({.at = centre, .points = {{0, -half.y}, {half.x, 0}, {0, half.y}, {-half.x, 0}}});
    // All count their pattern from the map's origin, so no seam shows between them.
    shape.setRepeatingPicture(ripples_, ripplePeriod, -centre);
    shape.setEffect("water");
    return shape;
}

} // namespace bm
