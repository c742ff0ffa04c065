/*
 * Takes one picture of the whole city, fits it to the screen and lays coloured pictures of the
 * transport networks over it. The constructor starts a full render of the map, and showPicture,
 * its callback, builds the rest: picture, dimming, canvases, tap area and controls, in that order.
 * The legend changes switches_, from which drawLayers makes the canvases anew. City and networks
 * both go through addPictureOf, so they share one scale and lie exactly over each other. exitScene
 * resets the zoom and brings emitters, clouds and weather back.
 */
#include "view/overlays/citymap/city_map_overlay.hpp"

#include "base/coordinates.hpp"
#include "city/world/city.hpp"
#include "engine/display/texture_cache.hpp"
#include "engine/display/window.hpp"
#include "view/overlays/citymap/map_legend.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/widgets/choice_menu.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr Color backgroundGrey = Color::grey(0.2);
constexpr double stripHeight = 40;
constexpr double margin = 16;
constexpr double figurePitch = 24;
constexpr double legendBarHeight = 40;

constexpr double fireDelayMs = 500;
constexpr double tapPauseMs = 500;

/// A tile is only a few pixels wide here, so all is drawn larger and then halved, up to this many times.
constexpr int cityHalvings = 2;
constexpr int layerHalvings = 1;
// In pixels before halving; the window's texture limit may lower it further.
constexpr int widestCapture = 5200;

/// Band by band, since the whole would take sixteen times the memory of what is left of it.
Bitmap captureHalved(Display& display, const Group& mapSpace, double pixelsPerUnit, int halvings) {
    // pixelsPerUnit counts the pixels before halving. The height of a band has to halve evenly:
    // after two halvings 512 rows become 128, and the band that starts at row 1024 goes to row 256
    // of the picture.
    constexpr int bandHeight = 512;
    const Rect& whole = MapFrame::pictured;
    const int height = roundToInt(whole.height() * pixelsPerUnit);
    // Clamped, so that the last band ends at the edge of the area: of 1300 rows, the third band
    // takes 1024 to 1300.
    const auto edgeAt = [&](int y) { return whole.yMin + whole.height() * std::min(y, height) / height; };

    Bitmap picture({roundToInt(whole.width() * pixelsPerUnit) >> halvings, height >> halvings});
    for (int top = 0; top < height; top += bandHeight) {
        const Rect area{whole.xMin, edgeAt(top), whole.xMax, edgeAt(top + bandHeight)};
        Bitmap band = display.capture(mapSpace, area, pixelsPerUnit);
        for (int i = 0; i < halvings; ++i) band = band.halved();
        for (int y = 0; y < band.height(); ++y)
            std::copy_n(band.row(y), picture.width(), picture.row((top >> halvings) + y));
    }
    return picture;
}

void addFireMarker(const Group& parent, Vec2 at) {
    const Group marker = parent.addGroup(at);
    // The particle sizes below are in the marker's own units, so a start of 5 comes out as 1.25.
    marker.setScale(0.25);
    for (const std::string_view file : {"effects/firesmoke.json", "effects/fire.json"}) {
        EmitterSettings& settings = marker.addEmitter(file).settings();
        settings.startParticleSize = 5;
        settings.startParticleSizeVariance = 2;
        settings.finishParticleSize = 15;
        settings.finishParticleSizeVariance = 5;
    }
}

bool isAnyOn(const LayerSwitches& switches) {
    return std::ranges::find(switches, true) != switches.end();
}

} // namespace

CityMapOverlay::CityMapOverlay(const SceneSetup& setup)
    : Overlay(setup), scene_(cityScene(ui)), frame_(MapFrame::fittedTo(ui.screen().size())), painter_(scene_.art) {
    // Until the picture is ready, the frozen city shows through.
    createScreenLock(ui, view, 0).toBack();
    // Hidden before the render starts, so that neither can get into the picture.
    showScenery(false);
    scene_.map.fullRender(scope, [this] { showPicture(); });
}

