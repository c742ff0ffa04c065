#include "view/overlays/citystats/city_stats_overlay.hpp"

#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"

namespace bm {
namespace {

/// No tab after this one shows anything that a trade changes.
constexpr int tradingTab = 5;

} // namespace

CityStatsOverlay::CityStatsOverlay(const SceneSetup& setup, const screens::CityStats& request, City& city, MapArt& art,
                                   Simulation& simulation, CityStorage& storage)
    : Overlay(setup), simulation_(simulation), storage_(storage), context_{ui, city, art, root, panelBounds()} {
    context_.gotoBuilding = [this](const stats::ListedBuilding& building) {
        close(results::GotoBuilding{building.kind->name, building.tile});
    };
    context_.confirmTrade = std::bind_front(&CityStatsOverlay::confirmTrade, this);

    using Show = screens::CityStats::Show;
    addShell();
    addTabs(tabList(request.showWhat == Show::Happiness), request.showWhat == Show::Trading ? tradingTab : 0, 13);
}

std::vector<OverlayTab> CityStatsOverlay::tabList(bool openAtHappiness) const {
    const auto drawnBy = [this](auto draw) { return std::bind_front(draw, std::cref(context_)); };
    const auto drawOverview = [this, openAtHappiness](Group page) {
        stats::drawOverviewTab(context_, page, openAtHappiness);
    };

    std::vector<OverlayTab> list{
        {ui.translate("OVERVIEW"), ui.translate("overview"), drawOverview},
        {ui.translate("ANALYTICS"), ui.translate("analytics"), drawnBy(stats::drawAnalyticsTab)},
        {ui.translate("FINANCE"), ui.translate("finance"), drawnBy(stats::drawFinanceTab)},
        {ui.translate("COVERAGE"), ui.translate("coverage"), drawnBy(stats::drawCoverageTab)},
        {ui.translate("ECOLOGY"), ui.translate("ecology"), drawnBy(stats::drawEcologyTab)},
        {ui.translate("TRADING"), ui.translate("trading"), drawnBy(stats::drawTradingTab)},
        {ui.translate("USAGE"), ui.translate("usage"), drawnBy(stats::drawUsageTab)},
        {ui.translate("TRANSPORT"), ui.translate("transportation"), drawnBy(stats::drawTransportTab)},
    };
    if (ui.gameStats.progress.daysPlayed >= 1) {
        list.push_back({ui.translate("<> DAYS", History::daysKept), ui.translate("<> days", History::daysKept),
                        drawnBy(stats::drawSixtyDaysTab)});
    }
    return list;
}

void CityStatsOverlay::confirmTrade(Resource resource, double selling, double buying) {
    Trade& trade = ui.gameStats.trade[resource];
    trade.selling = selling;
    trade.buying = buying;
    for (int tab = 0; tab <= tradingTab; ++tab) pages.invalidate(tab);
    simulation_.reCalculateStats();
    storage_.saveData();
}

} // namespace bm
