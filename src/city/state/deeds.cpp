#include "city/state/deeds.hpp"

#include "base/numbers.hpp"
#include "city/state/game_stats.hpp"

namespace bm {

std::int64_t countDeeds(const GameStats& stats) {
    const Counters& done = stats.counters;
    const Progress& progress = stats.progress;
    double deeds = progress.unlockedAreas.countBought();
    // As doubles, since a damaged record may hold numbers whose sum no integer can.
    for (const std::int64_t count :
         {done.totalBuildingsBuilt, done.totalBuildingsMoved, done.totalBuildingsUpgraded, done.totalBuildingsDestroyed,
          done.rewardGold, done.collectFromBalloon, done.otherCityFires, done.citiesVisited, done.citiesLiked,
          done.otherDeeds, std::int64_t{progress.unlockedBuildingsCount}, std::int64_t{progress.miniGameLevel}}) {
        deeds += static_cast<double>(count);
    }
    return floorToInt64(deeds);
}

} // namespace bm
