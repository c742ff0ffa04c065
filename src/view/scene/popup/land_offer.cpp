#include "view/scene/popup/land_offer.hpp"

#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

void lightUp(SceneContext& scene, LandArea area, bool lit) {
    for (const TilePos at : area.tiles()) scene.map.highlightLand(at, lit);
    scene.map.setBuildingFill(area.padlock(), lit ? std::optional(0.0) : std::nullopt);
}

void outlineArea(SceneContext& scene, const Group& offer, LandArea area) {
    const Vec2 reach = Vec2{tileW, tileH} * (UnlockedAreas::tilesPerArea / 2.0);
    const Shape diamond =
        scene.layers.landHighlight.addPolygon({.at = gridToScreenXY(area.middle()),
                                               .points = {{0, -reach.y}, {reach.x, 0}, {0, reach.y}, {-reach.x, 0}},
                                               .color = uiColour2.withAlpha(0.5),
                                               .stroke = {3, uiColour2}});
    lightUp(scene, area, true);
    offer.onRemoved(scene.city.map.scope(), [&scene, diamond, area] {
        diamond.remove();
        lightUp(scene, area, false);
    });
}

/// The middle of the area may lie under the HUD or off the screen, though the tile that was tapped does not. The
/// buttons below it stay clear of the message bar.
void keepInSight(const SceneContext& scene, const Group& offer) {
    constexpr Vec2 margin{240, 190};
    const Rect screen = scene.ui.screen().bounds();
    const Vec2 at = scene.camera.toScreen(offer.position());
    offer.setPosition(scene.camera.toMap({mclamp(at.x, screen.xMin + margin.x, screen.xMax - margin.x),
                                          mclamp(at.y, screen.yMin + margin.y, screen.yMax - margin.y)}));
}

void addQuestion(SceneContext& scene, const Group& offer, const LandQuote& quote) {
    const Ui& ui = scene.ui;
    const Group question = offer.addGroup();
    scene.mapControls->pin(question, {0, -36});
    scene.cameraControl->letDragFrom(
        question.addRect({.size = {280, 68}, .cornerRadius = 10, .color = uiColour3, .alpha = 0.85}));

    const auto addLine = [&](const std::string& text, double y, const Color& color) {
        addText(ui, question,
                {.text = text,
                 .at = {0, y},
                 .size = 22,
                 .color = color,
                 .width = 256,
                 .font = Font::Heading,
                 .oneLine = true});
    };
    addLine(ui.translate("expand into this area?"), -14, uiColour1);
    addLine(ui.language.labelled(ui.translate("cost"), moneyText(ui.language, quote.price)), 14,
            quote.isAffordable ? uiColour1 : warningRed);
}

void buy(SceneContext& scene, const LandQuote& quote) {
    scene.tools->hideOverlays();
    const bool isAffordable = quote.isAffordable && canAffordLand(scene.gameStats, quote.price);
    if (!isAffordable) return scene.ui.scenes.showOverlay(screens::CityExchange{});
    if (!buyLand(scene.city, quote)) return;
    scene.floatingTexts.animateText(quote.area.middle(), "-" + moneyText(scene.ui.language, quote.price), 1000);
    scene.storage.saveMap();
}

void addChoices(SceneContext& scene, const LandQuote& quote) {
    MapControls& controls = *scene.mapControls;
    const bool hasAd = scene.online.ads.isAdAvailable();
    constexpr double y = 36;

    controls.addButton("confirm", HudIcon::Confirm, {hasAd ? 0.0 : -45.0, y}, [&scene, quote] { buy(scene, quote); })
        .ignoreSlowDoubleClick();
    controls.addButton("close", HudIcon::Cancel, {hasAd ? 80.0 : 45.0, y}, [&scene] { scene.tools->hideOverlays(); });
    if (!hasAd) return;
    controls.addButton("watchAd", HudIcon::WatchAd, {-80, y}, [&scene, area = quote.area] {
        scene.tools->hideOverlays();
        scene.rewards->playAdToUnlock(area);
    });
}

} // namespace

void offerLandExpansion(SceneContext& scene, LandArea area) {
    if (scene.gameStats.tutorial.firstLoad) return;

    const LandQuote quote = quoteLand(scene.gameStats, area);
    const Group offer = scene.mapControls->open(area.middle());
    keepInSight(scene, offer);
    outlineArea(scene, offer, area);
    addQuestion(scene, offer, quote);
    addChoices(scene, quote);

    // The ad comes and goes with the connection.
    offer.onFrame([&scene, area, wasOnline = scene.gameStats.gates.gameOnline] {
        if (scene.online.link.testConnection() != wasOnline) offerLandExpansion(scene, area);
    });
}

} // namespace bm
