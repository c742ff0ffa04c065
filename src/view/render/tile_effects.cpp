#include "view/render/tile_effects.hpp"

#include "city/world/map_rebuild.hpp"
#include "view/render/building_parts.hpp"
#include "view/render/tile_background.hpp"

namespace bm {

namespace {

struct Ghost {
    Picture picture;
    Vec2 size;
    int footprint = 1;
    bool mirrored = false;
    double drop = 0;
};

void crumble(const RenderContext& context, TilePos at, const Ghost& ghost) {
    if (!ghost.picture) return;
    const Vec2 foot = gridToScreenXY(at) + Vec2{0, tileH / 2 + ghost.drop};
    const Image image =
        context.layers.hidden.addImage(ghost.picture, {.at = foot, .size = ghost.size, .anchor = anchors::bottom});
    image.setScale({ghost.mirrored ? -1.0 : 1.0, 1});
    image.setEffect("explode", {{"baseHeight", 1 - tileH / 2 / ghost.size.y}, {"size", 1.0 * ghost.footprint}});
    image.setZ(depthKey(at, ghost.footprint));
    context.layers.building.insert(image); // A thousand may fall at once, so the renderer sorts them in together.

    // A tower takes longer to fall than a hut.
    const double tallness = std::clamp(ghost.size.y / ghost.footprint / tileH / 2, 1.0, 3.0);
    const double step = 0.02 - 0.005 * tallness;
    image.onFrame([image, step, time = 0.0]() mutable {
        time += step;
        if (time >= 1) return image.remove();
        image.setEffectValue("time", time);
    });
}

} // namespace

void raiseDust(const RenderContext& context, std::string_view name, TilePos at, TilePos anchor) {
    const Emitter dust = context.layers.hidden.addEmitter(effectFile(name));
    dust.setPosition(gridToScreenXY(at));
    scaleParticles(dust, context.view.camera.zoom());
    // Just in front of a building on that tile, whichever of the two is drawn first.
    dust.setZ(depthKey(anchor, 1) + buildingOffsetX);
    context.layers.building.insertByZ(dust);
    dust.removeWhenSpent();
}

void burstApart(const RenderContext& context, TilePos at, std::string_view texture) {
    const Tile& tile = context.city.map[at];
    if (const Building& building = tile.building) {
        const std::string name = building->isCarpark() ? std::string(texture) : getBuildingPNGName(building->name);
        crumble(context, at,
                {.picture = context.art.textureBuffer.getTexture(name),
                 .size = pictureSize(*building.spec),
                 .footprint = building->size,
                 .mirrored = building.mirrorBuilding});
    }
    if (const auto span = spanArtOf(context.art, tile)) {
        crumble(context, at,
                {.picture = span->picture,
                 .size = span->picture.size() * artScale,
                 .mirrored = span->mirrored,
                 .drop = span->drop});
    }
}

} // namespace bm
