/// The buildings behind a table's row, and the bands that its pop-up sorts them into.
#pragma once

#include "base/language.hpp"
#include "base/tile_pos.hpp"
#include "city/catalogue/building_spec.hpp"

#include <string>
#include <vector>

namespace bm::stats {

struct ListedBuilding {
    TilePos tile;
    const BuildingSpec* kind = nullptr;
    double measure = 0; ///< what it is sorted by, and the length of its bar
    int band = 0;       ///< its upgrade level or its `CoverageBand`; other lists go by the measure
};

using BuildingList = std::vector<ListedBuilding>;

struct Band {
    std::string label; ///< translated
    BuildingList buildings;
};

/// How well a building is reached, short of fully.
enum class CoverageBand { None, Low, Medium, High, Max, Count };

// Each gives its bands in order, without the empty ones.
std::vector<Band> upgradeBands(const Language& language, const BuildingList& list);
std::vector<Band> coverageBands(const Language& language, const BuildingList& list);
/// Takes each building's pollution, and measures it from -1 for the worst polluter to 1 for the best cleaner.
/// Buildings that do neither are left out.
std::vector<Band> pollutionBands(const Language& language, BuildingList list);

/// What the analytics pop-up can sort by, in the order of its tabs.
enum class SortKey { People, Jobs, Income, HappinessPercent, PollutionPercent, Happiness, Pollution, Count };

struct RankedBuilding {
    TilePos tile;
    const BuildingSpec* kind = nullptr;
    EnumArray<SortKey, double> measures{}; ///< for pollution, more is cleaner
};

/// The keys that say something about these buildings.
std::vector<SortKey> sortKeysFor(const std::vector<RankedBuilding>& list, bool advancedMode);
/// The one of those that the pop-up opens on.
SortKey firstSortKey(const std::vector<SortKey>& keys);
/// The two percentages keep their measure; any other becomes a share of the list's extreme on its side of 0.
std::vector<Band> rankedBands(const Language& language, const std::vector<RankedBuilding>& list, SortKey key,
                              bool descending);

} // namespace bm::stats
