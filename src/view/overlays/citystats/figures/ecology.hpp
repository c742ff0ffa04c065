/// How much each use of the land pollutes the air, and how much it cleans it.
#pragma once

#include "view/overlays/citystats/figures/building_lists.hpp"
#include "view/overlays/citystats/figures/categories.hpp"

namespace bm::stats {

struct AirRow {
    int number = 0;
    double pollution = 0;
    double ecology = 0;
    BuildingList buildings; ///< those that work, measured by their pollution

    bool affectsAir() const { return number > 0 && (pollution != 0 || ecology != 0); }
    /// Adds the other's figures, but not its buildings.
    void add(const AirRow& other);
};

using Ecology = PerLandUse<AirRow>;

Ecology ecologyOf(const City& city);

} // namespace bm::stats
