#include "city/actions/building_unlock.hpp"

#include "city/catalogue/building_spec.hpp"
#include "city/state/game_stats.hpp"
#include "city/world/income.hpp"

namespace bm {
namespace {

constexpr std::int64_t moneyPerUnlockLevel = 10'000;

} // namespace

bool isUnlockedBuilding(const GameStats& gameStats, const BuildingSpec& kind) {
    const Progress& progress = gameStats.progress;
    if (kind.isPremium) return progress.premiumBuildings;
    return kind.unlock <= progress.level || progress.unlockedBuildings.contains(kind.name);
}

std::int64_t unlockPrice(const BuildingSpec& kind, Currency currency) {
    const std::int64_t money = kind.unlock * moneyPerUnlockLevel;
    return currency == Currency::Money ? money : std::max<std::int64_t>(money / moneyPerGold, 1);
}

bool canAffordUnlock(const GameStats& gameStats, const BuildingSpec& kind, Currency currency) {
    return unlockPrice(kind, currency) <= gameStats.wallet.get(currency);
}

bool payForUnlock(GameStats& gameStats, const BuildingSpec& kind, Currency currency) {
    if (!canAffordUnlock(gameStats, kind, currency)) return false;

    const std::int64_t price = unlockPrice(kind, currency);
    gameStats.wallet.add(currency, -price);
    Counters& counters = gameStats.counters;
    if (currency == Currency::Gold) {
        counters.totalGoldSpent += price;
        counters.totalGoldSpentOnUnlocking += price;
    } else {
        counters.totalMoneySpent += price;
        counters.totalMoneySpentOnUnlocking += price;
    }
    gameStats.progress.unlockedBuildings.add(kind.name);
    ++gameStats.progress.unlockedBuildingsCount;
    return true;
}

} // namespace bm
