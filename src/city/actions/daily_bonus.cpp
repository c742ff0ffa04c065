#include "city/actions/daily_bonus.hpp"

#include "base/random.hpp"
#include "city/actions/shuffle_array.hpp"
#include "city/state/game_stats.hpp"

#include <algorithm>
#include <numeric>

namespace bm {
namespace {

constexpr std::int64_t moneyPerDay = 50'000;
constexpr int percentSpread = 20;

struct Slot {
    int weight;         ///< In the draw of the winner.
    int goldDayPercent; ///< On a gold day every prize is gold.
    bool isGold;        ///< On the other days.
    int percent;
};

constexpr Slot wheelSlots[PrizeWheel::slots] = {
    {5, 50, false, 100},  {5, 50, false, 100},  {5, 50, false, 100},  {4, 100, false, 200},
    {4, 100, false, 200}, {4, 100, false, 300}, {4, 100, false, 400}, {4, 100, true, 50},
    {3, 100, true, 50},   {3, 150, true, 50},   {2, 150, true, 100},  {2, 200, true, 100},
};

Prize drawPrize(const Slot& slot, int daysPlayed, Random& random) {
    const bool isGoldDay = daysPlayed % 6 == 0 || daysPlayed % 7 == 0;
    const bool isGold = isGoldDay || slot.isGold;
    const int percent =
        (isGoldDay ? slot.goldDayPercent : slot.percent) + random.between(-percentSpread, percentSpread);
    const std::int64_t baseInHalves = isGold ? std::clamp(daysPlayed, 4, 500) : 2 * moneyPerDay * daysPlayed;
    return {isGold ? Currency::Gold : Currency::Money, prizeAmount(baseInHalves, percent)};
}

int drawWinningSlot(Random& random) {
    int totalWeight = 0;
    for (const Slot& slot : wheelSlots) totalWeight += slot.weight;

    int winner = 0;
    for (int lot = random.between(1, totalWeight); lot > wheelSlots[winner].weight; ++winner) {
        lot -= wheelSlots[winner].weight;
    }
    return winner;
}

} // namespace

bool isDailyBonusDue(const GameStats& gameStats) {
    return gameStats.bonuses.timeLastDailyBonus + Bonuses::dailyInterval < gameStats.gameTime;
}

std::int64_t prizeAmount(std::int64_t baseInHalves, int percent) {
    const std::int64_t amount = (baseInHalves * percent + 199) / 200;
    return amount > 1000 ? (amount + 250) / 500 * 500 : amount;
}

PrizeWheel drawPrizeWheel(int daysPlayed, Random& random) {
    std::array<int, PrizeWheel::slots> order{};
    std::iota(order.begin(), order.end(), 0);
    shuffleArray(order, random);
    const int winningSlot = drawWinningSlot(random);

    PrizeWheel wheel;
    for (int place = 0; place < PrizeWheel::slots; ++place) {
        wheel.prizes[place] = drawPrize(wheelSlots[order[place]], daysPlayed, random);
        if (order[place] == winningSlot) wheel.winner = place;
    }
    return wheel;
}

void payPrize(GameStats& gameStats, const Prize& prize) {
    gameStats.wallet.add(prize.currency, prize.amount);
    ++gameStats.counters.otherDeeds;
}

} // namespace bm
