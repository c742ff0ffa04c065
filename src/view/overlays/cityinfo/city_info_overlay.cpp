#include "view/overlays/cityinfo/city_info_overlay.hpp"

#include "base/utf8.hpp"
#include "city/online/online.hpp"
#include "city/state/game_stats.hpp"
#include "engine/display/table_view.hpp"
#include "view/overlays/cityinfo/figure_pages.hpp"
#include "view/overlays/cityinfo/games_page.hpp"
#include "view/overlays/cityinfo/ratings_page.hpp"
#include "view/overlays/shared/city_row.hpp"
#include "view/overlays/shared/city_visit.hpp"
#include "view/scene/core/scene_context.hpp"

#include <iterator>

namespace bm {
namespace {

constexpr int gamesTab = 5;
constexpr int levelForGames = 10;
constexpr std::size_t longestName = 30;
constexpr double tickRoom = 40;

} // namespace

CityInfoOverlay::CityInfoOverlay(const SceneSetup& setup)
    : Overlay(setup), scene_(cityScene(ui)), pageSize_(panelBounds().size()) {
    addShell();
    const std::vector<OverlayTab> list = listTabs();
    addTabs(list);
    if (!scene_.online.link.isOnline()) return;
    if (std::ssize(list) == gamesTab) pages.add({}); // The games have their page even while they have no tab.
    loadGames(pages.page(gamesTab));
}

std::vector<OverlayTab> CityInfoOverlay::listTabs() {
    std::vector<OverlayTab> list{
        {ui.translate("INFO"), ui.translate("your progress"),
         [this](Group page) { buildProgressPage(scene_, page, pageSize_); }},
        {ui.translate("STATS"), ui.translate("city statistics"),
         [this](Group page) { buildStatisticsPage(scene_, page, pageSize_); }},
    };
    if (!scene_.online.link.isOnline()) return list;

    const auto addOnlineTab = [&](std::string label, std::string heading, TabPages::Builder onShow) {
        list.push_back({.label = std::move(label), .heading = std::move(heading), .onShow = std::move(onShow)});
    };
    addOnlineTab(ui.translate("VIEWS"), ui.translate("city views"),
                 [this](Group page) { loadVisitors(page, VisitorList::Views); });
    addOnlineTab(ui.translate("LIKES"), ui.translate("city likes"),
                 [this](Group page) { loadVisitors(page, VisitorList::Likes); });
    addOnlineTab(ui.translate("RATINGS"), ui.translate("city rating"), [this](Group page) { loadRatings(page); });
    if (ui.gameStats.progress.level >= levelForGames) {
        addOnlineTab(ui.translate("MORE GAMES"), ui.translate("more games"), [this](Group) { showGames(); });
    }
    return list;
}

void CityInfoOverlay::loadVisitors(const Group& page, VisitorList list) {
    page.clear();
    beginWait();
    scene_.online.community.getVisitsAndLikes(scope, list,
                                              {[this, page, list](const std::vector<LeaderboardEntry>& cities) {
                                                   endWait(cities.empty() ? WaitEnd::NothingFound : WaitEnd::Found);
                                                   showVisitors(page, list, cities);
                                               },
                                               [this] { endWait(WaitEnd::NoConnection); }});
}

void CityInfoOverlay::showVisitors(const Group& page, VisitorList list, std::vector<LeaderboardEntry> cities) {
    const TableView table(page, pageSize_ / 2, pageSize_ - Vec2{12, 12});
    nameTheNameless(ui, cities);
    for (const LeaderboardEntry& city : cities) {
        table.addRow(cityRowHeight, [this, city, list, width = table.width()](Group parent) {
            const auto count = list == VisitorList::Views ? city.views : city.likes;
            const Group row = addCityRow(ui, parent, city,
                                         {.index = city.rank - 1,
                                          .width = width,
                                          .endRoom = tickRoom,
                                          .name = utf8::left(city.name, longestName),
                                          .value = ui.comma_value(count),
                                          .onVisit = [this, city] { visitCity(*this, city); }});
            if (city.action && !isOwnCity(ui, city)) {
                ui.assets.getImage(row, "yes1", {.at = {width - 25, 0}, .size = Vec2{30, 30}});
            }
        });
    }
}

void CityInfoOverlay::loadRatings(const Group& page) {
    if (!scene_.online.link.isOnline()) return;
    if (ratings_) return showRatings(page);
    beginWait();
    const std::string& cityId = ui.gameStats.identity.deviceID;
    scene_.online.community.getRatings(scope, cityId,
                                       {[this, page](const RatingSummary& ratings) {
                                            ratings_ = ratings;
                                            endWait();
                                            showRatings(page);
                                        },
                                        [this] { endWait(WaitEnd::NoConnection); }});
}

void CityInfoOverlay::showRatings(const Group& page) const {
    page.clear();
    buildRatingsPage(ui, page, pageSize_, *ratings_);
}

void CityInfoOverlay::showGames() {
    if (games_ == WaitEnd::Found) return;
    beginWait();
    if (games_) endWait(*games_);
}

void CityInfoOverlay::loadGames(const Group& page) {
    scene_.online.community.getGames(scope, {[this, page](const std::vector<OtherGame>& games) {
                                                 endGames(WaitEnd::Found);
                                                 buildGamesPage(scene_, page, pageSize_, games);
                                             },
                                             [this] { endGames(WaitEnd::NoConnection); }});
}

void CityInfoOverlay::endGames(WaitEnd end) {
    games_ = end;
    if (tabs.selected() == gamesTab) endWait(end);
}

} // namespace bm
