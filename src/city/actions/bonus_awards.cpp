#include "city/actions/bonus_awards.hpp"

#include "base/random.hpp"
#include "city/actions/shuffle_array.hpp"
#include "city/state/game_stats.hpp"

#include <algorithm>

namespace bm {

bool isBonusBuildingDue(const GameStats& gameStats) {
    return gameStats.gameTime > gameStats.bonuses.timeLastBonusBuilding + Bonuses::buildingInterval;
}

std::optional<BonusOffer> offerBonusBuilding(const Bonuses& bonuses, Random& random) {
    const std::vector<BonusBuilding>& taken = bonuses.bonusBuildingsCollected;
    const auto pending = std::ranges::find(taken, false, &BonusBuilding::built);
    const auto award = static_cast<int>(pending - taken.begin());
    if (award >= bonusBuildingCount) return std::nullopt;

    BonusOffer offer{.candidates = bonusBuildings()[award],
                     .remaining = bonusBuildingCount - award,
                     .isPending = pending != taken.end()};
    BonusPool& candidates = offer.candidates;
    shuffleArray(candidates, random);
    const int last = static_cast<int>(candidates.size()) - 1;
    if (!offer.isPending) {
        offer.winner = random.between(0, last);
        return offer;
    }

    offer.winner = last;
    if (const auto place = std::ranges::find(candidates, pending->building); place != candidates.end()) {
        std::swap(*place, candidates.back());
    } else {
        candidates.back() = pending->building;
    }
    return offer;
}

void takeBonusBuilding(GameStats& gameStats, const BonusOffer& offer) {
    if (offer.isPending) return;
    gameStats.bonuses.bonusBuildingsCollected.push_back({std::string(offer.building()), gameStats.gameTime});
}

} // namespace bm
