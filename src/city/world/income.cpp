#include "city/world/income.hpp"

#include "base/numbers.hpp"
#include "city/world/city.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

constexpr int goldPeriodsStored = 1;

/// A collection gives a tenth of the experience that building it gave.
double collectionXp(const Building& building) {
    return std::floor(static_cast<double>(building->xp) / 10);
}

std::int64_t moneyPerPeriod(const GameStats& gameStats, const Building& building) {
    const auto base = static_cast<double>(building->yield);
    return floorToInt64((base + building.upgrade * gainPerUpgrade * base) * gameStats.totals.incomeMultiplier);
}

bool hasPeriodPassed(const GameStats& gameStats, const Building& building, std::int64_t since) {
    return since + building->timeToYield < gameStats.gameTime;
}

/// Null for the types whose collections no achievement counts.
TypeTotals* collectionTotals(GameStats& gameStats, const Building& building) {
    switch (building->type) {
    case BuildingType::Arcologies:
    case BuildingType::Residential:
    case BuildingType::Commercial:
    case BuildingType::Industrial:
    case BuildingType::Transport:
    case BuildingType::Sports: return &gameStats.counters.byType[building->type];
    default: return nullptr;
    }
}

void bookValue(GameStats& gameStats, const Building& building, std::int64_t value) {
    gameStats.history.today(Series::Income) += static_cast<double>(value);
    if (TypeTotals* totals = collectionTotals(gameStats, building))
        totals->valueCollected += static_cast<double>(value);
}

void awardXp(GameStats& gameStats, Building& building) {
    gameStats.progress.xp += collectionXp(building);
    building.timeLastXP = gameStats.gameTime;
    if (TypeTotals* totals = collectionTotals(gameStats, building)) totals->collections += 1;
}

void announce(City& city, TilePos anchor, const std::string& text) {
    if (text.empty()) return;
    city.feedback->play(Sound::Collect);
    city.feedback->animateText(clampToMap({anchor.x - 1, anchor.y - 1}), text);
}

std::string moneyText(const City& city, std::int64_t money, std::optional<double> xp) {
    const Language& language = city.language;
    std::string text;
    // Money is worth a mention only on coming back to the game; after that it trickles in all the time.
    if (money > 0 && !city.gameStats.gates.hasDoneFullCollection) {
        text = "$" + language.comma_value(static_cast<double>(money));
    }
    if (xp) text += "  +" + language.comma_value(*xp) + language.translate("xp");
    return text;
}

std::int64_t collectMoney(City& city, TilePos at, Building& building) {
    GameStats& gameStats = city.gameStats;
    const std::int64_t money = getCurrentYield(gameStats, building).collectable;
    if (money > 0) {
        gameStats.wallet.add(Currency::Money, money);
        building.timeLastYield = gameStats.gameTime;
    }
    bookValue(gameStats, building, money);

    std::optional<double> xp;
    if (hasPeriodPassed(gameStats, building, building.timeLastXP)) {
        awardXp(gameStats, building);
        xp = collectionXp(building);
    }
    if (city.feedback->isShowing(at)) announce(city, at, moneyText(city, money, xp));
    return money;
}

std::int64_t collectGold(City& city, TilePos at, Building& building) {
    GameStats& gameStats = city.gameStats;
    if (!hasPeriodPassed(gameStats, building, building.timeLastYield)) return 0;

    const int gold = building->yieldGold;
    gameStats.wallet.add(Currency::Gold, gold);
    gameStats.counters.totalGoldCollected += gold;
    building.timeLastYield = gameStats.gameTime;
    bookValue(gameStats, building, gold * moneyPerGold);
    awardXp(gameStats, building);
    if (city.feedback->isShowing(at)) announce(city, at, city.language.translate("<> gold", gold));
    return gold;
}

} // namespace

Yield getCurrentYield(const GameStats& gameStats, const Building& building) {
    if (!building) return {};

    const bool inGold = building->yieldGold > 0;
    const int period = building->timeToYield;
    const std::int64_t perPeriod = inGold ? building->yieldGold : moneyPerPeriod(gameStats, building);
    const std::int64_t stored = std::int64_t{period} * (inGold ? goldPeriodsStored : moneyPeriodsStored);
    const std::int64_t elapsed = std::min(gameStats.gameTime - building.timeLastYield, stored);
    const double earned = divideOr(static_cast<double>(perPeriod) * static_cast<double>(elapsed), period);
    return {.collectable = floorToInt64(std::max(earned, 0.0)),
            .secondsLeft = period - elapsed,
            .perPeriod = perPeriod,
            .period = period};
}

Income collectIncome(City& city, TilePos at) {
    if (!city.gameStats.gates.myMap || !city.screen.uiMode.isIdle() || city.map.isTileLocked(at)) return {};

    Building& building = city.map.edit(at).building;
    // A wrong clock, here or where the city was last played, may have left a time ahead of now. Until then the building
    // would stand still.
    building.timeLastYield = std::min(building.timeLastYield, city.gameStats.gameTime);
    building.timeLastXP = std::min(building.timeLastXP, city.gameStats.gameTime);
    if (!building.hasYield() || !building.canYield || building.warningDisplayed) return {};
    if (building->yieldGold > 0) return {.gold = collectGold(city, at, building)};
    return {.money = collectMoney(city, at, building)};
}

} // namespace bm
