#include "view/overlays/addbuilding/unlock_panel.hpp"

#include "city/actions/building_unlock.hpp"
#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/scenes/overlay_result.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr Vec2 optionSize{160, 190};
constexpr double optionPitch = 215;
constexpr double fadeMs = 100;

struct UnlockOption {
    std::string_view icon; ///< also its name
    std::string price;
    bool isAffordable = true;
    std::function<void()> choose;
};

UnlockOption paidOption(SceneContext& scene, const BuildingSpec& kind, Currency currency,
                        const CatalogueCardActions& actions) {
    const bool isAffordable = canAffordUnlock(scene.gameStats, kind, currency);

    return {.icon = currencyIcon(currency),
            .price = currencyText(scene.ui.language, unlockPrice(kind, currency), currency),
            .isAffordable = isAffordable,
            .choose = [&scene, &kind, actions, currency, isAffordable] {
                if (!isAffordable || !payForUnlock(scene.gameStats, kind, currency))
                    return actions.openExchange(currency);
                scene.storage.saveData();
                actions.unlocked();
            }};
}

void drawOptions(SceneContext& scene, const Group& row, const BuildingSpec& kind, const CatalogueCardActions& actions) {
    const Ui& ui = scene.ui;
    std::vector options{paidOption(scene, kind, Currency::Money, actions),
                        paidOption(scene, kind, Currency::Gold, actions)};
    if (scene.gameStats.progress.level >= levelForAdUnlocks && scene.online.ads.isAdAvailable()) {
        options.push_back({.icon = "freegold",
                           .price = ui.translate("free"),
                           .choose = [&kind, finish = actions.finish] { finish(results::ShowVideoAd{kind.name}); }});
    }

    row.clear();
    double x = -(static_cast<double>(options.size()) - 1) * optionPitch / 2;
    for (const UnlockOption& option : options) {
        const Shape tile = addWell(row, {x, 0}, optionSize);
        tile.setName(option.icon);
        onTileClick(tile, option.choose);
        ui.assets.getImage(row, option.icon, {.at = {x, -24}, .size = Vec2{90, 90}});
        addText(ui, row,
                {.text = option.price,
                 .at = {x, 58},
                 .size = 26,
                 .color = option.isAffordable ? uiColour2 : warningRed,
                 .width = optionSize.x - 16,
                 .font = Font::Bold,
                 .oneLine = true});
        if (&option != &options.back()) {
            addText(ui, row,
                    {.text = ui.translate("or"), .at = {x + optionPitch / 2, 0}, .width = 48, .oneLine = true});
        }
        x += optionPitch;
    }
}

} // namespace

void showUnlockPanel(SceneContext& scene, const Group& card, Vec2 cardSize, const BuildingSpec& kind,
                     const CatalogueCardActions& actions) {
    const Ui& ui = scene.ui;
    const Group panel = card.addGroup();
    createScreenLock(ui, panel, 0);
    addCardFrame(ui, panel, cardSize, [panel] { panel.fadeAway(fadeMs); });
    addCardTitle(ui, panel, cardSize, ui.translate("unlock the <>?", ui.translate(kind.nameKey())));

    // The ad comes and goes with the connection.
    const Group row = panel.addGroup({0, cardTitleHeight / 2});
    drawOptions(scene, row, kind, actions);
    row.onFrame([&scene, &kind, row, actions, wasOnline = scene.online.link.isOnline()]() mutable {
        const bool isOnline = scene.online.link.testConnection();
        if (std::exchange(wasOnline, isOnline) != isOnline) drawOptions(scene, row, kind, actions);
    });

    panel.setAlpha(0);
    panel.fadeIn(fadeMs);
}

} // namespace bm
