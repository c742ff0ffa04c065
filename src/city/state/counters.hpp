/// Running totals of what the player has done, for the achievements and the statistics. All of them are saved.
#pragma once

#include "base/enum_array.hpp"
#include "city/catalogue/building_kinds.hpp"

#include <cstdint>

namespace bm {

/// The totals of one type of building. The fractions are rounded away when the city is saved.
struct TypeTotals {
    std::int64_t buildings = 0; ///< Placed.
    double spent = 0;
    double collections = 0;
    double valueCollected = 0;
};

struct Counters {
    EnumArray<BuildingType, TypeTotals> byType{};
    TypeTotals special;

    std::int64_t totalBuildingsBuilt = 0;
    std::int64_t totalBuildingsMoved = 0;
    std::int64_t totalBuildingsUpgraded = 0;
    std::int64_t totalBuildingsDestroyed = 0;
    std::int64_t totalUpgradesToLevelTen = 0;

    std::int64_t totalRoadsPlaced = 0;
    std::int64_t totalRailwayPlaced = 0;
    std::int64_t totalSubwayPlaced = 0;
    std::int64_t totalWaterPlaced = 0;
    std::int64_t totalPathsPlaced = 0;
    std::int64_t totalTexturesChanged = 0;

    std::int64_t totalMoneySpent = 0;
    std::int64_t totalGoldSpent = 0;
    std::int64_t totalGoldCollected = 0;
    std::int64_t moneyExchangedForGold = 0;
    std::int64_t goldExchangedForMoney = 0;
    std::int64_t totalMoneySpentOnUnlocking = 0;
    std::int64_t totalGoldSpentOnUnlocking = 0;

    std::int64_t adsShown = 0;
    std::int64_t adsShownToday = 0;
    std::int64_t adsShownToUnlockBuildings = 0;
    std::int64_t adsShownToUnlockLand = 0;
    std::int64_t rewardGold = 0;

    std::int64_t otherCityFires = 0;
    std::int64_t otherCityFiresToday = 0;
    std::int64_t collectFromBalloon = 0;
    std::int64_t citiesVisited = 0;
    std::int64_t citiesLiked = 0;

    /// Changes that nothing else here counts, such as a road that was cleared, or a new name.
    std::int64_t otherDeeds = 0;
};

} // namespace bm
