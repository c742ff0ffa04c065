#include "city/state/fresh_start.hpp"

#include "engine/system/calendar.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

constexpr int secondsUntilFirstDailyBonus = 120;
constexpr int secondsUntilFirstBonusBuilding = 180;

std::string nowText(const Clock& clock) {
    return dateText(clock.localDate(clock.unixSeconds()));
}

void resetCity(GameStats& stats) {
    stats.totals = {.startHappiness = 0};
    stats.history = {};
    for (Trade& trade : stats.trade) {
        trade.selling = 0;
        trade.buying = 0;
    }
    stats.counters.goldExchangedForMoney = 0;
    stats.counters.moneyExchangedForGold = 0;
    stats.tutorial.firstLoad = false;
    stats.settings.detail = Detail::High;
}

void resetProgress(GameStats& stats) {
    stats.wallet = {};
    stats.progress = {};
    stats.warehouse.reset();
    stats.achievements = {};
    stats.trade = {};
    stats.counters = {.totalPathsPlaced = stats.counters.totalPathsPlaced,
                      .adsShown = stats.counters.adsShown,
                      .adsShownToday = stats.counters.adsShownToday,
                      .rewardGold = stats.counters.rewardGold};
    stats.account.notificationsCollected = {};
    stats.settings.yScaleOffset = defaultYScaleOffset;

    stats.bonuses.timeLastDailyBonus = stats.gameTime;
    stats.bonuses.timeLastBonusBuilding = stats.gameTime - Bonuses::buildingInterval;
    stats.bonuses.bonusBuildingsCollected.clear();
}

} // namespace

std::string_view toText(ResetMode mode) {
    return mode == ResetMode::Hard ? "hard" : "easy";
}

void setUpNewGame(GameStats& stats, const Clock& clock) {
    Identity& identity = stats.identity;
    identity.startDeviceID = identity.deviceID;
    identity.firstInstall = nowText(clock);
    identity.startVersion = runningVersion();
    identity.currentVersion = runningVersion();
    startGifts(stats);
}

void startGifts(GameStats& stats) {
    stats.bonuses.timeLastDailyBonus = stats.gameTime - Bonuses::dailyInterval + secondsUntilFirstDailyBonus;
    stats.bonuses.timeLastBonusBuilding = stats.gameTime - Bonuses::buildingInterval + secondsUntilFirstBonusBuilding;
    stats.bonuses.timeLastPresentBonus = stats.gameTime - Bonuses::dailyInterval;
}

void resetGameStats(GameStats& stats, ResetMode mode, const Clock& clock) {
    ++stats.identity.resetCount;
    stats.identity.resetLog += fmt::format("{} {}, ", toText(mode), nowText(clock));
    resetCity(stats);
    if (mode == ResetMode::Hard) resetProgress(stats);
}

} // namespace bm
