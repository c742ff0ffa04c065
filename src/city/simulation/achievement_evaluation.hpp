/// Measures the city against the achievements, and pays for the stars that it reaches.
#pragma once

#include "city/simulation/rewards.hpp"

#include <optional>
#include <string>

namespace bm {

struct City;
struct GameStats;

/// Brings `gameStats.achievements` up to date; each title gains at most one star. Does nothing during a visit, or
/// while a star is still to be paid.
void recalculateAchievements(City& city);

/// Of all titles together.
int starsEarned(const GameStats& gameStats);

/// Pays for the first star that waits, if any does.
std::optional<AchievementReward> payNextAchievement(GameStats& gameStats);

/// "new achievement (house builder, level 1). you have been awarded $75k"
std::string achievementAnnouncement(const City& city, const AchievementReward& reward);

} // namespace bm
