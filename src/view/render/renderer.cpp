/*
 * Decides which tiles have graphics in the drawn layers and brings them up to date once a frame.
 * Map events do little by themselves: they drop a tile's graphics or mark it stale, and ask for a
 * pass through needsPass_. On the late update preRender reads the view mode and the camera, and if
 * a pass is due, cull walks the tiles and setPresence makes, moves or hides their graphics. A full
 * render puts the whole map in the layers and suspends these passes until fullRenderEnd or until
 * the graphics are discarded.
 */
#include "view/render/renderer.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "engine/display/display.hpp"
#include "engine/system/event_loop.hpp"
#include "view/render/building_effects.hpp"
#include "view/render/design_grid.hpp"
#include "view/render/tile_effects.hpp"
#include "view/render/warmup.hpp"

namespace bm {

namespace {

/// Tiles this far beyond the screen count as in view: wide buildings reach in, and vehicles are about to.
constexpr Vec2 viewMargin{400, 300};
constexpr double spanHeight = 150;
constexpr int columnsPerFullRenderFrame = 10;

/// How far a tile's graphics rise above its centre.
double heightOf(const Tile& tile) {
    const double background = tile.indexBridge >= firstSpanArt ? spanHeight : tileH / 2;
    return tile.building ? std::max<double>(background, tile.building->height) : background;
}

/// The tiles of one column whose centres lie within a box of map space, and perhaps one more at each end.
TileRect columnWithin(int x, const Rect& box) {
    // Down a column, each step in y moves the centre half a tile left and half a tile down, so
    // both sides of the box turn into limits on y. The tighter limit wins at each end, then they
    // are rounded outwards: 3.2 to 7.5 becomes 3 to 8.
    const Vec2 top = gridToScreenXY(x, 0);
    const double first = std::max((top.x - box.xMax) / (tileW / 2), (box.yMin - top.y) / (tileH / 2));
    const double last = std::min((top.x - box.xMin) / (tileW / 2), (box.yMax - top.y) / (tileH / 2));
    return TileRect{{x, floorToInt(first)}, {x, ceilToInt(last)}}.clippedTo(mapTiles);
}

std::optional<ViewMode::Drag> dragIn(const City& city) {
    const Tool tool = city.screen.uiMode.tool;
    const auto& object = city.screen.uiMoveObject;
    if (!object || (tool != Tool::Building && tool != Tool::Move)) return std::nullopt;
    return ViewMode::Drag{object->start, object->dragged, object->mirrored, !city.gameStats.tutorial.firstLoad};
}

} // namespace

Renderer::Renderer(MapView& view) : context_{view, view.art, view.layers, view.art.city, view.art.city.random} {
    City& city = view.art.city;
    tallestPicture_ = spanHeight;
    // cull searches this far below the view, so the largest height in the catalogue must be known
    // before the first pass.
    for (const BuildingSpec& kind : city.catalogue.buildings()) {
        tallestPicture_ = std::max<double>(tallestPicture_, kind.height);
    }

    addDesignGrid(view.layers.grid);
    if (city.gameStats.settings.gridTool) view.layers.grid.setAlpha(LayerStack::gridToolAlpha);

    city.listener.attach(scope_, *this);
    view.art.display.loop().onLateUpdate(scope_, [this] {
        preRender();
        if (context_.city.gameStats.gates.loaded) context_.art.textureBuffer.tickBindQueue();
    });
}

// Mode and camera come first because either may ask for a pass. The flag is cleared before cull
// runs, so a request made during the pass is kept for the next frame.
void Renderer::preRender() {
    if (!context_.city.gameStats.gates.loaded || isFullRender_) return;
    followMode();
    followCamera();
    if (std::exchange(needsPass_, false)) cull();
    water_.moveGlint(context_.view.camera);
}

Rect Renderer::viewRect() const {
    return Rect::around(miniMapRect_.centre(), miniMapRect_.size() + viewMargin * 2);
}

// A hidden tile asks for no pass: it stays stale and is looked at when it comes into view.
TileGraphics& Renderer::edit(TilePos at) {
    if (!isOnGrid(at)) return scrap_;
    TileGraphics& tile = tiles_[at];
    tile.isStale = true;
    if (tile.presence != Presence::Hidden) needsPass_ = true;
    return tile;
}

// Making the graphic goes through edit, so the next pass places it and applies its marks if the
// tile is in view.
BuildingGraphic* Renderer::building(TilePos at) {
    if (!context_.city.map[at].building) return nullptr;
    if (!tiles_[at].building) edit(at).building = std::make_unique<BuildingGraphic>(context_, at);
    return tiles_[at].building.get();
}

void Renderer::showHeatMap(HeatLayer layer) {
    context_.heat = std::move(layer);
    // The count makes the mode differ even when one layer replaces another, and that is what makes
    // followMode mark the tiles stale.
    ++nextMode_.heatLayersShown;
}

void Renderer::followMode() {
    const City& city = context_.city;
    nextMode_.tool = city.screen.uiMode.tool;
    nextMode_.drag = dragIn(city);
    nextMode_.eyeTool = city.gameStats.view.eyeToolView;
    nextMode_.eyeToolCategory = city.gameStats.view.eyeToolCategory;
    // The heat map is flagged as open a moment before its first layer is ready.
    if (!city.gameStats.view.gridView) context_.heat.reset();
    nextMode_.gridView = context_.heat.has_value();
    nextMode_.hasDetail = city.gameStats.settings.detail != Detail::Off;
    if (std::exchange(context_.mode, nextMode_) != nextMode_) markAllStale();
}

void Renderer::followCamera() {
    const Camera& camera = context_.view.camera;
    const Rect screen = context_.art.display.screen().bounds();
    // The corners snap to the centres of the tiles under them, so a small camera movement asks for
    // no pass until a corner crosses into another tile. The margin in viewRect covers what the
    // snapping loses.
    const Vec2 topLeft = gridToScreenXY(camera.tileAt({screen.xMin, screen.yMin}));
    const Vec2 bottomRight = gridToScreenXY(camera.tileAt({screen.xMax, screen.yMax}));
    const Rect corners{topLeft.x, topLeft.y, bottomRight.x, bottomRight.y};
    if (std::exchange(miniMapRect_, corners) != corners) needsPass_ = true;

    if (std::exchange(zoom_, camera.zoom()) == zoom_) return;
    needsPass_ = true;
    for (const TilePos at : shown_) {
        if (BuildingEffects* effects = tiles_[at].effects()) effects->fitToZoom();
    }
}

// Hidden tiles can be left out, since setPresence applies the look anew whenever a tile's presence
// changes.
void Renderer::markAllStale() {
    for (const TilePos at : shown_) tiles_[at].isStale = true;
    needsPass_ = true;
}

/// It visits only the tiles that were in view and those that may be now, so it is cheap enough for every frame.
void Renderer::cull() {
    const Rect view = viewRect();
    water_.show(view);
    std::erase_if(shown_, [&](TilePos at) {
        if (isInView(at, view) || isHeldInView(at)) return false;
        setPresence(at, Presence::Hidden);
        return true;
    });

    const Presence presence = zoom_ >= zoomLevelForWater ? Presence::Lit : Presence::Unlit;
    // Cheap for tiles that are neither stale nor changing presence, as setPresence returns at once
    // for them.
    for (const TilePos at : shown_) setPresence(at, presence);

    const auto admit = [&](TilePos at) {
        shown_.push_back(at);
        setPresence(at, presence);
    };
    // Half a tile is added on three sides because the test is on centres. The bottom reaches down
    // by the tallest picture, as a tower centred below the view may rise into it. isInView then
    // checks each candidate by its real height.
    const Rect centres{view.xMin - tileW / 2, view.yMin - tileH / 2, view.xMax + tileW / 2,
                       view.yMax + tallestPicture_};
    for (int x = 1; x <= maxTilesX; ++x) {
        for (const TilePos at : columnWithin(x, centres)) {
            if (tiles_[at].presence == Presence::Hidden && isInView(at, view)) admit(at);
        }
    }
    const auto& drag = context_.mode.drag;
    // The building being moved needs its graphics even if its tile has left the view; isHeldInView
    // then keeps it in the list.
    if (drag && isOnGrid(drag->start) && tiles_[drag->start].presence == Presence::Hidden) admit(drag->start);
    // Comes last because the steps above may have moved graphics into the layers.
    sortLayers();
}

bool Renderer::isInView(TilePos at, const Rect& view) const {
    const Vec2 centre = gridToScreenXY(at);
    if (centre.x + tileW / 2 <= view.xMin || centre.x - tileW / 2 >= view.xMax || centre.y + tileH / 2 <= view.yMin) {
        return false;
    }
    // With the view ending at 1000, a centre at 1100 counts if the tile rises 150, to 950, but not
    // if it rises 80, to 1020.
    return centre.y < view.yMax || centre.y - heightOf(context_.city.map[at]) < view.yMax;
}

/// A balloon or a dragged building may be on the screen when its tile is not.
bool Renderer::isHeldInView(TilePos at) const {
    const BuildingEffects* effects = tiles_[at].effects();
    return (effects && effects->isAnimating()) || (context_.mode.drag && context_.mode.drag->start == at);
}

// Missing graphics are made here, so dropping them elsewhere is enough to have them rebuilt. A
// tile being hidden keeps its graphics for a quick return, and also its stale flag, since no look
// is applied to it. Once shown it has a background, so that pointer needs no check below.
void Renderer::setPresence(TilePos at, Presence presence) {
    TileGraphics& tile = tiles_[at];
    if (tile.presence == presence && !tile.isStale) return;
    tile.presence = presence;

    const bool shown = presence != Presence::Hidden;
    if (shown && !tile.background) tile.background = std::make_unique<TileBackground>(context_, at);
    if (shown && !tile.building && context_.city.map[at].building) {
        tile.building = std::make_unique<BuildingGraphic>(context_, at);
    }

    if (tile.background) tile.background->setPresence(presence);
    if (tile.building) tile.building->setPresence(presence);
    if (!shown) return;

    tile.background->applyLook(tile.groundMarks);
    if (tile.building) tile.building->applyLook(tile.buildingMarks, tile.groundMarks.isHighlighted);
    tile.isStale = false;
}

void Renderer::sortLayers() const {
    const LayerStack& layers = context_.layers;
    for (const Group* layer : {&layers.building, &layers.railway, &layers.railwayTop, &layers.overpass,
                               &layers.transportOverlay, &layers.road, &layers.path, &layers.subway}) {
        layer->sortByZ();
    }
}

// The map is done ten columns a frame to spread the work, and whenShown is called one frame after
// the last columns, if its owner is still alive. A second call starts over from column 1.
// Finishing does not resume the normal passes: that takes fullRenderEnd.
void Renderer::fullRender(Owner owner, std::function<void()> whenShown) {
    isFullRender_ = true;
    water_.showAll();
    fullRenderSteps_.cancel();
    const auto step = [this, owner, whenShown = std::move(whenShown), first = 1,
                       beganMs = context_.art.display.loop().nowMs()]() mutable {
        if (first <= maxTilesX) {
            const int last = first + columnsPerFullRenderFrame - 1;
            for (const TilePos at : TileRect{{first, 1}, {last, maxTilesY}}) setPresence(at, Presence::Portrait);
            first = last + 1;
            return;
        }
        fullRenderSteps_.cancel();
        sortLayers();
        logLine("fullRender completed.  buildings: {} = {:.1f} ms",
                context_.city.language.comma_value(context_.layers.building.childCount()),
                context_.art.display.loop().nowMs() - beganMs);
        if (owner.alive() && whenShown) whenShown();
    };
    fullRenderSteps_ = context_.art.display.loop().onFrame(scope_, step);
}

void Renderer::fullRenderEnd() {
    fullRenderSteps_.cancel();
    if (!std::exchange(isFullRender_, false)) return;

    // Only the tiles that were in view keep their graphics: those of a whole map take a lot of memory.
    for (const TilePos at : shown_) setPresence(at, Presence::Unlit);
    // The tiles in shown_ have just left Portrait, so those still in it are the ones outside the
    // list. Run the other way round, this would free the graphics of tiles in view.
    for (TileGraphics& tile : tiles_) {
        if (tile.presence != Presence::Portrait) continue;
        tile.background.reset();
        tile.building.reset();
        tile.presence = Presence::Hidden;
    }
    needsPass_ = true;
    // Run at once, so that the view is right without waiting for the next late update.
    preRender();
}

void Renderer::groundChanged(TilePos at) {
    TileGraphics& tile = edit(at);
    tile.background.reset();
    tile.groundMarks = {};
    water_.markStale({at, at});
    // A span or a tower that is new may reach into the view from below it.
    needsPass_ = true;
}

void Renderer::subwayChanged(TilePos at) {
    // The marks stay, unlike in groundChanged, because the ground itself is the same.
    edit(at).background.reset();
}

void Renderer::buildingChanged(TilePos at) {
    TileGraphics& tile = edit(at);
    tile.building.reset();
    tile.buildingMarks = {};
    // A building on a road takes the place of its lamps.
    tile.background.reset();
    needsPass_ = true;
}

void Renderer::animate(TilePos at, TileEffect effect, int order) {
    const bool falls = effect == TileEffect::Destroy || effect == TileEffect::Burst;
    if (falls && (*this)[at].presence != Presence::Hidden) {
        needsPass_ = true;
        burstApart(context_, at, context_.view.textureReference(at));
    }
    if (effect == TileEffect::Build) raiseDustOver(at, "addbuilding", order);
    if (effect == TileEffect::Destroy) raiseDustOver(at, "removebuilding", order);
    if (effect == TileEffect::Unlock) {
        raiseDust(context_, "tile", at, at);
        groundChanged(at);
        buildingChanged(at);
    }
}

// The area is worked out now, as the building may have changed when the delay ends; an order of 5
// waits 7. Nothing is raised if the map has been replaced meanwhile or the tile is hidden. The
// name is kept as a view, so it must outlive the delay, as the callers' literals do.
void Renderer::raiseDustOver(TilePos anchor, std::string_view name, int order) {
    const CityMap& map = context_.city.map;
    const TileRect area = footprint(anchor, map[anchor].building.size());
    context_.art.display.loop().after(scope_, std::floor(order * 1.5), [=, this, generation = map.generation()] {
        if (context_.city.map.generation() != generation || (*this)[anchor].presence == Presence::Hidden) return;
        for (const TilePos at : area) raiseDust(context_, name, at, anchor);
    });
}

// The list and the tiles are emptied together, as a tile in shown_ must not be Hidden. Marks go
// too, and a full render under way is dropped without calling back.
void Renderer::discardGraphics() {
    fullRenderSteps_.cancel();
    isFullRender_ = false;
    shown_.clear();
    water_.markStale(mapTiles);
    for (TileGraphics& tile : tiles_) tile = {};
    needsPass_ = true;
}

void Renderer::mapCleared() {
    discardGraphics();
    context_.heat.reset();
    context_.layers.clearMapLayers();
    context_.art.textureBuffer.destroy();
}

void Renderer::mapBuilt() {
    // Whatever was drawn while the map was being filled in is out of date.
    discardGraphics();
    buildWarmupQueue(context_.art);
}

} // namespace bm
