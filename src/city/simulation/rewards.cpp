#include "city/simulation/rewards.hpp"

#include "city/state/game_stats.hpp"

namespace bm {

LevelReward gainLevel(GameStats& gameStats) {
    const LevelReward reward = rewardForLevel(++gameStats.progress.level);
    gameStats.wallet.add(Currency::Money, reward.money);
    gameStats.wallet.add(Currency::Gold, reward.gold);
    return reward;
}

} // namespace bm
