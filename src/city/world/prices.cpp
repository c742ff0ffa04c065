/*
 * Derives build prices from a base price and the copies owned, and upgrade costs from a building's
 * price and level. Fractions are carried as doubles and floored once at the end.
 */
#include "city/world/prices.hpp"

#include "base/numbers.hpp"
#include "city/world/city.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

constexpr double upgradeCostPerLevel = 0.3;
constexpr int mostCopiesForRanking = 200;

std::int64_t priceOfNextCopy(std::int64_t basePrice, int copies) {
    const auto base = static_cast<double>(basePrice);
    // With a base of 100 and 3 copies owned this gives 100 + 300 / 4 = 175.
    return std::abs(floorToInt64(base + copies * base / 4));
}

bool isUpgradedWithMoney(const Building& building) {
    return building && !building->isPremium && building->gold <= 0 && building->price > 0;
}

double costOfLevel(const Building& building, int level) {
    return static_cast<double>(building->price) * (1 + upgradeCostPerLevel * level);
}

} // namespace

int copiesOwned(const City& city, const BuildingSpec& spec) {
    return city.map.buildingsPlaced[spec] + city.gameStats.warehouse.getCountOfBuilding(spec.name);
}

BuildPrice getBuildPrice(const City& city, const BuildingSpec& spec) {
    const int copies = copiesOwned(city, spec);
    // Gold is tested before premium, so a building with a gold price is never free.
    if (spec.gold > 0) return {.price = priceOfNextCopy(spec.gold, spec.yieldGold > 0 ? copies : 0), .isGold = true};
    if (spec.isPremium) return {.isPremium = true};
    return {.price = priceOfNextCopy(spec.price, spec.isTree() ? 0 : copies)};
}

std::int64_t getUpgradeCost(const Building& building) {
    if (!isUpgradedWithMoney(building)) return 0;
    // A building priced 1000 at level 0 pays for level 1: 1000 * 1.3 = 1300. The clamp keeps the
    // top level from asking for one beyond it.
    return floorToInt64(costOfLevel(building, std::clamp(building.upgrade + 1, 1, maxUpgrade)));
}

std::int64_t getUpgradeMaxCost(const Building& building) {
    if (!isUpgradedWithMoney(building)) return 0;
    double total = 0;
    // At the top level the loop does not run and the total is 0, unlike getUpgradeCost().
    for (int level = building.upgrade + 1; level <= maxUpgrade; ++level) total += costOfLevel(building, level);
    return floorToInt64(total);
}

bool isBadForRanking(const City& city, const BuildingSpec& spec) {
    // The 200th copy is still fine and the 201st is not. Copies in the warehouse do not count.
    return !spec.isTree() && !spec.isLandscape() && city.map.buildingsPlaced[spec] > mostCopiesForRanking;
}

} // namespace bm
