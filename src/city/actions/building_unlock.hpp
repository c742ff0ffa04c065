/// Which kinds of building are on offer, and buying one ahead of its level.
#pragma once

#include "city/state/currency.hpp"

#include <cstdint>

namespace bm {

struct BuildingSpec;
struct GameStats;

/// From this level on, watching an ad unlocks a kind too.
inline constexpr int levelForAdUnlocks = 5;

/// Premium kinds open all at once; any other by the player's level, or by having been bought.
bool isUnlockedBuilding(const GameStats& gameStats, const BuildingSpec& kind);

std::int64_t unlockPrice(const BuildingSpec& kind, Currency currency);
bool canAffordUnlock(const GameStats& gameStats, const BuildingSpec& kind, Currency currency);
/// Charges the price and unlocks the kind; the caller saves. False, and nothing changes, if it cannot be paid.
bool payForUnlock(GameStats& gameStats, const BuildingSpec& kind, Currency currency);

} // namespace bm
