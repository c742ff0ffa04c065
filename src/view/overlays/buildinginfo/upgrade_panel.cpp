#include "view/overlays/buildinginfo/upgrade_panel.hpp"

#include "city/world/city.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr Vec2 panelSize{600, 262};
constexpr Rect factsArea{-288, -69, 92, 119};
constexpr Rect purchaseArea{104, -69, 288, 119};

// translatable
Facts factsOf(const SceneContext& scene, const UpgradeQuote& quote) {
    Facts facts{{"you have", fundsText(scene.ui.language, scene.gameStats.wallet.getMoney(), Currency::Money)}};
    for (std::string& gain : describeGains(scene.city, quote)) {
        facts.push_back({facts.size() == 1 ? "provides" : "", std::move(gain)});
    }
    return facts;
}

std::string priceText(const Ui& ui, const UpgradeQuote& quote) {
    if (quote.cost > 0) return moneyText(ui.language, quote.cost);
    const bool isUnpriced = !hasFreeUpgrades(*quote.kind) && !quote.isWholeKind && quote.to == UpgradeTo::NextLevel;
    return isUnpriced ? "" : ui.translate("free");
}

void drawOffer(const SceneContext& scene, const Group& offer, const UpgradeQuote& quote,
               const std::function<void(bool isAffordable)>& onChosen) {
    const Ui& ui = scene.ui;
    const bool isAffordable = quote.cost <= scene.gameStats.wallet.getMoney();
    const auto choose = [onChosen, isAffordable] { onChosen(isAffordable); };
    offer.clear();
    addFactTable(ui, offer, factsArea, factsOf(scene, quote), 0.3);

    const Group purchase = offer.addGroup(purchaseArea.centre());
    const Shape tile = addWell(purchase, {}, purchaseArea.size());
    tile.setName("buy");
    onTileClick(tile, choose);
    const Image notes = ui.assets.getImage(purchase, "money", {.at = {0, -48}, .size = Vec2{72, 72}});
    if (hasFreeUpgrades(*quote.kind)) notes.setEffect("colourise");
    addText(ui, purchase,
            {.text = priceText(ui, quote),
             .at = {0, 10},
             .size = 26,
             .color = isAffordable ? uiColour2 : warningRed,
             .width = purchaseArea.width() - 16,
             .font = Font::Bold,
             .oneLine = true});
    newButton(ui, purchase,
              {.text = isAffordable ? ui.translate("UPGRADE") : ui.translate("GET MONEY"),
               .at = {0, 61},
               .size = {160, 42},
               .isPurchase = isAffordable})
        .onRelease(choose);
}

} // namespace

void showUpgradePanel(SceneContext& scene, const Group& parent, const UpgradePanelOptions& options) {
    constexpr double furthestFromMiddle = 120;
    const Ui& ui = scene.ui;
    const Group layer = parent.addGroup();
    const auto dismiss = [layer] { layer.remove(); };
    createScreenLock(ui, layer, 0.3, dismiss);

    const double x = mclamp(options.pointsAt.x, -furthestFromMiddle, furthestFromMiddle);
    const Group panel = layer.addGroup({x, options.pointsAt.y - 20 - panelSize.y / 2});
    addCardFrame(ui, panel, panelSize, dismiss).swallowTouches();
    addCardPointer(panel, panelSize, options.pointsAt.x - x);

    const double titleY = cardIconPosition(panelSize, 0).y;
    if (const UpgradeQuote& first = options.quotes.front(); first.isWholeKind) {
        addOwnedCount(scene, panel, {150, titleY}, *first.kind, uiColour6);
    }

    const Group offer = panel.addGroup();
    const auto showOffer = [&scene, layer, offer, options](int tab) {
        const UpgradeQuote quote = options.quotes.at(tab);
        drawOffer(scene, offer, quote, [layer, options, quote](bool isAffordable) {
            layer.remove();
            isAffordable ? options.onBuy(quote) : options.onTooDear();
        });
    };
    TabStrip(ui, panel,
             {.tabs = {{ui.translate("+1  LEVEL")}, {ui.translate("MAXIMUM")}},
              .at = {factsArea.xMin + 160, titleY},
              .width = 320,
              .height = 32,
              .isTabStrip = false,
              .gap = 8})
        .onSelect(showOffer);
    showOffer(0);
}

} // namespace bm
