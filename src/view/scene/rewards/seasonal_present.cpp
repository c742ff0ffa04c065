#include "view/scene/rewards/seasonal_present.hpp"

#include "city/actions/presents.hpp"
#include "city/world/city.hpp"
#include "city/world/map_rebuild.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"

#include <fmt/format.h>

namespace bm {

void SeasonalPresent::checkSeason() {
    GameStats& stats = scene_.gameStats;
    if (!isPresentSeason(scene_.ui.loop.clock(), stats.gameTime)) {
        stats.bonuses.bonusPresentsCollected = 0;
        return;
    }
    const bool isDue = stats.gameTime > stats.bonuses.timeLastPresentBonus + Bonuses::dailyInterval;
    if (!isDue || !stats.gates.myMap || graphic_ || isCollected_) return;
    if (const std::optional<TilePos> tile = findPlaceForPresent(scene_.city)) draw(*tile);
}

void SeasonalPresent::draw(TilePos tile) {
    graphic_ = scene_.layers.building.addGroup(gridToScreenXY(tile));
    graphic_.setZ(depthKey(tile, 1));
    scene_.layers.building.insertByZ(graphic_);

    sparkle_ = graphic_.addEmitter("effects/present.json");
    sparkle_.onFrame([this, atZoomOne = sparkle_.settings()] {
        sparkle_.settings().startParticleSize = atZoomOne.startParticleSize * scene_.camera.zoom();
        sparkle_.settings().finishParticleSize = atZoomOne.finishParticleSize * scene_.camera.zoom();
    });

    const Image box = scene_.ui.assets.getImage(graphic_, "present", {.at = {0, -12}, .size = Vec2{50, 46}});
    box.setName("present");
    onClick(box, [this, tile] { collect(tile); });
    graphic_.setAlpha(0);
    graphic_.fadeIn(500);
}

void SeasonalPresent::collect(TilePos tile) {
    if (std::exchange(isCollected_, true)) return;
    const Ui& ui = scene_.ui;
    const int gold = openPresent(scene_.city);

    const std::string text = currencyText(ui.language, gold, Currency::Gold);
    scene_.floatingTexts.animateText(tile, text);
    scene_.gameStats.messageLog.logMessage(ui.language.labelled(ui.translate("reward"), text),
                                           ui.loop.clock().unixSeconds());
    animateResourcesIcon(scene_, Currency::Gold, gold);

    sparkle_.stop();
    graphic_.cancelTweens();
    graphic_.fadeAway(500);
}

} // namespace bm
