#include "city/simulation/rewards.hpp"

#include "city/state/game_stats.hpp"

namespace bm {

LevelReward gainLevel(GameStats& gameStats) {
    const LevelReward reward = rewardForLevel(++gameStats.progress.level);
    gameStats.wallet.addMoney(static_cast<double>(reward.money));
    gameStats.wallet.addGold(static_cast<double>(reward.gold));
    return reward;
}

} // namespace bm
