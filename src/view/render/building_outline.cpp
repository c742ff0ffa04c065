#include "view/render/building_outline.hpp"

#include "city/world/city.hpp"
#include "engine/display/display.hpp"
#include "view/render/building_parts.hpp"
#include "view/render/map_art.hpp"
#include "view/render/map_view.hpp"

namespace bm {

namespace {

/// In pixels of the half-size copy.
constexpr double glowSize = 12;

/// The glow is costly, so it is worked out once, at half the size at which it is shown.
Picture glowAround(Display& display, const Picture& picture, Vec2 size) {
    const Rect frame = Rect::around({}, size / 2 + Vec2{glowSize, glowSize} * 2);
    const Group bench = display.offstage().addGroup();

    const Image small = bench.addImage(picture, {.size = size / 2});
    const Image framed = bench.addImage(display.snapshot(bench, frame, 1), {.size = frame.size()});
    small.remove();
    framed.setEffect("outlineGlow", {{"size", glowSize}});
    Picture glow = display.snapshot(bench, frame, 1);
    bench.remove();
    return glow;
}

} // namespace

void BuildingOutline::setValid(bool valid) const {
    border.setColor(valid ? white : Color{0.6, 0, 0});
    setFill(image, valid ? Wash{} : Wash{"colourise", {0.5, 0, 0}});
}

void BuildingOutline::setMirrored(bool mirrored) const {
    group.setScale({mirrored ? -1.0 : 1.0, 1});
}

BuildingOutline addBorder(MapView& view, const Group& parent, TilePos anchor) {
    MapArt& art = view.art;
    const Building& building = art.city.map[anchor].building;
    if (!building) return {};

    const Picture picture = art.textureBuffer.getTexture(getBuildingPNGName(view.textureReference(anchor)));
    const Vec2 size = pictureSize(*building.spec);

    BuildingOutline outline{.group = parent.addGroup({0, (tileH - size.y) / 2})};
    outline.border = outline.group.addImage(glowAround(art.display, picture, size), {.scale = 2});
    outline.image = outline.group.addImage(picture, {.size = size});
    outline.setMirrored(building.mirrorBuilding);
    if (art.city.gameStats.view.gridView) setFill(outline.image, view.heatAt(anchor).wash());
    return outline;
}

} // namespace bm
