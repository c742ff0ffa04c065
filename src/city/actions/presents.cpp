#include "city/actions/presents.hpp"

#include "base/constants.hpp"
#include "base/random.hpp"
#include "city/world/city.hpp"
#include "engine/system/calendar.hpp"

namespace bm {
namespace {

constexpr int daysOfSeason = 12;
constexpr int triesForAPlace = 1000;
constexpr int leastGold = 5;
constexpr int mostGold = 20;

} // namespace

bool isPresentSeason(const Clock& clock, std::int64_t gameTime) {
    const Date today = clock.localDate(gameTime);
    const int year = today.month == 1 ? today.year - 1 : today.year;
    const std::int64_t start = localSeconds(clock, {.year = year, .month = 12, .day = 25});
    return gameTime >= start && gameTime <= start + daysOfSeason * secondsPerDay;
}

std::optional<TilePos> findPlaceForPresent(City& city) {
    const CityMap& map = city.map;
    for (int tries = 0; tries < triesForAPlace; ++tries) {
        const TilePos at{city.random.between(1, maxTilesX), city.random.between(1, maxTilesY)};
        const bool isBare = !map[at].hasSurfaceTransport() && !map[at].isWater && !map.isTileABuilding(at);
        if (isBare && !map.isTileLocked(at)) return at;
    }
    return std::nullopt;
}

int openPresent(City& city) {
    const int gold = city.random.between(leastGold, mostGold);
    city.gameStats.wallet.add(Currency::Gold, gold);
    city.gameStats.bonuses.timeLastPresentBonus = city.gameStats.gameTime;
    ++city.gameStats.counters.otherDeeds;
    return gold;
}

} // namespace bm
