#include "city/actions/ad_rewards.hpp"

#include "city/world/city.hpp"

namespace bm {

void payAdGold(GameStats& gameStats) {
    gameStats.bonuses.notRewardedForAdView = false;
    gameStats.wallet.add(Currency::Gold, goldPerAd);
    gameStats.counters.rewardGold += goldPerAd;
}

bool earnPremiumBuildings(GameStats& gameStats) {
    constexpr int adsForPremium = 1000;
    if (gameStats.progress.premiumBuildings || gameStats.counters.adsShown < adsForPremium) return false;
    gameStats.progress.premiumBuildings = true;
    return true;
}

bool unlockBuildingByAd(City& city, std::string_view name) {
    if (!city.catalogue.getBuilding(name)) return false;
    Progress& progress = city.gameStats.progress;
    if (!progress.unlockedBuildings.contains(name)) ++progress.unlockedBuildingsCount;
    progress.unlockedBuildings.add(name);
    ++city.gameStats.counters.adsShownToUnlockBuildings;
    return true;
}

} // namespace bm
