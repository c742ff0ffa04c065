/// What it costs to build and to upgrade.
#pragma once

#include <cstdint>

namespace bm {

struct Building;
struct BuildingSpec;
struct City;

struct BuildPrice {
    std::int64_t price = 0;
    bool isGold = false;    ///< The price is in gold, not money.
    bool isPremium = false; ///< It is free.

    bool operator==(const BuildPrice&) const = default;
};

/// On the map, as of the last count, and in the warehouse.
int copiesOwned(const City& city, const BuildingSpec& spec);

/// The next copy's price: a quarter more for each that the player owns.
/// Trees, and gold buildings that earn no gold, always cost the same.
BuildPrice getBuildPrice(const City& city, const BuildingSpec& spec);

/// The money for the next level; at the top level, what that one cost. 0 for a building not bought with money.
std::int64_t getUpgradeCost(const Building& building);

/// The money for all the levels that are left.
std::int64_t getUpgradeMaxCost(const Building& building);

/// Whether so many of the kind stand on the map that they cost the city its ranking.
bool isBadForRanking(const City& city, const BuildingSpec& spec);

} // namespace bm
