/// Lists of other players' cities: the rankings, the player's friends, a random pick and a search by name.
#pragma once

#include "city/online/replies.hpp"
#include "engine/display/table_view.hpp"
#include "view/ui/scenes/overlay.hpp"

#include <optional>
#include <string>
#include <vector>

namespace bm {

struct SceneContext;

class LeaderboardOverlay : public Overlay {
public:
    explicit LeaderboardOverlay(const SceneSetup& setup);

    /// In the order of their tabs.
    enum class List { Bm, Bm250, Bm500, Views, Likes, Friends, Rating, Random, Search, Count };

private:
    void chooseTab(List list);
    void askForSearch();
    void load(List list, const std::string& searchText = {});
    void showCities(std::vector<LeaderboardEntry> cities);
    void showRank();
    void buildRow(const Group& parent, int rank);
    void removeFriend(const Group& row, const LeaderboardEntry& city);
    int indexOf(int rank) const;

    SceneContext& scene_;
    TableView table_;
    Group footer_;
    List tab_ = List::Bm;
    List list_ = List::Bm;                 ///< Lags behind the tab until a search has been typed.
    std::vector<LeaderboardEntry> cities_; ///< Row n of the table shows entry n.
    std::optional<int> closingGap_;        ///< While set, rows from this one on slide up into their places.
};

} // namespace bm