void CityMapOverlay::exitScene() {
    scene_.camera.zoomAbout(ui.screen().centre(), defaultZoom);
    // showPicture has ended the render already, unless the player leaves before the picture is
    // ready; then this is the only call that does.
    scene_.map.fullRenderEnd();
    scene_.map.startStopEmitters(true);
    showScenery(true);
}

void CityMapOverlay::showScenery(bool isShown) const {
    scene_.layers.cloud.setVisible(isShown);
    scene_.layers.weather.setVisible(isShown);
}

void CityMapOverlay::addControls() {
    const Screen& screen = ui.screen();
    root.addRect({.at = {screen.centre().x, stripHeight / 2},
                  .size = {screen.width, stripHeight},
                  .color = Color::grey(0.13, 0.8)});
    setHeading(ui.translate("city map"));
    addCloseButton();

    // The column is stacked downwards from here. With the figures, they sit at 60 and 84 and the
    // bar starts at 104; without them it starts at 48.
    double top = stripHeight + margin / 2;
    if (ui.gameStats.gates.myMap) {
        addFigure(top + figurePitch / 2, ui.translate({"residential", "people"}), ui.gameStats.totals.residential);
        addFigure(top + figurePitch * 1.5, ui.translate("employment"), ui.gameStats.totals.totalJobs());
        top += 2 * figurePitch + margin / 2;
    }
    const Rect bar{screen.left + margin, top, screen.left + margin + legendWidth, top + legendBarHeight};
    addDropDownBox(ui, root, bar, ui.translate("transportation"), [this, bar] {
        openLegend({bar.centre().x, bar.yMax + 4});
    });
    root.toFront();
}

void CityMapOverlay::addFigure(double y, const std::string& label, std::int64_t value) {
    const double left = ui.screen().left + margin + 4;
    const TextOptions name{.text = label,
                           .at = {left, y},
                           .size = 17,
                           .color = uiColour2,
                           .width = legendWidth * 0.6,
                           .align = Align::Left,
                           .oneLine = true};
    const TextOptions number{.text = ui.comma_value(value),
                             .at = {left + legendWidth - 8, y},
                             .size = 17,
                             .color = uiColour1,
                             .align = Align::Right};
    for (const TextOptions& text : {name, number}) ShadowedText(ui, root, text);
}

void CityMapOverlay::openLegend(Vec2 at) {
    const auto onSwitched = [this](TransportLayer layer, bool isOn) {
        // drawLayers reads switches_, so the switch is set first. A layer that goes off has no
        // entrance to play, hence the nullopt.
        switches_[layer] = isOn;
        drawLayers(isOn ? std::optional(layer) : std::nullopt);
    };
    showLegend(ui, root, at, switches_, onSwitched, [this] {
        // The legend closes on the press, but the map acts on the release. Without the pause, the
        // release of that same touch could close the overlay and move the camera.
        tapsAllowed_ = false;
        root.after(tapPauseMs, [this] { tapsAllowed_ = true; });
    });
}

void CityMapOverlay::showPicture() {
    const Screen& screen = ui.screen();
    map_ = view.addGroup(screen.centre());
    // Large enough for a window that is stretched meanwhile.
    const Vec2 everywhere = screen.size() * 3;
    map_.addRect({.size = everywhere, .color = backgroundGrey});

    const Group& city = scene_.layers.master;
    // The capture has to come between the two changes of alpha: the city is opaque while it is
    // taken, and hidden once the picture stands in for it.
    city.setAlpha(1);
    picture_ = addPictureOf(city, map_, cityHalvings);
    picture_.setName("cityPicture");
    city.setAlpha(0);
    scene_.map.fullRenderEnd();

    // Two alphas multiply here: the colour's 0.3 is the full strength, and the shape's own, 0 for
    // now, is what drawLayers moves between 0 and 1.
    dimming_ = map_.addRect({.size = everywhere, .color = backgroundGrey.withAlpha(0.3), .alpha = 0});
    canvases_ = map_.addGroup();

    const Shape tapArea = addTouchArea(map_, {}, frame_.size());
    trackPresses(tapArea, [this](const PressEvent& event) {
        // The press counts from the corner of the tap area, but tileAt from its middle.
        if (event.phase == PressPhase::Release) goTo(event.at - frame_.size() / 2);
    });

    addControls();
    liftCover();
    if (!ui.gameStats.gates.myMap) map_.after(fireDelayMs, [this] { markFires(); });
}

