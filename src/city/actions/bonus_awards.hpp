/// The ten free buildings of a new player: which is on offer, and taking it.
#pragma once

#include "city/catalogue/bonus_buildings.hpp"

#include <optional>
#include <string_view>

namespace bm {

class Random;
struct Bonuses;
struct GameStats;

bool isBonusBuildingDue(const GameStats& gameStats);

struct BonusOffer {
    BonusPool candidates;   ///< Shuffled. A pending name may point into the record of awards.
    int winner = 0;         ///< Its place among them, from 0.
    int remaining = 0;      ///< This award included.
    bool isPending = false; ///< It was won before, and is still to be built. The winner is then the last.

    std::string_view building() const { return candidates[winner]; }
};

/// Nothing once all ten are built.
std::optional<BonusOffer> offerBonusBuilding(const Bonuses& bonuses, Random& random);
/// Records the award, unless it was pending. The placement marks it as built.
void takeBonusBuilding(GameStats& gameStats, const BonusOffer& offer);

} // namespace bm
