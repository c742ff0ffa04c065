/// Pictures of the buildings behind a table's row, in bands. Tapping one leads to it on the map.
#pragma once

#include "view/overlays/citystats/stats_context.hpp"

#include <string>
#include <vector>

namespace bm::stats {

/// The bar under each picture, which shows its measure.
struct BarStyle {
    enum class Kind {
        None,
        Plain,    ///< in `color`
        TwoSided, ///< green above 0 and red below
        Happiness,
    };

    Kind kind = Kind::None;
    Color color;
};

/// The title is already translated.
void showBandedBuildingList(const StatsContext& context, const std::string& title, const std::vector<Band>& bands,
                            const BarStyle& bar);

/// With tabs that choose what it is sorted by. Choosing the same again reverses the order.
void showRankedBuildingList(const StatsContext& context, BuildingType category,
                            const std::vector<RankedBuilding>& list);

} // namespace bm::stats
