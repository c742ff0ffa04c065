/// What each category of building is worth, has cost and brings in.
#pragma once

#include "view/overlays/citystats/figures/building_lists.hpp"
#include "view/overlays/citystats/figures/categories.hpp"

namespace bm::stats {

/// In money, also for a building that earns gold.
struct Earnings {
    double perHour = 0;
    double offlineMaximum = 0; ///< what piles up while the player is away
};

/// Nothing while it lacks something or is still being built.
Earnings earningsOf(const GameStats& gameStats, const Building& building);

struct FinanceRow {
    int number = 0; ///< without trees
    double jobs = 0;
    double value = 0;
    double incomePerHour = 0; ///< the utilities' includes the trades
    double spent = 0;
    double collected = 0;
    int upgrades = 0;
    BuildingList upgradable;

    /// Adds the other's figures, but not its buildings.
    void add(const FinanceRow& other);
};

struct Finance {
    EnumArray<BuildingType, FinanceRow> rows{};
    FinanceRow total;
    double offlineMaximum = 0;
};

Finance financeOf(const City& city);

} // namespace bm::stats
