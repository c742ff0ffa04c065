/// What the tabs and pop-ups of the statistics are handed, and the colours that they share.
#pragma once

#include "city/world/city.hpp"
#include "view/overlays/citystats/figures/building_lists.hpp"
#include "view/ui/kit.hpp"

#include <functional>

namespace bm {
struct MapArt;
}

namespace bm::stats {

/// It outlives everything that the overlay shows.
struct StatsContext {
    Ui& ui;
    const City& city;
    MapArt& art;
    Group root; ///< pop-ups go here, above the tabs
    Rect panel; ///< in `root`; a tab's page has its origin at the top left corner

    std::function<void(const ListedBuilding&)> gotoBuilding;
    std::function<void(Resource, double selling, double buying)> confirmTrade;
};

inline constexpr Color residentialGreen{0, 0.8, 0};
inline constexpr Color commercialBlue{0.3, 0.6, 0.9};
inline constexpr Color industrialYellow{0.8, 0.8, 0};
inline constexpr Color gainGreen{0.2, 0.8, 0.2};
inline constexpr Color lossRed{0.8, 0.2, 0.2};
inline constexpr Color captionGrey = Color::grey(0.7);

} // namespace bm::stats
