/// Starting values: those of a new game, and those that a reset of the city brings back.
#pragma once

#include "city/state/game_stats.hpp"

#include <string_view>

namespace bm {

class Clock;

/// An easy reset replaces only the city. A hard one also takes back level, money, unlocks, counters and achievements.
enum class ResetMode { Easy, Hard };

std::string_view toText(ResetMode);

/// Sets what a default `GameStats` cannot know: the versions, the date and the times of the first bonuses.
void setUpNewGame(GameStats&, const Clock&);
/// Counts the time to a new player's first gifts from now.
void startGifts(GameStats&);

void resetGameStats(GameStats&, ResetMode, const Clock&);

} // namespace bm
