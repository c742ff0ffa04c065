#include "view/overlays/citystats/city_stats_overlay.hpp"

#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "view/overlays/citystats/tabs/tabs.hpp"
#include "view/scene/core/scene_context.hpp"

namespace bm {
namespace {

using Show = screens::CityStats::Show;

constexpr double tabFontSize = 13;
constexpr double tabLockMs = 100;
/// No tab after this one shows anything that a trade changes.
constexpr int tradingTab = 5;

} // namespace

CityStatsOverlay::CityStatsOverlay(const SceneSetup& setup, const screens::CityStats& request)
    : Overlay(setup), scene_(cityScene(ui)), context_{ui, scene_.city, scene_.art, root, panelBounds()} {
    context_.gotoBuilding = [this](const stats::ListedBuilding& building) {
        close(results::GotoBuilding{building.kind->name, building.tile});
    };
    context_.confirmTrade = std::bind_front(&CityStatsOverlay::confirmTrade, this);

    addShell();
    std::vector<OverlayTab> list = listTabs(request.showWhat);
    for (int tab = 0; tab < std::ssize(list); ++tab) list[tab].onShow = [this, tab](Group) { onTabShown(tab); };
    addTabs(list, request.showWhat == Show::Trading ? tradingTab : 0, tabFontSize);
}

std::vector<OverlayTab> CityStatsOverlay::listTabs(Show showWhat) const {
    const auto builtBy = [this](auto build) { return std::bind_front(build, std::cref(context_)); };
    const auto buildOverview = [this, openAtHappiness = showWhat == Show::Happiness](Group page) {
        stats::buildOverviewTab(context_, page, openAtHappiness);
    };

    std::vector<OverlayTab> list{
        {ui.translate("OVERVIEW"), ui.translate("overview"), buildOverview},
        {ui.translate("ANALYTICS"), ui.translate("analytics"), builtBy(stats::buildAnalyticsTab)},
        {ui.translate("FINANCE"), ui.translate("finance"), builtBy(stats::buildFinanceTab)},
        {ui.translate("COVERAGE"), ui.translate("coverage"), builtBy(stats::buildCoverageTab)},
        {ui.translate("ECOLOGY"), ui.translate("ecology"), builtBy(stats::buildEcologyTab)},
        {ui.translate("TRADING"), ui.translate("trading"), builtBy(stats::buildTradingTab)},
        {ui.translate("USAGE"), ui.translate("usage"), builtBy(stats::buildUsageTab)},
        {ui.translate("TRANSPORT"), ui.translate("transportation"), builtBy(stats::buildTransportTab)},
    };
    if (ui.gameStats.progress.daysPlayed >= 1) {
        list.push_back({ui.translate("<> DAYS", History::daysKept), ui.translate("<> days", History::daysKept),
                        builtBy(stats::buildSixtyDaysTab)});
    }
    return list;
}

void CityStatsOverlay::onTabShown(int tab) {
    tabs.setLocked(true);
    root.after(tabLockMs, [this] { tabs.setLocked(false); });
    if (tab == tradingTab && std::exchange(isTradingStale_, false)) pages.invalidate(tab);
}

void CityStatsOverlay::confirmTrade(Resource resource, double selling, double buying) {
    Trade& trade = ui.gameStats.trade[resource];
    trade.selling = selling;
    trade.buying = buying;
    ++ui.gameStats.counters.otherDeeds;
    for (int tab = 0; tab <= tradingTab; ++tab) pages.invalidate(tab);
    isTradingStale_ = true;
    scene_.simulation.reCalculateStats();
    scene_.storage.saveData();
}

} // namespace bm
