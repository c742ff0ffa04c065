#include "view/overlays/cityleaderboard/leaderboard_overlay.hpp"

#include "base/utf8.hpp"
#include "city/online/online.hpp"
#include "city/state/friend_list.hpp"
#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "view/overlays/shared/city_row.hpp"
#include "view/overlays/shared/city_visit.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/dialogs/text_entry.hpp"

#include <algorithm>

namespace bm {
namespace {

using List = LeaderboardOverlay::List;

constexpr int lastRank = 500;
constexpr std::size_t longestName = 40;
constexpr double iconTabWidth = 70;
constexpr Vec2 captionedIconSize{31, 31};
constexpr double footerHeight = 36;
constexpr double removeIconRoom = 40;
constexpr double slideMs = 400;

struct ListFacts {
    Tab tab;
    std::string heading;
    std::optional<LeaderboardSort> sort;
    bool isRanked = true;
};

ListFacts factsOf(const Ui& ui, List list) {
    using Sort = LeaderboardSort;
    const EnumArray<List, ListFacts> facts{{{
        {{.icon = "rankbm"}, ui.translate("BM rank"), Sort::Bm},
        {{.icon = "rankbm250", .iconSize = captionedIconSize}, ui.translate("BM rank"), Sort::Bm250},
        {{.icon = "rankbm500", .iconSize = captionedIconSize}, ui.translate("BM rank"), Sort::Bm500},
        {{.text = ui.translate("VIEWS")}, ui.translate("most viewed cities"), Sort::Views},
        {{.text = ui.translate("LIKES")}, ui.translate("most liked cities"), Sort::Likes},
        {{.text = ui.translate("FRIENDS")}, ui.translate("my friends"), {}, false},
        {{.icon = "rating", .width = iconTabWidth}, ui.translate("highest rated cities"), Sort::Rating},
        {{.icon = "random", .width = iconTabWidth}, ui.translate({"search", "random cities"}), Sort::Random, false},
        {{.icon = "search", .width = iconTabWidth}, ui.translate("search"), {}, false},
    }}};
    return facts[list];
}

} // namespace

LeaderboardOverlay::LeaderboardOverlay(const SceneSetup& setup) : Overlay(setup), scene_(cityScene(ui)) {
    addShell({.heading = factsOf(ui, tab_).heading});
    TabStripOptions strip{.reportsSameTab = true};
    for (const List list : enumValues<List>()) strip.tabs.push_back(factsOf(ui, list).tab);
    tabs = TabStrip(ui, root, strip).onSelect([this](int tab) { chooseTab(static_cast<List>(tab)); });

    const Rect panel = panelBounds();
    table_ = TableView(root, panel.centre(), panel.size() - Vec2{12, 12});
    footer_ = root.addGroup({panel.centre().x, panel.yMax - footerHeight / 2 - 4});
    load(tab_);
}

void LeaderboardOverlay::chooseTab(List list) {
    const bool isSameTab = std::exchange(tab_, list) == list;
    setHeading(factsOf(ui, list).heading);
    if (list == List::Search) return askForSearch();
    if (!isSameTab || list == List::Random) load(list);
}

void LeaderboardOverlay::askForSearch() {
    showTextEntry(ui, scope, {.title = "city name", .button = "SEARCH"}, [this](const std::string& text, bool) {
        if (!text.empty()) load(List::Search, text);
    });
}

void LeaderboardOverlay::load(List list, const std::string& searchText) {
    list_ = list;
    beginWait();
    footer_.cancelTweens();
    footer_.fadeOut(100);
    table_.deleteAllRows();
    cities_.clear();

    Community& community = scene_.online.community;
    const Community::OnCities onCities([this](std::vector<LeaderboardEntry> cities) { showCities(std::move(cities)); },
                                       [this] { endWait(WaitEnd::NoConnection); });
    if (list == List::Friends) return community.getFriends(scope, onCities);
    if (list == List::Search) return community.searchLeaderboard(scope, searchText, onCities);
    community.getLeaderboard(scope, *factsOf(ui, list).sort, onCities);
}

void LeaderboardOverlay::showCities(std::vector<LeaderboardEntry> cities) {
    cities_ = std::move(cities);
    std::optional<int>& myRank = ui.gameStats.social.myRank;
    myRank = lastRank + 1;
    nameTheNameless(ui, cities_);
    for (const LeaderboardEntry& city : cities_) {
        if (isOwnCity(ui, city)) myRank = city.rank;
        table_.addRow(cityRowHeight, [this, rank = city.rank](Group row) { buildRow(row, rank); });
    }
    endWait(cities_.empty() ? WaitEnd::NothingFound : WaitEnd::Found);
    // A list with places to spare leaves the city out for something other than its rank.
    const bool hasRank = *myRank <= lastRank || cities_.size() >= lastRank;
    if (factsOf(ui, list_).isRanked && hasRank) showRank();
}

void LeaderboardOverlay::showRank() {
    const int rank = *ui.gameStats.social.myRank;
    table_.addRow(footerHeight, [](Group) {}); // The last city scrolls clear of the footer.
    footer_.clear();
    footer_.addRect({.size = {table_.width(), footerHeight + 4}, .color = uiColour3}).swallowTouches();
    addFadedBar(footer_, {.size = {550, footerHeight}, .color = Color::grey(0.1), .alpha = 0.95});
    addText(ui, footer_,
            {.text = rank <= lastRank ? ui.translate("your rank: <>", ui.language.rank_value(rank))
                                      : ui.translate("you are outside the top 500"),
             .size = 18,
             .width = 470,
             .oneLine = true});
    footer_.cancelTweens();
    footer_.fadeIn(100);
}

void LeaderboardOverlay::buildRow(const Group& parent, int rank) {
    const int index = indexOf(rank);
    const LeaderboardEntry city = cities_.at(index);
    const bool isMine = isOwnCity(ui, city);
    const bool isFriendList = list_ == List::Friends;
    const Group row = addCityRow(ui, parent, city,
                                 {.index = index,
                                  .width = table_.width(),
                                  .endRoom = isFriendList ? removeIconRoom : 0,
                                  .name = isMine ? ui.translate("you") : utf8::left(city.name, longestName),
                                  .value = list_ == List::Rating ? numberText(city.value) : ui.comma_value(city.value),
                                  .onVisit = [this, city] { visitCity(*this, city); }});
    if (isFriendList && !isMine && ui.gameStats.social.friends.contains(city.deviceID)) {
        const ImageOptions icon{.at = {table_.width() - 25, 0}, .size = Vec2{34, 34}};
        addIconButton(ui, row, "close", icon, [this, row, city] { removeFriend(row, city); }).setName("removefriend");
    }
    if (closingGap_ && index >= *closingGap_) {
        row.moveBy({0, cityRowHeight});
        row.tweenTo({.y = cityRowHeight / 2}, {.time = slideMs, .easing = easing::outQuad});
    }
}

void LeaderboardOverlay::removeFriend(const Group& row, const LeaderboardEntry& city) {
    NameList& friends = ui.gameStats.social.friends;
    if (!friends.contains(city.deviceID)) return;
    bm::removeFriend(friends, city.deviceID);
    ++ui.gameStats.counters.otherDeeds;
    scene_.storage.saveData();

    row.tweenTo({.x = -table_.width()}, {.time = slideMs, .easing = easing::inQuad});
    ui.loop.after(scope, slideMs, [this, cityId = city.deviceID] {
        const auto gone = std::ranges::find(cities_, cityId, &LeaderboardEntry::deviceID);
        if (list_ != List::Friends || gone == cities_.end()) return;
        closingGap_ = static_cast<int>(gone - cities_.begin());
        cities_.erase(gone);
        table_.deleteRow(*closingGap_);
        table_.reload();
        closingGap_.reset();
    });
}

int LeaderboardOverlay::indexOf(int rank) const {
    return static_cast<int>(std::ranges::find(cities_, rank, &LeaderboardEntry::rank) - cities_.begin());
}

} // namespace bm