/// The frozen city comes to lie over the picture, and fades from there.
void CityMapOverlay::liftCover() {
    const Group cover = view.addGroup();
    for (const DisplayObject& part : scene_.layers.screenCapture.children()) cover.insert(part);
    cover.after(250, [cover] { cover.fadeAway(500); });
}

void CityMapOverlay::markFires() const {
    for (const TilePos at : mapTiles) {
        if (scene_.city.map[at].building.isOnFire) addFireMarker(map_, frame_.fromMap(gridToScreenXY(at)));
    }
}

// A tap well outside the map, or within the pause after the legend has closed, does nothing and
// leaves the overlay open.
void CityMapOverlay::goTo(Vec2 point) {
    const std::optional<TilePos> tile = frame_.tileAt(point);
    if (!tile || !tapsAllowed_) return;
    close();
    scene_.camera.centreOn(clampToMap(*tile));
}

// Layers that were on before share one canvas, and the one just switched on gets its own, so that
// it alone can zoom in. With roads on and subway added, the roads stand still while the subway
// shrinks from ten times its size. Without a newcomer, all that is still on goes onto the shared
// canvas; if nothing is, the picture gets its colours back.
void CityMapOverlay::drawLayers(std::optional<TransportLayer> justSwitchedOn) {
    const bool isDimmed = isAnyOn(switches_);
    picture_.setEffect(isDimmed ? "grayscale" : "");
    // A quick second switch can come before the last fade has ended, and the two tweens would pull
    // at the same alpha.
    dimming_.cancelTweens();
    dimming_.tweenTo({.alpha = isDimmed ? 1 : 0}, {.time = 100});

    canvases_.clear();
    LayerSwitches settled = switches_;
    if (justSwitchedOn) settled[*justSwitchedOn] = false;
    if (isAnyOn(settled)) addCanvas(settled);
    if (!justSwitchedOn) return;

    LayerSwitches newcomer{};
    newcomer[*justSwitchedOn] = true;
    const Image canvas = addCanvas(newcomer);
    canvas.setScale(10);
    canvas.setAlpha(0);
    canvas.tweenTo({.alpha = 1, .scale = 1}, {.time = 1000, .easing = easing::outQuint});
}

// The pieces live only until they are captured, so a single image stays on the screen instead of
// one for each tile.
Image CityMapOverlay::addCanvas(const LayerSwitches& switches) const {
    const Group pieces = ui.display.offstage().addGroup();
    painter_.addPieces(pieces, switches);
    Image canvas = addPictureOf(pieces, canvases_, layerHalvings);
    pieces.remove();
    return canvas;
}

/// Captures a group that is laid out in map units, and fits the picture to the frame.
Image CityMapOverlay::addPictureOf(const Group& mapSpace, const Group& parent, int halvings) const {
    const double widest = std::min(widestCapture, ui.display.window().maxTextureSize()) / MapFrame::pictured.width();
    // The final resolution is held to half of the widest capture, so one halving fits and the loop
    // stops at 1 at the latest. With room for 5200 pixels, a picture 1500 wide would need 6000 for
    // two halvings, and is captured at 3000 instead.
    const double pixelsPerUnit = std::min(frame_.scale * ui.screen().pixelsPerUnit, widest / 2);
    while (pixelsPerUnit * (1 << halvings) > widest) --halvings;

    const Bitmap bitmap = captureHalved(ui.display, mapSpace, pixelsPerUnit * (1 << halvings), halvings);
    // The capture keeps the proportions of map space; the squash comes in through the size given
    // here.
    return parent.addImage(ui.display.textures().fromBitmap(bitmap),
                           {.size = frame_.fromMap(MapFrame::pictured.size())});
}

} // namespace bm
