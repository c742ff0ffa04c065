/// What a watched ad earns, apart from land.
#pragma once

#include <string_view>

namespace bm {

struct City;
struct GameStats;

inline constexpr int goldPerAd = 1;

/// Also settles the debt that `notRewardedForAdView` records.
void payAdGold(GameStats& gameStats);

/// Opens the premium buildings if enough ads have been watched. True only when that happens now.
bool earnPremiumBuildings(GameStats& gameStats);

/// Puts a kind on offer before its level. False, and nothing changes, if the catalogue lacks it.
bool unlockBuildingByAd(City& city, std::string_view name);

} // namespace bm
