/// The player's progress and statistics; and while online, the city's visitors and ratings and the maker's games.
#pragma once

#include "city/online/community.hpp"
#include "view/ui/scenes/overlay.hpp"

#include <optional>
#include <vector>

namespace bm {

struct SceneContext;

class CityInfoOverlay : public Overlay {
public:
    explicit CityInfoOverlay(const SceneSetup& setup);

private:
    std::vector<OverlayTab> listTabs();
    void loadVisitors(const Group& page, VisitorList list);
    void showVisitors(const Group& page, VisitorList list, std::vector<LeaderboardEntry> cities);
    void loadRatings(const Group& page);
    void showRatings(const Group& page) const;
    void showGames();
    void loadGames(const Group& page);
    void endGames(WaitEnd end);

    SceneContext& scene_;
    const Vec2 pageSize_;
    std::optional<RatingSummary> ratings_;
    std::optional<WaitEnd> games_; ///< Nothing until their list has come or failed.
};

} // namespace bm
