/// How the land is used: the part that the player owns, and the whole map.
#pragma once

#include "view/overlays/citystats/figures/categories.hpp"

#include <string>

namespace bm::stats {

/// The rows of the usage table, in their order.
inline constexpr LandUse usageRows[] = {Cover::Transportation,    BuildingType::Residential, BuildingType::Commercial,
                                        BuildingType::Industrial, BuildingType::Community,   BuildingType::Sports,
                                        BuildingType::Utilities,  BuildingType::Transport,   Cover::Trees,
                                        Cover::Landscape,         BuildingType::Decorations};

struct LandTally {
    int number = 0;
    int tiles = 0;
};

struct LandUsage {
    int land = 0; ///< tiles
    PerLandUse<LandTally> uses;

    /// A tile under both a network and a building counts twice, so more than all the land may be in use.
    LandTally total() const;
    int percentOfLand(int tiles) const;
    /// "" for no tiles, "< 1%", "12%".
    std::string shareText(int tiles) const;
};

struct Usage {
    LandUsage unlocked;
    LandUsage wholeMap;
};

Usage usageOf(const City& city);

} // namespace bm::stats
