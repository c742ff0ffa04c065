#include "view/overlays/cityexchange/exchange_overlay.hpp"

#include "city/online/online.hpp"
#include "city/simulation/achievement_evaluation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/city_scene.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr std::array currencies{Currency::Money, Currency::Gold};
constexpr double selectorWidth = 130;
/// The counters change as the flying icons reach them.
constexpr double payAfterMs = 1000;
constexpr double saveAfterMs = 3000;

} // namespace

ExchangeOverlay::ExchangeOverlay(const SceneSetup& setup, const screens::CityExchange& request)
    : Overlay(setup), scene_(cityScene(ui)) {
    addShell();
    addTabs({{ui.translate("TRADING"), ui.translate("trading")}});
    selector_ = root.addGroup();

    const ExchangePanelActions actions{
        .exchange = [this](const ExchangeQuote& quote) { askToExchange(quote); },
        .showStockExchange = [this] { handOver(screens::AddBuilding{std::string(stockExchangeName)}); }};
    for (const Currency currency : currencies) {
        const Group group = root.addGroup(panelBounds().centre() + Vec2{selectorWidth / 2, 0});
        panels_.push_back(std::make_unique<ExchangePanel>(scene_, group, currency, actions));
    }
    showExchangePanel(request.buyWhat);
}

void ExchangeOverlay::showExchangePanel(Currency shown) {
    constexpr double margin = 12;
    const Rect bounds = panelBounds();
    const Vec2 cellSize{selectorWidth - margin, (bounds.height() - 3 * margin) / 2};

    selector_.clear();
    Vec2 at = Vec2{bounds.xMin + margin, bounds.yMin + margin} + cellSize / 2;
    for (const Currency currency : currencies) {
        const Shape cell = addWell(selector_, at, cellSize);
        cell.setName(currencyIcon(currency));
        onTileClick(cell, [this, currency] { showExchangePanel(currency); });
        if (currency == shown) {
            selector_.addRect({.at = at,
                               .size = cellSize,
                               .cornerRadius = 7,
                               .color = uiColour2.withAlpha(0.25),
                               .stroke = {2, uiColour2}});
        }
        ui.assets.getImage(selector_, currencyIcon(currency), {.at = at, .size = Vec2{76, 76}});
        at.y += cellSize.y + margin;
    }
    for (const auto& panel : panels_) panel->showIfItGives(shown);
}

bool ExchangeOverlay::warnIfShort(const ExchangeQuote& quote) {
    const std::int64_t lacking = shortfall(ui.gameStats, quote);
    if (lacking == 0) return false;
    msgbox(ui, scope,
           {.title = "low funds", .message = shortfallText(ui, quote.receives, lacking), .isTranslated = true});
    return true;
}

void ExchangeOverlay::askToExchange(const ExchangeQuote& quote) {
    if (quote.gold == 0 || warnIfShort(quote)) return;
    if (quote.gold < goldWorthConfirming) return carryOut(quote);

    const std::string question = quote.receives == Currency::Money ? ui.translate("exchange your gold for money?")
                                                                   : ui.translate("exchange your money for gold?");
    yesNoBox(ui, scope,
             {.title = "exchange now?",
              .message = question + "\n\n" + ui.translate("are you sure you want to continue?"),
              .showWarning = true,
              .isTranslated = true},
             [this, quote](YesNoAnswer answer) {
                 if (answer.yes && !warnIfShort(quote)) carryOut(quote);
             });
}

void ExchangeOverlay::carryOut(const ExchangeQuote& quote) {
    close(results::Exchange{quote.receives, quote.received()});

    const std::string gold = ui.comma_value(quote.gold);
    const std::string money = ui.comma_value(quote.money);
    const std::string message = quote.receives == Currency::Money
                                    ? ui.translate("<> gold exchanged for $<>", gold, money)
                                    : ui.translate("$<> exchanged for <> gold", money, gold);
    scene_.messageBar->addMessage({.text = message});
    scene_.online.log.logEvent(message);

    const Scope& cityScope = findCityScene(ui)->scope;
    ui.loop.after(cityScope, payAfterMs, [&gameStats = ui.gameStats, quote] { applyExchange(gameStats, quote); });
    ui.loop.after(cityScope, saveAfterMs, [&scene = scene_] {
        recalculateAchievements(scene.city);
        scene.storage.saveMap({.upload = true});
    });
}

} // namespace bm
