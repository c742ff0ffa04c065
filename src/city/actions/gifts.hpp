/// Money and gold that the player is simply given. Telling of it, and saving, are the caller's.
#pragma once

#include "city/state/currency.hpp"

#include <cstdint>
#include <string>

namespace bm {

struct GameStats;

inline constexpr int goldPerBalloon = 1;
inline constexpr int goldForSecuring = 25;

void collectBalloon(GameStats& gameStats);

/// Links the city to the address. Only its first is rewarded; returns whether this was it.
bool secureCity(GameStats& gameStats, const std::string& email);

/// What a notification brings. False, and nothing changes, unless the amount is above 0.
bool payCredit(GameStats& gameStats, Currency currency, std::int64_t amount);

} // namespace bm
