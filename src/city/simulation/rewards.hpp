/// What levels and achievements pay.
#pragma once

#include "city/catalogue/achievements.hpp"

#include <cstdint>

namespace bm {

struct GameStats;

struct LevelReward {
    int level = 0;
    std::int64_t money = 0;
    std::int64_t gold = 0;
};

constexpr LevelReward rewardForLevel(int level) {
    return {.level = level, .money = std::int64_t{level / 10 + 1} * 50'000, .gold = level / 50 + 1};
}

/// Raises the player by one level, and pays for it.
LevelReward gainLevel(GameStats& gameStats);

/// Money or gold, never both.
struct AchievementReward {
    AchievementId id{};
    int star = 0;
    std::int64_t money = 0;
    std::int64_t gold = 0;
};

} // namespace bm
